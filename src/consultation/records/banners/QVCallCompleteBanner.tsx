import { useState } from 'react';
import { showConsultationNotComplete } from '#/consultation/popups/QVActionSheetConsultationNotComplete';
import { recordStyles } from '#/consultation/records/recordStyles';
import { trackEvent } from '#/core/analytics';
import { selectTab } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { BannerFrame } from './BannerFrame';
import type { BannerProps } from './chooseBanner';
import { hideBanner } from './hideBanner';
import { YesOrNo } from './YesOrNo';

const THANKS_SHOWN = 10_000;

/** Asks whether a consultation that broke off is still wanted. */
export function QVCallCompleteBanner({ consultationInfo, isMainPhr, onHide }: BannerProps) {
  const [hasDeclined, setHasDeclined] = useState(false);
  useAfter(THANKS_SHOWN, onHide, hasDeclined);

  const answer = (isYes: boolean) => {
    if (isYes) {
      offerRepeat(consultationInfo, isMainPhr);
      onHide();
    } else {
      setHasDeclined(true);
      hideBanner(consultationInfo.consultation_id, 'Call Completion');
    }
  };

  return (
    <BannerFrame title={t('consultationNotCompleted')} consultation={consultationInfo}>
      {hasDeclined ? (
        <Thanks />
      ) : (
        <YesOrNo question={t('callCompleteBannerQuestion')} noLabel={t('no')} onAnswer={answer} />
      )}
    </BannerFrame>
  );
}

function offerRepeat(consInfo: Consultation, isMainPhr: boolean): void {
  trackEvent('Consultation Repeat Presented', { Platform: device.os });
  showConsultationNotComplete(
    consInfo,
    isMainPhr ? t('MakeConsultationAgain') : t('MakeConsultationAgainFor', consInfo.info?.patient?.name),
  );
}

function Thanks() {
  return (
    <Pressable onPress={() => selectTab('QVMenuTab')} style={styles.thanks}>
      <QVImage source="ic_face_happy" tintColor={themeValue('$primaryColor')} style={styles.face} />
      <Text style={recordStyles.title}>{t('thanksForConfirm')}</Text>
      <Text style={[recordStyles.text, recordStyles.centred]}>
        {t('reviewYourConsultations')} <Text style={recordStyles.link}>{t('yourProfile')}</Text>
      </Text>
    </Pressable>
  );
}

const styles = createStyles({ thanks: { alignItems: 'center', gap: 4 }, face: { width: 40, height: 40 } });
