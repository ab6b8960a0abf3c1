import { pregnancyEnd } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { removePregnancy } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { takePregnancy } from '#/pregnancy/shared/takePregnancy';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { allowGenderQuestion } from './ShowPregnancyGender';

/** The empty text says that there was no pregnancy. */
type Outcome = 'Birth' | 'Miscarriage' | '';

/** Without an end date it ended today. */
export type OutcomeCallback = (outcome: Outcome, deliveryMethod?: string, endDate?: string) => void;

/** Ends the member's pregnancy on the server and in the app. Answers whether it did; a refusal is shown. */
export async function endPregnancy(
  mother: PhrPerson | undefined,
  ...[outcome, deliveryMethod = '', endDate]: Parameters<OutcomeCallback>
): Promise<boolean> {
  const isSameMember = rememberMember();
  // The server spells it without the first "a" here.
  const childbirth = deliveryMethod === 'caesarean' ? 'cesarean' : deliveryMethod;
  // The server knows nothing of an estimate, which may be a guest's.
  if (Constants.store?.getState().pregnancy?.pregnancyType !== 'fake') {
    const response = await pregnancyEnd({
      phr_id: mother?.phr_id,
      childbirth: outcome === 'Birth' ? childbirth : null,
      miscarriage: outcome === 'Miscarriage' ? 1 : 0,
      end_date: endDate ?? isoDay(new Date()),
    });
    if (!isSameMember()) return false;
    if (response.code !== 200) {
      showAllResponseMessage(response);
      if (response.code === 404) await followServer();
      return false;
    }
  }
  allowGenderQuestion();
  Constants.store?.dispatch(removePregnancy());
  return true;
}

/** There is no such pregnancy any more: another phone has told its end. */
async function followServer(): Promise<void> {
  const isSameMember = rememberMember();
  const { code, data } = await readMember();
  const { store } = Constants;
  if (code === 200 && data && store && isSameMember())
    takePregnancy(store.dispatch, data, store.getState().pregnancy);
}
