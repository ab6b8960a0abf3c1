/*
 * Follows one consultation through a poll every 15 seconds and a live channel, for which an
 * Android build may have a native service instead. Poll and channel both pass what they hear to
 * `handlePusherResponse`. The shared `tracking` object holds the followed id and the way to leave
 * the channel, so a second start for the same id keeps what runs.
 */
import { QVBridge } from '#/bridge/QVBridge';
import type { GoOn } from '#/consultation/flow/goOn';
import { idOf, withInfo } from '#/consultation/shared/consultationRecord';
import { authAddress, QVPusher } from '#/consultation/shared/QVPusher';
import { trackEvent } from '#/core/analytics';
import { getCurrentConsultation } from '#/core/endpoints';
import { popToTop } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { freshAccessToken } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { isSameId } from '#/core/utils/ids';
import { device } from '#/platform/device';
import { closeEnded } from './endOfWait';
import { handlePusherResponse } from './handlePusherResponse';
import { startWidget } from './liveWidget';
import { removeInterval, stopTracking, tracking } from './stopTracking';

const POLL = 15_000;
const POLLED_PARTS = 'scheduledInfo,longWaitInfo,info,info.chat,info.voip,info.video,pusherConnection';

/** Follows a consultation by its channel and, for what that misses, by a poll. Settles with the request as it is now. */
export async function startTracking(
  request: ConsultationRequest,
  member: Member | null,
  next: GoOn,
): Promise<ConsultationRequest> {
  // The stop comes before the new id is set, since it resets `tracking.consultationId` too.
  if (tracking.consultationId !== request.id) stopTracking();
  tracking.consultationId = request.id;
  // A poll that already runs keeps the `member` and `next` of the start that set it up.
  if (!Constants.ConsultationFlowInterval) handleInterval(member, next);

  // Without a native service of its own, Android holds the channel as the others do.
  if (device.os === 'android' && QVBridge.startWaitingRoomService) return androidSocket(request);
  iosSocket(request, member, next);
  return request;
}

function iosSocket(request: ConsultationRequest, member: Member | null, next: GoOn): void {
  trackEvent('Pusher Status', { state: JSON.stringify(QVPusher.getState()) });
  const { pusherConnection } = request;
  if (!pusherConnection || (tracking.leaveChannel && QVPusher.holds(pusherConnection.channel_name))) return;

  QVPusher.init(pusherConnection);
  tracking.leaveChannel = QVPusher.connect(pusherConnection.channel_name, (event: Partial<Consultation>) =>
    handlePusherResponse(event, member, true, next),
  );
  startWidget(request.id, request.medium, request.patient?.name);
}

async function androidSocket(request: ConsultationRequest): Promise<ConsultationRequest> {
  const { androidPusher, pusherConnection, medium = '', patient } = request;
  // A request marked `androidPusher` asks for no token and starts no service, which makes a
  // repeated start harmless.
  const token = !androidPusher && pusherConnection && (await freshAccessToken());
  if (token)
    QVBridge.startWaitingRoomService?.(authAddress(token), pusherConnection, medium, patient?.name ?? '');
  return { ...request, androidPusher: true };
}

function handleInterval(member: Member | null, next: GoOn): void {
  removeInterval();
  Constants.ConsultationFlowInterval = setInterval(() => poll(member, next), POLL);
}

async function poll(member: Member | null, next: GoOn): Promise<void> {
  const { consultationId } = tracking;
  const { code, data } = await getCurrentConsultation({ expand: POLLED_PARTS });
  // The member may have ended this wait while the request was under way. A late 404 for 5 must not
  // close what is followed by then.
  if (consultationId !== tracking.consultationId) return;

  // After a failure such as a 500, `record` and `isGone` both stay undefined, so nothing changes
  // until the next poll.
  const record = code === 200 && data ? withInfo(data) : undefined;
  // Once ours is over, a booked follow-up may be the current one.
  const isGone = code === 404 || (record && !isSameId(idOf(record), consultationId));
  if (record && !isGone) handlePusherResponse(record, member, false, next);
  if (isGone && closeEnded(consultationId, next)) popToTop();
}
