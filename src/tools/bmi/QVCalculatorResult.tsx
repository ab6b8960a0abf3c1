/*
 * Shows a calculated index and, for an adult who is not expecting, what it means. The index
 * arrives in the route's parameters; `bmiClass` turns it into a place that picks the title, colour
 * and note, so those lists must keep the same order. `hasClass` governs the coloured number, the
 * bar, the note and the link to articles, while the plain number and the button for a consultation
 * are there for everyone.
 */
import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { BMIProgressBar } from '#/home/shared/BMIProgressBar';
import { BMIColors, BMIKeyTitle, BMINoteText, bmiClass } from '#/home/shared/bmi';
import { useIsExpecting } from '#/pregnancy/shared/usePregnancy';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { look, ToolPage } from '../ToolPage';
import { isOfAdult, withOneDecimal } from './bodyMassIndex';

/**
 * `result` is the unrounded index. The weight in kg and the height in cm come along only to tell
 * whether they are an adult's.
 */
type Params = { result: number; weight: number; height: number };

/** A body mass index with its class, which goes by the unrounded number. */
export function QVCalculatorResult({ navigation, route }: ScreenProps<Params>) {
  const { result, height, weight } = route.params;
  // Worked out in every case, but the title and colour reach the screen only behind `hasClass`.
  const place = bmiClass(result);
  const title = BMIKeyTitle()[place];
  const color = BMIColors()[place];
  // Called on a line of its own: behind the `&&` below it would be skipped for a child's measures,
  // and a hook has to run on every render.
  const isExpecting = useIsExpecting();
  // For 110 cm and 28 kg the page shows a bare 23.1, without a class.
  const hasClass = isOfAdult(height, weight) && !isExpecting;

  const consult = () => {
    trackEvent('BMI Consult Dr Clicked');
    showConsultationMediums();
  };
  // Searches with the very title on show, such as "Overweight". Its button is drawn only with a
  // class, so the keyword fits what the reader sees.
  const read = () => {
    trackEvent('BMI Readmore Clicked');
    navigation.navigate('QVContentArticleVideo', { tabIndex: 0, keyword: title });
  };

  // Rounding is for display alone: 18.52 reads 18.5 but keeps the class of 18.52.
  return (
    <ToolPage>
      <View style={look.card}>
        <View>
          <Text
            testID="calculator_results_explain"
            accessibilityRole="header"
            style={[look.text, look.centred]}
          >
            {t('calculatorResultsExplain')}
          </Text>
          <Text testID="calculator_value" style={[styles.value, hasClass && { color }]}>
            {withOneDecimal(result)}
          </Text>
          {hasClass && (
            <Text testID="wieght_type" style={[look.heading, look.centred]}>
              {title}
            </Text>
          )}
        </View>
        {hasClass && <BMIProgressBar result={result} titles={BMIKeyTitle()} colors={BMIColors()} />}
      </View>
      <View style={look.card}>
        {hasClass && (
          <>
            <View style={look.row}>
              <View style={[styles.square, { backgroundColor: color }]} />
              <Text testID="wieght_type_title" style={[look.title, look.grow]}>
                {title}
              </Text>
            </View>
            <Text testID="wieght_type_body" style={look.text}>
              {BMINoteText()[place]}
            </Text>
          </>
        )}
        <QVButton label={t('overviewBtnChat')} onPress={consult} />
        {hasClass && <QVButton secondary label={t('similarArticleTitle')} onPress={read} />}
      </View>
    </ToolPage>
  );
}

const styles = createStyles({
  value: { fontFamily: '$fontBoldNew', fontSize: 52, lineHeight: 68, textAlign: 'center' },
  square: { width: 14, height: 14, borderRadius: 4 },
});
