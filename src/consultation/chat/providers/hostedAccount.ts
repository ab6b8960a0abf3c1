import type { Member } from '#/core/records/member';
import { farewell } from '#/core/session/farewells';
import { getFCMToken } from '#/core/session/pushToken';
import { readMember } from '#/core/session/readMember';
import { getFromChain, saveInChain, sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';
import { createHostedChatClient } from '#/platform/network/hostedChat';
import type { HostedAccount, HostedChatClient, Pages } from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { push } from '#/platform/vendors/push';

/** In the secure store, since it holds the member's token on the service. */
const PUSH_ENTRY = 'sendBirdFCM';

export const channelUrl = (name: number | string | undefined): string => `channel_${name}`;

export function hostedAccountOf(member: Member | undefined): HostedAccount | undefined {
  if (!member?.sendBirdToken) return undefined;
  const { userId, authToken, appId } = member.sendBirdToken;
  return { userId: String(userId), authToken, appId: appId || Constants.SENDBIRD_APP_ID() };
}

/** Connects for one piece of work. The service sends no pushes to a member who stays connected. */
export async function withHostedClient<Result>(
  { appId, userId, authToken }: HostedAccount,
  work: (client: HostedChatClient) => Promise<Result>,
): Promise<Result> {
  const client = await createHostedChatClient(appId);
  try {
    await client.connect(userId, authToken);
    return await work(client);
  } finally {
    client.disconnect();
  }
}

export async function allPages<Item>(pages: Pages<Item>): Promise<Item[]> {
  const items: Item[] = [];
  while (pages.hasMore()) items.push(...(await pages.next()));
  return items;
}

/** Has the doctor's messages pushed to this phone, and keeps what it takes to end that. */
export function registerNotification(client: HostedChatClient, account: HostedAccount): Promise<void> {
  const session = sessionNumber();
  return quietly(async () => {
    const token = await (device.os === 'ios' ? push.getAPNSToken() : getFCMToken());
    if (!token || session !== sessionNumber()) return;
    // Written first: a logout during the request must find it.
    saveInChain(PUSH_ENTRY, PUSH_ENTRY, JSON.stringify({ token, ...account }));
    await client.registerPushToken(token);
  });
}

/** Whose first chat is still to come hears of its first words too, though the app be closed by then. */
export function registerForChats(): Promise<void> {
  return quietly(async () => {
    const { code, data } = await readMember('sendBirdToken');
    const account = code === 200 ? hostedAccountOf(data) : undefined;
    if (!account) return;
    await withHostedClient(account, async (client) => {
      await client.pushEveryMessage();
      await registerNotification(client, account);
    });
  });
}

type Registration = HostedAccount & { token: string };

async function registration(): Promise<Registration | undefined> {
  const entry = await getFromChain(PUSH_ENTRY);
  return entry && JSON.parse(entry.password);
}

const unregister = farewell('chatPushes', async (left: Registration) => {
  await withHostedClient(left, (client) => client.unregisterPushToken(left.token));
  // An iPhone keeps its token, so this has ended the pushes of somebody who has signed in meanwhile too.
  const next = await registration();
  if (next) await withHostedClient(next, (client) => client.registerPushToken(next.token));
  return true;
});

/** At a logout: the member's messages no longer reach this phone. */
export async function endChatPushes(): Promise<void> {
  const left = await registration();
  if (left) await unregister(left);
}
