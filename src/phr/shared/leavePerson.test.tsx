import { act } from '@testing-library/react-native';
import { navigate, pushScreen } from '#/core/navigation';
import { CHILD } from '#/core/records/health';
import { readMember } from '#/core/session/readMember';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { QVPHRHome } from '#/phr/records/QVPHRHome';
import { hasNoBaby } from '#/pregnancy/shared/isPregnant';
import { openScreens, signIn, startWith, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, showScreen } from '#/testing/screen';
import { readPerson } from './changePerson';
import { leavePerson } from './leavePerson';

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

test.each([
  ['a baby', 3, true],
  ['a grown child', 240, false],
])(
  'whoever has lost %s of %i months is spared her week, though no pregnancy was ever counted',
  async (_, months, spared) => {
    const date_of_birth = isoDay(today().subtract(months, 'month'));
    const older = {
      phr_id: 5,
      phr_relation_type_id: CHILD,
      date_of_birth: isoDay(today().subtract(4, 'year')),
    };
    await signIn({
      gender: 'female',
      phrs: [older, { phr_id: 6, phr_relation_type_id: CHILD, date_of_birth }],
    });
    startWith({ lastPregnancy: {} });
    leavePerson(6);
    expect(hasNoBaby()).toBe(spared);
  },
);
