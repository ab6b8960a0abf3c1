/*
 * Puts together a subscriber's cards by language direction, edition and the marks of the cards
 * that were hidden. Left-to-right languages get a short list, the others a longer one whose parts
 * depend on the edition. The plan card closes both.
 */
import { QVLastConsultationBanners } from '#/consultation/shared/QVLastConsultationBanners';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { useIsHidden } from '#/home/cards/hiddenCards';
import { QVHomeContentBoxes } from '#/home/cards/QVHomeContentBoxes';
import { QVHomePhrBanner } from '#/home/cards/QVHomePhrBanner';
import { QVHomeWeChoseForYou } from '#/home/cards/QVHomeWeChoseForYou';
import { QVPhrRelatedQuestionBanner } from '#/home/cards/QVPhrRelatedQuestionBanner';
import { QVSubscribedBanner } from '#/home/cards/QVSubscribedBanner';
import { QVUserInterests } from '#/home/cards/QVUserInterests';
import { GUTTER, look } from '#/home/look';
import { Sections } from '#/home/screen/Sections';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { isRTL } from '#/platform/language';
import { FoodEstimationAd } from './commonCards';

type Props = {
  /** The last consultation stands higher on the page, or may come there. */
  hasConsultationAbove: boolean;
};

/** What a subscriber finds lower on the home. */
export function QVHomeSubscribed({ hasConsultationAbove }: Props) {
  // These hooks stand before the early return, so that they run in the same order on every render,
  // whichever list is drawn.
  const memberId = useAppSelector((state) => state.loggedUser?.member_id);
  const isFamilyHidden = useIsHidden('isPhrBannerHidden');
  const areInterestsHidden = useIsHidden('isInterestsBannerHidden');
  const isMain = !isPregnancyApp();
  const plan = <QVSubscribedBanner />;

  // This list takes no account of `hasConsultationAbove` or the hidden marks.
  if (!isRTL()) {
    return (
      <Sections inSteps>
        <QVTestimonials leftSpace={GUTTER} />
        {plan}
      </Sections>
    );
  }
  // The last consultation is drawn here only when it has no place higher up, or it could show
  // twice. In the pregnancy edition `isMain` removes four of the eight children: the
  // advertisement, family, interests and plan remain.
  return (
    <Sections inSteps>
      {isMain && !hasConsultationAbove && <QVLastConsultationBanners customContainer={look.inset} />}
      {isMain && <QVHomeContentBoxes />}
      <FoodEstimationAd />
      {!isFamilyHidden && <QVHomePhrBanner />}
      {isMain && <QVPhrRelatedQuestionBanner />}
      {isMain && <QVHomeWeChoseForYou />}
      {!areInterestsHidden && <QVUserInterests memberId={memberId} />}
      {plan}
    </Sections>
  );
}
