import { events } from '#/core/events';
import { bootstrapLogs } from '#/core/logger';
import { Constants } from '#/core/settings/constants';
import { initReduxStore } from '#/core/store/store';
import { fillLanguageObject, reverseLanguages, type TextDocument } from '#/core/text/languageTables';
import { bootstrap as bootstrapTheme } from '#/core/theme/theme';
import { storedValue } from '#/core/utils/storedValue';
import { addressValue } from '#/platform/address';
import { notices } from '#/platform/notices';
import { keyValue } from '#/platform/storage/keyValue';
import { engagement } from '#/platform/vendors/engagement';
import { push } from '#/platform/vendors/push';
import { takeInitialLink } from '#/shell/links/initialLink';
import { loadFeatureRoutes } from '#/shell/navigation/routes';
import { readLock } from '#/shell/root/useLock';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { fillUpward } from './fillUpward';
import { addLogoutSteps } from './logoutSteps';
import { bootstrap as bootstrapConfiguration } from './remoteConfiguration';

type StartedStore = ReturnType<typeof initReduxStore>['store'];

/** The app's store, once the screens can be drawn from it. */
export const startedStore = tinyStore<StartedStore | undefined>(undefined);

let texts: Promise<void> | undefined;

/** Reads what the phone remembers, and starts the app unless a developer does that by hand. */
export async function begin(): Promise<void> {
  reverseLanguages();
  texts = readTexts();
  engagement.setDebugLevel(Constants.ProductionMode ? 0 : 3);
  engagement.reportNetwork();
  notices.prepare();
  push.askPermission();
  readFirstOpen();
  readCountry();
  await readMemberMobile();
  if (!Constants.SHOW_DEV_MENU) await setup();
}

/** Starts everything that the screens stand on, and waits for the state, texts and colours of the last run. */
export async function setup(): Promise<void> {
  fillUpward();
  addLogoutSteps();
  bootstrapLogs();
  const { store, restored } = initReduxStore();
  Constants.store = store;
  bootstrapTheme();
  const configured = bootstrapConfiguration();
  setTimeout(takeInitialLink);
  await Promise.all([restored, configured, texts, readLock()]);
  // An address can name a screen to begin with.
  if (addressValue('open')) await loadFeatureRoutes();
  startedStore.set(store);
}

async function readMemberMobile(): Promise<void> {
  const phone = await storedValue<typeof Constants.memberMobile>('memberMobile');
  if (phone) Constants.memberMobile = phone;
}

async function readFirstOpen(): Promise<void> {
  if ((await keyValue.get('@firstOpen')) !== null) return;
  // In this order, a start that is cut off here counts as the first again.
  await keyValue.set('@ShowRegistrationOnOpen', 'yes');
  await keyValue.set('@firstOpen', 'yes');
}

async function readTexts(): Promise<void> {
  const cache = await storedValue<{ translation?: TextDocument }>('ApplastCheckedLanguages');
  fillLanguageObject(cache?.translation);
}

async function readCountry(): Promise<void> {
  const code = await keyValue.get('userCountryCode');
  if (!code) return;
  Constants.COUNTRY_CODE = code;
  events.emit('countryCodeChanged');
}
