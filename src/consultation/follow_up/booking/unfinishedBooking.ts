import { knownFollowUp } from '#/consultation/shared/knownFollowUp';
import { navigate } from '#/core/navigation';
import type { RouteParams } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { openOver } from '#/ui/overlays/openOver';
import { QVAlert } from '#/ui/overlays/QVAlert';

export type Booking = RouteParams['QVBookFollowUp'];

const KEY = 'followUpMove/';

/** Until the member has heard what came of it: they count on it, and once an old appointment is cancelled, only this knows more. */
export const keepBooking = (booking: Booking) =>
  Constants.store?.dispatch(keepDraft({ key: KEY, content: booking }));
export const forgetBooking = () => Constants.store?.dispatch(removeDraft(KEY));

/** At a start: the app was closed in the middle of a booking, which goes on in its form. Answers whether there is one. */
export function takeUpBooking(): boolean {
  const state = Constants.store?.getState();
  const booking = state && (draftIn(state, KEY) as Booking | undefined);
  if (!booking) return false;
  const isMove = booking.consultationDetails.status === 'scheduled' || Boolean(booking.replaces);
  // Nobody gives the old appointment up for an hour that can't be booked any more.
  const goesOn = String(booking.chosen?.date) > isoDay();
  if (!goesOn) forgetBooking();
  if (!goesOn && !isMove && knownFollowUp()) return false;
  openOver(() =>
    navigate('QVBookFollowUp', goesOn ? { ...booking, goesOn } : { ...booking, chosen: undefined }),
  );
  if (!goesOn) QVAlert.show({ title: t(isMove ? 'oldAppointmentInDoubt' : 'appointmentNotSentYet') });
  return true;
}
