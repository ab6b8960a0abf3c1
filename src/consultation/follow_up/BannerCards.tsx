import { ActivityIndicator, Pressable, View } from 'react-native';

import type { ConsultationPatient } from '#/core/records/consultations';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import type { IconName } from '#/ui/icons/registry';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

type Answers = { isBusy: boolean; onFollowUp: () => void; onDismiss: () => void };

export function ReminderCard({ days, isBusy, onFollowUp, onDismiss }: Answers & { days?: number }) {
  return (
    <>
      <Text style={styles.question}>
        {days ? `${t('followUpAfterDays')} ${daysText(days)}.` : t('followUpCtaDescription')}
      </Text>
      <View style={styles.answers}>
        <Answer icon="ic_tick" label={t('ok_2')} isBusy={isBusy} onPress={onFollowUp} />
        <Answer icon="ic_close" label={t('notNow')} onPress={onDismiss} />
      </View>
    </>
  );
}

type FeelingProps = Answers & { patient?: ConsultationPatient; isMainPhr?: boolean };

export function FeelingCard({ patient, isMainPhr, isBusy, onFollowUp, onDismiss }: FeelingProps) {
  const who = isMainPhr ? 'Main' : 'Other';
  const feel = t(`followUpFeel${who}${patient?.gender === 'male' ? 'Male' : 'Female'}`);
  return (
    <>
      <Text
        style={styles.question}
      >{`${t(`followUpHow${who}`)} ${patient?.name ?? ''}${isRTL() ? '،' : ','} ${feel}`}</Text>
      <View style={styles.answers}>
        <Answer
          icon="ic_primary_face_good"
          label={t(isMainPhr ? 'feelingGood' : 'goodFeeling')}
          onPress={onDismiss}
        />
        <Answer icon="ic_primary_face_bad" label={t('feelingBad')} isBusy={isBusy} onPress={onFollowUp} />
      </View>
    </>
  );
}

export function Thanks() {
  return (
    <View accessibilityLiveRegion="polite" style={styles.thanks}>
      <QVImage source="ic_happy_face" tintColor={themeValue('$primaryColor')} style={{ size: 48 }} />
      <Text style={styles.wish}>{t('wishYouGoodHealth')}</Text>
      <Text style={styles.question}>{t('followUpMsg')}</Text>
    </View>
  );
}

type AnswerProps = { icon: IconName; label: string; isBusy?: boolean; onPress: () => void };

function Answer({ icon, label, isBusy = false, onPress }: AnswerProps) {
  const color = themeValue('$primaryColor');
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={isBusy}
      onPress={() => onPress()}
      style={({ pressed }) => [styles.answer, pressed && styles.pressed]}
    >
      <View style={styles.circle}>
        {isBusy ? (
          <ActivityIndicator aria-label={t('pleaseWait')} color={color} />
        ) : (
          <QVImage source={icon} tintColor={color} style={{ size: 28 }} />
        )}
      </View>
      <Text accessible={false} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  question: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  answers: { flexDirection: 'row', justifyContent: 'center', gap: 24 },
  answer: { minWidth: 80, alignItems: 'center', gap: 4 },
  pressed: { opacity: 0.6 },
  circle: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: '$componentBackground',
  },
  label: { fontSize: '$12n', lineHeight: 22 },
  thanks: { minHeight: 120, alignItems: 'center', justifyContent: 'center', gap: 4 },
  wish: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
