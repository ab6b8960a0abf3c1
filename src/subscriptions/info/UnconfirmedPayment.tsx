import dayjs from 'dayjs';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { QVContactWhatsapp } from '#/settings/shared/QVContactWhatsapp';
import { dayText } from '#/ui/text/dayText';
import { unconfirmedSince } from '../shared/earlierPayment';
import { Notice } from '../shared/Notice';

/** For whom the bank may have charged although no plan, or no other one, has come. They have to ask somebody. */
export function UnconfirmedPayment() {
  const since = useAppSelector(unconfirmedSince);
  if (!since) return null;
  return (
    <Notice title={t('payAgainTitle')} text={t('unconfirmedSince', dayText(isoDay(dayjs(since))))}>
      <QVContactWhatsapp />
    </Notice>
  );
}
