import { Constants } from '#/core/settings/constants';
import { api, rawApi } from './endpoint';

export const loginMember = api.post('members/login');
export const registerMember = api.post('members');
export const forgotPassword = api.post('members/forgot-password');
export const getHashInfo = api.put('members/take-short-link/{hash}');
export const mergeAccount = api.post('members/merge-accounts');

const currentMember = api.get('members/current-info', { forceAuth: true });

/** `expand` names what is wanted beside what every screen needs. */
export function getMemberInfo<Data = unknown>(options: { expand?: string }) {
  const expand = Constants.memberInfoExpand.join(',');
  return currentMember<Data>({ expand: options.expand ? `${expand},${options.expand}` : expand });
}

export const updateMemberInfo = api.put('members/{memberId}', { args: 'payload, id', forceAuth: true });
export const uploadProfileImage = api.post('members/upload-account-image', {
  args: 'file',
  forceAuth: true,
  fileKey: 'imageFile',
});
export const removeAccountImage = api.delete('members/delete-account-image', { skipEvent: true });
export const deactivateAccount = api.delete('members');
export const logoutMember = api.post('members/logout', { forceAuth: true });
export const addUserInterests = api.post('members/add-interests');
export const removeUserInterests = api.delete('members/delete-interests');
export const getSubCategoriesList = api.get('sub-category');
export const getSuggestionSubCategory = api.get('sub-categories/recommended');
export const ActivateReferralCode = rawApi.put('members/use-referral-code');
export const getInvitationCoupon = rawApi.get('members/referral-coupon', { forceAuth: true });
export const registerDevice = api.post('members/register-device', { skipEvent: true });
export const registerPushKitToken = api.post('members/register-push-kit-token', { skipEvent: true });

export const validateToken = api.post('members/validate-token');
export const requestPincodeNew = api.post('members/request-pin-code');
export const verifyPincodeNew = api.post('members/verify-pin-code');
export const updatePhrPhone = api.put('phrs/{phrId}/update-phone', { args: 'payload, id' });
