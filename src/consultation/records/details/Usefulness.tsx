import { View } from 'react-native';
import { Section } from '#/consultation/records/pieces';
import { recordStyles } from '#/consultation/records/recordStyles';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const answers = [
  { value: 1, label: 'yesUseful', icon: 'ic_happy_face_reskin' },
  { value: 0, label: 'notUseful', icon: 'ic_sad_face' },
] as const;

export function Usefulness({ score, onRate }: { score: number; onRate: (score: number) => void }) {
  return (
    <Section title={t('isRecommendationUseful')}>
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel={t('isRecommendationUseful')}
        style={recordStyles.row}
      >
        {answers.map(({ value, label, icon }) => (
          <Pressable
            key={value}
            accessibilityRole="radio"
            aria-checked={value === score}
            onPress={() => onRate(value)}
            style={[styles.answer, value === score && styles.chosen]}
          >
            <QVImage
              source={icon}
              tintColor={value === score ? 'white' : themeValue('$primaryColor2')}
              style={recordStyles.icon}
            />
            <Text style={[styles.label, value === score && styles.chosenLabel]}>{t(label)}</Text>
          </Pressable>
        ))}
      </View>
    </Section>
  );
}

const styles = createStyles({
  answer: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 8,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray5',
  },
  chosen: { borderColor: '$primaryColor', backgroundColor: '$primaryColor' },
  label: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$13n' },
  chosenLabel: { color: 'white' },
});
