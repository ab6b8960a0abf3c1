import { navigate } from '#/core/navigation';
import type { RouteParams } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { openOver } from '#/ui/overlays/openOver';
import { QVAlert } from '#/ui/overlays/QVAlert';

type Move = RouteParams['QVBookFollowUp'];

const KEY = 'followUpMove/';

/** Until the member has heard what came of it: once the old appointment is cancelled, only this knows of the new one. */
export const keepMove = (move: Move) => Constants.store?.dispatch(keepDraft({ key: KEY, content: move }));
export const forgetMove = () => Constants.store?.dispatch(removeDraft(KEY));

/** At a start: the app was closed in the middle of a move, which goes on in its form. Answers whether there is one. */
export function takeUpMove(): boolean {
  const state = Constants.store?.getState();
  const move = state && (draftIn(state, KEY) as Move | undefined);
  if (!move) return false;
  // Nobody gives the old appointment up for an hour that can't be booked any more.
  const goesOn = String(move.chosen?.date) > isoDay();
  openOver(() => navigate('QVBookFollowUp', goesOn ? { ...move, goesOn } : { ...move, chosen: undefined }));
  if (!goesOn) {
    forgetMove();
    QVAlert.show({ title: t('oldAppointmentInDoubt') });
  }
  return true;
}
