import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { isWebAddress } from '#/core/links/addresses';
import { openWebAddress } from '#/core/links/openWebAddress';
import { navigationNavigate } from '#/core/navigation';
import type { ScreenProps } from '#/core/routes';
import { asMember } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { inAppBrowser } from '#/platform/links/inAppBrowser';
import { links } from '#/platform/links/links';
import { permissions } from '#/platform/permissions';
import { WebView } from '#/platform/views/webView';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Cover } from '#/ui/status/Cover';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Spinner } from '#/ui/status/Spinner';
import {
  checkBodyOnly,
  isBookingPage,
  isForeign,
  isMagicLink,
  needsBrowser,
  type WebRule,
  webRule,
} from './webRules';

const PAYMENT_CLOSE_MS = 3000;

type Page = {
  url: string;
  title?: string;
  /** The app has made this address itself, with the member's own token. */
  isBooking?: true;
};

/** Shows a page of the web site inside the app, and takes over what the app itself can do better. */
export function QVWebView({ navigation, route }: ScreenProps<Page>) {
  const [url, setUrl] = useState(() => checkBodyOnly(route.params.url));
  const isSupportedCountry = useSupportedCountry() ?? false;
  const shown = useRef(url);
  const closed = useRef(false);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  const { url: first, isBooking } = route.params;
  const isRefused = (address: string) => !isBooking && isBookingPage(address);
  // A foreign page opens here only when the app itself leads to it, such as to a partner's.
  const leavesSite = (address: string) => !isBooking && !isForeign(first) && isForeign(address);
  // Loading a magic link would use it up.
  const isUnopened = isMagicLink(first) || isRefused(first);

  // Several rules may want to close the screen.
  const close = () => {
    if (closed.current) return;
    closed.current = true;
    navigation.goBack();
  };

  const openInBrowser = async (address: string) => {
    const isAvailable = await inAppBrowser.isAvailable();
    close();
    if (isAvailable) return inAppBrowser.open(address);
    Constants.disableInfiteLoppWithBrwoser = true;
    return openWebAddress(address);
  };

  const apply = (rule: WebRule, address: string) => {
    if (rule === 'closeSoon') {
      closing.current = setTimeout(close, PAYMENT_CLOSE_MS);
      return;
    }
    if (rule !== 'openOutside') close();
    if (rule === 'openOutside' || rule === 'openOutsideAndClose') openWebAddress(address);
    if (rule === 'call') call(address);
    if (rule === 'subscribe') openSubscription();
  };

  const start = useEffectEvent(() => {
    if (isUnopened) {
      close();
    } else if (isWebAddress(first) && needsBrowser(first)) {
      openInBrowser(first).catch(() => {});
    } else if (device.os === 'android' && first.includes('food-estimation')) {
      permissions.ask('camera');
      permissions.ask('storage');
    }
  });

  useEffect(() => {
    start();
    return () => {
      closed.current = true;
      clearTimeout(closing.current);
      Keyboard.dismiss();
    };
  }, []);

  const staysAt = (address: string) => {
    if (isRefused(address)) return true;
    const outside = leavesSite(address) ? 'openOutside' : undefined;
    const rule = webRule(address, shown.current, isSupportedCountry) ?? outside;
    // A payment's last page has to load.
    if (rule === 'closeSoon') return false;
    if (rule) apply(rule, address);
    return rule !== undefined || !isWebAddress(address);
  };

  const onAddress = (address: string) => {
    const rule = webRule(address, shown.current, isSupportedCountry);
    if (rule) return apply(rule, address);
    shown.current = checkBodyOnly(address);
    setUrl(shown.current);
  };

  if (isUnopened) return <View style={styles.page} />;
  return (
    <View style={styles.page}>
      <WebView
        url={url}
        forgets={isBooking}
        staysAt={staysAt}
        onAddress={onAddress}
        loadingView={<Loading />}
        failedView={(retry) => (
          <Cover style={styles.white}>
            <LoadFailed onRetry={retry} />
          </Cover>
        )}
        style={styles.page}
      />
    </View>
  );
}

function Loading() {
  return (
    <Cover style={styles.white}>
      <Spinner />
    </Cover>
  );
}

async function call(address: string): Promise<void> {
  if (await links.canOpen(address)) links.open(address);
  else QVAlert.show({ title: t('phoneNumberNotAvailable') });
}

function openSubscription(): void {
  asMember(() => navigationNavigate('QVMenuTab', { name: 'QVSubscriptionInfoVC' }));
}

const styles = createStyles({
  page: { flex: 1, backgroundColor: 'white' },
  white: { backgroundColor: 'white' },
});
