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
  /** Those whose doctors want to hear again. */
  advised?: Consultation[];
};

const DAY = 86_400_000;

type Due = { advised?: Consultation[]; last?: Consultation; kind?: BannerKind | null };

/** For the home: the follow-ups that are booked and advised, or one question or offer about the last consultation. */
export function QVLastConsultationBanners(props: Props) {
  const { scheduledConsultation: scheduled, advised } = props;
  const stored = useAppSelector(
    (state) => state.consultationInfo.lastConsultationInfo,
  ) as Consultation | null;
  const isConsulting = useAppSelector((state) => isWithDoctors(state.consultation));
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const [{ advised: followUps = [], last, kind }, setDue] = useState<Due>({});

  useEffect(() => {
    if (isConsulting) return;
    let isWanted = true;
    // An appointment has room beside it for nothing but another follow-up.
    const due = scheduled && !advised?.length ? Promise.resolve<Due>({}) : dueBanner(stored, advised);
    due.then((next) => {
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
  if (!Banner && !scheduled && shown.length === 0) return null;
  return (
    <View testID="last_consultation_banner" style={[styles.block, props.customContainer]}>
      {scheduled && <BookedBanner consultation={scheduled} />}
      {shown.map((one) => (
        <QVFollowUpBanner
          // A "not now" does not show on the day that was advised.
          key={`${one.consultation_id} ${isDue(one)}`}
          consultationInfo={one}
          isAdvised
          isMainPhr={isOwn(one)}
        />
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
    </View>
  );
}

/** Who has just lost the doctor is asked about that before any older advice. Without a kind, what shows stays. */
async function dueBanner(stored: Consultation | null, advised: Consultation[] | undefined): Promise<Due> {
  const choose = async (one: Consultation) => chooseBanner(one, await hiddenBanners(one.consultation_id));
  // A question that was begun and left is one, too.
  const isJustLost = stored?.location && serverNow() - localMoment(stored.date_added).valueOf() < DAY;
  const isBrokenOff = isJustLost && (await choose(stored)) === 'Call Completion';
  if (advised?.length && !isBrokenOff) return { advised, kind: null };
  if (!stored?.consultation_id) return {};
  const kind = await choose(stored);
  return { last: stored, ...(kind !== undefined && { kind }) };
}

const styles = createStyles({ block: { gap: 24, marginHorizontal: 16 } });
