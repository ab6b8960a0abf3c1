import { getPregnancyHistory } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { hasBeenBorn, type Pregnancy, runningPregnancy } from '#/core/records/pregnancy';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { addPregnancy, keepLastPregnancy, removePregnancy } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { joined } from '#/platform/joined';
import { askWhich } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { endPregnancy } from '../outcome/endPregnancy';
import { recordOwn } from '../record/recordPregnancy';
import { isBornOf, isTold, leftNoChild } from './isPregnant';
import { askAboutBirth } from './newborn';
import { askWhichStart } from './startDay';

/** Has the app's pregnancy follow a member who was just read. */
export function takePregnancy({ gender, myPhr, phrs }: Member): void {
  const { store } = Constants;
  if (!myPhr || !store) return;
  const held = store.getState().pregnancy;
  const known = runningPregnancy(myPhr);
  if (known) {
    if (gender === 'female') followRecord(known, phrs);
    return;
  }
  // It was ended on another phone.
  if (held?.id) {
    store.dispatch(keepLastPregnancy(null));
    store.dispatch(removePregnancy());
  }
  const isUnknown = store.getState().lastPregnancy === null;
  if (gender === 'female' && (isPregnancyApp() || held?.pregnancyType || isUnknown)) readPast();
}

let hasLookedForBirth = false;
atLogout(() => {
  hasLookedForBirth = false;
});

function followRecord(known: Pregnancy, family?: PhrPerson[]): void {
  const { store } = Constants;
  if (!store) return;
  const { pregnancy: held, lastPregnancy: told } = store.getState();
  if (told?.isGuests && startOf(known) <= endOf(told)) {
    askWhetherEnded(known, told);
    return;
  }
  // A record that is put again leads her away from the week that she reads.
  if (JSON.stringify(known) !== JSON.stringify(held)) store.dispatch(addPregnancy(known));
  if (held?.isGuests) compareStarts(startOf(known), startOf(held));
  if (hasLookedForBirth || !family) return;
  // Who adds a child is asked about the birth, unless the app was closed before. Then the weeks would count on.
  hasLookedForBirth = true;
  const newborn = family.find((child) => isBornOf(known, child));
  if (newborn) askAboutBirth(newborn);
}

/**
 * Reads what became of the last pregnancy, which only the history tells. What a woman has counted on this phone before
 * she signed in goes into her record, unless it is the one that has ended.
 */
export const readPast = joined(async (): Promise<ApiResponse<Pregnancy[]>> => {
  const isSameMember = rememberMember();
  const response = await getPregnancyHistory({ phr_id: ownPerson()?.phr_id, 'per-page': 50 });
  const { store } = Constants;
  if (response.code !== 200 || !isSameMember() || !store) return response;
  const past = [...(response.data ?? [])].sort((one, other) => startOf(other).localeCompare(startOf(one)));
  const [last] = past;
  const { pregnancy, lastPregnancy } = store.getState();
  const estimate = pregnancy?.pregnancyType && pregnancy;
  // The server knows nothing of an estimate, whose end she may have told this phone.
  const toldHere = lastPregnancy && !lastPregnancy.id ? [lastPregnancy] : [];
  const ended = [...toldHere, ...past]
    .filter((one) => one.end_date || isTold(one))
    .sort((one, other) => endOf(other).localeCompare(endOf(one)));
  const lastTold = ended.find(isTold);
  const hasLost = lastTold && leftNoChild(lastTold, currentMember()?.phrs);
  store.dispatch(keepLastPregnancy((hasLost ? lastTold : ended[0]) ?? {}));
  if (!estimate) return response;
  const isOver = last && startOf(estimate) <= endOf(last);
  const isHers = !isOver && (!estimate.isGuests || (await askWhetherHers(estimate)));
  if (!isSameMember()) return response;
  if (isHers) await recordOwn(startOf(estimate));
  else if (isHers === false) store.dispatch(removePregnancy());
  return response;
}, sessionNumber);

/** Sisters share a phone. Nothing when the question is put away. */
async function askWhetherHers(estimate: Pregnancy): Promise<boolean | undefined> {
  const answers: [string, boolean][] = [
    [t('yes'), true],
    [t('no'), false],
  ];
  const since = `${t('pregnancyCountedSince')} ${dayText(startOf(estimate))}`;
  const isHers = await askWhich(t('isCountedHers'), answers, since);
  // She is asked once, also where the server keeps no pregnancy of hers.
  if (isHers) Constants.store?.dispatch(addPregnancy({ ...estimate, isGuests: false }));
  return isHers;
}

/** The day that she entered before she signed in may be news from her doctor, or another woman's. */
async function compareStarts(recorded: string, entered: string): Promise<void> {
  if (recorded === entered) return;
  const isSameMember = rememberMember();
  const start = await askWhichStart(recorded, entered);
  if (start === entered && isSameMember()) await recordOwn(entered);
}

/** Nothing speaks of a pregnancy that she has told this phone the end of, before she signed in, until she has answered. */
const askWhetherEnded = joined(async (known: Pregnancy, told: Pregnancy): Promise<void> => {
  const isSameMember = rememberMember();
  const answers: [string, boolean][] = [
    [t('yes'), true],
    [t('stillPregnant'), false],
  ];
  const since = `${t('pregnancyCountedSince')} ${dayText(startOf(known))}`;
  const hasEnded = await askWhich(t('hasRecordedEnded'), answers, since);
  const { store } = Constants;
  if (hasEnded === undefined || !isSameMember() || !store) return;
  if (hasEnded) {
    const outcome = told.miscarriage ? 'Miscarriage' : hasBeenBorn(told) ? 'Birth' : '';
    await endPregnancy(outcome, told.childbirth, told.end_date);
  } else {
    store.dispatch(keepLastPregnancy(null));
    store.dispatch(addPregnancy(known));
  }
}, sessionNumber);

const startOf = (pregnancy: Pregnancy): string => pregnancy.date_of_last_period_first_day ?? '';
const endOf = (pregnancy: Pregnancy): string => pregnancy.end_date ?? startOf(pregnancy);
