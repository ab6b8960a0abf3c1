import type { PhrVaccination, Vaccine } from '#/core/records/children';
import type { TextKey } from '#/core/text/translate';
import { inArabic } from '#/phr/shared/age';
import { inGenitive } from '../child/childAge';

/** The two halves of the schedule, by the keys of their names. */
export const vaccineKinds = ['VaccinationRequired', 'OptionalVaccination'] as const satisfies TextKey[];
export type VaccineKind = (typeof vaccineKinds)[number];

const MONTH = 30.4;

/** The vaccines of a kind whose age has come for a child of so many days, and those still ahead, the next one first. */
export function divided(schedule: Vaccine[], kind: VaccineKind, age: number) {
  const isRequired = kind === 'VaccinationRequired';
  const vaccines = schedule
    .filter(({ is_mandatory }) => (Number(is_mandatory) === 1) === isRequired)
    .sort((one, other) => one.schedule - other.schedule);
  const previous = vaccines.filter((vaccine) => vaccine.schedule <= age);
  const upcoming = vaccines.filter((vaccine) => vaccine.schedule > age);
  return { previous, upcoming, next: upcoming[0] };
}

/** The record of a vaccine among a child's. Of several, the one that was made last counts. */
export function doseOf(vaccine: Vaccine, records: PhrVaccination[]): PhrVaccination | undefined {
  const id = String(vaccine.qvo_vaccine_calculator_configuration_id);
  return records
    .filter((record) => String(record.qvo_vaccine_calculator_configuration_id) === id)
    .sort((one, other) => one.qvo_phr_vaccination_id - other.qvo_phr_vaccination_id)
    .at(-1);
}

/** When a vaccine is due, in Arabic as its name is. The mark keeps the number before its unit in an English line. */
export function dueAgeText({ schedule: days }: Pick<Vaccine, 'schedule'>): string {
  return days > 0 ? `\u200F${inGenitive(inArabic(dueAge(days)))}` : 'الولادة';
}

/** Never rounded to years: the dose of 18 months is not due at "a year". */
function dueAge(days: number) {
  const months = Math.round(days / MONTH);
  if (days < 56 && Math.abs(days - MONTH) > 3) return { unit: 'day', count: days } as const;
  if (months % 12 === 0) return { unit: 'year', count: months / 12 } as const;
  return { unit: 'month', count: months } as const;
}
