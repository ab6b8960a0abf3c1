import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { Text } from '#/ui/text/Text';

const AGREEMENT_PAGE = 61;

type Props = { isAgreed: boolean; onChangeVal: (isAgreed: boolean) => void };

export function CheckAgreement({ isAgreed, onChangeVal }: Props) {
  const change = (checked: boolean) => {
    trackEvent('Consultation Consent Form', { checked: checked ? 'Yes' : 'No' });
    onChangeVal(checked);
  };
  return (
    <View style={styles.row}>
      <QVCheckBox
        testID="consultationConsent"
        accessibilityLabel={t('consultationConsentDisclaimer')}
        checked={isAgreed}
        valueChanged={change}
      />
      <View style={styles.texts}>
        <Text accessible={false} style={styles.sentence}>
          {t('consultationConsentDisclaimer')}
        </Text>
        <Pressable
          accessibilityRole="link"
          onPress={() => navigate('QVTermsAndConditions', { subCategoryId: AGREEMENT_PAGE })}
          style={styles.link}
        >
          <Text style={styles.linkText}>{t('consultationConsentCta')}</Text>
        </Pressable>
      </View>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  texts: { flex: 1, alignItems: 'flex-start', paddingTop: 11 },
  sentence: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  link: { minHeight: 44, justifyContent: 'center', marginTop: -8 },
  linkText: {
    color: '$primaryColor',
    fontFamily: '$fontBoldNew',
    fontSize: '$12n',
    textDecorationLine: 'underline',
  },
});
