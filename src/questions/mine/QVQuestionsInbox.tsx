import { useState } from 'react';
import { FlatList, ScrollView, View } from 'react-native';

import { repeatedQuestion } from '#/consultation/shared/consultationRecord';
import { askDoctorAbout } from '#/consultation/shared/showConsultationMediums';
import { getPhrData } from '#/core/endpoints/health';
import { navigate, navigationReset } from '#/core/navigation';
import { filesOfPictures } from '#/core/records/attachments';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isPregnancyApp } from '#/core/settings/edition';
import { orLastReading } from '#/core/store/lastReadings';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { PersonsAwaited } from '#/phr/shared/PersonsAwaited';
import { PersonTabs } from '#/phr/shared/PersonTabs';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { useReply } from '#/ui/hooks/useReply';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { asPicture } from '../ask/Pictures';
import { OPEN_FORM_MS } from '../shared/asking';
import { QVQuestionRow } from './QVQuestionRow';
import { UnsentQuestion } from './UnsentQuestion';

const EXPAND =
  'activeQuestions,activeQuestions.answers,activeQuestions.questionTags,activeQuestions.media,activeQuestions.questionComments';

/** The servers tell questions only with the person's own record. */
async function readPersons(ids: PhrId[]): Promise<ApiResponse<PhrPerson[]>> {
  const replies = await Promise.all(ids.map((id) => getPhrData({ id, expand: EXPAND })));
  // Who was deleted on another phone is missing, and the others are there.
  const records = replies.filter(({ code }) => code !== 404);
  const failure = records.find(({ code }) => code !== 200);
  return failure ? asFailure(failure) : { code: 200, data: records.map(({ data }) => data ?? {}) };
}

/** Who has just asked for a daughter would take their question for lost on another one's empty page. */
function lastInNews(persons: PhrPerson[]): PhrId | undefined {
  const news = persons.flatMap(({ phr_id, activeQuestions = [] }) =>
    activeQuestions
      .flatMap((question) => [question, ...(question.answers ?? [])])
      .map(({ date_added }) => ({ phr_id, at: localMoment(date_added).valueOf() || 0 })),
  );
  return news.sort((one, other) => other.at - one.at)[0]?.phr_id;
}

type Params = {
  /** The member's own person when absent. */
  phrId?: number | string;
  phr?: PhrPerson;
  /** Only that person's, as on the person's own page. */
  filterPhr?: boolean;
};

/** The free questions that were asked for each person of the health record. */
export function QVQuestionsInbox(props: ScreenProps<Params>) {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  if (isMember) return <Inbox {...props} />;
  return (
    <View style={styles.middle}>
      <SignInOffer />
    </View>
  );
}

function Inbox({ route }: ScreenProps<Params>) {
  const { phrId, filterPhr } = route.params ?? {};
  const own = useOwnPerson();
  const persons = useAppSelector((state) => state.loggedUser?.phrs) ?? [];
  const ids = persons.flatMap(({ phr_id }) => phr_id ?? []).filter((id) => !filterPhr || isSameId(id, phrId));
  const [chosenId, setChosenId] = useState<PhrId>();
  const wanted = chosenId || phrId;
  const read = () => orLastReading(`questions ${ids}`, () => readPersons(ids));
  const reply = useReply(read, ids.join(), {
    // Without somebody in mind it opens on whoever was asked about last, or has got the latest answer.
    onData: (records) => !wanted && setChosenId(lastInNews(records)),
  });
  return (
    <ReplyView reply={reply} empty={<PersonsAwaited />}>
      {(records) => {
        const personOf = (id?: PhrId) => records.find(({ phr_id }) => isSameId(phr_id, id));
        const meant = personOf(wanted);
        const person = meant ?? personOf(own?.phr_id);
        if (!person?.phr_id) return <PersonsAwaited />;
        return (
          <>
            {!filterPhr && (
              <>
                <View style={styles.persons}>
                  <PersonTabs selected={person.phr_id} onSelect={setChosenId} />
                </View>
                <UnsentQuestion persons={records} />
              </>
            )}
            <QuestionsOf key={person.phr_id} person={person} askedFor={meant?.phr_id} />
          </>
        );
      }}
    </ReplyView>
  );
}

type OwnerProps = {
  person: PhrPerson;
  /** Nobody, where nobody was chosen: a mother who writes of her child would ask for herself. */
  askedFor?: number;
};

function QuestionsOf({ person, askedFor }: OwnerProps) {
  if (!person.activeQuestions?.length) {
    return (
      <ScrollView contentContainerStyle={styles.nothing}>
        <QVNoResult
          source="ic_no_data"
          smallStyle
          title={t('inboxQuestionEmpty')}
          subTitle={t('inboxQuestionEmpty2')}
          action1Label={t('myQuestionsEmptyBtn')}
          onPressAction1={() => askFirstQuestion(askedFor)}
        />
      </ScrollView>
    );
  }
  return (
    <FlatList
      data={person.activeQuestions}
      keyExtractor={(question) => String(question.question_id)}
      renderItem={({ item }) => (
        <QVQuestionRow
          item={item}
          phrInfo={person}
          openConfrenceTypes={() =>
            askDoctorAbout(
              repeatedQuestion(item, item.body_normalized),
              filesOfPictures(item.media?.map(asPicture)),
            )
          }
        />
      )}
      style={styles.list}
      contentContainerStyle={styles.rows}
    />
  );
}

function askFirstQuestion(phr_id?: number): void {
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
