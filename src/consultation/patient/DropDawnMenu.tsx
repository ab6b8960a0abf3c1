/*
 * A field that cannot be typed in: pressing it opens a sheet of radio choices, and a tap on one
 * reports it and closes the sheet. The parent holds the selection and passes it back as
 * `selectedObj`.
 */
import { View } from 'react-native';

import type { PhrRelationType } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

/**
 * The selection is matched by id, so an equal entry from a freshly loaded list still shows as
 * checked.
 */
type Props = {
  list: PhrRelationType[];
  selectedObj?: PhrRelationType;
  onSelect: (type: PhrRelationType) => void;
};

/** The field that says how the patient is related to the member. */
export function DropDawnMenu({ list, selectedObj, onSelect }: Props) {
  const choose = (type: PhrRelationType) => {
    onSelect(type);
    QVActionSheet.hide();
  };
  // The sheet receives this element as it is at the press. It need not follow later renders,
  // because choosing closes it.
  const choices = (
    <View accessibilityRole="radiogroup" accessibilityLabel={t('phr_relationType')} style={styles.choices}>
      {list.map((type) => (
        <QVCheckBox
          key={type.phr_relation_type_id}
          circle
          label={type.name}
          checked={type.phr_relation_type_id === selectedObj?.phr_relation_type_id}
          valueChanged={() => choose(type)}
          style={styles.choice}
        />
      ))}
    </View>
  );
  // Before a choice the value is undefined, and the placeholder names the field.
  return (
    <QVTextField
      editable={false}
      rightIcon="ic_arrow_down_new2"
      placeholder={t('phr_relationType')}
      value={selectedObj?.name}
      onPress={() => QVActionSheet.show({ title: t('phr_relationType'), customView: choices })}
    />
  );
}

const styles = createStyles({
  choices: { paddingHorizontal: 20, paddingBottom: 16 },
  choice: { minHeight: 48 },
});
