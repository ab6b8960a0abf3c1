/*
 * Draws the parts of a step that is answered with a list of terms: rows to tick, a row that opens
 * a view in the action sheet, and the two buttons that end the step. None of them keeps a list of
 * its own. The caller passes in the current selection, changes it in the callbacks, and the rows
 * follow at the next render.
 */
import type { ReactNode } from 'react';
import { LayoutAnimation } from 'react-native';
import { type TextKey, t } from '#/core/text/translate';
import { AddRow } from '#/ui/buttons/AddRow';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { useAction } from '#/ui/hooks/useAction';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import type { Chip } from './historyLists';

type StaticListProps = {
  staticList: { term_id: number; name: string }[];
  selectedList: number[];
  /**
   * Called for a ticked row just as for an unticked one, so the caller has to toggle.
   */
  onPress: (termId: number) => void;
};

/** The common terms, to tick. */
export function TermsStaticList({ staticList, selectedList, onPress }: StaticListProps) {
  return staticList.map(({ term_id, name }, index) => (
    <TickRow
      key={term_id}
      testID={`list_${index}`}
      label={name}
      isTicked={selectedList.includes(term_id)}
      onPress={() => onPress(term_id)}
    />
  ));
}

type ItemsProps = { itemsList?: Chip[]; removeItem: (id: number) => void };

/** The terms that came from the record or the search. Unticking one removes it. */
export function TermsAutoCompleteItems({ itemsList = [], removeItem }: ItemsProps) {
  const remove = (id: number) => {
    // The animation applies to the next layout change, so it has to be set up before removeItem
    // makes the row go.
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    removeItem(id);
  };
  return itemsList.map(({ id, title }, index) => (
    <TickRow
      // biome-ignore lint/suspicious/noArrayIndexKey: a record can hold a term twice
      key={`${id} ${index}`}
      testID={`newList_${index}`}
      label={title}
      isTicked
      onPress={() => remove(id)}
    />
  ));
}

export function TermsAddAction({ label, customView }: { label: TextKey; customView: ReactNode }) {
  return <AddRow label={t(label)} labelID="labelAction" onPress={() => QVActionSheet.show({ customView })} />;
}

type ActionsProps = {
  itemsList: readonly unknown[];
  nonLabel: TextKey;
  onSubmit: () => Promise<void> | void;
  onNonPress: () => Promise<void> | void;
};

/** The two ways on, of which the list leaves exactly one open. */
export function TermsActionsView({ itemsList, nonLabel, onSubmit, onNonPress }: ActionsProps) {
  const isEmpty = itemsList.length === 0;
  // Both buttons share this one action and its isSaving, so isEmpty also picks the button that
  // spins. With no items the answer goes to onNonPress, with two to onSubmit.
  const [answer, isSaving] = useAction(async () => (isEmpty ? onNonPress() : onSubmit()));
  return (
    <>
      <QVButton label={t(nonLabel)} disabled={!isEmpty} loading={isSaving && isEmpty} onPress={answer} />
      <QVButton label={t('next')} disabled={isEmpty} loading={isSaving && !isEmpty} onPress={answer} />
    </>
  );
}
