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
import type { Consultation } from '#/core/records/consultations';
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';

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
  /** Those that have just been missed or broken off. */
  missed?: Consultation[];
  /** Those whose doctors want to hear again. */
  advised?: Consultation[];
  news?: News[];
};

type Due = { last?: Consultation; kind?: BannerKind | null };

/**
 * For the home: the follow-ups that are lost and booked, then what doctors have written or are to write, and those that
 * they advise, or one question or offer about the last consultation.
 */
export function QVLastConsultationBanners(props: Props) {
  const { scheduledConsultation: scheduled, lost = [], missed = [], advised = [], news = [] } = props;
  const stored = useAppSelector(
    (state) => state.consultationInfo.lastConsultationInfo,
  ) as Consultation | null;
  const isConsulting = useAppSelector((state) => isWithDoctors(state.consultation));
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const [{ last, kind }, setDue] = useState<Due>({});
  const [answered, setAnswered] = useState<number[]>([]);

  // They leave no room for an offer.
  const hasOther = Boolean(scheduled) || advised.length > 0;
  useEffect(() => {
    if (isConsulting) return;
    let isWanted = true;
    const due = hasOther ? Promise.resolve<Due>({}) : dueBanner(stored);
    due.then((next) => {
      const isSame = (shown: Due) => shown.last?.consultation_id === next.last?.consultation_id;
      if (isWanted) setDue((shown) => (isSame(shown) ? { kind: shown.kind, ...next } : next));
    });
    return () => {
      isWanted = false;
    };
  }, [stored, hasOther, isConsulting]);

  const isOwn = ({ phr_id }: Consultation) => ownId !== undefined && phr_id === ownId;
  const vain = isConsulting ? [] : missed.filter((one) => !answered.includes(one.consultation_id));
  // Who has just lost the doctor is asked about that before any older advice.
  const shown = isConsulting || vain.length > 0 ? [] : advised;
  const isTold = missed.some((one) => one.consultation_id === last?.consultation_id);
  const Banner = kind && last && !isConsulting && !isTold ? banners[kind] : undefined;
  if (!Banner && !scheduled && news.length + lost.length + vain.length + shown.length === 0) return null;
  return (
    <View testID="last_consultation_banner" style={[styles.block, props.customContainer]}>
      {lost.map((one) => (
        <LostBanner key={one.consultation_id} consultation={one} />
      ))}
      {vain.map((one) => (
        <QVCallCompleteBanner
          key={one.consultation_id}
          consultationInfo={one}
          isMainPhr={isOwn(one)}
          onHide={() => setAnswered((before) => [...before, one.consultation_id])}
        />
      ))}
      {scheduled && <BookedBanner consultation={scheduled} />}
      {news.map((one) => (
        <NewsBanner key={one.programme?.chatService?.group_id ?? one.consultation.consultation_id} {...one} />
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

/** Without a kind, what shows stays. */
async function dueBanner(stored: Consultation | null): Promise<Due> {
  if (!stored?.consultation_id) return {};
  const kind = chooseBanner(stored, await hiddenBanners(stored.consultation_id));
  return { last: stored, ...(kind !== undefined && { kind }) };
}

const styles = createStyles({ block: { gap: 24, marginHorizontal: 16 } });
