import { useEffect, useEffectEvent } from 'react';

import { QVBridge } from '#/bridge/QVBridge';
import type { DeliveryWay } from '#/core/records/signIn';
import { device } from '#/platform/device';

/** Android can read a code out of the WhatsApp message that brings it, if it is told so before. */
export function expectWhatsAppCode(way: DeliveryWay | null | undefined): void {
  if (way === 'whatsapp' && device.os === 'android') QVBridge.initWhatsapp?.();
}

export function useWhatsAppCode(onCode: (code: string) => void): void {
  const receive = useEffectEvent((code: string) => {
    if (code) onCode(code);
  });
  useEffect(() => QVBridge.on('WhatsappOtp', (code) => receive(code)), []);
}
