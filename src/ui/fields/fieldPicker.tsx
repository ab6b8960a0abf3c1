import dayjs from 'dayjs';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { isoDay } from '#/core/time/dates';
import { dateOfDay } from '#/core/time/days';
import { openDateDialog } from '#/platform/pickers/datePicker';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { DateSheet } from './DateSheet';
import { atNoon, timeOf, timeText, widestLimits, withinLimits } from './dateParts';

export type FieldPickerProps = {
  /** For a hint that already says to choose. */
  pickerTitle?: string;
  minDate?: Date;
  maxDate?: Date;
  /** Where the picker of an empty field starts, in place of the latest date. */
  defaultDate?: Date;
  /** The colours of the health programmes. */
  isCdm?: boolean;
};

type Picking = {
  mode: 'date' | 'time';
  title: string;
  /** Of the field. Its picker opens there. */
  text: string;
  onText: (text: string) => void;
  onClose?: () => void;
};

/** Opens a field's date or time picker: the phone's own dialog, or else a sheet. */
export function openFieldPicker(props: FieldPickerProps, picking: Picking): void {
  const { minDate, maxDate, isCdm } = props;
  const { mode, title, text, onText, onClose = () => {} } = picking;
  const own = mode === 'time' ? timeOf(text) : dateOfDay(text);
  const widest = widestLimits();
  const limits = mode === 'date' && {
    minimumDate: minDate ?? widest.minimumDate,
    maximumDate: maxDate ?? widest.maximumDate,
  };
  // Many turn only the hour, and an alarm for eight would ring at 8:11.
  const now = dayjs().startOf('hour').toDate();
  const start = atNoon({ mode, ...limits, value: own ?? props.defaultDate ?? maxDate ?? now });
  const picker = { ...start, value: withinLimits(start.value, start) };
  const pick = (picked: Date) => onText(mode === 'time' ? timeText(picked) : isoDay(picked));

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
        onSave={(picked) => {
          pick(picked);
          QVActionSheet.hide();
        }}
      />
    ),
    callBackAction: onClose,
  });
}
