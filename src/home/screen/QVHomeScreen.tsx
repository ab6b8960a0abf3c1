/*
 * Draws the home tab as one scroll view of three blocks: the header with the first sections, the
 * mood question, and the long lower part. The member, the subscription, the language and the
 * edition decide which sections appear. Heavier components come from the laterParts store, which
 * starts out undefined, so the places that use them check for it first. useLowerPart holds the
 * last two blocks back until the splash has gone or their start is measured inside the page,
 * useFollowUp asks for the consultation banners, and useRecolouring empties the page briefly so
 * that it is built again in new colours.
 */
import { useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { askDoctor } from '#/consultation/shared/askDoctor';
import type { FollowUpState } from '#/consultation/shared/checkCurrentAndLatest';
import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import { useLeftConsultation } from '#/consultation/shared/running';
import { useEvent } from '#/core/events';
import { navigate } from '#/core/navigation';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { GUTTER, look } from '#/home/look';
import { isMoodDue, storedMood } from '#/home/mood/moods';
import { QVMoodHomeBanner } from '#/home/mood/QVMoodHomeBanner';
import { QVBannerSlider } from '#/home/shared/QVBannerSlider';
import { QVHomeHeader, subscriberReach } from '#/home/shared/QVHomeHeader';
import { isRTL } from '#/platform/language';
import { isSubscribed } from '#/subscriptions/shared/plans/planRules';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useAfter } from '#/ui/hooks/useAfter';
import { useReply } from '#/ui/hooks/useReply';
import { Guard } from '#/ui/status/Guard';
import { KeptPlace } from './KeptPlace';
import { isUncovered, laterParts } from './laterParts';
import { QVConsultationMediumCTAs } from './QVConsultationMediumCTAs';
import { QVHomeMedicalServices } from './QVHomeMedicalServices';
import { QVJoinSlider } from './QVJoinSlider';
import { QVSearchCTA } from './QVSearchCTA';
import { BETWEEN_SECTIONS, Sections } from './Sections';

/**
 * Long enough for the page to be taken down once before it is drawn again.
 */
const BLANK_MS = 50;
/**
 * Counts the scroll view's direct children from 0, so 1 is the mood block. That block's outer view
 * is drawn even when it is empty, which keeps the number right. Another child put before it would
 * make the wrong block stick.
 */
const MOOD_SECTION = [1];
/** The radius of the sheet's corners, and how far it lies over the colour above it. */
const CORNER = 24;
/** A subscriber's first section begins this much above the room that the header leaves for it. */
const LIFT = 10;

/** The home tab's page: the way to a doctor first, then what matters to this person. */
export function QVHomeScreen() {
  // Not the member as a whole, of whom something changes with each answer.
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  // This and the next selector give plain booleans, so an update of the member draws the page
  // again only when one of them flips.
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const subscribed = useAppSelector((state) => isSubscribed(state.loggedUser));
  const mediums = useOfferedMediums();
  const isWaiting = useLeftConsultation() !== null;
  const later = useTinyStore(laterParts);
  const { top } = useSafeAreaInsets();
  const page = useRef<ScrollView>(null);
  const { hasLowerPart, measure } = useLowerPart();
  // Needs both conditions: the parts have arrived, and it is time to draw below the edge. Until
  // then the body is an empty view.
  const lowerPart = hasLowerPart ? later : undefined;

  const isArabicMain = isRTL() && !isPregnancyApp();
  // The follow-up place exists only for subscribers in a right-to-left language outside the
  // pregnancy edition. For others useFollowUp still runs, as a hook must, but asks for nothing.
  const hasFollowUp = isArabicMain && subscribed;
  const [followUp, isFollowUpComing] = useFollowUp(hasFollowUp);
  const hasAny = Boolean(followUp.scheduledConsultation ?? followUp.latestConsWithReminder);

  const [isMoodWanted, setIsMoodWanted] = useState(false);
  // Read once, when the screen mounts. Until the stored entry has come the question counts as not
  // wanted, so it can't flash up and vanish again.
  useEffect(() => void storedMood().then((entry) => setIsMoodWanted(isMoodDue(entry))), []);
  const asksMood = isArabicMain && subscribed && isMoodWanted && hasLowerPart;

  // Returning null unmounts everything below, and that makes the children take the new colours.
  // The return has to stay after the last hook, or the number of hooks would differ between two
  // renders. This component's own state survives the blank.
  const isBlank = useRecolouring();
  if (isBlank) return null;

  const mediumButtons = (
    <QVConsultationMediumCTAs
      isSubscribed={subscribed}
      availableMediums={mediums}
      hasWaitingConsultation={isWaiting}
      onPress={askDoctor}
    />
  );
  // How far a subscriber's block is pulled up over the coloured header. If subscriberReach() gives
  // 100, reach is 110: the block starts 110 above the header's lower edge and its sheet 110 - 24 =
  // 86 further down, so the rounded corners overlap the colour by 24. The first section is at
  // least those 86 high, which keeps the next one from starting on the colour.
  const reach = subscriberReach() + LIFT;
  return (
    <View style={styles.screen}>
      <View style={[styles.coloured, { height: top }]} />
      <ScrollView
        ref={page}
        testID="home_page"
        showsVerticalScrollIndicator={false}
        bounces={false}
        overScrollMode="never"
        stickyHeaderIndices={asksMood ? MOOD_SECTION : undefined}
        onLayout={measure.page}
      >
        <View>
          <Guard>
            <QVHomeHeader />
          </Guard>
          {!subscribed && (
            <Sections style={[styles.coloured, styles.invitation]}>
              {isRTL() && <QVSearchCTA isSubscribed={false} />}
              {!isPregnancyApp() && (
                <QVJoinSlider
                  onPress={() => (isMember ? navigate('QVSubscriptionOverview') : openAuthFlow())}
                />
              )}
            </Sections>
          )}
          <View style={subscribed ? { marginTop: -reach } : styles.overInvitation}>
            <View style={[styles.sheet, { top: subscribed ? reach - CORNER : 0 }]} />
            <Sections style={styles.sections}>
              <View style={[styles.first, subscribed && { minHeight: reach - CORNER }]}>
                {subscribed && isRTL() && <QVSearchCTA isSubscribed />}
                {mediumButtons}
              </View>
              {hasFollowUp && (
                <KeptPlace
                  key={memberId}
                  name={`homeFollowUpHeight_${memberId}`}
                  isComing={isFollowUpComing}
                  style={styles.followUpPlace}
                >
                  {later && hasAny && (
                    <later.QVLastConsultationBanners
                      {...followUp}
                      customContainer={[look.inset, styles.followUp]}
                    />
                  )}
                </KeptPlace>
              )}
              {isArabicMain && <QVHomeMedicalServices />}
              <QVBannerSlider zone={subscribed ? 'homepage_overview' : 'homepage_overview_non_subscribed'} />
            </Sections>
          </View>
        </View>

        <View onLayout={measure.start}>
          {asksMood && (
            <QVMoodHomeBanner
              scrollToTop={() => page.current?.scrollTo({ y: 0, animated: true })}
              onHide={() => setIsMoodWanted(false)}
            />
          )}
        </View>

        <View key={memberId} style={[styles.body, asksMood && styles.belowMood]}>
          {lowerPart && subscribed && (
            <lowerPart.QVHomeSubscribed hasConsultationAbove={isFollowUpComing || hasAny} />
          )}
          {lowerPart &&
            !subscribed &&
            (isMember ? <lowerPart.QVHomeLogged /> : <lowerPart.QVHomeNotLogged />)}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * Gives the follow-up state, empty until there is an answer, and whether one may still come.
 */
function useFollowUp(isWanted: boolean): [FollowUpState, isComing: boolean] {
  const later = useTinyStore(laterParts);
  // A newer consultation may be the follow-up, or bring a reminder of its own.
  const last = useAppSelector((state) => state.consultationInfo.lastConsultationInfo);
  // Stays undefined while the check isn't wanted or its code hasn't arrived. The request below
  // then answers at once with empty data.
  const check = isWanted ? later?.checkCurrentAndLatest : undefined;
  // The text is the request's key. It turns from false to true when the check becomes available,
  // and changes with the last consultation's id or status, so each of these asks again.
  const { data, isLoading } = useReply(
    async () => (await check?.()) ?? { code: 200, data: {} },
    `${Boolean(check)} ${last?.consultation_id} ${last?.status}`,
  );
  // The empty answer given before the parts arrive must not pass for a real one, so the place
  // counts as coming until they are there.
  return [data ?? {}, isLoading || !later];
}

/** What begins below the screen's edge is drawn when the splash has gone, so that the rest is there sooner. */
function useLowerPart() {
  // Either signal is enough, and isInSight is never set back, so a later change of layout can't
  // take the lower part away again.
  const isSplashOver = useTinyStore(isUncovered);
  const [isInSight, setIsInSight] = useState(false);
  // A ref, because the height is only compared and needs no new render. At 0, before the page is
  // measured, no start lies above the edge.
  const pageHeight = useRef(0);
  const measure = {
    page: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      pageHeight.current = layout.height;
    },
    // On a page 700 high, a start at 640 is in sight and draws the lower part under the splash. A
    // start at 700 or more waits until the splash has gone.
    start: ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      if (layout.y < pageHeight.current) setIsInSight(true);
    },
  };
  return { hasLowerPart: isSplashOver || isInSight, measure };
}

/** True for a moment when a campaign's colours have come: what is drawn afterwards takes them. */
function useRecolouring(): boolean {
  // Turns true only if the event finds a custom primary colour set. The timer runs while it is
  // true and turns it back after BLANK_MS.
  const [isBlank, setIsBlank] = useState(false);
  useEvent('ABTESTLoaded', () => setIsBlank(Boolean(Constants.customPrimaryColor)));
  useAfter(BLANK_MS, () => setIsBlank(false), isBlank);
  return isBlank;
}

/**
 * The invitation's lower padding is 24 + 14 = 38, and the sheet after it is drawn 24 higher, so 14
 * points of colour stay visible under the slides.
 */
const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  coloured: { backgroundColor: '$primaryColor' },
  invitation: { gap: 14, marginTop: -16, paddingTop: 2, paddingBottom: CORNER + 14 },
  overInvitation: { marginTop: -CORNER, paddingTop: 20 },
  sheet: {
    position: 'absolute',
    start: 0,
    end: 0,
    bottom: 0,
    borderTopStartRadius: CORNER,
    borderTopEndRadius: CORNER,
    backgroundColor: '$backGroundColor',
  },
  sections: { paddingBottom: 24 },
  first: { gap: GUTTER },
  // The banner brings its own gap, so that an empty place leaves none.
  followUpPlace: { marginTop: -BETWEEN_SECTIONS },
  followUp: { marginTop: BETWEEN_SECTIONS },
  // The raised tab of the pregnancy edition stands in the last points.
  body: { paddingBottom: 40 },
  belowMood: { paddingTop: 24 },
});
