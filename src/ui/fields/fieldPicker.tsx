import dayjs from 'dayjs';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { openDateDialog } from '#/platform/views/datePicker';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { askWhetherMeant, DateSheet } from './DateSheet';
import { atNoon, timeOf, timeText, widestLimits, withinLimits } from './dateParts';

export type FieldPickerProps = {
  /** For a hint that already says to choose. */
  pickerTitle?: string;
  minDate?: Date;
  /** Today when absent: the day on which the picker opens, since a form may stay open overnight. */
  maxDate?: Date;
  /** For a day that is to come, from today on. */
  isAhead?: boolean;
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
  const { minDate, maxDate, isAhead, isCdm } = props;
  const { mode, title, text, onText, onClose = () => {} } = picking;
  const own = mode === 'time' ? timeOf(text) : dateOfDay(text);
  const widest = widestLimits();
  const today = new Date();
  const limits = mode === 'date' && {
    minimumDate: isAhead ? today : (minDate ?? widest.minimumDate),
    maximumDate: isAhead ? widest.maximumDate : (maxDate ?? today),
  };
  // Many turn only the hour, and an alarm for eight would ring at 8:11.
  const now = dayjs().startOf(mode === 'time' ? 'hour' : 'minute');
  const start = atNoon({ mode, ...limits, value: own ?? props.defaultDate ?? maxDate ?? now.toDate() });
  const picker = { ...start, value: withinLimits(start.value, start) };
  const pick = (picked: Date) => onText(mode === 'time' ? timeText(picked) : isoDay(picked));
  // The hour at which it starts may be the one that is meant.
  const isChosen = mode === 'time' || (own !== undefined && picker.value === start.value);

  if (openDateDialog) {
    const onPick = (picked: Date) => {
      onClose();
      // Its "OK" also takes the day on which the wheels began.
      if (isChosen || isoDay(picked) !== isoDay(picker.value)) pick(picked);
      else askWhetherMeant(picked, title, () => pick(picked));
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
        isChosen={isChosen}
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
