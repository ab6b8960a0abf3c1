/*
 * Leads a press on the cart's checkout button to the order screen. `start` goes through
 * `asMember`: someone already signed in goes on with the current address, while someone who has
 * just signed in first has the guest cart merged and then chooses an address. A chosen address is
 * stored in `Constants.currentAddress`, and the flow re-enters `goOnAsMember`, which reads it from
 * there. Both actions stop after their wait if the cart screen has lost focus.
 */
import { getDrugDeliveryAddressPerId } from '#/core/endpoints';
import type { AddressId, OnAddress } from '#/core/records/orders';
import type { Navigation } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import { asMember } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { QVActionSheetDrugDeliveryAddresses } from '#/store/shared/QVActionSheetDrugDeliveryAddresses';
import { useAction } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { linesInCart, showStoreRefusal } from './cartActions';
import { refreshStore } from './storeRefresh';

const skusInCart = () => linesInCart().map(({ sku }) => sku);

/** The way from the cart to the order: sign-in and merge for a guest, then the address. */
export function useCheckout(navigation: Navigation, shownTotal: number | undefined) {
  const total = useLatest(shownTotal);

  const [goOnAsMember, isReading] = useAction(async () => {
    const id = Constants.currentAddress.addressId as AddressId | undefined;
    // It may have been moved since, on another phone too.
    const reply = id ? await getDrugDeliveryAddressPerId({ id }) : undefined;
    if (!navigation.isFocused()) return;
    // With no stored id there is no reply, and a refused id is of no use, so both lead to choosing
    // an address. Other failures only show their message and keep the stored address.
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
    // Must be set before the call below, which reads the id from here and not from an argument.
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

  const [mergeCarts, isMerging] = useAction(async (guestSkus: string[]) => {
    const { isRead, refusal } = await refreshStore();
    if (!navigation.isFocused()) return;
    // Read after the refresh, to compare with the guest's list: guest A and now A, B shows the
    // notice; guest A and now A goes straight to the address; an empty cart does nothing.
    const skus = skusInCart();
    if (!isRead || refusal) showStoreRefusal(refusal ?? {});
    else if (skus.some((sku) => !guestSkus.includes(sku))) showMergeNotice(chooseAddress);
    else if (skus.length > 0) chooseAddress();
  });

  const start = () => {
    // Taken before the sign-in, because the merge changes what the cart holds.
    const guestSkus = skusInCart();
    asMember((hasJustSignedIn) => void (hasJustSignedIn ? mergeCarts(guestSkus) : goOnAsMember()));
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
          // Closed first, since `onContinue` may open the next sheet through the same
          // `QVActionSheet`.
          close();
          onContinue();
        },
      },
      { label: t('myShoppingCart'), secondary: true, action: (close) => close() },
    ],
  });
}
