/*
 * Shows a body mass index as a card, with its details in an action sheet. The card and the sheet
 * both get the unrounded result and each derive the class from it with `bmiClass`. From the sheet
 * the member can go on to a doctor or back to the calculator.
 */
import { View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { BMIProgressBar } from '#/home/shared/BMIProgressBar';
import { BMIColors, BMIKeyTitle, BMINoteText, bmiClass } from '#/home/shared/bmi';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { smallButton } from './subscribeOffer';

type Props = {
  /** With its decimal, which decides the class. Only the whole number shows. */
  result: number;
};

/**
 * The number is cut, not rounded: 24.9 shows as 24, while `bmiClass` still gets 24.9. Rounding
 * would show 25, which could seem to contradict the class named below it. Passing the cut number
 * to the sheet would lose the decimal there too.
 */
export function BMI({ result }: Props) {
  return (
    <View style={look.section}>
      <View>
        <SectionTitle>{t('BMIPopupCallTitle')}</SectionTitle>
        <Text style={look.note}>{t('InfoYouEnteredBefore')}</Text>
      </View>
      <View style={[look.card, look.row]}>
        <QVImage source="bmi_icon" tintColor={themeValue('$primaryColor')} style={{ size: 64 }} />
        <View style={look.grow}>
          <Text testID="bmi_value" style={styles.large}>
            {Math.trunc(result)}
          </Text>
          <Text testID="bmi_class" style={look.note}>
            {BMIKeyTitle()[bmiClass(result)]}
          </Text>
        </View>
        <QVButton
          secondary
          label={t('details')}
          onPress={() => QVActionSheet.show({ customView: <BMIPopupResult result={result} /> })}
          containerStyle={smallButton.box}
          labelStyle={smallButton.label}
        />
      </View>
    </View>
  );
}

/**
 * Drawn inside `QVActionSheet` and not as a screen of its own, so its close button hides the sheet
 * instead of navigating back.
 */
function BMIPopupResult({ result }: Props) {
  // One index picks both the title and the note, so `BMIKeyTitle()` and `BMINoteText()` must keep
  // their classes in the same order.
  const place = bmiClass(result);
  // The sheet is hidden first, so that it is not left standing over the calculator.
  const calculateAgain = () => {
    QVActionSheet.hide();
    navigate('QVBmiCalculator');
  };
  return (
    <View style={styles.sheet}>
      <View style={styles.header}>
        <Text accessibilityRole="header" style={[look.name, look.grow, look.centred]}>
          {t('BMIPopupCallTitle')}
        </Text>
        <IconButton icon="ic_close" label={t('close')} onPress={() => QVActionSheet.hide()} />
      </View>
      <Text style={[styles.large, look.centred]}>{BMIKeyTitle()[place]}</Text>
      <BMIProgressBar result={result} titles={BMIKeyTitle()} colors={BMIColors()} />
      <Text style={styles.sentence}>{BMINoteText()[place]}</Text>
      <Text style={[look.note, look.centred]}>{t('BMIPopupCallDoctor')}</Text>
      <QVButton label={t('overviewBtnChat')} onPress={showConsultationMediums} />
      <QVButton
        secondary
        icon="ic_reload"
        iconTintColor={themeValue('$primaryColor')}
        iconStyle={{ size: 20 }}
        label={t('waterCalcCtaTryAgain')}
        onPress={calculateAgain}
      />
    </View>
  );
}

/**
 * In `header`, the start padding of 32 weighs against the close button at the other end, so the
 * centred title is not pushed aside. The end margin of -12 lets the button reach into the sheet's
 * padding of 20, which leaves 8 to the edge. Start and end follow the language direction.
 */
const styles = createStyles({
  large: { fontFamily: '$fontBoldNew', fontSize: '$26n', lineHeight: 38 },
  sheet: { gap: 12, paddingHorizontal: 20, paddingBottom: 20 },
  header: { flexDirection: 'row', alignItems: 'center', marginEnd: -12, paddingStart: 32 },
  sentence: { fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
});
