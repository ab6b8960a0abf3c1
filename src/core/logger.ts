import { withoutQuery } from '#/core/links/addresses';
import { masked, maskText } from '#/core/service/masking';
import { Constants } from '#/core/settings/constants';
import { crashReports } from '#/platform/vendors/crashReports';

type LogType = 'api' | 'screen' | 'pusher' | 'debug' | 'analytic';

let installed = false;
let holdsRecords = false;

/** Starts the log. Whether it keeps records in memory is decided once, here. */
export function bootstrapLogs(): void {
  installed = true;
  holdsRecords = Constants.SHOW_DEV_MENU || !Constants.ProductionMode;
}

export function qv_log(type: LogType, record: object): void {
  if (!installed) return;
  try {
    const entry: Record<string, unknown> = Object.assign(record, { time: new Date() });
    if (holdsRecords && type !== 'analytic') {
      Constants.logTrack.push({ ...(masked(entry) as object), type });
    }
    // These lines go to a vendor, also after a logout. A query and an event's properties can hold a patient's words, name
    // and phone, and an address whose record it is.
    const address = withoutQuery(String(entry.link)).replace(/\/\d+(?=\/|$)/g, '/#');
    if (type === 'api') crashReports.log(`requesting : API ${maskText(address)}`);
    if (type === 'analytic') crashReports.log(`trackMixPanel : ${entry.trackName}`);
  } catch {
    // The log never fails what it reports on.
  }
}
