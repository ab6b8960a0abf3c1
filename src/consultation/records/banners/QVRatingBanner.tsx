import { showRatingView } from '#/consultation/shared/popups';
import { t } from '#/core/text/translate';
import { BannerFrame } from './BannerFrame';
import type { BannerProps } from './chooseBanner';
import { YesOrNo } from './YesOrNo';

/** Either answer leads to the rating. */
export function QVRatingBanner({ consultationInfo, onHide }: BannerProps) {
  const rate = () => {
    onHide();
    showRatingView({ consultation: consultationInfo });
  };
  return (
    <BannerFrame title={t('consultationDetailsRateDoctor')} consultation={consultationInfo}>
      <YesOrNo question={t('rateBannerQuestion')} noLabel={t('notSatisfied')} onAnswer={rate} />
    </BannerFrame>
  );
}
