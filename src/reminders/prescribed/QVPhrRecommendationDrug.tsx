import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { courseOfReminder, sayCourse } from '#/core/medicine/course';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { asWritten } from '#/core/text/asWritten';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { alarmFor } from './alarmFor';
import { prescribedName } from './prescribedDrug';
import { type PrescribedEntry, readPrescription } from './prescription';

type Params = {
  consultationId: number | string;
  /** The patient. Without one the consultation says who that is. */
  phr_id?: PhrId;
};

/** The drugs that a doctor prescribed, to tick those of which the member wants to be reminded. */
export function QVPhrRecommendationDrug({ navigation, route }: ScreenProps<Params>) {
  const { consultationId, phr_id } = route.params;
  const { bottom } = useSafeAreaInsets();
  const reply = useReply(() => readPrescription(consultationId, phr_id), consultationId);
  const { entries = [], reminders = [], patientId } = reply.data ?? {};
  usePersonTitle(navigation, t('drugReminderScreenTitle'), patientId);
  // By their places, since the prescription is read again after each reminder.
  const [saved, setSaved] = useState<number[]>([]);
  const [ticked, setTicked] = useState<number[]>([]);
  // Whoever comes back in the middle of the pass goes on with the next drug.
  const chosen = ticked.filter((place) => !saved.includes(place)).flatMap((place) => entries[place] ?? []);
  const isTicked = (entry: PrescribedEntry) => saved.includes(entry.place) || chosen.includes(entry);

  const press = async (entry: PrescribedEntry) => {
    if (chosen.includes(entry)) return setTicked(ticked.filter((place) => place !== entry.place));
    if (isTicked(entry)) return;
    const alarm = await alarmFor(entry, entries, entries.filter(isTicked), reminders);
    if (alarm === 'new') setTicked([...ticked, entry.place]);
    else if (alarm === 'in the list') navigation.navigate('QVPhrDrugs', { phrId: patientId });
    else if (alarm) navigation.navigate('QVDrugsAddEdit', { mode: 'edit', ...alarm });
  };

  const next = () =>
    navigation.navigate('QVRecommDrugsAddEdit', {
      selectedList: chosen.map(({ drug }) => prescribedName(drug)),
      phr_id: patientId,
      consultationId,
      courses: chosen.map(({ course }) => course),
      onSaved: (step) =>
        setSaved((all) => [...all, ...chosen.slice(step, step + 1).map(({ place }) => place)]),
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
            {entries.map((entry) => (
              <TickRow
                key={entry.place}
                label={entry.drug.fdaDrug?.trade_name || prescribedName(entry.drug)}
                detail={detailOf(entry)}
                isTicked={isTicked(entry)}
                onPress={() => press(entry)}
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

function detailOf({ drug, course, reminders, past }: PrescribedEntry): string {
  const substance = drug.fdaDrug?.generic_name;
  const { doses, end, instructions } = sayCourse(course);
  const known = reminders.map((one) => sayCourse(courseOfReminder(one)));
  return [
    substance && leftToRight(`(${substance})`),
    ...doses.map(({ text }) => text),
    end,
    instructions,
    past?.title,
    known.length > 0 && t('reminderWasAdded'),
    ...known.flatMap((one) => [
      ...one.doses.map(({ time, text }) => asWritten(doseText(time, text))),
      one.end,
    ]),
  ]
    .filter(Boolean)
    .join('\n');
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
