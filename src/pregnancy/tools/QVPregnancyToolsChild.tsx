import { navigate } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { youngestChild } from '#/phr/shared/relations';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { ageInDays, isUnderSeven } from '../child/childAge';
import { useChildren } from '../child/useChildren';
import { handbookArticleId } from '../lactation/handbook';
import { readChosenChild, turnedToLast } from '../shared/chosenChild';
import { QVNoChildFound } from './QVNoChildFound';
import { type Tile, ToolTiles } from './ToolTiles';

/**
 * The children's tools. They open for the child to whom the mother has turned last, else for the one whose page she follows,
 * or the youngest that they suit.
 */
export function QVPregnancyToolsChild() {
  const children = useChildren();
  if (children.length === 0) return <QVNoChildFound />;

  const childOf = async (list: PhrPerson[]) => {
    const chosen = await readChosenChild();
    const find = (id?: PhrId) => list.find(({ phr_id }) => isSameId(phr_id, id));
    return find(turnedToLast()) ?? find(chosen?.phr_id) ?? youngestChild(list);
  };
  const openDrugs = async () => {
    const phr = await childOf(children);
    navigate('QVPhrDrugs', { phrId: phr?.phr_id });
  };
  const openMilestones = async () => {
    const phr = await childOf(children.filter(isUnderSeven));
    if (phr) navigate('QVDevelopmentalMilestones', { phr });
    else QVAlert.show({ title: t('noDevelopmentalChild') });
  };
  const openFeeding = async () => {
    const phr = await childOf(children.filter((child) => handbookArticleId(ageInDays(child))));
    navigate('QVLactationGuide', phr && { phr });
  };
  const tiles: Tile[] = [
    { icon: 'ic_playtime', label: t('childPhases_new'), onPress: openMilestones },
    {
      icon: 'ic_breastfeeding_new',
      label: t('LactationHandbook'),
      onPress: openFeeding,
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
