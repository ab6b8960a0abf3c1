import { useEffect, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { createStyles, themeValue } from '#/core/theme/styles';
import { readPerson } from '#/phr/shared/changePerson';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { Whose } from '#/phr/shared/views/Whose';
import { device } from '#/platform/device';
import { DarkStatusBar } from '#/ui/frame/DarkStatusBar';
import { useAction } from '#/ui/hooks/useAction';
import { useBackButton } from '#/ui/overlays/backButton';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import type { PreQuestion } from '../shared/preQuestions';
import { QuestionSteps } from '../shared/QuestionSteps';
import type { Answered } from '../shared/stepContract';
import { createRecorder, readPatient } from './phrAnswers';
import { askedLists, leadingQuestions, medicalQuestions, newPersonQuestion } from './phrQuestions';
import { useStepHeader } from './useStepHeader';

type Params = {
  /** Who is chosen at first. The member when absent. */
  phr_id?: number;
  /** Hears who was chosen, as soon as that is known. */
  onPatient?: (phr_id: number) => void;
  /** After the last answer. The screen stays, and shows itself busy until this has settled. */
  callback: (phr_id: number) => Promise<void> | void;
};

/** What follows the choice of the patient: the question for a new person, or those about one who is known. */
type Sequel = { questions: PreQuestion[]; patient?: PhrPerson };

/** Asks who the patient is, and completes that person's health record answer by answer. */
export function QVPHRQuestions({ navigation, route }: ScreenProps<Params>) {
  const member = useAppSelector((state) => state.loggedUser);
  const [skipInfo] = useState(Boolean(member?.first_name && member.last_name && member.email));
  const [recorder] = useState(createRecorder);
  const [sequel, setSequel] = useState<Sequel>({ questions: [] });
  const [index, setIndex] = useState(0);

  const leading = leadingQuestions(member, skipInfo);
  const questions = [...leading, ...sequel.questions];
  const sequelStart = leading.length;
  const { patient } = sequel;

  useEffect(
    () => void trackEvent('Free Question Predefined Questions Presented', { Platform: device.os }),
    [],
  );

  const trackAnswer = (place: number) =>
    trackEvent('Free Question Predefined Questions Started', {
      Platfrom: device.os,
      'Question Index': place,
      Status: 'Not Completed',
    });

  const startSequel = (next: Sequel) => {
    trackAnswer(sequelStart - 1);
    setSequel(next);
    setIndex(sequelStart);
  };

  const askAbout = async (phrId?: number) => {
    const person = await readPatient(phrId);
    if (person?.phr_id) route.params.onPatient?.(person.phr_id);
    if (person) startSequel({ patient: person, questions: medicalQuestions(person) });
  };

  const askForNewPerson = async () => {
    const response = await readMember();
    const relations = response.code === 200 && response.data?.phrRelationTypes;
    if (Array.isArray(relations)) startSequel({ questions: [newPersonQuestion(relations)] });
    else showAllResponseMessage(response);
  };

  /** The steps about lists start as the record stands now. */
  const startAfresh = async () => {
    const { code, data: person } = await readPerson(patient?.phr_id);
    if (code !== 200 || !person) return;
    const fresh = medicalQuestions(person);
    const asRecorded = (one: PreQuestion) =>
      fresh.find(({ predefined_question: name }) => name === one.predefined_question) ?? one;
    setSequel((last) => ({ patient: person, questions: last.questions.map(asRecorded) }));
  };

  const [answer, isSaving] = useAction(async (answered: Answered, question: PreQuestion) => {
    if (answered.type === 'selectPatient') {
      return answered.answer.phr_id ? askAbout(answered.answer.phr_id) : askForNewPerson();
    }
    if (answered.type === 'definePatient') {
      const person = await recorder.addPerson(answered.answer);
      return person && askAbout(person.phr_id);
    }
    const code = patient ? await recorder.save(answered, question, patient) : 200;
    // Another phone has deleted them. The question can be about somebody else.
    if (code === 404) return setIndex(sequelStart - 1);
    if (code !== 200) return answered.type in askedLists && startAfresh();
    trackAnswer(index);
    if (index + 1 < questions.length) setIndex(index + 1);
    else if (patient?.phr_id) return route.params.callback(patient.phr_id);
  });

  const onBack = () => {
    Keyboard.dismiss();
    if (index === 0) navigation.goBack();
    else if (!isSaving) {
      setIndex(index - 1);
      // What was ticked there is on record now.
      if (String(questions[index - 1]?.type) in askedLists) startAfresh();
    }
  };
  useBackButton(true, onBack);
  useStepHeader(navigation, {
    count: questions.length,
    index,
    background: themeValue('$backGroundColor'),
    onBack,
  });

  if (!member?.phrs) return <PersonsAwaited />;
  return (
    <View style={styles.screen}>
      <DarkStatusBar />
      {patient && index >= sequelStart && <Whose patient={patient} />}
      <QuestionSteps
        phrId={patient?.phr_id ?? route.params.phr_id}
        questions={questions}
        index={index}
        loading={isSaving}
        onAnswer={answer}
      />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backGroundColor' },
});
