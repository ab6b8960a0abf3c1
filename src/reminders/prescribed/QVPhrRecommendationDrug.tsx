import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { frequencyText } from '#/core/medicine/frequency';
import type { ConsultationInfo, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { useReply } from '#/ui/hooks/useReply';
import { ReplyView } from '#/ui/status/ReplyView';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { prescribedName, readPrescription } from './prescription';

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
  const { consultation, entries = [], remindedOf = [], patientId } = reply.data ?? {};
  usePersonTitle(navigation, t('drugReminderScreenTitle'), patientId);
  // By their places: a prescription can name a drug twice.
  const [ticked, setTicked] = useState<number[]>([]);

  const press = (place: number) => {
    if (ticked.includes(place)) setTicked(ticked.filter((one) => one !== place));
    else if (ticked.length < MOST_DRUGS) setTicked([...ticked, place]);
  };

  const detailOf = (entry: PrescribedDrug): string => {
    const { generic_name, trade_name } = entry.fdaDrug ?? {};
    const hasReminder = remindedOf.some((name) => name === prescribedName(entry) || name === trade_name);
    return [
      generic_name && leftToRight(`(${generic_name})`),
      frequencyText(entry.frequency),
      hasReminder && t('reminderWasAdded'),
    ]
      .filter(Boolean)
      .join('\n');
  };

  const next = () =>
    navigation.navigate('QVRecommDrugsAddEdit', {
      selectedList: ticked.map((place) => prescribedName(entries[place] ?? {})),
      stepper: ticked.length,
      phr_id: patientId,
      consultationId,
      prescription: ticked.map((place) => entries[place] ?? {}),
      consultation,
      // Whoever comes back in the middle of the pass goes on with the next drug.
      onSaved: (step) => setTicked((all) => all.filter((place) => place !== ticked[step])),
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
                detail={detailOf(entry)}
                isTicked={ticked.includes(place)}
                onPress={() => press(place)}
              />
            ))}
          </ScrollView>
          <QVButton
            label={t('next')}
            disabled={ticked.length === 0}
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
