/*
 * Checks the helpers that turn a post into words and a picture: author name, ownership, picture,
 * age and caption. They are called directly, without a screen, and the cases that depend on the
 * list of verified ids or on the clock set these themselves.
 */
import { Constants } from '#/core/settings/constants';
import { momentOf } from '#/core/time/moments';
import { speak } from '#/testing/app';
import { amal, hala, post } from '#/testing/community';
import { authorPicture, captionOf, getPostTime, getPostUserName, isOwn } from './postText';

test.each([
  ['an ordinary member', hala, 'H N'],
  ['a verified one', { ...hala, member_id: 99 }, 'Hala Nasser'],
  ['half a name', { ...hala, last_name: '' }, 'Group member'],
  ['nobody', undefined, 'Group member'],
])('the name of %s', (_, member, name) => {
  // The list is read at each call, so setting it here is enough. Only the row with id 99 matches
  // it and shows both names in full.
  Constants.PIS_VERIFIED_MEMBER_IDS = [99];
  expect(getPostUserName({ member })).toBe(name);
});

test("a post without an author is not a guest's own", () => {
  expect(isOwn({ member: { member_id: undefined } }, null)).toBe(false);
});

test("stock pictures count as none, and the member's own words show her present picture", () => {
  const me = { ...amal, imageLink: '/new.png' };
  expect(authorPicture({ member: { ...hala, image_url: '/qvo-female.png' } }, me)).toBeUndefined();
  expect(authorPicture({ member: { ...amal, image_url: '/old.png' } }, me)).toBe('/new.png');
});

// The clock stands at 12:05 UTC and both forms of the moment mean 12:00 UTC, so each gives five
// minutes. A missing moment gives no text at all.
test('times are read as UTC or as milliseconds, and told with Western digits', () => {
  jest.setSystemTime(Date.UTC(2026, 0, 1, 12, 5));
  speak('ar', 'pregnancy');
  const times = [momentOf('2026-01-01 12:00:00'), Date.UTC(2026, 0, 1, 12), undefined].map(getPostTime);
  expect(times).toEqual(['منذ 5 دقائق', 'منذ 5 دقائق', undefined]);
});

test('a row without words shows those of the post in it', () => {
  expect(captionOf(post(1, { caption: '', post: { caption: 'Inner' } }))).toBe('Inner');
});
