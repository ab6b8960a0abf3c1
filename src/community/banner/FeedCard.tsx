/*
 * Draws a promotional banner in one of two layouts and passes a press on its button to the caller.
 * The remote setting is read at each render and picks the layout. Both layouts share the card, the
 * text styles and the white button, and differ in where the picture stands and how the texts are
 * aligned. Nothing here knows where the press leads.
 */
import { Image, View } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

type Props = { onPress: () => void };

/** The mental-health banner between posts, in the design that the remote configuration chooses. */
export function FeedCard({ onPress }: Props) {
  // Case doesn't matter: "A" and "a" both give the first design. A missing setting, an empty one
  // or any other text falls through to the second, so there is a banner without any configuration.
  const isFirst = Constants.MENTAL_HEALTH_BANNER_DESIGN?.toLowerCase() === 'a';
  const Design = isFirst ? DesignA : DesignB;
  return (
    <View testID="mentalHealthBanner" style={styles.ground}>
      <Design onPress={onPress} />
    </View>
  );
}

/**
 * The picture lies behind the texts and takes no room in the layout, so the texts alone decide how
 * far the card grows beyond its least height.
 */
function DesignA({ onPress }: Props) {
  return (
    <View style={styles.card}>
      <Image source={require('#/assets/MentalHealthBannerABg.png')} style={styles.behind} />
      <View style={styles.texts}>
        <View style={styles.head}>
          <Text style={[styles.title, styles.besideMark]}>{t('mentalHealthTitleVariantA')}</Text>
          <QVImage source="ic_pregnancy_pemo" tintColor="white" style={styles.mark} />
        </View>
        <Text style={styles.text}>{t('mentalHealthSubTitleVariantA')}</Text>
        <WhiteButton label={t('mentalHealthButtonVariantA')} onPress={onPress} />
      </View>
    </View>
  );
}

/**
 * Here the picture is part of the column: it takes 137 of the height, and the centred texts follow
 * beneath it.
 */
function DesignB({ onPress }: Props) {
  return (
    <View style={styles.card}>
      <Image source={require('#/assets/MentalHealthBannerBBg.png')} style={styles.above} />
      <View style={styles.texts}>
        <Text style={[styles.title, styles.centred]}>{t('mentalHealthTitleVariantB')}</Text>
        <Text style={[styles.text, styles.centred]}>{t('mentalHealthSubTitleVariantB')}</Text>
        <WhiteButton label={t('mentalHealthButtonVariantB')} onPress={onPress} />
      </View>
    </View>
  );
}

/**
 * The only part of the banner that takes a press; the picture and the texts around it do not.
 */
function WhiteButton({ label, onPress }: Props & { label: string }) {
  return (
    <Pressable
      accessibilityRole="link"
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = createStyles({
  ground: {
    padding: 20,
    borderBottomWidth: 8,
    borderColor: '$gray7',
    backgroundColor: 'white',
    overflow: 'hidden',
  },
  card: { minHeight: 202, borderRadius: 10, backgroundColor: '$primaryColor', overflow: 'hidden' },
  behind: { position: 'absolute', width: '100%', height: '100%' },
  above: { width: '100%', height: 137 },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  mark: { width: 62, height: 62 },
  texts: { flexGrow: 1, justifyContent: 'space-between', gap: 8, padding: 16 },
  title: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  besideMark: { maxWidth: '65%' },
  text: { color: 'white', fontSize: '$11n', lineHeight: 22 },
  centred: { textAlign: 'center' },
  button: {
    minHeight: 50,
    justifyContent: 'center',
    marginTop: 4,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.85 },
  label: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
});
