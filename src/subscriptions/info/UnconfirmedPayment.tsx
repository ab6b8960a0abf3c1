import dayjs from 'dayjs';
import { useEffect } from 'react';

import { updateServiceConfig } from '#/core/session/serviceConfiguration';
import { useAppDispatch } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { ContactWhatsApp } from '#/payments/shared/ContactWhatsApp';
import { dayText } from '#/ui/text/dayText';
import { unconfirmedSince } from '../shared/earlierPayment';
import { Notice } from '../shared/Notice';

/** For whom the bank may have charged although no plan has come. They have to ask somebody. */
export function UnconfirmedPayment() {
  const since = unconfirmedSince();
  const dispatch = useAppDispatch();
  // After a start the support's number would come too late.
  useEffect(() => {
    if (since) dispatch(updateServiceConfig());
  }, [since, dispatch]);
  if (!since) return null;
  return (
    <Notice title={t('payAgainTitle')} text={t('unconfirmedSince', dayText(isoDay(dayjs(since))))}>
      <ContactWhatsApp />
    </Notice>
  );
}
