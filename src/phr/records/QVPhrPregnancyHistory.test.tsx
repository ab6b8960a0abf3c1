import { screen } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { showScreen } from '#/testing/screen';
import { QVPhrPregnancyHistory } from './QVPhrPregnancyHistory';

test('the pregnancies of the person on show are listed, not the member’s own', async () => {
  await signIn({ myPhr: { phr_id: 1 }, phrs: [{ phr_id: 2 }] });
  network.answer('GET pregnancies', ({ data }) => [
    { status: 'active', date_of_last_period_first_day: data?.phr_id === '2' ? '2019-03-04' : '2011-01-01' },
  ]);
  await showScreen(QVPhrPregnancyHistory, { phr: { phr_id: 2 }, phrId: 2 } as never);
  expect(screen.getByText(/2019/)).toBeTruthy();
});

test('a loss of the pregnancy that still runs is not left standing alone', async () => {
  const [running, former] = ['2026-01-10', '2024-02-03'].map((date_of_last_period_first_day) => ({
    date_of_last_period_first_day,
  }));
  await signIn({ myPhr: { phr_id: 1, phrPregnancy: running } });
  network.answer('GET pregnancies', [
    { ...running, status: 'inactive', miscarriage: 1 },
    { ...former, status: 'inactive', miscarriage: 1 },
  ]);
  await showScreen(QVPhrPregnancyHistory, { phr: { phr_id: 1 }, phrId: 1 } as never);
  expect(screen.getAllByText(t('samePregnancyWentOn'))).toHaveLength(1);
});
