import { leavePregnancyTopics, returnToPregnancyTopics } from '#/content/shared/interests';
import { getPregnancyHistory } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { endOf, type Pregnancy, runningPregnancy, startOf } from '#/core/records/pregnancy';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { addPregnancy, keepLastPregnancy, removePregnancy } from '#/core/store/actions';
import { ownPerson } from '#/phr/shared/useOwnPerson';
import { joined } from '#/platform/joined';
import { tellOfPregnancy } from '#/reminders/shared/tellOfPregnancy';
import { ofWife, recordOwn } from '../record/recordPregnancy';
import { restoreMaritalStatus } from './asMarried';
import { hasEnded, isJustOver, isTold, leftNoChild, onlyWife } from './isPregnant';
import { askOpenQuestions, toldEndOf } from './openQuestions';

/** Has the app's pregnancy follow a member who was just read. */
export function takePregnancy({ gender, myPhr }: Member): void {
  const { store } = Constants;
  if (!myPhr || !store) return;
  restoreMaritalStatus();
  if (gender !== 'female') followWife();
  const held = store.getState().pregnancy;
  const known = runningPregnancy(myPhr);
  if (known) {
    if (gender !== 'female') return;
    followRecord(known, myPhr.phr_id);
    askOpenQuestions();
    return;
  }
  // It was ended on another phone.
  if (held?.id) {
    store.dispatch(keepLastPregnancy(null));
    store.dispatch(removePregnancy());
  }
  const isUnknown = store.getState().lastPregnancy === null;
  // What this phone counts may be over.
  if (held?.pregnancyType || (gender === 'female' && (isPregnancyApp() || isUnknown)))
    readPast().then(({ code }) => {
      const isRead = code === 200;
      // Where it ended months ago, she has long been told on the other phone.
      const isNews = !isRead || isJustOver(store.getState().lastPregnancy?.end_date);
      if (held?.id && isNews) tellOfPregnancy(myPhr.phr_id, 'whichMedicinesGoOn');
      if (isRead) askOpenQuestions();
    });
  else askOpenQuestions();
}

/** What a husband counts is his wife's once it agrees with her record. Then he reads the same as her doctors. */
function followWife(): void {
  const wife = onlyWife();
  const known = runningPregnancy(wife);
  if (!wife || !known?.date_of_last_period_first_day) return;
  const { pregnancy: held, lastPregnancy } = Constants.store?.getState() ?? {};
  const isHers = held
    ? held.wifeId === wife.phr_id || startOf(held) === startOf(known)
    : isPregnancyApp() && endOf(lastPregnancy ?? {}) < startOf(known);
  if (isHers) follow(ofWife(known, wife.phr_id));
}

function followRecord(known: Pregnancy, phrId?: PhrId): void {
  const { store } = Constants;
  // Nothing speaks of a pregnancy that may have ended, until she has answered.
  if (!store || toldEndOf(known)) return;
  const { pregnancy: held, lastPregnancy } = store.getState();
  // It was begun on another phone. Where nothing is known of her past, she has only just signed in.
  if (!held && lastPregnancy) tellOfPregnancy(phrId, 'doMedicinesSuitPregnancy');
  // A day that was recorded since is her last word.
  const isAsBefore = held && startOf(held) === startOf(known);
  const entered = held?.isGuests ? startOf(held) : isAsBefore ? held.entered : undefined;
  follow(entered && entered !== startOf(known) ? { ...known, entered } : known);
}

/** A record that is put again leads her away from the week that she reads. */
function follow(known: Pregnancy): void {
  const { store } = Constants;
  if (JSON.stringify(known) === JSON.stringify(store?.getState().pregnancy)) return;
  returnToPregnancyTopics();
  store?.dispatch(addPregnancy(known));
}

/**
 * Reads what became of the last pregnancy, which only the history tells. What a woman has counted on this phone before
 * she signed in goes into her record, unless it is the one that has ended.
 */
export const readPast = joined(async (): Promise<ApiResponse<Pregnancy[]>> => {
  const response = await getPregnancyHistory({ phr_id: (onlyWife() ?? ownPerson())?.phr_id, 'per-page': 50 });
  const { store } = Constants;
  if (response.code !== 200 || !store) return response;
  // A husband's estimate is of the one that still runs in his wife's record.
  const past = (response.data ?? []).filter(({ status }) => status !== 'active');
  const { pregnancy, lastPregnancy } = store.getState();
  const estimate = pregnancy?.pregnancyType && pregnancy;
  // The server knows nothing of an estimate, whose end she may have told this phone.
  const toldHere = lastPregnancy && !lastPregnancy.id ? [lastPregnancy] : [];
  const ended = [...toldHere, ...past]
    .filter(hasEnded)
    .sort((one, other) => endOf(other).localeCompare(endOf(one)));
  const lastTold = ended.find(isTold);
  const hasLost = lastTold && leftNoChild(lastTold, currentMember()?.phrs);
  store.dispatch(keepLastPregnancy((hasLost ? lastTold : ended[0]) ?? {}));
  // She may have told it in the other edition, which has messages of its own.
  if (!lastPregnancy && hasLost && lastTold.miscarriage) leavePregnancyTopics();
  if (!estimate) return response;
  if (past.some((one) => startOf(estimate) <= endOf(one))) store.dispatch(removePregnancy());
  else if (!estimate.isGuests) await recordOwn(startOf(estimate));
  return response;
}, sessionNumber);
