import { vendorLink } from '#/platform/vendors/vendorLink.web';

/** A browser runs no native code. */
export function nativeModule<Operations extends object>(_name: string): Partial<Operations> {
  return {};
}

export function onNativeEvent(event: string, listener: (payload: unknown) => void): () => void {
  return vendorLink.on('bridge', (message) => {
    if (message.event === event) listener(message.payload);
  });
}
