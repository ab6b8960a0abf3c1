/*
 * Renders the one step that the walk currently points at, inside a template whose Back is the
 * walk's own. The patient record arrives through the walk's reply; ReplyView hands it on as
 * `person`, and without a current question nothing is drawn below it. Steps hold no link to each
 * other: they report through the walk's callbacks, and a change of `walk.question` is what brings
 * up the next one.
 */
import type { ReactElement, ReactNode } from 'react';

import type { PhrPerson } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { createStyles } from '#/core/theme/styles';
import { Whose } from '#/phr/shared/Whose';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepIntro } from '#/ui/frame/StepFrame';
import { ReplyView } from '#/ui/status/ReplyView';
import type { PatientQuestion } from './missingAnswers';
import { QVConsultationGenericInfo } from './QVConsultationGenericInfo';
import { QVConsultationHealthCheckList } from './QVConsultationHealthCheckList';
import { QVConsultationPhone } from './QVConsultationPhone';
import { QVConsultationPregnancy } from './QVConsultationPregnancy';
import { QVConsultationAllergies, QVConsultationDiseases, QVConsultationMedications } from './termSteps';
import { useWalk, type Walk } from './useWalk';

type Props = Walk & { navigation: Navigation; children?: ReactNode };

/** Asks, one step at a time, what a doctor needs and the patient's record lacks. The `children` stand above each step. */
export function PatientQuestions({ navigation, children, ...asked }: Props) {
  const member = useAppSelector((state) => state.loggedUser);
  const walk = useWalk(asked, navigation);

  // The disease, drug and allergy steps take the same three props, so they are built in one place
  // and cannot drift apart.
  const ofLists = (person: PhrPerson) => ({
    userData: person,
    submitData: walk.updateInfo,
    given: walk.given,
  });
  // The Record type demands an element for each PatientQuestion, so a new question without a step
  // fails to compile. Building them all is cheap, as only the picked one is mounted. The phone
  // step's number is dropped on purpose of its wrapper: the walk just goes on.
  const steps = (person: PhrPerson): Record<PatientQuestion, ReactElement> => ({
    vitals: <QVConsultationGenericInfo userData={person} submitData={walk.updateInfo} />,
    pregnancy: <QVConsultationPregnancy user={person} submitData={walk.updateInfo} />,
    phone: (
      <QVConsultationPhone
        loggedUser={member}
        phrId={asked.phrId}
        phrInfo={{ name: person.name ?? '', phone: person.phone }}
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
    disease: <QVConsultationDiseases {...ofLists(person)} />,
    drug: <QVConsultationMedications {...ofLists(person)} />,
    allergy: <QVConsultationAllergies {...ofLists(person)} />,
  });

  return (
    <QVConsultationTemplate backAction={walk.backAction}>
      <ReplyView reply={walk.patient}>
        {(person) =>
          walk.question && (
            <>
              <Whose patient={person} style={styles.whose} />
              <StepIntro value={children}>{steps(person)[walk.question]}</StepIntro>
            </>
          )
        }
      </ReplyView>
    </QVConsultationTemplate>
  );
}

const styles = createStyles({ whose: { paddingTop: 16 } });
