import type { Consultation } from '#/core/records/consultations';

const SAUDI_ARABIA = 45;

/** Where the consultation was held, which need not be where the app runs now. */
export const wasHeldInSaudiArabia = ({ country_id }: Partial<Consultation>): boolean =>
  Number(country_id) === SAUDI_ARABIA;
