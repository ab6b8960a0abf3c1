import { trackEvent } from '#/core/analytics';
import { CreateDrugDeliveryAddress, editDrugDeliveryAddress } from '#/core/endpoints';
import type { AddressId } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { firstMessage } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import { closeScreen } from '#/ui/frame/closeScreen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';

/** The list below the form has reloaded by then. */
const CLOSE_AFTER_MS = 1000;

type Filled = 'addressName' | 'firstname' | 'lastname' | 'city' | 'area' | 'addressStreet' | 'telephone';

/** What the form holds. */
type AddressEntry = Record<Filled | 'building_number' | 'latitude' | 'longitude', string> & {
  floor?: string;
};

type Form = ScreenProps<AddressFormParams>;

/**
 * Saves the address and goes on to whatever opened the form. Answers with the address's id: where the form stays
 * open, another press must change that address, not add a second one.
 */
export async function saveAddress(
  entry: AddressEntry,
  savedId: AddressId | undefined,
  form: Form,
): Promise<AddressId | undefined> {
  const { params = {} } = form.route;
  const record = {
    ...entry,
    // Fixed, whatever the country: the store may rely on them.
    postcode: '100',
    country_id: 'SA',
    default_shipping: params.isFirstAddress ? 1 : 0,
    default_billing: 1,
  };
  const reply = await (savedId
    ? editDrugDeliveryAddress({ ...record, address_id: savedId })
    : CreateDrugDeliveryAddress(record));
  const addressId = reply.code === 200 ? (savedId ?? reply.data) : undefined;
  const isSaved = addressId !== undefined;
  report(params, isSaved);
  if (!isSaved) {
    showRefusal(reply);
    return savedId;
  }

  if (params.editMode || params.justCreateAddress) {
    await new Promise((resolve) => setTimeout(resolve, CLOSE_AFTER_MS));
    closeScreen(form);
  } else if (!params.onComplete || !(params.fromEcommerce || Constants.MOVE_ADDRESS_FLOW_TO_END)) {
    showToast(t('saved'));
  } else if (form.navigation.isFocused()) {
    closeScreen(form);
    const { addressName, city, addressStreet, longitude, latitude } = entry;
    params.onComplete(addressId, city, { street: [addressName, city, addressStreet], longitude, latitude });
  }
  return addressId;
}

function showRefusal(reply: ApiResponse): void {
  const isFull = firstMessage(reply).includes('Maximum items');
  if (!isFull) {
    showAllResponseMessage(reply);
    return;
  }
  QVAlert.show({
    title: t('reachedMaximum_Addresses'),
    buttons: [{ label: t('forgetPasswordContinue'), action: (close) => close() }],
  });
}

function report(params: AddressFormParams, isSaved: boolean): void {
  const { editMode, justCreateAddress, fromEcommerce, consultation_id } = params;
  const outcome = { Status: isSaved ? 'Success' : 'Failed', Platform: device.os };
  if (editMode) trackEvent('Address Updated', { ...outcome, Source: 'My profile' });
  // A new one among the saved addresses is only told of when it fails.
  else if (!isSaved || !justCreateAddress) trackEvent('Address Added', outcome);
  if (isSaved && !editMode && !justCreateAddress && !fromEcommerce)
    trackEvent('address submitted', { page: 'Addresses', 'consultation id': consultation_id });
}
