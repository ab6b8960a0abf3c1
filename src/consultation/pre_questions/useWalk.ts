import { useState } from 'react';

import { goBack } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { changePerson, type PersonChange } from '#/phr/shared/changePerson';
import { isWeightOld } from '#/phr/shared/measures';
import type { ListAnswers } from '#/phr/shared/recordLists';
import { noteAnswers } from '#/questionnaires/shared/answersGiven';
import { type HistoryKind, historyKinds } from '#/questionnaires/shared/commonEntries';
import { type Reading, useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type PatientQuestion, readForQuestions } from './missingAnswers';
import type { SubmitData } from './stepContract';

type Place = {
  /** Made once, from the record as it was first read. Only the checklist replaces them. */
  questions: PatientQuestion[];
  index: number;
  /** The step may have been answered before: started from an older record, it would undo that answer. */
  isRevisit?: boolean;
};

export type Walk = {
  phrId: number | undefined;
  questionsOf: (person: PhrPerson) => PatientQuestion[];
  /** Where its end leads. */
  onEnd: () => unknown;
};

/** The way through the questions that a patient's record leaves open. Each answer is saved as it is given. */
export function useWalk({ phrId, questionsOf, onEnd }: Walk, navigation: Navigation) {
  const [place, setPlace] = useState<Place>();
  const [given, setGiven] = useState<ListAnswers>({});
  const question = place?.questions[place.index];

  const end = async () => {
    // A rebuilt flow has this screen under the preview, and an answer may come after the member has left.
    if (navigation.isFocused()) await onEnd();
  };

  const record = useReply(() => readForQuestions(phrId), phrId, {
    fillsForm: true,
    onFailure: showAllResponseMessage,
    onData(person) {
      if (place) return;
      const questions = questionsOf(person);
      setPlace({ questions, index: 0 });
      if (questions.length === 0) end();
    },
  });

  /** The weight from before a pregnancy that was told only now. */
  const asksWeight = (answer?: PersonChange): boolean =>
    question === 'pregnancy' &&
    !place?.questions.includes('vitals') &&
    isWeightOld({ ...record.data, having_pregnancy: answer?.having_pregnancy, phrPregnancy: null });

  const goOn = async (running?: Promise<unknown>, answer?: PersonChange) => {
    if (place && asksWeight(answer)) {
      const questions = [...place.questions];
      questions.splice(place.index + 1, 0, 'vitals');
      return setPlace((now) =>
        now?.index === place.index ? { questions, index: place.index + 1, isRevisit: true } : now,
      );
    }
    if (place && place.index + 1 < place.questions.length) {
      const next = { questions: place.questions, index: place.index + 1 };
      // Unless the member has gone back while the answer was on its way.
      return setPlace((now) => (now?.index === place.index ? next : now));
    }
    // Whatever comes next reads the record by itself, and should find it whole.
    await running;
    await end();
  };

  const save = async (answer: PersonChange): Promise<boolean> => {
    const response = await changePerson(phrId, answer);
    if (response.code !== 200) showAllResponseMessage(response);
    else {
      noteAnswers(record.data ?? { phr_id: phrId }, answer);
      setGiven((last) => ({ ...last, ...answer.lists }));
      setPlace((now) => (now?.index === place?.index && now ? { ...now, isRevisit: false } : now));
    }
    // The record may have spoken against the answer, and then the step shows why.
    record.reload();
    return response.code === 200;
  };

  const updateInfo: SubmitData<PersonChange> = async (answer, done) => {
    const isSaved = await save(answer);
    if (isSaved) await goOn(done?.(), answer);
    return isSaved;
  };

  const updateQuestions = async (kinds: HistoryKind[]) => {
    const questions = historyKinds.filter((kind) => kinds.includes(kind));
    if (questions.length === 0) await end();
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

  return { patient, question, given, save, goOn, updateInfo, updateQuestions, backAction };
}
