/*
 * Shows up to three randomly chosen testimonials in a carousel, one second after mounting. The
 * choice is made at the first render and repeated after the delay only if it came up empty, so
 * entries already on the page are never swapped. Until the delay is over, a filled section is laid
 * out but kept invisible and out of reach. The position in the carousel is held here and shared
 * with the optional indicator.
 */
import { useState } from 'react';
import { Image, type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { Constants, type Testimonial } from '#/core/settings/constants';
import { localName } from '#/core/text/localName';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { isRTL } from '#/platform/language';
import { serviceUrl } from '#/platform/network/http';
import { outOfReach } from '#/platform/views/screenReader';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVImage } from '#/ui/icons/QVImage';
import { CarouselIndexView } from '#/ui/lists/CarouselIndexView';
import { SnapList } from '#/ui/lists/SnapList';
import { Text } from '#/ui/text/Text';
import { SectionTitle } from './SectionTitle';

/** The remote configuration may still be on its way when a screen opens. */
const SHOWN_AFTER_MS = 1000;
const MOST = 3;
/**
 * Used twice and to be kept equal: as the margin after each card and as the extra width of a
 * slide. On a window 400 wide a slide takes 310, of which the card fills 300.
 */
const GAP = 10;

type Props = { containerStyle?: StyleProp<ViewStyle>; leftSpace?: number; showIndicator?: boolean };

/**
 * Each entry draws one random number before the sort, so the comparisons stay consistent while
 * sorting. Empty entries are dropped first and do not use up one of the three places, and a
 * missing list gives an empty array.
 */
function pickAtRandom(): Testimonial[] {
  return Object.values(Constants.TESTIMONIALS_LIST ?? {})
    .filter(Boolean)
    .map((entry) => ({ entry, lot: Math.random() }))
    .sort((a, b) => a.lot - b.lot)
    .slice(0, MOST)
    .map(({ entry }) => entry);
}

/** What a few members say of the service. */
export function QVTestimonials({ containerStyle, leftSpace, showIndicator }: Props) {
  // Those that are known already keep their place unseen, so that nothing below it moves.
  const [entries, setEntries] = useState(pickAtRandom);
  // Kept apart from the entries, because they may be there from the first render while the section
  // still has to wait.
  const [isShown, setIsShown] = useState(false);
  const { width } = useWindowDimensions();
  const [position, setPosition] = useState(0);

  // Drawing again is limited to an empty choice; otherwise the cards would change places just as
  // they appear. If the list is still empty now, the section stays away, as nothing here tries a
  // third time.
  useAfter(SHOWN_AFTER_MS, () => {
    if (entries.length === 0) setEntries(pickAtRandom());
    setIsShown(true);
  });

  // Has to stay below the hooks, because the entries can go from empty to filled between two
  // renders.
  if (entries.length === 0) return null;
  return (
    <View {...outOfReach(!isShown)} style={[look.section, containerStyle, !isShown && styles.unseen]}>
      <SectionTitle testID="testimonials_title" style={{ marginStart: leftSpace ?? 20 }}>
        {t('testimonials_title')}
      </SectionTitle>
      <SnapList
        items={entries}
        index={position}
        onChange={setPosition}
        slideWidth={width * 0.75 + GAP}
        neighbourScale={1}
        inset={leftSpace ?? 16}
        labelOf={localName}
        renderItem={(entry, index) => <TestimonialCard entry={entry} index={index} />}
      />
      {showIndicator && <CarouselIndexView count={entries.length} index={position} />}
    </View>
  );
}

function TestimonialCard({ entry, index }: { entry: Testimonial; index: number }) {
  // Rounds down to whole stars: 4.7 gives 4. A missing or unreadable rating becomes 0 through
  // `||`, and a negative one is raised to 0, since an array cannot be made with a negative length.
  const stars = Math.max(0, Math.floor(Number(entry.rating)) || 0);
  return (
    <View style={[look.card, styles.card]}>
      <Text testID={`testomonial_${index}`} style={styles.words}>
        {isRTL() ? entry.text_ar : entry.text_en}
      </Text>
      <View style={styles.author}>
        {entry.userImage ? (
          <Image source={{ uri: serviceUrl(entry.userImage) }} style={styles.picture} />
        ) : (
          <QVImage source="ic_user_circle" style={styles.picture} />
        )}
        <View style={styles.names}>
          <Text testID={`userName_${index}`} accessible={false} style={styles.name}>
            {localName(entry)}
          </Text>
          <View style={styles.stars}>
            {[...Array(stars).keys()].map((star) => (
              <QVImage
                key={star}
                source="ic_star_yellow"
                tintColor={themeValue('$yellow2')}
                style={styles.star}
              />
            ))}
          </View>
        </View>
        <QVImage source="ic_new_comma" tintColor={themeValue('$gray6')} style={styles.quote} />
      </View>
    </View>
  );
}

/**
 * Zero opacity keeps the room taken but would still let touches through to the carousel, so
 * `unseen` switches them off as well.
 */
const styles = createStyles({
  unseen: { opacity: 0, pointerEvents: 'none' },
  card: {
    flexGrow: 1,
    marginEnd: GAP,
    justifyContent: 'space-between',
    gap: 12,
  },
  words: { color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 48, height: 48, borderRadius: 24 },
  names: { flex: 1, gap: 4 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$13n' },
  stars: { flexDirection: 'row', gap: 2 },
  star: { width: 14, height: 14 },
  quote: { width: 48, height: 40 },
});
