import { jwtDecode } from 'jwt-decode';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { keyValue } from '#/platform/storage/keyValue';
import { crashReports } from '#/platform/vendors/crashReports';
import { getToken, readRToken, setRToken, setToken, tokenVersion } from './secureStore';
import { logoutAction } from './session';

export type TokenPair = { accessToken: string; refreshToken: string };

type Renew = (payload: { token: string; forceAnonymous: true }) => Promise<ApiResponse<TokenPair>>;

export const ACCESS_TOKEN_MINUTES = 60;
const REFRESH_TOKEN_MINUTES = 10;

export async function saveJWT(jwt: TokenPair | null | undefined): Promise<void> {
  if (!jwt) return;
  Constants.bearerToken = jwt.accessToken;
  // Both at once: a logout in between would remove the first and leave the second.
  await Promise.all([setToken(jwt.accessToken), setRToken(jwt.refreshToken)]);
}

/** Every request asks about the same token. */
let lastRead: { token: string; exp?: number } | undefined;

/** Whether the token has more than this many whole minutes left. */
export function checkEndToken(token: string | null | undefined, minutes: number): boolean {
  if (!token) return false;
  try {
    if (lastRead?.token !== token) lastRead = { token, exp: jwtDecode(token).exp };
    const { exp } = lastRead;
    return exp !== undefined && Math.trunc((exp * 1000 - Date.now()) / 60_000) > minutes;
  } catch {
    return false;
  }
}

/** The local logout: it neither tells the server nor opens a screen. */
export function logoutFunction(): void {
  try {
    if (Constants.store) logoutAction(Constants.store.dispatch, { hasRunOut: true });
    upward.hideActionSheet();
  } catch (error) {
    // A screen that fails to follow must not keep the request from being answered.
    crashReports.recordError(error as Error);
  }
}

async function olderRefreshToken(): Promise<string | undefined> {
  const text = await keyValue.get('jwtData');
  try {
    return JSON.parse(text ?? 'null')?.refreshToken;
  } catch {
    return undefined;
  }
}

/** A new pair for the stored refresh token, or why there is none. */
async function renewal(renew: Renew): Promise<TokenPair | 'ended' | 'unanswered'> {
  try {
    const refreshToken = (await readRToken()) || (await olderRefreshToken());
    if (!refreshToken || !checkEndToken(refreshToken, REFRESH_TOKEN_MINUTES)) return 'ended';
    const { code, data } = await renew({ token: refreshToken, forceAnonymous: true });
    if (code === 200 && data?.accessToken) return data;
    return isRefusal(code) ? 'ended' : 'unanswered';
  } catch {
    return 'unanswered';
  }
}

/**
 * Renews the access token. It logs out when the refresh token is missing, expired or refused; after any other
 * failure both tokens stay for the next try. Run by one request at a time.
 */
export async function checkJWT(renew: Renew): Promise<void> {
  const held = Constants.bearerToken;
  Constants.bearerToken = undefined;
  const version = tokenVersion();
  // Who logs out or signs in while the refresh runs has decided which tokens there are.
  const overtaken = () => version !== tokenVersion();

  const stored = (await getToken(true)) ?? held;
  if (overtaken()) return;
  if (checkEndToken(stored, ACCESS_TOKEN_MINUTES)) {
    Constants.bearerToken = stored;
    return;
  }
  const outcome = stored ? await renewal(renew) : 'ended';
  if (overtaken()) return;
  if (outcome === 'ended') logoutFunction();
  else if (outcome === 'unanswered') Constants.bearerToken = stored;
  else await saveJWT(outcome);
}
