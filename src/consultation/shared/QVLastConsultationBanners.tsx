import { type ComponentType, useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { QVFollowUpBanner } from '#/consultation/follow_up/QVFollowUpBanner';
import { type BannerKind, type BannerProps, chooseBanner } from '#/consultation/records/banners/chooseBanner';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { QVDrugsBanner, QVLabsBanner } from '#/consultation/records/banners/offerBanners';
import { QVCallCompleteBanner } from '#/consultation/records/banners/QVCallCompleteBanner';
import { QVRatingBanner } from '#/consultation/records/banners/QVRatingBanner';
import type { Consultation } from '#/core/records/consultations';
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
  latestConsWithReminder?: Consultation | null;
};

/** One question or offer about the member's last consultation, for the home. */
export function QVLastConsultationBanners(props: Props) {
  const stored = useAppSelector(
    (state) => state.consultationInfo.lastConsultationInfo,
  ) as Consultation | null;
  const isBrokenOff = useIsBrokenOff(stored);
  if (isBrokenOff === undefined) return null;
  // Who has just lost the doctor is asked about that before any older advice.
  const reminded = isBrokenOff ? undefined : props.latestConsWithReminder;
  const last = reminded ?? stored;
  if (!last?.consultation_id) return null;
  // What was chosen for one consultation never shows for the next.
  return <ChosenBanner key={last.consultation_id} {...props} latestConsWithReminder={reminded} last={last} />;
}

/** Whether the last consultation lost its doctor, and still asks to be had again. Not known at first. */
function useIsBrokenOff(last: Consultation | null): boolean | undefined {
  const [isBrokenOff, setIsBrokenOff] = useState<boolean>();
  useEffect(() => {
    let isWanted = true;
    const find = async () => {
      // A question that was begun and left is one, too.
      if (!last?.consultation_id || !last.location) return false;
      const hidden = await hiddenBanners(last.consultation_id);
      return chooseBanner(last, { hidden, hasFollowUp: false }) === 'Call Completion';
    };
    find().then((found) => isWanted && setIsBrokenOff(found));
    return () => {
      isWanted = false;
    };
  }, [last]);
  return isBrokenOff;
}

function ChosenBanner({
  last,
  customContainer,
  scheduledConsultation,
  latestConsWithReminder,
}: Props & { last: Consultation }) {
  const isConsulting = useAppSelector((state) => state.consultation !== null);
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const [kind, setKind] = useState<BannerKind | null>(null);
  const hasFollowUp = Boolean(scheduledConsultation || latestConsWithReminder);

  useEffect(() => {
    if (isConsulting) return;
    let isWanted = true;
    hiddenBanners(last.consultation_id).then((hidden) => {
      const choice = chooseBanner(last, { hidden, hasFollowUp });
      if (isWanted && choice !== undefined) setKind(choice);
    });
    return () => {
      isWanted = false;
    };
  }, [last, isConsulting, hasFollowUp]);

  if (!kind) return null;
  const Banner = banners[kind];
  return (
    <View testID="last_consultation_banner" style={[styles.block, customContainer]}>
      <Banner
        consultationInfo={last}
        scheduledConsultation={scheduledConsultation}
        latestWithReminder={latestConsWithReminder}
        isMainPhr={ownId !== undefined && last.phr_id === ownId}
        onHide={() => setKind(null)}
      />
    </View>
  );
}

const styles = createStyles({ block: { marginHorizontal: 16 } });
