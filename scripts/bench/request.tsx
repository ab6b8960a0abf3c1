/*
 * Offers a single measure on `window` and registers no component, so no screen of its own is drawn
 * beside the requests. `request` signs in, makes the headers once, then times the client and a
 * bare fetch in pairs, and returns the median of each in milliseconds.
 */
import { getMemberInfo, loginMember } from '#/core/endpoints';
import { getHeaders } from '#/core/service/requestHeaders';
import { sendNewRequest } from '#/core/service/serviceClient';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { httpFetch } from '#/platform/network/http';
import { median } from './timing';

const PATH = 'countries/14';
const REQUESTS = 150;

/** The milliseconds of a member's request through the service client, and of the same one bare. */
async function request() {
  await signIn();
  const client: number[] = [];
  const bare: number[] = [];
  const request = { method: 'GET', link: PATH, active: true } as const;
  const address = `https://${Constants.API_V1_SERVER()}.com/active/v1/${PATH}`;
  const headers = await getHeaders(request, await getToken());
  const turns = [
    async () => bare.push(await timeOf(async () => (await httpFetch(address, { headers })).json())),
    async () => client.push(await timeOf(() => sendNewRequest(request))),
  ];
  // The array itself is reversed on each pass, so over 150 passes each kind goes first 75 times.
  for (let count = 0; count < REQUESTS; count++) {
    // Each goes first in turn, since the second has to wait for what the first has left behind.
    for (const turn of turns.reverse()) await turn();
  }
  // With 150 times, `median` takes the one at index 75 after sorting, the upper of the middle two.
  return { measured: median(client), bare: median(bare) };
}

async function signIn(): Promise<void> {
  const login = { login_method: 'mobile', mobile: '962790000001', password: 'welcome1' };
  const { data } = await loginMember(login);
  Constants.bearerToken = data?.user?.jwt?.accessToken;
  // Read only to make sure that the login worked; the record itself is not kept.
  const member = await getMemberInfo({});
  if (!member.data?.phrs) throw new Error('The sample member has no record');
}

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

Object.assign(window, { measures: { request } });
