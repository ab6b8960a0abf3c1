/*
 * Takes a rating from one to five stars, then the reasons for it, and sends both. Pressing a star
 * stores it, sets the step to 'awaitsReasons' and reloads the reasons; their arrival moves the
 * step to 'reasons', where the send button appears. Going back to the stars drops the ticked
 * reasons but keeps the typed words. Sending checks the field and the ticks, waits for the server
 * and closes the sheet once the rating is taken; a refusal leaves it open with its state.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { LayoutAnimation, ScrollView, useWindowDimensions, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { isTaken } from '#/core/service/responses';
import { rememberMember } from '#/core/session/rememberMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { toggled } from '#/core/utils/lists';
import { device } from '#/platform/device';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { AskedAt } from '../DateAndTime';
import { ReasonList } from '../reasons/ReasonList';
import { hasOther, type ReasonOption, reasonOptions } from '../reasons/reasonOptions';
import { ChosenStar, StarChoice } from './Stars';
import { afterRating, fetchReasons, isHigh, type Rated, sendRate } from './sendRate';

/** Of the window's height. */
const REASONS_SHARE = 0.3;

/** Asks how a consultation went: first for the stars, then why. */
export function QVRatingView(rated: Rated) {
  const { consultation_id: consultationId, info, location, ...asked } = rated.consultation;
  // The scheduled time wins; date_added stands in when there is none, and with neither the line
  // under the doctor's name is left out.
  const askedAt = asked.scheduled_to ?? asked.date_added;
  const member = useAppSelector((state) => state.loggedUser);
  const close = useCloseSheet();
  // A window 800 high gives the reason list at most 240, beyond which it scrolls by itself inside
  // the page.
  const { height } = useWindowDimensions();
  const [stars, setStars] = useState(0);
  const [step, setStep] = useState<'stars' | 'awaitsReasons' | 'reasons'>('stars');
  const [reasonIds, setReasonIds] = useState<number[]>([]);
  const [showsField, setShowsField] = useState(false);
  const [feedback, setFeedback] = useState('');
  // The wait for reasons has the same key as the stars, because the same title stays on screen
  // until the step is 'reasons'.
  const asTitle = useChangeInPlace(step === 'reasons' ? 'reasons' : 'stars');
  const field = useRef<QVTextFieldHandle>(null);
  const page = useRef<ScrollView>(null);

  const reply = useReply(() => fetchReasons(rated, stars), consultationId, {
    onData() {
      // Data that comes while the member is still choosing, or is already at the reasons, must not
      // move the step.
      if (step !== 'awaitsReasons') return;
      // LayoutAnimation animates the next layout change, so it has to be set up before the step
      // changes.
      LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
      setStep('reasons');
    },
  });
  const reasons = reasonOptions(reply.data);

  // An effect event reads the current member and consultation without being a dependency, so the
  // effect below can keep an empty list and report on mounting, not again when the member changes.
  const trackShown = useEffectEvent(() => {
    trackEvent('Consultation Rating Presented', { Platform: device.os });
    trackEvent('Consultation Finished', {
      Status: 'Success',
      'consultation-id': consultationId,
      'member-id': member?.member_id,
      country: member?.country_id,
    });
  });
  useEffect(() => trackShown(), []);

  const askForReasons = (chosen: number) => {
    setStars(chosen);
    // Closes the field of an earlier rating; ticking "other" among the new reasons opens it again.
    setShowsField(false);
    setStep('awaitsReasons');
    reply.reload();
  };

  const selectReason = ({ reasonId, isOther }: ReasonOption) => {
    setReasonIds(toggled(reasonIds, reasonId));
    // Unticking "other" leaves the field open, but send then no longer checks it.
    if (isOther) setShowsField(true);
  };

  const changeRate = () => {
    setStep('stars');
    // The ids belong to the list fetched for the old stars; kept, they could be sent with a rating
    // that offers other reasons.
    setReasonIds([]);
  };

  const [send, isSending] = useAction(async () => {
    // Three stars may go without words for "other". With 2 stars, "other" ticked and an empty
    // field, the mandatory field fails and nothing is sent.
    if (stars !== 3 && hasOther(reasons, reasonIds) && !field.current?.validate()) return;
    // Five stars need no reason. With 4 stars, a list of reasons and no tick the alert shows,
    // while an empty list lets the rating through.
    if (stars < 5 && reasons.length > 0 && reasonIds.length === 0)
      return QVAlert.show({ title: t('selectReasons') });

    const rating = { stars, reasonIds, feedback };
    // Taken before the wait, so that the follow-up can be skipped if the member is no longer the
    // same after it.
    const isSameMember = rememberMember();
    const response = await sendRate(rated, rating);
    if (!isTaken(response)) return showAllResponseMessage(response);
    close();
    if (!rated.offlineChat && isSameMember()) afterRating(rated, rating, reasons);
  });

  const patient = info?.patient;
  // Compares the patient's record with the member's own. Without a patient it is falsy, and the
  // general title is shown.
  const isForOther = patient && patient.phr_id !== member?.myPhr?.phr_id;

  // The foot lies outside the page's ScrollView, so its button stays in reach however long the
  // page grows. After a failed fetch, reloading asks again with the stars already chosen.
  return (
    <View style={styles.sheet}>
      <ScrollView
        ref={page}
        bounces={false}
        keyboardShouldPersistTaps="handled"
        onContentSizeChange={() => showsField && page.current?.scrollToEnd()}
        contentContainerStyle={styles.content}
      >
        <View style={styles.doctor}>
          <DoctorLine
            image={location?.image || location?.avatar || location?.imageLink}
            name={location?.name}
            nameID="doctorName"
          >
            {askedAt ? <AskedAt moment={askedAt} /> : null}
          </DoctorLine>
        </View>
        {step === 'reasons' ? (
          <>
            <ChosenStar stars={stars} />
            <TextButton label={t('changeRate')} onPress={changeRate} style={styles.change} />
            <Text ref={asTitle} accessibilityRole="header" style={styles.question}>
              {questionFor(stars)}
            </Text>
            <ScrollView
              nestedScrollEnabled
              persistentScrollbar
              keyboardShouldPersistTaps="handled"
              style={{ maxHeight: height * REASONS_SHARE }}
            >
              <ReasonList look="boxes" reasons={reasons} selected={reasonIds} onToggle={selectReason} />
            </ScrollView>
            {showsField && (
              <QVTextField
                ref={field}
                testID="otherReasonText"
                mandatory
                onBlurValidate={false}
                upperPlaceHolder={t('otherReasonFeedback')}
                placeholder={`  ${t('otherReasonFeedback')}`}
                defaultValue={feedback}
                onChangeText={setFeedback}
                style={styles.field}
              />
            )}
          </>
        ) : (
          <>
            <Text
              ref={asTitle}
              testID="rateAppSubHeaderNewTitle"
              accessibilityRole="header"
              style={styles.title}
            >
              {isForOther ? t('lastConsInfoRatePHR', patient.name) : t('lastConsInfoRate')}
            </Text>
            <Text testID="rateAppSubHeaderNewSubTitle" style={styles.subtitle}>
              {t('rateAppSubHeaderNew')}
            </Text>
            <StarChoice pressed={reply.isLoading ? stars : undefined} onPress={askForReasons} />
          </>
        )}
      </ScrollView>
      <View style={styles.foot}>
        {step === 'reasons' ? (
          <QVButton label={t('sendRateBtn')} disabled={stars === 0} onPress={send} />
        ) : (
          <TextButton label={t('skip')} color={themeValue('$gray3')} onPress={close} />
        )}
      </View>
      {reply.failure && (
        <View style={styles.roomForBar}>
          <QVLoader visible reloadMode onReload={() => askForReasons(stars)} />
        </View>
      )}
      <QVLoader visible={isSending} />
    </View>
  );
}

/**
 * Four and five stars get the high question, one star the low one, two and three the average one.
 */
function questionFor(stars: number): string {
  if (isHigh(stars)) return t('highRating');
  return t(stars < 2 ? 'wasRatingLowReasin_lowRating' : 'wasRatingLowReasin_averageRating');
}

const styles = createStyles({
  sheet: { flexShrink: 1 },
  content: { paddingHorizontal: 20 },
  doctor: {
    marginBottom: 16,
    paddingTop: 12,
    paddingBottom: 16,
    borderBottomWidth: 1,
    borderColor: '$gray6',
  },
  title: { marginTop: 8, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  subtitle: {
    marginTop: 8,
    marginBottom: 24,
    color: '$gray3',
    fontSize: '$13n',
    lineHeight: 24,
    textAlign: 'center',
  },
  change: { alignSelf: 'center' },
  question: { marginBottom: 4, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  field: { marginTop: 12, marginBottom: 0 },
  foot: { paddingHorizontal: 20, paddingTop: 12, paddingBottom: 16 },
  roomForBar: { height: 64 },
});
