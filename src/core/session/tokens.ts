import { type JwtPayload, jwtDecode } from 'jwt-decode';
import { isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { guarded } from '#/core/utils/guarded';
import { storedValue } from '#/core/utils/storedValue';
import { readRToken, setRToken, setToken, tokenVersion } from './secureStore';
import { learnServerTime, serverNow } from './serverClock';
import { logoutAction } from './session';

export type TokenPair = { accessToken: string; refreshToken: string };

type Renew = (payload: { token: string; forceAnonymous: true }) => Promise<ApiResponse<TokenPair>>;

export async function saveJWT(jwt: TokenPair | null | undefined): Promise<void> {
  if (!jwt) return;
  // It has only just been made.
  learnServerTime(Number(claimsOf(jwt.accessToken).iat) * 1000);
  Constants.bearerToken = jwt.accessToken;
  // Both at once: a logout in between would remove the first and leave the second.
  await Promise.all([setToken(jwt.accessToken), setRToken(jwt.refreshToken)]);
}

/** Every request asks about the same token. */
let lastRead: { token: string; claims: JwtPayload } | undefined;

function claimsOf(token: string): JwtPayload {
  if (lastRead?.token !== token) {
    let claims: JwtPayload = {};
    try {
      claims = jwtDecode(token);
    } catch {
      // What can't be read has run out.
    }
    lastRead = { token, claims };
  }
  return lastRead.claims;
}

/** Whether the token has more than this many whole minutes left, by the servers' clock. */
export function checkEndToken(token: string | null | undefined, minutes: number): boolean {
  const { exp } = token ? claimsOf(token) : {};
  return exp !== undefined && Math.trunc((exp * 1000 - serverNow()) / 60_000) > minutes;
}

/** Whether a token that still holds is to be renewed: in its last hour, or in the second half of a shorter life. */
export function isAging(token: string): boolean {
  const { exp = 0, iat = 0 } = claimsOf(token);
  return !checkEndToken(token, Math.min(60, (exp - iat) / 120));
}

/** The local logout: it neither tells the server nor opens a screen. */
export function logoutFunction(): void {
  // A screen that fails to follow must not keep the request from being answered.
  guarded(() => Constants.store && logoutAction(Constants.store.dispatch, { hasRunOut: true }));
}

/** A new pair for the stored refresh token, or why there is none. Only the server knows whether that one still holds. */
async function renewal(renew: Renew): Promise<TokenPair | 'ended' | 'unanswered'> {
  try {
    const refreshToken = (await readRToken()) || (await storedValue<TokenPair>('jwtData'))?.refreshToken;
    if (!refreshToken) return 'ended';
    const { code, data } = await renew({ token: refreshToken, forceAnonymous: true });
    if (code === 200 && data?.accessToken) return data;
    return isRefusal(code) ? 'ended' : 'unanswered';
  } catch {
    return 'unanswered';
  }
}

/**
 * Renews the access token. It logs out when the refresh token is missing or refused; after any other failure both
 * tokens stay for the next try. Run by one request at a time.
 */
export async function checkJWT(renew: Renew): Promise<void> {
  const version = tokenVersion();
  const outcome = await renewal(renew);
  // Who logs out or signs in meanwhile has decided which tokens there are.
  if (version !== tokenVersion() || outcome === 'unanswered') return;
  if (outcome === 'ended') logoutFunction();
  else await saveJWT(outcome);
}
