import { findWhenFree } from '#/consultation/shared/whenFree';
import { appointmentList, bookedAs, orderHistory, type SentBooking, WITH_DOCTOR } from '#/core/endpoints';
import { forgetSent } from '#/core/endpoints/once';
import { navigate, navigationNavigate, stackRoutes } from '#/core/navigation';
import type { Order } from '#/core/records/orders';
import type { TargetRoute } from '#/core/routes';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { untilAnswered } from '#/core/service/untilAnswered';
import { rememberMember } from '#/core/session/rememberMember';
import { serverNow } from '#/core/session/serverClock';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { localMoment } from '#/core/utils/moments';
import { askWhether } from '#/ui/overlays/askFirst';

const KEY = 'confirmed/';
const MINUTE = 60_000;
/** What is read before an order may each take its time on a slow line. */
const SENT_WITHIN = 5 * MINUTE;

/** An order, or an appointment at a clinic. */
type Confirmed = {
  /** As its member knows it: what it is, for whom and when. */
  text: string;
  appointment?: SentBooking;
};

type Note = Confirmed & { at: number; begin?: TargetRoute };

/** What this run of the app is sending: its own screen tells of it. */
let underWay: object | undefined;

/**
 * Sends what a member has confirmed. Who closes the app before they have heard what came of it believes that it is done:
 * so it is written down before anything is read, and the next start tells them.
 */
export async function untilTold<Outcome>(
  confirmed: Confirmed,
  send: () => Promise<Outcome>,
): Promise<Outcome> {
  const isSameMember = rememberMember();
  const begin = stackRoutes().find(({ name }) =>
    ['QVMyCart', 'QVDrugDelivery', 'QVBookingSlotsNew'].includes(name),
  );
  const content = {
    ...confirmed,
    at: serverNow(),
    begin: begin && { name: begin.name, params: begin.params },
  };
  Constants.store?.dispatch(keepDraft({ key: KEY, content }));
  underWay = content;
  return send().finally(() => {
    underWay = undefined;
    // Whose session has run out hears of it after the next sign-in.
    if (isSameMember()) forget();
  });
}

const forget = () => Constants.store?.dispatch(removeDraft(KEY));

/** Nothing is sent by itself: they may have given it up, or bought it elsewhere. */
export async function recallConfirmed(): Promise<void> {
  const note = await findWhenFree(becomeOf);
  if (!note) return;
  const { text: body, appointment, begin, hasArrived } = note;
  if (hasArrived) {
    forget();
    for (const name of ['placeCart', 'submitDrugOrder', 'bookAppointment']) forgetSent(name);
    const title = t(appointment ? 'BookingSuccessfully' : 'orderSentSuccessfully');
    const yes = t(appointment ? 'appointmentsTabTitle' : 'myOrder');
    if (await askWhether({ title, body, yes, no: t('close') }))
      navigate(appointment ? 'QVBookingList' : 'QVMyOrder');
    return;
  }
  const title = t(appointment ? 'appointmentNotSentYet' : 'orderNotSentYet');
  const goesOn = await askWhether({ title, body, yes: t('continue'), no: t('notNow') });
  if (goesOn !== undefined) forget();
  if (goesOn && begin) navigationNavigate('QVCallDoctorTab', begin);
}

type Found = Note & { hasArrived: boolean };

async function becomeOf(): Promise<Found | undefined> {
  const found: Found[] = [];
  await untilAnswered('confirmed', async () => {
    const state = Constants.store?.getState();
    const note = state && (draftIn(state, KEY) as Note | undefined);
    if (!note || note === underWay) return true;
    const reply = await read(note);
    if (reply.code === 200) found.push({ ...note, hasArrived: Boolean(reply.data) });
    return hasAnswered(reply);
  });
  return found[0];
}

async function read({ appointment, at }: Note): Promise<ApiResponse<unknown>> {
  if (appointment) {
    const reply = await appointmentList({ expand: WITH_DOCTOR, sort: '-appointment_date', 'per-page': 50 });
    return { ...reply, data: reply.data && bookedAs(reply.data, appointment) };
  }
  const reply = await orderHistory({});
  // As with any whose answer was lost, nobody knows the page on which one that waits for its payment is paid.
  const isIt = ({ created_at, status }: Order) => {
    const delay = localMoment(created_at).valueOf() - at;
    return delay > -MINUTE && delay < SENT_WITHIN && status !== 'pending_payment';
  };
  return { ...reply, data: reply.data?.find(isIt) };
}
