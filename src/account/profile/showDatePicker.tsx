import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { DateSheet } from '#/ui/fields/DateSheet';
import { widestLimits, withinLimits } from '#/ui/fields/dateParts';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

/**
 * Asks for a date in the app's sheet and answers with it as "2001-03-09". Without a placeholder it asks for the
 * birth date. It never settles when the sheet is closed in another way, so nothing may wait for it.
 */
export function showDatePicker(placeholder?: string, defaultValue?: string): Promise<string> {
  const limits = { ...widestLimits(), maximumDate: new Date() };
  const own = dateOfDay(defaultValue);
  return new Promise((resolve) => {
    QVActionSheet.show({
      customView: (
        <DateSheet
          mode="date"
          {...limits}
          value={withinLimits(own ?? limits.maximumDate, limits)}
          isChosen={own !== undefined}
          title={`${t('choose')} ${placeholder || t('birthdayPlaceholder')}`}
          saveColor={themeValue('$primaryColor')}
          onSave={(date) => {
            resolve(isoDay(date));
            QVActionSheet.hide();
          }}
        />
      ),
    });
  });
}
