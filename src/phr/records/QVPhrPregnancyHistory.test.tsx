/*
 * Checks that the list asks for the pregnancies of the person in the route params while another
 * person is signed in.
 */
import { screen } from '@testing-library/react-native';
import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { showScreen } from '#/testing/screen';
import { QVPhrPregnancyHistory } from './QVPhrPregnancyHistory';

test('the pregnancies of the person on show are listed, not the member’s own', async () => {
  await signIn({ myPhr: { phr_id: 1 }, phrs: [{ phr_id: 2 }] });
  // The reply depends on the id asked for: person 2 gets 2019, anyone else 2011.
  network.answer('GET pregnancies', ({ data }) => [
    { status: 'active', date_of_last_period_first_day: data?.phr_id === '2' ? '2019-03-04' : '2011-01-01' },
  ]);
  await showScreen(QVPhrPregnancyHistory, { phr: { phr_id: 2 }, phrId: 2 } as never);
  expect(screen.getByText(/2019/)).toBeTruthy();
});
