import { useState } from 'react';

import { isPiece } from '#/core/medicine/course';
import { scheduleOf } from '#/core/medicine/frequency';
import { getPreStackPage } from '#/core/navigation';
import type { Consultation, PrescribedDrug } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { localMoment } from '#/core/time/moments';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { Text } from '#/ui/text/Text';
import { DrugForm } from '../drugs/DrugForm';
import { type DrugEntry, emptyRow, QUANTITIES } from '../drugs/drugEntry';
import { addReminder } from '../drugs/saveReminder';
import { QVStepperTwo } from './QVStepperTwo';

/** Such a prescription says what a box holds, and not when a medicine ends. */
const DAYS_OF_A_BOX = 28;

type Params = {
  /** The names of the chosen drugs, and how many they are. */
  selectedList: string[];
  stepper: number;
  phr_id?: PhrId;
  consultationId: number | string;
  /** The doctor's entries for these drugs, in the same order, and the consultation that they are of. */
  prescription?: PrescribedDrug[];
  consultation?: Consultation;
  /** Gets the place of each drug that has its reminder. */
  onSaved?: (place: number) => void;
};

/** The reminder form, once for each chosen drug of a prescription. */
export function QVRecommDrugsAddEdit({ navigation, route }: ScreenProps<Params>) {
  const { selectedList, stepper, phr_id, consultationId, prescription, consultation, onSaved } = route.params;
  const [index, setIndex] = useState(0);
  usePersonTitle(navigation, t('drugReminderScreenTitle'), phr_id);

  const start = (): DrugEntry => {
    const drug = prescription?.[index] ?? {};
    const { frequency = '', doses = 1 } = scheduleOf(drug.frequency) ?? {};
    // 2 mg are not two tablets.
    const pieces =
      isPiece(drug.unit_of_dose) && QUANTITIES.find((one) => Number(one) === Number(drug.dosage));
    const times = Array.from({ length: doses }, () => emptyRow(pieces || ''));
    const { recommended_at, date_added } = consultation ?? {};
    const at = localMoment(recommended_at ?? date_added).valueOf() || Date.now();
    const days = Number(drug.duration);
    const prescribed = days > 0 && days < DAYS_OF_A_BOX ? { days, at } : null;
    return { name: selectedList[index] ?? '', frequency, times, end_date: null, prescribed };
  };

  const goOn = () => {
    onSaved?.(index);
    if (index + 1 < stepper) return setIndex(index + 1);
    if (!navigation.isFocused()) return;
    navigation.pop(getPreStackPage(navigation, 'QVPhrRecommendationDrug'));
    navigation.navigate('QVConsultationDetails', { consultationId }, { pop: true, merge: true });
  };

  return (
    <DrugForm
      key={index}
      start={start}
      isNameFixed
      saveLabel={t('AddToReminder')}
      onSave={(entry) => addReminder(entry, phr_id)}
      onSaved={goOn}
    >
      <QVStepperTwo count={stepper} index={index} names={selectedList} style={styles.steps} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('drugRemainderAddEditDrugNameTime')}
      </Text>
    </DrugForm>
  );
}

const styles = createStyles({
  steps: { marginBottom: 16 },
  title: { marginBottom: 12, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
