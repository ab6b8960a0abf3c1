import { pregnancyEnd } from '#/core/endpoints';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { keepLoss, removePregnancy } from '#/core/store/actions';
import { isoDay } from '#/core/time/dates';
import { keepPerson } from '#/phr/shared/keepPerson';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { recorded } from '#/pregnancy/record/recordPregnancy';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { allowGenderQuestion } from './ShowPregnancyGender';

/** The empty text says that there was no pregnancy. */
type Outcome = 'Birth' | 'Miscarriage' | '';

/** Without an end date it ended today. */
export type OutcomeCallback = (outcome: Outcome, deliveryMethod?: string, endDate?: string) => void;

/** Ends the member's pregnancy on the server and in the app. Answers whether it did; a refusal is shown. */
export async function endPregnancy(
  outcome: Outcome,
  deliveryMethod: string | null = '',
  endDate = isoDay(new Date()),
): Promise<boolean> {
  const isSameMember = rememberMember();
  await recorded();
  // The server spells it without the first "a" here.
  const childbirth = deliveryMethod === 'caesarean' ? 'cesarean' : deliveryMethod;
  // The server knows nothing of an estimate, which may be a guest's.
  if (Constants.store?.getState().pregnancy?.pregnancyType !== 'fake') {
    if (!isSameMember()) return false;
    const phr_id = ownPerson()?.phr_id;
    const response = await pregnancyEnd({
      phr_id,
      childbirth: outcome === 'Birth' ? childbirth : null,
      miscarriage: outcome === 'Miscarriage' ? 1 : 0,
      end_date: endDate,
    });
    if (!isSameMember()) return false;
    if (response.code !== 200) {
      showAllResponseMessage(response);
      return false;
    }
    keepPerson({ phr_id, phrPregnancy: null, having_pregnancy: 'no' });
  }
  allowGenderQuestion();
  Constants.store?.dispatch(keepLoss(outcome === 'Miscarriage'));
  Constants.store?.dispatch(removePregnancy());
  return true;
}
