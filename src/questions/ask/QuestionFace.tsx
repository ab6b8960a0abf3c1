import { useRef, useState } from 'react';
import { View } from 'react-native';
import { askNewQuestion } from '#/core/endpoints/questions';
import type { Member } from '#/core/records/member';
import type { QuestionTag } from '#/core/records/questions';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { changeQuestionFlow, removeUnsentQuestion } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { QVButton } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { askFirst } from '#/ui/overlays/askFirst';
import { useBackButton } from '#/ui/overlays/backButton';
import { Text } from '#/ui/text/Text';
import { notBlank } from '../notBlank';
import { offerSimilarOrAsk } from './askQuestion';
import { Pictures } from './Pictures';
import { QVAutoCompleteContainer } from './QVAutoCompleteContainer';
import { showRefusal } from './refusals';
import { symptomTags } from './symptomTags';
import { firstDraft, useUnsentQuestion } from './unsentQuestion';

const LONGEST_TITLE = 70;
const LONGEST_BODY = { subscriber: 2000, other: 175 };

export type AskParams = {
  questionTitle?: string;
  questionBody?: string;
  questionTags?: (QuestionTag & { title?: string })[];
  /** The question that is being edited. */
  questionId?: number | string;
  /** For whom the question is. The member chooses at first who is meant, when absent. */
  phr_id?: number;
  mode?: string;
  specialtyId?: number | string;
  /** The opener's name, kept with a question that waits for a purchase. */
  from?: string;
  fetchMemberInfo?: boolean;
  fromNotification?: boolean;
};

/** The form of a question, up to the server's check of it. */
export function QuestionFace({ params, navigation }: { params: AskParams; navigation: Navigation }) {
  const { questionTitle = '', questionBody = '', specialtyId = '', from } = params;
  const dispatch = useAppDispatch();
  const member = useAppSelector((state) => state.loggedUser);

  const [first] = useState(() =>
    firstDraft({
      question_body: questionBody,
      title: questionTitle,
      tags: symptomTags(params.questionTags ?? []),
      questionId: params.questionId ?? '',
      phr_id: params.phr_id,
    }),
  );
  const { questionId, phr_id: askedFor } = first;
  const [title, setTitle] = useState(first.title);
  const [question, setQuestion] = useState(first.question_body);
  const [tags, setTags] = useState(first.tags);
  const [pictures, setPictures] = useState(first.pictures);
  const [error, setError] = useState('');
  const titleField = useRef<QVTextFieldHandle>(null);
  const bodyField = useRef<QVTextFieldHandle>(null);

  const draft = { question_body: question, title, tags, pictures, questionId, phr_id: askedFor };
  useUnsentQuestion(draft);
  const tagIds = tags.map((tag) => tag.id);
  // A picture may finish uploading while the questionnaire is open.
  const written = useLatest({
    question,
    title,
    tags: tagIds,
    mediaIds: pictures.flatMap((picture) => picture.fileId ?? []),
    update_question_id: questionId,
    specialtyId,
    draft,
  });

  const [sendQuestion, isSending] = useAction(async () => {
    const checks = [titleField, bodyField].map((field) => field.current?.validate());
    if (!checks.every(Boolean)) return;
    setError('');
    if (paysForQuestions(member)) {
      dispatch(changeQuestionFlow(draft));
      return navigation.navigate('QVSubscriptionInfoVC');
    }
    const response = await askNewQuestion({
      question,
      validation_only: true,
      title,
      tags: tagIds,
      update_question_id: questionId,
      support_html: true,
    });
    if (!navigation.isFocused()) return;
    if (response.code !== 200) {
      return setError(html2Plain(showRefusal(response, 'check', { ...written.current.draft, from })));
    }
    navigation.navigate('QVPHRQuestions', {
      phr_id: askedFor,
      callback(showLoading, hideLoading, phr_id) {
        showLoading();
        offerSimilarOrAsk({ ...written.current, phr_id }, hideLoading);
      },
    });
  });

  useBackButton(title !== '' || question !== '' || tags.length > 0, () =>
    askFirst({ title: t('askFreeQuestionBackMsg') }, () => {
      dispatch(removeUnsentQuestion());
      navigation.goBack();
    }),
  );

  const longestBody = LONGEST_BODY[member?.canAccessService ? 'subscriber' : 'other'];
  const required = { mandatory: true, fullBorder: true, regex: [notBlank()] };
  return (
    <QVFormContainer
      containerType="scroll"
      title={t(questionId ? 'editQuestion' : 'freeQuestionTitle2')}
      subTitle={t('freeQuestionSubTitle2')}
    >
      <View style={styles.fields}>
        <QVTextField
          ref={titleField}
          testID="questionTitle"
          {...required}
          upperPlaceHolder={t('freeQuestionTitleReskin')}
          placeholder={t('freeQuestionTitlePlaceHolder')}
          maxLength={LONGEST_TITLE}
          defaultValue={first.title}
          onChangeText={setTitle}
        />
        <QVTextField
          ref={bodyField}
          testID="questionBody"
          {...required}
          multiline
          upperPlaceHolder={t('freeQuestionExplaneYourIssue')}
          placeholder={t('pre_question_body')}
          maxLength={longestBody}
          defaultValue={first.question_body}
          onChangeText={setQuestion}
          textStyle={styles.body}
        />
        <Text testID="bodyCounter" style={styles.counter}>
          {`${question.length} / ${longestBody} ${t('characters')}`}
        </Text>
        <QVAutoCompleteContainer
          tags={tags}
          onTagsChange={setTags}
          title={t('pre_question_title_tags')}
          placeholder={t('pre_question_tags_placeholder')}
          optional
        />
        <Pictures pictures={pictures} onChange={setPictures} navigation={navigation} />
        {error !== '' && <Text style={styles.error}>{error}</Text>}
        <QVButton
          testID="sendQuestion"
          label={t('freeQuestionSendBtn2')}
          removeShadow
          loading={isSending}
          onPress={sendQuestion}
          containerStyle={styles.send}
        />
      </View>
    </QVFormContainer>
  );
}

function paysForQuestions(member: Member | null): boolean {
  return !member?.canAccessService && Constants.paidQACountries.includes(Number(member?.country?.country_id));
}

const styles = createStyles({
  fields: { gap: 4, marginTop: 16 },
  body: { minHeight: 112 },
  counter: {
    marginTop: -14,
    marginBottom: 10,
    color: '$gray3',
    fontSize: '$10n',
    textAlign: '$reverseTextAlign',
  },
  error: { marginTop: 8, color: '$red4', fontSize: '$12n', lineHeight: 24 },
  send: { marginVertical: 16 },
});
