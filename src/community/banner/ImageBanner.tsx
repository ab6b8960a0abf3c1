/*
 * Draws a picture banner with a mark and a "new" badge at its top and a pressable bar at its foot.
 * The edition of the app decides both the picture and the mark, so the two match. The press goes
 * to the caller, which decides what it opens.
 */
import { Image, View } from 'react-native';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** The mental-health banner between things to read. Only its bar takes a press. */
export function ImageBanner({ onPress }: { onPress: () => void }) {
  // Asked once for both choices below. The pregnancy edition's mark is a white icon, so it gets a
  // coloured disc behind it; the other logo is drawn as it is.
  const isPregnancy = isPregnancyApp();
  return (
    <View testID="mentalHealthBanner" style={styles.banner}>
      <Image
        source={
          isPregnancy ? require('#/assets/mentalHealthPreg.png') : require('#/assets/mentalHealthUser.png')
        }
        style={styles.picture}
      />
      <View style={styles.corners}>
        {isPregnancy ? (
          <View style={styles.disc}>
            <QVImage source="ic_preg_logo_new" tintColor="white" style={styles.smallMark} />
          </View>
        ) : (
          <QVImage source="qelvora_logo_part1" style={styles.mark} />
        )}
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{t('new')}</Text>
        </View>
      </View>
      <Pressable
        accessibilityRole="link"
        onPress={onPress}
        style={({ pressed }) => [styles.bar, pressed && styles.pressed]}
      >
        <Text style={styles.title}>{t('DepressionTitle')}</Text>
        <ForwardArrow color={themeValue('$primaryColor')} size={22} />
      </Pressable>
    </View>
  );
}

/**
 * The picture is absolute and comes first among the children, so the corners and the bar are drawn
 * over it. It adds no height: the banner has its 190 from minHeight, and space-between keeps the
 * bar at the foot. The disc's radius of 19 is half of its 38, which makes it a circle.
 */
const styles = createStyles({
  banner: {
    minHeight: 190,
    justifyContent: 'space-between',
    marginVertical: 10,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 15,
    overflow: 'hidden',
  },
  picture: { position: 'absolute', width: '100%', height: '100%' },
  corners: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', padding: 12 },
  disc: {
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: '$primaryColor',
  },
  smallMark: { width: 19, height: 19 },
  mark: { width: 38, height: 38 },
  badge: { paddingHorizontal: 12, borderRadius: 13, backgroundColor: '$red4' },
  badgeText: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 26 },
  bar: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 16,
    backgroundColor: 'white',
  },
  pressed: { backgroundColor: '$gray8' },
  title: { flex: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
