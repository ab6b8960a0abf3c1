/*
 * Runs the card screen from the first digit to the payment. The fields fill the screen's state,
 * the state redraws the picture, and `submit` gives the card to `pay` once the fields are valid
 * and a date is chosen. The expiry is picked in a sheet and not typed, so it has two states: where
 * the wheels stand and what was confirmed. Focus drives the rest: a full number leads on to the
 * holder, and the security code turns the picture.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useShownPrices } from '#/subscriptions/shared/plans/useShownPrices';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { PriceBand } from '../shared/PriceBand';
import { CardField } from './CardField';
import { CardPicture } from './CardPicture';
import { type Brand, brandOf, CARD_NUMBER, type Expiry, inGroups, madaPrefixesOf } from './cardRules';
import { ExpirySheet } from './ExpirySheet';
import { useCardPayment } from './useCardPayment';

/** Sixteen digits and the three blanks between their groups. */
const NUMBER_LENGTH = 19;
const CVV_LENGTH = 3;

/**
 * Looked up by the brand that `brandOf` finds; with no brand the picture has no badge.
 */
const brandIcons = { VISA: 'ic_visa', MASTER: 'ic_master', MADA: 'gate2play_mada' } as const;

/**
 * Without a plan the price band shows the member's own one.
 */
type Params = { plan?: PlanPaymentOption; updatePaymentInfo?: boolean };

/** Takes a card for a plan that belongs to no package, or in place of one that has stopped working. */
export function QVCreditCardPayment({ navigation, route }: ScreenProps<Params>) {
  const { plan, updatePaymentInfo } = route.params ?? {};
  const ownPlan = useAppSelector((state) => state.loggedUser?.subscription?.subscriptionPlan);
  useShownPrices(navigation);
  const numberField = useRef<QVTextFieldHandle>(null);
  const holderField = useRef<QVTextFieldHandle>(null);
  const expiryField = useRef<QVTextFieldHandle>(null);
  const cvvField = useRef<QVTextFieldHandle>(null);

  // Taken once, so the years on the wheels and the check for an expired date rest on the same day
  // however often the screen renders.
  const [today] = useState(() => new Date());
  const [cardNumber, setCardNumber] = useState('');
  const [holder, setHolder] = useState('');
  const [cvv, setCvv] = useState('');
  const [expiry, setExpiry] = useState<Expiry>();
  // Where the wheels stand, kept apart from `expiry`. A sheet closed without Done opens again at
  // the same place, yet the field stays as it was. It starts at January of this year.
  const [selection, setSelection] = useState<Expiry>({ year: String(today.getFullYear()), month: '01' });
  const [cardType, setCardType] = useState<Brand>();
  const [isFlipped, setIsFlipped] = useState(false);
  // While the sheet is open the continue button is gone, and a focus on the holder or the code
  // closes the sheet.
  const [expirePickerVisible, setExpirePickerVisible] = useState(false);
  const { pay, isBusy } = useCardPayment({ plan, navigation, updatePaymentInfo });

  useEffect(() => void trackEvent('Payment Details Presented', { Source: '', Method: 'credit_card' }), []);

  const madaPrefixes = madaPrefixesOf(plan);
  // Year 2031 and month 07 give 2031/07. With no date the text is empty, which the mandatory field
  // can then report.
  const expiryText = expiry ? `${expiry.year}/${expiry.month}` : '';

  // Runs at each focus of the holder and the code, so it must do nothing when the picker is shut.
  const closePicker = () => expirePickerVisible && QVActionSheet.hide();
  const openPicker = () => {
    // Only Done comes here, and this is the one place where `expiry` is set.
    const choose = (chosen: Expiry) => {
      setExpiry(chosen);
      QVActionSheet.hide();
    };
    setExpirePickerVisible(true);
    QVActionSheet.show({
      customView: <ExpirySheet today={today} selection={selection} onTurn={setSelection} onDone={choose} />,
      disableScroll: true,
      // The flag is lowered here and nowhere else: neither `choose` nor `closePicker` does it, so
      // the continue button returns only through this callback.
      callBackAction() {
        setExpirePickerVisible(false);
        expiryField.current?.blur();
      },
    });
  };

  const submit = () => {
    // All four fields are validated before the results are judged, so each can show its own fault.
    // Calling `validate` inside `every` would stop at the first one that fails.
    const checks = [holderField, numberField, cvvField, expiryField].map((field) =>
      field.current?.validate(),
    );
    // The date is tested as well because `expiry` may be undefined, and its year and month are
    // spread into the card.
    if (expiry && checks.every(Boolean)) pay({ cardNumber, holder, cvv, ...expiry });
  };

  return (
    <View style={styles.screen}>
      <KeyboardScrollView>
        <View style={styles.content}>
          {/* The member's own plan is charged again, and a free trial is not given twice. */}
          <PriceBand plan={plan ?? { ...ownPlan, promotion: undefined }} />
          <CardPicture
            number={inGroups(cardNumber)}
            holder={holder}
            expiry={expiryText}
            cvv={cvv}
            icon={cardType && brandIcons[cardType]}
            isFlipped={isFlipped}
          />
          <View>
            <CardField
              ref={numberField}
              testID="card_number"
              placeholder={t('creditCardCardNumber')}
              autoFocus
              autoComplete="cc-number"
              maxLength={NUMBER_LENGTH}
              mandatory
              regex={[{ regex: CARD_NUMBER, msg: t('creditCardWrongInfo') }]}
              formatText={inGroups}
              onChangeText={(text) => {
                setCardNumber(text);
                // The plan's mada prefixes go in too, so that a mada card can be told from the
                // other brands; the note below relies on the same result.
                setCardType((last) => brandOf(text, last, madaPrefixes));
                // The text is already in groups here, so 4242 4242 4242 4242 reaches 19 and moves
                // the focus on.
                if (text.length === NUMBER_LENGTH) holderField.current?.focus();
              }}
            />
            <CardField
              ref={holderField}
              testID="card_holder"
              placeholder={t('creditCardHolderName')}
              keyboardType="default"
              autoComplete="cc-name"
              maxLength={20}
              mandatory
              onFocus={closePicker}
              onChangeText={(text) => setHolder(text)}
            />
            <View style={styles.row}>
              <View style={styles.expiry}>
                <CardField
                  ref={expiryField}
                  testID="card_expiry"
                  placeholder={t('creditCardExpDate')}
                  editable={false}
                  mandatory
                  value={expiryText}
                  onPress={openPicker}
                />
              </View>
              <View style={styles.cvv}>
                <CardField
                  ref={cvvField}
                  testID="card_cvv"
                  placeholder={t('creditCardCVV')}
                  maxLength={CVV_LENGTH}
                  mandatory
                  onFocus={() => {
                    // The code is printed on the back, so the picture shows that side as long as
                    // this field has the focus.
                    setIsFlipped(true);
                    closePicker();
                  }}
                  onBlur={() => setIsFlipped(false)}
                  onChangeText={(text) => {
                    setCvv(text);
                    // Nothing is left to type after the third digit, and the keyboard makes way
                    // for the button.
                    if (text.length === CVV_LENGTH) Keyboard.dismiss();
                  }}
                />
              </View>
            </View>
          </View>
          {madaPrefixes && cardType && cardType !== 'MADA' && (
            <Text style={styles.note}>{t('unsubscribeLbl')}</Text>
          )}
          {!expirePickerVisible && <QVButton testID="card_continue" label={t('continue')} onPress={submit} />}
        </View>
      </KeyboardScrollView>
      <QVLoader visible={isBusy} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  content: { gap: 16, padding: 20, paddingBottom: 40 },
  row: { flexDirection: 'row', gap: 16 },
  expiry: { flex: 2 },
  cvv: { flex: 1 },
  note: { color: '$gray3', fontSize: '$12n', lineHeight: 22, textAlign: 'center' },
});
