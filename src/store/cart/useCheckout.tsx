import { useEffect, useEffectEvent, useState } from 'react';

import { getDrugDeliveryAddressPerId } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { stackRoutes } from '#/core/navigation';
import type { AddressId, OnAddress } from '#/core/records/orders';
import type { Navigation } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import { atLogout } from '#/core/session/atLogout';
import { openAuthFlow } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVActionSheetDrugDeliveryAddresses } from '#/store/shared/QVActionSheetDrugDeliveryAddresses';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { useAction } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { useReturn } from '#/ui/hooks/useReturn';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { isMember, linesInCart, showStoreRefusal } from './cartActions';
import { refreshStore } from './storeRefresh';

type Step = 'none' | 'merging' | 'mergeNotice' | 'address';

/** How far a checkout has come that began with a sign-in. */
const afterSignIn = tinyStore<Step>('none');
atLogout(() => afterSignIn.set('none'));

const skusInCart = () => linesInCart().map(({ sku }) => sku);

async function getCustomerCartInfo(guestSkus: string[]): Promise<void> {
  afterSignIn.set('merging');
  const { isRead, refusal } = await refreshStore();

  const isAtCart = stackRoutes().at(-1)?.name === 'QVMyCart';
  const isReady = isRead && !refusal;
  if (isAtCart && !isReady) showStoreRefusal(refusal ?? {});
  const skus = skusInCart();
  if (!isAtCart || !isReady || skus.length === 0) afterSignIn.set('none');
  else afterSignIn.set(skus.every((sku) => guestSkus.includes(sku)) ? 'address' : 'mergeNotice');
}

/** The way from the cart to the order: sign-in and merge for a guest, then the address. */
export function useCheckout(navigation: Navigation, shownTotal: number | undefined, isTotalSettled: boolean) {
  const step = useTinyStore(afterSignIn);
  const [isSigningIn, setIsSigningIn] = useState(false);
  const total = useLatest(shownTotal);

  useEvent('stopMergerLoader', () => setIsSigningIn(false));
  useReturn(navigation, () => setIsSigningIn(false));

  const [goOnAsMember, isReading] = useAction(async () => {
    const id = Constants.currentAddress.addressId as AddressId | undefined;
    // It may have been moved since, on another phone too.
    const reply = id ? await getDrugDeliveryAddressPerId({ id }) : undefined;
    if (!navigation.isFocused()) return;
    if (reply?.code === 200 && reply.data) {
      navigation.navigate('QVConfirmOrder', {
        fromEcommerce: true,
        addressId: id,
        mapData: reply.data,
        total: total.current,
        openAddressesPopUp: chooseAddress,
      });
    } else if (!reply || isRefusal(reply.code)) chooseAddress();
    else showAllResponseMessage(reply);
  });

  const takeAddress: OnAddress = (addressId) => {
    Constants.currentAddress = { addressId };
    goOnAsMember();
  };

  function chooseAddress() {
    QVActionSheet.show({
      customView: (
        <QVActionSheetDrugDeliveryAddresses navigation={navigation} fromEcommerce onComplete={takeAddress} />
      ),
    });
  }

  const goOn = useEffectEvent(() => {
    afterSignIn.set('none');
    if (!navigation.isFocused()) return;
    if (step === 'address') chooseAddress();
    else showMergeNotice(chooseAddress);
  });
  const isDue = (step === 'address' || step === 'mergeNotice') && isTotalSettled;
  useEffect(() => (isDue ? goOn() : undefined), [isDue]);

  const start = () => {
    if (isMember()) return void goOnAsMember();
    const guestSkus = skusInCart();
    Constants.postLoginAction = () => getCustomerCartInfo(guestSkus);
    setIsSigningIn(true);
    openAuthFlow();
  };

  return { start, isWaiting: isReading || isSigningIn || step === 'merging' };
}

function showMergeNotice(onContinue: () => void): void {
  QVActionSheet.show({
    theme: 'theme3',
    icon: 'ic_big_shop_bag',
    title: t('guestCartMerged'),
    disableScroll: true,
    buttons: [
      {
        label: t('continue'),
        action(close) {
          close();
          onContinue();
        },
      },
      { label: t('myShoppingCart'), secondary: true, action: (close) => close() },
    ],
  });
}
