import { sendNewRequest } from '#/core/service/serviceClient';
import { getHashInfo, getMemberInfo, removeUserInterests, uploadProfileImage } from './account';
import { getReply, likePosts } from './community';
import {
  cancelConference,
  consultationInfo,
  deleteConsultation,
  getChatLog,
  getConsultationInbox,
  getReasons,
  setReasons,
  setRecommendationSeen,
} from './consultations';
import { getTimeLine } from './directory';
import { deletePhrProfile, setPhrData, uploadPhrImage } from './health';
import { requestNewRefillDates } from './programmes';
import { getNotification } from './service';
import { editProductOnGuestCart, removeItemFromWishList } from './store';

jest.mock('#/core/service/serviceClient', () => ({ sendNewRequest: jest.fn() }));
jest.mock('#/core/logger', () => ({ qv_log: jest.fn() }));
jest.mock('#/core/settings/constants', () => ({ Constants: { memberInfoExpand: ['phrs', 'country'] } }));

const sent = jest.mocked(sendNewRequest);
const file = { uri: 'file:///scan.jpg', type: 'image/jpeg', name: 'scan.jpg' };
const page = { page: 2, 'per-page': 50 };
const chat = { consultation_id: 7, ...page };
const visit = { phr_id: 3, facility_id: 8 };
const item = { id: 'c1', itemId: 4 };
const offline = { action: 'patient_offline_chat' };
const both = { id: 5, consultation_id: 6 };

const api = { active: true };
const quiet = { active: true, skipEvent: true };
const signedIn = { active: true, forceAuth: true };

test.each<[string, () => unknown, object | null | undefined, object]>([
  // The payload fills the path and is sent whole.
  ['GET consultations/7/chat-history', () => getChatLog(chat), chat, api],
  ['PUT consultations/7/cancel', () => cancelConference(chat), chat, api],
  ['GET clinic/timeline/3/facilities/8/timeline', () => getTimeLine(visit), visit, api],
  ['DELETE members/delete-interests', () => removeUserInterests([5, 7]), [5, 7], api],
  ['GET consultations', () => getConsultationInbox(page), page, { ...signedIn, list: true }],
  // An id or a file stands beside it.
  ['PUT phrs/4', () => setPhrData({ height: 170 }, 4), { height: 170 }, api],
  [
    'POST phrs/upload-image',
    () => uploadPhrImage(visit, file),
    visit,
    { ...api, file, fileKey: 'imageFile' },
  ],
  [
    'POST members/upload-account-image',
    () => uploadProfileImage(file),
    {},
    { ...signedIn, file, fileKey: 'imageFile' },
  ],
  // Other servers and bare replies.
  ['POST posts/15/like', () => likePosts(15), undefined, { server: 'PIS' }],
  ['GET comments/9/replies', () => getReply(page, 9), page, { server: 'PIS' }],
  ['PUT guest-carts/c1/items/4', () => editProductOnGuestCart(item), item, { server: 'magento' }],
  ['DELETE wishlist/4', () => removeItemFromWishList(item), {}, { server: 'magento' }],
  ['POST cdm-user/request-refill?phr_id=3', () => requestNewRefillDates(visit), visit, {}],
  // Rules of their own.
  ['GET members/current-info', () => getMemberInfo({}), { expand: 'phrs,country' }, signedIn],
  [
    'GET members/current-info',
    () => getMemberInfo({ expand: 'interests' }),
    { expand: 'phrs,country,interests' },
    signedIn,
  ],
  ['GET consultations/5', () => consultationInfo(both), both, api],
  ['GET consultations/7', () => consultationInfo(chat), chat, api],
  ['GET cdm-users/reasons', () => getReasons({ service_type_id: 24 }), { service_type_id: 24 }, api],
  ['GET consultations/reasons', () => getReasons({}), {}, api],
  ['POST offline-chats/add-reasons', () => setReasons(offline), offline, signedIn],
  ['PUT recommendations/12/seen', () => setRecommendationSeen(12), null, quiet],
  ['DELETE phrs/7', () => deletePhrProfile(7), { id: 7 }, api],
  ['GET notifications', () => getNotification(page), page, { ...quiet, list: true }],
  ['GET notifications/31', () => getNotification(null, 31), null, quiet],
  ['POST notifications/seen', () => getNotification(null, 'seen', 'POST'), null, quiet],
])('%s', (line, call, data, flags) => {
  call();
  const [method, link] = line.split(' ');
  expect(sent.mock.calls).toEqual([[{ method, link, data, ...flags }]]);
});

test.each(['a/../b', '?c=d#e', '%2F..%2F', "it's (1)*!", 'رمز'])(
  'the outside value %s stays one segment',
  (hash) => {
    getHashInfo({ hash });
    const { pathname, search } = new URL(`https://host/${sent.mock.calls[0]?.[0].link}`);
    expect([...pathname.split('/').map(decodeURIComponent), search]).toEqual([
      '',
      'members',
      'take-short-link',
      hash,
      '',
    ]);
  },
);

test.each(['', '.', '..'])('nothing is sent for the id "%s", which would name other records', async (id) => {
  expect(await deleteConsultation({ consultation_id: id })).toMatchObject({ code: 404 });
  expect(sent).not.toHaveBeenCalled();
});
