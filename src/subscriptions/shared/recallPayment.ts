import dayjs from 'dayjs';

import { findWhenFree } from '#/consultation/shared/whenFree';
import { navigate } from '#/core/navigation';
import { readMember } from '#/core/session/readMember';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { storage } from '#/platform/storage/fastStore';
import { askFirst } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { brokenOffSince } from './earlierPayment';

const TOLD = 'paymentTold';

/** For whom the bank may have charged although no plan, or no other one, has come. */
export const sayUnconfirmed = (since: number) => ({
  title: t('payAgainTitle'),
  body: t('unconfirmedSince', dayText(isoDay(dayjs(since)))),
});

const untold = () => {
  const since = brokenOffSince();
  return since === storage.getNumber(TOLD) ? undefined : since;
};

/** Who has closed the app upon a payment would wait for its plan, or pay again. One that has come is told by itself. */
export async function recallPayment(): Promise<void> {
  const since = await findWhenFree(async () =>
    untold() && (await readMember()).code === 200 ? untold() : undefined,
  );
  if (!since) return;
  storage.set(TOLD, since);
  askFirst({ ...sayUnconfirmed(since), yes: t('AskForHelp'), no: t('close') }, () =>
    navigate('QVSubscriptionInfoVC', {}),
  );
}
