/*
 * Declares the requests for signing in, the member's record, interests, referral codes and device
 * registration. Rows made with `about` tie a request to a subject that open screens follow, so
 * that a write there tells them their data is old. Merging and deleting an account also carry a
 * way to read the member back and a test of whether the write took place. Requests made after the
 * member has left bypass the rows and bring their own token.
 */
import type { RecommendedTopics, SubCategory } from '#/core/records/content';
import type { Member, ReferralCoupon } from '#/core/records/member';
import type {
  LoginAnswer,
  MagicLink,
  PinCodeAnswer,
  PinCodeDelivery,
  Registered,
} from '#/core/records/signIn';
import type { Unread } from '#/core/records/values';
import { type ApiResponse, sendNewRequest } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { getGenderKey } from '#/core/utils/people';
import { about, api, rawApi } from './endpoint';
import { once } from './once';

const ofMember = about('member');
const ofInterests = about('interests');

export const loginMember = api.post('members/login')<LoginAnswer>;
export const registerMember = api.post('members')<Registered>;
export const forgotPassword = api.post('members/forgot-password')<Unread>;
export const getHashInfo = api.put('members/take-short-link/{hash}')<MagicLink>;
/**
 * Kept private so that callers go through `getMemberInfo`, which adds the standard `expand` and
 * converts the gender.
 */
const currentMember = about('member', 'programmes').get('members/current-info', { forceAuth: true })<Member>;

/** `expand` names what is wanted beside what every screen needs. The servers say some genders in Arabic. */
export async function getMemberInfo(options: { expand?: string }): Promise<ApiResponse<Member>> {
  // With `memberInfoExpand` of ['a', 'b'] and an `expand` of 'c', the server is sent 'a,b,c';
  // without an `expand` it is 'a,b', with no comma left at the end.
  const expand = Constants.memberInfoExpand.join(',');
  const reply = await currentMember({ expand: options.expand ? `${expand},${options.expand}` : expand });
  const { data } = reply;
  // The reply is copied, not changed in place. One without data or without a gender is passed on
  // as it came.
  return data?.gender ? { ...reply, data: { ...data, gender: getGenderKey(data.gender) } } : reply;
}

/** Puts the account of the token, which lacks a phone, into the member's own. */
export const mergeAccount = once(
  ofMember.post('members/merge-accounts')<Member>,
  async ({ access_token }: { access_token?: string }) => {
    // Must be set before the read below, which is to ask about the account of this token. A phone
    // on the member that comes back shows that the merge went through, since that account had
    // none.
    Constants.oneTimeToken = access_token;
    const other = await getMemberInfo({});
    // Nobody goes by that token any more.
    return other.code === 401 ? getMemberInfo({}) : other;
  },
  (member) => (member.phone ? member : undefined),
  { name: 'mergeAccount' },
);

/**
 * The id is an argument of its own: `updateMemberInfo(payload, 7)` goes to `members/7`, whatever
 * the payload holds.
 */
export const updateMemberInfo = ofMember.put('members/{memberId}', {
  args: 'payload, id',
  forceAuth: true,
})<Member>;
export const uploadProfileImage = ofMember.post('members/upload-account-image', {
  args: 'file',
  forceAuth: true,
  fileKey: 'imageFile',
})<Unread>;
export const removeAccountImage = ofMember.delete('members/delete-account-image', {
  skipEvent: true,
})<Unread>;
/**
 * The path doesn't end in a place, so the retry that `endpoint.ts` gives to deleting one record
 * doesn't apply. Reading the member back takes its part.
 */
export const deactivateAccount = once(
  api.delete('members')<Unread>,
  async () => {
    // Here a refused token is the good outcome: 401 and 704 become a 200 with `isGone: true`.
    // Other replies keep their own code and say `isGone: false`, so a member who can still be read
    // counts as not deleted.
    const reply = await getMemberInfo({});
    // Nobody goes by this token any more, and it can't be renewed.
    return reply.code === 401 || reply.code === 704
      ? { code: 200, data: { isGone: true } }
      : { ...reply, data: { isGone: false } };
  },
  ({ isGone }) => isGone,
  { name: 'deactivateAccount' },
);
// By then the member has left, so these carry the `token` that was theirs.
export const logoutMember = (
  data: { registration_id?: string; device_udid: string },
  token: string,
): Promise<ApiResponse<Unread>> =>
  sendNewRequest({ data, link: 'members/logout', method: 'POST', active: true, token });
/**
 * Built by hand because the rows take no `token`. The id goes into the path as it is, so 12 gives
 * `consultations/12/cancel`.
 */
export const cancelLeft = (consultationId: number, token: string): Promise<ApiResponse<Unread>> =>
  sendNewRequest({
    data: {},
    link: `consultations/${consultationId}/cancel`,
    method: 'PUT',
    active: true,
    token,
  });
/**
 * Adding and removing share their subject with `getSubCategoriesList`, so either one makes that
 * list old.
 */
export const addUserInterests = ofInterests.post('members/add-interests');
export const removeUserInterests = ofInterests.delete('members/delete-interests');
export const getSubCategoriesList = ofInterests.list('sub-category')<SubCategory>;
export const getSuggestionSubCategory = api.get('sub-categories/recommended')<RecommendedTopics>;
/**
 * The bare body comes back here, without the envelope, so there is no `code` beside the data to
 * check.
 */
export const ActivateReferralCode = rawApi.put('members/use-referral-code')<Unread>;
export const getInvitationCoupon = rawApi.get('members/referral-coupon', { forceAuth: true })<
  ReferralCoupon | undefined
>;
export const registerDevice = api.post('members/register-device', { skipEvent: true })<Unread>;
export const registerPushKitToken = api.post('members/register-push-kit-token', { skipEvent: true })<Unread>;

export const validateToken = api.post('members/validate-token')<PinCodeAnswer>;
export const requestPincodeNew = api.post('members/request-pin-code')<PinCodeDelivery>;
export const verifyPincodeNew = api.post('members/verify-pin-code')<PinCodeAnswer>;
export const updatePhrPhone = ofMember.put('phrs/{phrId}/update-phone', { args: 'payload, id' })<Unread>;
