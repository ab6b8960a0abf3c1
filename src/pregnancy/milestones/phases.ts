import type { DevelopmentStage } from '#/core/records/children';
import type { PhrId } from '#/core/records/health';
import type { TextKey } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';

/** Each phase by its age in days, with the last day on which it is a child's current one. */
const phases: { days: number; lastDay: number; title: TextKey }[] = [
  { days: 14, lastDay: 14, title: '2_weeks' },
  { days: 60, lastDay: 65, title: 'months_2' },
  { days: 120, lastDay: 125, title: 'months_4' },
  { days: 180, lastDay: 185, title: 'months_6' },
  { days: 270, lastDay: 275, title: 'months_9' },
  { days: 365, lastDay: 370, title: 'year' },
  { days: 455, lastDay: 460, title: 'months_15' },
  { days: 545, lastDay: 550, title: 'months_18' },
  { days: 730, lastDay: 735, title: 'months_24' },
  { days: 1095, lastDay: 1100, title: 'months_36' },
  { days: 1460, lastDay: 1465, title: 'months_48' },
  { days: 1825, lastDay: 1830, title: 'months_60' },
  { days: 2190, lastDay: 2195, title: 'months_73' },
];
const LAST_PHASE = 2190;

const phaseAt = (age: number) => phases.find(({ lastDay }) => age <= lastDay)?.days;

/** The key of a phase's title. */
export const checkAge = (phase: number): TextKey =>
  phases.find(({ days }) => days === phase)?.title ?? 'months_73';

/** Whether a phase is the current one at an age. */
export const checkDays = (phase: number, age: number): boolean => phaseAt(age) === phase;

/** The phase to bring into sight at an age. */
export const checkAgeDays = (age: number): number => phaseAt(age) ?? LAST_PHASE;

/** The milestones by phase, the earliest first. */
export function groupsOf(stages: DevelopmentStage[]): { phase: number; stages: DevelopmentStage[] }[] {
  const phaseOf = ({ no_of_days }: DevelopmentStage) => Number(no_of_days);
  return [...new Set(stages.map(phaseOf))]
    .sort((one, other) => one - other)
    .map((phase) => ({ phase, stages: stages.filter((stage) => phaseOf(stage) === phase) }));
}

/** The record that says that a child has reached a milestone. */
export function recordOf(stage: DevelopmentStage, phrId?: PhrId) {
  return stage.phrDevelopmentStages?.find(({ phr_id }) => isSameId(phr_id, phrId));
}
