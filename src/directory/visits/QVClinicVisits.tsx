import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { navigate } from '#/core/navigation';
import type { ClinicFacility } from '#/core/records/clinics';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { Navigation, ScreenProps } from '#/core/routes';
import { hasLeftFamily } from '#/core/session/family';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { usePerson } from '#/phr/shared/usePerson';
import { usePersonTitle } from '#/phr/shared/usePersonTitle';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { NotHere } from '#/ui/status/NotHere';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { readFacilities } from './facilities';
import { QVFacilityItem } from './QVFacilityItem';

const PAGE_SIZE = 10;

type Params = { /** The member's own person when absent. */ phrId?: PhrId; phr?: PhrPerson };

/** The clinics in which one person was seen. */
export function QVClinicVisits({ navigation, route }: ScreenProps<Params | undefined>) {
  const member = useAppSelector((state) => state.loggedUser);
  const phrId = route.params?.phrId || member?.myPhr?.phr_id || '';
  if (member && hasLeftFamily(phrId)) return <NotHere />;
  // A notification may name another person while the screen is open.
  return member ? <Clinics key={phrId} phrId={phrId} navigation={navigation} /> : <SignInOffer />;
}

function Clinics({ phrId, navigation }: { phrId: PhrId; navigation: Navigation }) {
  const { bottom } = useSafeAreaInsets();
  const person = usePerson(phrId);
  usePersonTitle(navigation, t('clinic_visits_x1'), phrId);
  return (
    <QVPaginatedList<ClinicFacility>
      idField="id"
      requestCapacity={PAGE_SIZE}
      fetchData={(offset) => readFacilities(phrId, pageAt(offset, PAGE_SIZE), PAGE_SIZE)}
      renderItem={({ item }) => <QVFacilityItem facility={item} phrId={phrId} phr={person} />}
      emptyView={
        <QVNoResult
          title={t('clinic_visits_x3')}
          subTitle={t('bookAppointmentAndPay')}
          action1Label={t('BookAppointmentWithDoctor')}
          onPressAction1={() => navigate('QVDaleelSearchNew')}
        />
      }
      style={styles.screen}
      contentContainerStyle={{ padding: 16, paddingBottom: bottom + 4 }}
    />
  );
}

const styles = createStyles({ screen: { backgroundColor: '$backGroundColor' } });
