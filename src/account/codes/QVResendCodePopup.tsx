/*
 * Lets the user pick a way of sending the next code from radio rows and then confirm it. A press
 * on a row updates the local selection and tells the parent at once through onSelect; the button
 * reports the final choice through onConfirm. Nothing here closes the sheet, so that is left to
 * the parent's callbacks. The offered rows depend on two flags, with SMS in every case.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { DeliveryWay } from '#/core/records/signIn';
import { pregnancyValue } from '#/core/settings/edition';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/**
 * A whole option, not just its id, travels through the callbacks, and the parent can hand it back
 * as selected.
 */
export type ResendOption = {
  id: DeliveryWay;
  label: TextKey;
  icon: IconName;
  /** The colour of a square behind the icon. */
  addBackground?: string;
};

type Props = {
  whatsappEnabled: boolean;
  callOptionEnabled: boolean;
  /** The one that was chosen the last time. */
  selected?: ResendOption;
  onSelect: (option: ResendOption) => void;
  /** Gets an empty text when none is chosen. */
  onConfirm: (option: ResendOption | '') => void;
  /**
   * Called without the current selection, though onSelect has already reported each press.
   */
  onCancel: () => void;
};

/**
 * This icon is drawn in white on the coloured square, while the two options below have no
 * background and keep the colours of their icons.
 */
const call: ResendOption = {
  id: 'call',
  label: 'resendViaCall',
  icon: 'ic_call_new_b',
  addBackground: '#984795',
};
const whatsapp: ResendOption = { id: 'whatsapp', label: 'resendViaWhatsApp', icon: 'ic_whatsapp_reskin' };
const sms: ResendOption = { id: 'sms', label: 'resendViaSMS', icon: 'ic_msg_blue' };

/** Asks how to send the next code. Shown in the action sheet. */
export function QVResendCodePopup({ whatsappEnabled, callOptionEnabled, ...props }: Props) {
  // The prop only gives the starting value. A later change of it while the popup is mounted
  // doesn't move the selection.
  const [selected, setSelected] = useState(props.selected);
  // With both flags set the rows are call, WhatsApp, SMS; with neither, SMS alone.
  const options = [...(callOptionEnabled ? [call] : []), ...(whatsappEnabled ? [whatsapp] : []), sms];
  const select = (option: ResendOption) => {
    // The row is marked from local state, so it changes even when the parent doesn't render again.
    setSelected(option);
    props.onSelect(option);
  };

  // Rows are matched by id and not by object, so an equal option built elsewhere still marks its
  // row. With nothing selected, confirming passes an empty text.
  return (
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('resendPopupTitle')}
      </Text>
      <View accessibilityRole="radiogroup">
        {options.map((option) => (
          <OptionRow
            key={option.id}
            option={option}
            isSelected={option.id === selected?.id}
            onPress={() => select(option)}
          />
        ))}
      </View>
      <QVButton
        label={t('freeQuestionDoneBtn')}
        onPress={() => props.onConfirm(selected ?? '')}
        removeShadow
        containerStyle={styles.button}
      />
      <QVPlainButton label={t('cancel')} onPress={props.onCancel} containerStyle={styles.cancel} />
    </View>
  );
}

type RowProps = { option: ResendOption; isSelected: boolean; onPress: () => void };

/**
 * Holds no state: whether it is selected comes from the popup, which keeps the rows exclusive.
 */
function OptionRow({ option: { id, label, icon, addBackground }, isSelected, onPress }: RowProps) {
  // The name is also the key of the image, so a change of selection mounts a new image rather than
  // giving the old one another source and tint.
  const radio = isSelected ? 'ic_radio_selected_new' : 'ic_radio_unchecked';
  return (
    <Pressable
      testID={`resend_${id}`}
      accessibilityRole="radio"
      accessibilityLabel={t(label)}
      aria-checked={isSelected}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <QVImage
        key={radio}
        source={radio}
        tintColor={isSelected ? pregnancyValue(themeValue('$primaryColor'), undefined) : undefined}
        style={styles.radio}
      />
      <Text style={styles.label}>{t(label)}</Text>
      <View style={[styles.square, addBackground && { backgroundColor: addBackground }]}>
        <QVImage
          source={icon}
          tintColor={addBackground && 'white'}
          style={addBackground ? styles.smallIcon : styles.icon}
        />
      </View>
    </Pressable>
  );
}

/**
 * In the square of 32 a small icon of 18 leaves 7 of colour on each side, while a plain one of 26
 * leaves 3.
 */
const styles = createStyles({
  sheet: { paddingHorizontal: 20, paddingTop: 8, paddingBottom: 12 },
  title: { marginBottom: 8, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  row: { minHeight: 52, flexDirection: 'row', alignItems: 'center', gap: 12 },
  pressed: { opacity: 0.6 },
  radio: { width: 22, height: 22 },
  label: { flex: 1, fontSize: '$14n' },
  square: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 8 },
  smallIcon: { width: 18, height: 18 },
  icon: { width: 26, height: 26 },
  button: { marginTop: 16 },
  cancel: { alignSelf: 'center' },
});
