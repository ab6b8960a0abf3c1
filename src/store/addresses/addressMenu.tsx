import { View } from 'react-native';

import type { DrugDeliveryAddress } from '#/core/records/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { addressText } from '#/store/orders/wording';
import { MenuRow } from '#/ui/buttons/MenuRow';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

const closeAnd = (action: () => void) => () => {
  QVActionSheet.hide();
  action();
};

type Menu = { address: DrugDeliveryAddress; onEdit: () => void; onDelete: () => void };

/** What can be done with a saved address. Deleting is asked about once more. */
export function showAddressMenu({ address, onEdit, onDelete }: Menu): void {
  QVActionSheet.show({
    customView: (
      <View style={styles.panel}>
        <MenuRow isFirst isFlush icon="ic_editNew" label={t('EditAddress')} onPress={closeAnd(onEdit)} />
        <MenuRow
          isFlush
          icon="ic_trashReskin2"
          label={t('deleteAddress')}
          onPress={closeAnd(() => confirm(address, onDelete))}
        />
      </View>
    ),
  });
}

function confirm(address: DrugDeliveryAddress, onDelete: () => void): void {
  const body = [address.street?.[0], addressText(address)].filter(Boolean).join('\n');
  askFirst({ title: t('deleteAddressesValidation'), body, drops: t('delete') }, onDelete);
}

const styles = createStyles({ panel: { padding: 16 } });
