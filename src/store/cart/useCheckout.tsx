import { getDrugDeliveryAddressPerId } from '#/core/endpoints';
import type { AddressId, OnAddress } from '#/core/records/orders';
import type { EcommerceCartItem } from '#/core/records/store';
import type { Navigation } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import { asMember } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isWithinReach } from '#/store/checkout/placeOrder';
import { isSameProduct } from '#/store/products/productRules';
import { QVActionSheetDrugDeliveryAddresses } from '#/store/shared/QVActionSheetDrugDeliveryAddresses';
import { useAction } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { linesInCart, showStoreRefusal } from './cartActions';
import { refreshStore } from './storeRefresh';

/** The way from the cart to the order: sign-in and merge for a guest, then the address. */
export function useCheckout(navigation: Navigation, shownTotal: number | undefined) {
  const total = useLatest(shownTotal);

  const [goOnAsMember, isReading] = useAction(async () => {
    const id = Constants.currentAddress.addressId as AddressId | undefined;
    // It may have been moved since, on another phone too.
    const reply = id ? await getDrugDeliveryAddressPerId({ id }) : undefined;
    if (!navigation.isFocused()) return;
    if (reply?.code === 200 && reply.data) {
      const isReached = await isWithinReach(reply.data, chooseAddress);
      if (!isReached || !navigation.isFocused()) return;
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

  const [mergeCarts, isMerging] = useAction(async (guests: EcommerceCartItem[]) => {
    const { isRead, refusal } = await refreshStore();
    if (!navigation.isFocused()) return;
    const lines = linesInCart();
    const isAsBefore = (line: EcommerceCartItem) =>
      guests.some((one) => isSameProduct(one, line) && one.qty === line.qty);
    if (!isRead || refusal) showStoreRefusal(refusal ?? {});
    else if (!lines.every(isAsBefore)) showMergeNotice(chooseAddress);
    else if (lines.length > 0) chooseAddress();
  });

  const start = () => {
    const guests = linesInCart();
    asMember((hasJustSignedIn) => void (hasJustSignedIn ? mergeCarts(guests) : goOnAsMember()));
  };

  return { start, isWaiting: isReading || isMerging };
}

function showMergeNotice(onContinue: () => void): void {
  QVActionSheet.show({
    theme: 'theme3',
    icon: 'ic_big_shop_bag',
    title: t('guestCartMerged'),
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
