import { act } from '@testing-library/react-native';
import { navigate } from '#/core/navigation';
import { QVPHRHome } from '#/phr/records/QVPHRHome';
import { openScreens, signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, showScreen } from '#/testing/screen';
import { readPerson } from './changePerson';

const father = { phr_id: 3, name: 'Sami' };
const mother = { phr_id: 4, name: 'Amal' };

test('what is open about somebody who was deleted on another phone closes, and nothing else', async () => {
  await signIn({ phrs: [father, mother] });
  network.answer('GET phrs/4', mother);
  network.answer('GET phrs/3', father, status(404, { message: 'No such person' }));
  await showScreen(QVPHRHome, { phr: mother, phrId: 4 });
  act(() => {
    navigate('QVPhrProfile', { phr: father });
    navigate('QVPhrDrugs', { phr: father, phrId: '3' });
  });
  await act(() => readPerson(3));
  expect(openScreens()).toHaveLength(3);
  await act(() => readPerson('3'));
  expect(openScreens()).toEqual([{ name: 'QVPHRHome', params: { phr: mother, phrId: 4 } }]);
  expect(store.getState().loggedUser?.phrs).toEqual([mother]);
  expect(alertText()).toContain('No such person');
});
