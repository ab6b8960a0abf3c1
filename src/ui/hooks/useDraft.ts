import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useRef } from 'react';
import { useStore } from 'react-redux';

import { type DraftForm, draftIn, keepDraft, memberIn, removeDraft } from '#/core/store/actions';
import { type RootState, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { useDraftCheck } from './useAction';

function changedFrom<Content extends object>(start: Content, next: Content): Partial<Content> {
  const isChanged = (name: string) =>
    JSON.stringify(Reflect.get(next, name)) !== JSON.stringify(Reflect.get(start, name));
  return Object.fromEntries(Object.entries(next).filter(([name]) => isChanged(name))) as Partial<Content>;
}

/**
 * What a person writes, kept on the phone until it was sent or dropped by their word. It outlasts its screen, a restart
 * and the end of a session. `subject` tells the drafts of one form apart: which post, which person, which chat.
 * `start` is what the form holds without a draft. Only what differs from it is kept, so a record that has been changed
 * elsewhere since shows through. With `isWhole` the rest is kept beside it, as a question with its files.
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
  const kept = useAppSelector((state) => draftIn(state, key));
  const isGivenUp = useRef(false);

  return {
    draft: { ...start, ...kept },
    isBegun: () => draftIn(store.getState(), key) !== undefined,

    /** Also after the screen has closed, for a file that has arrived. */
    change(fields: Partial<Content> | ((last: Content) => Partial<Content>)): void {
      const state = store.getState();
      if (isGivenUp.current || memberIn(state) !== member) return;
      const last = { ...start, ...draftIn(state, key) };
      const next = { ...last, ...(typeof fields === 'function' ? fields(last) : fields) };
      const changed = changedFrom(start, next);
      const isEmpty = Object.keys(changed).length === 0;
      store.dispatch(isEmpty ? removeDraft(key) : keepDraft({ key, content: isWhole ? next : changed }));
    },

    /** It was sent. What was written since stays. */
    drop(): void {
      if (kept && draftIn(store.getState(), key) === kept) store.dispatch(removeDraft(key));
    },

    /** By the member's word, and with a file that is still on its way. */
    giveUp(): void {
      isGivenUp.current = true;
      store.dispatch(removeDraft(key));
    },
  };
}

/**
 * The same for a screen that is one form. Whoever closes it half filled is asked. What else closes it, such as a
 * message, does not wait for an answer, since the draft stays.
 */
export function useFormDraft<Content extends object>(...args: Parameters<typeof useDraft<Content>>) {
  const draft = useDraft(...args);
  const navigation = useNavigation();
  const isSending = useDraftCheck();

  usePreventRemove(draft.isBegun(), ({ data: { action } }) => {
    const goOn = () => navigation.dispatch(action);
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
