import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import {
  courseOfPrescription,
  courseOfReminder,
  dosesText,
  isSurelyOver,
  sayCourse,
} from '#/core/medicine/course';
import { areApart } from '#/core/medicine/doses';
import { isForNeed } from '#/core/medicine/frequency';
import { medicineName, medicineNames } from '#/core/medicine/medicineName';
import type { ConsultationInfo, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import type { ScreenProps } from '#/core/routes';
import { DAYS_OF_A_BOX } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate } from '#/core/utils/dates';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { useReply } from '#/ui/hooks/useReply';
import { askFirst, askWhich } from '#/ui/overlays/askFirst';
import { ReplyView } from '#/ui/status/ReplyView';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { wantsBoth } from '../drugs/secondAlarm';
import { heldTogether, isOfSame, prescribedName, readPrescription, standingOf } from './prescription';
import { prescribedAnew, readRecommended } from './recommended';

type Params = {
  consultationId: number | string;
  /** The patient. Without one the consultation says who that is. */
  phr_id?: PhrId | null;
  consultationInfo?: ConsultationInfo & { phr_id?: PhrId };
};

/** The drugs that a doctor prescribed, to tick those of which the member wants to be reminded. */
export function QVPhrRecommendationDrug({ navigation, route }: ScreenProps<Params>) {
  const { consultationId, consultationInfo: info } = route.params;
  const { bottom } = useSafeAreaInsets();
  const patient = route.params.phr_id || info?.phr_id || info?.phr?.phr_id;
  const reply = useReply(async () => {
    const { data, ...rest } = await readPrescription(consultationId, patient);
    const { data: recommended } = data ? await readRecommended(data.patientId) : {};
    return { ...rest, data: data && { ...data, recommended } };
  }, consultationId);
  const { consultation, entries = [], reminders = [], patientId, recommended = [] } = reply.data ?? {};
  usePersonTitle(navigation, t('drugReminderScreenTitle'), patientId);
  // By their places: a prescription can name a drug twice, and is read again after each reminder.
  const [saved, setSaved] = useState<number[]>([]);
  const [ticked, setTicked] = useState<number[]>([]);
  const courseOf = (place: number) => courseOfPrescription(entries[place] ?? {}, consultation ?? {});
  const standings = entries.map((entry, place) =>
    standingOf(entry, entries, reminders, courseOf(place).prescribedAt),
  );
  // No rule knows all spellings of a name.
  const others = reminders.filter(
    ({ reminder }) => !standings.some((standing) => standing?.reminders.includes(reminder)),
  );
  const unknown = others.filter((one) => !one.brand && !one.substance).map(({ reminder }) => reminder);
  const isFree = (place: number) =>
    !saved.includes(place) && (!standings[place] || standings[place].is === 'alike');
  // Whoever comes back in the middle of the pass goes on with the next drug.
  const chosen = ticked.filter(isFree);
  const isTicked = (place: number) =>
    saved.includes(place) || standings[place]?.is === 'same' || chosen.includes(place);

  /** Why nobody should go by this entry any more. */
  const pastOf = (place: number) => {
    const course = courseOf(place);
    const newer = prescribedAnew(entries[place] ?? {}, course.prescribedAt, recommended);
    if (newer) {
      const title = t('newerPrescription', formatDate(newer.course.prescribedAt, 'D MMMM YYYY'));
      return { title, body: [leftToRight(prescribedName(newer.drug)), dosesText(newer.course)].join('\n') };
    }
    // Of a medicine for life, a prescription says what a box holds.
    const isOver = Number(course.duration) < DAYS_OF_A_BOX && isSurelyOver(course);
    return isOver ? { title: t('courseIsOver'), body: t('askBeforeTakingAgain') } : undefined;
  };

  const press = (place: number) => {
    const past = chosen.includes(place) || standings[place]?.is === 'same' ? undefined : pastOf(place);
    if (!past) return void choose(place);
    askFirst(
      { ...past, yes: t('back'), no: t('goByThisOne') },
      () => {},
      () => choose(place),
    );
  };

  const choose = async (place: number) => {
    const { reminders: [reminder, ...more] = [], is } = standings[place] ?? {};
    const entry = entries[place] ?? {};
    const tick = () => setTicked([...chosen, place]);
    const name = leftToRight(entry.fdaDrug?.trade_name || prescribedName(entry));
    const add = () =>
      isForNeed(entry)
        ? askFirst({ title: t('onlyWhenNeeded', name), body: t('alarmRingsAnyway') }, tick)
        : tick();
    const coursesOf = (drugs: PrescribedDrug[]) =>
      drugs.map((one) => courseOfPrescription(one, consultation ?? {}));
    const held = (item: DrugReminder) => heldTogether(entry, entries, item);
    const change = (medicine?: string, item = reminder) =>
      navigation.navigate('QVDrugsAddEdit', {
        ...{ mode: 'edit', item, prescribed: item && coursesOf(held(item)), medicine },
      });
    const ofSame = entries.filter((one) => isOfSame(one, entry));
    // Nobody knows which of the entries is for which hour, and each would put its own dose in the place of all.
    const isShared =
      reminder &&
      ofSame.length > 1 &&
      held(reminder).length === 1 &&
      (reminder.drugReminderTimes?.length ?? 0) > 1;
    if (is === 'changed' && (more.length > 0 || isShared))
      askFirst(
        {
          title: `${t('asPrescribed')}\n${name}`,
          body: [...coursesOf(ofSame).map(dosesText), '', t('alarmsHaveOldDoses')].join('\n'),
          ...{ yes: t('drugReminderScreenTitle'), no: t('back') },
        },
        () => navigation.navigate('QVPhrDrugs', { phrId: patientId }),
      );
    else if (is === 'changed') change();
    else if (chosen.includes(place)) setTicked(chosen.filter((one) => one !== place));
    else if (!isFree(place)) return;
    // A dose that the doctor lessens step by step is prescribed as often.
    else if (
      entries.some(
        (one, at) => isTicked(at) && isOfSame(one, entry) && !areApart(one.frequency, entry.frequency),
      )
    )
      (await wantsBoth(name)) && add();
    else if (reminder) {
      // "Did the doctor prescribe both?" was true of one after the other, too.
      const old = medicineName(reminder);
      const isInstead = await askWhich(
        t('sameSubstance', old),
        [
          [t('oneInsteadOfOther', name, leftToRight(old)), true],
          [t('bothEachDay'), false],
        ],
        t('bothMayBeTooMuch'),
      );
      if (isInstead) change(prescribedName(entry));
      else if (isInstead === false) add();
    } else if (unknown.length > 0) {
      const same = await askWhich<DrugReminder | 'none'>(t('isItOneOfThese', name), [
        ...unknown.map((one): [string, DrugReminder] => [medicineName(one), one]),
        [t('isAnotherMedicine'), 'none'],
      ]);
      if (same === 'none') add();
      else if (same) change(prescribedName(entry), same);
    } else add();
  };

  const detailOf = (place: number): string => {
    const { fdaDrug } = entries[place] ?? {};
    const { reminders: all = [], is, isInOtherUnit } = standings[place] ?? {};
    const prescribed = sayCourse(courseOf(place));
    const past = is === 'same' ? undefined : pastOf(place);
    const known = is === 'alike' ? [] : all.map((one) => sayCourse(courseOfReminder(one)));
    return [
      fdaDrug?.generic_name && leftToRight(`(${fdaDrug.generic_name})`),
      ...prescribed.doses.map(({ text }) => text),
      prescribed.end,
      prescribed.instructions,
      past?.title,
      is === 'changed' && !past && t(isInOtherUnit ? 'reminderInOtherUnit' : 'reminderDiffers'),
      is === 'alike' && all[0] && t('sameSubstance', medicineName(all[0])),
      (is === 'same' || saved.includes(place)) && t('reminderWasAdded'),
      ...known.flatMap(({ doses, end }) => [
        ...doses.map(({ time, text }) => inReadingOrder(doseText(time, text))),
        end,
      ]),
    ]
      .filter(Boolean)
      .join('\n');
  };

  const next = () =>
    navigation.navigate('QVRecommDrugsAddEdit', {
      selectedList: chosen.map((place) => prescribedName(entries[place] ?? {})),
      stepper: chosen.length,
      phr_id: patientId,
      consultationId,
      prescription: chosen.map((place) => entries[place] ?? {}),
      consultation,
      known: reminders.map(({ reminder }) => reminder.qvo_drug_reminder_id),
      onSaved: (step) => setSaved((all) => [...all, ...chosen.slice(step, step + 1)]),
    });
  return (
    <ReplyView reply={reply}>
      {() => (
        <>
          <ScrollView contentContainerStyle={styles.content}>
            <View style={styles.heading}>
              <Text accessibilityRole="header" style={styles.title}>
                {t('ChooseDrugs')}
              </Text>
              <Text
                style={styles.count}
              >{`${t('drugsNumberr')} (${entries.length}) ${t('PrescriptionMedication')}`}</Text>
            </View>
            <Text style={styles.purpose}>{t('chooseDrugsTitle')}</Text>
            {others.length > 0 && (
              <Text style={styles.purpose}>
                {t('otherAlarmsRing', medicineNames(others.map(({ reminder }) => reminder)))}
              </Text>
            )}
            {entries.map((entry, place) => (
              <TickRow
                // biome-ignore lint/suspicious/noArrayIndexKey: a prescription can name a drug twice
                key={place}
                label={entry.fdaDrug?.trade_name || prescribedName(entry)}
                detail={detailOf(place)}
                isTicked={isTicked(place)}
                onPress={() => press(place)}
              />
            ))}
          </ScrollView>
          <QVButton
            label={t('next')}
            disabled={chosen.length === 0}
            onPress={next}
            containerStyle={[styles.next, { marginBottom: bottom + 16 }]}
          />
        </>
      )}
    </ReplyView>
  );
}

const styles = createStyles({
  content: { padding: 16, paddingBottom: 0 },
  heading: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
  },
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
  count: { color: '$gray3', fontSize: '$10n', lineHeight: 22 },
  purpose: { marginBottom: 16, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  next: { marginTop: 10, marginHorizontal: 16 },
});
