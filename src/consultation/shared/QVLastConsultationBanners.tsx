import { type ComponentType, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { isDue } from '#/consultation/follow_up/advice';
import { BookedBanner, QVFollowUpBanner } from '#/consultation/follow_up/QVFollowUpBanner';
import { type BannerKind, type BannerProps, chooseBanner } from '#/consultation/records/banners/chooseBanner';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { QVDrugsBanner, QVLabsBanner } from '#/consultation/records/banners/offerBanners';
import { QVCallCompleteBanner } from '#/consultation/records/banners/QVCallCompleteBanner';
import { QVRatingBanner } from '#/consultation/records/banners/QVRatingBanner';
import type { Consultation } from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { localMoment } from '#/core/utils/moments';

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
  latestConsWithReminder?: Consultation | null;
};

const DAY = 86_400_000;

type Due = { last?: Consultation; isAdvised?: boolean; kind?: BannerKind | null };

/** For the home: what is booked, and one question or offer about the member's last consultation. */
export function QVLastConsultationBanners(props: Props) {
  const { scheduledConsultation: scheduled, latestConsWithReminder: advised } = props;
  const stored = useAppSelector(
    (state) => state.consultationInfo.lastConsultationInfo,
  ) as Consultation | null;
  const isConsulting = useAppSelector((state) => isWithDoctors(state.consultation));
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const [{ last, isAdvised, kind }, setDue] = useState<Due>({});

  useEffect(() => {
    if (isConsulting) return;
    let isWanted = true;
    // An appointment has room beside it for nothing but another follow-up.
    const due = scheduled && !advised ? Promise.resolve<Due>({}) : dueBanner(stored, advised);
    due.then((next) => {
      const isSame = (shown: Due) => shown.last?.consultation_id === next.last?.consultation_id;
      if (isWanted) setDue((shown) => (isSame(shown) ? { kind: shown.kind, ...next } : next));
    });
    return () => {
      isWanted = false;
    };
  }, [stored, advised, scheduled, isConsulting]);

  const Banner = kind && last && !isConsulting ? banners[kind] : undefined;
  if (!Banner && !scheduled) return null;
  return (
    <View testID="last_consultation_banner" style={[styles.block, props.customContainer]}>
      {scheduled && <BookedBanner consultation={scheduled} />}
      {Banner && last && (
        <Banner
          // What was chosen for one consultation never shows for the next, nor a "not now" on the day that was advised.
          key={`${last.consultation_id} ${isDue(last)}`}
          consultationInfo={last}
          isAdvised={isAdvised}
          isMainPhr={ownId !== undefined && last.phr_id === ownId}
          onHide={() => setDue({ last, isAdvised, kind: null })}
        />
      )}
    </View>
  );
}

/** Who has just lost the doctor is asked about that before any older advice. Without a kind, what shows stays. */
async function dueBanner(
  stored: Consultation | null,
  advised: Consultation | null | undefined,
): Promise<Due> {
  const choose = async (one: Consultation) => chooseBanner(one, await hiddenBanners(one.consultation_id));
  // A question that was begun and left is one, too.
  const isJustLost = stored?.location && serverNow() - localMoment(stored.date_added).valueOf() < DAY;
  const isBrokenOff = isJustLost && (await choose(stored)) === 'Call Completion';
  if (advised && !isBrokenOff) return { last: advised, isAdvised: true, kind: 'Follow Up' };
  if (!stored?.consultation_id) return {};
  const kind = await choose(stored);
  return { last: stored, isAdvised: false, ...(kind !== undefined && { kind }) };
}

const styles = createStyles({ block: { gap: 24, marginHorizontal: 16 } });
