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
  | 'record'
  | 'person'
  | 'address'
  | 'enrolment';

type Draft = {
  content: object;
  /** The member who wrote it. A guest's is for whoever signs in. */
  owner?: string;
};

type Drafts = Record<string, Draft>;

const without = (drafts: Drafts, isGone: (draft: Draft, key: string) => boolean): Drafts =>
  Object.fromEntries(Object.entries(drafts).filter(([key, draft]) => !isGone(draft, key)));

/** What was written and not sent yet, by its form and subject. */
export const drafts = slice('drafts', {} as Drafts, {
  keepDraft: (state, { key, ...draft }: Draft & { key: string }) => ({ ...state, [key]: draft }),
  removeDraft: (state, key: string) => without(state, (_, other) => other === key),
  /** The phone has been handed on. */
  removeDraftsOfOthers: (state, member: string) =>
    without(state, ({ owner }) => owner !== undefined && owner !== member),
  removeDrafts: () => ({}),
});

export const { keepDraft, removeDraft, removeDraftsOfOthers, removeDrafts } = drafts.actions;
