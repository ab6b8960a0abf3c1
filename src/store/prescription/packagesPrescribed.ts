import type { ConsultationFdaDrug } from '#/core/records/orders';

/** What can be handed out by the piece. A bottle of syrup lasts for as long as it lasts. */
const countablePackageTypes = new Set([
  'Ampoule',
  'Blister',
  'Box',
  'Cartridge',
  'Inhaler',
  'jar',
  'Ovule',
  'Patch',
  'Pouch',
  'Pre-filled pen',
  'Pre-filled syringe',
  'Sachet',
  'single dose container',
  'Single-dose container',
  'Strip',
  'Tablet container',
  'Vaginal sponge applicator',
  'Vial',
]);

const dosesADay: Record<string, number | undefined> = {
  two_times_daily: 2,
  three_times_daily: 3,
  four_times_daily: 4,
  five_times_daily: 5,
  'four-six_times_daily': 6,
  twice_a_month: 2,
};

/** Once, for every frequency that is not listed. */
export const convertFrequencyToNumber = ({ frequency = '' }: Pick<ConsultationFdaDrug, 'frequency'>) =>
  dosesADay[frequency.toLowerCase().replaceAll(' ', '_')] ?? 1;

/** The packages that hold all prescribed doses; nothing where they can't be counted. */
export function packagesPrescribed(drug: ConsultationFdaDrug): number | undefined {
  const { package_type = '', package_size } = drug.fdaDrug ?? {};
  const doses =
    Number.parseInt(drug.dosage ?? '', 10) * Number(drug.duration) * convertFrequencyToNumber(drug);
  if (!countablePackageTypes.has(package_type) || !(doses > 0)) return undefined;
  return Math.ceil(doses / (Number(package_size) || 1));
}
