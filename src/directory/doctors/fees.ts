import type { DirectoryLocation } from '#/core/records/directory';
import { type TextKey, t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';

const firstWord = (text?: string | null) => String(text ?? '').split(' ')[0] ?? '';

/** A fee as the server words it. "0.00" is none. */
export const feeText = (fee?: string | null): string =>
  fee && firstWord(fee) !== '0.00' ? fee : t('not_defined');

/** What a visit to the clinic and a video call cost, each where the doctor offers it. */
export function feesOf(doctor: DirectoryLocation): { label: TextKey; amount: string }[] {
  const { currency, translatedCurrency } = doctor.country ?? {};
  const unit = (isRTL() ? translatedCurrency : currency) || firstWord(translatedCurrency);
  const priced = (label: TextKey, fee?: string | null) => {
    const amount = firstWord(fee);
    return { label, amount: amount && amount !== '0.00' ? `${amount} ${unit}`.trim() : t('not_defined') };
  };
  const takesCalls = JSON.stringify(doctor.appointment_types?.[0] ?? '').includes('Video');
  return [
    ...(doctor.visit_fees ? [priced('clinic_visit_fees', doctor.visit_fees)] : []),
    ...(takesCalls ? [priced('video_call_fees', doctor.inclinic_service_fee)] : []),
  ];
}
