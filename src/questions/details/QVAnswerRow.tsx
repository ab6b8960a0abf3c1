/*
 * Draws one answer as a card: the doctor and the time, the answer as plain text, an offer of plans
 * for readers without access, and the thanks button beside its counts. The row keeps no state. A
 * thank is sent by the button and reported through `onThanked`, and the new count shows once the
 * parent passes in a changed `item`.
 */
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import type { QuestionAnswer } from '#/core/records/questions';
import { asMember } from '#/core/session/session';
import { useAppSelector } from '#/core/store/store';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { html2Plain } from '#/core/utils/html';
import { Pressable } from '#/ui/buttons/Pressable';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { Text } from '#/ui/text/Text';
import { TimeAgo } from '../shared/TimeAgo';
import { WrittenText } from '../shared/WrittenText';
import { pageStyles } from './pageStyles';
import { QVThanksAnswerBtn } from './QVThanksAnswerBtn';

type Props = {
  /**
   * Goes no further than the thanks button, which sends it along with its tracking.
   */
  questionBody?: string;
  item: QuestionAnswer;
  onThanked: (isThanked: boolean) => void;
};

/**
 * Counts come as numbers or as text: 5 and '5' both give 5. A missing count is parsed from the
 * text 'undefined', gives NaN and ends as 0, so callers can compare and add without a check.
 */
export const countOf = (count?: number | string) => Number.parseInt(String(count), 10) || 0;

/** One doctor's answer, and what readers and other doctors have made of it. */
export function QVAnswerRow({ questionBody, item, onThanked }: Props) {
  // Undefined for a guest, who therefore sees the offer too.
  const hasAccess = useAppSelector((state) => state.loggedUser?.canAccessService);
  const doctor = item.location;
  // Without an id there is no profile to open, so the doctor's line is disabled.
  const locationId = doctor?.location_id;
  // Blank parts are dropped before joining, so a doctor with a specialty but no country gets no
  // stray comma.
  const about = [doctor?.specialty?.name?.trim(), doctor?.country?.name_ar?.trim()]
    .filter(Boolean)
    .join('، ');
  const thanks = countOf(item.thanksCount);
  const agreeing = countOf(item.agreeCount);

  const offerPlans = () => {
    // Tracked ahead of the sign-in, so that taps by guests count as well.
    trackEvent('Inread Answer Clicked');
    asMember(() => navigate('QVSubscriptionOverview'));
  };

  return (
    <View style={pageStyles.card}>
      <Pressable
        disabled={!locationId}
        onPress={() => navigate('QVDaleelDetails', { locationId })}
        style={styles.doctor}
      >
        <View style={styles.who}>
          <DoctorLine image={doctor?.avatar} name={doctor?.name_ar || t('qelvoraDoctors')} about={about} />
        </View>
        <TimeAgo moment={item.date_added} />
      </Pressable>
      <WrittenText selectable style={pageStyles.body}>
        {html2Plain(item.answer_body)}
      </WrittenText>
      {!hasAccess && (
        <Pressable onPress={offerPlans} style={styles.offer}>
          <Text style={styles.offerText}>
            {t('doYouWantMoreSpecificAnswer')}{' '}
            <Text style={styles.link}>{t('doYouWantMoreSpecificAnswerSubscribe')}</Text>
          </Text>
        </Pressable>
      )}
      <View style={styles.reaction}>
        <Text style={pageStyles.note}>{t('answerRowNote')}</Text>
        <View style={styles.bar}>
          <QVThanksAnswerBtn questionBody={questionBody} item={item} onChange={onThanked} />
          <View style={styles.counts}>
            {thanks > 0 && <Text style={styles.count}>{`${thanks} ${t('answerThanksLbl')}`}</Text>}
            {agreeing > 0 && <Text style={styles.count}>{counted('doctorsAgreeCounted', agreeing)}</Text>}
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * `who` asks for 170 points; where the time does not fit beside that, it wraps onto a line of its
 * own.
 */
const styles = createStyles({
  doctor: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  who: { flex: 1, flexBasis: 170, maxWidth: '100%' },
  offer: {
    minHeight: 44,
    justifyContent: 'center',
    padding: 10,
    borderRadius: 10,
    backgroundColor: '$gray8',
  },
  offerText: { color: '$gray2', fontSize: '$11n', lineHeight: 22 },
  link: { color: '$pressedButton', fontFamily: '$fontBoldNew', textDecorationLine: 'underline' },
  reaction: { gap: 8, paddingTop: 10, borderTopWidth: 1, borderColor: '$gray7' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  counts: { flex: 1, alignItems: 'flex-end' },
  count: { color: '$gray2', fontSize: '$10n', lineHeight: 20, textAlign: '$reverseTextAlign' },
});
