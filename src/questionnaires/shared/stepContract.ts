import type { PhrId, PhrPerson } from '#/core/records/health';
import type { NewRecord } from '#/phr/shared/recordLists';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import type { PredefinedAnswer, PreQuestion } from './preQuestions';

export const NO_DRUGS = 'I Dont Take Any Drugs';

type TermId = number | string;
type Nothing = Record<string, never>;
type Terms = { predefined_answer_id?: string; items?: TermId[]; records?: NewRecord[] };

/** What each type of step answers. */
export type Answers = {
  radio: PredefinedAnswer | '';
  checkbox: PredefinedAnswer[];
  free_text: string;
  text: string;
  numeric: string;
  date: { value: string; fullItem: Date };
  sponsor: { type: 'sponsor' };
  basicInfo: Nothing;
  selectPatient: PredefinedAnswer;
  definePatient: PredefinedAnswer & {
    patientName: string;
    delivery_method?: string;
    date_of_birth?: string;
    gender?: Gender | '';
  };
  patientInfo: undefined;
  pregnancy: undefined;
  diseases_autocomplete: Terms;
  drug_autocomplete: { items: TermId[]; autoCompleteSelected: NewRecord[] } | typeof NO_DRUGS;
  allergies_autocomplete: Terms;
  /** Whether there is more to add to the record. */
  preview_pre_answers: boolean;
  Insurance: { answerItem: { insuranceId?: number; insuranceName: string }; phrId?: PhrId };
  coronaBasicInfo: Nothing;
  in_contact_persons: { recommendation_question_id?: number; answer_text: string }[];
};

export type StepType = keyof Answers;

/** An answer with the type of step that gave it. */
export type Answered = { [Type in StepType]: { type: Type; answer: Answers[Type] } }[StepType];

/** What a host may tell all of its steps. */
export type StepSetting = {
  /** The colours of the health programmes. */
  isCdm?: boolean;
  phrId?: PhrId;
  phrInfo?: PhrPerson;
  consultationId?: number;
};

/** A step only answers: it never opens a screen or another question. */
export type StepProps<Type extends StepType> = StepSetting & {
  item: PreQuestion;
  /** The host is at work on the answer. Only steps that show this themselves are told. */
  loading?: boolean;
  onAddAnswer: (answer: Answers[Type]) => void;
};
