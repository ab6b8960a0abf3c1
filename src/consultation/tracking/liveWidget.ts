/*
 * Keeps one lock-screen widget in step with the wait. A start sets `Constants.widgetStarted`,
 * further starts then return early, and a stop clears it for the next consultation.
 */
import { QVBridge } from '#/bridge/QVBridge';
import { isCall } from '#/consultation/shared/consultationRecord';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { storage } from '#/platform/storage/fastStore';

/** Shows the wait on an iPhone's lock screen, once for a consultation. */
export function startWidget(consultationId: number | undefined, medium = '', userName = ''): void {
  if (device.os !== 'ios' || Constants.widgetStarted) return;
  Constants.widgetStarted = true;
  QVBridge.startIOSWidget?.({
    consultationId: String(consultationId),
    userName,
    medium: t(`overviewBtn${medium}`),
    mediumIcon: isCall(medium) ? 'ic_call' : 'ic_chat',
  });
}

/**
 * Doesn't ask whether a widget was started, so a repeated stop just runs through the same steps
 * again.
 */
export function stopWidget(consultationId: number | undefined): void {
  if (device.os !== 'ios') return;
  QVBridge.stopWidget?.();
  Constants.widgetStarted = false;
  storage.delete(`timer_${consultationId}`);
}
