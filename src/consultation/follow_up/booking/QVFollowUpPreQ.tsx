import { bookedQuestionsOf } from '#/consultation/pre_questions/missingAnswers';
import { PatientQuestions } from '#/consultation/pre_questions/PatientQuestions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

/** Asks for a doctor who will come on a later day what the record lacks by now. The appointment stands without it. */
export function QVFollowUpPreQ({ navigation, route }: ScreenProps<{ phrId?: number }>) {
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
