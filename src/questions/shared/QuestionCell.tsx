/*
 * Draws one question as a card: asker and specialty on top, then the question's text, its tags if
 * wanted, and a line about the doctor. `askedBy` chooses between two layouts: with it the asker is
 * named and the date stands under the doctor's name, without it the date takes the place of the
 * link at the far side. The card and the doctor's line share one handler, so both open the same
 * page. Wording, tags and date come from the neighbouring helpers, and the card keeps no state.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { pushScreen } from '#/core/navigation';
import type { FreeQuestion } from '#/core/records/questions';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { DoctorPhoto } from '#/ui/people/DoctorPhoto';
import { Text } from '#/ui/text/Text';
import { QuestionTags } from './QVTag';
import { TimeAgo } from './TimeAgo';
import { WrittenText } from './WrittenText';
import { answeredText, askerText, specialtyText } from './wording';

type Props = {
  item: FreeQuestion;
  /** What stands before the asker. Without it the card names no asker, and has the date at its far side. */
  askedBy?: string;
  /** From this length on, a specialty's name gets a line of its own. */
  longSpecialty: number;
  showTags: boolean;
  /**
   * Comes last in the card's style list, so a caller can override the background, the frame or the
   * padding.
   */
  style?: StyleProp<ViewStyle>;
};

/** A question and the doctor who has answered it. It opens the question's page. */
export function QuestionCell({ item, askedBy, longSpecialty, showTags, style }: Props) {
  // Both the answer and its doctor may be missing. The card still draws then: the name falls back
  // to a general one and `answeredText` takes its male form.
  const doctor = item.answer?.location;
  const doctorName = doctor?.name || t('qelvoraDoctors');
  // An empty name has length 0, which is under the limit, so the heading stays a row and the
  // specialty's text is left out. With a limit of 20, a name of 19 characters shares the asker's
  // line and one of 20 goes below it.
  const specialty = item.subCategory?.name ?? '';
  // Made once and placed in one of two spots further down, which exclude each other.
  const date = <TimeAgo moment={item.date_added} />;

  const open = () => pushScreen('QVNewQuestionDetails', { questionId: item.question_id });

  // A screen reader can't reach the tags inside a button, so its button is the doctor's line.
  return (
    <Pressable
      testID={`question_${item.question_id}`}
      accessible={false}
      tabIndex={-1}
      onPress={open}
      style={({ pressed }) => [
        styles.card,
        isPregnancyApp() && styles.framed,
        pressed && styles.pressed,
        style,
      ]}
    >
      <View style={specialty.length < longSpecialty && styles.heading}>
        {askedBy !== undefined && (
          <Text style={styles.note}>
            {askedBy}
            <Text style={styles.asker}>{askerText(item)}</Text>
          </Text>
        )}
        {specialty !== '' && <Text style={[styles.note, styles.accent]}>{specialtyText(specialty)}</Text>}
      </View>
      <WrittenText style={styles.body}>{item.body}</WrittenText>
      {showTags && <QuestionTags tags={item.tags} questionId={item.question_id} />}
      <Pressable onPress={open} style={styles.answer}>
        <DoctorPhoto image={doctor?.avatar} size={44} />
        <View style={styles.doctor}>
          <Text style={styles.answered}>{answeredText(doctor)}</Text>
          <Text style={styles.name}>{doctorName}</Text>
          {askedBy !== undefined && date}
        </View>
        {askedBy === undefined ? (
          date
        ) : (
          <View style={styles.link}>
            <Text style={[styles.note, styles.accent]}>{t('doctor_answer')}</Text>
            <RowArrow color={themeValue('$pressedButton')} size={16} />
          </View>
        )}
      </Pressable>
    </Pressable>
  );
}

/**
 * The doctor's column starts from a width of 110 and grows, so on a narrow screen or with large
 * type the link or the date wraps below instead of squeezing the name.
 */
const styles = createStyles({
  card: { gap: 6, padding: 16, paddingBottom: 12, borderRadius: 16, backgroundColor: 'white' },
  framed: { borderWidth: 1, borderColor: '$gray6' },
  pressed: { opacity: 0.8 },
  heading: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 12 },
  note: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  asker: { color: '$gray2', fontFamily: '$fontBoldNew' },
  accent: { color: '$pressedButton', fontFamily: '$fontBoldNew' },
  body: { fontSize: '$14n', lineHeight: 27 },
  answer: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 10,
    marginTop: 2,
    paddingTop: 10,
    borderTopWidth: 1,
    borderColor: '$gray7',
  },
  doctor: { flex: 1, flexBasis: 110, maxWidth: '100%' },
  answered: { color: '$gray3', fontSize: '$10n', lineHeight: 18 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 22 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2 },
});
