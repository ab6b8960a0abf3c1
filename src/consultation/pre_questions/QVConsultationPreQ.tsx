import { useEffect, useEffectEvent } from 'react';

import { trackStep } from '#/consultation/patient/trackStep';
import { Next } from '#/consultation/shared/Next';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { preQuestionsOf } from './missingAnswers';
import { PatientQuestions } from './PatientQuestions';

/** What is asked about the patient on the way to a doctor. */
export function QVConsultationPreQ({ navigation, route }: ScreenProps<ConsultationRequest | undefined>) {
  const stored = useAppSelector((state) => state.consultation);
  const request = stored ?? route.params ?? {};

  const announce = useEffectEvent(() => trackStep('Predefined Questions Presented', request));
  useEffect(() => announce(), []);

  return (
    <PatientQuestions
      navigation={navigation}
      phrId={(route.params?.patient ?? request.patient)?.phrId}
      questionsOf={(person) => preQuestionsOf(person, request)}
      onEnd={() => Next({ ...request, reached: 'answered' })}
    />
  );
}
