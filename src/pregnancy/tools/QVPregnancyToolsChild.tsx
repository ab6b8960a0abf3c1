import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { isUnderSeven } from '../child/childAge';
import { useChildren } from '../child/useChildren';
import { readChosenChild } from '../shared/chosenChild';
import { QVNoChildFound } from './QVNoChildFound';
import { type Tile, ToolTiles } from './ToolTiles';

/** The children's tools. They open for the child whose page the mother follows, or else for the first that they suit. */
export function QVPregnancyToolsChild() {
  const children = useChildren();
  if (children.length === 0) return <QVNoChildFound />;

  const childOf = async (list: PhrPerson[]) => {
    const chosen = await readChosenChild();
    return list.find(({ phr_id }) => isSameId(phr_id, chosen?.phr_id)) ?? list[0];
  };
  const openDrugs = async () => {
    const phr = await childOf(children);
    navigate('QVPhrDrugs', {
      phr,
      phrId: phr?.phr_id,
      showSwap: true,
      api_key: 'DrugsCommerical',
      api_key2: 'drug',
    });
  };
  const openMilestones = async () => {
    const phr = await childOf(children.filter(isUnderSeven));
    if (phr) navigate('QVDevelopmentalMilestones', { phr });
    else QVAlert.show({ title: t('noDevelopmentalChild') });
  };
  const tiles: Tile[] = [
    { icon: 'ic_playtime', label: t('childPhases_new'), onPress: openMilestones },
    {
      icon: 'ic_breastfeeding_new',
      label: t('LactationHandbook'),
      onPress: () => navigate('QVLactationGuide'),
    },
    {
      icon: 'ic_vaccine_new',
      label: t('VaccinationNotebook'),
      onPress: async () => navigate('QVVaccinationBook', { phr: await childOf(children) }),
    },
    { icon: 'ic_rattle', label: t('whiteNoiseTitle'), onPress: () => navigate('QVWhiteNoise') },
    { icon: 'ic_drugs', label: t('drugReminderScreenTitle'), onPress: openDrugs },
  ];
  return <ToolTiles tiles={tiles} />;
}
