/*
 * Shows the one alarm that matters now, with buttons to confirm or skip it, and below it the
 * answers already given, which can be taken back. Each minute's `now` goes with the stored answers
 * into `lookAt`, which picks what to show. A press writes to the store through `keepAnswer`; the
 * store's change renders the card again, and `lookAt` then moves on to another alarm. A short rest
 * hides the question in between.
 */
import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { View } from 'react-native';

import { HOURS_TO_ASK_ABOUT_DOSE, HOURS_TO_ASK_ABOUT_FEEDING } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { convertTo12, formatDate, isoDay } from '#/core/time/dates';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useMinute } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { announce, useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { type Asked, keepAnswer, useAnswers } from './answers';
import { type Alarm, lookAt } from './due';

const MINUTE = 60_000;

/**
 * What differs between doses and feedings: the hours that `lookAt` works with, the rest in
 * milliseconds after an answer, and the keys of the texts. The entries are named after the members
 * of `Asked`, so a new member needs an entry here too.
 */
const kinds = {
  drugReminders: {
    hours: HOURS_TO_ASK_ABOUT_DOSE,
    pause: 3000,
    due: 'doseIsDue',
    next: 'phrDrugs_drugs_reminder_title_drug_name',
    done: 'phrDrugs_drugs_reminder_took_drug',
  },
  lactationReminder: {
    hours: HOURS_TO_ASK_ABOUT_FEEDING,
    pause: 1000,
    due: 'lactation_reminder_title',
    next: 'nextFeeding',
    done: 'lactationFinished',
  },
} as const;

type Props = {
  kind: Asked;
  /** Those of the day before and of the days to come. */
  alarmsAt: (now: Dayjs) => Alarm[];
  noticedId?: number | string;
  onAnswer?: (isDone: boolean) => void;
};

/** Asks about the dose or the feeding that is due, or names the next one, and shows what was answered. */
export function DueCard({ kind, alarmsAt, noticedId, onAnswer }: Props) {
  const { hours, pause, done } = kinds[kind];
  const answers = useAnswers(kind);
  // The hook counts in minutes and dayjs wants milliseconds. It also renders the card again as
  // time passes, so an alarm becomes due without a press.
  const now = dayjs(useMinute() * MINUTE);
  /** What was recorded is seen and heard before the next question comes. */
  const [isResting, setIsResting] = useState(false);
  // A feeding may be recorded well ahead of its hour, such as that of 8 PM soon after noon, while
  // a dose far ahead is only named.
  const isFreeInTime = kind === 'lactationReminder';
  const asking = { now, hours, answers, noticedId, isFreeInTime };
  // `state` carries whether the alarm is due and whether it can be answered, and goes on to
  // `Question` as props.
  const { shown, answered, ...state } = lookAt(alarmsAt(now), asking);

  // Gives "Skipped: Drug 1, 09:00 AM" for a skipped dose. It serves as the button's label, the
  // announcement and the recorded line, so all three agree.
  const label = (alarm: Alarm, isDone = true) => `${t(isDone ? done : 'skipped')}: ${nameOf(alarm)}`;
  // Stores the hour the alarm was due, not that of the press, because old answers are cleared by
  // it: a dose of 11:30 PM on 5 March, answered after midnight, may be dropped from 11:30 PM on 8
  // March. No question is on screen during the rest, so a second press can't answer the next alarm
  // by mistake.
  const answer = (alarm: Alarm, isDone: boolean) => {
    keepAnswer(kind, alarm.key, { at: alarm.at.valueOf(), isDone });
    announce(label(alarm, isDone));
    setIsResting(true);
    setTimeout(() => setIsResting(false), pause);
    onAnswer?.(isDone);
  };

  return (
    <>
      {shown && !isResting && (
        <Question
          key={shown.key}
          {...state}
          kind={kind}
          alarm={shown}
          isToday={shown.day === isoDay(now)}
          doneLabel={label(shown)}
          onAnswer={(isDone) => answer(shown, isDone)}
        />
      )}
      {answered.map((alarm) => (
        <View key={alarm.key} testID="answered" style={styles.answered}>
          <Text style={[styles.text, styles.grow]}>{label(alarm, answers[alarm.key]?.isDone)}</Text>
          <TextButton
            label={t('takeBack')}
            accessibilityLabel={`${t('takeBack')}: ${nameOf(alarm)}`}
            onPress={() => keepAnswer(kind, alarm.key)}
          />
        </View>
      ))}
    </>
  );
}

const hourOf = ({ at }: Alarm) => convertTo12(at.format('HH:mm'), true);
/**
 * The hour is part of the name because one drug may have several doses a day.
 */
const nameOf = (alarm: Alarm) => t('medicineAtHour', alarm.name, hourOf(alarm));

type QuestionProps = {
  kind: Asked;
  alarm: Alarm;
  isToday: boolean;
  isDue: boolean;
  /**
   * Without it both buttons are left out and the alarm is merely named.
   */
  canAnswer?: boolean;
  doneLabel: string;
  onAnswer: (isDone: boolean) => void;
};

function Question({ kind, alarm, isToday, isDue, canAnswer, doneLabel, onAnswer }: QuestionProps) {
  const { due, next, done } = kinds[kind];
  const heading = t(isDue ? due : next);
  // The day is named only if it isn't today, as for last night's dose after midnight: "Thursday 5
  // March · 11:30 PM · One time".
  const when = doseText(!isToday && formatDate(alarm.day, 'dddd D MMMM'), hourOf(alarm), alarm.amount);
  useAnnouncement([heading, alarm.name, when].join('\n'));
  return (
    <View testID="due_card" style={styles.card}>
      <View style={styles.heading}>
        <QVImage source="ic_bell_new" tintColor={themeValue('$iconColor')} style={{ size: 20 }} />
        <Text style={[styles.text, styles.grow]}>{heading}</Text>
      </View>
      <Text style={styles.name}>{alarm.name}</Text>
      <Text style={styles.text}>{when}</Text>
      {canAnswer && (
        <View style={styles.buttons}>
          <QVButton
            oldStyle
            removeShadow
            label={t(done)}
            accessibilityLabel={doneLabel}
            containerStyle={styles.done}
            labelStyle={styles.label}
            onPress={() => onAnswer(true)}
          />
          <QVButton
            oldStyle
            secondary
            label={t('skip')}
            accessibilityLabel={`${t('skip')}: ${nameOf(alarm)}`}
            labelStyle={styles.label}
            onPress={() => onAnswer(false)}
          />
        </View>
      )}
    </View>
  );
}

const styles = createStyles({
  card: { marginBottom: 8, padding: 16, borderRadius: 12, backgroundColor: '$componentBackground' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 4 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  grow: { flex: 1 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 12 },
  done: { flex: 1, flexBasis: 180, maxWidth: '100%', paddingHorizontal: 8 },
  label: { fontSize: '$14n' },
  answered: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 16 },
});
