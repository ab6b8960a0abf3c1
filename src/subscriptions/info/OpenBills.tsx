import { useEffect } from 'react';

import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { notePaid, openBills, sayBill, showBill } from '#/payments/shared/openBill';
import { QVButton } from '#/ui/buttons/QVButton';
import { Subject } from '#/ui/buttons/Subject';
import { endAlarms } from '#/ui/overlays/alarms';
import { Notice } from '../shared/Notice';

/** What the member has still to pay, or must not pay any more. */
export function OpenBills() {
  const member = useAppSelector((state) => state.loggedUser);
  const drafts = useAppSelector((state) => state.drafts);
  // The notice that lies over this says the same.
  useEffect(() => endAlarms('bill'), []);
  return openBills(member, drafts).map((bill) => {
    const { title, body } = sayBill(bill);
    const tellPaid = () => {
      notePaid(bill);
      readMember();
    };
    return (
      <Notice key={bill.plan.qvo_subscription_plan_id} title={title} text={body}>
        <Subject value={title}>
          {bill.isOwed && bill.screen && <QVButton label={t('showBill')} onPress={() => showBill(bill)} />}
          {bill.isOwed && bill.servedUntil && (
            <QVButton secondary label={t('payment_done')} onPress={tellPaid} />
          )}
        </Subject>
      </Notice>
    );
  });
}
