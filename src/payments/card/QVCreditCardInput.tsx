import { type Ref, useImperativeHandle, useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { QVTextField } from '#/ui/fields/QVTextField';
import { Text } from '#/ui/Text';
import { CardField } from './CardField';
import { type Brand, brandOf, type CardData, isFilledIn } from './cardRules';

export type QVCreditCardInputHandle = {
  /** Nothing when something is missing, which the fields then say. */
  getData(): CardData | undefined;
};

export function QVCreditCardInput({ ref }: { ref: Ref<QVCreditCardInputHandle> }) {
  const [card, setCard] = useState<CardData>({ cardNumber: '', month: '', year: '', cvv: '' });
  const [brand, setBrand] = useState<Brand>();
  const [isWrong, setIsWrong] = useState(false);
  const take = (name: keyof CardData) => (text: string) => setCard((last) => ({ ...last, [name]: text }));

  useImperativeHandle(ref, () => ({
    getData() {
      setIsWrong(!isFilledIn(card));
      return isFilledIn(card) ? card : undefined;
    },
  }));

  const brandIcon = brand && (brand === 'VISA' ? 'ic_newS_visa' : 'ic_newS_MasterCard');
  return (
    <View>
      <Text style={QVTextField.style.placeholder}>{t('cardNumber')}</Text>
      <CardField
        testID="CreditCardInput_cardPimber"
        upperPlaceHolder={t('cardNumber')}
        removePlaceHolder
        placeholder={t('cardNumber')}
        maxLength={16}
        autoComplete="cc-number"
        brandIcon={brandIcon ?? 'ic_newS_credit_card'}
        onChangeText={(text) => {
          take('cardNumber')(text);
          setBrand((last) => brandOf(text, last));
        }}
      />
      <View style={styles.row}>
        <View style={styles.expiry}>
          <Text style={QVTextField.style.placeholder}>{t('dateOnCard')}</Text>
          {/* As it is printed on a card, in both languages. */}
          <View style={[styles.date, { flexDirection: isRTL() ? 'row-reverse' : 'row' }]}>
            <ShortField
              placeholder="MM"
              caption={t('monthly-single')}
              maxLength={2}
              onChange={take('month')}
            />
            <Text accessible={false} style={styles.slash}>
              /
            </Text>
            <ShortField placeholder="YY" caption={t('year')} maxLength={2} onChange={take('year')} />
          </View>
        </View>
        <View style={styles.cvv}>
          <Text style={QVTextField.style.placeholder}>{t('cvvCodeVerification')}</Text>
          <View style={styles.date}>
            <ShortField
              placeholder="CVV"
              caption={t('cvvCodeVerification')}
              maxLength={3}
              onChange={take('cvv')}
            />
          </View>
        </View>
      </View>
      {isWrong && (
        <Text accessibilityRole="alert" style={QVTextField.style.errorLbl}>
          {t('validationValues')}
        </Text>
      )}
    </View>
  );
}

type ShortProps = {
  placeholder: string;
  caption: string;
  maxLength: number;
  onChange: (text: string) => void;
};

function ShortField({ placeholder, caption, maxLength, onChange }: ShortProps) {
  return (
    <View style={styles.short}>
      <CardField
        testID={`CreditCardInput_${placeholder}`}
        upperPlaceHolder={caption}
        removePlaceHolder
        placeholder={placeholder}
        maxLength={maxLength}
        textStyle={styles.centred}
        onChangeText={(text) => onChange(text)}
      />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 16 },
  expiry: { flex: 3 },
  cvv: { flex: 2 },
  date: { flexDirection: 'row', gap: 8 },
  short: { flex: 1 },
  centred: { textAlign: 'center' },
  slash: { color: '$gray4', fontSize: '$18n', lineHeight: 52 },
});
