/*
 * Shows the web page on which a payment is made, and covers it while the member has to wait. The
 * follower from followPayment is given the page's addresses and messages, answers whether an
 * address may load, and replaces this screen once the payment has ended. What it wants covered
 * comes back through show into the state, from which rendering picks the redirecting note, the
 * loader or a hidden page.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Cover } from '#/ui/status/Cover';
import { QVLoader } from '#/ui/status/QVLoader';
import { Waiting } from '#/ui/status/Waiting';
import { AnnouncedText } from '#/ui/text/announcements';
import { followPayment, type PageState, type PaymentPageParams } from './followPayment';
import { PaymentPage } from './PaymentPage';
import { useBankApp } from './useBankApp';

/** Gateways pass through several blank pages before their own. */
const FIRST_LOADER_STAYS = 5000;

export function QV3DSecurePaymentVC(props: ScreenProps<PaymentPageParams>) {
  const { navigation } = props;
  const { webViewUrl, phrId, planId, showLoader = false } = props.route.params;
  const [isLoading, setIsLoading] = useState(true);
  const [state, setState] = useState<PageState>({
    showLoaderWhileThePageStillRedirecting: showLoader,
    hyperPayLoading: false,
    subscriptionSent: false,
  });
  // Merges into the latest state, because the follower still calls the first render's show after
  // its awaits.
  const show = (change: Partial<PageState>) => setState((last) => ({ ...last, ...change }));
  // Made once: the follower keeps the address, the refusal and its timer in a closure, and a new
  // one on a later render would have forgotten them.
  const [payment] = useState(() => followPayment(props, show));
  useBankApp(planId, !showLoader);

  useLayoutEffect(() => {
    if (!phrId) navigation.setOptions({ title: t('PaymentInfoTitle') });
  }, [navigation, phrId]);

  useEffect(() => {
    const timer = setTimeout(() => setIsLoading(false), FIRST_LOADER_STAYS);
    return () => {
      clearTimeout(timer);
      // Drops the check that may still be due after the error page.
      payment.stop();
    };
  }, [payment]);

  const isRedirecting = state.showLoaderWhileThePageStillRedirecting;
  // isLoading ends after five seconds whatever the page does, the other two when the follower says
  // so. The redirecting note goes before the loader, so the two are not shown together.
  const isWaiting = state.subscriptionSent || isLoading || state.hyperPayLoading;
  return (
    <View style={styles.screen}>
      <View style={state.hyperPayLoading ? styles.hidden : styles.screen}>
        <PaymentPage
          url={webViewUrl}
          staysAt={payment.visit}
          // Android does not announce where a form is posted to.
          onAddress={payment.visit}
          onMessage={payment.hear}
          onLoadEnd={() => show({ showLoaderWhileThePageStillRedirecting: false })}
        />
      </View>
      {isRedirecting && <RedirectingCover />}
      <QVLoader visible={isWaiting && !isRedirecting} />
    </View>
  );
}

function RedirectingCover() {
  return (
    <Cover style={styles.veil}>
      <View style={styles.box}>
        <AnnouncedText style={styles.note}>{t('pleaseWaitWeAreRedirectingYouToPMP')}</AnnouncedText>
        <Waiting />
      </View>
    </Cover>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  hidden: { display: 'none' },
  veil: { padding: 32, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  box: { gap: 20, padding: 24, borderRadius: 16, backgroundColor: 'white' },
  note: { color: '$gray1', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
});
