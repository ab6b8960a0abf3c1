import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { type NewRecord, type RecordList, recordLists } from './recordLists';

type Options = {
  title: string;
  placeholder?: string;
  isCdm?: boolean;
  /** Whose list it is. */
  person?: PhrPerson;
};

/** Finds something for one of the lists. Only a lab test must be one that the service knows. */
export function searchList(list: RecordList, options: Options, onPick: (record: NewRecord) => void): void {
  const { title, person, ...look } = options;
  QVActionSheet.show({
    customView: (
      <QVAutoCompleteActionSheet
        {...recordLists[list].search}
        {...look}
        popUpTitle={title}
        takesWords={list !== 'lab'}
        wayAround={list === 'lab' ? t('labNotListed') : undefined}
        isOfMan={list === 'disease' && person?.gender === 'male'}
        onAddData={onPick}
      />
    ),
  });
}
