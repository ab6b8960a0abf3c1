import type { PhrPerson } from '#/core/records/health';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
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

/**
 * Finds something for one of the lists. Only a lab test must be one that the service knows. Whoever has typed an allergy
 * and closes the sheet takes it for added, so they are asked.
 */
export function searchList(list: RecordList, options: Options, onPick: (record: NewRecord) => void): void {
  const { title, person, ...look } = options;
  const takesWords = list !== 'lab';
  let typed = '';
  QVActionSheet.show({
    callBackAction: () =>
      takesWords && typed && askFirst({ title: t('addTyped', typed) }, () => onPick({ title: typed })),
    customView: (
      <QVAutoCompleteActionSheet
        {...recordLists[list].search}
        {...look}
        popUpTitle={title}
        takesWords={takesWords}
        onType={(words) => {
          typed = words;
        }}
        wayAround={list === 'lab' ? t('labNotListed') : undefined}
        isOfMan={list === 'disease' && person?.gender === 'male'}
        onAddData={(record) => {
          typed = '';
          onPick(record);
        }}
      />
    ),
  });
}
