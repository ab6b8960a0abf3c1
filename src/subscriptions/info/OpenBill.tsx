import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { openBill, sayBill, showBill } from '#/payments/shared/openBill';
import { QVButton } from '#/ui/buttons/QVButton';
import { Notice } from '../shared/Notice';

/** The bill that the member has still to pay, or must not pay any more. */
export function OpenBill() {
  const bill = openBill(useAppSelector((state) => state.loggedUser));
  if (!bill) return null;
  const { title, number, how } = sayBill(bill);
  return (
    <Notice title={title} detail={number} text={how}>
      {bill.screen && !bill.isNeedless && <QVButton label={t('showBill')} onPress={() => showBill(bill)} />}
    </Notice>
  );
}
