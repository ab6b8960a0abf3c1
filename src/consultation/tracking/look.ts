import {
  convertResponseToConsultation,
  IN_APP_CALLS,
  idOf,
  isChat,
  isRunning,
  stageOf,
  withInfo,
} from '#/consultation/shared/consultationRecord';
import { consultationInfo, getCurrentConsultation } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { noteChange } from '#/core/service/ledger';
import { atLogout } from '#/core/session/atLogout';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { serverNow } from '#/core/session/serverClock';
import { Constants } from '#/core/settings/constants';
import {
  isWithDoctors,
  postConsultation,
  removeKeptQuestion,
  updateConsultationDoctor,
} from '#/core/store/actions';
import { localMoment } from '#/core/time/moments';
import { isSameId } from '#/core/utils/ids';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { closeConsultation, isBeingCancelled, readings } from './closeConsultation';
import { isGivenUp } from './giveUp';

const PARTS =
  'scheduledInfo,longWaitInfo,info,info.chat,info.voip,info.video,pusherConnection,location,serviceQuestion,phr,scheduledWithLocation';
const PARTS_BY_ID = `${PARTS},doctorConference,memberServiceRating`;
const UNTIL_ROOM = 3000;
/** So long before the hour of a booked one its doctor may come. */
const EARLY = 15 * 60_000;

type Truth = {
  /** The server's latest word on the consultation that is with the doctors, or has just been. */
  latest?: Consultation;
  /** The next follow-up, be it that another consultation waits meanwhile. */
  booked?: Consultation;
  /** The last reading had no answer. */
  isOutOfReach?: boolean;
};

/** Only `look` writes here, and into the stored request what a doctor has done. */
export const truth = tinyStore<Truth>({});
atLogout(() => truth.set({}));

let roomCheck: ReturnType<typeof setTimeout>;

/**
 * Reads how the member's consultations stand. Whoever has heard that something may have changed calls this, however
 * often: an answer never takes the place of a newer one. What was `heard` counts only where the server can't be asked.
 * Settles with the current consultation, with null where there is none, and with nothing when that is not known.
 */
export async function look(heard?: Partial<Consultation>): Promise<Consultation | null | undefined> {
  if (!currentMember()) return undefined;
  const isSameMember = rememberMember();
  const isNewest = readings.begin();
  const request = Constants.store?.getState().consultation ?? null;
  const current = await readCurrent();
  const own = isWithDoctors(request)
    ? ((await readOwn(request.id, current)) ?? wordOn(request.id, heard))
    : null;
  const booked = await readBooked(current, request?.id);
  if (!isSameMember() || !isNewest()) return undefined;

  const isOutOfReach = current === undefined || own === undefined;
  const { booked: lastBooked } = truth.get();
  truth.set({ ...truth.get(), isOutOfReach, ...(!isOutOfReach && { booked }) });
  // Held, missed or given up elsewhere: the screens that show it hear of that from nobody else.
  const isMoved = lastBooked && lastBooked.scheduled_to !== booked?.scheduled_to;
  if (!isOutOfReach && isMoved) noteChange(['consultations']);
  if (own) take(own);
  if (!current) return current;
  const other = booked && hasBegun(booked) ? booked : current;
  // Who talks to a doctor is not led away to where another is still waited for.
  if (other !== own && (!own || !hasBegun(own) || hasBegun(other))) take(other);
  return current;
}

const hasBegun = (record: Consultation): boolean => stageOf(record) === 'begun';

async function readCurrent(): Promise<Consultation | null | undefined> {
  const { code, data } = await getCurrentConsultation({ expand: PARTS });
  if (code === 404) return null;
  return code === 200 && data ? withInfo(data) : undefined;
}

/** In how many milliseconds a booked one may begin. */
export const untilBegin = (booked: Consultation | undefined): number =>
  localMoment(booked?.scheduled_to).valueOf() - EARLY - serverNow();

/** The servers name one consultation, and at the hour of a follow-up that may be another that waits. */
async function readBooked(
  current: Consultation | null | undefined,
  followedId: number | undefined,
): Promise<Consultation | undefined> {
  if (current && stageOf(current) === 'booked') return current;
  const { booked } = truth.get();
  const id = booked && idOf(booked);
  if (!current || !id || isSameId(idOf(current), id) || isSameId(followedId, id)) return undefined;
  if (untilBegin(booked) > 0) return booked;
  const record = (await readOwn(id, current)) ?? booked;
  return stageOf(record) === 'over' ? undefined : record;
}

/** One that is no longer the current one is over, or stands behind a booked one. */
async function readOwn(
  id: number | undefined,
  current: Consultation | null | undefined,
): Promise<Consultation | undefined> {
  if (current === undefined) return undefined;
  if (current && isSameId(idOf(current), id)) return current;
  const { code, data } = await consultationInfo({ id, expand: PARTS_BY_ID });
  if (code === 200 && data) {
    const record = withInfo(data);
    // There may be new words for an end. Where none is running, it is one.
    const isOver = stageOf(record, current ? 'waiting' : 'over') === 'over';
    return isOver ? { ...record, status: 'closed' } : record;
  }
  return code === 403 || code === 404 ? { consultation_id: Number(id), status: 'closed' } : undefined;
}

function wordOn(id: number, heard?: Partial<Consultation>): Consultation | undefined {
  if (!heard?.status || !isSameId(idOf(heard) ?? id, id)) return undefined;
  return { ...withInfo(heard), consultation_id: id };
}

function take(record: Consultation): void {
  const { store } = Constants;
  const request = store?.getState().consultation ?? null;
  const isOwn = isWithDoctors(request) && isSameId(request.id, idOf(record));
  const stage = stageOf(record);

  if (stage === 'over' && isOwn) {
    // Who has given it up needs no news of its end.
    if (!isBeingCancelled(request.id)) truth.set({ ...truth.get(), latest: record });
    closeConsultation();
  }
  if (!isRunning(record) || isGivenUp(record.consultation_id)) return;
  if (isOwn) update(request, record);
  else begin(record);
  clearTimeout(roomCheck);
  if (awaitsRoom(record)) roomCheck = setTimeout(look, UNTIL_ROOM);
  else truth.set({ ...truth.get(), latest: record });
}

/** The server takes a moment to open the chat or the call of a consultation that has begun. */
function awaitsRoom(record: Consultation): boolean {
  if (stageOf(record) !== 'begun') return false;
  return isChat(record.medium) ? !record.chat : record.service_provider === IN_APP_CALLS && !record.voip;
}

function update(request: ConsultationRequest, record: Consultation): void {
  const { status, serviceProvider, doctor, chat, voip } = convertResponseToConsultation(record);
  const change = {
    medium: record.medium ?? request.medium,
    status,
    serviceProvider,
    // Another may have taken over from the one who accepted, or he has given it back.
    doctor: doctor?.name || stageOf(record) === 'waiting' ? doctor : request.doctor,
    chat: request.chat ?? chat,
    consultationCategoryId: record.predictedSubcategories ?? [],
    voip: voip?.token || serviceProvider !== IN_APP_CALLS ? voip : request.voip,
  };
  const isNews = JSON.stringify({ ...request, ...change }) !== JSON.stringify(request);
  if (isNews) Constants.store?.dispatch(updateConsultationDoctor(change));
}

/** Begun on another phone, booked for this hour, or left by the last run of the app. */
function begin(record: Consultation): void {
  const running = convertResponseToConsultation(record);
  Constants.store?.dispatch(removeKeptQuestion(running.questionBody));
  Constants.store?.dispatch(postConsultation(running));
}
