import { nativeModule } from '#/platform/nativeModule';

type Networking = { clearCookies(onDone: (hadAny: boolean) => void): void };

/**
 * Android has one store of cookies for the web pages and the service's requests. An iPhone keeps those of the pages
 * apart, where this doesn't reach.
 */
export function clearCookies(): void {
  nativeModule<Networking>('Networking').clearCookies?.(() => {});
}
