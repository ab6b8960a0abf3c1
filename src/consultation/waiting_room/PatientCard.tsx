/*
 * Shows the patient's picture, name and vitals beside the plan and consultation count of the
 * logged-in member, who may be somebody else. The patient comes in as a prop and the plan from the
 * store. An edit goes to the server first, and its answer is kept in the card's own state, laid
 * over the prop from then on.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { editVitals, type Vitals } from '#/consultation/pre_questions/QVConsultationGenericInfo';
import { VitalsBoxes } from '#/consultation/preview/EditableInfoBox';
import type { ConsultationPatient } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { changePerson } from '#/phr/shared/changePerson';
import { isRTL } from '#/platform/language';
import { consultationCount } from '#/subscriptions/shared/plans/consultationCount';
import { TextButton } from '#/ui/buttons/TextButton';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';

type Props = { phrInfo: ConsultationPatient; isEditable: boolean };

/** The patient as the doctor will see them, and the member's plan. */
export function PatientCard({ phrInfo, isEditable }: Props) {
  const { name, image, age, phr } = phrInfo;
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const plan = subscription?.subscriptionPlan;
  const { count, total } = consultationCount(subscription);
  // What the server sent back after an edit. The prop does not change with it, so without this the
  // card would go on showing the old values.
  const [saved, setSaved] = useState<Vitals>();
  // A saved 180 wins over 175 in the record. Before an edit, or where the saved value is empty or
  // 0, the record's own shows.
  const height = saved?.height || phr?.height;
  const weight = saved?.weight || phr?.weight;
  const smoker = saved?.smoker || phr?.smoker;

  // Only a code of 200 changes the card. Otherwise the response is shown as a message and the
  // earlier values stand.
  const savePhrData = async (vitals: Vitals) => {
    const response = await changePerson(phrInfo.phr_id, vitals);
    if (response.code === 200) setSaved(response.data);
    else showAllResponseMessage(response);
  };
  // Starts from the values on show, so a second edit builds on the first.
  const edit = () => editVitals({ height, weight, smoker, age }, savePhrData);

  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <LoggedUserImage image={image} style={isStockPicture(image) && styles.stockPicture} />
        <View style={styles.names}>
          <Text testID="patientName" style={styles.bold}>
            {name}
          </Text>
          {plan && <Text style={styles.small}>{isRTL() ? plan.arabic_name : plan.english_name}</Text>}
        </View>
        {count !== '' && (
          <View style={styles.count}>
            <Text testID="consultationCount" style={styles.bold}>
              {leftToRight(count + total)}
            </Text>
            <Text style={styles.small}>{t('theConsultations')}</Text>
          </View>
        )}
      </View>
      <View style={styles.boxes}>
        <VitalsBoxes hasUnits {...{ height, weight, smoker, age }} />
      </View>
      {isEditable && <TextButton testID="editPatient" label={t('editKey')} onPress={edit} />}
    </View>
  );
}

/**
 * `stockPicture` is laid only on stock pictures, because a tint colours the whole image and would
 * turn a real photo into a grey shape.
 */
const styles = createStyles({
  card: { marginTop: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  stockPicture: { tintColor: '$gray4', backgroundColor: 'transparent' },
  names: { flex: 1 },
  count: { alignItems: 'center' },
  bold: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  small: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  boxes: { marginTop: 12 },
});
