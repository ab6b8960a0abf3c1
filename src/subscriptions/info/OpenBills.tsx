import { useEffect } from 'react';

import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { openBills, sayBill, showBill } from '#/payments/shared/openBill';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { QVButton } from '#/ui/buttons/QVButton';
import { Subject } from '#/ui/buttons/Subject';
import { endAlarms } from '#/ui/overlays/alarms';
import { unconfirmedPlan } from '../shared/earlierPayment';
import { Notice } from '../shared/Notice';
import { isPlan } from '../shared/planRules';
import { UnconfirmedPayment } from './UnconfirmedPayment';

/** What the member has still to pay, may have paid, or must not pay any more. */
export function OpenBills() {
  const member = useAppSelector((state) => state.loggedUser);
  const drafts = useAppSelector((state) => state.drafts);
  const paidPlan = useAppSelector(unconfirmedPlan);
  // The notice that lies over this says the same.
  useEffect(() => endAlarms('bill'), []);
  const bills = openBills(member, drafts).map((bill) => ({
    ...bill,
    // By the member's word, and the money may still be on its way.
    isSaidPaid: bill.isOwed && isPlan(bill.plan, paidPlan),
  }));
  return (
    <>
      {bills.map(({ isSaidPaid, ...bill }) => {
        const { title, body } = sayBill(bill);
        return (
          <Notice key={bill.plan.qvo_subscription_plan_id} title={title} text={body}>
            <Subject value={title}>
              {bill.isOwed && bill.screen && (
                <QVButton label={t('showBill')} onPress={() => showBill(bill)} />
              )}
            </Subject>
            {isSaidPaid && <QVContactWhatsapp />}
          </Notice>
        );
      })}
      {!bills.some(({ isSaidPaid }) => isSaidPaid) && <UnconfirmedPayment />}
    </>
  );
}
