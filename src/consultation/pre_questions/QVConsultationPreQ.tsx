import { type ReactElement, useEffect, useEffectEvent } from 'react';

import { trackStep } from '#/consultation/patient/trackStep';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { Whose } from '#/phr/shared/views/Whose';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { ReplyView } from '#/ui/status/ReplyView';
import type { PatientQuestion } from './missingAnswers';
import { QVConsultationGenericInfo } from './QVConsultationGenericInfo';
import { QVConsultationHealthCheckList } from './QVConsultationHealthCheckList';
import { QVConsultationPhone } from './QVConsultationPhone';
import { QVConsultationPregnancy } from './QVConsultationPregnancy';
import { QVConsultationAllergies, QVConsultationDiseases, QVConsultationMedications } from './termSteps';
import { useWalk } from './useWalk';

/** Asks, one step at a time, what the doctor needs and the patient's record lacks. */
export function QVConsultationPreQ({ navigation, route }: ScreenProps<ConsultationRequest | undefined>) {
  const member = useAppSelector((state) => state.loggedUser);
  const stored = useAppSelector((state) => state.consultation);
  const request = stored ?? route.params ?? {};
  const phrId = (route.params?.patient ?? request.patient)?.phrId;
  const walk = useWalk(request, phrId, navigation);

  const announce = useEffectEvent(() => trackStep('Predefined Questions Presented', request));
  useEffect(() => announce(), []);

  const steps = (person: PhrPerson): Record<PatientQuestion, ReactElement> => ({
    vitals: <QVConsultationGenericInfo userData={person} submitData={walk.updateInfo} />,
    pregnancy: <QVConsultationPregnancy user={person} submitData={walk.updateInfo} />,
    phone: (
      <QVConsultationPhone
        loggedUser={member}
        phrId={phrId}
        phrInfo={{ name: person.name ?? '' }}
        setSelectedPhone={() => walk.goOn()}
      />
    ),
    checklist: (
      <QVConsultationHealthCheckList
        userData={person}
        save={walk.save}
        updateQuestions={walk.updateQuestions}
      />
    ),
    disease: <QVConsultationDiseases userData={person} submitData={walk.updateInfo} />,
    drug: <QVConsultationMedications userData={person} submitData={walk.updateInfo} />,
    allergy: <QVConsultationAllergies userData={person} submitData={walk.updateInfo} />,
  });

  return (
    <QVConsultationTemplate backAction={walk.backAction}>
      <ReplyView reply={walk.patient}>
        {(person) =>
          walk.question && (
            <>
              <Whose patient={person} style={styles.whose} />
              {steps(person)[walk.question]}
            </>
          )
        }
      </ReplyView>
    </QVConsultationTemplate>
  );
}

const styles = createStyles({ whose: { paddingTop: 16 } });
