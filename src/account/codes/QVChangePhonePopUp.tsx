/*
 * Asks for a new phone number in the action sheet and gives it to the caller once the field
 * accepts it. The exported function owns the opening and closing of the sheet, while the component
 * inside reads the number from the field through its ref. Cancelling closes the sheet without
 * calling onConfirm.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

type Props = {
  /** The number that is changed. The new one starts on its country. */
  phone?: string | null;
  /** Gets the whole number. */
  onConfirm: (number: string) => void;
};

/** Opens the sheet, and closes it with the confirmed number. */
export function showChangePhonePopUp({ phone, onConfirm }: Props): void {
  // Closes a sheet that may still be open before the new one is shown.
  QVActionSheet.hide();
  const confirm = (number: string) => {
    // The sheet goes first, so that a callback which opens another sheet doesn't have it closed
    // again.
    QVActionSheet.hide();
    onConfirm(number);
  };
  QVActionSheet.show({ customView: <QVChangePhonePopUp phone={phone} onConfirm={confirm} /> });
}

/** Asks for another number to send the code to. */
function QVChangePhonePopUp({ phone, onConfirm }: Props) {
  // The typed number lives in the field, not in state here, and is read only on confirming.
  const field = useRef<QVPhoneNumberFieldHandle>(null);
  const confirm = () => {
    // A number that fails the check leaves the sheet open and the caller unaware.
    if (field.current?.validate()) onConfirm(field.current.value());
  };

  // A null phone is turned into undefined for the field.
  return (
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('changePhoneNumberTitle')}
      </Text>
      <Text style={styles.text}>{t('changePhoneNumberSubTitleTitle')}</Text>
      <QVPhoneNumberField ref={field} forceCountryCode={phone ?? undefined} autoFocus isInSheet />
      <View style={styles.buttons}>
        <QVButton label={t('ensureMobileNumber')} onPress={confirm} removeShadow />
        <QVButton label={t('cancel')} secondary onPress={() => QVActionSheet.hide()} />
      </View>
    </View>
  );
}

const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 8, paddingBottom: 20 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  text: { marginTop: 4, marginBottom: 16, color: '$gray2', fontSize: '$12n', lineHeight: 23 },
  buttons: { gap: 12, marginTop: 20 },
});
