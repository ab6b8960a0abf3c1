import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { signIn, store } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { changePhoneOfMember, changePhoneOfPerson } from './changePhone';
import { requestCode } from './requestCode';

jest.mock('#/platform/vendors/push', () => ({ push: { getToken: async () => 'push-token' } }));

const phone = '962 790000077';
const steps = ['POST members/verify-pin-code', 'PUT members/7', 'GET members/current-info'] as const;
const [verify, update, read] = steps;
const taken = [{ field: 'phone', message: 'Mobile Already Registered.' }];

beforeEach(() => signIn());

test.each([
  { fails: verify, answer: { validPinCode: false }, reason: t('wrongAlert') },
  { fails: verify, answer: status(422, { validPinCode: true }), reason: t('errorOccurred') },
  { fails: update, answer: status(422, taken), reason: t('numberOfOtherAccount') },
  // The number is there, and its code is spent.
  { fails: read, answer: status(500), reason: undefined },
  { fails: undefined, answer: {}, reason: undefined },
])('the member’s number: $fails fails, nothing after it is sent', async ({ fails, answer, reason }) => {
  for (const step of steps)
    network.answer(step, step === fails ? answer : { validPinCode: true, member_id: 7 });

  expect(await changePhoneOfMember({ member_id: 7 }, phone, '123456')).toBe(reason);
  expect(network.operations()).toEqual(fails ? steps.slice(0, steps.indexOf(fails) + 1) : steps);
  expect(network.sent('PUT members/7')).toEqual(fails === verify ? [] : [{ phone }]);
});

test.each([
  ['has arrived', phone, undefined],
  ['has not', '962790000001', t('connectionIssue')],
])('of a new number whose answer is lost the record tells that it %s', async (_, stored, reason) => {
  network.answer(verify, { validPinCode: true });
  network.answer(update, offline);
  network.answer(read, { member_id: 7, phone: stored });
  expect(await changePhoneOfMember({ member_id: 7 }, phone, '123456')).toBe(reason);

  network.answer('PUT phrs/1012/update-phone', offline);
  network.answer('GET phrs/1012', { phr_id: 1012, phone: stored });
  expect(await changePhoneOfPerson({ phr_id: 1012 }, phone, '123456')).toBe(reason);
});

test('one code gives the new number also to the member’s own record, where a doctor would call another one', async () => {
  const record = 'PUT phrs/70/update-phone';
  for (const step of [record, update, read]) network.answer(step, { member_id: 7, phone });
  const myPhr = { phr_id: 70, phone: '962790000002' };
  expect(await changePhoneOfMember({ member_id: 7, myPhr }, phone, '123456')).toBeUndefined();
  expect(network.operations()).toEqual([record, update, read]);
  expect(network.sent(record)).toEqual([{ phone, pincode: '123456' }]);
});

test('after a second code the first may be the wrong one, but not once a code was right', async () => {
  Constants.ProductionMode = false;
  network.answer('POST members/request-pin-code', offline, { sent: true });
  for (const _ of ['first', 'second']) await requestCode(null, { phone });
  network.answer(verify, { validPinCode: false }, { validPinCode: true });
  network.answer(update, status(422, [{ message: 'No such number' }]));
  const reasons = [];
  for (const code of ['111111', '222222'])
    reasons.push(await changePhoneOfMember({ member_id: 7 }, phone, code));
  expect(reasons).toEqual([`${t('wrongAlert')}\n${t('onlyNewestCode')}`, 'No such number']);
});

test('a session that runs out afterwards is begun anew with the new number', async () => {
  await signIn({ msisdn: '962790000001', phone: '962790000001' });
  for (const step of steps) network.answer(step, { validPinCode: true, member_id: 7, phone: '962790000077' });
  await changePhoneOfMember({ member_id: 7 }, phone, '123456');
  expect(store.getState().loggedUser?.msisdn).toBe('962790000077');
});

test('for a person of the family the code travels with the number, which may be that of an account', async () => {
  const operation = 'PUT phrs/1011/update-phone';
  network.answer('PUT phrs/1012/update-phone', status(422, taken));
  expect(await changePhoneOfPerson({ phr_id: 1012 }, phone, '123456')).toBe(t('numberOfOtherAccount'));
  network.requests.length = 0;
  network.answer(operation, {});
  expect(await changePhoneOfPerson({ phr_id: 1011 }, phone, '123456')).toBeUndefined();
  expect(network.requests).toMatchObject([{ operation, data: { phone, pincode: '123456' } }]);
});
