import { useState } from 'react';

import { type Course, courseText } from '#/core/medicine/course';
import { getPreStackPage } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { Text } from '#/ui/text/Text';
import { DrugForm } from '../drugs/DrugForm';
import { asPrescribed, emptyEntry } from '../drugs/drugEntry';
import { addReminder } from '../drugs/saveReminder';
import { Prescribed } from './Prescribed';
import { QVStepperTwo } from './QVStepperTwo';

type Params = {
  /** The names of the chosen drugs. */
  selectedList: string[];
  phr_id?: PhrId;
  consultationId: number | string;
  /** As the doctor has prescribed them, in the same order. */
  courses: Course[];
  /** Gets the place of each drug that has its reminder. */
  onSaved?: (place: number) => void;
};

/** The reminder form, once for each chosen drug of a prescription. */
export function QVRecommDrugsAddEdit({ navigation, route }: ScreenProps<Params>) {
  const { selectedList, phr_id, consultationId, courses, onSaved } = route.params;
  const [index, setIndex] = useState(0);
  usePersonTitle(navigation, t('drugReminderScreenTitle'), phr_id);
  const course = courses[index] ?? { doses: [] };

  const goOn = () => {
    onSaved?.(index);
    if (index + 1 < selectedList.length) return setIndex(index + 1);
    if (!navigation.isFocused()) return;
    navigation.pop(getPreStackPage(navigation, 'QVPhrRecommendationDrug'));
    navigation.navigate('QVConsultationDetails', { consultationId }, { pop: true, merge: true });
  };

  return (
    <DrugForm
      key={index}
      // A dose that is lessened step by step has the same name in each.
      subject={[consultationId, selectedList[index], course.doses[0]?.quantity].join(' ')}
      phrId={phr_id}
      start={() => asPrescribed({ ...emptyEntry(), name: selectedList[index] ?? '' }, course, phr_id)}
      isNameFixed
      isChosen={({ name }) => selectedList.slice(0, index).includes(name ?? '')}
      saveLabel={t('AddToReminder')}
      onSave={(entry) => addReminder(entry, phr_id, selectedList.slice(index + 1))}
      onSaved={goOn}
    >
      <QVStepperTwo names={selectedList} index={index} style={styles.steps} />
      <Text accessibilityRole="header" style={styles.title}>
        {t('drugRemainderAddEditDrugNameTime')}
      </Text>
      <Prescribed lines={[courseText(course)].filter(Boolean)} />
    </DrugForm>
  );
}

const styles = createStyles({
  steps: { marginBottom: 16 },
  title: { marginBottom: 12, fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28 },
});
