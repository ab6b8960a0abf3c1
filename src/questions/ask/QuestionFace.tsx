/*
 * Collects the title, text, tags and pictures of a question in a kept draft and takes them through
 * the steps before sending. Send validates the fields, turns members who have to pay to the
 * subscription screen, lets the server check the text, and then opens the questionnaire. The
 * questionnaire reports the chosen person back through callbacks, and `offerSimilarOrAsk` goes on
 * from there. The real sending runs through the `ask` held here, and its success drops the draft.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { askNewQuestion } from '#/core/endpoints/questions';
import type { Attachment } from '#/core/records/attachments';
import type { SymptomTag } from '#/core/records/questions';
import type { Navigation } from '#/core/routes';
import { keepForPlan, questionAwaitsPlan, removeAfterPlan } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { QVButton } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { useLatest } from '#/ui/hooks/useLatest';
import { Text } from '#/ui/text/Text';
import { MOST_KEPT, notBlank, notLonger } from '../notBlank';
import { paysForQuestions } from '../shared/asking';
import type { AskParams } from './askParams';
import { askQuestion, offerSimilarOrAsk } from './askQuestion';
import { asPicture, Pictures } from './Pictures';
import { QVAutoCompleteContainer } from './QVAutoCompleteContainer';
import { showRefusal } from './refusals';
import { symptomTags } from './symptomTags';

const LONGEST_TITLE = 70;
/**
 * Chosen by the member's `canAccessService`; without a member the shorter limit holds.
 */
const LONGEST_BODY = { subscriber: 2000, other: 175 };

/**
 * What the draft keeps. It holds whole tags and pictures for display, and their ids are taken out
 * when the question is sent.
 */
type Written = {
  question: string;
  title: string;
  tags: SymptomTag[];
  pictures: Attachment[];
  /** Whom it is about, once that has been chosen. */
  phr_id?: number;
};

/** The form of a question, up to the server's check of it. */
export function QuestionFace({ params, navigation }: { params: AskParams; navigation: Navigation }) {
  const { questionTitle = '', questionBody = '', questionId = '', specialtyId = '' } = params;
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);

  // A question that is begun on a person's page is another than the one that waits for somebody else.
  const subject = [questionId || questionTitle, params.phr_id].join('/');
  // The subject keeps drafts apart: question 6 gives "6/", a new "Cough" for person 11 gives
  // "Cough/11", and an empty form gives "/". The values below serve a form without a draft; text
  // that was kept earlier wins over what the route brings.
  const { draft, change, drop, isBegun } = useFormDraft<Written>('freeQuestion', subject, {
    question: questionBody,
    title: questionTitle,
    tags: symptomTags(params.questionTags ?? []),
    pictures: (params.media ?? []).map(asPicture),
    phr_id: params.phr_id,
  });
  // `phr_id` comes from the draft and not from `params`, so a person chosen on an earlier try is
  // passed to the questionnaire again.
  const { question, title, tags, pictures, phr_id } = draft;
  const awaitsPlan = useAppSelector(questionAwaitsPlan);
  const forgetPlan = () => {
    // As long as a draft is begun, the question goes on waiting for the plan, even when the form
    // is closed. Once the draft is given up, leaving the form forgets it.
    if (awaitsPlan && !isBegun()) dispatch(removeAfterPlan());
  };
  // The unmount cleanup and the `onSent` callback run long after the render that made them.
  // Through this ref they reach the newest functions; otherwise the cleanup would judge by the
  // `awaitsPlan` of the first render.
  const latest = useLatest({ drop, forgetPlan });
  useEffect(() => () => latest.current.forgetPlan(), [latest]);
  const [error, setError] = useState('');
  const titleField = useRef<QVTextFieldHandle>(null);
  const bodyField = useRef<QVTextFieldHandle>(null);
  const tagIds = tags.map((tag) => tag.id);

  // The steps after the form send it, and the member may come back here meanwhile.
  const [ask, isAsking] = useAction(askQuestion);
  const [sendQuestion, isSending] = useAction(async () => {
    // `map` validates both fields before the result is looked at, so both can show their error at
    // once. A field that isn't mounted counts as failed.
    const checks = [titleField, bodyField].map((field) => field.current?.validate());
    if (!checks.every(Boolean)) return;
    setError('');
    // This comes before the request, so nothing is posted for a member who has to pay first. The
    // route's params are kept to open the form again, while the typed text stays in the draft.
    if (paysForQuestions(member)) {
      dispatch(keepForPlan({ name: 'QVAskFreeQuestion', params }));
      return navigation.navigate('QVSubscriptionInfoVC');
    }
    // `validation_only` marks this as the check. The question itself is posted later by
    // `askQuestion`, with the pictures and the person.
    const response = await askNewQuestion({
      question,
      validation_only: true,
      title,
      tags: tagIds,
      update_question_id: questionId,
      support_html: true,
    });
    // A member who left the form during the check gets neither its refusal nor the questionnaire.
    if (!navigation.isFocused()) return;
    if (response.code !== 200) return setError(html2Plain(showRefusal(response, 'check', params)));
    navigation.navigate('QVPHRQuestions', {
      phr_id,
      // Stored in the draft at once, so the choice outlasts a return to the form without sending.
      onPatient: (chosenId) => change({ phr_id: chosenId }),
      // The submission holds the text as it stood when Send was pressed, which is the text the
      // server has checked. `flatMap` leaves out a picture that has no file id.
      callback: (chosenId) =>
        offerSimilarOrAsk(
          {
            question,
            title,
            tags: tagIds,
            mediaIds: pictures.flatMap((picture) => picture.fileId ?? []),
            update_question_id: questionId,
            specialtyId,
            phr_id: chosenId,
            form: params,
            onSent: latest.current.drop,
          },
          ask,
        ),
    });
  });

  const longestBody = LONGEST_BODY[member?.canAccessService ? 'subscriber' : 'other'];
  // Two limits work together. `notLonger` refuses a text above `longest`, while the field itself
  // accepts up to `MOST_KEPT`, so a long dictation is kept whole and reported instead of being cut
  // unseen.
  const upTo = (longest: number) => ({
    mandatory: true,
    regex: [notBlank(), notLonger(longest)],
    maxLength: MOST_KEPT,
  });
  // The fields take the draft as their default value and write each change back to it. With a
  // limit of 175 the counter turns red at 176. Pictures are changed by a function of the last
  // draft, because an upload may end after other changes were made.
  return (
    <QVFormContainer
      containerType="scroll"
      title={t(questionId ? 'editQuestion' : 'freeQuestionTitle2')}
      subTitle={t('freeQuestionSubTitle2')}
    >
      <View style={styles.fields}>
        {/* So that nobody writes in vain. */}
        {paysForQuestions(member) && <Text style={styles.plan}>{t('questionNeedsPlan')}</Text>}
        <QVTextField
          ref={titleField}
          testID="questionTitle"
          {...upTo(LONGEST_TITLE)}
          upperPlaceHolder={t('freeQuestionTitleReskin')}
          placeholder={t('freeQuestionTitlePlaceHolder')}
          defaultValue={title}
          onChangeText={(typed) => change({ title: typed })}
        />
        <QVTextField
          ref={bodyField}
          testID="questionBody"
          {...upTo(longestBody)}
          multiline
          upperPlaceHolder={t('freeQuestionExplaneYourIssue')}
          placeholder={t('pre_question_body')}
          defaultValue={question}
          onChangeText={(typed) => change({ question: typed })}
          textStyle={styles.body}
        />
        <Text testID="bodyCounter" style={[styles.counter, question.length > longestBody && styles.tooLong]}>
          {`${question.length} / ${longestBody} ${t('characters')}`}
        </Text>
        <QVAutoCompleteContainer
          tags={tags}
          onTagsChange={(chosen) => change({ tags: chosen })}
          title={t('pre_question_title_tags')}
          placeholder={t('pre_question_tags_placeholder')}
          optional
        />
        <Pictures
          pictures={pictures}
          onChange={(changed) => change((last) => ({ pictures: changed(last.pictures) }))}
          navigation={navigation}
        />
        {error !== '' && <Text style={styles.error}>{error}</Text>}
        <QVButton
          testID="sendQuestion"
          label={t('freeQuestionSendBtn2')}
          removeShadow
          loading={isSending || isAsking}
          onPress={sendQuestion}
          containerStyle={styles.send}
        />
      </View>
    </QVFormContainer>
  );
}

const styles = createStyles({
  fields: { gap: 4, marginTop: 16 },
  plan: {
    marginBottom: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$blue5',
    fontSize: '$12n',
    lineHeight: 22,
  },
  body: { minHeight: 112 },
  counter: {
    marginTop: -14,
    marginBottom: 10,
    color: '$gray3',
    fontSize: '$10n',
    textAlign: '$reverseTextAlign',
  },
  tooLong: { color: '$red4' },
  error: { marginTop: 8, color: '$red4', fontSize: '$12n', lineHeight: 24 },
  send: { marginVertical: 16 },
});
