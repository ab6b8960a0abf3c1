import { type ComponentProps, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  Keyboard,
  Pressable,
  type StyleProp,
  type TextInput,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { pregnancyValue } from '#/core/edition';
import { createStyles, themeValue } from '#/core/styles';
import { reverse, t } from '#/core/translate';
import { FieldInput, type FieldInputProps } from './FieldInput';
import { type FieldPickerProps, useFieldPicker } from './fieldPicker';
import { type FieldTextProps, useFieldText } from './fieldText';
import { leftToRight } from './leftToRight';
import { QVActionSheet } from './QVActionSheet';
import { QVImage } from './QVImage';
import { Text } from './Text';

export type QVTextFieldHandle = {
  /** The text as typed: Arabic digits stay. */
  value(): string;
  /** Without `show`, a failure is answered but not shown. */
  validate(show?: boolean): boolean;
  /** Sets the text as if the user had typed it. */
  onChangeText(text: string): void;
  /** Neither calls the screen's `onChangeText` nor validates. */
  clear(): void;
  showErrorMsg(text: string): void;
  focus(): void;
  blur(): void;
};

type IconStyle = ComponentProps<typeof QVImage>['style'];

type OwnProps = FieldTextProps &
  FieldPickerProps &
  FieldInputProps & {
    ref?: Ref<QVTextFieldHandle>;
    type?: 'text' | 'date' | 'time' | 'list';
    /** Filled by a picker: of a time for the type "time", of a date otherwise. */
    datepicker?: boolean;
    /** The entries of a field of the type "list". */
    list?: readonly string[];
    /** The caption, and the hint in the empty field. */
    placeholder?: string;
    /** A caption other than the hint. */
    upperPlaceHolder?: string;
    removePlaceHolder?: boolean;
    /** The hint when `showInBoxPlaceHolder` is off. */
    label?: string;
    showInBoxPlaceHolder?: boolean;
    onBlurValidate?: boolean;
    /** Off: a press goes to the screen in place of the keyboard. */
    editable?: boolean;
    /** How the text is shown, in groups for example. */
    formatText?: (text: string) => string;
    onChangeText?: (text: string, field: QVTextFieldHandle) => void;
    /** Gets the field when it is one that opens something. */
    onFocus?: (field?: QVTextFieldHandle) => void;
    onBlur?: () => void;
    onPress?: () => void;
    leftIcon?: string;
    rightIcon?: string;
    fullBorder?: boolean;
    /** Of the row, and of everything around it. */
    containerStyle?: StyleProp<ViewStyle>;
    style?: StyleProp<ViewStyle>;
    errorStyle?: StyleProp<TextStyle>;
    upperPlaceHolderStyle?: StyleProp<TextStyle>;
    leftIconStyle?: IconStyle;
    iconStyle?: IconStyle;
  };

/** What has no name here belongs to the platform's text field: keyboard, autofill, secure entry and the like. */
export type QVTextFieldProps = OwnProps & Omit<TextInputProps, keyof OwnProps | 'style'>;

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
  const openPicker = useFieldPicker(props);
  const content = useFieldText(props, (changed) => props.onChangeText?.(changed, field));
  const shownText = (props.formatText ?? String)(content.text);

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
      openPicker({
        mode: type === 'time' ? 'time' : 'date',
        title: `${t('choose')} ${placeholder}`,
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
          ? { accessible: false, focusable: false }
          : {
              testID,
              accessibilityRole: 'button',
              accessibilityLabel: [caption || hint, shownText].filter(Boolean).join(', '),
            })}
        onPress={() => {
          if (isTyped) field.focus();
          else open();
          props.onPress?.();
        }}
        style={[
          styles.row,
          (props.fullBorder ?? pregnancyValue(true, false)) && styles.bordered,
          focused && (isTyped || isDate) && styles.focused,
          content.error !== '' && styles.wrong,
          props.containerStyle,
        ]}
      >
        {props.leftIcon ? (
          <QVImage
            source={props.leftIcon}
            tintColor={themeValue('$gray4')}
            style={[styles.startIcon, props.leftIconStyle]}
          />
        ) : null}
        {isTyped ? (
          <FieldInput
            {...inputProps(props)}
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
            accessible={false}
            style={[
              styles.chosen,
              !shownText && styles.hint,
              props.disabled && styles.disabled,
              props.textStyle,
            ]}
          >
            {isDate && shownText ? leftToRight(shownText) : shownText || hint}
          </Text>
        )}
        <EndIcon {...props} />
      </Pressable>
      {content.error ? (
        <Text
          testID={`error_ ${reverse(placeholder || content.error)}`}
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          style={[styles.errorLbl, props.errorStyle]}
        >
          {content.error}
        </Text>
      ) : null}
    </View>
  );
}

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

/** The properties that are left for the platform's text field. */
function inputProps({
  ref,
  type,
  datepicker,
  value,
  defaultValue,
  mandatory,
  regex,
  externalErrorView,
  is12Hour,
  minDate,
  maxDate,
  enableMinDate,
  enableMaxDate,
  defaultDate,
  isCdm,
  list,
  upperPlaceHolder,
  removePlaceHolder,
  label,
  showInBoxPlaceHolder,
  onBlurValidate,
  formatText,
  onPress,
  leftIcon,
  rightIcon,
  fullBorder,
  containerStyle,
  style,
  errorStyle,
  upperPlaceHolderStyle,
  leftIconStyle,
  iconStyle,
  ...input
}: QVTextFieldProps) {
  return input;
}

const styles = createStyles({
  field: { marginBottom: 8 },
  placeholder: { marginBottom: 6, color: '#454551', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 8,
    paddingHorizontal: 15,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: 5,
    backgroundColor: 'white',
    overflow: 'hidden',
  },
  bordered: { borderColor: '#E7E7E9' },
  focused: { borderColor: '$primaryColor' },
  wrong: { borderColor: '#CF274D' },
  startIcon: { width: 16, height: 16 },
  endIcon: { width: 15, height: 20 },
  calendar: { width: 20, height: 20 },
  chosen: { flex: 1, paddingTop: 14, paddingBottom: 12, color: '#454551', fontSize: '$12n', lineHeight: 24 },
  hint: { color: '$gray3' },
  disabled: { color: '$gray4' },
  errorLbl: { flexShrink: 1, marginTop: -3, marginBottom: 8, color: '#CF274D', fontSize: '$12n' },
});

/** Screens draw their own captions and errors in the same way. */
QVTextField.style = styles;
