import { screen } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { press, showScreen } from '#/testing/screen';
import { QVPhrPregnancyHistory } from './QVPhrPregnancyHistory';

test('the pregnancies of the person on show are listed, not the member’s own', async () => {
  await signIn({ myPhr: { phr_id: 1 }, phrs: [{ phr_id: 2 }] });
  network.answer('GET pregnancies', ({ data }) => [
    { status: 'active', date_of_last_period_first_day: data?.phr_id === '2' ? '2019-03-04' : '2011-01-01' },
  ]);
  await showScreen(QVPhrPregnancyHistory, { phr: { phr_id: 2 }, phrId: 2 } as never);
  expect(screen.getByText(/2019/)).toBeTruthy();
});

test('a husband can say there that the pregnancy of his wife was lost', async () => {
  const phrPregnancy = { id: 4, date_of_last_period_first_day: isoDay(today().subtract(70, 'day')) };
  const wife = { phr_id: 2, phr_relation_type_id: 3, gender: 'female', phrPregnancy };
  await signIn({ gender: 'male', myPhr: { phr_id: 1 }, phrs: [{ phr_id: 3 }, wife] });
  network.answer('GET pregnancies', [{ ...phrPregnancy, status: 'active' }]);
  network.answer('PUT pregnancies/end-pregnancy/2', { id: 4 });
  await showScreen(QVPhrPregnancyHistory, { phrId: 2 } as never);
  for (const step of ['Pregnancy_over', 'pregnancyLost'] as const) await press(t(step));
  for (const step of ['btn_today', 'save_date']) await press(step);
  expect(network.sent('PUT pregnancies/end-pregnancy/2')).toMatchObject([{ miscarriage: 1 }]);
});

test('a loss during a pregnancy that went on is not left standing alone, also once its days were corrected or the child is born', async () => {
  const over = (date_of_last_period_first_day: string, end_date: string) =>
    ({ date_of_last_period_first_day, end_date, status: 'inactive' }) as const;
  await signIn({ myPhr: { phr_id: 1 } });
  network.answer('GET pregnancies', [
    { date_of_last_period_first_day: '2026-01-13', end_date: null, status: 'active' },
    { ...over('2026-01-10', '2026-03-02'), miscarriage: 1 },
    { ...over('2024-02-03', '2024-04-01'), miscarriage: 1 },
    { ...over('2022-02-06', '2022-04-01'), miscarriage: 1 },
    { ...over('2022-02-03', '2022-11-08'), childbirth: 'normal' },
  ]);
  await showScreen(QVPhrPregnancyHistory, { phr: { phr_id: 1 }, phrId: 1 } as never);
  expect(screen.getAllByText(t('samePregnancyWentOn'))).toHaveLength(2);
});
