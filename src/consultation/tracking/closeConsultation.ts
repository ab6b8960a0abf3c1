import { cancelConference } from '#/core/endpoints';
import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, updateDoctorBannerStatus } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { keyValue } from '#/platform/storage/keyValue';
import { stopWidget } from './liveWidget';
import { stopTracking, tracking } from './stopTracking';

/** Ends the flow of the consultation in hand. The shell then looks at what it leaves to ask. */
export function closeConsultation(): void {
  Constants.store?.dispatch(clearConsultation());
  Constants.store?.dispatch(updateDoctorBannerStatus({ value: false, page: 'closeConsultation' }));
  keyValue.remove('inProgressChat');
  if (Constants.widgetStarted) stopWidget(tracking.consultationId);
  stopTracking();
  events.emit('consultationClosed');
}

/** For an answer that took its time: a request that the member has begun meanwhile stays. True when it closed. */
export function closeIfCurrent(consultationId: number | string | undefined): boolean {
  const request = Constants.store?.getState().consultation;
  const isCurrent = !request || isSameId(request.consultationId ?? request.id, consultationId);
  if (isCurrent) closeConsultation();
  else if (isSameId(tracking.consultationId, consultationId)) stopTracking();
  return isCurrent;
}

/** Gives up a consultation that waits for a doctor. At any answer but 200 it goes on. */
export async function cancelWait(consultation_id: number | undefined) {
  const isFollowed = isSameId(tracking.consultationId, consultation_id);
  tracking.isGivenUp ||= isFollowed;
  const response = await cancelConference({ consultation_id });
  // Left to its channel or poll, its end would close whatever the member has opened by then.
  if (response.code === 200) closeIfCurrent(consultation_id);
  else if (isFollowed) tracking.isGivenUp = false;
  return response;
}
