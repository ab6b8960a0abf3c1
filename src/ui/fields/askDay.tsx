import { themeValue } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import type { DateLimits } from '#/platform/views/datePicker';
import { QVActionSheet, sheetState } from '#/ui/overlays/QVActionSheet';
import { DateSheet } from './DateSheet';

/**
 * Asks for a day up to today, as "2026-03-05". Nothing when anything takes the question away. Today `isChosen` beforehand for
 * whoever asks about it themselves: else the sheet does, where it was only left there.
 */
export const askDay = (
  title: string,
  { isChosen = false, ...limits }: DateLimits & { isChosen?: boolean },
): Promise<string | undefined> =>
  new Promise((resolve) => {
    const today = new Date();
    const save = (day: Date) => {
      resolve(isoDay(day));
      QVActionSheet.hide();
    };
    const sheet = { title, value: today, maximumDate: today, ...limits, onSave: save };
    QVActionSheet.show({
      customView: (
        <DateSheet mode="date" isChosen={isChosen} saveColor={themeValue('$primaryColor')} {...sheet} />
      ),
    });
    const { id } = sheetState.get();
    const stop = sheetState.subscribe(() => {
      const { open, id: shown, below } = sheetState.get();
      if ((open && shown === id) || below.some((other) => other.id === id)) return;
      stop();
      resolve(undefined);
    });
  });
