import { useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { goBack, navigate } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { rememberMember } from '#/core/session/rememberMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { shuffleArray } from '#/core/utils/lists';
import { look } from '#/home/look';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { changePerson, type PersonChange } from '#/phr/shared/changePerson';
import type { NewRecord } from '#/phr/shared/recordLists';
import { isOwnPerson } from '#/phr/shared/relations';
import { Whose } from '#/phr/shared/Whose';
import { ListStep } from '#/questionnaires/shared/ListStep';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { askFirst } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';
import { LoaderDots } from './LoaderDots';
import { RoundChoice } from './RoundChoice';
import { missingQuestions, type RecordQuestion, type TermQuestion } from './recordQuestions';

const PAUSE_MS = 2000;

/** With the records, which the list of persons has. */
const ownRecord = (member: Member | null): PhrPerson | undefined =>
  member?.myPhr && { ...member.phrs?.find(isOwnPerson), ...member.myPhr };

/** A question that is shown stays until it is answered. */
function draw(member: Member | null, shown?: RecordQuestion) {
  const missing = missingQuestions(ownRecord(member));
  return { member, question: shown && missing.includes(shown) ? shown : shuffleArray(missing)[0] };
}

/** Asks, one at a time, for what the member's own health record still lacks. */
export function QVPhrRelatedQuestionBanner() {
  const member = useAppSelector((state) => state.loggedUser);
  const [drawn, setDrawn] = useState(() => draw(member));
  const person = ownRecord(member);

  const [save, isBusy] = useAction(async (change: PersonChange) => {
    const isSameMember = rememberMember();
    const response = await changePerson(person?.phr_id, change);
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    if (response.code !== 200 && isSameMember()) showAllResponseMessage(response);
  });
  // The next question waits for the pause after an answer.
  if (drawn.member !== member && !isBusy) setDrawn(draw(member, drawn.question));

  const { question } = drawn;
  if (!question || person?.phr_id === undefined) return null;

  // A thumb that scrolls the home has soon touched an answer, and doctors go by it.
  const confirm = (place: 0 | 1, change: PersonChange) =>
    askFirst(
      {
        title: t(question.titleKey),
        body: [person.name, t('answerForRecord', t(question.labels[place]))].filter(Boolean).join('\n'),
        yes: t('confirmApp'),
        no: t('back'),
      },
      () => save(change),
    );
  const first = () => {
    trackEvent(question.eventName, { type: 'homepage' });
    if (!question.isTerm) confirm(0, { gender: 'male' });
    else
      askForList(question, person, (answer) => {
        goBack();
        save({ lists: { [question.list]: answer } });
      });
  };
  const second = () =>
    confirm(1, question.isTerm ? { lists: { [question.list]: 'none' } } : { gender: 'female' });

  return (
    <View testID="record_question" style={[look.section, look.inset]}>
      <SectionTitle>{t(question.titleKey)}</SectionTitle>
      <View style={[look.card, styles.card]}>
        {/* Families share an account, and "you" is whoever holds the phone. */}
        <Whose patient={person} style={styles.whose} />
        {isBusy ? (
          <LoaderDots />
        ) : (
          <View style={look.row}>
            {([0, 1] as const).map((place) => (
              <RoundChoice
                key={place}
                testID={`record_answer_${place}`}
                label={t(question.labels[place])}
                onPress={place === 0 ? first : second}
              >
                <View style={styles.circle}>
                  <QVImage source={question.icons[place]} style={{ size: 52 }} />
                </View>
              </RoundChoice>
            ))}
            <Text style={[look.note, look.grow]}>{t('phrRelatedBannerHint')}</Text>
          </View>
        )}
      </View>
    </View>
  );
}

function askForList(
  { list, titleKey }: TermQuestion,
  person: PhrPerson,
  onAnswer: (answer: NewRecord[] | 'none') => void,
): void {
  navigate('QVConsQuestionContainer', {
    questionView: (
      <>
        <Whose patient={person} />
        <ListStep
          list={list}
          title={t(titleKey)}
          person={person}
          onNext={({ suggested, picks }) => onAnswer([...suggested, ...picks])}
          onNone={() => onAnswer('none')}
        />
      </>
    ),
  });
}

const styles = createStyles({
  card: { minHeight: 132 },
  whose: { justifyContent: 'flex-start', marginBottom: 10, paddingHorizontal: 0 },
  circle: {
    width: 74,
    height: 74,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 37,
    backgroundColor: 'white',
  },
});
