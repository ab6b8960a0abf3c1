import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { openConsultation, useIsOutOfReach } from '#/consultation/shared/running';
import { isDoctorHere, LAST_TITLE_AFTER, useSecondsWaited, waitTitle } from '#/consultation/shared/waitClock';
import { trackEvent } from '#/core/analytics';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { steadyNow } from '#/platform/steadyClock';
import { ScreenOn } from '#/platform/views/ScreenOn';
import { Pressable } from '#/ui/buttons/Pressable';
import { useKeyboard } from '#/ui/fields/keyboard';
import { usePinned } from '#/ui/hooks/usePinned';
import { useEachMinute } from '#/ui/hooks/useToday';
import { RowArrow } from '#/ui/icons/RowArrow';
import { useIsSilentAbout } from '#/ui/overlays/askToRing';
import { useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The form for inner screens. It stands below them, so that it never hides their last button. */
  innerPages?: boolean;
  /** Above the messages, since the lower end of a chat is for writing. */
  isInChat?: boolean;
};

/** The card of a consultation that is with the doctors. It leads back into it. */
export function QVWaitingDoctorBanner({ innerPages = false, isInChat = false }: Props) {
  const request = useAppSelector((state) => state.consultation);
  const { bottom } = useSafeAreaInsets();
  const [isTyping] = useKeyboard();
  const isOutOfReach = useIsOutOfReach();
  const isSilent = useIsSilentAbout('doctorIsNotHeard', request?.id);
  const doctor = request?.doctor;
  const patient = request?.patient?.name;
  const seconds = useSecondsWaited(request?.id, { hasDoctor: Boolean(doctor), until: LAST_TITLE_AFTER });

  const maximise = () => {
    if (!request) return;
    trackEvent('Consultation Maximized', { consultationId: request.id });
    openConsultation(request);
  };
  const isHere = isDoctorHere(request) && !isOutOfReach;
  const isWaiting = !doctor && !isOutOfReach;
  const title = useEachMinute(() => waitTitle(request ?? {}, seconds, isOutOfReach));
  const stateText = `${t(title)}${isWaiting ? '...' : ''}`;
  useNews([t(title), isOutOfReach && t('waitsWithoutLine')].filter(Boolean).join('\n'));

  // Below a page in large letters it would leave that no room. An iPhone's grow to more than three times their size.
  const isShort = !usePinned() && innerPages;
  const heading = [styles.heading, innerPages && styles.largeHeading, isHere && styles.hereText];
  return (
    <Pressable
      testID="waitingDoctorBanner"
      accessibilityHint={t('backToConsultation')}
      onPress={maximise}
      style={({ pressed }) => [
        styles.card,
        innerPages && styles.pill,
        innerPages && { marginBottom: isInChat ? 8 : Math.max(30, bottom + 8) },
        isHere && styles.here,
        pressed && styles.pressed,
        // The keyboard covers it, and the page may end there.
        innerPages && !isInChat && isTyping && styles.covered,
      ]}
    >
      {isSilent && <ScreenOn />}
      {doctor && (
        <View style={styles.photo}>
          {doctor.image ? <LoggedUserImage image={doctor.image} style={styles.photo} /> : null}
        </View>
      )}
      <View style={styles.lines}>
        {doctor && !isShort && <Text style={[heading, styles.bold]}>{doctor.name}</Text>}
        {isShort ? null : patient ? (
          <Text style={heading}>
            {t('consultationForPhr')} <Text style={[styles.bold, !isHere && styles.patient]}>{patient}</Text>
          </Text>
        ) : (
          // A member who has just registered has no name yet.
          !doctor && <Text style={[heading, styles.bold]}>{t('backToConsultation')}</Text>
        )}
        <Text
          maxFontSizeMultiplier={isShort ? 2 : undefined}
          style={[styles.state, innerPages && styles.largeState, isHere && styles.hereState]}
        >
          {stateText}
        </Text>
      </View>
      <RowArrow />
    </Pressable>
  );
}

/** In minutes, as in the waiting room. */
const SAID_AGAIN_AFTER = 5;

/** Has a screen reader say how the wait stands whenever that changes: who has come here knows it. */
function useNews(text: string): void {
  const [known, setKnown] = useState<string | undefined>(text);
  if (known !== undefined && known !== text) setKnown(undefined);
  const time = useEachMinute(() => Math.floor(steadyNow() / (SAID_AGAIN_AFTER * 60_000)));
  useAnnouncement(known === undefined ? text : '', time);
}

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
  // As dark as the call's own screen: he waits no longer than for an answer to it.
  here: { borderColor: '$gray1', backgroundColor: '$gray1' },
  hereText: { color: 'white' },
  hereState: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 30 },
  pill: {
    marginTop: 8,
    marginHorizontal: '2.5%',
    paddingHorizontal: 20,
    borderWidth: 2,
    borderRadius: 40,
    boxShadow: '0 4px 12px rgba(23, 23, 37, 0.18)',
  },
  covered: { display: 'none' },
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
