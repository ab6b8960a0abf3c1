import { View } from 'react-native';

import type { FreeQuestion } from '#/core/records/questions';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVContentQuestion } from '#/home/shared/QVContentQuestion';
import { QuestionCell } from './QuestionCell';
import { QVAskFreeQuestionBannerPregnancy } from './QVAskFreeQuestionBannerPregnancy';

const ROW_BEFORE_PROMPT = 5;

type Props = {
  item: FreeQuestion;
  /** A list that gives none has no prompt among its rows. */
  index?: number;
  showTags?: boolean;
  /** The reader is asking a question already. */
  isFromAskFlow?: boolean;
};

/** A row of a list of questions, with its margins. */
export function QVNewDashboardQuestionCell({ item, index, showTags = false, isFromAskFlow = false }: Props) {
  const Prompt = isPregnancyApp() ? QVAskFreeQuestionBannerPregnancy : QVContentQuestion;
  return (
    <View style={styles.row}>
      <QuestionCell item={item} askedBy={`${t('question_from')}: `} longSpecialty={20} showTags={showTags} />
      {index === ROW_BEFORE_PROMPT && !isFromAskFlow && <Prompt />}
    </View>
  );
}

const styles = createStyles({
  row: { gap: 12, paddingHorizontal: 16, paddingTop: 12 },
});
