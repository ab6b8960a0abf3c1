import { Constants, deployment } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';
import { followInstallLink } from './followInstallLink';

const navigation = { navigate() {}, getState: () => ({ routes: [] }), dispatch() {} };
const shortLink = `https://${deployment.shortLinkHost}/x`;

test.each([
  ['Magic_link', 'abc', ['abc']],
  [
    'CoronaRecommendation',
    `${shortLink}?link=https%3A%2F%2Fwww.example.com%2Fr%2Fabc`,
    ['https://www.example.com/r/abc'],
  ],
  ['Magic_link', shortLink, []],
  ['spring', 'abc', []],
  ['Magic_link', undefined, []],
])('campaign %s with %s signs in by %j, once', async (campaign, creative, expected) => {
  const follow = jest.spyOn(upward, 'handleHashInfo');
  Constants.adjustData = { campaign, creative };
  await keyValue.set('@ShowRegistrationOnOpen', 'yes');
  await followInstallLink(navigation);
  await followInstallLink(navigation);
  expect(follow.mock.calls.map(([link]) => link)).toEqual(expected);
});
