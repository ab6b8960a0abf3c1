import { trackEvent } from '#/core/analytics';
import { pushScreen } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { PhrEntry } from '#/core/records/programmes';
import { Constants } from '#/core/settings/constants';
import { listed } from '#/core/text/listed';
import { type TextKey, t } from '#/core/text/translate';
import { formatDate } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { device } from '#/platform/device';
import { useReply } from '#/ui/hooks/useReply';
import type { IconName } from '#/ui/icons/registry';
import { medicinesIn } from '../forms/answers';
import { groupAnswers } from '../forms/groupAnswers';
import { readForms } from '../forms/readForms';
import { CardLines, IconSquare, LinkCard } from '../parts/LinkCard';

type Whose = { phr_id: PhrId; phr?: PhrPerson };

type Tile = {
  title: TextKey;
  text: TextKey;
  /** In place of `text`, once the latest questionnaire is there. */
  says?: (latest: PhrEntry) => string;
  icon: IconName;
  open: (whose: Whose) => void;
};

const tiles: Tile[] = [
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
    title: 'consultationsTab',
    text: 'Choose_the_right_appointment',
    icon: 'ic_prev_cons',
    open: (whose) => pushScreen('QVConsultationInbox', { ...whose, filtered: true }),
  },
  {
    title: 'profile_list_add_edit_info',
    text: 'modifyYourPreviouslyData',
    says: knownMedicines,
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
    open(whose) {
      const patientCategory = Constants.DIABETES_CATEGORY_ID();
      pushScreen('QVHealthPlanProgramQuestions', { ...whose, isDiabetes: 1, patientCategory });
    },
  },
];

/** What else can be done for the enrolled person. */
export function ActionTiles(whose: Whose) {
  const { data: [latest] = [] } = useReply(() => readForms(whose.phr_id), whose.phr_id);
  return tiles.map(({ title, text, says, icon, open }) => (
    <LinkCard key={title} onPress={() => open(whose)}>
      <IconSquare icon={icon} />
      <CardLines title={t(title)} text={(latest && says?.(latest)) ?? t(text)} />
    </LinkCard>
  ));
}

/** Whoever has begun or stopped one sees here that the programme's doctor doesn't know: he reads no alarms. */
function knownMedicines(form: PhrEntry): string {
  const told = listed(medicinesIn(groupAnswers(form), [])) || t('pre_question_no_drug');
  return t('programmeKnowsMedicines', formatDate(localMoment(form.date), 'D\u00A0MMMM YYYY'), told);
}
