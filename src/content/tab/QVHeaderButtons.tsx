/*
 * Draws a row of equally wide cards, one for each offered medium, and starts a consultation of the
 * pressed card's type. Two things shape a card: the variant from the remote configuration and
 * whether it is the only one. From these follow the direction of the card, the size and alignment
 * of its words, its badge and whether it shows a start button.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { askDoctor } from '#/consultation/shared/askDoctor';
import { useOfferedMediums } from '#/consultation/shared/offeredMediums';
import { trackEvent } from '#/core/analytics';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { ForwardArrow } from '#/ui/icons/ForwardArrow';
import { Text } from '#/ui/text/Text';
import { MediumBadge } from '../shared/MediumBadge';

/** A card for each way to talk to a doctor that is open now, in the look that the remote configuration chooses. */
export function QVHeaderButtons({ style }: { style?: StyleProp<ViewStyle> }) {
  const mediums = useOfferedMediums();
  // Serves only the dot on the chat badge. Without a member the optional chaining gives undefined,
  // which counts as having no access, so the dot can show.
  const member = useAppSelector((state) => state.loggedUser);
  // Only "a" or "A" chooses variant a; an unset setting or any other text falls to b.
  const variant = Constants.CONTENT_PAGE_CTA_AB?.toLowerCase() === 'a' ? 'a' : 'b';
  const isAlone = mediums.length === 1;
  // Cards stand upright only in variant b with two or more mediums. A lone card keeps its row in
  // both variants and still gets the start button; several cards in variant a go without it.
  const isTall = variant === 'b' && !isAlone;

  const [openConsultation] = useAction(async (type: string) => {
    // Reports the variant as it was resolved above, so an unset setting counts as b. The event
    // isn't awaited and doesn't hold up `askDoctor`.
    trackEvent('Consultation lead', { source: 'content listing', variant });
    await askDoctor(type);
  });

  // Must stay below the hooks: React needs the same hooks in the same order on each render, also
  // when the offered mediums come or go.
  if (mediums.length === 0) return null;
  return (
    <View style={[styles.strip, style]}>
      {mediums.map(({ type, icon, title, description }) => (
        <Pressable
          key={type}
          testID={`content_medium_${type}`}
          onPress={() => openConsultation(type)}
          style={({ pressed }) => [styles.card, isTall && styles.tall, pressed && styles.pressed]}
        >
          <MediumBadge
            icon={isTall && type.toLowerCase() === 'chat' ? 'ic_message_chat' : icon}
            isSquare={variant === 'b'}
            hasDot={!isAlone && type === 'Chat' && !member?.canAccessService}
          />
          <View style={isTall ? styles.tallWords : styles.words}>
            <Text style={[styles.title, variant === 'b' && styles.large, isTall && styles.centred]}>
              {t(title as TextKey)}
            </Text>
            <Text style={[styles.description, isTall && styles.centred]}>{t(description as TextKey)}</Text>
          </View>
          {(isAlone || isTall) && <StartNow isFilled={variant === 'a'} />}
        </Pressable>
      ))}
    </View>
  );
}

function StartNow({ isFilled }: { isFilled: boolean }) {
  // The label and the arrow share this colour, which has to suit the background chosen by
  // `filled`: white on the primary colour, otherwise the darker tint on the plain one.
  const color = isFilled ? 'white' : themeValue('$pressedButton');
  return (
    <View style={[styles.start, isFilled && styles.filled]}>
      <Text style={[styles.startLabel, { color }]}>{t('startNow')}</Text>
      <ForwardArrow color={color} />
    </View>
  );
}

/**
 * Cards in the strip stretch to the tallest one. `tallWords` grows to fill that height and so
 * pushes the start buttons down to one line, even when descriptions differ in length. The start
 * button's radius of 17 is half its minimum height, which makes a pill until `filled` overrides it
 * with 10.
 */
const styles = createStyles({
  strip: { flexDirection: 'row', gap: 12 },
  card: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    padding: 12,
    borderRadius: 16,
    backgroundColor: 'white',
    boxShadow: '0 2px 8px rgba(23, 23, 37, 0.1)',
  },
  tall: { flexDirection: 'column' },
  pressed: { backgroundColor: '$gray8' },
  words: { flex: 1 },
  tallWords: { flexGrow: 1, alignSelf: 'stretch' },
  centred: { textAlign: 'center' },
  title: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
  large: { fontSize: '$14n' },
  description: { color: '$gray3', fontSize: '$10n', lineHeight: 18 },
  start: {
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 17,
    backgroundColor: '$componentBackground',
  },
  filled: { borderRadius: 10, backgroundColor: '$primaryColor' },
  startLabel: { fontFamily: '$fontBoldNew', fontSize: '$11n' },
});
