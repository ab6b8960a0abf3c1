/*
 * Lets the user pick a day between the start of the last period and today, then reports a
 * miscarriage on that day through the route's callback. The wheels appear after a short delay,
 * starting at the current day.
 */
import { useState } from 'react';
import { ScrollView } from 'react-native';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isoDay } from '#/core/time/dates';
import { dateOfDay } from '#/core/time/days';
import { QVButton } from '#/ui/buttons/QVButton';
import { DateWheel } from '#/ui/fields/DateWheel';
import { closeScreen } from '#/ui/frame/closeScreen';
import { useAfter } from '#/ui/hooks/useAfter';
import { Text } from '#/ui/text/Text';
import type { OutcomeCallback } from './endPregnancy';

/** The wheels are heavy to draw, so they wait until the screen has come in. */
const WHEELS_DELAY = 300;

/** Asks on which day a pregnancy was lost. */
export function QVPickDate({ navigation, route }: ScreenProps<{ onPress?: OutcomeCallback }>) {
  const lastPeriod = useAppSelector((state) => state.pregnancy?.date_of_last_period_first_day);
  // Undefined also means that the wheels are not due yet, so no separate flag is needed.
  const [date, setDate] = useState<Date>();

  useAfter(WHEELS_DELAY, () => setDate(new Date()));

  // This return has to stay below the hooks: they must run in the same order on each render,
  // including those before the date is set.
  if (!date) return null;

  const confirm = () => {
    // Leaves this screen before the callback runs, so a screen that the callback might open is not
    // the one that gets closed.
    closeScreen({ navigation, route });
    // The arguments are outcome, delivery method and day. A loss has no delivery method, hence the
    // undefined that keeps the day in third place.
    route.params.onPress?.('Miscarriage', undefined, isoDay(date));
  };

  return (
    <ScrollView contentContainerStyle={styles.content}>
      <Text style={styles.text}>{t('miscarriageCalenderSubTitle')}</Text>
      <DateWheel
        mode="date"
        value={date}
        minimumDate={dateOfDay(lastPeriod)}
        maximumDate={new Date()}
        onChange={setDate}
      />
      <QVButton label={t('healthPlanRegFree')} onPress={confirm} />
    </ScrollView>
  );
}

const styles = createStyles({
  content: { flexGrow: 1, justifyContent: 'center', gap: 32, padding: 20 },
  text: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
});
