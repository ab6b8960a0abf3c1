import { ScrollView, View } from 'react-native';

import { getAvailableCDMDoctors } from '#/core/endpoints';
import { navigate } from '#/core/navigation';
import type { PhrId } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { LinkCard } from '../parts/LinkCard';
import { useBlueBar } from '../parts/useBlueBar';
import { DoctorLines } from './DoctorLines';

/** The doctors with whom an enrolled person can book. */
export function QVDoctorsList({ navigation, route }: ScreenProps<{ phrId: PhrId; tw_user_id: number }>) {
  useBlueBar(navigation, t('BookAppointmentWithDoctor'));
  usePersonTitle(navigation, t('BookAppointmentWithDoctor'), route.params.phrId);
  const doctors = useReply(readDoctors, '', { onFailure: showAllResponseMessage });

  return (
    <View style={styles.screen}>
      <ReplyView
        reply={doctors}
        empty={<EmptySection icon="ic_blue_doctor" title={t('noProgrammeDoctors')} />}
      >
        {(rows) => (
          <ScrollView contentContainerStyle={styles.content}>
            {rows.map((selectedDoctor) => (
              <LinkCard
                key={selectedDoctor.location_id}
                onPress={() => navigate('QVDoctorsTimeSlots', { ...route.params, selectedDoctor })}
              >
                <DoctorLines doctor={selectedDoctor} picture={selectedDoctor.imageLink} isTicked />
              </LinkCard>
            ))}
          </ScrollView>
        )}
      </ReplyView>
    </View>
  );
}

function readDoctors() {
  return getAvailableCDMDoctors({
    tw_patient_category_id: Constants.DIABETES_CATEGORY_ID(),
    expand: 'specialty,locationRating.locationRatingDetails',
  });
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: '$backgroundBlue' },
  content: { gap: 12, padding: 16, paddingBottom: 40 },
});
