import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { paysForQuestions } from './asking';

export const usePaysForQuestions = () => useAppSelector((state) => paysForQuestions(state.loggedUser));

/** Whoever needs a plan for an answer learns it before they sign up or write. */
export function PlanNote() {
  return usePaysForQuestions() && <Text style={styles.note}>{t('questionNeedsPlan')}</Text>;
}

const styles = createStyles({
  note: {
    marginBottom: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$blue5',
    fontSize: '$12n',
    lineHeight: 22,
  },
});
