/*
 * Shows one list of a person's history and gathers additions to it until one of two buttons
 * answers. The rows are what the record holds, the suggestions that it doesn't hold yet, and the
 * picks, which are chosen entries that match no suggestion. The chosen entries are state; rows,
 * suggestions and picks are worked out from them and the record on each render, which also decides
 * which button can be pressed. Saving is left to the two callbacks.
 */
import { use, useState } from 'react';
import { LayoutAnimation, View } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { isListed, isUnnamed, type NewRecord, rowIdOf, rowsOf, titleOf } from '#/phr/shared/recordLists';
import { searchList } from '#/phr/shared/searchList';
import { useRemoval } from '#/phr/shared/useRemoval';
import { AddRow } from '#/ui/buttons/AddRow';
import { IconButton } from '#/ui/buttons/IconButton';
import { useQuestionUnderFinger } from '#/ui/buttons/underFinger';
import { TickRow } from '#/ui/choices/TickRow';
import { IsShownStep, StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { StepButton } from '../steps/StepButton';
import { type AskedList, commonEntries, type ListLabels, listLabels } from './commonEntries';

type Props = {
  list: AskedList;
  title: string;
  titleID?: string;
  labels?: ListLabels;
  /** Common entries, to tick. */
  suggestions?: NewRecord[];
  /** Whose list it is. Without anybody the answer goes elsewhere, and starts empty. */
  person?: PhrPerson;
  /** Chosen from the start. */
  start?: NewRecord[];
  /** "Next" answers without a choice too. */
  isOptional?: boolean;
  isCdm?: boolean;
  /** Gets what is new, each in the order in which it was chosen. */
  onNext: (chosen: { suggested: NewRecord[]; picks: NewRecord[] }) => Promise<void> | void;
  onNone: () => Promise<void> | void;
};

/**
 * One id is enough to compare by id, so a found term and typed words with the same title stay two
 * entries. Titles decide only when neither has an id.
 */
const isSame = (one: NewRecord, other: NewRecord) =>
  one.id || other.id ? isSameId(one.id, other.id) : one.title === other.title;

/**
 * Asks for one list of a medical history. What is on record stands there, and goes only by its own button. Common
 * entries can be ticked, others are searched, and what the search doesn't know is taken in words.
 */
export function ListStep(props: Props) {
  const { list, title, labels = listLabels[list], person = {}, isOptional, isCdm, onNext, onNone } = props;
  // The start is read on the first render only; a later change of it has no effect on a step that
  // is already shown.
  const [chosen, setChosen] = useState(props.start ?? []);
  const { isLeft, askToRemove } = useRemoval(list);
  useQuestionUnderFinger(use(IsShownStep));

  // Removed rows are taken out before the suggestions are worked out, so a common entry that was
  // just deleted can be ticked again.
  const rows = (rowsOf(person, list) ?? []).filter(isLeft);
  const suggestions = (props.suggestions ?? commonEntries(list)).filter((one) => !isListed(rows, list, one));
  const isChosen = (record: NewRecord) => chosen.some((one) => isSame(one, record));
  const isSuggested = (record: NewRecord) => suggestions.some((one) => isSame(one, record));
  // A search result that equals a suggestion isn't a pick: it ticks the suggestion's row and gets
  // no second one.
  const picks = chosen.filter((one) => !isSuggested(one));
  // One entry, on record or chosen, is enough for "Next" and also locks the button for "none", so
  // nobody can deny a list that has something in it.
  const hasAny = rows.length > 0 || chosen.length > 0;
  const isAnswered = hasAny || isOptional || isUnnamed(person, list);

  const toggle = (record: NewRecord) => {
    // Has to come before the state change, because it animates the next layout.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setChosen(isChosen(record) ? chosen.filter((one) => !isSame(one, record)) : [...chosen, record]);
  };
  const search = () =>
    searchList(list, { title: t(labels.search), isCdm }, (record) => {
      // What is on record or chosen already is dropped here, or it would be sent a second time.
      if (!isListed(rows, list, record) && !isChosen(record)) setChosen([...chosen, record]);
    });

  // Both lists keep the order of choosing: Two, One and then a found term 30 give the suggested
  // [Two, One] and the picks [30].
  const [answer, isSaving] = useAction(async (isNone: boolean) =>
    isNone ? onNone() : onNext({ suggested: chosen.filter(isSuggested), picks }),
  );
  // The two buttons share one saving state, and this remembers which of them has to show it.
  const [isNone, setIsNone] = useState(false);
  const press = (none: boolean) => {
    setIsNone(none);
    answer(none);
  };

  const button = { isCdm, containerStyle: styles.button };
  return (
    <StepFrame
      title={title}
      titleID={props.titleID}
      actions={
        <View style={styles.buttons}>
          <StepButton
            {...button}
            label={t('next')}
            disabled={!isAnswered}
            loading={isSaving && !isNone}
            onPress={() => press(false)}
          />
          <StepButton
            {...button}
            label={t(labels.none)}
            disabled={hasAny}
            loading={isSaving && isNone}
            onPress={() => press(true)}
          />
        </View>
      }
    >
      {rows.map((row, place) => {
        const name = titleOf(row, list);
        // A row without an id takes its place in the list as its key.
        return (
          <View key={rowIdOf(row, list) ?? place} testID={`recorded_${place}`} style={styles.recorded}>
            <Text style={styles.name}>{name}</Text>
            <IconButton
              icon="ic_delete_reskin"
              label={`${t('delete')}, ${name}`}
              onPress={() => askToRemove(row)}
            />
          </View>
        );
      })}
      {[...suggestions, ...picks].map((record) => (
        <TickRow
          key={record.id ?? record.title}
          label={record.title}
          isCdm={isCdm}
          isTicked={isChosen(record)}
          onPress={() => toggle(record)}
        />
      ))}
      <AddRow label={t(labels.add)} isCdm={isCdm} onPress={search} />
    </StepFrame>
  );
}

const styles = createStyles({
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, paddingHorizontal: 8 },
  recorded: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    marginBottom: 10,
    paddingStart: 14,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: '$borderColor',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  name: { flex: 1, color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
