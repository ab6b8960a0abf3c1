import { showRatingView } from '#/consultation/shared/popups';
import { t } from '#/core/text/translate';
import { BannerFrame } from './BannerFrame';
import type { BannerProps } from './chooseBanner';
import { YesOrNo } from './YesOrNo';

/** Either answer leads to the rating. */
export function QVRatingBanner({ consultationInfo, onHide }: BannerProps) {
  const { consultation_id, medium, info, location, doctorConference, date_added } = consultationInfo;
  const rate = () => {
    onHide();
    showRatingView({
      medium,
      consultationId: consultation_id,
      info,
      doctorInfo: {
        name: location?.name ?? '',
        image: location?.avatar || location?.imageLink || '',
        country: location?.country?.name ?? '',
      },
      duration: doctorConference?.duration ?? 0,
      note: date_added,
    });
  };
  return (
    <BannerFrame title={t('consultationDetailsRateDoctor')} consultation={consultationInfo}>
      <YesOrNo question={t('rateBannerQuestion')} noLabel={t('notSatisfied')} onAnswer={rate} />
    </BannerFrame>
  );
}
