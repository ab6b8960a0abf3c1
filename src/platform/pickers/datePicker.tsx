import PhonePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { ComponentType } from 'react';
import { Platform, View } from 'react-native';

import { languageCode } from '#/platform/language';
import { quietly } from '#/platform/quietly';
import { useTurns } from './turningWheels';

export type DateMode = 'date' | 'time';
export type DateLimits = { minimumDate?: Date; maximumDate?: Date };

export type DateWheelProps = DateLimits & {
  mode: DateMode;
  value: Date;
  onChange: (date: Date) => void;
};

export type DateDialog = DateLimits & {
  mode: DateMode;
  value: Date;
  confirmLabel: string;
  cancelLabel: string;
  onPick: (date: Date) => void;
  onDismiss: () => void;
};

function Spinner({ onChange, ...picker }: DateWheelProps) {
  const turns = useTurns();
  return (
    // It says nothing of a turn before its end.
    <View onTouchStart={turns.begin} onTouchMove={turns.begin}>
      <PhonePicker
        {...picker}
        display="spinner"
        locale={languageCode()}
        themeVariant="light"
        onValueChange={(_, date) => {
          onChange(date);
          turns.end();
        }}
      />
    </View>
  );
}

/** The phone's own wheels for a date, where it has them. */
export const PhoneDateWheel: ComponentType<DateWheelProps> | undefined =
  Platform.OS === 'ios' ? Spinner : undefined;

/** Opens the phone's own dialog for a date, where it has one. */
export const openDateDialog: ((dialog: DateDialog) => void) | undefined =
  Platform.OS === 'android' ? openOnAndroid : undefined;

/** It would lie over a call that comes. */
export function closeDateDialog(): void {
  if (Platform.OS !== 'android') return;
  for (const mode of ['date', 'time'] as const) quietly(() => DateTimePickerAndroid.dismiss(mode));
}

function openOnAndroid({ confirmLabel, cancelLabel, onPick, ...dialog }: DateDialog): void {
  DateTimePickerAndroid.open({
    ...dialog,
    display: dialog.mode === 'time' ? 'clock' : 'calendar',
    positiveButton: { label: confirmLabel },
    negativeButton: { label: cancelLabel },
    onValueChange: (_, date) => onPick(date),
  });
}
