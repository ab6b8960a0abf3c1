import { useEffect, useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { getDrugDeliveryAddresses } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { OnAddress } from '#/core/records/orders';
import type { DrugDeliveryAddress } from '#/core/records/store';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { prepareDelivery, readCities, readOrderCities } from '#/store/checkout/prepareDelivery';
import { orderStyles } from '#/store/orders/orderStyles';
import { IconRow } from '#/store/orders/pieces';
import { addressLine, localCity } from '#/store/orders/wording';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { usePinned } from '#/ui/hooks/usePinned';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { EmptySection } from '#/ui/status/EmptySection';
import { LoadFailed } from '#/ui/status/LoadFailed';
import { Spinner } from '#/ui/status/Spinner';
import { Waiting } from '#/ui/status/Waiting';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import type { AddressFormParams } from './addressFormParams';
import { findAddress } from './geocoding';
import { myPosition, offerLocationSettings } from './myPosition';

export type AddressSheetProps = {
  navigation: Navigation;
  /** Called once the sheet has closed. */
  onComplete?: OnAddress | null;
  consultationId?: number;
  consultationInfo?: Consultation;
  fromEcommerce?: boolean;
};

/** The `customView` of the sheet in which a member says where an order goes. */
export function QVActionSheetDrugDeliveryAddresses(props: AddressSheetProps) {
  const { navigation, consultationId, consultationInfo, fromEcommerce, onComplete } = props;
  const close = useCloseSheet();
  const isShown = useRef(true);
  const isPinned = usePinned();
  const listeners = { onFailure: showAllResponseMessage };
  const countryId = consultationInfo?.country_id;
  const cities = useReply(() => (countryId ? readOrderCities(countryId) : readCities()), '', listeners);
  const addresses = useReply(() => getDrugDeliveryAddresses({}), '', listeners);
  const delivery = useReply(() => prepareDelivery(consultationId));

  useEffect(() => {
    isShown.current = true;
    if (consultationId) {
      trackEvent('Address page presented', {
        consultation_id: consultationId,
        Platform: device.os,
        addEventForStreamEngine: true,
      });
    }
    return () => {
      isShown.current = false;
    };
  }, [consultationId]);

  function choose(address: DrugDeliveryAddress) {
    if (consultationId) {
      trackEvent('Address Submitted', {
        page: 'Addresses',
        Platform: device.os,
        'consultation id': consultationId,
        addEventForStreamEngine: true,
      });
    }
    close();
    if (fromEcommerce || Constants.MOVE_ADDRESS_FLOW_TO_END) onComplete?.(address.id, address.city, address);
  }

  function openForm(found: AddressFormParams) {
    navigation.navigate('QVDrugDeliveryChooseAddress', {
      ...found,
      consultationInfo,
      consultation_id: consultationId,
      isFirstAddress: addresses.data?.length === 0,
      onComplete,
      fromEcommerce,
    });
  }

  const [locate, isLocating] = useAction(async () => {
    const coords = await myPosition(offerLocationSettings);
    const found = coords && (await findAddress(coords, cities.data ?? []));
    // Finding the phone can take longer than the member's patience.
    if (!isShown.current) return;
    close();
    openForm({
      coords: coords ?? null,
      selectedCity: found?.city,
      selectedArea: found?.area,
      streetName: found?.street,
    });
  });

  function addAddress() {
    close();
    trackEvent('New address initiated', { Platform: device.os, 'consultation id': consultationId });
    openForm({ coords: null });
  }

  if (delivery.failure) {
    return (
      <EmptySection
        icon="ic_errorFetchData"
        title={t('WeApologize')}
        text={t('drugDeliverySystemError')}
        action={{ label: t('forgetPasswordContinue'), onPress: close }}
      />
    );
  }
  if (delivery.isLoading || addresses.isLoading) {
    return <Waiting style={[styles.panel, styles.middle]} />;
  }
  const otherPlaces = (
    <>
      {!Constants.noGoogleServices && (
        <OtherPlace
          icon="ic_location_map"
          label={t('DeliveryCurrentLocation')}
          isBusy={isLocating}
          onPress={locate}
        />
      )}
      <OtherPlace icon="ic_newPin" label={t('DeliveryToAnotherAddress')} onPress={addAddress} />
    </>
  );
  return (
    <View style={isPinned ? styles.panel : styles.tall}>
      <ScrollView nestedScrollEnabled contentContainerStyle={styles.list}>
        {addresses.data ? (
          <SavedAddresses addresses={addresses.data} onChoose={choose} />
        ) : (
          <LoadFailed onRetry={addresses.reload} />
        )}
        {!isPinned && otherPlaces}
      </ScrollView>
      {isPinned && otherPlaces}
    </View>
  );
}

type ListProps = { addresses: DrugDeliveryAddress[]; onChoose: (address: DrugDeliveryAddress) => void };

function SavedAddresses({ addresses, onChoose }: ListProps) {
  if (addresses.length === 0) {
    return (
      <View style={styles.middle}>
        <QVImage source="ic_newPin" tintColor={themeValue('$gray2')} style={styles.largePin} />
        <Text style={[orderStyles.text, orderStyles.centred]}>{t('noAddressesMsg')}</Text>
      </View>
    );
  }
  return (
    <>
      <Text accessibilityRole="header" style={orderStyles.heading}>
        {t('SavedAddresses')}
      </Text>
      {addresses.map((address) => (
        <Pressable
          key={address.id}
          testID={`address_${address.id}`}
          onPress={() => onChoose(address)}
          style={({ pressed }) => pressed && orderStyles.pressed}
        >
          <IconRow icon="ic_newPin" title={inReadingOrder(address.street[0] ?? '')}>
            <Text style={orderStyles.small}>
              {addressLine(
                address.region?.region,
                localCity(address.city),
                address.street[2],
                address.street[3],
              )}
            </Text>
          </IconRow>
        </Pressable>
      ))}
    </>
  );
}

type PlaceProps = { icon: IconName; label: string; isBusy?: boolean; onPress: () => void };

function OtherPlace({ icon, label, isBusy, onPress }: PlaceProps) {
  return (
    <Pressable
      aria-busy={isBusy}
      onPress={() => onPress()}
      style={({ pressed }) => [orderStyles.row, styles.other, pressed && orderStyles.pressed]}
    >
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={orderStyles.icon} />
      <Text style={[orderStyles.title, orderStyles.grow]}>{label}</Text>
      {isBusy && <Spinner />}
    </Pressable>
  );
}

const styles = createStyles({
  panel: { height: 350, backgroundColor: 'white' },
  tall: { flexShrink: 1, backgroundColor: 'white' },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  list: { flexGrow: 1, gap: 12, paddingHorizontal: 20, paddingBottom: 12 },
  largePin: { width: 48, height: 48 },
  other: { minHeight: 56, paddingHorizontal: 20, borderTopWidth: 1, borderColor: '$gray6' },
});
