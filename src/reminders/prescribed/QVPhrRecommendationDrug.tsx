import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { courseOfReminder, sayCourse, sayPrescription } from '#/core/medicine/course';
import { medicineName } from '#/core/medicine/medicineName';
import type { ConsultationInfo } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { useReply } from '#/ui/hooks/useReply';
import { askFirst } from '#/ui/overlays/askFirst';
import { ReplyView } from '#/ui/status/ReplyView';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { prescribedName, readPrescription, standingOf } from './prescription';

const MOST_DRUGS = 5;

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
  const reply = useReply(() => readPrescription(consultationId, patient), consultationId);
  const { consultation, entries = [], reminders = [], patientId } = reply.data ?? {};
  usePersonTitle(navigation, t('drugReminderScreenTitle'), patientId);
  // By their places: a prescription can name a drug twice, and is read again after each reminder.
  const [saved, setSaved] = useState<number[]>([]);
  const [ticked, setTicked] = useState<number[]>([]);
  const standings = entries.map((entry) => standingOf(entry, entries, reminders));
  const isFree = (place: number) =>
    !saved.includes(place) && (!standings[place] || standings[place].is === 'alike');
  // Whoever comes back in the middle of the pass goes on with the next drug.
  const chosen = ticked.filter(isFree);

  const press = (place: number) => {
    const { reminder, is } = standings[place] ?? {};
    const add = () => setTicked([...chosen, place]);
    if (is === 'changed')
      navigation.navigate('QVDrugsAddEdit', { mode: 'edit', item: reminder, prescribed: entries[place] });
    else if (chosen.includes(place)) setTicked(chosen.filter((one) => one !== place));
    else if (!isFree(place) || chosen.length >= MOST_DRUGS) return;
    else if (reminder)
      askFirst({ title: t('sameSubstance', medicineName(reminder)), body: t('addItToo') }, add);
    else add();
  };

  const detailOf = (place: number): string => {
    const { fdaDrug, ...drug } = entries[place] ?? {};
    const { reminder, is } = standings[place] ?? {};
    const { dose, instructions } = sayPrescription(drug);
    const doses = reminder && is !== 'alike' ? sayCourse(courseOfReminder(reminder)).doses : [];
    return [
      fdaDrug?.generic_name && leftToRight(`(${fdaDrug.generic_name})`),
      dose,
      instructions,
      is === 'changed' && t('reminderDiffers'),
      is === 'alike' && reminder && t('sameSubstance', medicineName(reminder)),
      (is === 'same' || saved.includes(place)) && t('reminderWasAdded'),
      ...doses.map(({ time, text }) => inReadingOrder(doseText(time, text))),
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
            {entries.map((entry, place) => (
              <TickRow
                // biome-ignore lint/suspicious/noArrayIndexKey: a prescription can name a drug twice
                key={place}
                label={entry.fdaDrug?.trade_name || prescribedName(entry)}
                detail={detailOf(place)}
                isTicked={!isFree(place) || chosen.includes(place)}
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
