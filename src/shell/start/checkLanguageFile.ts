import { untilAnswered } from '#/core/service/untilAnswered';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { fillLanguageObject, type TextDocument } from '#/core/text/languageTables';
import { isRecent, storedValue } from '#/core/utils/storedValue';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { fetchTextTable } from '#/platform/vendors/textTable';

const CACHE = 'ApplastCheckedLanguages';
const LIFETIME = 24 * 60 * 60 * 1000;

/** Puts the hosted texts in place of the app's own. They are read once a day, in development at every start. */
export async function checkLanguageFile(): Promise<void> {
  if (Constants.ProductionMode && !Constants.SHOW_DEV_MENU) {
    const cache = await storedValue<{ time: string; translation: TextDocument }>(CACHE);
    if (cache && isRecent(cache.time, LIFETIME)) return fillLanguageObject(cache.translation);
  }
  push.subscribe(`device_${device.os}`);
  return untilAnswered('texts', async () => {
    const translation = await fetchTextTable(pregnancyValue('pregnancyApp', 'userApp'));
    if (!translation) return true;
    fillLanguageObject(translation);
    keyValue.set(CACHE, JSON.stringify({ time: String(Date.now()), translation }));
    return true;
  });
}
