/*
 * Shows a person's questions to a signed-in member, and an offer to sign in to anyone else.
 * Control narrows step by step: membership, then whose id applies, then the request for that
 * person's record, and last either the rows or an invitation to ask. The chosen tab is the only
 * state held directly here, and changing it replaces the part that loads.
 */
import { useState } from 'react';
import { FlatList, ScrollView, View } from 'react-native';

import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { getPhrData } from '#/core/endpoints/health';
import { navigate, navigationReset } from '#/core/navigation';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isOwnPerson } from '#/phr/shared/relations';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { PersonsAwaited } from '#/phr/shared/views/PersonsAwaited';
import { PersonTabs } from '#/phr/shared/views/PersonTabs';
import { useReply } from '#/ui/hooks/useReply';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { ReplyView } from '#/ui/status/ReplyView';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { OPEN_FORM_MS } from '../shared/asking';
import { QVQuestionRow } from './QVQuestionRow';

/**
 * The rows depend on these parts: answers decide the state, comments tell whether a doctor has
 * asked back, and tags and media go to the edit form. If the answers didn't arrive, an answered
 * question would be drawn as waiting, without any error.
 */
const EXPAND =
  'activeQuestions,activeQuestions.answers,activeQuestions.questionTags,activeQuestions.media,activeQuestions.questionComments';

type Params = {
  /** The member's own person when absent. */
  phrId?: number | string;
  phr?: PhrPerson;
  /** Only that person's, as on the person's own page. */
  filterPhr?: boolean;
};

/** The free questions that were asked for each person of the health record. */
export function QVQuestionsInbox(props: ScreenProps<Params>) {
  // Inbox is a component of its own so that its hooks run only for a member. Signing in changes
  // the selected value and swaps the offer for the list.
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
  const [chosenId, setChosenId] = useState<PhrId>();
  // A pressed tab wins over the id the screen was opened with, and that one over the member's own
  // person. Opened with 4 by a member whose person is 3, the inbox shows 4 until a tab is pressed.
  const id = chosenId || phrId || own?.phr_id;
  if (!id) return <PersonsAwaited />;
  // The key makes React build Questions anew for each id, so the reply for one person isn't
  // carried over to another's tab.
  return (
    <>
      {!filterPhr && (
        <View style={styles.persons}>
          <PersonTabs selected={id} onSelect={setChosenId} />
        </View>
      )}
      <Questions key={id} id={id} />
    </>
  );
}

function Questions({ id }: { id: PhrId }) {
  const reply = useReply(() => getPhrData({ id, expand: EXPAND }));
  return <ReplyView reply={reply}>{(person) => <QuestionsOf person={person} />}</ReplyView>;
}

function QuestionsOf({ person }: { person: PhrPerson }) {
  // A missing list counts as an empty one. A failed request doesn't get this far, since ReplyView
  // offers a retry instead.
  if (!person.activeQuestions?.length) {
    return (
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
    );
  }
  return (
    <FlatList
      data={person.activeQuestions}
      keyExtractor={(question) => String(question.question_id)}
      renderItem={({ item }) => (
        <QVQuestionRow item={item} phrInfo={person} openConfrenceTypes={showConsultationMediums} />
      )}
      style={styles.list}
      contentContainerStyle={styles.rows}
    />
  );
}

/**
 * The pregnancy edition opens the form directly from here. Otherwise the tab of the latest
 * questions is rebuilt with two screens, where index 1 is the form, so going back from it leads to
 * the questions.
 */
function askFirstQuestion(person: PhrPerson): void {
  // The member's own page opens unasked: who asks there may do so for a child.
  const phr_id = isOwnPerson(person) ? undefined : person.phr_id;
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

/**
 * In nothing, flexGrow centres the notice when there is room to spare and still lets it scroll on
 * a short screen, where a fixed height would cut it off.
 */
const styles = createStyles({
  persons: { backgroundColor: 'white' },
  list: { backgroundColor: '$backGroundColor' },
  rows: { gap: 12, padding: 16, paddingBottom: 40 },
  middle: { flex: 1, justifyContent: 'center' },
  nothing: { flexGrow: 1, justifyContent: 'center' },
});
