import type { TrackerReading } from '#/core/records/trackers';
import { convertToEnglishNum } from '#/core/utils/numbers';
import { takenAt } from '#/programmes/shared/trackers';

/** A day with its newest value, and all its readings, the newest first. */
export type ChartPoint = { date: string; value: number; readings: TrackerReading[] };
export type Spot = { x: number; y: number };

const SEGMENTS = 5;
/** Of a segment, times a power of ten. */
const ROUND_STEPS = [1, 1.5, 2, 2.5, 3, 4, 5, 6, 8, 10];

/** A blood sugar in mmol/L has an eighteenth of its value in mg/dL. */
const isMolar = (unit?: string | null): boolean => /mol|مول/i.test(unit ?? '');

/** One point for each day that has a number in the chart's unit, the oldest first. The readings come newest first. */
export function chartPoints(all: TrackerReading[], unit: string): ChartPoint[] {
  const readings = all.filter((reading) => isMolar(reading.unit) === isMolar(unit));
  const dates = [...new Set(readings.map((reading) => takenAt(reading).date))].filter(Boolean).sort();
  return dates.flatMap((date) => {
    const ofDay = readings.filter((reading) => takenAt(reading).date === date);
    // The health record takes words as results too.
    const value = ofDay
      .map(({ result }) => Number.parseFloat(convertToEnglishNum(result)))
      .find(Number.isFinite);
    return value === undefined ? [] : [{ date, value, readings: ofDay }];
  });
}

/** The round numbers of the value axis, from 0 to the first that holds every value. */
export function axisMarks(values: number[]): number[] {
  const least = (Math.max(0, ...values) || SEGMENTS) / SEGMENTS;
  const power = 10 ** Math.floor(Math.log10(least));
  const step = power * (ROUND_STEPS.find((round) => round * power >= least) ?? 10);
  // Three steps of 0.1 come to 0.30000000000000004.
  return Array.from({ length: SEGMENTS + 1 }, (_, place) => Number((place * step).toPrecision(6)));
}

/** A curve that is level at each spot, so it never swings beyond the values on either side of it. */
export function smoothLine(spots: Spot[]): string {
  return spots
    .map(({ x, y }, place) => {
      const last = spots[place - 1];
      if (!last) return `M ${x} ${y}`;
      const middle = (last.x + x) / 2;
      return `C ${middle} ${last.y} ${middle} ${y} ${x} ${y}`;
    })
    .join(' ');
}
