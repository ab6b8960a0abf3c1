/*
 * Puts the card of offered consultation mediums into the shared action sheet. The card asks the
 * sheet to hide before it reports a tap, so the caller's `onChoose` runs after that request, and
 * the analytics event follows it.
 */
import { View } from 'react-native';

import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import { trackEvent } from '#/core/analytics';
import { createStyles } from '#/core/theme/styles';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVNewCallDoctorBanner } from './QVNewCallDoctorBanner';

type Props = { onChoose: (medium: string) => void };

export function showMediumSheet(onChoose: Props['onChoose']): void {
  // Whatever sheet is up is asked to go before this one is shown.
  QVActionSheet.hide();
  QVActionSheet.show({
    customView: (
      <View style={styles.panel}>
        <QVCallDoctorBanner onChoose={onChoose} />
      </View>
    ),
  });
}

/** The ways to talk to a doctor, as the content of a sheet. */
function QVCallDoctorBanner({ onChoose }: Props) {
  const mediums = useOfferedMediums();
  const choose = (medium: string) => {
    onChoose(medium);
    trackEvent('Consult Doctor Popup Clicked', { medium });
  };
  return <QVNewCallDoctorBanner medium={mediums} onChoose={choose} onClose={QVActionSheet.hide} />;
}

const styles = createStyles({
  panel: { overflow: 'hidden', borderTopStartRadius: 25, borderTopEndRadius: 25, backgroundColor: 'white' },
});
