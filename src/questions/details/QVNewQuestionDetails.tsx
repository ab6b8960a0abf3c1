/*
 * Loads one question by the id in the route and lays out its page: the question, sharing, the
 * answers with a banner among them, comments, similar questions and articles. The loaded reply is
 * the single source for what the page shows. A thank given in an answer row comes back up to the
 * screen, which patches that answer inside the reply, and the new value flows down again. Sections
 * drop out by what the question holds, who is reading and where the page was opened from.
 */
import dayjs from 'dayjs';
import { Fragment, useState } from 'react';
import { View } from 'react-native';

import { QVCalculatorBanner } from '#/content/shared/QVCalculatorBanner';
import { QVCallDoctorCTA } from '#/content/shared/QVCallDoctorCTA';
import { trackEvent } from '#/core/analytics';
import { getQuestionDetails } from '#/core/endpoints/questions';
import { fullImageLink } from '#/core/links/addresses';
import type { Moment } from '#/core/records/moments';
import type { FreeQuestion, QuestionAnswer } from '#/core/records/questions';
import type { Flag } from '#/core/records/values';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { localMoment } from '#/core/time/moments';
import { QVSimilarArticlesComponent } from '#/home/shared/QVSimilarArticlesComponent';
import { device } from '#/platform/device';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { openAskPage, paysForQuestions } from '../shared/asking';
import { AskedCard } from './AskedCard';
import { countOf, QVAnswerRow } from './QVAnswerRow';
import { QVComments } from './QVComments';
import { useRatingPrompt } from './ratingPrompts';
import { ShareRow } from './ShareRow';
import { SimilarSection } from './SimilarSection';

/**
 * Related records to be sent along with the question. The cards on this page read the answers,
 * their doctors, the pictures and the comments from them.
 */
const EXPAND =
  'phr,answers,answers.location.country,answers.location.specialty,answers.isThanked,subCategory,media,questionComments';
/** The comment's counter and button stay above the keyboard. */
const ROOM_FOR_SEND = 110;
/**
 * With three answers the banner stands between the second and the third; with one or none it
 * follows the list.
 */
const ANSWERS_BEFORE_BANNER = 2;

type Params = {
  /** The first of the three that is not empty names the question. */
  questionId?: number | string;
  redirectId?: number | string;
  contentId?: number | string;
  /** Opened from the member's own questions. */
  myQuestionMode?: Flag;
};

/** One question with the doctors' answers and the comments, and what else there is to read on its subject. */
export function QVNewQuestionDetails({ route }: ScreenProps<Params>) {
  const { questionId, redirectId, contentId, myQuestionMode } = route.params ?? {};
  // `||` rather than `??`, so an empty text or a 0 is passed over as well. With only `contentId:
  // '1'` the result is '1', and with none of the three it is an empty text.
  const question_id = questionId || redirectId || contentId || '';
  const reply = useReply(() => getQuestionDetails({ question_id, expand: EXPAND }), question_id, {
    onData: trackViewed,
  });
  const askForRatingAfterThanks = useRatingPrompt();

  const onThanked = (answerId: number, isThanked: boolean) => {
    // Patches the loaded reply in place of a new request. The answer is found by its id, and the
    // others keep their objects.
    reply.update((question) => ({
      ...question,
      answers: question.answers?.map((one) =>
        one.answer_id === answerId ? withThanks(one, isThanked) : one,
      ),
    }));
    // Taking thanks back asks for no rating.
    if (isThanked) askForRatingAfterThanks();
  };

  return (
    <View style={styles.screen}>
      <ReplyView reply={reply}>
        {(question) => <Page question={question} isOwn={Boolean(myQuestionMode)} onThanked={onThanked} />}
      </ReplyView>
    </View>
  );
}

/**
 * `isOwn` comes from the route and only hides the similar questions. The right to comment is
 * worked out from the member's id instead.
 */
type PageProps = {
  question: FreeQuestion;
  isOwn: boolean;
  onThanked: (answerId: number, isThanked: boolean) => void;
};

function Page({ question, isOwn, onThanked }: PageProps) {
  // Null for a guest, who gets no reply box. For a member the two ids are compared as text, so 7
  // and '7' count as the same asker.
  const member = useAppSelector((state) => state.loggedUser);
  const { question_id: questionId, body_normalized: body, questionComments: comments } = question;
  const answers = question.answers ?? [];
  const topicId = question.subCategory?.sub_category_id;
  // An empty link has two effects further down: the share buttons go, and the banner slot shows no
  // ad.
  const link = question.link ? fullImageLink(question.link) : '';
  // Made once and placed at one of two spots. The conditions exclude each other, since a second
  // answer exists exactly when there are at least two, so the page never carries it twice.
  const banner = <BannerSlot topicId={topicId} link={link} />;

  return (
    <KeyboardScrollView keyboardShouldPersistTaps="handled" roomBelowField={ROOM_FOR_SEND}>
      <View style={styles.page}>
        <AskedCard question={question} />
        {member?.subscription?.canSubscribe ? <QVCallDoctorCTA ABTest /> : null}
        <ShareRow question={question} link={link} />
        {answers.map((answer, index) => (
          <Fragment key={answer.answer_id}>
            <QVAnswerRow
              questionBody={body}
              item={answer}
              onThanked={(state) => onThanked(answer.answer_id, state)}
            />
            {index === ANSWERS_BEFORE_BANNER - 1 && banner}
          </Fragment>
        ))}
        {answers.length < ANSWERS_BEFORE_BANNER && banner}
        <QVCallDoctorCTA bigView />
        {comments?.length ? (
          <QVComments
            comments={comments}
            contentId={questionId}
            canComment={member !== null && String(member.userId) === String(question.member_id)}
            onNewComment={() =>
              trackEvent('Public Comment Submitted', { 'Content ID': questionId, Platform: device.os })
            }
          />
        ) : null}
        {!isOwn && <SimilarSection question={question} />}
        {!isPregnancyApp() && (
          <QVButton
            testID="askOwnQuestion"
            label={t(paysForQuestions(member) ? 'overviewBtnFreeQ' : 'question_latest_title_card')}
            removeShadow
            onPress={() => openAskPage([{ name: 'QVNewQuestionDetails', params: { questionId } }])}
          />
        )}
        {body ? (
          <QVSimilarArticlesComponent
            params={{ 'per-page': 6, keyword: question.title ?? '', sub_category_id: topicId }}
            style={styles.articles}
          />
        ) : null}
      </View>
    </KeyboardScrollView>
  );
}

/** The server may have told of it already. */
function withThanks(answer: QuestionAnswer, isThanked: boolean): QuestionAnswer {
  // Gives 1, 0 or -1. Thanking an answer that counts '5' makes it 6, but if a fresh load already
  // says thanked with 6, the change is 1 - 1 = 0 and it stays 6.
  const change = Number(isThanked) - Number(Boolean(answer.isThanked));
  // `countOf` comes before the sum, because '5' + 1 on text would give '51'.
  return { ...answer, isThanked, thanksCount: countOf(answer.thanksCount) + change };
}

/** A calculator where the topic has one, else an ad. */
function BannerSlot({ topicId, link }: { topicId?: number; link: string }) {
  // Remembered for as long as the slot is mounted, so a failed ad leaves no empty space and is not
  // tried again on the next render.
  const [hasAdFailed, setHasAdFailed] = useState(false);
  // The calculator is chosen first and needs no link. A missing topic turns into NaN and falls
  // through to the ad.
  if (Constants.calculatorCategory.includes(Number(topicId))) {
    return <QVCalculatorBanner source="question" category={topicId} style={styles.calculator} />;
  }
  if (hasAdFailed || !link) return null;
  return (
    <QVQelvoraMPU
      zone_name="question_details_banner"
      params={{ sub_category_id: topicId, contentMappingUrl: link }}
      onFailureFN={() => setHasAdFailed(true)}
    />
  );
}

/**
 * Handed to the reply as `onData`, so it works on the loaded question and not on the route's
 * params. A question without a date sends an empty text for the days.
 */
function trackViewed({ question_id, subCategory, date_added }: FreeQuestion): void {
  trackEvent('Content Type Viewed', {
    'Content Type ID': question_id,
    'Content Type': 'question',
    'Content Subcategory': subCategory?.name,
    Platform: device.os,
    'Answered After No of Days': date_added ? daysBeyondMonths(date_added) : '',
  });
}

/**
 * The days left over once whole months are taken off. Asked on 10 January and read on 15 March,
 * two whole months lead to 10 March, and the result is 5.
 */
function daysBeyondMonths(moment: Moment): number {
  const asked = localMoment(moment);
  return dayjs().diff(asked.add(dayjs().diff(asked, 'month'), 'month'), 'day');
}

/**
 * The page's `gap` already spaces the sections, so the calculator's own vertical margin is set to
 * 0.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  page: { gap: 12, padding: 16, paddingBottom: 40 },
  calculator: { marginVertical: 0 },
  articles: { marginTop: 8 },
});
