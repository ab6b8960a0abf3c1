import type { EntryAnswer } from '#/core/records/programmes';
import { keyValue } from '#/platform/storage/keyValue';
import type { AnswerFullItem, EnrolmentProgress } from '../enrolment/progress';

/** An answer of a filled form that is being updated. */
export type EditedAnswer = EntryAnswer & { updated: boolean };

/** What the programmes keep on the phone, each as JSON under its name. */
type Entries = {
  healthPlanQuestionsInProgress: EnrolmentProgress;
  answerPreDefinedQuestionAnswers: EntryAnswer[];
  /** Its presence marks a questionnaire in progress. */
  answerPreDefinedQuestionAnswersFullItem: AnswerFullItem[];
  answerPreDefinedQuestionAnswersPhrId: number;
  answerPreDefinedQuestionAnswersPhrName: string;
  answerPreDefinedQuestionAnswersUpdate: EditedAnswer[];
  currentPatientCategory: { patientCategory: number };
  skipVideo: true;
};

/** The store serves these in the order in which they were asked, so nobody has to wait for a write. */
export const stored = {
  async get<Name extends keyof Entries>(name: Name): Promise<Entries[Name] | undefined> {
    const text = await keyValue.get(name);
    try {
      return JSON.parse(text ?? 'null') ?? undefined;
    } catch {
      return undefined;
    }
  },
  set<Name extends keyof Entries>(name: Name, value: Entries[Name]): void {
    keyValue.set(name, JSON.stringify(value));
  },
  remove(name: keyof Entries): void {
    keyValue.remove(name);
  },
};

/** Forgets the enrolment questionnaire in progress. */
export function removeAsyncStorage(): void {
  stored.remove('healthPlanQuestionsInProgress');
  stored.remove('answerPreDefinedQuestionAnswers');
  stored.remove('answerPreDefinedQuestionAnswersFullItem');
  stored.remove('answerPreDefinedQuestionAnswersPhrId');
  stored.remove('answerPreDefinedQuestionAnswersPhrName');
}
