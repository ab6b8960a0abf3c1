/*
 * Draws one question as a card whose look and buttons follow from a state worked out again on each
 * render. The answers and the status give that state, which picks colours, icon and texts from one
 * table, while the time of asking decides whether a waiting question is called late. The buttons
 * open the question's page, hand the question back to the asking form, or call the function that
 * the list passed in. The card keeps no state, so a change shows once the list gives it a new
 * item.
 */
import { View } from 'react-native';
import { navigate, pushScreen } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { FreeQuestion } from '#/core/records/questions';
import { serverNow } from '#/core/session/serverClock';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { isRTL } from '#/platform/language';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { Detail } from '#/ui/frame/Detail';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { ASKER } from '../details/QVComments';

/**
 * The keys are the states themselves: statusOf takes its return type from them, so a new state
 * needs an entry here and a branch there. The colours are names from the theme, which the row
 * turns into values with themeValue before it uses them inline or as tints.
 */
const LOOKS = {
  answered: {
    color: '$primaryColor2',
    border: '$gray6',
    background: '$tagBackground',
    icon: 'ic_check5',
    title: 'questionStatusTitle_answered',
    hint: 'questionStatusHint_answered',
  },
  waiting: {
    color: '$blue3',
    border: '$blue4',
    background: '$blue5',
    icon: 'ic_time_left',
    title: 'questionStatusTitle_waiting',
    hint: 'questionStatusHint_waiting',
  },
  rejected: {
    color: '$red1',
    border: '$red2',
    background: '$red3',
    icon: 'ic_not_answered',
    title: 'questionStatusTitle_rejected',
    hint: 'questionStatusHint_rejected',
  },
} as const;

/** So long an answer takes, as the hint says. */
const ANSWER_DAYS = 5;

/**
 * Answers win over the status: a question marked as rejected that has an answer is shown as
 * answered. Any status other than 'rejected', a missing one included, counts as waiting.
 */
function statusOf({ answers, status }: FreeQuestion): keyof typeof LOOKS {
  if (answers?.length) return 'answered';
  return status === 'rejected' ? 'rejected' : 'waiting';
}

/** Doctors ask back before they answer, and wait for the reply. */
function isAskedBack({ questionComments = [] }: FreeQuestion): boolean {
  // The copy keeps sort from reordering the array inside the fetched question. Ids are compared as
  // numbers, highest first, so of the comments 9 and 10 it is 10 that decides, whatever order they
  // came in.
  const [last] = [...questionComments].sort(
    (one, other) => Number(other.comment_id) - Number(one.comment_id),
  );
  // Without comments there is no last one, and nobody has asked back. Any author type other than
  // ASKER counts as the doctor's side, so the button goes away once the asker's own reply has the
  // highest id.
  return last !== undefined && last.member_type_id !== ASKER;
}

/**
 * The person in phrInfo gives the name on the card and the phr_id for editing. The function
 * openConfrenceTypes serves the call button of waiting and of rejected questions alike.
 */
type Props = { item: FreeQuestion; phrInfo: PhrPerson; openConfrenceTypes: () => void };

/** A question of the member's, how far it has come, and what can be done next. */
export function QVQuestionRow({ item, phrInfo, openConfrenceTypes }: Props) {
  const status = statusOf(item);
  const look = LOOKS[status];
  const isAnswered = status === 'answered';
  const color = themeValue(look.color);
  const asked = localMoment(item.date_added);
  // Only a waiting question can be late. One asked on 1 March at 10:00 becomes so after 10:00 on 6
  // March. The value in asked is shown further down, so this relies on add leaving it unchanged.
  const isLate = status === 'waiting' && asked.add(ANSWER_DAYS, 'day').isBefore(serverNow());

  return (
    <View style={[styles.card, { borderColor: themeValue(look.border) }]}>
      <View style={[styles.status, { backgroundColor: themeValue(look.background) }]}>
        <View style={[styles.badge, isAnswered && { backgroundColor: color }]}>
          <QVImage source={look.icon} tintColor={isAnswered ? 'white' : color} style={styles.statusIcon} />
        </View>
        <View style={styles.wide}>
          <Text style={[styles.title, { color }]}>{t(look.title)}</Text>
          <Text style={styles.hint}>{t(isLate ? 'questionStatusHint_late' : look.hint)}</Text>
        </View>
      </View>
      <View style={[styles.details, { borderColor: themeValue(look.border) }]}>
        <View style={styles.facts}>
          <Detail icon="ic_calendar_reskin" text={formatDate(asked, 'DD-MM-YYYY')} />
          <Detail icon="ic_clock_reskin2" text={formatDate(asked, 'HH:mm')} />
          <View style={styles.person}>
            <Detail icon="ic_profile_skin" text={phrInfo.name} />
          </View>
        </View>
        <View style={[styles.question, !isRTL() && styles.fromRight]}>
          <QVImage
            source="ic_conversation_reskin"
            tintColor={themeValue('$gray3')}
            style={styles.questionIcon}
          />
          <Text style={styles.body}>{item.body_normalized}</Text>
        </View>
        {status === 'answered' && (
          <QVButton secondary oldStyle label={t('showAnswer')} onPress={() => openAnswer(item)} />
        )}
        {status === 'waiting' && isAskedBack(item) && (
          <QVButton secondary oldStyle label={t('newMessageFromDoctor')} onPress={() => openAnswer(item)} />
        )}
        {status === 'waiting' && (
          <QVButton oldStyle removeShadow label={t('callDoctorTab')} onPress={openConfrenceTypes} />
        )}
        {status === 'rejected' && (
          <View style={styles.choice}>
            <HalfButton
              icon="ic_phone_reskin"
              iconTintColor="white"
              label={t('callDoctorTab')}
              onPress={openConfrenceTypes}
            />
            <HalfButton
              secondary
              icon="ic_edit_reskin"
              iconTintColor={themeValue('$primaryColor')}
              label={t('editQuestion')}
              onPress={() => openAskPage(item, phrInfo.phr_id)}
            />
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * The fixed props stand after the spread and so win over the same ones from a caller. Both buttons
 * share the row equally, and the minimum width of 0 lets a long label shrink instead of pushing
 * its neighbour out.
 */
function HalfButton(props: QVButtonProps) {
  return (
    <QVButton
      {...props}
      oldStyle
      removeShadow
      containerStyle={styles.half}
      iconStyle={styles.halfIcon}
      labelStyle={styles.halfLabel}
    />
  );
}

/**
 * Serves an answer and a doctor's question back alike, since both are read on the question's page.
 * Only the id and the flag are passed on, not the question already loaded here.
 */
function openAnswer({ question_id }: FreeQuestion): void {
  pushScreen('QVNewQuestionDetails', { questionId: question_id, myQuestionMode: true });
}

/**
 * The old title, text, tags and media go along with the id, so the form has what was written
 * before. The phr_id is that of the person whose list is shown, who need not be the member.
 */
function openAskPage(
  { question_id, title_h1, body_normalized, questionTags, media }: FreeQuestion,
  phr_id?: number,
): void {
  navigate('QVAskFreeQuestion', {
    questionId: question_id,
    questionTitle: title_h1,
    questionBody: body_normalized,
    questionTags,
    media,
    phr_id,
  });
}

/**
 * The row applies fromRight only when the layout is not right-to-left. A right-to-left layout
 * already starts its rows at the right, so the icon stands on that side in both.
 */
const styles = createStyles({
  card: { overflow: 'hidden', borderRadius: 16, borderWidth: 1, backgroundColor: 'white' },
  status: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  badge: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center', borderRadius: 16 },
  statusIcon: { width: 22, height: 22 },
  wide: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  hint: { color: '$gray2', fontSize: '$11n', lineHeight: 21 },
  details: { gap: 12, padding: 16, borderTopWidth: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 14, rowGap: 6 },
  person: {
    maxWidth: '100%',
    paddingHorizontal: 10,
    paddingVertical: 2,
    borderRadius: 13,
    backgroundColor: '$gray7',
  },
  question: { flexDirection: 'row', gap: 8 },
  fromRight: { flexDirection: 'row-reverse' },
  questionIcon: { width: 20, height: 20, marginTop: 4 },
  choice: { flexDirection: 'row', gap: 8 },
  half: { flex: 1, minWidth: 0, paddingHorizontal: 4 },
  halfIcon: { width: 16, height: 16 },
  halfLabel: { flexShrink: 1, fontSize: '$11n' },
  body: { flex: 1, fontSize: '$14n', lineHeight: 27, textAlign: '$forceRightAlign' },
});
