import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import type { DateDialog } from '#/platform/views/datePicker';
import { pass } from '#/testing/app';
import { alertText, press, show } from '#/testing/screen';
import { QVTextField } from './QVTextField';

let mockDialog: DateDialog | undefined;
jest.mock('#/platform/views/datePicker', () => ({
  openDateDialog(dialog: DateDialog) {
    mockDialog = dialog;
  },
}));

test.each([
  { what: 'untouched and then denied', text: '', turnedTo: '2010-03-09', answer: 'No', date: '' },
  { what: 'untouched and meant', text: '', turnedTo: '2010-03-09', answer: 'Yes', date: '2010-03-09' },
  { what: 'turned', text: '', turnedTo: '1952-09-18', date: '1952-09-18' },
  { what: 'opened on its own day', text: '1952-09-18', turnedTo: '1952-09-18', date: '1952-09-18' },
])(
  "a birth date that the phone's own dialog gives $what is $date",
  async ({ text, turnedTo, answer, date }) => {
    const onChangeText = jest.fn();
    await show(
      <QVTextField
        type="date"
        testID="born"
        placeholder="Born"
        defaultValue={text}
        maxDate={dateOfDay('2010-03-09')}
        onChangeText={onChangeText}
      />,
    );
    await press('born');
    expect(isoDay(mockDialog?.value)).toBe(text || '2010-03-09');
    mockDialog?.onPick(dateOfDay(turnedTo) as Date);
    await pass();
    expect(alertText()?.includes('9\u00A0March\u00A02010')).toBe(answer && true);
    if (answer) await press(answer);
    expect(onChangeText.mock.lastCall?.[0] ?? text).toBe(date);
  },
);

test.each([
  ['up to the day', {}, [-1, 0]],
  ['from the day on', { isAhead: true }, [0, 1]],
])(
  'a form that stays open overnight offers days %s on which its picker opens',
  async (_, limits, offered) => {
    jest.setSystemTime(new Date(2026, 2, 5, 22));
    await show(<QVTextField type="date" testID="day" {...limits} />);
    jest.setSystemTime(new Date(2026, 2, 6, 8));
    await press('day');
    const { minimumDate = 0, maximumDate = 0 } = mockDialog ?? {};
    const isOffered = (days: number) => {
      const day = dateOfDay(`2026-03-0${6 + days}`) as Date;
      return minimumDate <= day && day <= maximumDate;
    };
    expect([-1, 0, 1].filter(isOffered)).toEqual(offered);
  },
);
