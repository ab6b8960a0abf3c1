/*
 * Turns the choices of the doctor search into a query for the server and into an analytics event.
 * Both functions only read the filter, and both take an empty text as no choice. They compare with
 * `''` instead of testing for truth, so an id of 0 would still count as chosen.
 */
import { trackEvent } from '#/core/analytics';
import { type LocationSearchQuery, LocationType } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { device } from '#/platform/device';

export type ChosenSpecialty = { specialtyId: number | string; specialtyName: string };

/** What narrows and orders the doctors. An empty text is no choice. */
export type DoctorFilter = ChosenSpecialty & {
  /** Clinic visits; else video calls. */
  filterByClinic: boolean;
  cityId: number | '';
  cityName: string;
};

export const NO_SPECIALTY = { specialtyId: '', specialtyName: '' } as const;
export const NO_CITY = { cityId: '', cityName: '' } as const;

const CLINIC_COUNTRIES = ['JO', 'SA', 'EG'];
const VIDEO_ORDER = '-clinic_user,-clinic_patients_count,-clinic_user,-answers_count,-profile_completion';
const BOOKABLE_FIRST = `-allow_appointment,${VIDEO_ORDER}`;

/**
 * A missing country code becomes an empty text, which is not in the list, so the answer is then
 * false.
 */
export const offersClinicBooking = (): boolean => CLINIC_COUNTRIES.includes(Constants.COUNTRY_CODE ?? '');

type Search = { keyword: string; countryId?: number; isVisitTypeChosen: boolean };

/** The visit type only orders the doctors, and only once the user has chosen it. */
export function doctorQuery(filter: DoctorFilter, search: Search): LocationSearchQuery {
  // Without a specialty its key is left out altogether, since spreading `false` adds nothing,
  // while a missing country or city is sent as an empty text. `VIDEO_ORDER` needs both a chosen
  // visit type and `filterByClinic` false.
  return {
    keyword: search.keyword,
    filter: {
      ...(filter.specialtyId !== '' && { 'specialty.id': filter.specialtyId }),
      location_type_id: LocationType.doctor,
      country_id: search.countryId ?? '',
      city_id: filter.cityId,
    },
    sort: search.isVisitTypeChosen && !filter.filterByClinic ? VIDEO_ORDER : BOOKABLE_FIRST,
  };
}

export function trackFilter({
  filterByClinic,
  cityId,
  cityName,
  specialtyId,
  specialtyName,
}: DoctorFilter): void {
  trackEvent('Doctor List Filtered', {
    'Appointment Type': filterByClinic ? 'Walkin' : 'Video',
    'Is City Filtered': cityId === '' ? 'No' : 'Yes',
    'Is Speciality Filtered': specialtyId === '' ? 'No' : 'Yes',
    'Is Insurance Filtered': 'No',
    Country: Constants.COUNTRY_CODE,
    Platform: device.os,
    ...(cityId !== '' && { City: cityName }),
    ...(specialtyId !== '' && { Speciality: specialtyName }),
  });
}
