import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { type NewRecord, type RecordList, recordLists } from './recordLists';

type Options = { title: string; placeholder?: string; isCdm?: boolean };

/** Finds something for one of the lists. Only a lab test must be one that the service knows. */
export function searchList(list: RecordList, options: Options, onPick: (record: NewRecord) => void): void {
  const { title, ...look } = options;
  QVActionSheet.show({
    customView: (
      <QVAutoCompleteActionSheet
        {...recordLists[list].search}
        {...look}
        popUpTitle={title}
        takesWords={list !== 'lab'}
        onAddData={([record]) => record && onPick(record)}
      />
    ),
  });
}
