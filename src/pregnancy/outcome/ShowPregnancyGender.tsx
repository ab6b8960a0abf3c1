import { View } from 'react-native';
import { setPregnancyGender } from '#/core/endpoints';
import type { BabyGender } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRecent } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

const LAST_SHOWN = 'timeOfPregnancyGender';
const QUIET_MS = 7 * 24 * 60 * 60 * 1000;

const genders = [
  { gender: 'male', icon: 'ic_boy_flat', color: '$boyBlue' },
  { gender: 'female', icon: 'ic_girl_flat', color: '$girlPink' },
] as const;

/** Asks whether the baby's gender is known. Answered or not, the question then rests for a week. */
export async function ShowPregnancyGender(id: number): Promise<void> {
  if (isRecent(await keyValue.get(LAST_SHOWN), QUIET_MS)) return;
  const answer = (baby_gender: BabyGender) => {
    QVActionSheet.hide();
    setPregnancyGender({ id, baby_gender });
  };
  QVActionSheet.show({ customView: <GenderQuestion onAnswer={answer} /> });
  await keyValue.set(LAST_SHOWN, String(Date.now()));
}

/** For another pregnancy the question may come at once. */
export function allowGenderQuestion(): void {
  keyValue.remove(LAST_SHOWN);
}

function GenderQuestion({ onAnswer }: { onAnswer: (gender: BabyGender) => void }) {
  return (
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('selectPregnancyGenderTitle')}
      </Text>
      <Text style={styles.text}>{t('selectPregnancyGenderDesc')}</Text>
      <View style={styles.row}>
        {genders.map(({ gender, icon, color }) => (
          <Pressable
            key={gender}
            onPress={() => onAnswer(gender)}
            style={({ pressed }) => [
              styles.tile,
              { backgroundColor: themeValue(color) },
              pressed && styles.pressed,
            ]}
          >
            <QVImage source={icon} tintColor="white" style={styles.icon} />
            <Text style={styles.label}>{t(gender)}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  sheet: { gap: 8, padding: 16, paddingBottom: 24 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  row: { flexDirection: 'row', gap: 12, marginTop: 8 },
  tile: { flex: 1, alignItems: 'center', gap: 8, padding: 20, borderRadius: 16 },
  pressed: { opacity: 0.7 },
  icon: { width: 56, height: 56 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$16n' },
});
