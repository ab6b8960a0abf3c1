import type { StyleProp, ViewStyle } from 'react-native';

import type { FreeQuestion } from '#/core/records/questions';
import { t } from '#/core/text/translate';
import { QuestionCell } from './QuestionCell';

type Props = {
  item: FreeQuestion;
  showMemberInfo?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A question like the one being read. Nothing for one without an answer. */
export function QVSimilarQuestionCell({ showMemberInfo, ...props }: Props) {
  if (!props.item.question_id || !props.item.answer) return null;
  const askedBy = showMemberInfo ? `${t('question_from')} ` : undefined;
  return <QuestionCell {...props} askedBy={askedBy} longSpecialty={25} showTags />;
}
