import { View } from 'react-native';
import { pushScreen } from '#/core/navigation';
import type { QuestionTag } from '#/core/records/questions';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { tagName } from './wording';

type Props = {
  item: QuestionTag | string;
  /** The question that carries the tag, which the tag's list leaves out. */
  questionId?: number | string;
  index?: number;
  /** In place of opening the questions of this tag. */
  onPress?: () => void;
  /** A cross is the button, and the chip itself does nothing. */
  isWithXIcon?: boolean;
};

/** A tag's chip. It brings the room for a thumb above and below it. */
export function QVTag({ item, questionId, index = 0, onPress, isWithXIcon = false }: Props) {
  const name = tagName(item);
  const press = () => {
    if (onPress) onPress();
    else pushScreen('QVQuestionsListTags', { tagName: name, questionId });
  };
  const label = <Text style={styles.name}>{name}</Text>;

  if (isWithXIcon) {
    return (
      <View style={styles.place}>
        <View style={[styles.chip, styles.withCross]}>
          {label}
          <IconButton
            testID={`removeTag_${index}`}
            icon="ic_close_popup"
            label={`${t('delete')} ${name}`}
            size={14}
            tintColor={themeValue('$pressedButton')}
            onPress={press}
            style={styles.cross}
          />
        </View>
      </View>
    );
  }
  return (
    <Pressable
      testID={`tag_${index}`}
      accessibilityLabel={name}
      onPress={press}
      style={({ pressed }) => [styles.place, pressed && styles.pressed]}
    >
      <View style={styles.chip}>{label}</View>
    </Pressable>
  );
}

/** The tags of a question, over as many lines as they need. */
export function QuestionTags({ tags, questionId }: { tags?: Props['item'][] } & Pick<Props, 'questionId'>) {
  const names = [...new Set(tags?.map(tagName))].filter(Boolean);
  if (names.length === 0) return null;
  return (
    <View style={styles.tags}>
      {names.map((name, index) => (
        <QVTag key={name} item={name} index={index} questionId={questionId} />
      ))}
    </View>
  );
}

const styles = createStyles({
  tags: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 8 },
  place: { minWidth: 44, maxWidth: '100%', minHeight: 44, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  chip: {
    minHeight: 30,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: '$borderColor',
    backgroundColor: '$tagBackground',
  },
  withCross: { paddingEnd: 0 },
  cross: { marginVertical: -8, marginStart: -6 },
  name: { flexShrink: 1, color: '$pressedButton', fontFamily: '$fontBoldNew', fontSize: '$11n' },
});
