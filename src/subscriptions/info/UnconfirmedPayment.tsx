/*
 * Renders a notice with a WhatsApp contact while the store's selector reports an unconfirmed
 * payment, worded from the value it returns.
 */
import { useAppSelector } from '#/core/store/store';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { unconfirmedSince } from '../shared/earlierPayment';
import { Notice } from '../shared/Notice';
import { sayUnconfirmed } from '../shared/recallPayment';

/** Who may have paid for nothing has to ask somebody. */
export function UnconfirmedPayment() {
  const since = useAppSelector(unconfirmedSince);
  // Renders nothing otherwise, so a parent can mount it without a check.
  if (!since) return null;
  const { title, body } = sayUnconfirmed(since);
  return (
    <Notice title={title} text={body}>
      <QVContactWhatsapp />
    </Notice>
  );
}
