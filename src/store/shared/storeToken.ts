import { createMagentoToken } from '#/core/endpoints';
import type { StoreRefusal } from '#/core/records/store';
import { getStoreToken, sessionNumber, setStoreToken } from '#/core/session/secureStore';

let fetching: { session: number; done: Promise<void> } | undefined;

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
function fetchToken(): Promise<void> {
  const session = sessionNumber();
  if (fetching?.session === session) return fetching.done;
  const done = createMagentoToken({}).then(async ({ code, data }) => {
    if (session !== sessionNumber()) return;
    if (code === 200 && data?.token) await setStoreToken(data.token);
    fetching = undefined;
  });
  fetching = { session, done };
  return done;
}
