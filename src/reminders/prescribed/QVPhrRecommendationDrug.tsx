import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { frequencyText } from '#/consultation/shared/frequencyText';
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
import { ReplyView } from '#/ui/status/ReplyView';
import { inReadingOrder, leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { dosesOf } from '../drugs/doses';
import { drugName } from './Prescribed';
import { readPrescription, standingReminder } from './prescription';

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
  const { entries = [], reminders = [], patientId } = reply.data ?? {};
  usePersonTitle(navigation, t('drugReminderScreenTitle'), patientId);
  const [savedList, setSavedList] = useState<string[]>([]);
  const brandsOf = (names: string[]) => entries.filter((entry) => names.includes(drugName(entry)));
  const reminderOf = (name: string) => standingReminder(reminders, brandsOf([name]));
  const isSaved = (name: string) => savedList.includes(name) || reminderOf(name) !== undefined;

  // Brands of one substance are one choice.
  const [ticked, setTicked] = useState<string[]>([]);
  // Whoever comes back in the middle of the pass goes on with the next drug.
  const selectedList = ticked.filter((name) => !isSaved(name));

  const toggle = (name: string) => {
    if (isSaved(name)) return;
    if (selectedList.includes(name)) setTicked(selectedList.filter((one) => one !== name));
    else if (name && selectedList.length < MOST_DRUGS) setTicked([...selectedList, name]);
  };

  const next = () =>
    navigation.navigate('QVRecommDrugsAddEdit', {
      selectedList,
      stepper: selectedList.length,
      phr_id: patientId,
      consultationId,
      prescription: brandsOf(selectedList),
      onSaved: (name) => setSavedList((saved) => [...saved, name]),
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
            {entries.map((entry, place) => {
              const name = drugName(entry);
              const doses = dosesOf(reminderOf(name)).map(({ time, frequency }) =>
                inReadingOrder(doseText(time, frequency)),
              );
              return (
                <TickRow
                  // biome-ignore lint/suspicious/noArrayIndexKey: a prescription can name a drug twice
                  key={place}
                  label={entry.fdaDrug?.trade_name || name}
                  detail={[
                    leftToRight(`(${name})`),
                    frequencyText(entry.frequency ?? ''),
                    isSaved(name) && t('reminderWasAdded'),
                    ...doses,
                  ]
                    .filter(Boolean)
                    .join('\n')}
                  isTicked={isSaved(name) || selectedList.includes(name)}
                  onPress={() => toggle(name)}
                />
              );
            })}
          </ScrollView>
          <QVButton
            label={t('next')}
            disabled={selectedList.length === 0}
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
