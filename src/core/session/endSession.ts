import { cancelLeft, logoutMember } from '#/core/endpoints';
import { hasAnswered, isRefusal } from '#/core/service/responses';
import { getRefreshToken } from '#/core/service/serviceClient';
import { deviceUniqueId } from '#/core/settings/edition';
import { keyValue } from '#/platform/storage/keyValue';
import { endsAtLogout } from './begunHere';
import { currentMember } from './currentMember';
import { farewell } from './farewells';
import { getRToken, getToken } from './secureStore';
import { registerPhone } from './startUpRequests';
import type { TokenPair } from './tokens';

type Session = TokenPair & {
  userId?: number | string;
  registration_id?: string;
  /** The consultation that would go on without its patient. */
  running?: number;
};

const owe = farewell('session', async (session: Session) => {
  const isHeard = await end(session);
  // The server knows the phone by its id, and drops what somebody who has signed in meanwhile has registered too.
  if (isHeard) registerPhone();
  return isHeard;
});

async function end(session: Session): Promise<boolean> {
  const { accessToken, refreshToken, userId, registration_id, running } = session;
  const hasEnded = (code?: number) => code === 401;
  // Who is back has found it still running, and waits for its doctor.
  const isBack = userId !== undefined && userId === currentMember()?.userId;
  const cancelled = running && !isBack ? await cancelLeft(running, accessToken) : { code: 204 };
  const isCancelled = hasAnswered(cancelled) && !hasEnded(cancelled.code);
  const device = { registration_id, device_udid: deviceUniqueId() };
  const reply = isCancelled ? await logoutMember(device, accessToken) : cancelled;
  if (!hasEnded(reply.code)) return hasAnswered(reply);
  // Until it hears of the logout, the server goes on sending this phone the member's calls.
  const { code, data } = await getRefreshToken({ token: refreshToken, forceAnonymous: true });
  if (code !== 200 || !data?.accessToken) return isRefusal(code);
  await owe({ ...session, ...data });
  return true;
}

/** To be called while the member is still signed in: the server hears that the session is over as soon as it can. */
export async function endSession(): Promise<void> {
  const running = endsAtLogout();
  const userId = currentMember()?.userId;
  const [accessToken, refreshToken, registration_id] = await Promise.all([
    getToken(),
    getRToken(),
    keyValue.get('registeredToken'),
  ]);
  if (accessToken && refreshToken)
    await owe({ accessToken, refreshToken, userId, registration_id: registration_id ?? undefined, running });
}
