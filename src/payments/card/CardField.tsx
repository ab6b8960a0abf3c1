import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVTextField, type QVTextFieldProps } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';

/** A field for a card's digits. `brandIcon` stands at its end, in the brand's own colours. */
export function CardField({ brandIcon, ...field }: QVTextFieldProps & { brandIcon?: IconName }) {
  return (
    <View>
      <QVTextField keyboardType="numeric" onBlurValidate={false} rightIcon={brandIcon && 'none'} {...field} />
      {brandIcon && (
        <View style={styles.brand}>
          <QVImage source={brandIcon} />
        </View>
      )}
    </View>
  );
}

const styles = createStyles({ brand: { position: 'absolute', top: 10, end: 10, pointerEvents: 'none' } });
