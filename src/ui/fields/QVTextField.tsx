import { useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, type TextInput, View } from 'react-native';

import { reverse, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { convertTo12 } from '#/core/time/dates';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { dayText } from '#/ui/text/dayText';
import { Text } from '#/ui/text/Text';
import { FieldInput } from './FieldInput';
import { openFieldPicker } from './fieldPicker';
import { platformProps, type QVTextFieldHandle, type QVTextFieldProps } from './fieldProps';
import { useFieldText } from './fieldText';

export type { QVTextFieldHandle, QVTextFieldProps } from './fieldProps';

/** The app's form field: typed text, or a date, a time or one of a few entries that is chosen. */
export function QVTextField(props: QVTextFieldProps) {
  const { type = 'text', datepicker, editable = true, placeholder = '', onBlurValidate = true } = props;
  const isDate = datepicker || type === 'date' || type === 'time';
  const isTyped = editable && !isDate && type !== 'list';
  const caption = props.upperPlaceHolder || placeholder;
  const hint = (props.showInBoxPlaceHolder === false ? props.label : placeholder) ?? '';
  const testID = props.testID || reverse(hint);

  const [focused, setFocused] = useState(false);
  const input = useRef<TextInput>(null);
  const content = useFieldText(props, (changed) => props.onChangeText?.(changed, field));
  const shownText = (isDate ? pickedText(type) : (props.formatText ?? String))(content.text);

  const leave = () => {
    setFocused(false);
    if (onBlurValidate) content.validate();
    props.onBlur?.();
  };

  const field: QVTextFieldHandle = {
    value: content.value,
    validate: content.validate,
    onChangeText: content.change,
    clear: content.clear,
    showErrorMsg: content.setError,
    focus: () => input.current?.focus(),
    blur() {
      if (focused && isTyped) input.current?.blur();
      else if (focused) leave();
    },
  };
  useImperativeHandle(props.ref, () => field);

  const open = () => {
    Keyboard.dismiss();
    // A list has the focus only for the moment in which it opens.
    setFocused(type !== 'list');
    props.onFocus?.(field);
    if (type === 'list') {
      chooseEntry(props.list ?? [], content.change);
    } else if (isDate) {
      openFieldPicker(props, {
        mode: type === 'time' ? 'time' : 'date',
        text: content.text,
        title: props.pickerTitle ?? `${t('choose')} ${placeholder}`,
        onText: content.change,
        onClose: () => setFocused(false),
      });
    }
  };

  return (
    <View style={[styles.field, props.containerStyle, props.style]}>
      {caption && !props.removePlaceHolder ? (
        <Text
          testID={`${testID}_caption`}
          accessible={false}
          style={[styles.placeholder, props.upperPlaceHolderStyle]}
        >
          {caption}
        </Text>
      ) : null}
      <Pressable
        {...(isTyped
          ? { accessible: false, tabIndex: -1 }
          : {
              testID,
              isField: true,
              accessibilityLabel: [...new Set([caption || hint, shownText || hint])]
                .filter(Boolean)
                .join(', '),
            })}
        onPress={() => {
          if (isTyped) field.focus();
          else open();
          props.onPress?.();
        }}
        style={[
          styles.row,
          focused && (isTyped || isDate) && (props.isCdm ? styles.focusedCdm : styles.focused),
          content.error !== '' && styles.wrong,
          props.containerStyle,
        ]}
      >
        {props.leftIcon ? (
          <QVImage source={props.leftIcon} tintColor={themeValue('$gray4')} style={styles.startIcon} />
        ) : null}
        {isTyped ? (
          <FieldInput
            {...platformProps(props)}
            ref={input}
            testID={testID}
            accessibilityLabel={caption || hint}
            placeholder={hint}
            caretColor={themeValue(props.isCdm ? '$blue6' : '$primaryColor')}
            value={shownText}
            onChangeText={content.change}
            onFocus={() => {
              setFocused(true);
              props.onFocus?.();
            }}
            onBlur={leave}
          />
        ) : (
          <Text
            testID={`${testID}_txt`}
            style={[
              styles.chosen,
              !shownText && styles.hint,
              props.disabled && styles.disabled,
              props.textStyle,
            ]}
          >
            {shownText || hint}
          </Text>
        )}
        <EndIcon {...props} />
      </Pressable>
      {content.error ? (
        <AnnouncedText
          time={content.refusals}
          testID={`error_ ${reverse(placeholder || content.error)}`}
          accessibilityRole="alert"
          // Several fields may miss the same.
          accessibilityLabel={[caption || hint, content.error].filter(Boolean).join(': ')}
          style={[styles.errorLbl, props.errorStyle]}
        >
          {content.error}
        </AnnouncedText>
      ) : null}
    </View>
  );
}

/** The field keeps what the servers take: "2026-12-31" or "19:05:00". */
const pickedText = (type: QVTextFieldProps['type']) => (text: string) =>
  type === 'time' ? text && convertTo12(text, true) : dayText(text) || text;

function EndIcon({ type, datepicker, rightIcon, iconStyle }: QVTextFieldProps) {
  if (type === 'date' || (datepicker && type !== 'time')) {
    return (
      <QVImage
        source="ic_calendar_reskin"
        tintColor={themeValue('$gray4')}
        style={[styles.calendar, iconStyle]}
      />
    );
  }
  const source =
    rightIcon || (type === 'list' && 'ic_arrow_down') || (type === 'time' && 'ic_clock_reminder');
  if (source === 'none') return <View style={styles.endIcon} />;
  return source ? <QVImage source={source} tintColor={themeValue('$gray4')} style={styles.endIcon} /> : null;
}

function chooseEntry(entries: readonly string[], onText: (text: string) => void): void {
  QVActionSheet.show({
    showCancel: true,
    buttons: entries.map((label) => ({
      label,
      action(close) {
        onText(label);
        close();
      },
    })),
  });
}

const styles = createStyles({
  field: { marginBottom: 8 },
  placeholder: { marginBottom: 6, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 8,
    paddingHorizontal: 15,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 5,
    backgroundColor: 'white',
    overflow: 'hidden',
  },
  focused: { borderColor: '$primaryColor' },
  focusedCdm: { borderColor: '$blue6' },
  wrong: { borderColor: '$red4' },
  startIcon: { width: 16, height: 16 },
  endIcon: { width: 15, height: 20 },
  calendar: { width: 20, height: 20 },
  chosen: { flex: 1, paddingVertical: 13, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  hint: { color: '$gray3' },
  disabled: { color: '$gray4' },
  errorLbl: { flexShrink: 1, marginTop: -3, marginBottom: 8, color: '$red4', fontSize: '$12n' },
});

/** Screens draw their own captions and errors in the same way. */
QVTextField.style = styles;
