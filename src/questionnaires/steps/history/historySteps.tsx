import { NO_DRUGS, type StepProps } from '#/questionnaires/shared/stepContract';
import type { AutoCompleteRow } from '#/ui/search/QVAutoCompleteActionSheet';
import { HistoryStep } from './HistoryStep';

const idsOf = (picks: AutoCompleteRow[]) => picks.map(({ id, title }) => id ?? title);

export function QVCheckDiseases({
  item,
  questionMode,
  isCdm,
  onAddAnswer,
}: StepProps<'diseases_autocomplete'>) {
  return (
    <HistoryStep
      question={item.question ?? 'pre_question_diseases_question'}
      labels={{
        add: 'pre_question_diseases_question_other',
        search: 'pre_question_diseases_placeholder',
        none: 'pre_question_no_diseases',
      }}
      search={{ type: 'term', term_type_id: 1 }}
      suggestions={item.extraRelations}
      recorded={item.recorded}
      isCdm={isCdm}
      onNext={({ suggested, picks }) => {
        const items = [...idsOf(picks), ...suggested];
        onAddAnswer(questionMode ? { predefined_answer_id: '9', items } : items);
      }}
      onNone={() => onAddAnswer({})}
    />
  );
}

export function QVPatientAllergiesComponent(props: StepProps<'allergies_autocomplete'>) {
  const { item, questionMode, isCdm, onAddAnswer } = props;
  return (
    <HistoryStep
      question={item.question ?? 'pre_question_allergy_question'}
      labels={{
        add: 'other_allergies',
        search: 'pre_question_allergy_placeholder',
        none: 'phr_noAnswer_allergies_title',
      }}
      search={{ type: 'term', term_type_id: 14 }}
      suggestions={item.extraRelations}
      recorded={item.recorded}
      isCdm={isCdm}
      onNext={({ suggested, picks }) => {
        const items = [...suggested, ...idsOf(picks)];
        onAddAnswer(questionMode ? { predefined_answer_id: '22', items } : items);
      }}
      onNone={() => onAddAnswer({})}
    />
  );
}

export function QVCheckDrugs({ item, questionMode, isCdm, onAddAnswer }: StepProps<'drug_autocomplete'>) {
  return (
    <HistoryStep
      question={item.question ?? 'pre_question_drugs_question'}
      labels={{
        add: 'phr_add_drugs_title',
        search: 'pre_question_drugs_placeholder',
        none: 'pre_question_no_drug',
      }}
      search={{ type: 'DrugsCommerical' }}
      recorded={item.recorded}
      isOptional={!item.is_mandatory}
      isCdm={isCdm}
      onNext={({ picks }) => {
        const items = idsOf(picks);
        onAddAnswer(questionMode ? { items, autoCompleteSelected: picks } : items);
      }}
      onNone={() => onAddAnswer(NO_DRUGS)}
    />
  );
}
