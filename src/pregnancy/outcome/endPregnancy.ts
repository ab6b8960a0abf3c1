import { pregnancyEnd } from '#/core/endpoints';
import { runningPregnancy } from '#/core/records/pregnancy';
import { isRefusal } from '#/core/service/responses';
import { readMember } from '#/core/session/readMember';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { keepLoss, removePregnancy } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { ownPerson } from '#/phr/shared/useOwnPerson';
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
  // The server spells it without the first "a" here.
  const childbirth = deliveryMethod === 'caesarean' ? 'cesarean' : deliveryMethod;
  // The server knows nothing of an estimate, which may be a guest's.
  if (Constants.store?.getState().pregnancy?.pregnancyType !== 'fake') {
    const response = await pregnancyEnd({
      phr_id: ownPerson()?.phr_id,
      childbirth: outcome === 'Birth' ? childbirth : null,
      miscarriage: outcome === 'Miscarriage' ? 1 : 0,
      end_date: endDate,
    });
    const hasEnded = response.code === 200 || (isRefusal(response.code) && (await wasToldElsewhere()));
    if (!isSameMember()) return false;
    if (!hasEnded) {
      showAllResponseMessage(response);
      return false;
    }
  }
  allowGenderQuestion();
  Constants.store?.dispatch(keepLoss(outcome === 'Miscarriage'));
  Constants.store?.dispatch(removePregnancy());
  return true;
}

/** Another phone may have been quicker. */
async function wasToldElsewhere(): Promise<boolean> {
  const { code, data } = await readMember();
  return code === 200 && Boolean(data?.myPhr) && !runningPregnancy(data?.myPhr);
}
