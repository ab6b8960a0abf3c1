import { StyleSheet, View } from 'react-native';

import { navigate } from '#/core/navigation';
import { updatePopupView } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVArabicOnlyBanner } from '#/questions/shared/QVArabicOnlyBanner';
import { LayerGuard } from '#/ui/overlays/LayerGuard';
import { OwnWindow } from '#/ui/overlays/OwnWindow';
import { QVChildAdded } from './QVChildAdded';

/** Shows the popup that the store names. It survives a restart, and an update, until the user has closed it. */
export function QVPopupManger() {
  const dispatch = useAppDispatch();
  const popup = useAppSelector((state) => state.popup.popupView);
  const close = () => dispatch(updatePopupView({ key: null }));
  return (
    <LayerGuard key={popup.key} close={close}>
      {popup.key === 'childAdded' && (
        <OwnWindow onClose={close}>
          <QVChildAdded phr={popup.props?.phr ?? {}} onClose={close} />
        </OwnWindow>
      )}
      {popup.key === 'subscriptionBanner' && <SubscriptionBanner onClose={close} />}
    </LayerGuard>
  );
}

function SubscriptionBanner({ onClose }: { onClose: () => void }) {
  const open = () => {
    onClose();
    navigate('QVSubscriptionOverview');
  };
  return (
    <View style={styles.banner}>
      <QVArabicOnlyBanner
        label={t('yourDoctorIsWithYou')}
        subLabel={t('callDoctorNowNew')}
        onPress={open}
        onDismiss={onClose}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { position: 'absolute', bottom: 70, start: 0, end: 0, zIndex: 1 },
});
