/*
 * Shows the consent checkbox with a link to the agreement below it. The component holds no state
 * of its own: a change is tracked as "Yes" or "No" and then handed to the owner, which keeps the
 * value.
 */
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { Text } from '#/ui/text/Text';

/**
 * The `subCategoryId` with which the link opens the terms screen.
 */
const AGREEMENT_PAGE = 61;

type Props = { isAgreed: boolean; onChangeVal: (isAgreed: boolean) => void };

/**
 * The link is a pressable beside the checkbox, not inside its label, so opening the terms doesn't
 * change the consent.
 */
export function CheckAgreement({ isAgreed, onChangeVal }: Props) {
  const change = (checked: boolean) => {
    trackEvent('Consultation Consent Form', { checked: checked ? 'Yes' : 'No' });
    onChangeVal(checked);
  };
  return (
    <View>
      <QVCheckBox
        testID="consultationConsent"
        label={t('consultationConsentDisclaimer')}
        checked={isAgreed}
        valueChanged={change}
        labelStyle={styles.sentence}
      />
      <Pressable
        accessibilityRole="link"
        onPress={() => navigate('QVTermsAndConditions', { subCategoryId: AGREEMENT_PAGE })}
        style={styles.link}
      >
        <Text style={styles.linkText}>{t('consultationConsentCta')}</Text>
      </Pressable>
    </View>
  );
}

const styles = createStyles({
  sentence: { color: '$gray2', fontFamily: '$fontRegularNew', fontSize: '$12n', lineHeight: 22 },
  // Under the words, beside the box.
  link: { minHeight: 44, alignSelf: 'flex-start', justifyContent: 'center', marginTop: -8, marginStart: 34 },
  linkText: {
    color: '$primaryColor',
    fontFamily: '$fontBoldNew',
    fontSize: '$12n',
    textDecorationLine: 'underline',
  },
});
