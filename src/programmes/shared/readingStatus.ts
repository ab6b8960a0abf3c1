import type { TrackerReading } from '#/core/records/trackers';
import { themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';
import { adviceOfToday } from './readingAdvice';

const GREEN = '#85C667';
const RED = '#C2334B';

type Status = { color: string; icon?: IconName };

const fine: Status = { color: GREEN, icon: 'done' };
const high: Status = { color: RED, icon: 'ic_arrow_up' };
const low: Status = { color: RED, icon: 'ic_arrow_down' };
/** Nobody has said whether it is too high or too low. */
const unsound: Status = { color: RED, icon: 'ic_alert_warning' };

const statuses = new Map<string, Status>([
  ['normal', fine],
  ['controlled', fine],
  ['elevated', high],
  ['up normal', high],
  ['more than', high],
  ['High BP - stage 1', high],
  ['High BP - stage 2', high],
  ['hypertensive - crisis', high],
  ['below normal', low],
  ['less than', low],
  ['Hypotensive', low],
]);

/** How the dashboard marks a reading. `message` is a text key, and empty when the server has not classed the value. */
export function dashboardStatus(reading: TrackerReading): Status & { message: string } {
  const advice = adviceOfToday(reading);
  if (advice) return { message: advice, ...unsound };
  const message = reading.readingMessage ?? '';
  if (!message) return { message, color: themeValue('$gray1') };
  return { message, ...(statuses.get(message) ?? unsound) };
}
