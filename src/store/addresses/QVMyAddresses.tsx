import { useEffect } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import {
  createDrugDeliveryUser,
  deleteDrugDeliveryAddress,
  getDrugDeliveryAddresses,
} from '#/core/endpoints';
import type { DrugDeliveryAddress } from '#/core/records/store';
import type { ScreenProps } from '#/core/routes';
import { isRefusal } from '#/core/service/responses';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { askForLocation } from '#/platform/place/position';
import { addressLine, localCity } from '#/store/orders/wording';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { QVLoader } from '#/ui/status/QVLoader';
import { ReplyView } from '#/ui/status/ReplyView';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { showAddressMenu } from './addressMenu';

export function QVMyAddresses({ navigation }: ScreenProps) {
  const { bottom } = useSafeAreaInsets();
  const addresses = useReply(() => getDrugDeliveryAddresses({}), '', {
    // The list also fails for a member who is no customer of the store yet.
    onFailure: () => createDrugDeliveryUser({}),
  });
  useEffect(() => void trackEvent('Address Page Presented', { Platform: device.os }), []);

  const [deleteAddress, isDeleting] = useAction(async ({ id }: DrugDeliveryAddress) => {
    const reply = await deleteDrugDeliveryAddress({ address_id: id });
    const Status = reply.code === 200 ? 'Success' : 'Failed';
    trackEvent('Address Deleted', { Status, Platform: device.os, Source: 'My profile' });
    if (reply.code !== 200) showAllResponseMessage(reply);
  });

  const edit = async ({ id }: DrugDeliveryAddress) => {
    await askForLocation();
    navigation.navigate('QVDrugDeliveryChooseAddress', { addressId: id, editMode: true });
  };

  // Only a refusal means that there is no such customer. Without an answer nobody knows what was saved.
  const isNoCustomer = isRefusal(addresses.failure?.code) && !addresses.data;

  return (
    <View style={[styles.screen, { paddingBottom: bottom }]}>
      <ReplyView
        reply={isNoCustomer ? { ...addresses, failure: undefined } : addresses}
        empty={<EmptySection icon="ic_newPin" title={t('noAddressesMsg')} />}
      >
        {(list) => (
          <ScrollView style={styles.list} contentContainerStyle={styles.cards}>
            {list.map((address) => (
              <AddressCard
                key={address.id}
                address={address}
                onMenu={() =>
                  showAddressMenu({ onEdit: () => edit(address), onDelete: () => deleteAddress(address) })
                }
              />
            ))}
          </ScrollView>
        )}
      </ReplyView>
      <QVButton
        label={t('createAddressTitle')}
        onPress={() => navigation.navigate('QVDrugDeliveryChooseAddress', { justCreateAddress: true })}
        containerStyle={styles.add}
      />
      <QVLoader visible={isDeleting} />
    </View>
  );
}

function AddressCard({ address, onMenu }: { address: DrugDeliveryAddress; onMenu: () => void }) {
  const [name = '', , street] = address.street ?? [];
  return (
    <View style={[styles.card, isPregnancyApp() && styles.bordered]}>
      <View style={styles.lines}>
        <Text style={styles.name}>{`${t('myAddressTitle1')}: ${name}`}</Text>
        <Text style={styles.detail}>
          {addressLine(address.region?.region, localCity(address.city), street)}
        </Text>
        <Text style={styles.detail}>{inReadingOrder(leftToRight(address.telephone ?? ''))}</Text>
      </View>
      <IconButton icon="ic_moreNew" label={t('addressOptions', name)} onPress={onMenu} style={styles.menu} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  list: { backgroundColor: '$backGroundColor' },
  cards: { gap: 12, padding: 16 },
  card: { flexDirection: 'row', alignItems: 'flex-start', borderRadius: 14, backgroundColor: 'white' },
  bordered: { borderWidth: 1, borderColor: '$gray6' },
  lines: { flex: 1, gap: 2, paddingStart: 16, paddingVertical: 14 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  detail: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  menu: { margin: 4 },
  add: { margin: 16 },
});
