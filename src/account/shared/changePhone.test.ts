import { t } from '#/core/text/translate';
import { signIn, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { changePhoneOfMember, changePhoneOfPerson } from './changePhone';

const phone = '962 790000077';
const steps = ['POST members/verify-pin-code', 'PUT members/7', 'GET members/current-info'];
const [verify, update, read] = steps;
const taken = [{ field: 'phone', message: 'Mobile Already Registered.' }];

beforeEach(() => signIn());

test.each([
  { fails: verify, answer: { validPinCode: false }, reason: t('wrongAlert') },
  { fails: verify, answer: status(422, { validPinCode: true }), reason: t('errorOccurred') },
  { fails: update, answer: status(422, taken), reason: t('mobileAlreadyRegistered') },
  { fails: read, answer: status(500, { message: 'Down' }), reason: undefined },
  { fails: undefined, answer: {}, reason: undefined },
])('the member’s number: $fails fails, nothing after it is sent', async ({ fails, answer, reason }) => {
  for (const step of steps)
    network.answer(step, step === fails ? answer : { validPinCode: true, member_id: 7 });

  expect(await changePhoneOfMember({ member_id: 7 }, phone, '123456')).toBe(reason);
  expect(network.operations()).toEqual(fails ? steps.slice(0, steps.indexOf(fails) + 1) : steps);
  expect(network.sent('PUT members/7')).toEqual(fails === verify ? [] : [{ phone }]);
});

test('a session that runs out afterwards is begun anew with the new number', async () => {
  await signIn({ msisdn: '962790000001', phone: '962790000001' });
  for (const step of steps) network.answer(step, { validPinCode: true, member_id: 7, phone: '962790000077' });
  await changePhoneOfMember({ member_id: 7 }, phone, '123456');
  expect(store.getState().loggedUser?.msisdn).toBe('962790000077');
});

test('for a person of the family the code travels with the number', async () => {
  const operation = 'PUT phrs/1011/update-phone';
  network.answer(operation, {});
  expect(await changePhoneOfPerson({ phr_id: 1011 }, phone, '123456')).toBeUndefined();
  expect(network.requests).toMatchObject([{ operation, data: { phone, pincode: '123456' } }]);
});
