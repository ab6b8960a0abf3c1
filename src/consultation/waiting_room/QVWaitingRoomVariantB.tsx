/*
 * Draws the waiting screen in layers: the picture behind, the bar with the arrow, and a scroll
 * view whose sheet slides over the picture. Two sources feed it. The request, from the route or
 * the store, gives the doctor and the medium; the tracking's latest record gives the patient, the
 * time of acceptance and the banner's zone. The banner and the cards share hideEntertainment: the
 * banner sets it through its callback, and the line of a call sets it back. Minimising goes
 * through closeRooms, cancelling through moveToRejectReason.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { moveToRejectReason } from '#/consultation/flow/moveToRejectReason';
import { closeRooms } from '#/consultation/flow/steps';
import { trackStep } from '#/consultation/patient/trackStep';
import { idOf, isCall, isChat } from '#/consultation/shared/consultationRecord';
import { truth } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import type { ConsultationPatient, ConsultationRequest } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { serverNow } from '#/core/session/serverClock';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { localMoment } from '#/core/time/moments';
import { permissions } from '#/platform/permissions';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { useKeyboard } from '#/ui/fields/keyboard';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { QVImage } from '#/ui/icons/QVImage';
import { useBackButton } from '#/ui/overlays/backButton';
import { Text } from '#/ui/text/Text';
import { adZoneOf } from './adZone';
import { QVWaitingRoomEntertainmentContainer } from './cards/QVWaitingRoomEntertainmentContainer';
import { PatientCard } from './PatientCard';
import { ProgressCard } from './ProgressCard';
import { WaitingPicture } from './WaitingPicture';

/**
 * One object for all renders, so phrInfo keeps its identity while no patient is known.
 */
const UNKNOWN_PATIENT: ConsultationPatient = {};
/** Stays free for the arrow, however far the content is scrolled. */
const BAR_HEIGHT = 60;
/**
 * Fifteen minutes in milliseconds, 900,000. The comparison is strict and made while rendering, so
 * the cancel button returns with the first render past that time: not at 14 minutes, but at 16.
 */
const LATE = 15 * 60_000;

/** Where the member waits for a doctor. It is the tracking that moves on from here, not this screen. */
export function QVWaitingRoomVariantB({ route }: ScreenProps<ConsultationRequest | undefined>) {
  const stored = useAppSelector((state) => state.consultation);
  // What it was opened with stays when the consultation ends, while the screen slides away.
  const [request, setRequest] = useState((route.params?.id ? route.params : stored) ?? {});
  const { id, doctor } = request;
  // Takes over a newer copy of the same consultation, such as one with a doctor, while rendering,
  // so the old one is not drawn first. After the set both are the same object and the condition is
  // false, which prevents a loop. Once the store is empty or holds another id, the request stays
  // as it was.
  if (stored && stored.id === id && stored !== request) setRequest(stored);

  const { latest, isOutOfReach } = useTinyStore(truth);
  // A record of another consultation counts as none, so its patient, banner and acceptance time
  // cannot show up here.
  const consultation = latest && idOf(latest) === id ? latest : undefined;
  const phrInfo = consultation?.info?.patient ?? UNKNOWN_PATIENT;
  // The doctor has accepted, and nothing has come of it. No other can be asked meanwhile.
  const isLate = serverNow() - localMoment(consultation?.accepted_date).valueOf() > LATE;
  // Turns false when the banner fails. Nothing sets it back, so the banner is not tried again
  // until the screen is mounted anew.
  const [isAdAllowed, setIsAdAllowed] = useState(true);
  const [hideEntertainment, setHideEntertainment] = useState(false);

  const { top, bottom } = useSafeAreaInsets();
  const [keyboardShown, keyboardHeight] = useKeyboard();
  const scrollView = useRef<ScrollView>(null);
  // A ref and not state: with events every 100 ms, scrolling would otherwise render the whole
  // screen some ten times a second.
  const scrolled = useRef(0);
  // The empty space at the head of the scroll view. Together with the bar of 60 the sheet begins
  // at 260, or 236 with a doctor, so its rounded top covers the last 10 or 7 of the picture, which
  // is 270 or 243 high.
  const pictureHeight = doctor ? 176 : 200;
  useEffect(() => {
    // The content ends in a spacer as high as the keyboard, so its end is where the last fields
    // stand clear of it.
    if (keyboardShown) scrollView.current?.scrollToEnd();
  }, [keyboardShown]);

  useEffect(() => {
    trackEvent('Waiting Room Presented', { Status: 'Successed', version: 'B' });
  }, []);

  // Leaves the rooms without ending the consultation: the stored request is not touched here. The
  // arrow and the back button share it.
  const switchToLongWaiting = () => {
    trackEvent('Consultation Minimized', { consultationId: id, version: 'B' });
    closeRooms(id);
  };
  useBackButton(true, switchToLongWaiting);
  // A silent phone lets the doctor ring in vain.
  useEffect(() => void permissions.ask('alarms'), []);

  // Who has scrolled down to the end of a card would not see what the next one asks.
  const showCardTop = () => {
    // At a scroll of pictureHeight the sticky top of the sheet just reaches the upper edge, with
    // the cards right below it. From 500 the view goes back to 200; at 120 the top of the cards is
    // still in view and nothing moves.
    if (scrolled.current > pictureHeight) scrollView.current?.scrollTo({ y: pictureHeight });
  };

  const cancel = () => {
    const details = { 'follow-up': String(Boolean(request.followUp)), version: 'B' };
    trackStep('Consultation Cancellation Presented', request, details);
    moveToRejectReason(request);
  };

  // Handed to the card container, which calls it where the banner belongs. A postponed banner gets
  // display none: it stays mounted, so it can report through its callbacks, but takes up no room.
  const renderAd = (isPostponed?: boolean) => {
    // Without the tracked record the zone would be chosen for an unknown patient.
    if (!consultation || !isAdAllowed) return null;
    const { zoneName, params } = adZoneOf(consultation);
    return (
      <View testID="waitingRoomBanner" style={isPostponed && styles.postponed}>
        <QVQelvoraMPU
          disableGoogleAds
          zone_name={zoneName}
          params={params}
          callback={setHideEntertainment}
          onFailureFN={() => setIsAdAllowed(false)}
        />
      </View>
    );
  };

  // Later siblings lie over earlier ones, so the sheet can cover the picture. The sticky index
  // counts the scroll view's children: 0 is the empty space, 1 the sheet's top with the progress.
  // A child put before them shifts that index.
  return (
    <View style={styles.screen}>
      <DarkStatusBar />
      <View style={[styles.behind, { top }]}>
        <WaitingPicture hasDoctor={Boolean(doctor)} />
      </View>
      <View style={[styles.bar, { marginTop: top }]}>
        <IconButton
          testID="minimise"
          icon="ic_arrow_down"
          label={t('minimiseWaitingRoom')}
          size={24}
          tintColor={themeValue('$gray2')}
          onPress={switchToLongWaiting}
          style={styles.arrow}
        />
      </View>
      <ScrollView
        ref={scrollView}
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        stickyHeaderIndices={[1]}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => {
          scrolled.current = nativeEvent.contentOffset.y;
        }}
        contentContainerStyle={styles.content}
      >
        <View style={{ height: pictureHeight }} />
        <View style={styles.sheetTop}>
          <View style={styles.grabBar} />
          <ProgressCard
            id={id}
            doctor={doctor}
            medium={request.medium}
            hideEntertainment={hideEntertainment}
            isOutOfReach={isOutOfReach}
            headerIcon={() => (
              <MediumLine medium={request.medium} onPress={() => setHideEntertainment(false)} />
            )}
          />
        </View>
        <View style={[styles.sheet, { paddingBottom: bottom + 16 }]}>
          <QVWaitingRoomEntertainmentContainer
            renderAd={renderAd}
            hideEntertainment={hideEntertainment}
            doctor={doctor}
            phrInfo={phrInfo}
            onNextCard={showCardTop}
          />
          {phrInfo.phr && <PatientCard phrInfo={phrInfo} isEditable={!doctor} />}
          {doctor && <Question text={request.questionBody} />}
          {(!doctor || isLate) && (
            <View style={styles.end}>
              <QVButton secondary label={t('cancelConsultation')} onPress={cancel} />
            </View>
          )}
          <View style={{ height: keyboardHeight }} />
        </View>
      </ScrollView>
    </View>
  );
}

/** How the doctor will reach the member. The line of a call can be pressed. */
function MediumLine({ medium, onPress }: { medium?: string; onPress: () => void }) {
  // An unknown medium leaves a small gap in place of the line.
  if (!isChat(medium) && !isCall(medium)) return <View style={styles.noMedium} />;
  const line = (
    <View style={styles.medium}>
      <QVImage
        source={isChat(medium) ? 'ic_chat_cdm' : 'ic_call_new_b'}
        tintColor={themeValue('$primaryColor')}
        style={styles.mediumIcon}
      />
      <Text style={styles.mediumName}>
        {t(isChat(medium) ? 'overviewBtnChatBottomBar' : 'overviewBtnGSM')}
      </Text>
    </View>
  );
  // Only the line of a call brings the cards back from behind a banner; that of a chat is plain
  // text.
  if (isChat(medium)) return line;
  return <Pressable onPress={onPress}>{line}</Pressable>;
}

function Question({ text }: { text?: string }) {
  return (
    <>
      <Text accessibilityRole="header" style={styles.questionTitle}>
        {t('follow_up_question_label')}
      </Text>
      <View style={styles.questionBox}>
        <Text testID="questionBody" style={styles.question}>
          {text}
        </Text>
      </View>
    </>
  );
}

/**
 * The flexGrow of content, sheet and end work together: on a tall screen with little content they
 * push the cancel button down to the bottom.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$componentBackground' },
  behind: { position: 'absolute', start: 0, end: 0 },
  bar: { height: BAR_HEIGHT, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  arrow: { borderRadius: 22, backgroundColor: 'white' },
  sheetTop: {
    paddingHorizontal: 20,
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    backgroundColor: 'white',
  },
  grabBar: {
    width: 36,
    height: 4,
    alignSelf: 'center',
    marginTop: 8,
    marginBottom: 12,
    borderRadius: 2,
    backgroundColor: '$gray5',
  },
  content: { flexGrow: 1 },
  sheet: { flexGrow: 1, paddingHorizontal: 20, backgroundColor: 'white' },
  postponed: { display: 'none' },
  medium: { minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  noMedium: { height: 16 },
  mediumIcon: { width: 20, height: 20 },
  mediumName: { color: '$gray2', fontSize: '$12n' },
  end: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 20 },
  questionTitle: { marginTop: 20, marginBottom: 8, fontFamily: '$fontBoldNew', fontSize: '$14n' },
  questionBox: { padding: 14, borderWidth: 1, borderColor: '$gray6', borderRadius: 12 },
  question: { color: '$gray2', fontSize: '$12n', lineHeight: 26 },
});
