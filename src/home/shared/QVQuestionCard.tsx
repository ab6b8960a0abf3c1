/*
 * Draws one question as a card that opens its details when pressed. The category and the doctor's
 * strip are optional, while the body is drawn regardless. The number of answers shapes the strip:
 * several answers add a "+n" before the phrase, and a single one shows how long ago the question
 * was added instead. The caller decides whether a doctor is passed, and supplies the index that
 * keeps the test IDs apart.
 */
import { View } from 'react-native';
import { pushScreen } from '#/core/navigation';
import type { AnsweringDoctor, FreeQuestion } from '#/core/records/questions';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TimeAgo } from '#/questions/shared/TimeAgo';
import { Pressable } from '#/ui/buttons/Pressable';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = { question: FreeQuestion; author?: AnsweringDoctor | null; index: number };

/** A question among other content, with the doctor who has answered it. */
export function QVQuestionCard({ question, author, index }: Props) {
  // The strip further down needs both `date` and `author`; without either, the card ends after the
  // body.
  const { question_id: questionId, body, subCategory, date_added: date, answers_count: count = 0 } = question;
  // The doctor on show counts as one answer, so 3 answers read "+2" and 1 answer has no number.
  // The number is wrapped on its own, so that its plus sign stays in front of the digits inside
  // Arabic text.
  const hasMore = count > 1;
  const answered = t('inboxManyAnswersAnynomous');
  return (
    <Pressable
      testID={`question_${index}`}
      onPress={() => pushScreen('QVNewQuestionDetails', { questionId })}
      style={({ pressed }) => [styles.card, isPregnancyApp() && styles.framed, pressed && styles.pressed]}
    >
      {subCategory?.name ? (
        <Text testID={`category_${index}`} style={styles.category}>{`${t('in')} ${subCategory.name}`}</Text>
      ) : null}
      <Text testID={`title_${index}`} style={styles.title}>
        {body}
      </Text>
      {date && author ? (
        <View style={styles.author}>
          <DoctorPhoto image={author.avatar} size={35} />
          <View style={styles.lines}>
            <Text testID={`answerCOunt${index}`} style={styles.answered}>
              {hasMore ? inReadingOrder(`${leftToRight(`+${count - 1}`)} ${answered}`) : answered}
            </Text>
            <Text testID={hasMore ? `authorname_${index}` : `authorName${index}`} style={styles.name}>
              {author.name}
            </Text>
          </View>
          {!hasMore && <TimeAgo testID={`date_${index}`} moment={date} />}
        </View>
      ) : null}
    </Pressable>
  );
}

const styles = createStyles({
  card: { gap: 4, padding: 16, borderRadius: 16, backgroundColor: 'white' },
  framed: { borderWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.8 },
  category: { color: '$pressedButton', fontFamily: '$fontBoldNew', fontSize: '$11n', lineHeight: 22 },
  title: { fontSize: '$14n', lineHeight: 27, textAlign: '$forceRightAlign' },
  author: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 10,
    marginTop: 8,
    paddingTop: 10,
    borderTopWidth: 1,
    borderColor: '$gray7',
  },
  lines: { flex: 1, flexBasis: 110, maxWidth: '100%' },
  answered: { color: '$gray3', fontSize: '$10n', lineHeight: 18 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 22 },
});
