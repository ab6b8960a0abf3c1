import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVTestimonials } from '#/home/shared/QVTestimonials';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/** A page that presents a service, and ends with what its users say. */
export function LandingPage({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
      {children}
      <QVTestimonials showIndicator />
    </ScrollView>
  );
}

type SectionProps = { heading?: TextKey; title: ReactNode; color: string; children: ReactNode };

export function Section({ heading, title, color, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <View>
        {heading && <Text style={[styles.heading, { color }]}>{t(heading)}</Text>}
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
}

export function Picture({ source, color }: { source: IconName; color: string }) {
  return <QVImage source={source} tintColor={color} style={styles.picture} />;
}

export function Paragraph({ text, isBold }: { text: TextKey; isBold?: boolean }) {
  return <Text style={[styles.paragraph, isBold && styles.bold]}>{t(text)}</Text>;
}

type Tile = { label: TextKey } & ({ number: string } | { icon: IconName });

export function Tiles({ tiles, color }: { tiles: readonly Tile[]; color: string }) {
  return (
    <View style={styles.tiles}>
      {tiles.map((tile) => (
        <View key={tile.label} style={styles.tile}>
          <View style={[styles.square, { backgroundColor: color }]}>
            {'icon' in tile ? (
              <QVImage source={tile.icon} tintColor="white" style={styles.icon} />
            ) : (
              <Text style={styles.number}>{tile.number}</Text>
            )}
          </View>
          <Text style={[styles.paragraph, styles.bold]}>{t(tile.label)}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = createStyles({
  page: { gap: 16 },
  section: { gap: 16, paddingHorizontal: 20, paddingVertical: 20 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 26, textAlign: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$20n', lineHeight: 36, textAlign: 'center' },
  picture: { width: 180, height: 180, alignSelf: 'center' },
  paragraph: { color: '$gray2', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
  bold: { color: '$gray1', fontFamily: '$fontBoldNew' },
  tiles: { gap: 12, paddingHorizontal: 20 },
  tile: { alignItems: 'center', gap: 8, padding: 16, borderRadius: 16, backgroundColor: '$gray8' },
  square: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  icon: { width: 28, height: 28 },
  number: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n' },
});
