import { act } from '@testing-library/react-native';
import { navigate, pushScreen } from '#/core/navigation';
import { readMember } from '#/core/session/readMember';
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

test('so it does when the member is read again and the person is missing, but a payment and a question go on', async () => {
  await signIn({ phrs: [father, mother] });
  network.answer('GET members/current-info', { member_id: 7, phrs: [mother] });
  const payment = { name: 'QV3DSecurePaymentVC', params: { phrId: 3, webViewUrl: '' } } as const;
  pushScreen('QVDashboard', { phr_id: 4 });
  pushScreen('QVDashboard', { phr_id: 3 });
  pushScreen('QVPhrDrugs', { phr: father });
  pushScreen(payment.name, payment.params);
  const question = { name: 'QVAskFreeQuestion', params: { phr_id: 3 } } as const;
  pushScreen(question.name, question.params);
  const patient = { name: 'QVPHRQuestions', params: { phr_id: 3, callback() {} } } as const;
  pushScreen(patient.name, patient.params);
  await readMember();
  expect(openScreens()).toEqual([{ name: 'QVDashboard', params: { phr_id: 4 } }, payment, question, patient]);
});
