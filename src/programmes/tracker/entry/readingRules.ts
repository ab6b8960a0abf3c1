import type { TrackerLab } from '#/core/records/trackers';
import { convertToEnglishNum } from '#/core/utils/numbers';

export const MOST_DIGITS = 4;
export const SYSTOLIC = { min: 60, max: 300 };
export const DIASTOLIC = { min: 30, max: 200 };

/** The typed text as it is sent, when it is one number within the tracker's range. */
export function readNumber(typed: string, { min_result, max_result }: TrackerLab): string | undefined {
  const text = convertToEnglishNum(typed).trim();
  if (!/^\d*\.?\d+$/.test(text) || text.replace('.', '').length > MOST_DIGITS) return undefined;

  const min = Number(min_result);
  const max = Number(max_result) || Number.POSITIVE_INFINITY;
  return !min || (Number(text) >= min && Number(text) <= max) ? text : undefined;
}

/** The same for one half of a blood pressure, which is a whole number. */
export function readPressure(typed: string, { min, max }: typeof SYSTOLIC): string | undefined {
  const text = convertToEnglishNum(typed).trim();
  return /^[1-9]\d*$/.test(text) && Number(text) >= min && Number(text) <= max ? text : undefined;
}
