import { Constants } from '#/core/constants';
import { events } from '#/core/events';
import { fillLanguageObject, reverseLanguages } from '#/core/languageTables';
import { bootstrapLogs } from '#/core/logger';
import { initReduxStore } from '#/core/store/store';
import { bootstrap as bootstrapTheme } from '#/core/theme';
import { engagement } from '#/platform/engagement';
import { keyValue } from '#/platform/keyValue';
import { push } from '#/platform/push';
import { fillUpward } from './fillUpward';
import { takeInitialLink } from './initialLink';
import { bootstrap as bootstrapConfiguration } from './remoteConfiguration';

export type StartedStore = ReturnType<typeof initReduxStore>['store'];

/** Reads what the phone remembers, and settles when texts can be shown in their final words. */
export async function prepare(): Promise<void> {
  reverseLanguages();
  engagement.setDebugLevel(Constants.ProductionMode ? 0 : 3);
  engagement.reportNetwork();
  push.askPermission();
  readFirstOpen();
  readCountry();
  await readTexts();
}

/** Starts everything that the screens stand on. The store comes once it holds the state of the last run. */
export async function setUp(): Promise<StartedStore> {
  fillUpward();
  bootstrapLogs();
  const { store, persistor } = initReduxStore();
  Constants.store = store;
  bootstrapTheme();
  const configured = bootstrapConfiguration();
  setTimeout(takeInitialLink);
  await Promise.all([persistor.restored, configured]);
  return store;
}

export async function readMemberMobile(): Promise<void> {
  const phone = await storedRecord<typeof Constants.memberMobile>('memberMobile');
  if (phone) Constants.memberMobile = phone;
}

async function readFirstOpen(): Promise<void> {
  const isFirst = (await keyValue.get('@firstOpen')) === null;
  Constants.ShowRegistrationOnOpen = isFirst;
  Constants.showTutorial = isFirst;
  if (!isFirst) return;
  // In this order, a start that is cut off here counts as the first again.
  await keyValue.set('@ShowRegistrationOnOpen', 'yes');
  await keyValue.set('@firstOpen', 'yes');
}

async function readTexts(): Promise<void> {
  const cache = await storedRecord<{ translation?: Parameters<typeof fillLanguageObject>[0] }>(
    'ApplastCheckedLanguages',
  );
  fillLanguageObject(cache?.translation);
}

async function readCountry(): Promise<void> {
  const code = await keyValue.get('userCountryCode');
  if (!code) return;
  Constants.COUNTRY_CODE = code;
  events.emit('countryCodeChanged');
}

async function storedRecord<Value>(key: string): Promise<Value | null> {
  try {
    return JSON.parse((await keyValue.get(key)) ?? 'null');
  } catch {
    return null;
  }
}
