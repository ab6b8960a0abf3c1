import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';

import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Unconfirmed } from '#/payments/shared/Unconfirmed';
import { rememberPayment } from '#/subscriptions/shared/earlierPayment';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { useAction } from '#/ui/useAction';
import { portalQuery } from '../dispatch/portalQuery';
import { PaymentPage } from './PaymentPage';
import { readPayer } from './readPayer';
import { endsPortal } from './stopRules';

type Params = { webViewUrl: string; webViewStopUrl?: string; planId?: number };

/** An operator's own subscription page. */
export function QVSTCPayPortalVC({ navigation, route }: ScreenProps<Params>) {
  const { webViewUrl, webViewStopUrl, planId } = route.params;
  const msisdn = useAppSelector((state) => state.loggedUser?.phone?.replace(' ', ''));
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const [address, setAddress] = useState<string>();
  const [isUnconfirmed, setIsUnconfirmed] = useState(false);
  const isOver = useRef(false);

  useEffect(() => rememberPayment(planId), [planId]);
  useEffect(() => {
    // A second address would start the payment anew.
    portalQuery({ countryCode: 'SA', msisdn, planId, memberId }).then((query) =>
      setAddress((first) => first ?? `${webViewUrl}?${query}`),
    );
  }, [webViewUrl, msisdn, planId, memberId]);

  const [checkStatus, isChecking] = useAction(async () => {
    const isOpen = () => !isOver.current && navigation.getState().routes.some(({ key }) => key === route.key);
    if (!isOpen()) return;
    const response = await readPayer();
    if (!isOpen()) return;
    setIsUnconfirmed(!response);
    if (!response) return;

    isOver.current = true;
    if (response.code === 200 && response.data?.canAccessService) {
      navigation.navigate('QVCompleteSubscriptionPopUp', {
        methodType: 'mobile_number',
        subMethodType: 'Custom Method',
        reloadStatus: true,
        isSuccess: true,
      });
      return;
    }
    navigation.goBack();
    if (response.code === 200) QVAlert.show({ title: t('subscriptionFailNote') });
    else showAllResponseMessage(response);
  });

  return (
    <View style={styles.screen}>
      {address && (
        <PaymentPage
          url={address}
          onAddress={(reached) => endsPortal(reached, webViewStopUrl) && checkStatus()}
        />
      )}
      {isUnconfirmed && <Unconfirmed onRetry={checkStatus} />}
      <QVLoader visible={isChecking} />
    </View>
  );
}

const styles = createStyles({ screen: { flex: 1, backgroundColor: 'white' } });
