/*
 * Shows a pressable card for the consultation held in the store; a press opens that consultation
 * again. The stored request supplies the doctor, the patient and the id by which the waiting time
 * is counted, and these, together with whether the doctors are out of reach, decide the two lines
 * of text. The card is drawn even without a request, so its caller decides when it stands on the
 * screen. The two props change only its looks and its place.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { openConsultation, useIsOutOfReach } from '#/consultation/shared/running';
import { LAST_TITLE_AFTER, useSecondsWaited, waitTitle } from '#/consultation/shared/waitClock';
import { trackEvent } from '#/core/analytics';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The form for inner screens. It stands below them, so that it never hides their last button. */
  innerPages?: boolean;
  /** Over a chat, whose lower end is for writing. */
  isBelowHeader?: boolean;
};

/**
 * Added to the top inset with a gap of 8: an inset of 47 puts the floating card at 47 + 64 + 8 =
 * 119.
 */
const CHAT_HEADER = 64;

/** The card of a consultation that is with the doctors. It leads back into it. */
export function QVWaitingDoctorBanner({ innerPages = false, isBelowHeader = false }: Props) {
  const request = useAppSelector((state) => state.consultation);
  const { top, bottom } = useSafeAreaInsets();
  const isOutOfReach = useIsOutOfReach();
  const doctor = request?.doctor;
  const patient = request?.patient?.name;
  // Called with an undefined id when there is no request, since a hook may not be skipped between
  // renders.
  const seconds = useSecondsWaited(request?.id, { hasDoctor: Boolean(doctor), until: LAST_TITLE_AFTER });

  const maximise = () => {
    if (!request) return;
    trackEvent('Consultation Maximized', { consultationId: request.id });
    openConsultation(request);
  };
  // The dots show that the wait goes on, so they go once a doctor is there or the doctors are out
  // of reach.
  const isWaiting = !doctor && !isOutOfReach;
  const stateText = `${t(waitTitle(request ?? {}, seconds, isOutOfReach))}${isWaiting ? '...' : ''}`;

  // Later entries win: the inner form replaces the font size alone and keeps the line height of
  // 24.
  const heading = [styles.heading, innerPages && styles.largeHeading];
  // Below a page, very large letters would leave that no room.
  const growth = innerPages ? { maxFontSizeMultiplier: 1.3 } : undefined;
  // The inner form stays clear of the bottom inset: 34 gives max(30, 42) = 42, and none gives 30.
  // A doctor's name takes the first line before the patient's. A doctor without an image still
  // gets the empty photo box, so the text keeps its place.
  return (
    <Pressable
      testID="waitingDoctorBanner"
      accessibilityHint={t('backToConsultation')}
      onPress={maximise}
      style={({ pressed }) => [
        styles.card,
        innerPages && styles.pill,
        innerPages && { marginBottom: Math.max(30, bottom + 8) },
        isBelowHeader && [styles.floating, { top: top + CHAT_HEADER + 8 }],
        pressed && styles.pressed,
      ]}
    >
      {doctor && (
        <View style={styles.photo}>
          {doctor.image ? <LoggedUserImage image={doctor.image} style={styles.photo} /> : null}
        </View>
      )}
      <View style={styles.lines}>
        {doctor || !patient ? (
          <Text {...growth} style={[heading, styles.bold]}>
            {/* A member who has just registered has no name yet. */}
            {doctor ? doctor.name : t('backToConsultation')}
          </Text>
        ) : (
          <Text {...growth} style={heading}>
            {t('consultationForPhr')} <Text style={[styles.bold, styles.patient]}>{patient}</Text>
          </Text>
        )}
        <Text {...growth} style={[styles.state, innerPages && styles.largeState]}>
          {stateText}
        </Text>
      </View>
      <RowArrow />
    </Pressable>
  );
}

/**
 * The pill relies on standing after the card in the style list: its padding of 20, border of 2 and
 * radius of 40 replace 16, 1 and 15.
 */
const styles = createStyles({
  card: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: '$primaryColor',
    borderRadius: 15,
    backgroundColor: '$tagBackground',
  },
  floating: { position: 'absolute', start: 0, end: 0 },
  pill: {
    marginTop: 8,
    marginHorizontal: '2.5%',
    paddingHorizontal: 20,
    borderWidth: 2,
    borderRadius: 40,
    boxShadow: '0 4px 12px rgba(23, 23, 37, 0.18)',
  },
  pressed: { transform: [{ scale: 0.98 }] },
  photo: { width: 48, height: 48 },
  lines: { flex: 1 },
  heading: { fontSize: '$12n', lineHeight: 24 },
  largeHeading: { fontSize: '$14n' },
  bold: { fontFamily: '$fontBoldNew' },
  patient: { color: '$primaryColor' },
  state: { color: '$gray2', fontSize: '$10n', lineHeight: 22 },
  largeState: { fontSize: '$11n' },
});
