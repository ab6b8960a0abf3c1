import { View } from 'react-native';
import { QVNewCallDoctorBanner } from '#/consultation/waiting_room/QVNewCallDoctorBanner';
import { pending } from '#/core/pending';
import { Constants } from '#/core/settings/constants';
import { createStyles } from '#/core/theme/styles';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

/** Asks how the user would like to talk to a doctor. */
export function showConsultationMediums(
  _navigator?: unknown,
  _forceUploadFiles?: boolean,
  _callback?: () => void,
  _questionBody?: string,
): void {
  pending('showConsultationMediums');
  const mediums = Constants.store?.getState().general.tabBarMedium ?? [];
  QVActionSheet.hide();
  QVActionSheet.show({
    customView: (
      <View style={styles.panel}>
        <QVNewCallDoctorBanner medium={mediums} showPopUp callBack={() => QVActionSheet.hide()} />
      </View>
    ),
  });
}

const styles = createStyles({
  panel: { overflow: 'hidden', borderTopStartRadius: 25, borderTopEndRadius: 25, backgroundColor: 'white' },
});
