import { navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { youngestChild } from '#/phr/shared/relations';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { isUnderSeven } from '../child/childAge';
import { useChildren } from '../child/useChildren';
import { QVNoChildFound } from './QVNoChildFound';
import { type Tile, ToolTiles } from './ToolTiles';

/** The children's tools. They open for the first child, the milestones for the first under seven, feeding for the youngest. */
export function QVPregnancyToolsChild() {
  const children = useChildren();
  const [phr] = children;
  if (!phr) return <QVNoChildFound />;

  const drugs = {
    phr,
    phrId: phr.phr_id,
    showSwap: true,
    api_key: 'DrugsCommerical',
    api_key2: 'drug',
  } as const;
  const tiles: Tile[] = [
    { icon: 'ic_playtime', label: t('childPhases_new'), onPress: () => openMilestones(children) },
    {
      icon: 'ic_breastfeeding_new',
      label: t('LactationHandbook'),
      onPress: () => navigate('QVLactationGuide', { phr: youngestChild(children) }),
    },
    {
      icon: 'ic_vaccine_new',
      label: t('VaccinationNotebook'),
      onPress: () => navigate('QVVaccinationBook', { phr }),
    },
    { icon: 'ic_rattle', label: t('whiteNoiseTitle'), onPress: () => navigate('QVWhiteNoise') },
    { icon: 'ic_drugs', label: t('drugReminderScreenTitle'), onPress: () => navigate('QVPhrDrugs', drugs) },
  ];
  return <ToolTiles tiles={tiles} />;
}

function openMilestones(children: PhrPerson[]): void {
  const phr = children.find(isUnderSeven);
  if (phr) navigate('QVDevelopmentalMilestones', { phr });
  else QVAlert.show({ title: t('noDevelopmentalChild') });
}
