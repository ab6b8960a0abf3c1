import { whenFree } from '#/consultation/shared/whenFree';
import type { PhrPerson } from '#/core/records/health';
import { endOf, hasBeenBorn, type Pregnancy, runningPregnancy, startOf } from '#/core/records/pregnancy';
import { atLogout } from '#/core/session/atLogout';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { addPregnancy, keepLastPregnancy, removePregnancy } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { joined } from '#/platform/joined';
import { askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { endPregnancy } from '../outcome/endPregnancy';
import { recordOwn } from '../record/recordPregnancy';
import { mustBeOver } from './isPregnant';
import { askAboutBirth, isBirthOpen } from './newborn';
import { countedSince } from './pregnancyLines';
import { chooseStart } from './startDay';

type Deed = () => unknown;

/** The name holds what it is about: of another day or child it is another question. An answer is what to do. */
type Question = { name: string; ask: () => Promise<Deed | undefined> };

/** In this run. Who has put a question away is asked again after a later start. */
const asked = new Set<string>();
atLogout(() => asked.clear());

/** Asks what stands open between the member's record and what this phone was told, one after the other. */
export const askOpenQuestions = joined(async (): Promise<void> => {
  const isSameMember = rememberMember();
  const next = () => (isSameMember() ? openQuestions().find(({ name }) => !asked.has(name)) : undefined);
  while (await whenFree(() => next() !== undefined)) {
    const question = next();
    if (!question) return;
    asked.add(question.name);
    const settle = await question.ask();
    // Another phone may have settled it meanwhile.
    if (isSameMember() && openQuestions().some(({ name }) => name === question.name)) await settle?.();
  }
}, sessionNumber);

function openQuestions(): Question[] {
  const member = currentMember();
  const held = Constants.store?.getState().pregnancy;
  // Whoever added a child has told of the birth, unless the app was closed or the line broke before.
  const newborn = member?.phrs?.find((child) => mustBeOver(child) && isBirthOpen(child));
  const births = newborn ? [birthOf(newborn)] : [];
  if (member?.gender !== 'female') return births;
  const known = runningPregnancy(member.myPhr);
  if (!known) return held?.isGuests ? [whetherHers(held)] : births;
  const told = toldEndOf(known);
  if (told) return [whetherEnded(known, told)];
  return [...(held?.entered ? [whichStart(known, held.entered)] : []), ...births];
}

/** What the member has told this phone, before she signed in, of an end that may be that of the recorded pregnancy. */
export function toldEndOf(known: Pregnancy): Pregnancy | undefined {
  const told = Constants.store?.getState().lastPregnancy;
  return told?.isGuests && startOf(known) <= endOf(told) ? told : undefined;
}

const whetherEnded = (known: Pregnancy, told: Pregnancy): Question => ({
  name: `end ${startOf(known)} ${endOf(told)}`,
  ask: () =>
    askWhich<Deed>(
      t('hasRecordedEnded'),
      [
        [
          t('yes'),
          () => {
            const outcome = told.miscarriage ? 'Miscarriage' : hasBeenBorn(told) ? 'Birth' : '';
            return endPregnancy(outcome, told.childbirth ?? '', told.end_date);
          },
        ],
        [
          t('stillPregnant'),
          () => {
            Constants.store?.dispatch(keepLastPregnancy(null));
            Constants.store?.dispatch(addPregnancy(known));
          },
        ],
      ],
      countedSince(startOf(known)),
    ),
});

/** Sisters share a phone. */
const whetherHers = (estimate: Pregnancy): Question => ({
  name: `hers ${startOf(estimate)}`,
  ask: () =>
    askWhich<Deed>(
      t('isCountedHers'),
      [
        [
          t('yes'),
          () => {
            // She is asked once, also where the server keeps no pregnancy of hers.
            Constants.store?.dispatch(addPregnancy({ ...estimate, isGuests: false }));
            return recordOwn(startOf(estimate));
          },
        ],
        [t('no'), () => Constants.store?.dispatch(removePregnancy())],
      ],
      countedSince(startOf(estimate)),
    ),
});

/** The day that she entered before she signed in may be news from her doctor, or another woman's. */
const whichStart = (known: Pregnancy, entered: string): Question => ({
  name: `start ${startOf(known)} ${entered}`,
  async ask() {
    const start = await chooseStart(startOf(known), entered);
    if (!start) return undefined;
    if (start !== entered) return () => Constants.store?.dispatch(addPregnancy(known));
    const record = async () => {
      const response = await recordOwn(entered);
      if (response && response.code !== 200) showAllResponseMessage(response);
    };
    // Where she has just ended the former one, no question stands open any more.
    return runningPregnancy(currentMember()?.myPhr) ? record : void (await record());
  },
});

const birthOf = (child: PhrPerson): Question => ({
  name: `birth ${child.phr_id}`,
  ask: () => askAboutBirth(child),
});
