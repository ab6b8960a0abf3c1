import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { EmptySection } from '#/ui/status/EmptySection';

/** What the member can do in place of the order. The sheet has closed when `onPress` is called. */
type WayOn = { note?: string; label: string; onPress: () => void };

/** Says that nothing is delivered to the chosen address. */
export function showOutOfRange(wayOn?: WayOn): void {
  const lines = [t('theAreaIsOutOfRangeFirstText'), t('theAreaIsOutOfRangeSecondText'), wayOn?.note];
  QVActionSheet.show({
    customView: (
      <View style={styles.sheet}>
        <EmptySection
          icon="ic_locationas"
          title={t('ChooseAnotherArea')}
          text={lines.filter(Boolean).join('\n')}
        />
        {wayOn && (
          <View style={styles.buttons}>
            <QVButton
              label={wayOn.label}
              onPress={() => {
                QVActionSheet.hide();
                wayOn.onPress();
              }}
            />
            <TextButton label={t('recallRate')} onPress={() => QVActionSheet.hide()} />
          </View>
        )}
      </View>
    ),
  });
}

const styles = createStyles({
  sheet: { paddingHorizontal: 4, paddingBottom: 16 },
  buttons: { gap: 4, paddingHorizontal: 16, paddingTop: 8 },
});
