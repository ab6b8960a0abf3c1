import { isRoomOf } from '#/consultation/flow/steps';
import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import {
  convertResponseToConsultation,
  IN_APP_CALLS,
  idOf,
  isChat,
  isRunning,
  stageOf,
  untilCall,
  withInfo,
  withItsDoctor,
} from '#/consultation/shared/consultationRecord';
import { consultationInfo, getCurrentConsultation } from '#/core/endpoints';
import { events } from '#/core/events';
import { stackRoutes } from '#/core/navigation';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { noteChange } from '#/core/service/ledger';
import { atLogout } from '#/core/session/atLogout';
import { begunHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import {
  isWithDoctors,
  noteBooked,
  postConsultation,
  removeKeptQuestion,
  updateConsultationDoctor,
} from '#/core/store/actions';
import { isSameId } from '#/core/utils/ids';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { closeConsultation, isBeingCancelled, readings } from './closeConsultation';
import { giveUp, isGivenUp } from './giveUp';

const PARTS =
  'scheduledInfo,longWaitInfo,info,info.chat,info.voip,info.video,pusherConnection,location,serviceQuestion,phr,scheduledWithLocation';
const PARTS_BY_ID = `${PARTS},doctorConference,memberServiceRating`;
const UNTIL_ROOM = 3000;

type Truth = {
  /** The server's latest word on the consultation that is with the doctors, or has just been. */
  latest?: Consultation;
  /** The last reading had no answer. */
  isOutOfReach?: boolean;
  /** The latest one ended while the server was out of reach. */
  hasEndedUnseen?: boolean;
};

/** Only `look` writes here, and into the stored request what a doctor has done. */
export const truth = tinyStore<Truth>({});
atLogout(() => truth.set({}));

/** One that goes on while the app follows another: the servers may name only that. */
let setAside: number | undefined;
atLogout(() => {
  setAside = undefined;
});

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
  const isBeside = setAside && !isSameId(setAside, request?.id);
  const beside = isBeside ? await readOwn(setAside, current) : undefined;
  if (!isSameMember() || !isNewest()) return undefined;
  // An earlier look has changed over to the other of two that go on.
  if (!isSameId(Constants.store?.getState().consultation?.id, request?.id)) return look(heard);
  // The app may have been closed before the cancel arrived, and the member has another doctor since.
  if (booked) isGivenUp(booked.consultation_id);

  const isOutOfReach = current === undefined || own === undefined;
  const { isOutOfReach: hasEndedUnseen } = truth.get();
  truth.set({ ...truth.get(), isOutOfReach, ...(!isOutOfReach && { hasEndedUnseen }) });
  const lastBooked = knownBooked();
  if (!isOutOfReach && (booked || lastBooked)) Constants.store?.dispatch(noteBooked(booked ?? null));
  // Held, missed or given up elsewhere: the screens that show it hear of that from nobody else.
  const isMoved = lastBooked && lastBooked.scheduled_to !== booked?.scheduled_to;
  if (!isOutOfReach && isMoved) {
    noteChange(['consultations']);
    // The doctor may have called while the app slept.
    const bookedId = idOf(lastBooked);
    if (!booked && !isSameId(idOf(current ?? {}) ?? '', bookedId))
      events.emit('consultationClosed', bookedId);
  }
  if (own) take(own);
  if (!current) return current;
  if (beside && !isRunning(beside)) setAside = undefined;
  const other = [beside, booked].find((one) => one && hasBegun(one)) ?? current;
  if (other !== own && (!own || givesWay(own, other))) {
    if (own && isRunning(own)) setAside = idOf(own);
    take(other);
  }
  return current;
}

/** Of two consultations the app follows one, and its bar leads there. */
function givesWay(own: Consultation, other: Consultation): boolean {
  if (stageOf(own) === 'over') return true;
  if (!hasBegun(other)) return false;
  // Somebody else of the account may be talking to the doctor of what another phone has begun.
  const isOtherHere = begunHere.has(idOf(other));
  if (begunHere.has(idOf(own)) !== isOtherHere) return isOtherHere;
  // Two doctors are there: the member is with one, and hears of the other. Who is with none hears of the booked one, unless
  // they have just left it.
  const isNews = Boolean(other.scheduled_to) && !isSameId(setAside, idOf(other));
  return !hasBegun(own) || (!isOpen(other) && (isOpen(own) || isNews));
}

const isOpen = (record: Consultation) => stackRoutes().some((screen) => isRoomOf(idOf(record), screen));

const hasBegun = (record: Consultation): boolean => stageOf(record) === 'begun';

async function readCurrent(): Promise<Consultation | null | undefined> {
  const { code, data } = await getCurrentConsultation({ expand: PARTS });
  if (code === 404) return null;
  return code === 200 && data ? withInfo(data) : undefined;
}

const knownBooked = () => Constants.store?.getState().consultationInfo.booked;

/** The servers name one consultation, and at the hour of a follow-up that may be another that waits. */
async function readBooked(
  current: Consultation | null | undefined,
  followedId: number | undefined,
): Promise<Consultation | undefined> {
  if (current && stageOf(current) === 'booked') return withItsDoctor(current);
  const booked = knownBooked();
  const id = booked && idOf(booked);
  if (!current || !id || isSameId(idOf(current), id) || isSameId(followedId, id)) return undefined;
  if (untilCall(booked) > 0) return booked;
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
    dateAdded: record.accepted_date ?? request.dateAdded,
    serviceProvider,
    // Another may have taken over from the one who accepted, or he has given it back.
    doctor: doctor?.name || stageOf(record) === 'waiting' ? doctor : request.doctor,
    chat: request.chat ?? chat,
    consultationCategoryId: record.predictedSubcategories ?? [],
    voip: voip?.token || serviceProvider !== IN_APP_CALLS ? voip : request.voip,
    // Until a doctor is there, the member may end up with the appointment alone.
    replaces: hasBegun(record) ? undefined : request.replaces,
  };
  if (request.replaces && !change.replaces) cancelBooked(request.replaces, giveUp);
  const isNews = JSON.stringify({ ...request, ...change }) !== JSON.stringify(request);
  if (isNews) Constants.store?.dispatch(updateConsultationDoctor(change));
}

/** Begun on another phone, booked for this hour, or left by the last run of the app. */
function begin(record: Consultation): void {
  const running = convertResponseToConsultation(record);
  Constants.store?.dispatch(removeKeptQuestion(running.questionBody));
  Constants.store?.dispatch(postConsultation(running));
}
