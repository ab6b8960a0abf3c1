import { httpFetch } from '#/platform/network/http';
import type { CardResult } from './operations';

const TIMEOUT = 30_000;

/** The examples reach nobody; a build names its own. */
const hosts = {
  live: process.env.EXPO_PUBLIC_CARD_PROCESSOR_HOST || 'processor.example.com',
  test: process.env.EXPO_PUBLIC_TEST_CARD_PROCESSOR_HOST || 'test-processor.example.com',
};

type Account = { mode: keyof typeof hosts; checkout_public_key: string };

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/**
 * The one way on which a card leaves the phone. It goes past the service client, which logs and reports what it
 * sends. Rejects when the processor has not answered.
 */
export async function askProcessor(account: Account, path: string, body: object): Promise<CardResult> {
  const stop = new AbortController();
  const timer = setTimeout(() => stop.abort(), TIMEOUT);
  try {
    const response = await httpFetch(`https://${hosts[account.mode]}/${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization: `Bearer ${account.checkout_public_key}` },
      body: JSON.stringify(body),
      // A redirect would send the card again, to wherever it points.
      redirect: 'error',
      credentials: 'omit',
      signal: stop.signal,
    });
    const answer: Record<string, unknown> = Object(JSON.parse(await response.text()));
    if (!response.ok) return { error: textOf(answer.error) };
    return { redirectURL: textOf(answer.redirectURL), token: textOf(answer.token) };
  } finally {
    clearTimeout(timer);
  }
}
