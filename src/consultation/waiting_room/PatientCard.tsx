import { useState } from 'react';
import { View } from 'react-native';

import { LoggedUserImage } from '#/community/shared/LoggedUserImage';
import { consultationScreen } from '#/consultation/flow/steps';
import { editVitals, type Vitals } from '#/consultation/pre_questions/QVConsultationGenericInfo';
import { VitalsBoxes } from '#/consultation/preview/EditableInfoBox';
import { whenFree } from '#/consultation/shared/whenFree';
import { stackRoutes } from '#/core/navigation';
import type { ConsultationPatient } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isStockPicture } from '#/core/utils/people';
import { areMeasuresMeant } from '#/phr/shared/areMeasuresMeant';
import { changePerson } from '#/phr/shared/changePerson';
import { personName } from '#/phr/shared/shortName';
import { isRTL } from '#/platform/language';
import { planLeft } from '#/subscriptions/shared/planGives';
import { TextButton } from '#/ui/buttons/TextButton';
import { isLayerOpen } from '#/ui/overlays/layers';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { Text } from '#/ui/text/Text';

const isInCall = () => stackRoutes().at(-1)?.name === consultationScreen.inVoip;

type Props = { phrInfo: ConsultationPatient; isEditable: boolean };

/** The patient as the doctor will see them, and the member's plan. */
export function PatientCard({ phrInfo, isEditable }: Props) {
  const { name, image, age, date_of_birth, gender, phr } = phrInfo;
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const plan = subscription?.subscriptionPlan;
  const left = planLeft(subscription);
  const [saved, setSaved] = useState<Vitals>();
  const height = saved?.height || phr?.height;
  const weight = saved?.weight || phr?.weight;
  const smoker = saved?.smoker || phr?.smoker;

  const savePhrData = async (vitals: Vitals) => {
    const response = await changePerson(phrInfo.phr_id, vitals);
    if (response.code === 200) setSaved(response.data);
    else showAllResponseMessage(response);
    return response.code === 200;
  };
  const person = { phr_id: phrInfo.phr_id, name, image, height, weight, smoker, age, date_of_birth, gender };
  // The doctor has come. He goes by the record.
  const askAbout = async (measured: Vitals) => {
    const isFree = await whenFree(rememberMember(), () => isLayerOpen() || isInCall());
    if (isFree && (await areMeasuresMeant(person, measured, true))) savePhrData(measured);
  };
  const edit = () => editVitals(person, savePhrData, askAbout);

  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <LoggedUserImage image={image} style={isStockPicture(image) && styles.stockPicture} />
        <View style={styles.names}>
          <Text testID="patientName" style={styles.bold}>
            {personName(phrInfo)}
          </Text>
          {plan && <Text style={styles.small}>{isRTL() ? plan.arabic_name : plan.english_name}</Text>}
        </View>
        {left !== '' && (
          <View style={styles.count}>
            <Text testID="consultationCount" style={styles.bold}>
              {left}
            </Text>
            <Text style={styles.small}>{t('theConsultations')}</Text>
          </View>
        )}
      </View>
      <View style={styles.boxes}>
        <VitalsBoxes {...{ phr_id: phrInfo.phr_id, height, weight, smoker, age }} />
      </View>
      {isEditable && <TextButton testID="editPatient" label={t('editKey')} onPress={edit} />}
    </View>
  );
}

const styles = createStyles({
  card: { marginTop: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  stockPicture: { tintColor: '$gray4', backgroundColor: 'transparent' },
  names: { flex: 1 },
  count: { maxWidth: '40%', alignItems: 'center' },
  bold: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  small: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
  boxes: { marginTop: 12 },
});
