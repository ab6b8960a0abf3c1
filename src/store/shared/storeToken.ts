import { createMagentoToken } from '#/core/endpoints';
import type { StoreRefusal } from '#/core/records/store';
import { getStoreToken, sessionNumber, setStoreToken } from '#/core/session/secureStore';
import { joined } from '#/platform/joined';

/**
 * Sends a member's request to the store server, which knows its customers by a token of its own. The token is
 * fetched when there is none. When the store refuses it, a new one is fetched and the request goes out once more.
 */
export async function asCustomer<Reply>(request: () => Promise<Reply>): Promise<Reply> {
  const session = sessionNumber();
  // What began for a member who has left must not go out for the next one.
  const send = async () => (session === sessionNumber() ? request() : ({ code: 704 } as Reply));

  if (!(await getStoreToken())) await fetchToken();
  const used = await getStoreToken();
  const reply = await send();
  if (!used || !(reply as StoreRefusal).parameters?.resources) return reply;

  if ((await getStoreToken()) === used) await fetchToken();
  return send();
}

/** Requests that set out together wait for one token. */
const fetchToken = joined(async () => {
  const session = sessionNumber();
  const { code, data } = await createMagentoToken({});
  if (session === sessionNumber() && code === 200 && data?.token) await setStoreToken(data.token);
}, sessionNumber);
