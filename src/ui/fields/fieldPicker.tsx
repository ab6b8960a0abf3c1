import { useRef } from 'react';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { openDateDialog } from '#/platform/views/datePicker';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { DateSheet } from './DateSheet';
import { atNoon, timeText, widestLimits, withinLimits } from './dateParts';

export type FieldPickerProps = {
  /** For a hint that already says to choose. */
  pickerTitle?: string;
  /** Time texts as "7:05 PM" in place of "19:05:00". */
  is12Hour?: boolean;
  minDate?: Date;
  maxDate?: Date;
  /** Off: the field offers dates beyond `minDate` or `maxDate` too. */
  enableMinDate?: boolean;
  enableMaxDate?: boolean;
  /** Where the picker starts the first time; afterwards it starts where it was left. */
  defaultDate?: Date;
  /** The colours of the health programmes. */
  isCdm?: boolean;
};

type Picking = { mode: 'date' | 'time'; title: string; onText: (text: string) => void; onClose: () => void };

/** Returns the function that opens a field's date or time picker: the phone's own dialog, or else a sheet. */
export function useFieldPicker(props: FieldPickerProps): (picking: Picking) => void {
  const {
    is12Hour,
    minDate,
    maxDate,
    enableMinDate = true,
    enableMaxDate = true,
    defaultDate,
    isCdm,
  } = props;
  const date = useRef(defaultDate ?? maxDate ?? new Date());

  return ({ mode, title, onText, onClose }) => {
    const widest = widestLimits();
    const limits = mode === 'date' && {
      minimumDate: (enableMinDate && minDate) || widest.minimumDate,
      maximumDate: (enableMaxDate && maxDate) || widest.maximumDate,
    };
    const picker = atNoon({ mode, ...limits, value: withinLimits(date.current, limits || {}) });
    const pick = (picked: Date) => {
      date.current = picked;
      onText(mode === 'time' ? timeText(picked, is12Hour) : isoDay(picked));
    };

    if (openDateDialog) {
      const onPick = (picked: Date) => {
        pick(picked);
        onClose();
      };
      openDateDialog({
        ...picker,
        confirmLabel: t('OK'),
        cancelLabel: t('cancel'),
        onPick,
        onDismiss: onClose,
      });
      return;
    }
    QVActionSheet.show({
      customView: (
        <DateSheet
          {...picker}
          title={title}
          saveColor={themeValue(isCdm ? '$blue6' : '$primaryColor')}
          onChange={(turned) => {
            date.current = turned;
          }}
          onSave={(picked) => {
            pick(picked);
            QVActionSheet.hide();
          }}
        />
      ),
      callBackAction: onClose,
    });
  };
}
