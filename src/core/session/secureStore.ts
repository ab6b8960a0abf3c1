import { Constants } from '#/core/settings/constants';
import { PERSONAL_SECRETS, type Secret } from '#/platform/storage/entries';
import { refusedChanges } from '#/platform/storage/refused';
import { secureStore } from '#/platform/storage/secureStore';
import { currentMember } from './currentMember';

type Credentials = { username: string; password: string };

let lastOperation: Promise<unknown> = Promise.resolve();
let tokenChanges = 0;
let endedSessions = 0;
/** The count of changes at which there was no token, so that not every request of a guest looks again. */
let foundEmpty: number | undefined;
/** Of a person's own. The key to the saved state must really be kept before anything is locked with it. */
const refused = refusedChanges<Credentials>();

/** A logout removes the tokens without waiting; what is asked for later must not find them any more. */
function inOrder<Result>(operation: () => Promise<Result>): Promise<Result> {
  const result = lastOperation.then(operation);
  lastOperation = result.catch(() => {});
  return result;
}

/** As `getFromChain`, but a store that can't be read rejects instead of looking empty. */
export async function readFromChain(service: Secret): Promise<Credentials | undefined> {
  return inOrder(async () => {
    if (refused.has(service)) return refused.get(service) ?? undefined;
    const text = await secureStore.get(service);
    return text === null ? undefined : (JSON.parse(text) as Credentials);
  });
}

export async function getFromChain(service: Secret): Promise<Credentials | undefined> {
  try {
    return await readFromChain(service);
  } catch {
    return undefined;
  }
}

const change = (service: Secret, entry: Credentials | null): Promise<boolean> =>
  inOrder(async () => {
    try {
      await (entry ? secureStore.set(service, JSON.stringify(entry)) : secureStore.remove(service));
      refused.delete(service);
      return true;
    } catch {
      if (PERSONAL_SECRETS.some((secret) => secret === service)) refused.set(service, entry);
      return false;
    }
  });

/** True once the entry is written, nothing when that failed. */
export const saveInChain = async (service: Secret, username: string, password: string) =>
  (await change(service, { username, password })) || undefined;

export const removeFromChain = (service: Secret): Promise<boolean> => change(service, null);

/** Counts the times that a token was stored or removed, so that a slow step can see that it came too late. */
export function tokenVersion(): number {
  return tokenChanges;
}

/** Counts the logouts, so that what began for one member does not go on for the next. */
export function sessionNumber(): number {
  return endedSessions;
}

export function setToken(token: string): Promise<true | undefined> {
  tokenChanges += 1;
  return saveInChain('credentials', 'token', token);
}

/** The access token, kept in memory once read; nothing for a guest. */
export async function getToken(): Promise<string | undefined> {
  if (Constants.bearerToken) return Constants.bearerToken;
  const version = tokenChanges;
  if (version === foundEmpty) return undefined;
  try {
    const token = (await readFromChain('credentials'))?.password;
    if (version !== tokenChanges) return token;
    if (!token) foundEmpty = version;
    else Constants.bearerToken = token;
    return token;
  } catch {
    return undefined;
  }
}

export function setRToken(token: string): Promise<true | undefined> {
  tokenChanges += 1;
  return saveInChain('refresh_credentials', 'refresh_token', token);
}

/** As `getRToken`, but a store that can't be read rejects instead of looking empty. */
export async function readRToken(): Promise<string | undefined> {
  return (await readFromChain('refresh_credentials'))?.password;
}

export async function getRToken(): Promise<string | undefined> {
  return readRToken().catch(() => undefined);
}

/** Removes the tokens with all that the secure store holds of a person. */
export function removeTokens(): void {
  tokenChanges += 1;
  endedSessions += 1;
  Constants.bearerToken = undefined;
  for (const secret of PERSONAL_SECRETS) removeFromChain(secret);
}

const STORE_TOKEN = 'magentoCustomerToken';

const currentMemberId = () => String(currentMember()?.userId);

/** The store server's own token. It is kept with its member's id, since an iPhone's entries outlive the app. */
export async function getStoreToken(): Promise<string | undefined> {
  const entry = await getFromChain(STORE_TOKEN);
  return entry?.username === currentMemberId() ? entry.password : undefined;
}

export function setStoreToken(token: string): Promise<true | undefined> {
  return saveInChain(STORE_TOKEN, currentMemberId(), token);
}
