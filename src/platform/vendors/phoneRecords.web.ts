import { httpFetch } from '#/platform/network/http.web';
import { quietly } from '#/platform/quietly';

/** Hands a call that a phone would pass to a vendor to the local service, where it can be read. */
export function phoneRecord(service: string) {
  return (operation: string, ...values: unknown[]): Promise<void> =>
    quietly(() =>
      httpFetch('https://phone/records', {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ service, operation, values }),
        keepalive: true,
      }),
    );
}
