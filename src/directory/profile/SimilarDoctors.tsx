import { countryInfo } from '#/core/countries/countries';
import { getLocationSearch } from '#/core/endpoints';
import { navigationReset } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { QVDoctorCardA } from '#/directory/doctors/QVDoctorCardA';
import { TextButton } from '#/ui/buttons/TextButton';
import { useReply } from '#/ui/hooks/useReply';
import type { LocationProfile } from './locationProfile';
import { Section } from './sections';

type Props = { locationId?: number | string; profile: LocationProfile };

/** A few other doctors of the same specialty who can be booked, and the way to all of them. */
export function SimilarDoctors({ locationId, profile }: Props) {
  const { specialtyId, specialty: specialtyName } = profile;
  const chosen = useAppSelector((state) => state.general.daleelCountry);
  const membersCountry = useAppSelector((state) => state.loggedUser?.country?.country_id);

  const { data } = useReply(() =>
    getLocationSearch({
      page: 1,
      'per-page': 5,
      sort: '-allow_appointment',
      filter: {
        country_id:
          chosen?.countryId ?? membersCountry ?? countryInfo(Constants.COUNTRY_CODE)?.country_id ?? '',
        city_id: chosen?.cityId ?? '',
        location_type_id: profile.locationType,
        allow_appointment: 1,
        clinic_user: 1,
        ...(specialtyId !== '' && { 'specialty.id': specialtyId }),
      },
    }),
  );
  const others = data?.filter((one) => !isSameId(one.id, locationId)) ?? [];
  if (others.length === 0) return null;

  const showAll = () =>
    navigationReset('ContentTab', {
      routes: [{ name: 'QVDaleelSearchNew', params: { specialtyId, specialtyName } }],
    });

  return (
    <>
      <Section title={[t('doctors_same_specialty'), specialtyName].filter(Boolean).join(' - ')} />
      {others.map((doctor) => (
        <QVDoctorCardA key={doctor.id} item={doctor} />
      ))}
      <TextButton testID="watch_more" label={t('watch_more')} onPress={showAll} />
    </>
  );
}
