import { type ComponentType, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { isDue } from '#/consultation/follow_up/advice';
import { BookedBanner, LostBanner, QVFollowUpBanner } from '#/consultation/follow_up/QVFollowUpBanner';
import { type BannerKind, type BannerProps, chooseBanner } from '#/consultation/records/banners/chooseBanner';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { NewsBanner } from '#/consultation/records/banners/NewsBanner';
import { QVDrugsBanner, QVLabsBanner } from '#/consultation/records/banners/offerBanners';
import { QVCallCompleteBanner } from '#/consultation/records/banners/QVCallCompleteBanner';
import { QVRatingBanner } from '#/consultation/records/banners/QVRatingBanner';
import type { InboxRow } from '#/consultation/records/inbox/inboxRequests';
import type { News } from '#/consultation/records/news';
import { type Consultation, heldAt } from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { localMoment } from '#/core/utils/moments';
import { useEachMinute } from '#/ui/hooks/useToday';
import { isToCome, newsOfBooked } from './consultationRecord';

const banners: Record<BannerKind, ComponentType<BannerProps>> = {
  'Follow Up': QVFollowUpBanner,
  'Call Completion': QVCallCompleteBanner,
  Rating: QVRatingBanner,
  Labs: QVLabsBanner,
  Drugs: QVDrugsBanner,
};

type Props = {
  customContainer?: StyleProp<ViewStyle>;
  scheduledConsultation?: Consultation | null;
  /** Those that are booked no longer. */
  lost?: InboxRow[];
  /** Those whose doctors want to hear again. */
  advised?: Consultation[];
  news?: News[];
};

const DAY = 86_400_000;

type Due = { advised?: Consultation[]; last?: Consultation; kind?: BannerKind | null };

/**
 * For the home: what doctors have written or are to write, the follow-ups that are booked and advised, or one question
 * or offer about the last consultation.
 */
export function QVLastConsultationBanners(props: Props) {
  const { scheduledConsultation: scheduled, lost = [], advised, news = [] } = props;
  const stored = useAppSelector(
    (state) => state.consultationInfo.lastConsultationInfo,
  ) as Consultation | null;
  const isConsulting = useAppSelector((state) => isWithDoctors(state.consultation));
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const [{ advised: followUps = [], last, kind }, setDue] = useState<Due>({});

  // A doctor who comes today is expected before anything is read.
  const isToday = useEachMinute(() => Boolean(scheduled && isToCome(scheduled) && newsOfBooked(scheduled)));

  useEffect(() => {
    if (isConsulting) return;
    let isWanted = true;
    dueBanner(stored, advised, Boolean(scheduled)).then((next) => {
      const isSame = (shown: Due) => shown.last?.consultation_id === next.last?.consultation_id;
      if (isWanted) setDue((shown) => (isSame(shown) ? { kind: shown.kind, ...next } : next));
    });
    return () => {
      isWanted = false;
    };
  }, [stored, advised, scheduled, isConsulting]);

  const isOwn = ({ phr_id }: Consultation) => ownId !== undefined && phr_id === ownId;
  const shown = isConsulting ? [] : followUps;
  const Banner = kind && last && !isConsulting ? banners[kind] : undefined;
  if (!Banner && !scheduled && news.length + lost.length + shown.length === 0) return null;
  const booked = scheduled && <BookedBanner consultation={scheduled} />;
  return (
    <View testID="last_consultation_banner" style={[styles.block, props.customContainer]}>
      {isToday && booked}
      {news.map((one) => (
        <NewsBanner key={one.consultation.consultation_id} {...one} />
      ))}
      {lost.map((one) => (
        <LostBanner key={one.consultation_id} consultation={one} />
      ))}
      {Banner && last && (
        <Banner
          // What was chosen for one consultation never shows for the next.
          key={last.consultation_id}
          consultationInfo={last}
          isMainPhr={isOwn(last)}
          onHide={() => setDue({ last, kind: null })}
        />
      )}
      {!isToday && booked}
      {shown.map((one) => (
        <QVFollowUpBanner
          // A "not now" does not show on the day that was advised.
          key={`${one.consultation_id} ${isDue(one)}`}
          consultationInfo={one}
          isAdvised
          isMainPhr={isOwn(one)}
        />
      ))}
    </View>
  );
}

/**
 * Who has just lost the doctor is asked about that before any older advice, whatever is booked. Else an appointment has room
 * beside it for nothing but another follow-up. Without a kind, what shows stays.
 */
async function dueBanner(
  stored: Consultation | null,
  advised: Consultation[] | undefined,
  isBooked: boolean,
): Promise<Due> {
  const choose = async (one: Consultation) => chooseBanner(one, await hiddenBanners(one.consultation_id));
  // A question that was begun and left is one, too.
  const isJustLost = stored?.location && serverNow() - localMoment(heldAt(stored)).valueOf() < DAY;
  const isBrokenOff = isJustLost && (await choose(stored)) === 'Call Completion';
  if ((advised?.length || isBooked) && !isBrokenOff) return { advised, kind: null };
  if (!stored?.consultation_id) return {};
  const kind = await choose(stored);
  return { last: stored, ...(kind !== undefined && { kind }) };
}

const styles = createStyles({ block: { gap: 24, marginHorizontal: 16 } });
