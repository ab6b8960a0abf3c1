/*
 * Lists the clinics that one person has visited, a page at a time, and gives each row the person
 * it needs to open that clinic's timeline. The person is the one named in the route, or else the
 * signed-in member. Clinics loads the pages and the person's name separately, so the list does not
 * wait for the name.
 */
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getPhrData } from '#/core/endpoints';
import type { ClinicFacility } from '#/core/records/clinics';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useReply } from '#/ui/hooks/useReply';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVNoResult } from '#/ui/status/QVNoResult';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { readFacilities } from './facilities';
import { QVFacilityItem } from './QVFacilityItem';

/**
 * The list's capacity, the page worked out from an offset and the size asked of the server all use
 * this number. If they differed, rows would be skipped or repeated.
 */
const PAGE_SIZE = 10;

type Params = { /** The member's own person when absent. */ phrId?: PhrId; phr?: PhrPerson };

/** The clinics in which one person was seen. */
export function QVClinicVisits({ route }: ScreenProps<Params | undefined>) {
  const member = useAppSelector((state) => state.loggedUser);
  // An id in the route wins over the member's own. It is also the key of Clinics, so a different
  // id mounts a new list and drops the rows of the person before.
  const phrId = route.params?.phrId || member?.myPhr?.phr_id || '';
  // A notification may name another person while the screen is open.
  return member ? <Clinics key={phrId} phrId={phrId} phr={route.params?.phr} /> : <SignInOffer />;
}

function Clinics({ phrId, phr }: { phrId: PhrId; phr?: PhrPerson }) {
  const { bottom } = useSafeAreaInsets();
  // A person from the route is wrapped as a 200 reply, which saves the request and lets both cases
  // go through the same hook.
  const person = useReply<PhrPerson>(
    async () => (phr ? { code: 200, data: phr } : getPhrData({ id: phrId, fields: 'name' })),
    phrId,
    { onFailure: (response) => showAllResponseMessage(response) },
  );
  return (
    <QVPaginatedList<ClinicFacility>
      idField="id"
      requestCapacity={PAGE_SIZE}
      fetchData={(offset) => readFacilities(phrId, pageAt(offset, PAGE_SIZE), PAGE_SIZE)}
      renderItem={({ item }) => <QVFacilityItem facility={item} phrId={phrId} phr={person.data} />}
      emptyView={<QVNoResult title={t('clinic_visits_x3')} />}
      style={styles.screen}
      contentContainerStyle={{ padding: 16, paddingBottom: bottom + 4 }}
    />
  );
}

const styles = createStyles({ screen: { backgroundColor: '$backGroundColor' } });
