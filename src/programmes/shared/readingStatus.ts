import type { TrackerReading } from '#/core/records/trackers';
import type { IconName } from '#/ui/icons/registry';

const GREEN = '#85C667';
const RED = '#C2334B';

const fine = ['normal', 'controlled'];
const low = ['below normal', 'Hypotensive', 'less than', 'negative'];
const high = [
  'elevated',
  'up normal',
  'warning',
  'High BP - stage 2',
  'High BP - stage 1',
  'more than',
  'positive',
  'hypertensive - crisis',
  'wrong reading',
  'uncontrolled',
];

/** How the dashboard marks a reading. `message` is a text key. */
export function dashboardStatus(reading: TrackerReading): {
  message: string;
  color: string;
  arrow: IconName;
} {
  const message = reading.readingMessage || 'up normal';
  const arrow = high.includes(message) ? 'ic_arrow_up' : low.includes(message) ? 'ic_arrow_down' : 'done';
  return { message, color: fine.includes(message) ? GREEN : RED, arrow };
}
