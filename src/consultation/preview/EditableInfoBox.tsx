import { View } from 'react-native';

import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  icon: IconName;
  labelKey: TextKey;
  value?: string | number | null;
  index: number;
  /** Marks the box as one that a tap changes. */
  isEdit?: boolean;
  last?: boolean;
  iconSize?: { width: number; height: number };
};

/** One of the patient's vitals, in a row with the others. */
export function EditableInfoBox({ icon, labelKey, value, index, isEdit, last, iconSize }: Props) {
  return (
    <View style={[styles.box, isEdit && styles.editable, !last && styles.spaced]}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={iconSize ?? styles.icon} />
      <Text testID={`label_${index}`} style={styles.label}>
        {t(labelKey)}
      </Text>
      <Text testID={`secondLabel_${index}`} style={value ? styles.value : styles.empty}>
        {value || t('phr_empty')}
      </Text>
    </View>
  );
}

const styles = createStyles({
  box: {
    flexGrow: 1,
    minWidth: 80,
    alignItems: 'center',
    paddingHorizontal: 4,
    paddingTop: 12,
    paddingBottom: 8,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  editable: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  spaced: { marginEnd: 10 },
  icon: { width: 22, height: 22 },
  label: { marginTop: 4, color: '$gray3', fontSize: '$11n', lineHeight: 22, textAlign: 'center' },
  value: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  empty: { color: '$gray3', fontSize: '$11n', lineHeight: 24, textAlign: 'center' },
});
