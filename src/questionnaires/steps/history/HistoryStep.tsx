/*
 * Collects one list of a medical history from two sources: suggestions, which are ticked in place,
 * and picks, which come from a search sheet and go away with a tap. What is already recorded is
 * divided between the two at the start, so that an entry does not show in both. The two buttons
 * exclude each other: any choice turns "none" off, and "next" needs a choice unless the step is
 * optional.
 */
import { useState } from 'react';
import { LayoutAnimation, View } from 'react-native';

import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import type { ExtraRelation } from '#/questionnaires/shared/preQuestions';
import type { TermId } from '#/questionnaires/shared/stepContract';
import { AddRow } from '#/ui/buttons/AddRow';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/frame/StepFrame';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { type AutoCompleteRow, QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { StepButton } from '../StepButton';

type Props = {
  question: string;
  /**
   * Keys, translated here. The one for none serves twice, on the button of the step and on the
   * left button of the search sheet.
   */
  labels: { add: TextKey; search: TextKey; none: TextKey };
  search: { type: 'term'; term_type_id: number } | { type: 'DrugsCommerical' };
  suggestions?: ExtraRelation[];
  /** Ticked from the start. */
  recorded?: AutoCompleteRow[];
  /** "Next" answers without a choice too. */
  isOptional?: boolean;
  isCdm?: boolean;
  /** Each in the order in which it was chosen. */
  onNext: (chosen: { suggested: TermId[]; picks: AutoCompleteRow[] }) => void;
  onNone: () => void;
};

/** One list of a medical history: common entries to tick, and a search for the others. */
export function HistoryStep(props: Props) {
  const {
    question,
    labels,
    search,
    suggestions = [],
    recorded = [],
    isOptional,
    isCdm,
    onNext,
    onNone,
  } = props;
  const isRecorded = ({ term_id }: ExtraRelation) => recorded.some(({ id }) => isSameId(id, term_id));
  const isSuggested = ({ id }: AutoCompleteRow) => suggestions.some(({ term_id }) => isSameId(id, term_id));
  // Read on the first render only: later changes of suggestions or recorded do not touch what the
  // user has chosen.
  const [ticked, setTicked] = useState(() => suggestions.filter(isRecorded).map(({ term_id }) => term_id));
  // The recorded rows that no suggestion covers. With 5 and 8 recorded and 5 and 7 suggested,
  // ticked starts as [5] and picks with the row of 8.
  const [picks, setPicks] = useState(() => recorded.filter((row) => !isSuggested(row)));
  // A suggestion without an id names no term.
  const suggested = ticked.flatMap((id) => id || []);
  // Counts suggested and not ticked, so a ticked entry without an id is no choice that could be
  // answered.
  const hasAny = suggested.length > 0 || picks.length > 0;

  // The animation applies to the next layout, so it has to be set up before the state changes.
  // Plain includes is enough here, as the ids in ticked come from the same suggestions.
  const toggle = (id: ExtraRelation['term_id']) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setTicked(ticked.includes(id) ? ticked.filter((one) => one !== id) : [...ticked, id]);
  };
  // Removes by id: a term that was picked twice goes away with one tap.
  const drop = (id: TermId) => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setPicks(picks.filter((pick) => pick.id !== id));
  };
  // The sheet keeps the onAddData of the render in which it was opened. The update therefore
  // starts from the earlier picks it is given, since the picks of that render may be out of date
  // by then.
  const openSearch = () =>
    QVActionSheet.show({
      customView: (
        <QVAutoCompleteActionSheet
          {...search}
          isCdm={isCdm}
          popUpTitle={t(labels.search)}
          placeholder={t(labels.search)}
          rightButton={t('next')}
          leftButton={t(labels.none)}
          onAddData={(rows) => setPicks((earlier) => [...earlier, ...rows])}
        />
      ),
    });

  const button = { isCdm, containerStyle: styles.button };
  return (
    <StepFrame
      title={t(question)}
      actions={
        <View style={styles.buttons}>
          <StepButton
            {...button}
            label={t('next')}
            disabled={!hasAny && !isOptional}
            onPress={() => onNext({ suggested, picks })}
          />
          <StepButton {...button} label={t(labels.none)} disabled={hasAny} onPress={onNone} />
        </View>
      }
    >
      {suggestions.map(({ term_id, name = '' }) => (
        <TickRow
          key={name}
          label={name}
          isCdm={isCdm}
          isTicked={ticked.includes(term_id)}
          onPress={() => toggle(term_id)}
        />
      ))}
      {picks.map(({ id, title }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a term can be picked twice
        <TickRow key={`${id} ${place}`} label={title} isCdm={isCdm} isTicked onPress={() => drop(id)} />
      ))}
      <AddRow label={t(labels.add)} isCdm={isCdm} onPress={openSearch} />
    </StepFrame>
  );
}

const styles = createStyles({
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, paddingHorizontal: 8 },
});
