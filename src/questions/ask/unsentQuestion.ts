import { useEffect, useState } from 'react';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { removeUnsentQuestion, updateUnsentQuestion } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import type { FreeQuestionDraft } from '#/core/store/types';
import { useLatest } from '#/ui/hooks/useLatest';

/** What the form begins with: its opener's question, or else the one that was left unsent, even by the app's end. */
export function firstDraft(
  given: Required<Omit<FreeQuestionDraft, 'pictures' | 'from' | 'phr_id'>> & { phr_id?: number },
) {
  const { freeQuestionFlow: waiting, unsentQuestion } = Constants.store?.getState().flow ?? {};
  const pictures = (waiting?.question_body === given.question_body && waiting.pictures) || [];
  const kept = given.question_body || given.title ? undefined : unsentQuestion;
  return { ...given, pictures, ...kept, phr_id: kept?.phr_id ?? given.phr_id };
}

/**
 * Keeps the question in the stored state until it is sent or given up, so that it outlasts a restart. The changes of an
 * older question go with their form: the next new question would replace that one. A new one that was left before
 * comes back.
 */
export function useUnsentQuestion({
  question_body,
  title,
  tags,
  pictures,
  questionId,
  phr_id,
}: FreeQuestionDraft): void {
  const dispatch = useAppDispatch();
  const [before] = useState(() => Constants.store?.getState().flow.unsentQuestion);
  const [isSameMember] = useState(rememberMember);
  useEffect(() => {
    dispatch(updateUnsentQuestion({ question_body, title, tags, pictures, questionId, phr_id }));
  }, [dispatch, question_body, title, tags, pictures, questionId, phr_id]);
  const isKept = useLatest(!questionId && Boolean(title || question_body));
  useEffect(
    () => () => {
      if (isKept.current) return;
      const isOther = questionId && before && !before.questionId && isSameMember();
      dispatch(isOther ? updateUnsentQuestion(before) : removeUnsentQuestion());
    },
    [dispatch, isKept, questionId, before, isSameMember],
  );
}
