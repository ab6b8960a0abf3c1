import { t } from '#/core/text/translate';
import { QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { type Chip, chipOf } from './historyLists';
import type { HistoryKind } from './missingAnswers';

const pickers = {
  disease: { search: { type: 'term', term_type_id: 1 }, prompt: 'pre_question_diseases_placeholder' },
  drug: { search: { type: 'DrugsCommerical', isCdm: false }, prompt: 'pre_question_drugs_placeholder' },
  allergy: { search: { type: 'term', term_type_id: 14 }, prompt: 'pre_question_allergy_placeholder' },
} as const;

/** The sheet that finds one disease, drug or allergy by its name. */
export function TermPicker({ kind, onPick }: { kind: HistoryKind; onPick: (pick: Chip) => void }) {
  const { search, prompt } = pickers[kind];
  return (
    <QVAutoCompleteActionSheet
      {...search}
      popUpTitle={t(prompt)}
      placeholder={t(prompt)}
      rightButton={t('add')}
      leftButton={t('cancel')}
      onAddData={([pick]) => pick && onPick(chipOf(pick.id, pick.title))}
    />
  );
}
