/*
 * Draws a row of small boxes with the patient's height, weight and, where the age allows the
 * question, smoking. VitalsBoxes decides which boxes there are and prepares their values;
 * EditableInfoBox draws one box and puts a text in place of a missing value. Nothing here reacts
 * to a tap: isEdit only changes the look, and the caller has to wrap the row in something that can
 * be pressed.
 */
import { View } from 'react-native';

import { maySmoke } from '#/consultation/pre_questions/missingAnswers';
import type { PhrPerson } from '#/core/records/health';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { usePinned } from '#/ui/hooks/usePinned';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

const NARROW_ICON = { width: 18, height: 20 };
const WIDE_ICON = { width: 23, height: 20 };

type VitalsProps = Pick<PhrPerson, 'height' | 'weight' | 'smoker' | 'age'> & {
  /**
   * Adds the unit to height and weight. Without it the bare number is shown.
   */
  hasUnits?: boolean;
  isEdit?: boolean;
};

/** The patient's height and weight, and whether an adult smokes. */
export function VitalsBoxes({ height, weight, smoker, age, hasUnits, isEdit }: VitalsProps) {
  // Decides on the third box and also on which box is the last: weight ends the row when smoking
  // is not asked.
  const asksSmoking = maySmoke({ age });
  // A missing value or 0 is passed on without a unit, so that the box still sees it as empty. With
  // hasUnits, 160 becomes "160" and the translated unit, while 0 stays 0 and is shown as not
  // filled.
  const withUnit = (value: VitalsProps['height'], unit: TextKey) =>
    value && hasUnits ? `${value} ${t(unit)}` : value;
  return (
    <View style={styles.row}>
      <EditableInfoBox
        index={0}
        isEdit={isEdit}
        icon="ic_height_cons"
        iconSize={NARROW_ICON}
        labelKey="Height"
        value={withUnit(height, 'unit_cm')}
      />
      <EditableInfoBox
        index={1}
        isEdit={isEdit}
        icon="ic_weight2"
        iconSize={NARROW_ICON}
        labelKey="Weight"
        value={withUnit(weight, 'measurementTool_kilogram')}
        last={!asksSmoking}
      />
      {asksSmoking && (
        <EditableInfoBox
          index={2}
          isEdit={isEdit}
          icon="ic_smoking"
          iconSize={WIDE_ICON}
          labelKey="smoker"
          value={smoker && t(smoker)}
          last
        />
      )}
    </View>
  );
}

type Props = {
  icon: IconName;
  labelKey: TextKey;
  value?: string | number | null;
  /**
   * Only makes the test IDs: the weight box, with index 1, has label_1 and secondLabel_1.
   */
  index: number;
  /** Marks the box as one that a tap changes. */
  isEdit?: boolean;
  /**
   * Leaves out the margin at the end, which otherwise keeps the next box apart.
   */
  last?: boolean;
  iconSize: { width: number; height: number };
};

function EditableInfoBox({ icon, labelKey, value, index, isEdit, last, iconSize }: Props) {
  // With room, a flexBasis of 0 lets the boxes share the row equally whatever their texts.
  // Otherwise each starts from the width of its content, and the row may wrap.
  const hasRoom = usePinned();
  return (
    <View style={[styles.box, hasRoom && styles.equal, isEdit && styles.editable, !last && styles.spaced]}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={iconSize} />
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
  row: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10 },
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
  equal: { flexBasis: 0 },
  editable: { borderColor: '$primaryColor', backgroundColor: '$tagBackground' },
  spaced: { marginEnd: 10 },
  label: { marginTop: 4, color: '$gray3', fontSize: '$11n', lineHeight: 22, textAlign: 'center' },
  value: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24, textAlign: 'center' },
  empty: { color: '$gray3', fontSize: '$11n', lineHeight: 24, textAlign: 'center' },
});
