import { findWhenFree } from '#/consultation/shared/whenFree';
import {
  appointmentInfo,
  appointmentList,
  bookedAs,
  consultationInfo,
  getAllDrugReminders,
  getPhrData,
  orderHistory,
  ringsAs,
  type SentBooking,
  WITH_DOCTOR,
} from '#/core/endpoints';
import { forgetSent } from '#/core/endpoints/once';
import { navigate, navigationNavigate } from '#/core/navigation';
import type { Order } from '#/core/records/orders';
import type { DrugReminder } from '#/core/records/reminders';
import type { TargetRoute } from '#/core/routes';
import { back } from '#/core/service/absence';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { untilAnswered } from '#/core/service/untilAnswered';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { keepDraft, keptIn, removeDraft, unsentQuestion } from '#/core/store/actions';
import { type TextKey, t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { isRecent } from '#/core/utils/storedValue';
import { hasArrived } from '#/questions/shared/asking';
import { askWhether } from '#/ui/overlays/askFirst';
import { QVAlert } from '#/ui/overlays/QVAlert';

const MINUTE = 60_000;
/** Until what was pressed has arrived: a slow server takes it after the app was closed, and opened again. */
const ARRIVES_WITHIN = MINUTE;
/** What came of it is on the screen by then. */
const TO_BE_SAID = 300;
/** What is read before an order may each take its time on a slow line. */
const SENT_WITHIN = 5 * MINUTE;
/** The store's page may wait for the bank. */
const PAID_WITHIN = 60 * MINUTE;

/** By what each is found on the server. */
type Sent = {
  order: { at: number; isPaidOnPage?: boolean };
  appointment: SentBooking;
  alarm: Partial<DrugReminder> & Parameters<typeof ringsAs>[1];
  alarmDeleted: { id: number };
  visitCancelled: { id: number };
  followUpCancelled: { id: number };
  /** Its draft says what is asked, and about whom. */
  question: true;
};
type Kind = keyof Sent;

type Kinds = {
  [Name in Kind]: {
    find: (sent: Sent[Name]) => Promise<ApiResponse<unknown>>;
    unsent: TextKey;
    /** Also for what has arrived without an answer. Else all is as its member believes: an alarm rings, or is gone. */
    arrived?: { title: TextKey; label: TextKey; screen: 'QVMyOrder' | 'QVBookingList'; sentAs: string[] };
  };
};

const kinds: Kinds = {
  order: {
    async find({ at, isPaidOnPage }) {
      const reply = await orderHistory({});
      const within = isPaidOnPage ? PAID_WITHIN : SENT_WITHIN;
      // Nobody knows the page on which one that waits for its payment is paid, once its answer is lost.
      const isIt = ({ created_at, status }: Order) => {
        const delay = localMoment(created_at).valueOf() - at;
        return delay > -MINUTE && delay < within && status !== 'pending_payment';
      };
      return { ...reply, data: reply.data?.find(isIt) };
    },
    unsent: 'orderNotSentYet',
    arrived: {
      ...{ title: 'orderSentSuccessfully', label: 'myOrder', screen: 'QVMyOrder' },
      sentAs: ['placeCart', 'submitDrugOrder'],
    },
  },
  appointment: {
    async find(sent) {
      const reply = await appointmentList({ expand: WITH_DOCTOR, sort: '-appointment_date', 'per-page': 50 });
      return { ...reply, data: reply.data && bookedAs(reply.data, sent) };
    },
    unsent: 'appointmentNotSentYet',
    arrived: {
      ...{ title: 'BookingSuccessfully', label: 'appointmentsTabTitle', screen: 'QVBookingList' },
      sentAs: ['bookAppointment'],
    },
  },
  alarm: {
    async find({ qvo_drug_reminder_id: id, phr_id, name, ...set }) {
      const reply = await getAllDrugReminders();
      const isIt = (one: DrugReminder) =>
        id ? one.qvo_drug_reminder_id === id : isSameId(one.phr_id, phr_id) && one.name === name;
      return { ...reply, data: reply.data?.find((one) => isIt(one) && ringsAs(one, set)) };
    },
    unsent: 'alarmNotSaved',
  },
  alarmDeleted: {
    async find({ id }) {
      const reply = await getAllDrugReminders();
      return { ...reply, data: reply.data?.every((one) => one.qvo_drug_reminder_id !== id) };
    },
    unsent: 'alarmNotDeleted',
  },
  visitCancelled: {
    async find({ id }) {
      const reply = await appointmentInfo({ id });
      return { ...reply, data: reply.data?.status === 'cancelled' };
    },
    unsent: 'appointmentStands',
  },
  followUpCancelled: {
    async find({ id }) {
      const reply = await consultationInfo({ id });
      return { ...reply, data: reply.data?.status === 'closed' };
    },
    unsent: 'appointmentStands',
  },
  question: {
    async find() {
      const unsent = Constants.store && unsentQuestion(Constants.store.getState());
      // Nobody was chosen whom it is about.
      if (!unsent?.patientId) return { code: 200, data: !unsent };
      const reply = await getPhrData({ id: unsent.patientId, expand: 'activeQuestions' });
      return { ...reply, data: hasArrived(unsent, [reply.data ?? {}]) };
    },
    unsent: 'questionNotSentYet',
  },
};

type Confirmed<Name extends Kind> = {
  kind: Name;
  sent: Sent[Name];
  /** As its member knows it: what it is, for whom and when. */
  text: string;
  /** Where it is begun again. */
  begin?: TargetRoute;
  /** What was written for it, which would stand there as "not saved yet". */
  draft?: { key: string; writtenAt?: number };
};

/** A clinic or a pharmacy may have refused it by then. */
const isRefused = (found: unknown): boolean => /cancel|reject|closed/i.test(String(Object(found).status));

const keyOf = (kind: Kind) => `confirmed/${kind}`;
const keptOf = (key: string) => Constants.store && keptIn(Constants.store.getState(), key);
const noteOf = (kind: Kind) => keptOf(keyOf(kind))?.content;
const forget = (kind: Kind) => Constants.store?.dispatch(removeDraft(keyOf(kind)));

/** Unless they have gone on writing. */
function dropWritten({ key, writtenAt }: { key: string; writtenAt?: number }): void {
  if (keptOf(key)?.writtenAt === writtenAt) Constants.store?.dispatch(removeDraft(key));
}

/** What this run of the app is sending: its own screen tells of it. */
const underWay = new Set<unknown>();

/**
 * Sends what a member has confirmed. Who closes the app before they have heard what came of it believes that it is done:
 * so it is written down before anything is read, and the next start tells them.
 */
export async function untilTold<Name extends Kind, Outcome>(
  content: Confirmed<Name>,
  send: () => Promise<Outcome>,
): Promise<Outcome> {
  const session = sessionNumber();
  Constants.store?.dispatch(keepDraft({ key: keyOf(content.kind), content, writtenAt: Date.now() }));
  underWay.add(content);
  return send().finally(() => {
    // Who has put the phone away reads it on their return, and whose session has run out after the next sign-in.
    back()
      .then(() => new Promise((resolve) => setTimeout(resolve, TO_BE_SAID)))
      .then(QVAlert.closed)
      .then(() => {
        underWay.delete(content);
        if (session === sessionNumber() && noteOf(content.kind) === content) forget(content.kind);
      });
  });
}

/** Nothing is sent by itself: they may have given it up, or bought it elsewhere. */
export async function recallConfirmed(): Promise<void> {
  for (const kind of Object.keys(kinds) as Kind[]) await recall(kind);
}

async function recall<Name extends Kind>(kind: Name): Promise<void> {
  const found = await findWhenFree(() => becomeOf(kind));
  if (!found) return;
  const { text: body, begin, draft, hasArrived } = found;
  const { unsent, arrived } = kinds[kind];
  if (hasArrived) {
    forget(kind);
    if (draft) dropWritten(draft);
    if (!arrived) return;
    arrived.sentAs.forEach(forgetSent);
    const answers = { yes: t(arrived.label), no: t('close') };
    const title = t(found.isRefused ? 'confirmedWasRefused' : arrived.title);
    if (await askWhether({ title, body, ...answers })) navigate(arrived.screen);
    return;
  }
  const goesOn = await askWhether({ title: t(unsent), body, yes: t('continue'), no: t('notNow') });
  if (goesOn !== undefined) forget(kind);
  if (goesOn && begin) navigationNavigate('QVCallDoctorTab', begin);
}

type Found<Name extends Kind> = Confirmed<Name> & { hasArrived: boolean; isRefused: boolean };

async function becomeOf<Name extends Kind>(kind: Name): Promise<Found<Name> | undefined> {
  const found: Found<Name>[] = [];
  await untilAnswered('confirmed', async () => {
    const note = noteOf(kind) as Confirmed<Name> | undefined;
    if (!note || underWay.has(note)) return true;
    const reply = await kinds[kind].find(note.sent);
    if (!reply.data && isRecent(keptOf(keyOf(kind))?.writtenAt, ARRIVES_WITHIN)) return false;
    if (reply.code === 200)
      found.push({ ...note, hasArrived: Boolean(reply.data), isRefused: isRefused(reply.data) });
    return hasAnswered(reply);
  });
  return found[0];
}
