/*
 * Shows the answers of one filled form as cards, either for reading or, with editable and a
 * phr_id, for changing. LatestForm first widens the form with the questions its options could
 * bring. A press on a card opens QVAnsweredUpdate, which leaves its edits in the shared draft, and
 * the cards are drawn from form and draft together. Saving sends everything in one request and
 * then leads to the dashboard.
 */
import { ScrollView, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { setAnswers } from '#/core/endpoints';
import { pushScreen } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { EntryAnswer } from '#/core/records/programmes';
import type { Navigation, ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { device } from '#/platform/device';
import { useAction } from '#/ui/hooks/useAction';
import { useFormDraft } from '#/ui/hooks/useDraft';
import { useReply } from '#/ui/hooks/useReply';
import { QVImage } from '#/ui/icons/QVImage';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { createQuestion, readQuestions } from '../enrolment/programmeQuestions';
import { CardLines, LinkCard } from '../parts/LinkCard';
import { openDashboard } from '../parts/membership';
import { useBlueBar } from '../parts/useBlueBar';
import { answersToSave, answerText, editOf, standing, withBrought } from './answers';
import type { GroupedAnswer } from './groupAnswers';
import { HeadingRow } from './HeadingRow';

/** This screen, the list of forms and the dashboard under them. */
const SCREENS_TO_CLOSE = 3;

type Params = { newData?: GroupedAnswer[]; editable?: boolean; title?: string; phr_id?: PhrId };

/** The answers of one filled questionnaire. Those of the latest can be changed one by one, and saved together. */
export function QVQuestionsAndAnsweredDetails({ navigation, route }: ScreenProps<Params>) {
  // Without parameters the screen is an empty list for reading.
  const { newData = [], editable, title, phr_id } = route.params ?? {};
  useBlueBar(navigation, title);
  usePersonTitle(navigation, title ?? '', phr_id);
  return (
    <View style={styles.screen}>
      {editable && phr_id ? (
        <LatestForm navigation={navigation} answered={newData} phrId={phr_id} />
      ) : (
        <Answers form={newData} />
      )}
    </View>
  );
}

type FormProps = { navigation: Navigation; answered: GroupedAnswer[]; phrId: PhrId };

function LatestForm({ navigation, answered, phrId }: FormProps) {
  // The same draft name and person as in QVAnsweredUpdate, which is how an answer given there
  // arrives here as an edit.
  const { draft, drop } = useFormDraft('programmeAnswers', phrId, { edits: [] as EntryAnswer[] });
  const programme = useReply(readQuestions, '', { isPublic: true });
  // While the programme has no data, the empty object brings nothing and the form stays as it was
  // filled.
  const form = withBrought(answered, programme.data ?? {});

  const [save, isSaving] = useAction(async () => {
    // Built from the widened form and not from answered, so that answers to newly brought
    // questions are sent too.
    const response = await setAnswers({ phrId, answersQuestions: answersToSave(form, draft.edits) });
    // Returns before drop, so the edits survive a refused save and can be sent again.
    if (response.code !== 200) return showAllResponseMessage(response);
    drop();
    trackEvent('CDM Questions Updated', { Platform: device.os });
    // The user may have moved to another screen while the request ran, and popping would then
    // close the wrong screens.
    if (!navigation.isFocused()) return;
    // Popped first, so that the old dashboard does not stay underneath the one opened next.
    navigation.pop(SCREENS_TO_CLOSE);
    openDashboard(phrId);
  });
  const change = (question: GroupedAnswer) => {
    // No card opens during a save, since an edit made then would not be in the request and would
    // go with the dropped draft.
    if (!isSaving) pushScreen('QVAnsweredUpdate', { question, form, phr_id: phrId });
  };

  return (
    <>
      <View style={styles.saveRow}>
        <HeadingRow
          title={t('editPrevAnswers')}
          button={{ label: t('saveUpdatedData'), loading: isSaving, onPress: save }}
        />
      </View>
      <Answers form={form} edits={draft.edits} onChange={change} />
    </>
  );
}

/**
 * Without onChange the cards cannot be pressed, and without edits they show the form as it was
 * filled.
 */
type AnswersProps = {
  form: GroupedAnswer[];
  edits?: EntryAnswer[];
  onChange?: (one: GroupedAnswer) => void;
};

function Answers({ form, edits = [], onChange }: AnswersProps) {
  // The edits decide through standing which cards appear: choosing another option hides the
  // questions that the former one brought.
  return (
    // A keyboard can scroll only what it can reach.
    <ScrollView tabIndex={onChange ? undefined : 0} contentContainerStyle={styles.content}>
      {standing(form, edits).map((one) => (
        <AnswerCard
          key={one.tw_patient_category_question_id}
          one={one}
          edit={editOf(edits, one)}
          onChange={onChange}
        />
      ))}
    </ScrollView>
  );
}

type CardProps = Pick<AnswersProps, 'onChange'> & { one: GroupedAnswer; edit?: EntryAnswer };

function AnswerCard({ one, edit, onChange }: CardProps) {
  const question = one.twPatientCategoryQuestion;
  if (!question) return null;
  // Stays without a handler if the list is for reading or if createQuestion can make no step of
  // the question.
  const onPress = onChange && createQuestion(question) && (() => onChange(one));
  // An unanswered question is worth a card only where it can be answered.
  if (one.answer.length === 0 && !onPress) return null;
  // An edit takes the place of the stored answer and turns the card blue; a text that comes out
  // empty is replaced by notAnswered.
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
