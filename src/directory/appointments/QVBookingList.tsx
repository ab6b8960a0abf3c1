/*
 * Shows a signed-in member two tabs: a paged list of appointments, and the clinics visited by a
 * chosen person of the family. QVBookingList holds the tab, the chosen person and the staff
 * lookups, while Appointments and Visits fetch their own data once they are shown. The choice
 * flows from PersonTabs through personId into Visits, which reads the clinics again for a new id.
 * A guest gets the sign-in offer instead.
 */
import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { trackEvent } from '#/core/analytics';
import { appointmentList } from '#/core/endpoints';
import type { Appointment } from '#/core/records/directory';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { readClinics, type StaffLookups } from '#/directory/visits/facilities';
import { QVFacilityItem } from '#/directory/visits/QVFacilityItem';
import { isOwnPerson } from '#/phr/shared/relations';
import { PersonTabs } from '#/phr/shared/views/PersonTabs';
import { Pressable } from '#/ui/buttons/Pressable';
import { useReply } from '#/ui/hooks/useReply';
import { pageAt } from '#/ui/lists/pageAt';
import { QVPaginatedList } from '#/ui/lists/QVPaginatedList';
import { ReplyView } from '#/ui/status/ReplyView';
import { SignInOffer } from '#/ui/status/SignInOffer';
import { Text } from '#/ui/text/Text';
import { AppointmentCard } from './AppointmentCard';
import { NothingBooked } from './NothingBooked';

/**
 * Shared by the list, the page calculation and the request, which must agree on it.
 */
const PAGE_SIZE = 20;

/**
 * page is both the React key of a tab and the page name sent to analytics. The state holds one of
 * these very objects and tabs are compared by identity, so a copy of an entry would match neither
 * tab.
 */
const TABS = [
  { title: 'appointmentsTabTitle', page: 'My appointments' },
  { title: 'visitsTabTitle', page: 'My Visits' },
] as const;
const [APPOINTMENTS] = TABS;

/** The member's appointments, and the clinics in which the family was seen. */
export function QVBookingList() {
  const member = useAppSelector((state) => state.loggedUser);
  const [tab, setTab] = useState<(typeof TABS)[number]>(APPOINTMENTS);
  // Stays undefined until a person is pressed, so the default keeps following the member's own
  // record, even if that changes later.
  const [chosenId, setChosenId] = useState<PhrId>();
  // Kept here and not in Visits, which unmounts when the other tab is shown, so that doctors
  // already looked up survive the change. The initializer makes one map for the life of the
  // screen.
  const [lookups] = useState<StaffLookups>(() => new Map());

  const personId = chosenId ?? member?.myPhr?.phr_id ?? '';
  // The chosen id can be a string while phr_id is a number, hence isSameId: '3' finds the record
  // 3. myPhr is appended in case phrs lacks it. With no match person is undefined, and Visits then
  // offers no booking.
  const person = [...(member?.phrs ?? []), member?.myPhr].find((one) => isSameId(one?.phr_id, personId));

  // Reports the first tab once, on mount; later changes are reported by choose. The void keeps
  // React from taking the result of trackEvent for a cleanup function.
  useEffect(() => void trackEvent('Screen Presented', { page: APPOINTMENTS.page }), []);
  const choose = (next: typeof tab) => {
    trackEvent('Screen Presented', { page: next.page });
    setTab(next);
  };

  // Must stay below the hooks, which have to run in the same order whether or not there is a
  // member.
  if (!member) return <SignInOffer />;
  return (
    <View style={styles.screen}>
      <View accessibilityRole="tablist" style={styles.pills}>
        {TABS.map((one) => (
          <Pressable
            key={one.page}
            accessibilityRole="tab"
            aria-selected={one === tab}
            onPress={() => choose(one)}
            style={[styles.pill, one === tab && styles.selectedPill]}
          >
            <Text maxFontSizeMultiplier={1.6} style={[styles.pillLabel, one === tab && styles.selectedLabel]}>
              {t(one.title)}
            </Text>
          </Pressable>
        ))}
      </View>
      {tab === APPOINTMENTS ? (
        <Appointments />
      ) : (
        <>
          <PersonTabs selected={personId} onSelect={setChosenId} />
          <Visits lookups={lookups} phrId={personId} phr={person} />
        </>
      )}
    </View>
  );
}

function Appointments() {
  const { bottom } = useSafeAreaInsets();
  // The list asks by item offset and the endpoint by page, so pageAt translates. If
  // requestCapacity and per-page differed, pages would no longer line up with the offsets. The
  // heading is drawn along with the first item, so an empty list shows none.
  return (
    <QVPaginatedList<Appointment>
      idField="appointment_id"
      requestCapacity={PAGE_SIZE}
      fetchData={(offset) =>
        appointmentList({
          expand: 'location,location.specialty',
          sort: '-appointment_date',
          page: pageAt(offset, PAGE_SIZE),
          'per-page': PAGE_SIZE,
        })
      }
      renderItem={({ item, index }) => (
        <>
          {index === 0 && <Heading>{t('Detailsofvisits')}</Heading>}
          <AppointmentCard appointment={item} />
        </>
      )}
      emptyView={<NothingBooked icon="ic_calendar_reskinTwo" title={t('noappointments')} />}
      contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom + 12 }}
    />
  );
}

type VisitsProps = { lookups: StaffLookups; phrId: PhrId; phr?: PhrPerson };

function Visits({ lookups, phrId, phr }: VisitsProps) {
  const { bottom } = useSafeAreaInsets();
  // phrId is also passed as the key: a new person starts a new read, and a late answer for the
  // previous one is not shown.
  const clinics = useReply(() => readClinics(phrId, lookups), phrId);
  // Booking is offered for the member's own record alone. A person who was not found counts as
  // someone else.
  const empty = (
    <NothingBooked
      icon="ic_calendar_Visit_reskinTwo"
      title={t('noVisitsAppointment')}
      offersBooking={phr !== undefined && isOwnPerson(phr)}
    />
  );
  return (
    <ReplyView reply={clinics} empty={empty}>
      {(facilities) => (
        <ScrollView contentContainerStyle={{ padding: 16, paddingBottom: bottom + 12 }}>
          <Heading>{t('Listofdoctors')}</Heading>
          {facilities.map((facility) => (
            <QVFacilityItem key={facility.id} facility={facility} phrId={phrId} phr={phr} />
          ))}
        </ScrollView>
      )}
    </ReplyView>
  );
}

function Heading({ children }: { children: string }) {
  return (
    <Text accessibilityRole="header" style={styles.heading}>
      {children}
    </Text>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  pills: { flexDirection: 'row', margin: 16, marginBottom: 12, borderRadius: 22, backgroundColor: '$gray7' },
  pill: { flex: 1, minHeight: 44, justifyContent: 'center', borderRadius: 22 },
  selectedPill: { backgroundColor: '$primaryColor2' },
  pillLabel: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$13n', textAlign: 'center' },
  selectedLabel: { color: 'white' },
  heading: { marginBottom: 8, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
});
