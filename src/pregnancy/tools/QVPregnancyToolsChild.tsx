import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { youngestChild } from '#/phr/shared/relations';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { isUnderSeven } from '../child/childAge';
import { childWithId, useChildren } from '../child/useChildren';
import { readChosenChild } from '../shared/chosenChild';
import { QVNoChildFound } from './QVNoChildFound';
import { type Tile, ToolTiles } from './ToolTiles';

/**
 * The children's tools. They open for the child whose page the mother follows. Without one it is the first, for the
 * milestones the first under seven, and for feeding the youngest.
 */
export function QVPregnancyToolsChild() {
  const children = useChildren();
  const [phr] = children;
  if (!phr) return <QVNoChildFound />;

  const followed = async () => childWithId(children, (await readChosenChild())?.phr_id);
  const openDrugs = async () => {
    const child = (await followed()) ?? phr;
    navigate('QVPhrDrugs', {
      phr: child,
      phrId: child.phr_id,
      showSwap: true,
      api_key: 'DrugsCommerical',
      api_key2: 'drug',
    });
  };
  const openMilestones = async () => {
    const child = [await followed(), ...children].find((one) => one && isUnderSeven(one));
    if (child) navigate('QVDevelopmentalMilestones', { phr: child });
    else QVAlert.show({ title: t('noDevelopmentalChild') });
  };
  const tiles: Tile[] = [
    { icon: 'ic_playtime', label: t('childPhases_new'), onPress: openMilestones },
    {
      icon: 'ic_breastfeeding_new',
      label: t('LactationHandbook'),
      onPress: async () =>
        navigate('QVLactationGuide', { phr: (await followed()) ?? youngestChild(children) }),
    },
    {
      icon: 'ic_vaccine_new',
      label: t('VaccinationNotebook'),
      onPress: async () => navigate('QVVaccinationBook', { phr: (await followed()) ?? phr }),
    },
    { icon: 'ic_rattle', label: t('whiteNoiseTitle'), onPress: () => navigate('QVWhiteNoise') },
    { icon: 'ic_drugs', label: t('drugReminderScreenTitle'), onPress: openDrugs },
  ];
  return <ToolTiles tiles={tiles} />;
}
