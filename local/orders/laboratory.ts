import { now } from '../clock';
import type { Recommendation } from '../data/recommendations';
import { DAY, dayText } from '../dates';
import { text } from '../reply';

export const HOME_VISIT_FEE = 50;
/** The share of a test's price that is paid. The app reads the same from its remote configuration. */
export const LABS_DISCOUNT = 0.8;
export const LAB_CITIES = ['riyadh', 'jeddah'];

const SAUDI_TIME = 3 * 3_600_000;
const FRIDAY = 5;

/** In riyals, by the name under which a doctor asks for a test. What is missing here can't be ordered. */
const prices: Record<string, [price: number, needsFasting?: true] | undefined> = {
  'Complete blood count (CBC)': [65],
  'C-reactive protein (CRP)': [85],
  'Fasting blood sugar': [30, true],
  'Thyroid-stimulating hormone (TSH)': [110],
  'Kidney function': [140, true],
  'Vitamin D': [190],
  HbA1c: [95],
};

export const labSeller = {
  lab_home_visit_fee_local_price: HOME_VISIT_FEE,
  local_currency: text('ريال', 'SAR'),
  logo_pic: '/cdn/topics/microscope.svg',
  confirmation_text: text(
    'سيتصل بك المختبر خلال ساعتين لتأكيد الموعد.',
    'The laboratory will call you within two hours to confirm the visit.',
  ),
  branches: [
    {
      seller_branch_id: 2,
      name: text('الرياض، الملز', 'Riyadh, Malaz'),
      latitude: '24.6634',
      longitude: '46.7349',
    },
    {
      seller_branch_id: 3,
      name: text('الرياض، العليا', 'Riyadh, Olaya'),
      latitude: '24.7002',
      longitude: '46.6798',
    },
    {
      seller_branch_id: 1,
      name: text('جدة، الروضة', 'Jeddah, Rawdah'),
      latitude: '21.5645',
      longitude: '39.1562',
    },
  ],
};

export const skuOf = (name: string): string => name.toUpperCase().replace(/\W+/g, '-').replace(/-$/, '');

export const prescribedLabs = ({ lab_codes }: Recommendation) =>
  (lab_codes?.tags ?? []).map(({ name_ar, name_en }) => {
    const [local_price = 120, lab_preparation = false] = prices[name_en] ?? [];
    const { local_currency } = labSeller;
    return {
      sku: skuOf(name_en),
      name_ar,
      name_en,
      local_price,
      local_currency,
      lab_preparation,
      disabled: !prices[name_en],
    };
  });

/** The start times that are left of a day, for the next two months. On Fridays only the branches work, after noon. */
export function freeHours(day: string, isAtHome: boolean): string[] {
  const localNow = now() + SAUDI_TIME;
  if (!(day <= dayText(localNow + 60 * DAY))) return [];
  const isFriday = new Date(day).getUTCDay() === FRIDAY;
  if (isFriday && isAtHome) return [];
  const first = isFriday ? 14 : 7;
  return Array.from(
    { length: 19 - first },
    (_, place) => `${String(first + place).padStart(2, '0')}:00`,
  ).filter((hour) => Date.parse(`${day}T${hour}Z`) > localNow);
}
