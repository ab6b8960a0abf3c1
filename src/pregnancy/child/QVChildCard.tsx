/*
 * Draws a child's name and age beside a round photo button, and sends a newly picked photo to the
 * server. The card takes the person from its prop, while the button reads the picture through
 * useImageLink, which prefers the link of the person found by id. After an upload the id and the
 * new link go to keepPerson; the prop itself is not changed.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { uploadPhrImage } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { ageText } from '#/phr/shared/age';
import { keepPerson } from '#/phr/shared/keepPerson';
import { type PickedFile, useFileReader } from '#/ui/attachments/attachments';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { useAsOfNow } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Avatar } from '#/ui/people/Avatar';
import { Spinner } from '#/ui/status/Spinner';
import { Text } from '#/ui/text/Text';
import { useImageLink } from './useChildren';

const PHOTO_SIZE = 64;

/**
 * Without `phr` the card draws nothing. `style` comes last in the card's list, so it wins over the
 * card's own colours and spacing.
 */
type Props = { phr?: PhrPerson; style?: StyleProp<ViewStyle> };

/** A child's name, age and photo, which a press replaces. */
export function QVChildCard({ phr, style }: Props) {
  // Called before the early return because hooks must run in the same order at every render, hence
  // the `?.` for a card that has no child yet.
  const age = useAsOfNow(() => ageText(phr?.date_of_birth));
  if (!phr) return null;
  return (
    <View testID="child_card" style={[styles.card, phr.gender === 'male' && styles.boy, style]}>
      <View style={styles.words}>
        {phr.date_of_birth ? (
          <>
            <Text numberOfLines={1} style={styles.name}>
              {phr.name}
            </Text>
            <Text style={styles.age}>{age}</Text>
          </>
        ) : null}
      </View>
      {/* An upload goes on for its own child when the card is given another. */}
      <PhotoButton key={phr.phr_id} child={phr} />
    </View>
  );
}

/**
 * Its hooks can count on a child, since the card returns before it gets here without one.
 */
function PhotoButton({ child }: { child: PhrPerson }) {
  const link = useImageLink(child);

  // Success takes both code 200 and a link that is not empty. A 200 without a link shows the
  // response's message, as a refusal does, and nothing is kept.
  const [upload, isUploading] = useAction(async (photo: PickedFile) => {
    const response = await uploadPhrImage({ phr_id: child.phr_id }, photo);
    const imageLink = response.code === 200 && response.data?.imageLink;
    if (!imageLink) return showAllResponseMessage(response);
    keepPerson({ phr_id: child.phr_id, imageLink });
  });

  const openFileReader = useFileReader(upload, child.phr_id);

  // The spinner comes before any picture, and a press during an upload stops at `isUploading ||`,
  // so no second file can be picked meanwhile. A stock picture counts as no photo and gives way to
  // the icon for adding one.
  return (
    <Pressable
      testID="child_photo"
      accessibilityLabel={t('edit_profile_change_image')}
      aria-busy={isUploading}
      onPress={() => isUploading || openFileReader()}
      style={({ pressed }) => [styles.photo, pressed && styles.pressed]}
    >
      {isUploading ? (
        <Spinner />
      ) : link && !isStockPicture(link) ? (
        <Avatar url={link} size={PHOTO_SIZE} />
      ) : (
        <QVImage source="ic_addPhoto" tintColor={themeValue('$gray3')} style={{ size: 28 }} />
      )}
    </Pressable>
  );
}

/**
 * `boy` follows `card` in the style list, so its blue replaces the pink; a missing gender stays
 * pink.
 */
const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 20,
    backgroundColor: '$pink',
  },
  boy: { backgroundColor: '$blue' },
  words: { flex: 1 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32, textTransform: 'uppercase' },
  age: { fontSize: '$14n', lineHeight: 26 },
  photo: {
    width: PHOTO_SIZE,
    height: PHOTO_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: PHOTO_SIZE / 2,
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.7 },
});
