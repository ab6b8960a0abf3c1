/*
 * Shows a follow-up on a past recommendation as an action sheet: either a reminder with one
 * button, or a question whose answers lead to reminders. An answer goes into the chat at once
 * through the caller's sendMessage, and the reminder tied to it then takes the sheet's place. Both
 * ways end in the reminder's button, which is where the follow-up is marked as seen. The two sheet
 * components keep no state of their own; they draw what they are given and call back.
 */
import { View } from 'react-native';
import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { SheetHeading } from '#/consultation/chat/widgets/SheetHeading';
import { trackEvent } from '#/core/analytics';
import { events } from '#/core/events';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { keyValue } from '#/platform/storage/keyValue';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { DoctorLine } from '#/ui/people/DoctorLine';
import { Text } from '#/ui/text/Text';
import { type FollowUp, markerOf, type Question, type Reminder } from './followUps';

type Answer = Question['answers'][number];

/** A sheet that is closed in any other way than by a reminder's button comes again with the next opening. */
export function showFollowUp(
  followUp: FollowUp,
  chatInfo: ChatInfo,
  sendMessage: (text: string) => void,
): void {
  function remind(reminder: Reminder): void {
    // The sheet is hidden before the event goes out, because a listener may put up a choice of its
    // own. The marker is made from the follow-up and the chat, so the same follow-up stays due in
    // another consultation.
    const finish = () => {
      QVActionSheet.hide();
      keyValue.set(markerOf(followUp, chatInfo), 'seen');
      if (reminder.asksForFile) events.emit('showUploadAction', 'fromLabPopUp');
    };
    QVActionSheet.show({ customView: <ReminderSheet reminder={reminder} onContinue={finish} /> });
  }

  // The text is sent before the reminder appears. Someone who answers and then swipes the reminder
  // away has already told the doctor, yet the follow-up is unmarked, so the question can be asked
  // and answered a second time.
  function answer({ sends, next, tracked }: Answer): void {
    sendMessage(t(sends));
    remind(next);
    // The event carries the answer's own tracked value, not the translated label: "Yes" to a lab
    // question gives { Type: 'lab', Answer: 'yes' }.
    trackEvent('Offline chat engaged', { Type: followUp.kind, Answer: tracked });
  }

  const { sheet } = followUp;
  // A reminder has an icon and a question has none, so this one key tells the two shapes apart and
  // narrows the type in both branches.
  if ('icon' in sheet) remind(sheet);
  else QVActionSheet.show({ customView: <QuestionSheet {...sheet} chatInfo={chatInfo} onAnswer={answer} /> });
}

function ReminderSheet({ reminder, onContinue }: { reminder: Reminder; onContinue: () => void }) {
  const { icon, badge, isWarning, title, text } = reminder;
  return (
    <View style={styles.sheet}>
      <View style={[styles.circle, isWarning && styles.warning]}>
        <QVImage
          source={icon}
          tintColor={isWarning ? '#FFFFFF' : themeValue('$primaryColor')}
          style={styles.icon}
        />
        {badge && (
          <View style={[styles.badge, styles.warning]}>
            <QVImage source={badge} tintColor="#FFFFFF" style={styles.badgeIcon} />
          </View>
        )}
      </View>
      <Text accessibilityRole="header" style={[styles.title, styles.centred]}>
        {t(title)}
      </Text>
      <Text style={[styles.text, styles.centred]}>{t(text)}</Text>
      <QVButton label={t('continue')} onPress={onContinue} containerStyle={styles.continue} />
    </View>
  );
}

type QuestionProps = Question & { chatInfo: ChatInfo; onAnswer: (answer: Answer) => void };

/**
 * The location and the patient may be missing from the chat's record. The names are then left out
 * and the question can still be answered.
 */
function QuestionSheet({ question, answers, chatInfo: { location, patient }, onAnswer }: QuestionProps) {
  return (
    <View style={styles.sheet}>
      <SheetHeading title={t('FollowUpConsultation')} />
      <DoctorLine image={location?.image} name={location?.name} />
      <View>
        <Text style={styles.text}>
          {`${t('overviewQuestionWelcomeTitle')} `}
          <Text style={styles.patient}>{patient?.name}</Text>
        </Text>
        <Text style={styles.text}>{t('welcoming2')}</Text>
      </View>
      <Text style={[styles.title, styles.question]}>{t(question)}</Text>
      <View style={styles.answers}>
        {answers.map((one, place) => (
          <QVButton
            key={one.label}
            label={t(one.label)}
            secondary={place > 0}
            onPress={() => onAnswer(one)}
            containerStyle={styles.answer}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * In the style arrays the later entry wins, so warning has to follow circle to replace its
 * background. Two answers share a row (2 × 40% plus the gap fits), while a third would make 120%,
 * wraps, and grows to fill its own row.
 */
const styles = createStyles({
  sheet: { gap: 8, paddingHorizontal: 20, paddingBottom: 20 },
  circle: {
    width: 88,
    height: 88,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    marginVertical: 8,
    borderRadius: 44,
    backgroundColor: '$componentBackground',
  },
  warning: { backgroundColor: '$yellow2' },
  icon: { width: 44, height: 44 },
  badge: { position: 'absolute', top: 0, end: 0, padding: 6, borderRadius: 14 },
  badgeIcon: { width: 16, height: 16 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  centred: { textAlign: 'center' },
  continue: { marginTop: 16 },
  patient: { color: '$primaryColor', fontFamily: '$fontBoldNew' },
  question: { marginTop: 8, paddingTop: 16, borderTopWidth: 1, borderColor: '$gray6' },
  answers: { flexDirection: 'row', flexWrap: 'wrap', gap: 12, marginTop: 8 },
  answer: { flexGrow: 1, flexBasis: '40%' },
});
