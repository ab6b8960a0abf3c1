import { useEffect } from 'react';

import { Constants } from '#/core/settings/constants';
import { removeUnsentQuestion, updateUnsentQuestion } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import type { FreeQuestionDraft } from '#/core/store/types';

/** What the form begins with: its opener's question, or else the one that was being written when the app ended. */
export function firstDraft(given: Required<Omit<FreeQuestionDraft, 'pictures' | 'from'>>) {
  const { freeQuestionFlow: waiting, unsentQuestion } = Constants.store?.getState().flow ?? {};
  const pictures = (waiting?.question_body === given.question_body && waiting.pictures) || [];
  return { ...given, pictures, ...(given.question_body || given.title ? {} : unsentQuestion) };
}

/** Keeps the question in the stored state while its form is open, so that it outlasts a restart. */
export function useUnsentQuestion({
  question_body,
  title,
  tags,
  pictures,
  questionId,
}: FreeQuestionDraft): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(updateUnsentQuestion({ question_body, title, tags, pictures, questionId }));
  }, [dispatch, question_body, title, tags, pictures, questionId]);
  useEffect(() => () => void dispatch(removeUnsentQuestion()), [dispatch]);
}
