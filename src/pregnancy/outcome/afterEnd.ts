import { whenFree } from '#/consultation/shared/whenFree';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import { rememberMember } from '#/core/session/rememberMember';
import { t } from '#/core/text/translate';
import { readJson } from '#/core/utils/storedValue';
import { otherName } from '#/phr/shared/shortName';
import { storage } from '#/platform/storage/fastStore';
import { isJustOver } from '#/pregnancy/shared/isPregnant';
import { QVAlert } from '#/ui/overlays/QVAlert';
import type { Outcome } from './endPregnancy';

/** Whoever has pressed "save" is told first what became of that. */
const UNTIL_ANSWERED = 1000;

export const readAboutLoss = () =>
  navigate('QVContentArticleVideo', { tabIndex: 0, keyword: t('miscarriage') });

/** What a mother must know after a birth or a loss, as the home's popups say it. */
export function sayAfterEnd(outcome: Outcome, phrId?: PhrId): void {
  const isLoss = outcome === 'Miscarriage';
  const read = (close: () => void) => {
    close();
    readAboutLoss();
  };
  QVAlert.show({
    title: t(isLoss ? 'wishHealth' : 'congratulation'),
    body: [otherName(phrId), t(isLoss ? 'provideHelp' : 'signsAfterBirth')].filter(Boolean).join('\n'),
    ...(isLoss && { showClose: true, buttons: [{ label: t('readArticle'), action: read }] }),
  });
}

const UNSAID = 'endToTell';

/** The same for an end that was told in passing, such as on the way to a doctor: it waits until she is back from there. */
export async function tellAfterEnd(outcome: Outcome, day?: string, phrId?: PhrId): Promise<void> {
  if (!outcome || !isJustOver(day)) return;
  const unsaid = JSON.stringify([outcome, day, phrId]);
  storage.set(UNSAID, unsaid);
  const isSameMember = rememberMember();
  await new Promise((resolve) => setTimeout(resolve, UNTIL_ANSWERED));
  if (!(await whenFree(() => isSameMember() && storage.getString(UNSAID) === unsaid))) return;
  storage.delete(UNSAID);
  sayAfterEnd(outcome, phrId);
}

/** Who has seen the doctor may close the app at once. */
export function recallEnd(): void {
  const unsaid = readJson<Parameters<typeof tellAfterEnd>>(storage.getString(UNSAID));
  if (unsaid) tellAfterEnd(...unsaid);
}
