import { QVBridge } from '#/bridge/QVBridge';
import { cancelConference } from '#/core/endpoints';
import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, updateDoctorBannerStatus } from '#/core/store/actions';
import { keyValue } from '#/platform/keyValue';
import { stopTracking } from './stopTracking';

/** Ends the flow of the consultation in hand. The shell then looks at what it leaves to ask. */
export function closeConsultation(): void {
  Constants.store?.dispatch(clearConsultation());
  Constants.store?.dispatch(updateDoctorBannerStatus({ value: false, page: 'closeConsultation' }));
  keyValue.remove('inProgressChat');
  stopTracking();
  stopWidget();
  events.emit('consultationClosed');
}

/** For an answer that took its time: a request that the member has begun meanwhile stays. */
export function closeIfCurrent(consultationId: number | string | undefined): void {
  const request = Constants.store?.getState().consultation;
  if (!request || String(request.consultationId ?? request.id) === String(consultationId))
    closeConsultation();
}

/** Cancels on the server and closes, whatever the answer. */
export async function endConsultation(consultationId: number | string | undefined): Promise<void> {
  await cancelConference({ consultation_id: consultationId });
  closeIfCurrent(consultationId);
}

function stopWidget(): void {
  if (Constants.widgetStarted) QVBridge.stopWidget?.();
  Constants.widgetStarted = false;
}
