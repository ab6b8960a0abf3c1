/*
 * Loads one place by its id and picks the page for its kind: a doctor gets a page with booking and
 * similar doctors, any other place gets `PlaceDetails`. The record first passes through
 * `locationProfile` and `locationRows`, which prepare what the pages show. The member's open
 * appointment is looked up separately by the same id and goes only to the doctor's page, together
 * with the way to cancel it.
 */
import { useLayoutEffect } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import { getLocation } from '#/core/endpoints';
import { shareContent } from '#/core/links/sharing';
import { type DirectoryLocation, LocationType } from '#/core/records/directory';
import type { ScreenProps } from '#/core/routes';
import { deployment } from '#/core/settings/deployment';
import { t } from '#/core/text/translate';
import { useOpenAppointment } from '#/directory/appointments/openAppointments';
import { showCancelBooking } from '#/directory/appointments/showCancelBooking';
import { bookingDetailsOf, openBooking } from '#/directory/booking/openBooking';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { useReply } from '#/ui/hooks/useReply';
import type { IconName } from '#/ui/icons/registry';
import { ReplyView } from '#/ui/status/ReplyView';
import { locationProfile } from './locationProfile';
import { locationRows } from './locationRows';
import { PlaceDetails } from './PlaceDetails';
import { QVNewDoctorDetails } from './QVNewDoctorDetails';
import { SimilarDoctors } from './SimilarDoctors';

/**
 * Related records to be sent along with the place. `book`, for one, reads
 * `availableAppointmentTypes` from the answer.
 */
const EXPAND =
  'country,city,subCategories,availableAppointmentTypes,locationWorkingHours,insurances,specialty';

type Params = {
  locationId?: number | string;
  /** The same, as links and notifications name it. */
  contentId?: number | string;
  /** For analytics. */
  specialty?: string;
  /** For a place without a picture of its own. */
  placeholderImage?: IconName;
};

/** A doctor, a hospital, a laboratory or a pharmacy, with the ways to reach it. */
export function QVDaleelDetails({ navigation, route }: ScreenProps<Params>) {
  const { locationId, contentId, specialty = '', placeholderImage } = route.params ?? {};
  // The id may be a number from a list or a text from a link and is passed on unchanged, so
  // whatever compares it has to allow for both.
  const id = locationId ?? contentId;
  const insets = useSafeAreaInsets();
  const place = useReply(() => getLocation({ id, expand: EXPAND }), id);
  const appointment = useOpenAppointment(id);

  // The specialty is the one the opener sent, not the one in the loaded record, so it is empty
  // when the route brought none.
  const track = (event: string) => trackEvent(event, { 'Doctor ID': id, 'Doctor Speciality': specialty });

  const share = () => {
    shareContent(`https://${deployment.webSiteHost}/الدليل-الطبي/${id ?? ''}`);
    track('Doctor Profile Shared');
  };
  // Without a list of dependencies this runs after each render, so the header's button always
  // holds the latest `share`, with the current id and specialty.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        navigationItem({ icon: 'ic_share_reskin', label: t('share'), size: 22, callBack: share }),
    });
  });

  // Does nothing without an open appointment. Once the callback runs, the screen is left only if
  // it still has the focus, so a user who has moved on is not taken back.
  const cancel = () =>
    appointment && showCancelBooking(appointment, () => navigation.isFocused() && navigation.goBack());

  const book = (doctor: DirectoryLocation) =>
    openBooking({
      locationId: id ?? '',
      bookingDetails: bookingDetailsOf(doctor),
      availableAppointmentTypes: doctor.availableAppointmentTypes,
      source: 'Doctor Profile',
    });

  // Called only with a loaded record. `track` goes into the rows so that their events carry the
  // same id and specialty as the others from this screen.
  const bodyOf = (record: DirectoryLocation) => {
    const profile = locationProfile(record);
    const rows = locationRows(record, track);
    if (profile.locationType !== LocationType.doctor) {
      return <PlaceDetails data={profile} locationRows={rows} placeholderImage={placeholderImage} />;
    }
    return (
      <>
        <QVNewDoctorDetails
          data={profile}
          locationRows={rows}
          appointment={appointment}
          showCancelBooking={cancel}
          onBook={() => book(record)}
        />
        <SimilarDoctors locationId={id} profile={profile} />
      </>
    );
  };

  return (
    <ReplyView reply={place}>
      {(record) => (
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingBottom: insets.bottom + 16 }}
        >
          {bodyOf(record)}
        </ScrollView>
      )}
    </ReplyView>
  );
}
