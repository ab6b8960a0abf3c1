import type { Page } from '@playwright/test';

import type { LocalService } from '../../local/service';

export type Faults = ReturnType<typeof watchFaults>;

/** Gathers what must happen in no journey: page errors, reported crashes, requests that nobody knows. */
export function watchFaults(page: Page, service: LocalService) {
  const seen: string[] = [];
  const expected = new Map<RegExp, { hasHappened: boolean }>();
  let crashesTaken = 0;

  page
    .context()
    .on('weberror', (thrown) => seen.push(`Page error: ${thrown.error().stack || thrown.error()}`));
  page.context().on('request', (request) => {
    const url = request.url();
    if (url.startsWith('http') && !url.startsWith(`${service.url}/`))
      seen.push(`Left the local service: ${url}`);
  });

  function isExpected(fault: string): boolean {
    const matches = [...expected].filter(([pattern]) => pattern.test(fault));
    for (const [, state] of matches) state.hasHappened = true;
    return matches.length > 0;
  }

  return {
    /** Declares a fault that this journey causes on purpose. The journey then fails without it. */
    expect(pattern: RegExp): void {
      expected.set(pattern, { hasHappened: false });
    },

    /** The unexpected faults since the last call. */
    take(): string[] {
      const crashes = service.phone.recorded('crashReports', 'recordError').slice(crashesTaken);
      crashesTaken += crashes.length;
      const faults = [
        ...seen.splice(0),
        ...crashes.map(([message]) => `Reported crash: ${message}`),
        ...service.unanswered.splice(0),
      ];
      return [...new Set(faults)].filter((fault) => !isExpected(fault));
    },

    missing: (): string[] =>
      [...expected]
        .filter(([, { hasHappened }]) => !hasHappened)
        .map(([pattern]) => `Expected, but it did not happen: ${pattern}`),
  };
}
