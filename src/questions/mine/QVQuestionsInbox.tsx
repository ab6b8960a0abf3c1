import { useState } from 'react';
import { FlatList, ScrollView, View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { getPhrData, getPhrList } from '#/core/endpoints/health';
import { navigate, navigationReset } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { PersonTabs } from '#/phr/shared/PersonTabs';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { useReply } from '#/ui/hooks/useReply';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { Waiting } from '#/ui/status/Waiting';
import { OPEN_FORM_MS } from '../shared/asking';
import { QVQuestionRow } from './QVQuestionRow';

const EXPAND = 'activeQuestions,activeQuestions.answers,activeQuestions.questionTags,activeQuestions.media';

const ANSWERS = 'activeQuestions,activeQuestions.answers';

function lastAnswered(persons: PhrPerson[] = []): PhrId | undefined {
  const answers = persons.flatMap(({ phr_id, activeQuestions = [] }) =>
    activeQuestions.flatMap((question) =>
      (question.answers ?? []).map(({ answer_id }) => ({ phr_id, answer_id })),
    ),
  );
  return answers.sort((one, other) => other.answer_id - one.answer_id)[0]?.phr_id;
}

type Params = {
  /** The member's own person when absent. */
  phrId?: number | string;
  phr?: PhrPerson;
  /** Only that person's, as on the person's own page. */
  filterPhr?: boolean;
};

/** The free questions that were asked for each person of the health record. */
export function QVQuestionsInbox({ route }: ScreenProps<Params>) {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const own = useOwnPerson();
  const [chosenId, setChosenId] = useState<PhrId>();
  // Without somebody in mind it opens on whoever has got the latest answer.
  const wanted = chosenId || route.params?.phrId;
  const { isLoading } = useReply<PhrPerson[]>(
    async () => (wanted || !own ? { code: 200, data: [] } : getPhrList({ 'per-page': 50, expand: ANSWERS })),
    String(Boolean(own)),
    { isAskedByHand: true, onData: (persons) => setChosenId((last) => last ?? lastAnswered(persons)) },
  );
  const id = wanted || own?.phr_id;

  if (!isMember) {
    return (
      <View style={styles.middle}>
        <SignInOffer />
      </View>
    );
  }
  if (!wanted && isLoading) return <Waiting />;
  if (!id) return <PersonsAwaited />;
  return (
    <>
      {!route.params?.filterPhr && (
        <View style={styles.persons}>
          <PersonTabs selected={id} onSelect={setChosenId} />
        </View>
      )}
      <QuestionsOf id={id} />
    </>
  );
}

function QuestionsOf({ id }: { id: PhrId }) {
  const reply = useReply(() => getPhrData({ 'per-page': 50, id, expand: EXPAND }), id);
  return (
    <ReplyView reply={reply}>
      {(person) =>
        person.activeQuestions?.length ? (
          <FlatList
            data={person.activeQuestions}
            keyExtractor={(question) => String(question.question_id)}
            renderItem={({ item }) => (
              <QVQuestionRow item={item} phrInfo={person} openConfrenceTypes={showConsultationMediums} />
            )}
            style={styles.list}
            contentContainerStyle={styles.rows}
          />
        ) : (
          <ScrollView contentContainerStyle={styles.nothing}>
            <QVNoResult
              source="ic_no_data"
              smallStyle
              title={t('inboxQuestionEmpty')}
              subTitle={t('inboxQuestionEmpty2')}
              action1Label={t('myQuestionsEmptyBtn')}
              onPressAction1={() => askFirstQuestion(person)}
            />
          </ScrollView>
        )
      }
    </ReplyView>
  );
}

function askFirstQuestion({ phr_id }: PhrPerson): void {
  if (isPregnancyApp()) {
    navigate('QVAskFreeQuestion', { phr_id });
    return;
  }
  setTimeout(() => {
    navigationReset('LatestQuestionsTab', {
      index: 1,
      routes: [{ name: 'QVLatestQuestions' }, { name: 'QVAskFreeQuestion', params: { phr_id } }],
    });
  }, OPEN_FORM_MS);
}

const styles = createStyles({
  persons: { backgroundColor: 'white' },
  list: { backgroundColor: '$backGroundColor' },
  rows: { gap: 12, padding: 16, paddingBottom: 40 },
  middle: { flex: 1, justifyContent: 'center' },
  nothing: { flexGrow: 1, justifyContent: 'center' },
});
