import type { PhrRecord } from '#/core/records/health';
import { listed } from '#/core/text/listed';
import { isSameName, matchesTyped } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import type { NewRecord } from '#/phr/shared/recordLists';
import { isRTL } from '#/platform/language';
import { DIABETES } from '#/questionnaires/shared/commonEntries';
import type { PredefinedAnswer } from '#/questionnaires/shared/preQuestions';
import { isPastCourse } from '#/reminders/shared/sameMedicine';
import { answersToSend, type Enrolment } from './progress';

const INSULIN = ['إنسولين', 'Insulin'];

/** The one medicine that a programme asks for by a choice, and not among the names of medicines. */
export const isInsulin = (choice: string): boolean => INSULIN.some((name) => isSameName(name, choice));

/** By its brand or its substance. */
function isAnInsulin({ drug_name, drug, drugCommercial: brand }: PhrRecord): boolean {
  const names = [drug_name, drug?.name, drug?.name_ar, drug?.name_en, brand?.name_ar, brand?.name_en];
  return !isPastCourse(drug_name) && names.some((name) => INSULIN.some((one) => matchesTyped(name, one)));
}

/** Beside the insulin that is on record, a plain one would be read as a second. */
export const medicineTold = (title: string): NewRecord =>
  isInsulin(title) ? { title, isSaidBy: isAnInsulin } : { title };

const SAYS_NOTHING = /^(لا [أا](عرف|دري)|I (do not|don.t) know)/i;

/** As the kind of diabetes that she has now. */
const OF_PREGNANCY = /سكري الحمل|gestational/i;

/** The choices stand in its note. Where doctors read a name alone, that of a pregnancy must not be one for life. */
export function diabetesWith(choices: string[]): NewRecord {
  const ofPregnancy = choices.find((choice) => OF_PREGNANCY.test(choice));
  const others = choices.filter((choice) => choice !== ofPregnancy && !SAYS_NOTHING.test(choice));
  return {
    ...(ofPregnancy ? { title: ofPregnancy } : { id: DIABETES, title: t('staticDiseaseDiabetic') }),
    note: listed(others),
  };
}

/** What the answers say that every doctor must know, and not the programme alone. */
export function toldOfHealth(enrolment: Enrolment) {
  const items = answersToSend(enrolment).flatMap(({ question_id }) => {
    const item = enrolment.fullItems.find((one) => one.question_id === question_id)?.answerItem;
    return (item ?? []) as Partial<PredefinedAnswer & NewRecord>[];
  });
  // A choice of "yes" or "no" has no id, and says nothing by itself.
  const choices = items
    .filter((item) => item.predefined_answer_id)
    .map(({ answer, answer_en }) => (isRTL() ? answer : answer_en) ?? '');
  const medicines = items.flatMap(({ id, title }) => (title ? { id, title } : []));
  const isNamed = medicines.some(({ title }) => isAnInsulin({ drug_name: title }));
  return {
    isPregnant: choices.some((choice) => OF_PREGNANCY.test(choice)),
    disease: [diabetesWith(choices)],
    drug: [...choices.filter((one) => isInsulin(one) && !isNamed).map(medicineTold), ...medicines],
  };
}
