import { QVBridge } from '#/bridge/QVBridge';
import { Constants } from '#/core/settings/constants';

/** Nothing of a member's consultation goes on once the member has left. */
export function endLiveConsultation(): void {
  const client = Constants.pusher;
  // A client that is kept would join its channels again as soon as the next member connects it.
  Constants.pusher = null;
  clearInterval(Constants.ConsultationFlowInterval ?? undefined);
  Constants.ConsultationFlowInterval = null;
  for (const { name } of client?.allChannels() ?? []) client?.unsubscribe(name);
  client?.disconnect();
  Constants.widgetStarted = false;
  QVBridge.stopWidget?.();
}
