/*
 * Draws one pressable line of a chat list: a photo, a name with an optional tag, a line of text
 * and a badge with the unread count. It keeps no state and fetches nothing: the content comes in
 * through the props, and a press goes back to the caller through onPress. Parts without content
 * are left out, so a missing tag or line leaves no gap.
 */
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';

/**
 * The place has to differ between the rows of one list, or their test ids clash.
 */
type Props = {
  /** Ends the test ids of its parts. */
  place: number | string;
  picture?: string | null;
  name?: string;
  /** The patient's first name. */
  tag?: string;
  /**
   * Cut to one line when drawn. An empty string counts as missing.
   */
  line?: string;
  /**
   * Decides the dot on the photo and nothing else. The badge goes by unread alone, so a caller
   * that wants no count on an ended chat has to pass 0.
   */
  isActive: boolean;
  /**
   * Left out, it is 0: no badge, and the line keeps its plain colour. With 3, the badge shows 3
   * and the line takes the colour of "new".
   */
  unread?: number;
  onPress: () => void;
};

/** One chat of the inbox. A screen reader reads its lines as they stand. */
export function ChatRow({ place, picture, name, tag, line, isActive, unread = 0, onPress }: Props) {
  return (
    <Pressable onPress={onPress} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
      <View>
        <DoctorPhoto image={picture} size={52} />
        {isActive && <View testID={`active${place}`} style={styles.dot} />}
      </View>
      <View style={styles.texts}>
        <View style={styles.heading}>
          <Text testID={`locationName${place}`} numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {tag ? (
            <View style={styles.tag}>
              <Text testID={`phrName${place}`} numberOfLines={1} style={styles.tagText}>
                {tag}
              </Text>
            </View>
          ) : null}
        </View>
        {line ? (
          <Text
            testID={`questionBody${place}`}
            numberOfLines={1}
            style={[styles.line, unread > 0 && styles.new]}
          >
            {line}
          </Text>
        ) : null}
      </View>
      {unread > 0 && (
        <View style={styles.badge}>
          <Text
            testID={`unread${place}`}
            accessibilityLabel={t('chatUnreadCount', unread)}
            style={styles.count}
          >
            {unread}
          </Text>
        </View>
      )}
    </Pressable>
  );
}

/**
 * The name may shrink and the tag may not, so a long name is cut before it pushes the tag out.
 * "end" instead of "right" lets the dot change sides with the reading direction.
 */
const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderBottomWidth: 1,
    borderColor: '$gray7',
  },
  pressed: { backgroundColor: '$gray8' },
  dot: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 2,
    borderColor: 'white',
    backgroundColor: '$green',
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 2 },
  heading: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  tag: { maxWidth: 110, paddingHorizontal: 8, borderRadius: 10, backgroundColor: '$componentBackground' },
  tagText: { color: '$gray2', fontSize: '$10n', lineHeight: 20 },
  line: { maxWidth: '100%', color: '$gray3', fontSize: '$12n', lineHeight: 24 },
  new: { color: '$gray1' },
  badge: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 12,
    backgroundColor: '$red4',
  },
  count: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20 },
});
