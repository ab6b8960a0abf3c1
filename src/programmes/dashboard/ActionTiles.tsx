/*
 * Lists the further things a member can open for the enrolled person and draws each as a card. A
 * press hands the component's own props to the tile's open function, which passes them on as route
 * parameters, in some tiles after an analytics event.
 */
import { trackEvent } from '#/core/analytics';
import { pushScreen } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { type TextKey, t } from '#/core/text/translate';
import { device } from '#/platform/device';
import type { IconName } from '#/ui/icons/registry';
import { CardLines, IconSquare, LinkCard } from '../parts/LinkCard';

type Whose = { phr_id: PhrId; phr?: PhrPerson };

/**
 * Built once when the module loads, so it holds text keys and not texts. They are translated at
 * each render and can follow the language.
 */
const tiles: { title: TextKey; text: TextKey; icon: IconName; open: (whose: Whose) => void }[] = [
  {
    title: 'diet_plan_overview_title',
    text: 'diet_plan_overview_subtitle',
    icon: 'ic_diet',
    open(whose) {
      trackEvent('CDM Diet Plan Clicked');
      pushScreen('QVDiet', { ...whose, filterByUser: true });
    },
  },
  {
    title: 'my_prev_consultations',
    text: 'Choose_the_right_appointment',
    icon: 'ic_prev_cons',
    open: (whose) => pushScreen('QVConsultationInbox', { ...whose, selectedTab: 1 }),
  },
  {
    title: 'editMyData',
    text: 'modifyYourPreviouslyData',
    icon: 'ic_patient_data',
    open(whose) {
      trackEvent('CDM Data Update Started', { Platform: device.os });
      pushScreen('QVQuestionsAndAnswered', whose);
    },
  },
  {
    title: 'enrollNewPhrToProgramTitle',
    text: 'enrollNewPhrToProgram',
    icon: 'ic_add_person',
    // The category is read at the press, not while the list is being built.
    open(whose) {
      const patientCategory = Constants.DIABETES_CATEGORY_ID();
      pushScreen('QVHealthPlanProgramQuestions', { ...whose, isDiabetes: 1, patientCategory });
    },
  },
];

/** What else can be done for the enrolled person. */
export function ActionTiles(whose: Whose) {
  // The title key doubles as the React key, so no two tiles may share a title.
  return tiles.map(({ title, text, icon, open }) => (
    <LinkCard key={title} onPress={() => open(whose)}>
      <IconSquare icon={icon} />
      <CardLines title={t(title)} text={t(text)} />
    </LinkCard>
  ));
}
