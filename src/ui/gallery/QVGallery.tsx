import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '../text/Text';
import { sections } from './sections';

/** Every control in every state, for builds in development. */
export function QVGallery({ section }: { section?: string | null }) {
  const [chosen, setChosen] = useState(section && section in sections ? section : null);
  const shown = chosen ? [chosen] : Object.keys(sections);

  return (
    <View style={styles.screen}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.bar}>
        {[null, ...Object.keys(sections)].map((name) => (
          <Pressable
            key={name}
            accessibilityRole="tab"
            accessibilityLabel={name ?? 'All'}
            aria-selected={name === chosen}
            onPress={() => setChosen(name)}
            style={[styles.chip, name === chosen && styles.chosenChip]}
          >
            <Text style={name === chosen && styles.chosenText}>{name ?? 'All'}</Text>
          </Pressable>
        ))}
      </ScrollView>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        {shown.map((name) => (
          <Section key={name} name={name} />
        ))}
      </ScrollView>
    </View>
  );
}

function Section({ name }: { name: string }) {
  const [Content] = useState(() => sections[name]?.());
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {name}
      </Text>
      {Content && <Content />}
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
  bar: { flexGrow: 0, flexShrink: 0, backgroundColor: 'white' },
  chip: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  chosenChip: { borderBottomWidth: 2, borderColor: '$primaryColor' },
  chosenText: { fontFamily: '$fontBoldNew' },
  content: { padding: 16 },
  section: { marginBottom: 32 },
  title: { marginBottom: 16, fontFamily: '$fontBoldNew', fontSize: '$18n' },
});
