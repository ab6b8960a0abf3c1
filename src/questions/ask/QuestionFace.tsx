import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { askNewQuestion } from '#/core/endpoints/questions';
import type { Attachment } from '#/core/records/attachments';
import type { SymptomTag } from '#/core/records/questions';
import type { Navigation } from '#/core/routes';
import { keepForPlan, questionAwaitsPlan, removeAfterPlan, removeKeptQuestion } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { isReplaced, rewritten, withoutDay } from '#/core/text/datedText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { usePerson } from '#/phr/shared/usePerson';
import { Whose } from '#/phr/shared/Whose';
import { QVButton } from '#/ui/buttons/QVButton';
import type { QVTextFieldHandle } from '#/ui/fields/fieldProps';
import { QVFormContainer } from '#/ui/fields/QVFormContainer';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { useLatest } from '#/ui/hooks/useLatest';
import { useOldFiles } from '#/ui/hooks/useOldFiles';
import { askWhether } from '#/ui/overlays/askFirst';
import { Text } from '#/ui/text/Text';
import { notBlank, notLonger } from '../notBlank';
import { paysForQuestions } from '../shared/asking';
import { maySeeNumber } from '../shared/maySeeNumber';
import { PlanNote } from '../shared/PlanNote';
import type { AskParams } from './askParams';
import { askQuestion, offerSimilarOrAsk } from './askQuestion';
import { asPicture, Pictures } from './Pictures';
import { QVAutoCompleteContainer } from './QVAutoCompleteContainer';
import { showRefusal } from './refusals';
import { symptomTags } from './symptomTags';
import { useUntilAsked } from './useUntilAsked';

const LONGEST_TITLE = 70;
/** Of fewer words doctors can seldom tell what is asked, and turn the question down days later. */
const FEWEST_WORDS = 4;
const LONGEST_BODY = { subscriber: 2000, other: 175 };
/** What is longer was pasted by mistake. */
const MOST_KEPT = 5000;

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
  const start: Written = {
    question: questionBody,
    title: questionTitle,
    tags: symptomTags(params.questionTags ?? []),
    pictures: (params.media ?? []).map(asPicture),
    phr_id: params.phr_id,
  };
  const awaitsPlan = useAppSelector(questionAwaitsPlan);
  const { draft, change, drop, isBegun, writtenAt } = useFormDraft(
    'freeQuestion',
    subject,
    start,
    awaitsPlan,
  );
  const { question, title, tags, pictures, phr_id } = draft;
  const patient = usePerson(phr_id);
  const askAboutFiles = useOldFiles({ text: question, files: pictures, writtenAt }, () =>
    change({ pictures: [] }),
  );
  const write = (typed: string) => {
    if (typed === question) return;
    // Another question may be about somebody else, also where one that was turned down is written anew.
    const first = questionId ? undefined : params.phr_id;
    change({ question: rewritten(question, typed), phr_id: isReplaced(question, typed) ? first : phr_id });
    askAboutFiles(typed);
  };
  const forgetPlan = () => {
    if (awaitsPlan && !isBegun()) dispatch(removeAfterPlan());
  };
  const untilAsked = useUntilAsked(navigation, params);
  const onSent = () => {
    drop();
    // It was written for a doctor where no plan is sold, and would be called unsent.
    if (questionBody) dispatch(removeKeptQuestion(questionBody));
    untilAsked.end();
  };
  const latest = useLatest({ onSent, forgetPlan });
  useEffect(() => () => latest.current.forgetPlan(), [latest]);
  const [error, setError] = useState('');
  const titleField = useRef<QVTextFieldHandle>(null);
  const bodyField = useRef<QVTextFieldHandle>(null);
  const tagIds = tags.map((tag) => tag.id);

  const isSubscriber = member?.canAccessService || paysForQuestions(member);
  const longestBody = LONGEST_BODY[isSubscriber ? 'subscriber' : 'other'];
  // The day that an older text begins with takes nobody's room, and goes out where there is some.
  const typed = withoutDay(question);
  const dayLength = question.length - typed.length;
  const asked = question.length > longestBody ? typed : question;

  // The steps after the form send it, and the member may come back here meanwhile.
  const [ask, isAsking] = useAction(askQuestion);
  const [sendQuestion, isSending] = useAction(async () => {
    const checks = [titleField, bodyField].map((field) => field.current?.validate());
    if (!checks.every(Boolean) || !(await isMeantSoShort(typed))) return;
    if (!(await maySeeNumber(title, typed))) return;
    setError('');
    if (paysForQuestions(member)) {
      dispatch(keepForPlan({ name: 'QVAskFreeQuestion', params }));
      return navigation.navigate('QVSubscriptionInfoVC');
    }
    const response = await askNewQuestion({
      question: asked,
      validation_only: true,
      title,
      tags: tagIds,
      update_question_id: questionId,
      support_html: true,
    });
    if (!navigation.isFocused()) return;
    if (response.code !== 200) return setError(html2Plain(showRefusal(response, 'check', params)));
    // A correction is told of where the doctors' refusal stands.
    if (!questionId) untilAsked.begin(question);
    navigation.navigate('QVPHRQuestions', {
      phr_id,
      onPatient: (chosenId) => change({ phr_id: chosenId }),
      callback: (chosenId) =>
        offerSimilarOrAsk(
          {
            question: asked,
            title,
            tags: tagIds,
            pictures,
            update_question_id: questionId,
            specialtyId,
            phr_id: chosenId,
            form: params,
            onSent: latest.current.onSent,
          },
          ask,
        ),
    });
  });

  return (
    <QVFormContainer
      containerType="scroll"
      title={t(questionId ? 'editQuestion' : 'freeQuestionTitle2')}
      subTitle={[t('freeQuestionSubTitle2'), t('emergencySigns'), t('questionStatusHint_waiting')].join('\n')}
    >
      {patient && <Whose patient={patient} />}
      <View style={styles.fields}>
        <PlanNote />
        <QVTextField
          ref={titleField}
          testID="questionTitle"
          mandatory
          regex={[notBlank(), notLonger(LONGEST_TITLE)]}
          upperPlaceHolder={t('freeQuestionTitleReskin')}
          placeholder={t('freeQuestionTitlePlaceHolder')}
          defaultValue={title}
          onChangeText={(typed) => change({ title: typed })}
        />
        <QVTextField
          ref={bodyField}
          testID="questionBody"
          mandatory
          regex={[notBlank(), notLonger(longestBody + dayLength)]}
          maxLength={MOST_KEPT}
          multiline
          upperPlaceHolder={t('freeQuestionExplaneYourIssue')}
          placeholder={t('pre_question_body')}
          value={question}
          onChangeText={write}
          textStyle={styles.body}
        />
        <Text testID="bodyCounter" style={[styles.counter, typed.length > longestBody && styles.tooLong]}>
          {`${typed.length} / ${longestBody} ${t('characters')}`}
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
        <Text style={styles.note}>{t('questionSeenByAll')}</Text>
        <Text style={styles.note}>{t('accountReadsAlong')}</Text>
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

async function isMeantSoShort(question: string): Promise<boolean> {
  if (question.trim().split(/\s+/).length >= FEWEST_WORDS) return true;
  const addsDetails = await askWhether({
    title: t('questionIsShort'),
    body: t('questionIsShortNote'),
    yes: t('addDetails'),
    no: t('freeQuestionSubmitBtn'),
  });
  return addsDetails === false;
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
  tooLong: { color: '$red4' },
  note: { marginTop: 8, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  error: { marginTop: 8, color: '$red4', fontSize: '$12n', lineHeight: 24 },
  send: { marginVertical: 16 },
});
