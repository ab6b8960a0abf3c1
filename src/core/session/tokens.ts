import { jwtDecode } from 'jwt-decode';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { upward } from '#/core/upward';
import { crashReports } from '#/platform/crashReports';
import { keyValue } from '#/platform/keyValue';
import { getRToken, getToken, setRToken, setToken, tokenVersion } from './secureStore';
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

/** Whether the token has more than this many whole minutes left. */
export function checkEndToken(token: string | null | undefined, minutes: number): boolean {
  if (!token) return false;
  try {
    const { exp } = jwtDecode(token);
    return exp !== undefined && Math.trunc((exp * 1000 - Date.now()) / 60_000) > minutes;
  } catch {
    return false;
  }
}

/** The local logout: it neither tells the server nor opens a screen. */
export function logoutFunction(): void {
  try {
    if (Constants.store) logoutAction(Constants.store.dispatch);
    upward.hideActionSheet();
  } catch (error) {
    // A screen that fails to follow must not keep the request from being answered.
    crashReports.recordError(error as Error);
  }
}

async function olderRefreshToken(): Promise<string | undefined> {
  const text = await keyValue.get('jwtData');
  return text ? (JSON.parse(text) as { refreshToken?: string } | null)?.refreshToken : undefined;
}

/** A new pair for the stored refresh token; nothing when it can't be renewed. */
async function renewedPair(renew: Renew): Promise<TokenPair | undefined> {
  const refreshToken = (await getRToken()) || (await olderRefreshToken());
  if (!refreshToken || !checkEndToken(refreshToken, REFRESH_TOKEN_MINUTES)) return undefined;
  const { code, data } = await renew({ token: refreshToken, forceAnonymous: true });
  return code === 200 && data?.accessToken ? data : undefined;
}

/** Renews the access token, or logs out when that is impossible. Run by one request at a time. */
export async function checkJWT(renew: Renew): Promise<void> {
  Constants.bearerToken = undefined;
  const version = tokenVersion();
  // Who logs out or signs in while the refresh runs has decided which tokens there are.
  const overtaken = () => version !== tokenVersion();
  try {
    const stored = await getToken(true);
    if (overtaken()) return;
    if (stored && checkEndToken(stored, ACCESS_TOKEN_MINUTES)) {
      Constants.bearerToken = stored;
      return;
    }
    const pair = stored ? await renewedPair(renew) : undefined;
    if (overtaken()) return;
    if (pair) return await saveJWT(pair);
  } catch {
    if (overtaken()) return;
  }
  logoutFunction();
}
