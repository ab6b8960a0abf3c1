/*
 * Puts three measures on `window` and shows a list of 1000 rows for the scrolling one. `request`
 * sets the service client against a bare fetch, and `save` sets the longest block during a state
 * change against that of an idle page. Both sign in through `readMember`, which leaves the bearer
 * token in `Constants` for the calls that follow.
 */
import { registerRootComponent } from 'expo';
import { View } from 'react-native';
import { getMemberInfo, loginMember } from '#/core/endpoints';
import type { Member } from '#/core/records/member';
import { getHeaders } from '#/core/service/requestHeaders';
import { sendNewRequest } from '#/core/service/serviceClient';
import { getToken } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { loginUser, updateUserField } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import { bootstrap } from '#/core/theme/theme';
import { httpFetch } from '#/platform/network/http';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { longestBlock, median, middle, scrollingFrames } from './timing';

const PATH = 'countries/14';
const REQUESTS = 150;

/** What `scripts/bench.mjs` measures in a page of its own. Each gives milliseconds. */
const measures = {
  /** A member's request through the service client, and the same one bare. */
  async request() {
    await readMember();
    const client: number[] = [];
    const bare: number[] = [];
    const request = { method: 'GET', link: PATH, active: true } as const;
    const address = `https://${Constants.API_V1_SERVER()}.com/active/v1/${PATH}`;
    // Made before the loop, so the bare time covers the fetch and the parsing of its JSON, but not
    // the making of headers.
    const headers = await getHeaders(request, await getToken());
    const turns = [
      async () => bare.push(await timeOf(async () => (await httpFetch(address, { headers })).json())),
      async () => client.push(await timeOf(() => sendNewRequest(request))),
    ];
    // `reverse` turns the array in place, so the order flips with each pass: the client goes first
    // in pass 0, the bare request in pass 1.
    for (let count = 0; count < REQUESTS; count++) {
      // Each goes first in turn, since the second has to wait for what the first has left behind.
      for (const turn of turns.reverse()) await turn();
    }
    // This must come before the medians below, because `median` sorts its array in place and would
    // break the pairs; `map` gives it a copy here. With client 12, 9, 10 and bare 8, 7, 5 the
    // differences are 4, 2, 5 and the value is 4, though the medians 10 and 7 lie only 3 apart.
    const value = median(client.map((time, count) => time - (bare[count] ?? 0)));
    return { value, measured: median(client), bare: median(bare) };
  },

  /** The longest time that nothing else could run, while a member's state is saved and while nothing happens. */
  async save() {
    const { store, persistor } = initReduxStore();
    Constants.store = store;
    await persistor.restored;
    store.dispatch(loginUser(await readMember()));
    // The result is dropped, so a block that the login causes during this wait counts in neither
    // figure.
    await longestBlock();
    const bare = await middle(longestBlock);
    // A random name makes each dispatch a real change, so that no run finds the state as it was.
    const measured = await middle(() => {
      store.dispatch(updateUserField({ name: String(Math.random()) }));
      return longestBlock();
    });
    return { measured, bare };
  },

  scroll: scrollingFrames,
};

async function readMember(): Promise<Member> {
  const login = { login_method: 'mobile', mobile: '962790000001', password: 'welcome1' };
  const { data } = await loginMember(login);
  // Has to be set before `getMemberInfo`, which is given nothing that says whose record is wanted.
  Constants.bearerToken = data?.user?.jwt?.accessToken;
  const member = await getMemberInfo({});
  // Stops as well when there is no `data` at all, so nothing is measured without a member.
  if (!member.data?.phrs) throw new Error('The sample member has no record');
  return { ...member.data, userId: member.data.member_id };
}

async function timeOf(work: () => Promise<unknown>): Promise<number> {
  // When `work` rejects, the error goes on to the caller and no time is returned.
  const start = performance.now();
  await work();
  return performance.now() - start;
}

const rows = Array.from({ length: 1000 }, (_, id) => ({ id, name: `Row ${id}` }));

function LongList() {
  // The hours run from 1 to 12 and start again: id 11 gives 12, id 12 gives 1.
  return (
    <QVPaginatedList
      staticMode
      data={rows}
      idField="id"
      renderItem={({ item }) => (
        <View style={{ flexDirection: 'row', gap: 12, padding: 16 }}>
          <QVImage source="ic_drugs" />
          <View>
            <Text>{item.name}</Text>
            <Text>{`Taken every ${(item.id % 12) + 1} hours`}</Text>
          </View>
        </View>
      )}
    />
  );
}

bootstrap();
registerRootComponent(LongList);
Object.assign(window, { measures });
