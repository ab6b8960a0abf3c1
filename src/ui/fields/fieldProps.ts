import type { ComponentProps, Ref } from 'react';
import type { StyleProp, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import type { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import type { FieldInputProps } from './FieldInput';
import type { FieldPickerProps } from './fieldPicker';
import type { FieldTextProps } from './fieldText';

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
    leftIcon?: IconName;
    /** "none" keeps the icon's place free. */
    rightIcon?: IconName | 'none';
    /** Of the row, and of everything around it. */
    containerStyle?: StyleProp<ViewStyle>;
    style?: StyleProp<ViewStyle>;
    errorStyle?: StyleProp<TextStyle>;
    upperPlaceHolderStyle?: StyleProp<TextStyle>;
    iconStyle?: ComponentProps<typeof QVImage>['style'];
  };

/** What has no name here belongs to the platform's text field: keyboard, autofill, secure entry and the like. */
export type QVTextFieldProps = OwnProps & Omit<TextInputProps, keyof OwnProps | 'style'>;

/** What is left for the platform's text field, which passes over the names that it doesn't know. */
export function platformProps({ ref, value, defaultValue, onPress, style, ...input }: QVTextFieldProps) {
  return input;
}
