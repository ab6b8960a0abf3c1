import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { View } from 'react-native';

import { HOURS_TO_ASK_ABOUT_FEEDING } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { listed } from '#/core/text/listed';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { sayLow } from '#/programmes/shared/lowReading';
import { QVButton } from '#/ui/buttons/QVButton';
import { TextButton } from '#/ui/buttons/TextButton';
import { useChangeUnderFinger } from '#/ui/buttons/underFinger';
import { useEachMinute, useNow } from '#/ui/hooks/useToday';
import { QVImage } from '#/ui/icons/QVImage';
import { askWhether, askWhich } from '#/ui/overlays/askFirst';
import { isLayerOpen, useChangeInPlace } from '#/ui/overlays/layers';
import { announce, leadTo, useAnnouncement } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { type Answers, type Asked, takerOf, useAnswers, useResting } from './answers';
import { type Alarm, answerDose, lookAt, type Notice, nameOf, whenOf } from './due';
import { cautionOf, sayRecorded } from './recordedLate';
import { useReadHere } from './useReadHere';

const kinds = {
  drugReminders: {
    hours: undefined,
    due: 'doseIsDue',
    late: 'wasDoseTaken',
    next: 'phrDrugs_drugs_reminder_title_drug_name',
    done: 'phrDrugs_drugs_reminder_took_drug',
    record: 'noteDoseTaken',
    // "Skip" reads as "not now", and nobody would be asked again.
    no: 'leaveDoseOut',
    all: { due: 'dosesAreDue', late: 'wereDosesTaken', record: 'noteAllTaken' },
  },
  lactationReminder: {
    hours: HOURS_TO_ASK_ABOUT_FEEDING,
    due: 'lactation_reminder_title',
    late: 'lactation_reminder_title',
    next: 'nextFeeding',
    done: 'lactationFinished',
    record: 'noteFeeding',
    no: 'skip',
    all: undefined,
  },
} as const;

/** What a card asks and tells. `alarmsAt` gives the alarms of the day before and of the days to come. */
export function useCard(kind: Asked, alarmsAt: (now: Dayjs) => Alarm[], notice?: Notice) {
  const answers = useAnswers(kind);
  const now = useNow();
  const { hours } = kinds[kind];
  const noticed = notice?.sentAt ? alarmsAt(dayjs(notice.sentAt)) : undefined;
  return { kind, now, answers, ...lookAt(alarmsAt(now), { now, hours, answers, notice, noticed }) };
}

export type Card = ReturnType<typeof useCard>;

type Props = { card: Card; onAnswer?: (isDone: boolean) => void };

/** Asks about the doses or the feeding that is due, or names the next one, and shows what was answered. */
export function DueCard({ card, onAnswer }: Props) {
  const { kind, now, answers, shown, past, answered, ...state } = card;
  const { done, all } = kinds[kind];
  const resting = useResting(kind);
  /** The moment whose medicines were not all taken, and are asked about one by one. */
  const [apartAt, setApartAt] = useState<number>();
  /** What was pressed for it has gone: a screen reader goes on from what was recorded, beside its way back. */
  const [[answeredLast, ...withIt], setAnsweredLast] = useState<string[]>([]);
  const [takenBack, setTakenBack] = useState(0);
  /** Who takes an answer back must not be led to the same one. */
  const asTitle = useChangeInPlace(`${apartAt} ${takenBack}`);
  /** What stands below must not come under the finger that has answered. */
  const [height, setHeight] = useState(0);
  useChangeUnderFinger(resting);
  const [first, ...more] = shown;
  useReadHere(kind, past);
  const moment = first?.at.valueOf();
  const together = all && moment !== apartAt ? more : [];

  const label = (isDone: boolean | undefined, ...alarms: Alarms) =>
    `${t(isDone ? done : 'skipped')}: ${nameOf(...alarms)}`;
  const answer = (isDone: boolean, ...alarms: Alarms) => {
    for (const alarm of alarms) answerDose(kind, alarm, isDone);
    setAnsweredLast(alarms.map(({ key }) => key));
    announce(label(isDone, ...alarms));
    onAnswer?.(isDone);
  };

  const takeBack = (alarm: Alarm) => {
    answerDose(kind, alarm);
    setTakenBack(takenBack + 1);
    announce(`${nameOf(alarm)}: ${t('doseNotAnswered')}`);
  };

  // The next question looks like the one that was answered. Several would push it out of sight, and what was left out would
  // bring "taken" under the finger that leaves out the next.
  const staysOnTop = ({ key, answer }: Alarm) =>
    key === answeredLast && withIt.length === 0 && Boolean(answer?.isDone);
  const row = (alarm: Alarm) => (
    <View key={alarm.key} testID="answered" style={styles.answered}>
      {alarm.answer?.isDone && (
        <QVImage source="ic_tick" tintColor={themeValue('$primaryColor')} style={{ size: 20 }} />
      )}
      <Text ref={alarm.key === answeredLast ? leadTo : undefined} style={[styles.text, styles.grow]}>
        {doseText(label(alarm.answer?.isDone, alarm), sayRecorded(alarm.answer))}
      </Text>
      <TextButton
        takesAway
        label={t('takeBack')}
        accessibilityLabel={`${t('takeBack')}: ${nameOf(alarm)}`}
        onPress={() => takeBack(alarm)}
      />
    </View>
  );

  return (
    <View
      testID="due"
      onLayout={({ nativeEvent }) => resting === undefined && setHeight(nativeEvent.layout.height)}
      style={resting !== undefined && { minHeight: height }}
    >
      {answered.filter(staysOnTop).map(row)}
      {first && (
        <Question
          key={first.key}
          {...state}
          kind={kind}
          asTitle={asTitle}
          isResting={resting !== undefined}
          alarms={[first, ...together]}
          when={whenOf(first.at, now, shown.map(({ amount }) => amount).join())}
          answers={answers}
          onAnswer={answer}
          onApart={() => setApartAt(moment)}
        />
      )}
      {answered.filter((alarm) => !staysOnTop(alarm)).map(row)}
    </View>
  );
}

type Alarms = [Alarm, ...Alarm[]];

type QuestionProps = {
  kind: Asked;
  asTitle: ReturnType<typeof useChangeInPlace>;
  /** Of one hour. */
  alarms: Alarms;
  when: string;
  answers: Answers;
  isDue: boolean;
  isNear: boolean;
  former: Alarm[];
  waiting: Alarm[];
  /** Nobody is told to take it now: the next may be near. */
  isLate: boolean;
  isResting: boolean;
  onAnswer: (isDone: boolean, ...alarms: Alarms) => void;
  onApart: () => void;
};

function Question(props: QuestionProps) {
  const { kind, alarms, when, answers, isDue, isNear, isLate, isResting, onAnswer, onApart } = props;
  const { next, all, no, ...one } = kinds[kind];
  const isOnly = alarms.length === 1;
  // Whoever has overslept would answer "no", and there is more to say than that.
  const isForgotten = isLate && kind === 'drugReminders';
  const { due, late, record } = (!isOnly && all) || one;
  const heading = t(isLate ? late : isDue ? due : next);
  const lines = alarms.map((alarm) => ({
    ...{ key: alarm.key, name: alarm.name },
    newer: alarm.newer,
    text: doseText(isOnly && when, alarm.amount),
    soon: kind === 'drugReminders' && cautionOf(alarm.reminderId, alarm.at.valueOf(), alarm, answers),
  }));
  const hour = !isOnly && when;
  const low = useEachMinute(() => (all ? sayLow(takerOf(alarms[0].reminderId)) : ''));
  // Who hears a name and an amount first may take it at once, or count it as recorded with the one before.
  const doses = lines.flatMap(({ name, newer, text, soon }) => [name, newer, text, soon]);
  // The page keeps their notices away.
  const { waiting } = props;
  const alsoDue = waiting.length > 0 && [t('alsoDue'), ...waiting.map((dose) => nameOf(dose))].join('\n');
  const said = [low, heading, hour, ...doses, alsoDue];
  // The alert tells a dose that was just changed, which is not read here yet.
  useAnnouncement(isLayerOpen('alert') ? '' : said.filter(Boolean).join('\n'));
  const button = (label: string) => ({
    label,
    disabled: isResting,
    accessibilityLabel: `${label}: ${nameOf(...alarms)}`,
  });
  // Asked, since whoever means the dose before would silence this one.
  const askWhichTaken = async (): Promise<Alarms | undefined> => {
    const hours = new Set(props.former.map(({ at }) => at.valueOf()));
    const before = [...hours].map((hour) => props.former.filter(({ at }) => at.valueOf() === hour) as Alarms);
    if (before.length > 0) {
      // Whoever reads little takes the first.
      const answers = [alarms, ...before].map((doses): [string, Alarms] => {
        const hour = whenOf(doses[0].at, dayjs());
        const which = t(doses === alarms ? next : 'previousDose');
        return [doseText(`${which}: ${hour}`, listed(doses.map(({ name }) => name))), doses];
      });
      const meant = await askWhich(t('whichDoseWasTaken'), answers);
      if (meant !== alarms || isOnly) return meant;
    }
    if (isOnly) return (await askWhether({ title: t(late), body: nameOf(...alarms) })) ? alarms : undefined;
    return askWhich<Alarms>(t('takenEarly'), [
      ...alarms.map((alarm): [string, Alarms] => [alarm.name, [alarm]]),
      [t(record), alarms],
    ]);
  };
  const sayTakenEarly = async () => {
    const taken = await askWhichTaken();
    if (taken) onAnswer(true, ...taken);
  };
  return (
    <View testID="due_card" style={styles.card}>
      {low !== '' && <Text style={styles.low}>{low}</Text>}
      <View style={styles.heading}>
        <QVImage source="ic_bell_new" tintColor={themeValue('$iconColor')} style={{ size: 20 }} />
        <Text ref={props.asTitle} style={[styles.text, styles.grow]}>
          {heading}
        </Text>
      </View>
      {hour && <Text style={styles.text}>{hour}</Text>}
      {lines.map(({ key, name, newer, text, soon }) => (
        <View key={key}>
          <Text style={styles.name}>{name}</Text>
          {/* Many read no further than the first amount. */}
          {newer && <Text style={styles.newer}>{newer}</Text>}
          <Text style={styles.text}>{text}</Text>
          {soon && <Text style={styles.soon}>{soon}</Text>}
        </View>
      ))}
      {alsoDue && <Text style={styles.soon}>{alsoDue}</Text>}
      {isNear && all && (
        <TextButton
          label={t('takenEarly')}
          accessibilityLabel={button(t('takenEarly')).accessibilityLabel}
          disabled={isResting}
          onPress={sayTakenEarly}
          style={styles.early}
        />
      )}
      {isDue && (
        <>
          {isForgotten && <Text style={styles.soon}>{t('forgottenDose')}</Text>}
          <Text style={styles.text}>{t('answersOnThisPhone')}</Text>
          <View style={styles.buttons}>
            <QVButton
              {...button(t(record))}
              oldStyle
              removeShadow
              containerStyle={styles.done}
              labelStyle={styles.label}
              onPress={() => onAnswer(true, ...alarms)}
            />
            <QVButton
              key={String(isOnly)}
              {...button(t(isOnly ? no : 'oneByOne'))}
              oldStyle
              secondary
              labelStyle={styles.label}
              onPress={() => (isOnly ? onAnswer(false, ...alarms) : onApart())}
            />
          </View>
        </>
      )}
    </View>
  );
}

const styles = createStyles({
  card: { marginBottom: 8, padding: 16, borderRadius: 12, backgroundColor: '$componentBackground' },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 4 },
  name: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  early: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  soon: { fontSize: '$12n', lineHeight: 24 },
  newer: { marginBottom: 8, fontSize: '$13n', lineHeight: 26 },
  low: { marginBottom: 8, fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 26 },
  grow: { flex: 1 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: 12 },
  done: { growsFrom: 180, paddingHorizontal: 8 },
  label: { fontSize: '$14n' },
  answered: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingStart: 16 },
});
