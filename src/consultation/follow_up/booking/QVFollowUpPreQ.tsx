import { bookedQuestionsOf } from '#/consultation/pre_questions/missingAnswers';
import { PatientQuestions } from '#/consultation/pre_questions/PatientQuestions';
import { useEvent } from '#/core/events';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { closeScreen } from '#/ui/frame/closeScreen';
import { Text } from '#/ui/text/Text';

/** Asks for a doctor who will come on a later day what the record lacks by now. The appointment stands without it. */
export function QVFollowUpPreQ(props: ScreenProps<{ phrId?: number }>) {
  const { navigation, route } = props;
  // The doctor has been there, perhaps in vain, and what tells so waits for a free screen.
  useEvent('consultationClosed', () => closeScreen(props));
  return (
    <PatientQuestions
      navigation={navigation}
      phrId={route.params.phrId}
      questionsOf={bookedQuestionsOf}
      onEnd={navigation.goBack}
    >
      <Text style={styles.reason}>{t('bookedDoctorReads')}</Text>
    </PatientQuestions>
  );
}

const styles = createStyles({
  reason: { paddingTop: 16, color: '$gray2', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
