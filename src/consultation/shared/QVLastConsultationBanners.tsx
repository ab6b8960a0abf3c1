/*
 * Picks at most one banner for the home and renders nothing when there is none. The follow-ups
 * come straight from the props and need no waiting. The banner about the last consultation takes a
 * longer way: an effect reads which banners are hidden for the stored record, lets `chooseBanner`
 * decide, and keeps the decision in state beside the record it was made for. Rendering then reads
 * only that state.
 */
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
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';

const banners: Record<BannerKind, ComponentType<BannerProps>> = {
  'Follow Up': QVFollowUpBanner,
  'Call Completion': QVCallCompleteBanner,
  Rating: QVRatingBanner,
  Labs: QVLabsBanner,
  Drugs: QVDrugsBanner,
};

type Props = {
  customContainer?: StyleProp<ViewStyle>;
  scheduledConsultation?: Consultation;
  latestConsWithReminder?: Consultation;
};

/**
 * The two travel together, so that a kind is drawn with the consultation it was chosen for, even
 * if the store has moved on. A `kind` of null or undefined shows nothing.
 */
type Due = { last?: Consultation; kind?: BannerKind | null };

/** For the home: the follow-up that is booked or advised, or else one question or offer about the last consultation. */
export function QVLastConsultationBanners(props: Props) {
  const { scheduledConsultation: scheduled, latestConsWithReminder: advised } = props;
  const stored = useAppSelector(
    (state) => state.consultationInfo.lastConsultationInfo,
  ) as Consultation | null;
  const isConsulting = useAppSelector((state) => isWithDoctors(state.consultation));
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const family = useAppSelector((state) => state.loggedUser?.phrs);
  const [{ last, kind }, setDue] = useState<Due>({});

  // The hidden banners arrive later. The cleanup flag drops an answer that comes after the stored
  // record has changed, a consultation has begun or the home has gone. When the consultation ends,
  // `isConsulting` changes and the choice is made anew.
  useEffect(() => {
    if (isConsulting || !stored?.consultation_id) return;
    let isWanted = true;
    hiddenBanners(stored.consultation_id).then((hidden) => {
      if (!isWanted) return;
      // With "Rating" showing for consultation 5, an undefined choice for 5 keeps "Rating", while
      // an undefined choice for 6 clears it. A null choice clears it in both cases.
      const next = chooseBanner(stored, hidden);
      // Without a choice, what shows stays.
      setDue((shown) => ({
        last: stored,
        kind:
          next === undefined && shown.last?.consultation_id === stored.consultation_id ? shown.kind : next,
      }));
    });
    return () => {
      isWanted = false;
    };
  }, [stored, isConsulting]);

  // Somebody may have left the family since, and may have died.
  const isKnown = ({ phr_id }: Consultation) =>
    !phr_id || !family || family.some((person) => isSameId(person.phr_id, phr_id));
  // Without the check for undefined, a record with no `phr_id` would count as the member's own
  // while the account has no id yet.
  const isOwn = ({ phr_id }: Consultation) => ownId !== undefined && phr_id === ownId;
  const banner = () => {
    // Stands before the check of `isConsulting`, so a booked follow-up shows even during a
    // consultation.
    if (scheduled) return <BookedBanner consultation={scheduled} />;
    if (isConsulting) return null;
    // Advice for somebody no longer in the family falls through to the banner of the last
    // consultation.
    if (advised && isKnown(advised)) {
      // A "not now" does not show on the day that was advised.
      const key = `${advised.consultation_id} ${isDue(advised)}`;
      return <QVFollowUpBanner key={key} consultationInfo={advised} isAdvised isMainPhr={isOwn(advised)} />;
    }
    const Banner = kind && banners[kind];
    if (!Banner || !last || !isKnown(last)) return null;
    return (
      <Banner
        // What was chosen for one consultation never shows for the next.
        key={last.consultation_id}
        consultationInfo={last}
        isMainPhr={isOwn(last)}
        onHide={() => setDue({ last, kind: null })}
      />
    );
  };
  // Worked out before the wrapper, so that without a banner no empty block with its margins is
  // left on the home.
  const shown = banner();
  return (
    shown && (
      <View testID="last_consultation_banner" style={[styles.block, props.customContainer]}>
        {shown}
      </View>
    )
  );
}

const styles = createStyles({ block: { marginHorizontal: 16 } });
