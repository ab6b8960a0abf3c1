import { QVBridge } from '#/bridge/QVBridge';
import type { GoOn } from '#/consultation/flow/goOn';
import { doctorOf, idOf, isWaiting } from '#/consultation/shared/consultationRecord';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { updateConsultationDoctor } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { storage } from '#/platform/storage/fastStore';
import { closeEnded } from './endOfWait';
import { handOver } from './handOver';
import { startWidget, stopWidget } from './liveWidget';
import { tracking } from './stopTracking';

/**
 * Acts on a status of the consultation in hand, from whichever source and however often it comes. An event of the
 * channel tells less than the poll, so with `fetchFull` the record is read before a chat or call opens.
 */
export function handlePusherResponse(
  record: Partial<Consultation>,
  member: Member | null,
  fetchFull: boolean,
  next: GoOn,
): void {
  const { status, location } = record;
  const request = Constants.store?.getState().consultation;
  const followed = tracking.consultationId ?? request?.id;
  if (!followed || !isSameId(idOf(record) ?? followed, followed)) return;

  if (isWaiting(status)) {
    startWidget(followed, record.medium, record.patient?.name);
  } else if (status === 'in_queue' && location) {
    QVBridge.updateWidgetAccepted?.({ drName: location.name ?? '' });
    if (request?.id === followed && request.status !== 'in_progress') {
      Constants.store?.dispatch(updateConsultationDoctor({ doctor: doctorOf(location), status }));
    }
  } else if (status === 'in_progress') {
    stopWidget(followed);
    handOver({ consultationId: followed, event: record, member, next }, fetchFull);
  } else if (status === 'closed') {
    stopWidget(followed);
    if (closeEnded(followed, next)) events.emit('PopToTop');
    storage.delete('InitPusher');
  }
}
