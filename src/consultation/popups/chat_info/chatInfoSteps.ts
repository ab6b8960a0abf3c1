import type { ChatInfoEntry } from '#/core/records/consultations';
import { t } from '#/core/text/translate';

export type Fact = { id: number | string; value: string };

/** One question. A list shows its facts as chips; any other step is about one fact. */
export type ChatInfoStep = { question: string; facts: Fact[]; isList: boolean };

type Kind = { isList: boolean; question: (value: string) => string };

const kinds = new Map<string, Kind>([
  ['is_smoker', { isList: false, question: () => t('isThePatientSomker') }],
  ['age', { isList: false, question: (value) => t('isThePatientAge', value) }],
  ['gender', { isList: false, question: (value) => t('isThePatientGender', t(value).toLowerCase()) }],
  ['chronic_disease', { isList: true, question: () => t('isThePatientDiseases') }],
  ['patient_medication', { isList: true, question: () => t('isThePatientMedication') }],
]);

/** A step for each known type that has unanswered facts, in the order in which the types first appear. */
export function chatInfoSteps(entries: ChatInfoEntry[]): ChatInfoStep[] {
  const steps = new Map<string, ChatInfoStep>();
  for (const { type, value, _id, is_correct } of entries) {
    const kind = kinds.get(type);
    if (!kind || is_correct !== null) continue;
    const fact = { id: _id, value: String(value ?? '') };
    const step = steps.get(type);
    if (!step) steps.set(type, { question: kind.question(fact.value), facts: [fact], isList: kind.isList });
    else if (step.isList) step.facts.push(fact);
  }
  return [...steps.values()];
}
