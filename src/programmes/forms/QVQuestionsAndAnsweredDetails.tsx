import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { setAnswers } from '#/core/endpoints';
import { pushScreen } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { askFirst } from '#/ui/overlays/askFirst';
import { useBackButton } from '#/ui/overlays/backButton';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { createQuestion } from '../enrolment/programmeQuestions';
import { CardLines, LinkCard } from '../parts/LinkCard';
import { openDashboard } from '../parts/membership';
import { useBlueBar } from '../parts/useBlueBar';
import { type EditedAnswer, stored } from '../shared/storedAnswers';
import { answersToSave, answerText, editListOf, standing } from './answers';
import type { GroupedAnswer } from './groupAnswers';
import { HeadingRow } from './HeadingRow';

/** This screen, the list of forms and the dashboard under them. */
const SCREENS_TO_CLOSE = 3;

type Params = { newData?: GroupedAnswer[]; editable?: boolean; title?: string; phr_id?: PhrId };

/** The answers of one filled questionnaire. Those of the latest can be changed one by one, and saved together. */
export function QVQuestionsAndAnsweredDetails({ navigation, route }: ScreenProps<Params>) {
  const { newData, editable, title, phr_id } = route.params ?? {};
  const grouped = newData ?? [];
  const [edits, setEdits] = useState<EditedAnswer[]>([]);

  useEffect(() => stored.set('answerPreDefinedQuestionAnswersUpdate', editListOf(newData ?? [])), [newData]);
  const dataUpdated = async () => setEdits((await stored.get('answerPreDefinedQuestionAnswersUpdate')) ?? []);

  const [save, isSaving] = useAction(async (phrId: PhrId) => {
    const response = await setAnswers({ phrId, answersQuestions: answersToSave(grouped, edits) });
    if (response.code !== 200) return showAllResponseMessage(response);
    stored.remove('answerPreDefinedQuestionAnswersUpdate');
    trackEvent('CDM Questions Updated', { Platform: device.os });
    if (!navigation.isFocused()) return;
    navigation.pop(SCREENS_TO_CLOSE);
    openDashboard(phrId);
  });

  // A changed answer looks as if it were saved.
  const leave = () => {
    if (edits.some(({ updated }) => updated) && !isSaving)
      askFirst({ title: t('confirmBackMsg') }, navigation.goBack);
    else navigation.goBack();
  };
  useBackButton(true, leave);
  useBlueBar(navigation, title, leave);
  usePersonTitle(navigation, title ?? '', phr_id);

  const change = (question: GroupedAnswer) => {
    if (!isSaving) pushScreen('QVAnsweredUpdate', { question, phr_id, dataUpdated });
  };

  return (
    <View style={styles.screen}>
      {editable && phr_id ? (
        <View style={styles.saveRow}>
          <HeadingRow
            title={t('editPrevAnswers')}
            button={{ label: t('saveUpdatedData'), loading: isSaving, onPress: () => save(phr_id) }}
          />
        </View>
      ) : null}
      {/* A keyboard can scroll only what it can reach. */}
      <ScrollView tabIndex={editable ? undefined : 0} contentContainerStyle={styles.content}>
        {standing(grouped, edits).map((one) => {
          const id = one.tw_patient_category_question_id;
          const edit = edits.find(({ question_id, updated }) => updated && question_id === id);
          return <AnswerCard key={id} one={one} edit={edit} onChange={editable ? change : undefined} />;
        })}
      </ScrollView>
    </View>
  );
}

type CardProps = { one: GroupedAnswer; edit?: EditedAnswer; onChange?: (one: GroupedAnswer) => void };

function AnswerCard({ one, edit, onChange }: CardProps) {
  const question = one.twPatientCategoryQuestion;
  if (!question || one.answer.length === 0) return null;
  const onPress =
    onChange && createQuestion(question) && (() => onChange({ ...one, answer: edit?.answers ?? one.answer }));
  return (
    <LinkCard onPress={onPress} style={edit && styles.edited}>
      <CardLines title={question.question ?? ''}>
        <View style={styles.answer}>
          <QVImage
            source={edit ? 'ic_radio_check_blue' : 'ic_checkActiveRadius'}
            tintColor={themeValue(edit ? '$blue6' : '$gray4')}
            style={styles.tick}
          />
          <Text style={[styles.answerText, edit && styles.editedText]}>
            {inReadingOrder(answerText(edit?.answers ?? one.answer, question)) || t('notAnswered')}
          </Text>
        </View>
      </CardLines>
    </LinkCard>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backgroundBlue' },
  saveRow: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: 'white' },
  content: { gap: 12, padding: 16, paddingBottom: 40 },
  edited: { borderColor: '$blue6' },
  answer: { flexDirection: 'row', gap: 8, marginTop: 4 },
  tick: { width: 18, height: 18, marginTop: 3 },
  answerText: { flex: 1, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
  editedText: { color: '$blue6' },
});
