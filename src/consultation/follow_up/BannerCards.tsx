import { View } from 'react-native';

import { BannerQuestion, RoundButton } from '#/consultation/records/banners/BannerQuestion';
import type { Consultation, ConsultationPatient } from '#/core/records/consultations';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';
import { advisedDays } from './advice';

type Answers = { isBusy: boolean; onFollowUp: () => void; onDismiss: () => void };

type ReminderProps = Answers & { advisedIn: Consultation };

export function ReminderCard({ advisedIn, isBusy, onFollowUp, onDismiss }: ReminderProps) {
  const days = advisedDays(advisedIn);
  const advice = days ? `${t('followUpAfterDays')} ${daysText(days)}.` : t('followUpCtaDescription');
  return (
    <BannerQuestion text={advice}>
      <RoundButton icon="ic_tick" label={t('ok_2')} isBusy={isBusy} onPress={onFollowUp} />
      <RoundButton icon="ic_close" label={t('notNow')} onPress={onDismiss} />
    </BannerQuestion>
  );
}

type FeelingProps = Answers & { patient?: ConsultationPatient; isMainPhr?: boolean };

export function FeelingCard({ patient, isMainPhr, isBusy, onFollowUp, onDismiss }: FeelingProps) {
  const who = isMainPhr ? 'Main' : 'Other';
  const feel = t(`followUpFeel${who}${patient?.gender === 'male' ? 'Male' : 'Female'}`);
  return (
    <BannerQuestion text={`${t(`followUpHow${who}`)} ${patient?.name ?? ''}${isRTL() ? '،' : ','} ${feel}`}>
      <RoundButton
        icon="ic_primary_face_good"
        label={t(isMainPhr ? 'feelingGood' : 'goodFeeling')}
        onPress={onDismiss}
      />
      <RoundButton icon="ic_primary_face_bad" label={t('feelingBad')} isBusy={isBusy} onPress={onFollowUp} />
    </BannerQuestion>
  );
}

export function Thanks() {
  return (
    <View style={styles.thanks}>
      <QVImage source="ic_happy_face" tintColor={themeValue('$primaryColor')} style={{ size: 48 }} />
      <AnnouncedText style={styles.wish}>{t('wishYouGoodHealth')}</AnnouncedText>
      <AnnouncedText style={styles.question}>{t('followUpMsg')}</AnnouncedText>
    </View>
  );
}

const styles = createStyles({
  question: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  thanks: { minHeight: 120, alignItems: 'center', justifyContent: 'center', gap: 4 },
  wish: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
