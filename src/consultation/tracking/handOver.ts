import type { GoOn } from '#/consultation/flow/goOn';
import { isRoomOf } from '#/consultation/flow/steps';
import {
  convertResponseToConsultation,
  doctorOf,
  IN_APP_CALLS,
  idOf,
  isChat,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { trackEvent } from '#/core/analytics';
import { getCurrentConsultation } from '#/core/endpoints';
import { stackRoutes } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';
import { updateConsultationDoctor, updateDoctorBannerStatus } from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { stopTracking, tracking } from './stopTracking';

const RETRY = 3000;

type Start = { consultationId: number; event: Partial<Consultation>; member: Member | null; next: GoOn };

/** Opens the chat or call of a consultation that has begun, as soon as the server has its room. */
export async function handOver(start: Start, fetchFull: boolean): Promise<void> {
  const { consultationId, event, member, next } = start;
  // An older chat gives way to the doctor who has come.
  if (isRoomOf(consultationId, stackRoutes().at(-1))) return;

  // A later status takes the place of this one, and a close ends both.
  clearTimeout(tracking.handOver?.retry);
  const turn: NonNullable<typeof tracking.handOver> = {};
  tracking.handOver = turn;

  const record = fetchFull ? await readWithRoom() : event;
  if (
    tracking.handOver !== turn ||
    record?.status !== 'in_progress' ||
    !isSameId(idOf(record), consultationId)
  )
    return;

  const room = isChat(event.medium ?? record.medium)
    ? 'chat'
    : record.service_provider === IN_APP_CALLS && 'voip';
  if (room && !record[room]) {
    turn.retry = setTimeout(() => handOver(start, true), RETRY);
    return;
  }

  keyValue.remove(`waitingRoomTimeStamp_${consultationId}`);
  trackStart('Consultation Started', record, member);
  trackStart('Consultation Accepted', event, member);

  const { store } = Constants;
  const stored = store?.getState().consultation;
  const known = stored?.id === consultationId ? stored : undefined;
  const location = record.location ?? event.location;
  // Another may have taken over from the one who accepted.
  const doctor = location?.name ? doctorOf(location) : known?.doctor;
  if (!room) {
    // The doctor rings the member's phone. The waiting room stays until that call is over.
    if (known && doctor) store?.dispatch(updateConsultationDoctor({ doctor, status: record.status }));
    return;
  }

  // First, because the call screen joins the same channel.
  stopTracking();
  store?.dispatch(updateDoctorBannerStatus({ value: false, page: 'QVConsultationService 1083' }));
  const pusherConnection = record.pusherConnection ?? known?.pusherConnection;
  await next(convertResponseToConsultation(record, { pusherConnection, doctor }), 'QVConsultationHelper 571');
}

async function readWithRoom(): Promise<Consultation | undefined> {
  const { code, data } = await getCurrentConsultation({ expand: 'info,info.chat,info.voip,info.video' });
  return code === 200 && data ? withInfo(data) : undefined;
}

function trackStart(name: string, record: Partial<Consultation>, member: Member | null): void {
  trackEvent(name, {
    Platform: device.os,
    'Dr Name': record.location?.name,
    'Patient Name': record.patient?.name,
    'Phr ID': record.patient?.phr_id,
    Medium: record.medium,
    'Consultation Id': idOf(record),
    country: member?.country_id,
  });
}
