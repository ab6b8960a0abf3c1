import type { TrackerReading } from '#/core/records/trackers';
import { t } from '#/core/text/translate';
import { themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';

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

/** How the dashboard marks a reading: not at all when the server has not classed the value. */
export function dashboardStatus({ readingMessage }: TrackerReading): Status {
  if (!readingMessage) return { color: themeValue('$gray1') };
  return statuses.get(readingMessage) ?? unsound;
}

/** The server's class is the key of its text, or else a text itself: "Prehypertension". */
export const classText = ({ readingMessage }: TrackerReading): string => t(readingMessage ?? '');
