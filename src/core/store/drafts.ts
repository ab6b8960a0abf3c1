import dayjs from 'dayjs';

import { type Attachment, filesOfPictures } from '#/core/records/attachments';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { datedText, isSameText } from '#/core/text/datedText';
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
  | 'symptoms'
  | 'record'
  | 'reading'
  | 'loss'
  | 'person'
  | 'vitals'
  | 'history'
  | 'profile'
  | 'email'
  | 'programmeAnswers'
  | 'reminder'
  | 'address'
  | 'enrolment'
  | 'appRating'
  | 'package'
  | 'coupon';

type Draft = {
  content: object;
  /** What the form had held in place of it. */
  from?: object;
  /** By the phone's clock. */
  writtenAt?: number;
  /** A doctor's form has begun with it. */
  isCarried?: true;
  /** Its writer has sent it, counts on it, and has changed nothing since. */
  isConfirmed?: true;
  /** Whose session ran out after they had written it. Any other is for whoever is here, or signs in next. */
  owner?: string;
};

type Drafts = Record<string, Draft>;

/** What is written for a doctor, until one has it. */
export type DoctorQuestion = Required<
  Pick<ConsultationRequest, 'preQuestionBody' | 'attachments' | 'pendingUpload'>
>;
const DOCTOR_QUESTION = 'doctorQuestion/';
const FREE_QUESTION = 'freeQuestion/';
/** Its subject begins with the question that is being corrected. */
const NEW_QUESTION = `${FREE_QUESTION}/`;

const isKept = (state: Drafts, text: string | undefined): boolean => {
  const question: Partial<DoctorQuestion> = state[DOCTOR_QUESTION]?.content ?? {};
  return isSameText(question.preQuestionBody, text);
};

const ownerOf = (member: Member['userId']) => (member === undefined ? undefined : String(member));

const without = (drafts: Drafts, isGone: (draft: Draft, key: string) => boolean): Drafts =>
  Object.fromEntries(Object.entries(drafts).filter(([key, draft]) => !isGone(draft, key)));

type FreeQuestion = { question?: string; title?: string; phr_id?: number; pictures?: Attachment[] };

/** What a question for the free answers says so far. */
function freeText(draft?: Draft): string {
  const { question = '', title = '' }: FreeQuestion = draft?.content ?? {};
  return question.trim() || title.trim();
}

/** The latest of them whose key begins so. */
function lastWritten(state: Drafts, beginning: string): string | undefined {
  const timeOf = (key: string) => state[key]?.writtenAt ?? 0;
  const keys = Object.keys(state).filter((key) => key.startsWith(beginning));
  return keys.sort((one, other) => timeOf(other) - timeOf(one))[0];
}

/** The same draft is the same object for whoever follows the store. */
const datedDrafts = new WeakMap<Draft, Draft>();

/** Who sends a question on a later day, or goes on with it, finds the day before it of which its "since yesterday" is. */
function withItsDay(draft: Draft, key: string): Draft {
  const field =
    key === DOCTOR_QUESTION ? 'preQuestionBody' : key.startsWith(FREE_QUESTION) ? 'question' : undefined;
  const text: string = (field && Reflect.get(draft.content, field)) || '';
  const dated = datedText(text, dayjs(draft.writtenAt));
  if (!field || dated === text) return draft;
  const named = datedDrafts.get(draft) ?? { ...draft, content: { ...draft.content, [field]: dated } };
  datedDrafts.set(draft, named);
  return named;
}

/** What was written and not sent yet, by its form and subject. */
export const drafts = slice('drafts', {} as Drafts, {
  keepDraft: (state, { key, ...draft }: Draft & { key: string }) => ({
    ...state,
    [key]: draft,
  }),
  removeDraft: (state, key: string) => without(state, (_, other) => other === key),
  /** Their session has run out. */
  reserveDrafts: (state, member: Member['userId']) =>
    Object.fromEntries(
      Object.entries(state).map(([key, draft]) => [key, { ...draft, owner: draft.owner ?? ownerOf(member) }]),
    ),
  /** The phone has been handed on. What is nobody's yet may be this member's. */
  removeDraftsOfOthers: (state, member: string) =>
    without(state, ({ owner }) => Boolean(owner) && owner !== member),
  removeDrafts: () => ({}),

  /** For what was not typed in its form. The files there belong to the text that they were added to. */
  keepQuestion: (state, { writtenAt, ...question }: Partial<DoctorQuestion> & Pick<Draft, 'writtenAt'>) =>
    isKept(state, question.preQuestionBody)
      ? state
      : { ...state, [DOCTOR_QUESTION]: { content: question, writtenAt } },
  /** Who goes to a doctor with a question half written for the free answers need not write it anew. */
  carryFreeQuestion(state) {
    const key = lastWritten(state, FREE_QUESTION) ?? '';
    const draft = state[key];
    const preQuestionBody = freeText(draft);
    if (!preQuestionBody || !draft || draft.isCarried || state[DOCTOR_QUESTION]) return state;
    const { pictures }: FreeQuestion = draft.content;
    const content = { preQuestionBody, pendingUpload: filesOfPictures(pictures) };
    return {
      ...state,
      [key]: { ...draft, isCarried: true },
      [DOCTOR_QUESTION]: { content, writtenAt: draft.writtenAt, owner: draft.owner },
    };
  },
  /** Its writer is still at it. */
  touchQuestion(state, writtenAt: number) {
    const question = state[DOCTOR_QUESTION];
    return question
      ? { ...state, [DOCTOR_QUESTION]: { ...withItsDay(question, DOCTOR_QUESTION), writtenAt } }
      : state;
  },
  confirmQuestion(state) {
    const question = state[DOCTOR_QUESTION];
    return question ? { ...state, [DOCTOR_QUESTION]: { ...question, isConfirmed: true } } : state;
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
  touchQuestion,
  confirmQuestion,
  carryFreeQuestion,
  removeKeptQuestion,
} = drafts.actions;

export const memberIn = ({ loggedUser }: RootState) => ownerOf(loggedUser?.userId);

/** Nobody sees what another member has left. */
export function keptIn(state: RootState, key: string): Draft | undefined {
  const draft = state.drafts[key];
  const isOthers = draft?.owner !== undefined && draft.owner !== memberIn(state);
  return draft && !isOthers ? withItsDay(draft, key) : undefined;
}

export const draftIn = (state: RootState, key: string): object | undefined => keptIn(state, key)?.content;

/** A new question for the free answers, which was begun and not sent, nor brought to a doctor instead. */
export function unsentQuestion(state: RootState) {
  const key = lastWritten(state.drafts, NEW_QUESTION) ?? '';
  const draft = keptIn(state, key);
  const text = freeText(draft);
  const hasDoctor = draft?.isCarried && !keptQuestion(state);
  if (!text || hasDoctor) return undefined;
  const { title, phr_id: chosenId }: FreeQuestion = draft?.content ?? {};
  const phr_id = Number(key.slice(NEW_QUESTION.length)) || undefined;
  return { phr_id, text, title, patientId: chosenId ?? phr_id, writtenAt: draft?.writtenAt ?? 0 };
}

export const keptQuestion = (state: RootState): Partial<DoctorQuestion> | undefined =>
  draftIn(state, DOCTOR_QUESTION);

/** What its writer has sent, and counts on, though no doctor has it yet. */
export const confirmedQuestion = (state: RootState): string | undefined =>
  keptIn(state, DOCTOR_QUESTION)?.isConfirmed && keptQuestion(state)?.preQuestionBody;

/** Something for a doctor that is on this phone alone. */
export const hasUnsentWords = (state: RootState): boolean =>
  Boolean(keptQuestion(state)?.preQuestionBody || unsentQuestion(state)) ||
  Object.keys(state.drafts).some((key) => key.startsWith('chat/'));
