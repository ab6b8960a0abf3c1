/*
 * Calls the endpoint functions and compares what reaches the network double with what a table
 * expects. Each row names the method and path, the call, the payload and a set of traits. The
 * shared test makes the call first as a guest and then signed in, and reads the traits off the
 * replies, the recorded requests and the tracked errors. Two further tests cover ids that come
 * from outside: odd characters have to stay within one path segment, and ids that would change the
 * path must not be sent at all.
 */
import { serialize } from '#/core/service/queryText';
import { Constants } from '#/core/settings/constants';
import { pass, signIn, tracked } from '#/testing/app';
import { network, status } from '#/testing/network';
import { getHashInfo, getMemberInfo, removeUserInterests, uploadProfileImage } from './account';
import { getReply, likePosts } from './community';
import {
  consultationInfo,
  deleteConsultation,
  getChatLog,
  getConsultationInbox,
  getReasons,
  linkConsultationWithPHR,
  setReasons,
  setRecommendationSeen,
} from './consultations';
import { getTimeLine } from './directory';
import { deletePhrProfile, setPhrData, uploadPhrImage } from './health';
import { requestNewRefillDates } from './programmes';
import { getNotification } from './service';
import { editProductOnGuestCart, removeItemFromWishList } from './store';

const file = { uri: 'file:///scan.jpg', type: 'image/jpeg', name: 'scan.jpg' };
const page = { page: 2, 'per-page': 50 };
/**
 * Carries an id for the path together with paging, so a row can show that the 7 fills the path and
 * still stays in the payload.
 */
const chat = { consultation_id: 7, ...page };
const visit = { phr_id: 3, facility_id: 8 };
const item = { id: 'c1', itemId: 4 };
const offline = { action: 'patient_offline_chat' };
/**
 * With both ids present, id decides the path: the row expects consultations/5, while chat, which
 * has just consultation_id, leads to consultations/7.
 */
const both = { id: 5, consultation_id: 6 };

const expand = Constants.memberInfoExpand.join();

/**
 * The traits most rows start from. The test takes server out and compares the rest as a whole, so
 * a trait added here must also be worked out in the test's last expectation.
 */
const api = {
  server: Constants.API_V1_SERVER(),
  enveloped: true,
  forGuests: true,
  reported: true,
  list: false,
};
const quiet = { ...api, reported: false };
const signedIn = { ...api, forGuests: false };
const bare = { ...api, enveloped: false, reported: false };
const community = { ...api, server: Constants.PIS_SERVER() };
const shop = { ...bare, server: Constants.MAGENTO_SERVER() };

// The text before the first space is the method. What follows a question mark is checked apart
// from the path, as phr_id=3 is in the refill row.
test.each<[string, () => Promise<unknown>, object | null | undefined, typeof api]>([
  // The payload fills the path and is sent whole.
  ['GET consultations/7/chat-history', () => getChatLog(chat), chat, { ...api, list: true }],
  ['PUT consultations/7/link-with-phr', () => linkConsultationWithPHR(chat), chat, api],
  ['GET clinic/timeline/3/facilities/8/timeline', () => getTimeLine(visit), visit, { ...api, list: true }],
  ['DELETE members/delete-interests', () => removeUserInterests([5, 7]), [5, 7], api],
  ['GET consultations', () => getConsultationInbox(page), page, { ...signedIn, list: true }],
  // An id or a file stands beside it.
  ['PUT phrs/4', () => setPhrData({ height: 170 }, 4), { height: 170 }, api],
  [
    'POST phrs/upload-image',
    () => uploadPhrImage(visit, file),
    { phr_id: '3', facility_id: '8', active: '1', imageFile: file },
    api,
  ],
  [
    'POST members/upload-account-image',
    () => uploadProfileImage(file),
    { active: '1', imageFile: file },
    signedIn,
  ],
  // Other servers and bare replies.
  ['POST posts/15/like', () => likePosts(15), undefined, community],
  ['GET comments/9/replies', () => getReply(page, 9), page, { ...community, list: true }],
  ['PUT guest-carts/c1/items/4', () => editProductOnGuestCart(item), item, shop],
  ['DELETE wishlist/4', () => removeItemFromWishList(item), {}, shop],
  ['POST cdm-user/request-refill?phr_id=3', () => requestNewRefillDates(visit), visit, bare],
  // Rules of their own.
  ['GET members/current-info', () => getMemberInfo({}), { expand }, signedIn],
  [
    'GET members/current-info',
    () => getMemberInfo({ expand: 'interests' }),
    { expand: `${expand},interests` },
    signedIn,
  ],
  ['GET consultations/5', () => consultationInfo(both), both, api],
  ['GET consultations/7', () => consultationInfo(chat), chat, api],
  [
    'GET cdm-users/reasons',
    () => getReasons({ service_type_id: 24 }),
    { service_type_id: 24 },
    { ...api, list: true },
  ],
  ['GET consultations/reasons', () => getReasons({}), {}, { ...api, list: true }],
  ['POST offline-chats/add-reasons', () => setReasons(offline), offline, signedIn],
  ['PUT recommendations/12/seen', () => setRecommendationSeen(12), null, quiet],
  ['DELETE phrs/7', () => deletePhrProfile(7), { id: 7 }, api],
  ['GET notifications', () => getNotification(page), page, { ...quiet, list: true }],
  ['GET notifications/31', () => getNotification(null, 31), null, quiet],
  ['POST notifications/seen', () => getNotification(null, 'seen', 'POST'), null, quiet],
])('%s', async (line, call, data, { server, ...traits }) => {
  const [operation = '', query = ''] = line.split('?');
  // First as a guest: a request that was recorded means the endpoint is open to guests. The splice
  // also empties the record, so that no guest request is mistaken for a signed-in one.
  network.answer(operation, {});
  await call();
  const forGuests = network.requests.splice(0).length > 0;

  await signIn();
  // The first call gets a single object and the second a 500. An endpoint that expects a list
  // turns the object into code 604, a bare one returns it without a code, and the failure shows
  // whether an error is reported.
  network.answer(operation, { id: 1 }, status(500, {}));
  const [reply] = [await call(), await call()] as { code?: number }[];
  await pass();
  const [request] = network.requests;
  expect(request?.url).toContain(`//${server}`);
  expect(request?.url).toContain(query);
  // A query holds text, so the expected payload takes the same way: page 2 becomes '2' before it
  // is compared.
  const asQuery = Object.fromEntries(new URLSearchParams(serialize(data)));
  expect(request?.data).toEqual(operation.startsWith('GET') ? asQuery : data);
  expect({
    forGuests,
    enveloped: reply?.code !== undefined,
    list: reply?.code === 604,
    reported: tracked('API Error').length > 0,
  }).toEqual(traits);
});

test.each(['a/../b', '?c=d#e', '%2F..%2F', "it's (1)*!", 'رمز'])(
  'the outside value %s stays one segment',
  async (hash) => {
    network.answer('PUT members/take-short-link/{hash}', {});
    await getHashInfo({ hash });
    // Parsing shows where a value would break out: a raw 'a/../b' would shrink to 'b', and
    // '?c=d#e' would land in search and anchor. One decoding must give back the very value, so
    // '%2F..%2F' needs its percent signs encoded too.
    const { pathname, search, hash: anchor } = new URL(network.requests[0]?.url ?? '');
    expect([decodeURIComponent(pathname.split('/').at(-1) ?? ''), search, anchor]).toEqual([hash, '', '']);
  },
);

// Encoding does not help here, because a URL parser resolves '.' and '..' as steps in the path and
// an empty id leaves the bare collection. The refusal therefore has to come before the network.
test.each(['', '.', '..'])('nothing is sent for the id "%s", which would name other records', async (id) => {
  expect(await deleteConsultation({ consultation_id: id })).toMatchObject({ code: 404 });
  expect(network.requests).toEqual([]);
});
