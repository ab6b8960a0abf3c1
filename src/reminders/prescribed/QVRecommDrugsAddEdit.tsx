import { useState } from 'react';

import { getPreStackPage } from '#/core/navigation';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { Text } from '#/ui/text/Text';
import { DrugForm } from '../drugs/DrugForm';
import { type DrugEntry, emptyEntry } from '../drugs/drugEntry';
import { addReminder } from '../drugs/saveReminder';
import { drugName, lastDayOf, Prescribed } from './Prescribed';
import { QVStepperTwo } from './QVStepperTwo';

type Params = {
  /** The names of the chosen drugs, and how many they are. */
  selectedList: string[];
  stepper: number;
  phr_id?: PhrId;
  consultationId: number | string;
  /** The doctor's entries for these drugs. */
  prescription?: PrescribedDrug[];
  /** Gets the name of each drug that has its reminder. */
  onSaved?: (name: string) => void;
};

/**
 * The reminder form, once for each chosen drug of a prescription. Where the doctor has set no end, the last such drug's
 * date is carried on.
 */
export function QVRecommDrugsAddEdit({ navigation, route }: ScreenProps<Params>) {
  const { selectedList, stepper, phr_id, consultationId, prescription = [], onSaved } = route.params;
  const [{ index, end_date }, setStep] = useState({ index: 0, end_date: null as DrugEntry['end_date'] });
  const name = selectedList[index] ?? '';
  usePersonTitle(navigation, t('drugReminderScreenTitle'), phr_id);
  const entries = prescription.filter((entry) => drugName(entry) === name);
  const lastDay = lastDayOf(entries);

  const save = async (entry: DrugEntry) => {
    if (!(await addReminder(entry, phr_id))) return;
    onSaved?.(name);
    if (index + 1 < stepper)
      return setStep({ index: index + 1, end_date: lastDay ? end_date : entry.end_date });
    if (!navigation.isFocused()) return;
    navigation.pop(getPreStackPage(navigation, 'QVPhrRecommendationDrug'));
    navigation.navigate('QVConsultationDetails', { consultationId }, { pop: true, merge: true });
  };

  return (
    <DrugForm
      key={index}
      start={() => ({ ...emptyEntry(), name, end_date: lastDay ?? end_date })}
      isNameFixed
      saveLabel={t('AddToReminder')}
      onSave={save}
    >
      <QVStepperTwo count={stepper} index={index} names={selectedList} style={styles.steps} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('drugRemainderAddEditDrugNameTime')}
      </Text>
      <Prescribed entries={entries} />
    </DrugForm>
  );
}

const styles = createStyles({
  steps: { marginBottom: 16 },
  title: { marginBottom: 12, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
