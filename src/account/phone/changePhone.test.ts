import { getMemberInfo, updateMemberInfo, updatePhrPhone, verifyPincodeNew } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import type { AppStore } from '#/core/store/store';
import { changePhoneOfMember, changePhoneOfPerson } from './changePhone';

jest.mock('#/core/endpoints', () => ({
  getMemberInfo: jest.fn(),
  updateMemberInfo: jest.fn(),
  updatePhrPhone: jest.fn(),
  verifyPincodeNew: jest.fn(),
}));

const phone = '962 790000077';
const steps = { verifyPincodeNew, updateMemberInfo, getMemberInfo };
const taken = [{ field: 'phone', message: 'Mobile Already Registered.' }];

test.each([
  { fails: 'verifyPincodeNew', response: { code: 200, data: { validPinCode: false } }, reason: 'wrongAlert' },
  {
    fails: 'verifyPincodeNew',
    response: { code: 422, data: { validPinCode: true } },
    reason: 'errorOccurred',
  },
  { fails: 'updateMemberInfo', response: { code: 422, data: taken }, reason: 'mobileAlreadyRegistered' },
  { fails: 'getMemberInfo', response: { code: 500, message: 'Down' }, reason: 'Down' },
  { fails: undefined, response: {}, reason: undefined },
] as const)(
  'the member’s number: $fails fails, nothing after it is sent',
  async ({ fails, response, reason }) => {
    Constants.store = { getState: () => ({ loggedUser: {} }), dispatch: jest.fn() } as unknown as AppStore;
    for (const step of Object.values(steps)) {
      jest.mocked(step).mockResolvedValue({ code: 200, data: { validPinCode: true, member_id: 7 } });
    }
    if (fails) jest.mocked(steps[fails]).mockResolvedValue(response as never);

    expect(await changePhoneOfMember({ member_id: 7 }, phone, '123456')).toBe(reason);
    const called = Object.entries(steps).filter(([, step]) => jest.mocked(step).mock.calls.length > 0);
    const expected = Object.keys(steps).slice(0, fails ? Object.keys(steps).indexOf(fails) + 1 : 3);
    expect(called.map(([name]) => name)).toEqual(expected);
    if (expected.length > 1) expect(updateMemberInfo).toHaveBeenCalledWith({ phone }, 7);
  },
);

test('for a person of the family the code travels with the number', async () => {
  jest.mocked(updatePhrPhone).mockResolvedValue({ code: 200 });
  expect(await changePhoneOfPerson({ phr_id: 1011 }, phone, '123456')).toBeUndefined();
  expect(updatePhrPhone).toHaveBeenCalledWith({ phone, pincode: '123456' }, 1011);
  expect(verifyPincodeNew).not.toHaveBeenCalled();
});
