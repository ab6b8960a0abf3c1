import { useState } from 'react';
import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { QVPlainInput } from '#/ui/fields/QVPlainInput';
import { QVImage } from '../icons/QVImage';
import { findIcon, iconNames } from '../icons/registry';
import { Text } from '../text/Text';
import { Specimen } from './Specimen';

/** Every icon with its name; typing a part of a name leaves those that have it. */
export function QVImageSection() {
  const [search, setSearch] = useState('');
  const names = iconNames().filter((name) => name.toLowerCase().includes(search.toLowerCase()));
  return (
    <>
      <Specimen name="size, width and height, tintColor">
        <View style={styles.row}>
          <QVImage source="ic_heartbeat" />
          <QVImage source="ic_heartbeat" style={{ size: 48 }} />
          <QVImage source="ic_userAppNewLogo" style={{ width: 130, height: 35 }} />
          <QVImage source="ic_heartbeat" tintColor={themeValue('$red4')} />
          <QVImage source="ic_arrow_left7" style={{ transform: [{ scaleX: -1 }] }} />
        </View>
      </Specimen>
      <Specimen name={`${names.length} icons`}>
        <QVPlainInput
          placeHolder="ic_"
          onChange={(text) => setSearch(String(text))}
          containerStyle={styles.search}
        />
        <View style={styles.icons}>
          {names.map((name) => (
            <View key={name} style={[styles.icon, findIcon(name)?.color === '#FFFFFF' && styles.dark]}>
              <QVImage source={name} style={{ size: 40 }} />
              <Text style={styles.name}>{name}</Text>
            </View>
          ))}
        </View>
      </Specimen>
    </>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16 },
  search: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 12, backgroundColor: 'white' },
  icons: { flexDirection: 'row', flexWrap: 'wrap', backgroundColor: 'white' },
  icon: { width: '25%', padding: 6, alignItems: 'center' },
  dark: { backgroundColor: '$gray4' },
  name: { fontSize: 9, textAlign: 'center' },
});
