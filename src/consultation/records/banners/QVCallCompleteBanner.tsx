import { useState } from 'react';
import { showConsultationNotComplete } from '#/consultation/popups/QVActionSheetConsultationNotComplete';
import { recordStyles } from '#/consultation/records/recordStyles';
import { missedTitle, wasMissed } from '#/consultation/shared/consultationRecord';
import { selectTab } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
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
export function QVCallCompleteBanner({ consultationInfo, onHide }: BannerProps) {
  const [hasDeclined, setHasDeclined] = useState(false);
  useAfter(THANKS_SHOWN, onHide, hasDeclined);

  const answer = (isYes: boolean) => {
    // Who would rather ask later finds the card there again.
    if (isYes) showConsultationNotComplete(consultationInfo);
    else {
      setHasDeclined(true);
      hideBanner(consultationInfo.consultation_id, 'Call Completion');
    }
  };

  const title = wasMissed(consultationInfo) ? missedTitle(consultationInfo) : 'consultationNotCompleted';
  return (
    <BannerFrame title={t(title)} consultation={consultationInfo}>
      {hasDeclined ? (
        <Thanks />
      ) : (
        <YesOrNo question={t('callCompleteBannerQuestion')} noLabel={t('no')} onAnswer={answer} />
      )}
    </BannerFrame>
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
