/*
 * Sets up the shared ListStep for three questions of the medical history and turns what it hands
 * back into an answer. Diseases and allergies differ in little more than texts and an id, so both
 * go through TermStep and its table. Medicines stand apart, because their suggestions, their
 * starting choice and the form of their answer are different.
 */
import { t } from '#/core/text/translate';
import { type NewRecord, rowsOf, titleOf } from '#/phr/shared/recordLists';
import { ListStep } from '#/questionnaires/shared/ListStep';
import type { PreQuestion } from '#/questionnaires/shared/preQuestions';
import { NO_DRUGS, type StepProps } from '#/questionnaires/shared/stepContract';

/**
 * A record without an id is answered by its title: { id: 5, title: 'A' } and { title: 'B' } give
 * [5, 'B'].
 */
const idsOf = (records: NewRecord[]) => records.map(({ id, title }) => id ?? title);

/** A suggestion without an id names no term. */
const suggestionsOf = ({ extraRelations = [] }: PreQuestion): NewRecord[] =>
  extraRelations.flatMap(({ term_id, name = '' }) => (term_id ? { id: term_id, title: name } : []));

/**
 * The keys are the list names that ListStep receives, and they also form the type of TermStep's
 * list. The const assertion keeps the texts as literal types, where they would otherwise widen to
 * string.
 */
const termSteps = {
  disease: {
    question: 'pre_question_diseases_question',
    answerId: '9',
    labels: {
      add: 'pre_question_diseases_question_other',
      search: 'pre_question_diseases_placeholder',
      none: 'pre_question_no_diseases',
    },
  },
  allergy: {
    question: 'pre_question_allergy_question',
    answerId: '22',
    labels: {
      add: 'other_allergies',
      search: 'pre_question_allergy_placeholder',
      none: 'phr_noAnswer_allergies_title',
    },
  },
} as const;

type TermProps = StepProps<'diseases_autocomplete' | 'allergies_autocomplete'>;

export const QVCheckDiseases = (props: TermProps) => <TermStep list="disease" {...props} />;
export const QVPatientAllergiesComponent = (props: TermProps) => <TermStep list="allergy" {...props} />;

function TermStep({ list, item, isCdm, onAddAnswer }: TermProps & { list: keyof typeof termSteps }) {
  const { question, answerId, labels } = termSteps[list];
  return (
    <ListStep
      list={list}
      title={t(item.question ?? question)}
      labels={labels}
      suggestions={suggestionsOf(item)}
      person={item.person}
      isCdm={isCdm}
      onNext={({ suggested, picks }) => {
        // Diseases put the searched entries first, allergies the suggested ones. The ids are taken
        // from the joined list, so items and records match place by place.
        const records = list === 'disease' ? [...picks, ...suggested] : [...suggested, ...picks];
        onAddAnswer({ predefined_answer_id: answerId, items: idsOf(records), records });
      }}
      onNone={() => onAddAnswer({})}
    />
  );
}

/** A programme keeps the medicines among its own answers. What the record has can be ticked there. */
export function QVCheckDrugs(props: StepProps<'drug_autocomplete'>) {
  const { item, phrInfo = {}, isCdm, onAddAnswer } = props;
  // With a person on the question nothing is suggested from the record. The earlier answers below
  // leave out NO_DRUGS, which is what onNone answers, or it would come back as the name of a
  // medicine.
  const recorded = item.person ? [] : (rowsOf(phrInfo, 'drug') ?? []);
  return (
    <ListStep
      list="drug"
      title={t(item.question ?? 'pre_question_drugs_question')}
      labels={{
        add: 'phr_add_drugs_title',
        search: 'pre_question_drugs_placeholder',
        none: 'pre_question_no_drug',
      }}
      // Among its answers a medicine has no id.
      suggestions={recorded.map((row) => ({ title: titleOf(row, 'drug') }))}
      person={item.person}
      start={item.answered?.filter((title) => title !== NO_DRUGS).map((title) => ({ title }))}
      isOptional={!item.is_mandatory}
      isCdm={isCdm}
      onNext={({ suggested, picks }) => {
        // Suggested medicines carry only a title, so in items they stand by name, beside the ids
        // of those picks that have one.
        const autoCompleteSelected = [...suggested, ...picks];
        onAddAnswer({ items: idsOf(autoCompleteSelected), autoCompleteSelected });
      }}
      onNone={() => onAddAnswer(NO_DRUGS)}
    />
  );
}
