/*
 * Opens an operator's portal with the member's details in its query, and looks for access once the
 * portal has ended. The web view waits until portalQuery has given the address; from then on the
 * addresses it reports go through endsPortal, and the first that ends the portal starts
 * checkStatus. That reads the access and puts the result screen in this one's place, as confirmed
 * or as still unconfirmed.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { hasAccess } from '#/subscriptions/shared/hasAccess';
import { expectPayment, rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { useAction } from '#/ui/hooks/useAction';
import { QVLoader } from '#/ui/status/QVLoader';
import { portalQuery } from '../dispatch/portalQuery';
import { PaymentPage } from './PaymentPage';
import { endsPortal } from './stopRules';
import { useBankApp } from './useBankApp';

type Params = { webViewUrl: string; webViewStopUrl?: string; planId?: number };

/** An operator's own subscription page. */
export function QVSTCPayPortalVC({ navigation, route }: ScreenProps<Params>) {
  const { webViewUrl, webViewStopUrl, planId } = route.params;
  const msisdn = useAppSelector((state) => state.loggedUser?.phone?.replace(' ', ''));
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  // Undefined until the query is ready, and no page is rendered before that.
  const [address, setAddress] = useState<string>();

  useEffect(() => rememberPayment(planId), [planId]);
  useBankApp(planId);
  useEffect(() => {
    // A second address would start the payment anew.
    portalQuery(webViewUrl, { countryCode: 'SA', msisdn, planId, memberId }).then((query) =>
      setAddress((first) => first ?? `${webViewUrl}?${query}`),
    );
  }, [webViewUrl, msisdn, planId, memberId]);

  const [checkStatus, isChecking] = useAction(async () => {
    // Looks for this very route by its key, as another screen of the same name may be open.
    const isOpen = () => navigation.getState().routes.some(({ key }) => key === route.key);
    if (!isOpen()) return;
    const isSuccess = Boolean(await hasAccess());
    // Asked again, since the member may have left during the read; replacing then would hit
    // whichever screen is open now.
    if (!isOpen()) return;
    // The operator's page doesn't say how it has ended, and its payment may still be on its way.
    if (!isSuccess) expectPayment();
    // Takes the route's key out of the stack, so a later address of the portal stops at the first
    // isOpen.
    navigation.replace('QVCompleteSubscriptionPopUp', {
      methodType: 'mobile_number',
      isSuccess,
      isUnconfirmed: !isSuccess,
    });
  });

  return (
    <View style={styles.screen}>
      {address && (
        <PaymentPage
          url={address}
          onAddress={(reached) => endsPortal(reached, webViewStopUrl) && checkStatus()}
        />
      )}
      <QVLoader visible={isChecking} />
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
