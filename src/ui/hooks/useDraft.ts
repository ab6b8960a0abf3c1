import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { createContext, use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';

import { type DraftForm, keepDraft, keptIn, memberIn, removeDraft } from '#/core/store/actions';
import { type RootState, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { useDraftCheck } from './useAction';

function changedFrom<Content extends object>(start: Content, next: Content): Partial<Content> {
  const isChanged = (name: string) =>
    JSON.stringify(Reflect.get(next, name)) !== JSON.stringify(Reflect.get(start, name));
  return Object.fromEntries(Object.entries(next).filter(([name]) => isChanged(name))) as Partial<Content>;
}

/** A field that the record says otherwise by now. Lists in a form are put together anew each time. */
function isOutdated(name: string, start: object, from: object = {}): boolean {
  const now: unknown = Reflect.get(start, name);
  return Boolean(now) && typeof now !== 'object' && name in from && now !== Reflect.get(from, name);
}

/**
 * What a person writes, kept on the phone until it was sent or dropped by their word. It outlasts its screen, a restart
 * and the end of a session. `subject` tells the drafts of one form apart: which post, which person, which chat.
 * `start` is what the form holds without a draft. Only what differs from it is kept, and gives way to what has been
 * recorded elsewhere before the form opens again. With `isWhole` the rest is kept beside it, as a question with its files.
 */
export function useDraft<Content extends object>(
  form: DraftForm,
  subject: number | string | undefined,
  start: Content,
  isWhole = false,
) {
  const key = `${form}/${subject ?? ''}`;
  const store = useStore<RootState>();
  const member = useAppSelector(memberIn);
  const kept = useAppSelector((state) => keptIn(state, key));
  const isGivenUp = useRef(false);
  const [first, setFirst] = useState({ key, start });
  if (first.key !== key) setFirst({ key, start });

  const standing = (draft = keptIn(store.getState(), key)) => {
    const fields = Object.entries(draft?.content ?? {});
    return Object.fromEntries(
      fields.filter(([name]) => !isOutdated(name, first.start, draft?.from)),
    ) as Partial<Content>;
  };
  const changes = standing(kept);

  return {
    draft: { ...start, ...changes },
    /** What differs of it from the start. */
    changes,
    isBegun: () => Object.keys(standing()).length > 0,

    /** Also after the screen has closed, for a file that has arrived. */
    change(fields: Partial<Content> | ((last: Content) => Partial<Content>)): void {
      if (isGivenUp.current || memberIn(store.getState()) !== member) return;
      const last = { ...start, ...standing() };
      const next = { ...last, ...(typeof fields === 'function' ? fields(last) : fields) };
      const changed = changedFrom(start, next);
      const isEmpty = Object.keys(changed).length === 0;
      const content = isWhole ? next : changed;
      const draft = { key, content, from: first.start, writtenAt: Date.now() };
      store.dispatch(isEmpty ? removeDraft(key) : keepDraft(draft));
    },

    /** It was sent. What was written since stays. */
    drop(): void {
      if (kept && keptIn(store.getState(), key) === kept) store.dispatch(removeDraft(key));
    },

    /** By the member's word, and with a file that is still on its way. */
    giveUp(): void {
      isGivenUp.current = true;
      store.dispatch(removeDraft(key));
    },

    writtenAt: kept?.writtenAt,
  };
}

let isLeftByWord = false;

/** For whoever has said that they leave what is open: the forms that this closes take their drafts with them. */
export async function leaveForms(leave: () => unknown): Promise<void> {
  isLeftByWord = true;
  try {
    await leave();
  } finally {
    isLeftByWord = false;
  }
}

/** The form on a screen that holds what was not saved before it opened. `QVStack` says so above it. */
export const KeptFormContext = createContext<((kept?: KeptForm) => void) | undefined>(undefined);
export type KeptForm = { writtenAt?: number; giveUp: () => void };

/**
 * The same for a screen that is one form. Whoever closes it half filled is asked. What else closes it, such as a
 * message, does not wait for an answer, since the draft stays.
 */
export function useFormDraft<Content extends object>(...args: Parameters<typeof useDraft<Content>>) {
  const draft = useDraft(...args);
  const navigation = useNavigation();
  const isSending = useDraftCheck();
  const isBegun = draft.isBegun();

  const [cameBack] = useState(() => isBegun && !isSending() && { writtenAt: draft.writtenAt });
  const tell = use(KeptFormContext);
  const giveUp = useEffectEvent(() => draft.giveUp());
  useEffect(() => {
    tell?.(cameBack && isBegun ? { ...cameBack, giveUp: () => giveUp() } : undefined);
  }, [tell, cameBack, isBegun]);

  usePreventRemove(isBegun, ({ data: { action } }) => {
    const goOn = () => navigation.dispatch(action);
    if (isLeftByWord) draft.giveUp();
    const isWayBack = action.type === 'GO_BACK' || (action.type === 'POP' && action.source !== undefined);
    if (!isWayBack || !draft.isBegun() || isSending()) return goOn();
    askToGiveUp(() => {
      draft.giveUp();
      goOn();
    });
  });
  return draft;
}

/** Nobody loses what they have written by a slip of the thumb. */
export function askToGiveUp(giveUp: () => void): void {
  QVAlert.show({
    title: t('draftNotFinished'),
    buttons: [
      { label: t('draftGoOn'), action: (close) => close() },
      {
        label: t('draftDiscard'),
        secondary: true,
        action(close) {
          close();
          giveUp();
        },
      },
    ],
  });
}
