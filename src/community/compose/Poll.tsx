/*
 * Shows the options of a poll as rows of a text field and a remove button, with a button for one
 * more row and a note below. It holds no state: each change builds a new list with the helpers of
 * the draft and hands it up whole. Rows are found by their key, so a removal doesn't mix up the
 * texts of those that follow.
 */
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import { Input } from '#/ui/fields/Input';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { LONGEST_OPTION, MOST_OPTIONS, newOption, type Option, withOptionText, withoutOption } from './draft';

/**
 * One for each row up to MOST_OPTIONS. Should an edited poll bring a fifth option, its row falls
 * back to the general title.
 */
const placeholders = ['pickChoice1', 'pickChoice2', 'pickChoice3', 'pickChoice4'] as const;

type Props = { options: Option[]; editMode: boolean; onChange: (options: Option[]) => void };

/** The options of a poll that is being written. Those that it has already can be removed, but not reworded. */
export function Poll({ options, editMode, onChange }: Props) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {t('addPollOptions')}
      </Text>
      {options.map(({ key, text, choice_id }, place) => {
        // Compared with undefined, so that an id of 0 would count as kept too.
        const isKept = choice_id !== undefined;
        // Serves the remove button as well, whose label would otherwise be the same in every row.
        const name = t(placeholders[place] ?? 'addPollOptions');
        return (
          <View key={key} style={[styles.option, isKept && styles.kept]}>
            <Input
              testID={`pollOption${place}`}
              placeholder={name}
              value={text}
              editable={isKept ? false : undefined}
              maxLength={LONGEST_OPTION}
              onChangeText={(typed) => onChange(withOptionText(options, key, typed))}
            />
            <IconButton
              isField
              testID={`removePollOption${place}`}
              icon="ic_close_popup"
              label={`${t('delete')}: ${name}`}
              size={18}
              onPress={() => onChange(withoutOption(options, key, editMode))}
            />
          </View>
        );
      })}
      {options.length < MOST_OPTIONS && (
        <AddRow label={t('addNewPollOption')} onPress={() => onChange([...options, newOption()])} />
      )}
      <View style={styles.note}>
        <QVImage source="ic_disclaimer" tintColor={themeValue('$gray3')} style={styles.icon} />
        <Text style={styles.noteText}>{t('pollDisclaimer')}</Text>
      </View>
    </View>
  );
}

/**
 * The grey ground of a kept row shows that its text is fixed, though its remove button still
 * works.
 */
const styles = createStyles({
  section: { gap: 10 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  option: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 14,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 12,
  },
  kept: { borderColor: '$gray7', backgroundColor: '$gray7' },
  note: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 18, height: 18 },
  noteText: { flex: 1, color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
