/*
 * Ties the type name that a question carries to the component that shows it, and to the way its
 * loading is displayed. `QuestionSteps` first checks a name with `isStepType`, then looks up both
 * tables. A type with no entry in `loadingDisplays`, such as "numeric", gets the covering loader;
 * "step" passes `loading` to the component, and "none" shows neither.
 */
import type { ComponentType } from 'react';

import { QVCheckDiseases, QVCheckDrugs, QVPatientAllergiesComponent } from '../steps/history/historySteps';
import { QVCheckPregnancy } from '../steps/history/QVCheckPregnancy';
import { QVPreviewPreAnswers } from '../steps/history/QVPreviewPreAnswers';
import { QVCheckbox } from '../steps/inputs/QVCheckbox';
import { QVDate } from '../steps/inputs/QVDate';
import { QVFreeText } from '../steps/inputs/QVFreeText';
import { QVNumeric } from '../steps/inputs/QVNumeric';
import { QVRadio } from '../steps/inputs/QVRadio';
import { QVText } from '../steps/inputs/QVText';
import { QVBasicInfo } from '../steps/people/QVBasicInfo';
import { QVCoronaBasicInfo } from '../steps/people/QVCoronaBasicInfo';
import { QVDefinePatient } from '../steps/people/QVDefinePatient';
import { QVInContactPersons } from '../steps/people/QVInContactPersons';
import { QVPatientInfo } from '../steps/people/QVPatientInfo';
import { QVSelectPatient } from '../steps/people/QVSelectPatient';
import { QVInsurance } from '../steps/QVInsurance';
import { QVPreDefinedSponsor } from '../steps/QVPreDefinedSponsor';
import type { StepProps, StepType } from './stepContract';

/**
 * The mapped type demands a component for every key of `Answers` and checks that it takes that
 * type's answer. Keys must match the questions' names to the letter, capitals included, as in
 * "Insurance".
 */
export const componentsMap: { [Type in StepType]: ComponentType<StepProps<Type>> } = {
  radio: QVRadio,
  checkbox: QVCheckbox,
  free_text: QVFreeText,
  text: QVText,
  numeric: QVNumeric,
  date: QVDate,
  sponsor: QVPreDefinedSponsor,
  basicInfo: QVBasicInfo,
  selectPatient: QVSelectPatient,
  definePatient: QVDefinePatient,
  patientInfo: QVPatientInfo,
  pregnancy: QVCheckPregnancy,
  diseases_autocomplete: QVCheckDiseases,
  drug_autocomplete: QVCheckDrugs,
  allergies_autocomplete: QVPatientAllergiesComponent,
  preview_pre_answers: QVPreviewPreAnswers,
  Insurance: QVInsurance,
  coronaBasicInfo: QVCoronaBasicInfo,
  in_contact_persons: QVInContactPersons,
};

/** Who shows that the host is at work on an answer. For every other type the host covers the screen. */
export const loadingDisplays: { [Type in StepType]?: 'step' | 'none' } = {
  radio: 'step',
  checkbox: 'step',
  definePatient: 'step',
  patientInfo: 'step',
  pregnancy: 'step',
  preview_pre_answers: 'step',
  sponsor: 'none',
  Insurance: 'none',
};

/**
 * Narrows a plain string, so that the tables can be indexed with it. A question whose name fails
 * here is not rendered.
 */
export function isStepType(name?: string): name is StepType {
  // `hasOwn` looks at own keys only. With `in`, an inherited name such as "toString" would pass as
  // a step.
  return name !== undefined && Object.hasOwn(componentsMap, name);
}
