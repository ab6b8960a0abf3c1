import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import type { RootState } from './reducer';
import { slice } from './slice';

/** The forms that keep what a person writes in them. */
export type DraftForm =
  | 'communityPost'
  | 'communityComment'
  | 'communityReport'
  | 'questionReply'
  | 'freeQuestion'
  | 'doctorQuestion'
  | 'chat'
  | 'programmeAnswers'
  | 'appRating';

type Draft = {
  content: object;
  /** Whose session ran out after they had written it. Any other is for whoever is here, or signs in next. */
  owner?: string;
};

type Drafts = Record<string, Draft>;

/** What is written for a doctor, until one has it. */
export type DoctorQuestion = Required<
  Pick<ConsultationRequest, 'preQuestionBody' | 'attachments' | 'pendingUpload'>
>;
const DOCTOR_QUESTION = 'doctorQuestion/';

const isKept = (state: Drafts, text: string | undefined): boolean => {
  const question: Partial<DoctorQuestion> = state[DOCTOR_QUESTION]?.content ?? {};
  return question.preQuestionBody === text;
};

const ownerOf = (member: Member['userId']) => (member === undefined ? undefined : String(member));

const without = (drafts: Drafts, isGone: (draft: Draft, key: string) => boolean): Drafts =>
  Object.fromEntries(Object.entries(drafts).filter(([key, draft]) => !isGone(draft, key)));

/** What was written and not sent yet, by its form and subject. */
export const drafts = slice('drafts', {} as Drafts, {
  keepDraft: (state, { key, content }: { key: string; content: object }) => ({
    ...state,
    [key]: { content },
  }),
  removeDraft: (state, key: string) => without(state, (_, other) => other === key),
  /** Their session has run out. */
  reserveDrafts: (state, member: Member['userId']) =>
    Object.fromEntries(
      Object.entries(state).map(([key, draft]) => [key, { owner: ownerOf(member), ...draft }]),
    ),
  /** The phone has been handed on. */
  removeDraftsOfOthers: (state, member: string) =>
    without(state, ({ owner }) => owner !== undefined && owner !== member),
  removeDrafts: () => ({}),

  /** For what was not typed in its form. The files there belong to the text that they were added to. */
  keepQuestion: (state, question: string | DoctorQuestion) => {
    const content = typeof question === 'string' ? { preQuestionBody: question } : question;
    return isKept(state, content.preQuestionBody) ? state : { ...state, [DOCTOR_QUESTION]: { content } };
  },
  /** A doctor has it. Another that is being written stays. */
  removeKeptQuestion: (state, asked: string | undefined) =>
    isKept(state, asked) ? without(state, (_, key) => key === DOCTOR_QUESTION) : state,
});

export const {
  keepDraft,
  removeDraft,
  reserveDrafts,
  removeDraftsOfOthers,
  removeDrafts,
  keepQuestion,
  removeKeptQuestion,
} = drafts.actions;

export const memberIn = ({ loggedUser }: RootState) => ownerOf(loggedUser?.userId);

/** Nobody sees what another member has left. */
export function draftIn(state: RootState, key: string): object | undefined {
  const { owner, content } = state.drafts[key] ?? {};
  return owner === undefined || owner === memberIn(state) ? content : undefined;
}

export const keptQuestion = (state: RootState): Partial<DoctorQuestion> | undefined =>
  draftIn(state, DOCTOR_QUESTION);
