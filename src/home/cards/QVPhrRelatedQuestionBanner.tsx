import { useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { Member } from '#/core/records/member';
import { rememberMember } from '#/core/session/rememberMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { shuffleArray } from '#/core/utils/lists';
import { look } from '#/home/look';
import { SectionTitle } from '#/home/shared/SectionTitle';
import { changePerson, type PersonChange } from '#/phr/shared/changePerson';
import { type NewRecord, recordLists } from '#/phr/shared/recordLists';
import { isOwnPerson } from '#/phr/shared/relations';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { Text } from '#/ui/text/Text';
import { LoaderDots } from './LoaderDots';
import { RoundChoice } from './RoundChoice';
import { missingQuestions, type RecordQuestion, type TermQuestion } from './recordQuestions';

const PAUSE_MS = 2000;

/** A question that is shown stays until it is answered. */
function draw(member: Member | null, shown?: RecordQuestion) {
  // The list of persons has the member's records, too.
  const missing = missingQuestions(member?.myPhr && { ...member.phrs?.find(isOwnPerson), ...member.myPhr });
  return { member, question: shown && missing.includes(shown) ? shown : shuffleArray(missing)[0] };
}

/** Asks, one at a time, for what the member's own health record still lacks. */
export function QVPhrRelatedQuestionBanner() {
  const member = useAppSelector((state) => state.loggedUser);
  const [drawn, setDrawn] = useState(() => draw(member));
  const phrId = member?.myPhr?.phr_id;

  const [save, isBusy] = useAction(async (change: PersonChange) => {
    const isSameMember = rememberMember();
    const response = await changePerson(phrId, change);
    await new Promise((resolve) => setTimeout(resolve, PAUSE_MS));
    if (response.code !== 200 && isSameMember()) showAllResponseMessage(response);
  });
  // The next question waits for the pause after an answer.
  if (drawn.member !== member && !isBusy) setDrawn(draw(member, drawn.question));

  const { question } = drawn;
  if (!question || phrId === undefined) return null;

  const first = () => {
    trackEvent(question.eventName, { type: 'homepage' });
    if (!question.isTerm) save({ gender: 'male' });
    else askForList(question, (records) => save({ lists: { [question.list]: records } }));
  };
  const second = () => save(question.isTerm ? { lists: { [question.list]: 'none' } } : { gender: 'female' });

  return (
    <View testID="record_question" style={[look.section, look.inset]}>
      <SectionTitle>{t(question.titleKey)}</SectionTitle>
      <View style={[look.card, styles.card]}>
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
  { list, searchTitleKey, hintKey }: TermQuestion,
  onAnswer: (records: NewRecord[]) => void,
): void {
  QVActionSheet.show({
    customView: (
      <QVAutoCompleteActionSheet
        {...recordLists[list].search}
        multiple
        takesWords
        popUpTitle={t(searchTitleKey)}
        placeholder={t(hintKey)}
        onAddData={onAnswer}
      />
    ),
  });
}

const styles = createStyles({
  card: { minHeight: 132 },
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
