import { QVBridge } from '#/bridge/QVBridge';
import { QVPusher } from '#/consultation/shared/QVPusher';
import { stopTracking } from '#/consultation/tracking/stopTracking';
import { Constants } from '#/core/settings/constants';

/** Nothing of a member's consultation goes on once the member has left. */
export function endLiveConsultation(): void {
  stopTracking();
  QVPusher.disconnect();
  Constants.widgetStarted = false;
  QVBridge.stopWidget?.();
}
