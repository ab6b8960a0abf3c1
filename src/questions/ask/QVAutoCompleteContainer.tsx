/*
 * Shows the chosen tags as chips in a box that looks like a text field, but takes no typing. The
 * list belongs to the caller: this component keeps no state and reports each change as a whole new
 * list. The press area that opens the search fills the box and is drawn before the chips, so a
 * press on a chip reaches the chip and a press beside it opens the search. The search gets the
 * current tags together with the same callback, so its changes can go to the caller directly.
 */
import { StyleSheet, View } from 'react-native';
import { navigate } from '#/core/navigation';
import type { SymptomTag } from '#/core/records/questions';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVTextField } from '#/ui/fields/QVTextField';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/text/Text';
import { MOST_TAGS } from './symptomTags';

type Props = {
  tags: SymptomTag[];
  /** Gets the whole new list. */
  onTagsChange: (tags: SymptomTag[]) => void;
  /**
   * Doubles as the accessibility label of the press area, so it is still used when tags hide the
   * text.
   */
  placeholder: string;
  title?: string;
  /**
   * Has an effect only together with a title, as the note is drawn inside it.
   */
  optional?: boolean;
};

/** The field of a question's tags: a press opens their search, and a press on a chip removes it. */
export function QVAutoCompleteContainer({ tags, onTagsChange, placeholder, title, optional }: Props) {
  const navigateToView = () => {
    // The limit is checked before the search opens: with MOST_TAGS tags or more an alert appears
    // and no navigation takes place. Removing a chip makes room again.
    if (tags.length >= MOST_TAGS) QVAlert.show({ title: t("youCan'tAddMoreSymptoms") });
    else navigate('QVAutoCompleteView', { tags, onTagsChange });
  };
  // Tags are compared by id, and filter() builds a new array, so the caller's list is not changed
  // in place.
  const deleteTag = ({ id }: SymptomTag) => onTagsChange(tags.filter((tag) => tag.id !== id));

  return (
    <View>
      {title ? (
        <Text testID="autoCompleteTitle" style={QVTextField.style.placeholder}>
          {title}
          {optional && <Text style={styles.optional}> {t('optional')}</Text>}
        </Text>
      ) : null}
      <View style={styles.box}>
        <Pressable
          testID="addTag"
          accessibilityLabel={placeholder}
          onPress={navigateToView}
          style={[StyleSheet.absoluteFill, styles.opener]}
        >
          <Text testID="auto_complete_hint" numberOfLines={1} style={styles.hint}>
            {tags.length === 0 && placeholder}
          </Text>
          <QVImage source="ic_plus_new" tintColor={themeValue('$gray3')} style={styles.plus} />
        </Pressable>
        {tags.map((tag) => (
          <QVRemovableTag key={tag.id} item={tag} onPress={() => deleteTag(tag)} />
        ))}
      </View>
    </View>
  );
}

/**
 * The outer Pressable is at least 44 high while the visible chip inside may be 32, which gives a
 * small chip a larger area to press. The label joins the word for deleting with the title, since
 * the cross alone says nothing to a screen reader.
 */
function QVRemovableTag({ item, onPress }: { item: SymptomTag; onPress: () => void }) {
  return (
    <Pressable accessibilityLabel={`${t('delete')} ${item.title}`} onPress={onPress} style={styles.place}>
      <View style={styles.chip}>
        <Text testID={`tag_${item.title}`} style={styles.name}>
          {item.title}
        </Text>
        <QVImage source="ic_close" tintColor={themeValue('$pressedButton')} style={styles.cross} />
      </View>
    </Pressable>
  );
}

/**
 * Some sizes depend on each other. The 44 at the end of the box keeps chips off the plus, which
 * takes 12 of padding and 20 of width and so leaves a gap of 12. The least height of 52 equals one
 * row of tags: 44 for the place, twice 3 of padding and twice 1 of border, so the first tag does
 * not make the box jump.
 */
const styles = createStyles({
  optional: { color: '$gray3', fontFamily: '$fontRegularNew' },
  box: {
    minHeight: 52,
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 8,
    paddingVertical: 3,
    paddingStart: 12,
    paddingEnd: 44,
    borderRadius: 5,
    borderWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  opener: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  hint: { flex: 1, color: '$gray3', fontSize: '$12n', lineHeight: 24 },
  plus: { width: 20, height: 20 },
  place: { maxWidth: '100%', minHeight: 44, justifyContent: 'center' },
  chip: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '$primaryColor',
    backgroundColor: '$tagBackground',
  },
  name: { flexShrink: 1, color: '$pressedButton', fontFamily: '$fontBoldNew', fontSize: '$11n' },
  cross: { width: 14, height: 14 },
});
