/*
 * Collects a card's number, month, year and security code, and hands them over only on request.
 * What is typed gathers in one `card` state; the parent calls `getData` through the ref and gets
 * either that card or nothing, in which case an alert shows below the fields. The brand is kept
 * beside it for the icon alone and is not part of the data.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { RowFromLeft } from '#/ui/frame/RowFromLeft';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { CardField } from './CardField';
import { type Brand, brandOf, type CardData, isFilledIn, withoutBlanks } from './cardRules';

/**
 * Sixteen digits and three blanks, so a number pasted in groups of four still fits before its
 * blanks are taken out.
 */
const LONGEST_WITH_BLANKS = 19;

export type QVCreditCardInputHandle = {
  /** Nothing when something is missing, which a line below the fields then says. */
  getData(): CardData | undefined;
  focus(): void;
};

export function QVCreditCardInput({ ref }: { ref: Ref<QVCreditCardInputHandle> }) {
  const [card, setCard] = useState<CardData>({ cardNumber: '', month: '', year: '', cvv: '' });
  const [brand, setBrand] = useState<Brand>();
  // Changes only in `getData`, so the alert stays while the member corrects the card and goes at
  // the next request that succeeds.
  const [isWrong, setIsWrong] = useState(false);
  const numberField = useRef<QVTextFieldHandle>(null);
  // Makes a handler for one field. It builds on the last state, so two changes in a row do not
  // overwrite each other.
  const take = (name: keyof CardData) => (text: string) => setCard((last) => ({ ...last, [name]: text }));

  // Without a dependency list the handle is made anew after each render, so `getData` sees the
  // card as last typed. It sets state, so call it from an event and not while rendering.
  useImperativeHandle(ref, () => ({
    getData() {
      setIsWrong(!isFilledIn(card));
      return isFilledIn(card) ? card : undefined;
    },
    focus: () => numberField.current?.focus(),
  }));

  // Stays undefined until a brand is known, and the field then falls back to the plain card icon.
  const brandIcon = brand && (brand === 'VISA' ? 'ic_newS_visa' : 'ic_newS_MasterCard');
  return (
    <View>
      <Text accessible={false} style={QVTextField.style.placeholder}>
        {t('cardNumber')}
      </Text>
      <CardField
        ref={numberField}
        testID="CreditCardInput_cardPimber"
        upperPlaceHolder={t('cardNumber')}
        removePlaceHolder
        placeholder={t('cardNumber')}
        maxLength={LONGEST_WITH_BLANKS}
        formatText={withoutBlanks}
        autoComplete="cc-number"
        brandIcon={brandIcon ?? 'ic_newS_credit_card'}
        onChangeText={(text) => {
          take('cardNumber')(withoutBlanks(text));
          setBrand((last) => brandOf(text, last));
        }}
      />
      {/* In a row of their own: a caption of two lines would push its fields below the others. */}
      <View style={styles.captions}>
        <Text style={[QVTextField.style.placeholder, styles.expiry]}>{t('dateOnCard')}</Text>
        <Text accessible={false} style={[QVTextField.style.placeholder, styles.cvv]}>
          {t('cvvCodeVerification')}
        </Text>
      </View>
      <View style={styles.row}>
        <RowFromLeft style={[styles.date, styles.expiry]}>
          <ShortField placeholder="MM" caption={t('monthly-single')} maxLength={2} onChange={take('month')} />
          <Text accessible={false} style={styles.slash}>
            /
          </Text>
          <ShortField
            placeholder="YY"
            caption={t('year')}
            // Of "2029" two digits would be left that say 2020.
            maxLength={4}
            onChange={take('year')}
          />
        </RowFromLeft>
        <View style={[styles.date, styles.cvv]}>
          <ShortField
            placeholder="CVV"
            caption={t('cvvCodeVerification')}
            maxLength={3}
            onChange={take('cvv')}
          />
        </View>
      </View>
      {isWrong && (
        <AnnouncedText accessibilityRole="alert" style={QVTextField.style.errorLbl}>
          {t('validationValues')}
        </AnnouncedText>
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

/**
 * One narrow field of the lower row. Its placeholder also ends its test id, so MM gives
 * CreditCardInput_MM.
 */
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

/**
 * `expiry` and `cvv` divide both the row of captions and the row of fields three to two, with the
 * same gap. Change them together, or a caption no longer stands above its field.
 */
const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  captions: { flexDirection: 'row', alignItems: 'flex-end', gap: 16 },
  expiry: { flex: 3 },
  cvv: { flex: 2 },
  date: { flexDirection: 'row', gap: 4 },
  short: { flex: 1 },
  centred: { textAlign: 'center' },
  slash: { color: '$gray4', fontSize: '$18n', lineHeight: 52 },
});
