/*
 * Shows a card that leads to one health calculator. The topic's id goes through `calculatorFor`,
 * which picks a key of `CALCULATORS`, and that entry gives the texts, the icon, the route and the
 * colours. Where two calculators fit, a random draw from the first render decides. Pressing the
 * button reports the key to the analytics and then navigates.
 */
import { useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

const GENERAL_MEDICINE = 86;
const PREGNANCY = 17;

/**
 * These are theme names, not colours. The component resolves them with `themeValue` while
 * rendering.
 */
const PINK = { foreground: '$red1', background: '$lightPink' } as const;
const BLUE = { foreground: '$blue6', background: '$blue5' } as const;

/**
 * The keys are also what the analytics receive as `calculator`, so renaming one changes the
 * reported data.
 */
const CALCULATORS = {
  pregnancy: {
    title: 'pregnancyCalculator',
    subtitle: 'pregnancyCalculatorSubTitleCal',
    icon: 'ic_pregnancy_calculator',
    route: 'QVPregnancyDueDateTool',
    ...PINK,
  },
  ovulation: {
    title: 'Ovulationcalculator',
    subtitle: 'OvulationcalculatorSubTitleCal',
    icon: 'ic_sperm',
    route: 'QVOvulationCalculator',
    ...PINK,
  },
  bmi: {
    title: 'BmiCalculator',
    subtitle: 'BmiCalculatorSubTitleCal',
    icon: 'ic_bmi_calculator',
    route: 'QVBmiCalculator',
    ...BLUE,
  },
  'calorie intake': {
    title: 'calorieIntakeTitle',
    subtitle: 'calorieIntakeCalSubTitleCal',
    icon: 'ic_calorie_intake',
    route: 'QVCalorieIntake',
    ...BLUE,
  },
  water: {
    title: 'waterCalculatorTitle',
    subtitle: 'waterCalculatorSubTitleCal',
    icon: 'ic_double_water',
    route: 'QVWaterCalculator',
    ...BLUE,
  },
} as const;

/**
 * Topic 86 gives 'water' whatever the draw was. Topic 17 gives 'pregnancy' or 'ovulation', and any
 * other value, NaN included, ends at the last pair.
 */
function calculatorFor(category: number, isFirstOfTwo: boolean): keyof typeof CALCULATORS {
  if (category === GENERAL_MEDICINE) return 'water';
  if (category === PREGNANCY) return isFirstOfTwo ? 'pregnancy' : 'ovulation';
  return isFirstOfTwo ? 'bmi' : 'calorie intake';
}

type Props = {
  /** The id of the page's topic. */
  category?: number | string;
  /** For the analytics. */
  source: string;
  style?: StyleProp<ViewStyle>;
};

/** Offers a calculator that fits the page's topic. Of two, the lot decides. */
export function QVCalculatorBanner({ category, source, style }: Props) {
  // Drawn in the state's initialiser, so it holds while the component is mounted. A draw in the
  // render body could swap the calculator whenever the parent renders again.
  const [isFirstOfTwo] = useState(() => Math.random() < 0.5);
  // An id may come as text: '17' becomes 17 and matches the constant. A missing one becomes NaN,
  // which equals no topic.
  const id = calculatorFor(Number(category), isFirstOfTwo);
  const { title, subtitle, icon, route, foreground, background } = CALCULATORS[id];
  const filled = { backgroundColor: themeValue(foreground) };

  const open = () => {
    trackEvent('Inread Calculator Clicked', { source, calculator: id });
    navigate(route);
  };

  return (
    <View
      testID="calculator_banner"
      style={[styles.card, { backgroundColor: themeValue(background) }, style]}
    >
      <View style={[styles.row, !isRTL() && styles.turned]}>
        <View style={[styles.square, filled]}>
          <QVImage source={icon} tintColor="white" />
        </View>
        <View style={styles.words}>
          <Text style={styles.title}>{t(title)}</Text>
          <Text style={styles.subtitle}>{t(subtitle)}</Text>
        </View>
      </View>
      <QVButton oldStyle removeShadow label={t('calculateNow')} onPress={open} containerStyle={filled} />
    </View>
  );
}

/**
 * `row` follows the layout's direction, and `turned` reverses it for languages that are not
 * written from right to left. In a left-to-right layout this puts the icon on the right.
 */
const styles = createStyles({
  card: { gap: 16, marginVertical: 12, padding: 16, borderRadius: 16 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  turned: { flexDirection: 'row-reverse' },
  square: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  words: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26, textAlign: '$forceRightAlign' },
  subtitle: { color: '$gray2', fontSize: '$11n', lineHeight: 22, textAlign: '$forceRightAlign' },
});
