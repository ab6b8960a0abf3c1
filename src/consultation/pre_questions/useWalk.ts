import { useState } from 'react';

import { Next } from '#/consultation/shared/Next';
import { goBack } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { changePerson, type PersonChange } from '#/phr/shared/changePerson';
import { type Reading, useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import {
  type HistoryKind,
  historyKinds,
  type PatientQuestion,
  preQuestionsOf,
  readPatient,
} from './missingAnswers';
import type { SubmitData } from './stepContract';

type Place = {
  /** Made once, from the record as it was first read. Only the checklist replaces them. */
  questions: PatientQuestion[];
  index: number;
  /** The step may have been answered before: started from an older record, it would undo that answer. */
  isRevisit?: boolean;
};

/** The way through the questions that a patient's record leaves open. Each answer is saved as it is given. */
export function useWalk(request: ConsultationRequest, phrId: number | undefined, navigation: Navigation) {
  const [place, setPlace] = useState<Place>();
  const question = place?.questions[place.index];

  const moveToPreview = async () => {
    // A rebuilt flow has this screen under the preview, and an answer may come after the member has left.
    if (!navigation.isFocused()) return;
    await Next({ ...request, reached: 'answered' });
  };

  const record = useReply(() => readPatient(phrId), phrId, {
    fillsForm: true,
    onFailure: showAllResponseMessage,
    onData(person) {
      if (place) return;
      const questions = preQuestionsOf(person, request);
      setPlace({ questions, index: 0 });
      if (questions.length === 0) moveToPreview();
    },
  });

  const goOn = async (running?: Promise<unknown>) => {
    if (place && place.index + 1 < place.questions.length) {
      const next = { questions: place.questions, index: place.index + 1 };
      // Unless the member has gone back while the answer was on its way.
      return setPlace((now) => (now?.index === place.index ? next : now));
    }
    // The preview reads the record by itself, and should find it whole.
    await running;
    await moveToPreview();
  };

  const save = async (answer: PersonChange): Promise<boolean> => {
    const response = await changePerson(phrId, answer);
    if (response.code !== 200) showAllResponseMessage(response);
    else setPlace((now) => (now?.index === place?.index && now ? { ...now, isRevisit: false } : now));
    // The record may have spoken against the answer, and then the step shows why.
    record.reload();
    return response.code === 200;
  };

  const updateInfo: SubmitData<PersonChange> = async (answer, done) => {
    const isSaved = await save(answer);
    if (isSaved) await goOn(done?.());
    return isSaved;
  };

  const updateQuestions = async (kinds: HistoryKind[]) => {
    const questions = historyKinds.filter((kind) => kinds.includes(kind));
    if (questions.length === 0) await moveToPreview();
    else setPlace({ questions, index: 0 });
  };

  const backAction = () =>
    place?.index ? setPlace({ ...place, index: place.index - 1, isRevisit: true }) : goBack();

  useReturn(navigation, () => {
    // The phone step opens the list of countries above itself, and reads nothing that could have changed.
    if (!place || question === 'phone') return;
    if (!question) return goBack();
    setPlace({ ...place, isRevisit: true });
    record.reload();
  });

  const isWithheld = place?.isRevisit && (record.isLoading || record.failure);
  const patient: Reading<PhrPerson> = isWithheld
    ? { ...record, data: undefined }
    : { ...record, failure: record.data ? undefined : record.failure };

  return { patient, question, save, goOn, updateInfo, updateQuestions, backAction };
}
