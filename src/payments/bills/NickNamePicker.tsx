import { useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';
import { ALIAS_TYPES, type AliasType } from './cliqAlias';

/** The sheet that asks whether the payer is known by a nickname or by a phone number. */
export function NickNamePicker({ onChoose }: { onChoose: (type: AliasType) => void }) {
  const [ticked, setTicked] = useState<AliasType>();
  const choose = () => {
    if (ticked) onChoose(ticked);
    QVActionSheet.hide();
  };
  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('cliqChooseType')}
        </Text>
        <IconButton
          icon="ic_close"
          label={t('close')}
          tintColor={themeValue('$gray2')}
          onPress={() => QVActionSheet.hide()}
        />
      </View>
      {ALIAS_TYPES.map((type) => (
        <QVCheckBox
          key={type}
          testID={`item_${t(type)}`}
          label={t(type)}
          circle
          checked={ticked === type}
          valueChanged={() => setTicked(type)}
        />
      ))}
      <QVButton label={t('choose')} disabled={!ticked} onPress={choose} containerStyle={styles.button} />
    </View>
  );
}

const styles = createStyles({
  sheet: { padding: 20, paddingTop: 12 },
  head: { flexDirection: 'row', alignItems: 'center', marginBottom: 8 },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$16n' },
  button: { marginTop: 16 },
});
