import type { Consultation } from '#/core/records/consultations';
import { encodeText } from '#/core/service/queryText';
import { referralsOf } from './chooseOffer';

/** The partner's words for the specialties. */
const categories: Record<number, string | undefined> = {
  3: 'Dermatology',
  10: 'Urology',
  20: 'Pediatrics',
  24: 'Obstetrics_and_Gynaecology',
};

/** The partner's booking address with its places filled. */
export function partnerLink(template: string, record: Consultation, phone = ''): string {
  const [first = '', last = first] = (record.info?.patient?.name ?? '').trim().split(/\s+/);
  const category = referralsOf(record)
    .map(({ specialty_id }) => categories[specialty_id])
    .find(Boolean);
  // A value for each time that its place is filled.
  const values: Record<string, string[]> = {
    X_Category: [category ?? ''],
    X_Firstname: [first, first],
    X_LastName: [last],
    X_PHONE: [phone],
  };
  return template.replace(/X_(Category|Firstname|LastName|PHONE)/g, (place) =>
    encodeText(values[place]?.shift() ?? place),
  );
}
