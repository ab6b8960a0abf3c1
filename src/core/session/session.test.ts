import AsyncStorage from '@react-native-async-storage/async-storage';
import type { UnknownAction } from '@reduxjs/toolkit';
import { Constants } from '#/core/settings/constants';
import * as actions from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { analytics } from '#/platform/vendors/analytics';
import { crashReports } from '#/platform/vendors/crashReports';
import { pass, store } from '#/testing/app';
import { atLogout } from './atLogout';
import { getFromChain, getRToken, getToken, saveInChain } from './secureStore';
import { loginAction, logoutAction } from './session';
import { logoutFunction, saveJWT } from './tokens';

const dispatched: string[] = [];
const dispatch = ((action: UnknownAction) => {
  dispatched.push(action.type);
  return store.dispatch(action);
}) as AppDispatch;

beforeEach(() => {
  dispatched.length = 0;
});

test('a logout leaves nothing of the member', async () => {
  const guest = store.getState();
  const fields = { ...Constants };
  await saveJWT({ accessToken: 'access', refreshToken: 'refresh' });
  loginAction(store.dispatch, { userId: 7, msisdn: '962790000000' });
  store.dispatch(actions.updateUserInfo({ member_id: 7, phone: '962790000000', phone_verified: 1 }));
  store.dispatch(actions.updateCartItems({ items: [] }));
  store.dispatch(actions.updateCartItemsNumber(1));
  store.dispatch(actions.updateWishListItems({ items: [] }));
  store.dispatch(actions.updatePregnancyHomePage({ payload: true }));
  store.dispatch(actions.updatePopupView({ key: 'childAdded', props: { phr: { name: 'Sara' } } }));
  store.dispatch(actions.updateNotificationCenterCount(3));
  store.dispatch(actions.keepDraft({ key: 'communityPost/', content: { caption: 'Which?' } }));
  store.dispatch(actions.keepQuestion('A cough'));
  store.dispatch(actions.addPregnancy({ status: 'active' }));
  store.dispatch(actions.keepLoss(true));
  store.dispatch(actions.updateGroupStatus(true));
  store.dispatch(actions.updateLastConsultation({ consultation_id: 4 }));
  // What the servers offer in the phone's country outlasts a member.
  store.dispatch(actions.updateServiceMediums({ gsm: 0, chat: 1 }));
  store.dispatch(actions.updateQuestionImagesCount(3));
  Constants.currentAddress = { addressId: 1 };
  Constants.postVerifyAction = () => {};
  // It would open this member's chat once the next one has subscribed.
  store.dispatch(actions.keepForPlan({ name: 'QVNewChat', params: { consultation_id: 3001 } }));
  Constants.labsAndDrugsOrderLongLat = { latitude: '31.9', longitude: '35.9', addressId: 1 };
  Constants.gender = 'female';
  Constants.COUNTRY_CODE = 'SA';
  await keyValue.set('userCountryCode', 'SA');
  await keyValue.set('SearchHistory', '["insomnia"]');
  await keyValue.set('waitingRoomTimeStamp_5', '1');
  await AsyncStorage.setItem('entryOfAnEarlierVersion', '1');
  storage.set('clockBehind', 5);
  storage.set('consultationPopUp', 5);
  await saveInChain('sendBirdFCM', 'sendBirdFCM', 'push');
  const reset = jest.spyOn(analytics, 'reset');
  const reported = [jest.spyOn(crashReports, 'setUserId'), jest.spyOn(crashReports, 'setAttributes')];

  logoutAction(dispatch);

  expect(store.getState()).toEqual({
    ...guest,
    consultationInfo: { ...guest.consultationInfo, serviceMediums: { gsm: 0, chat: 1 } },
    general: { ...guest.general, questionImageCount: 3 },
  });
  expect(reset).toHaveBeenCalledTimes(1);
  expect(reported.map(({ mock }) => mock.lastCall)).toEqual([[''], [{ Phone: '' }]]);
  expect({ ...Constants }).toEqual({ ...fields, store: Constants.store, COUNTRY_CODE: 'SA' });
  expect(await getToken()).toBeUndefined();
  expect(await getRToken()).toBeUndefined();
  expect(await getFromChain('sendBirdFCM')).toBeUndefined();
  expect(await keyValue.get('SearchHistory')).toBeNull();
  expect(await AsyncStorage.getAllKeys()).toEqual(['userCountryCode']);
  expect(storage.getNumber('consultationPopUp')).toBeUndefined();
  expect([storage.getNumber('clockBehind'), storage.getBoolean('engagementLeft')]).toEqual([5, true]);
});

test('what a guest stores right after a logout stays, and nothing of before is read any more', async () => {
  await keyValue.set('magentoGuestCart', 'of the member');
  logoutAction(dispatch);
  const found = keyValue.get('magentoGuestCart');
  keyValue.set('magentoGuestCart', 'of the guest');
  expect([await found, await keyValue.get('magentoGuestCart')]).toEqual([null, 'of the guest']);
});

test('the steps of a logout still find the member, and a broken one stops nothing', async () => {
  const report = jest.spyOn(crashReports, 'recordError').mockResolvedValue();
  await saveJWT({ accessToken: 'access', refreshToken: 'refresh' });
  loginAction(store.dispatch, { userId: 7 });
  let found: unknown[] = [];
  const ends = [
    atLogout(() => JSON.parse('broken')),
    atLogout(async () => {
      found = [store.getState().loggedUser?.userId, await getRToken()];
    }),
  ];
  logoutFunction();
  for (const end of ends) end();
  await pass();
  expect(found).toEqual([7, 'refresh']);
  expect(report).toHaveBeenCalledTimes(1);
  expect(store.getState().loggedUser).toBeNull();
});

test('a login keeps the biometric choice made on the way, once', async () => {
  Constants.ACTIVE_FACE_ID = true;
  loginAction(dispatch, { userId: 7 });
  expect([Constants.ACTIVE_FACE_ID, Constants.BIO_AUTH_ACTIVE]).toEqual([false, true]);
  expect(JSON.parse((await keyValue.get('bioAuthSettings')) ?? '')).toMatchObject({
    seen: true,
    active: true,
  });
  expect(dispatched).toEqual([
    'loggedUser/loginUser',
    'drafts/removeDraftsOfOthers',
    'consultationInfo/updateLastConsultation',
    'general/updateModalView',
  ]);
});
