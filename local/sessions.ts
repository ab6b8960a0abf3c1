import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';
import type { Context } from 'hono';
import { now } from './clock';

import { Refusal, text } from './reply';
import type { Member } from './types';
import type { World } from './world';

type TokenPair = { accessToken: string; refreshToken: string };

type Claims = { sub: number; session: string; use: 'access' | 'refresh'; iat: number; exp: number };

const ACCESS_MINUTES = 24 * 60;
const REFRESH_MINUTES = 60 * 24 * 60;

const encode = (value: object): string => Buffer.from(JSON.stringify(value)).toString('base64url');

export type Sessions = ReturnType<typeof createSessions>;

/** Signs members in with real tokens: a short-lived one for requests and one that buys the next pair. */
export function createSessions(world: World) {
  const secret = randomBytes(32);
  const ended = new Set<string>();
  /** The edition of the app that first read its member in each session. */
  const editions = new Map<string, string | undefined>();

  const signature = (content: string) => createHmac('sha256', secret).update(content).digest();

  function sign(claims: Claims): string {
    const content = `${encode({ alg: 'HS256', typ: 'JWT' })}.${encode(claims)}`;
    return `${content}.${signature(content).toString('base64url')}`;
  }

  function claimsOf(token: string, use: Claims['use']): Claims | undefined {
    const [header, payload, signed = ''] = token.split('.');
    const given = Buffer.from(signed, 'base64url');
    const right = signature(`${header}.${payload}`);
    if (given.length !== right.length || !timingSafeEqual(given, right)) return undefined;
    const claims = JSON.parse(Buffer.from(payload ?? '', 'base64url').toString()) as Claims;
    const alive = claims.exp * 1000 > now() && !ended.has(claims.session);
    return alive && claims.use === use ? claims : undefined;
  }

  function open(member: Member, session: string = randomUUID()): TokenPair {
    const { access = ACCESS_MINUTES, refresh = REFRESH_MINUTES } = member.nextTokens ?? {};
    member.nextTokens = undefined;
    const expiry = (minutes: number) => Math.floor(now() / 1000 + minutes * 60);
    const claims = { sub: member.member_id, session, iat: expiry(0) };
    return {
      accessToken: sign({ ...claims, use: 'access', exp: expiry(access) }),
      refreshToken: sign({ ...claims, use: 'refresh', exp: expiry(refresh) }),
    };
  }

  const memberOf = (claims?: Claims): Member | undefined =>
    claims && world.members.find((member) => member.member_id === claims.sub);

  const bearer = (c: Context): string => c.req.header('authorization')?.replace(/^Bearer /, '') ?? '';

  const memberByToken = (token: string): Member | undefined => memberOf(claimsOf(token, 'access'));

  return {
    open,
    memberByToken,

    /** The new pair for a refresh token that still holds. */
    renew(refreshToken: string): TokenPair | undefined {
      const claims = claimsOf(refreshToken, 'refresh');
      const member = memberOf(claims);
      return member && claims && open(member, claims.session);
    },

    /** A session of its own for the edition that comes with the token which the other one has handed over. */
    takeOver(c: Context): TokenPair | undefined {
      const claims = claimsOf(bearer(c), 'access');
      const member = memberOf(claims);
      if (!claims || !member) return undefined;
      const edition = c.req.header('app-type');
      if (!editions.has(claims.session)) editions.set(claims.session, edition);
      return editions.get(claims.session) === edition ? undefined : open(member);
    },

    /** Nobody's tokens of this request's session are taken any more. */
    end(c: Context): void {
      const claims = claimsOf(bearer(c), 'access');
      if (claims) ended.add(claims.session);
    },

    guestOrMember: (c: Context): Member | undefined => memberByToken(bearer(c)),

    /** The member who sent the request; anybody else is refused. */
    member(c: Context): Member {
      const member = memberByToken(bearer(c));
      if (member) return member;
      throw new Refusal(401, {
        name: 'Unauthorized',
        message: text(
          'انتهت جلستك. يُرجى تسجيل الدخول من جديد.',
          'Your session has ended. Please sign in again.',
        ),
        status: 401,
      });
    },
  };
}
