import type { AddressId } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { readOrderCities } from '#/store/checkout/prepareDelivery';
import type { AddressFormParams } from '#/store/shared/addressFormParams';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { AddressForm } from './AddressForm';
import { readSavedAddress } from './readAddress';

type Props = ScreenProps<AddressFormParams>;

/** Adds a delivery address, or changes a saved one. */
export function QVDrugDeliveryChooseAddress(screen: Props) {
  const { addressId } = screen.route.params ?? {};
  return addressId ? <SavedAddress screen={screen} addressId={addressId} /> : <NewAddress screen={screen} />;
}

/** The form does not wait for the cities: without them, city and area are typed. */
function NewAddress({ screen }: { screen: Props }) {
  const countryId = screen.route.params?.consultationInfo?.country_id;
  const cities = useReply(() => readOrderCities(countryId), countryId ?? '', {
    onFailure: showAllResponseMessage,
  });
  return <AddressForm screen={screen} cities={cities.data} />;
}

function SavedAddress({ screen, addressId }: { screen: Props; addressId: AddressId }) {
  const saved = useReply(() => readSavedAddress(addressId), addressId, {
    onFailure: showAllResponseMessage,
    fillsForm: true,
  });
  return (
    <ReplyView reply={saved}>
      {({ address, cities }) => <AddressForm screen={screen} saved={address} cities={cities} />}
    </ReplyView>
  );
}
