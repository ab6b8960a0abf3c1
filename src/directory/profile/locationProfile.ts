import type { DirectoryLocation, Weekday } from '#/core/records/directory';
import { counted } from '#/core/text/counted';
import { type TextKey, t } from '#/core/text/translate';
import { convertTo12, hoursText } from '#/core/time/dates';
import { html2Plain } from '#/core/utils/html';
import type { IconName } from '#/ui/icons/registry';
import { positionOf } from './maps';

const WEEK: Weekday[] = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

export type LocationProfile = ReturnType<typeof locationProfile>;

const isNamed = (name?: string | null): name is string => Boolean(name);

/** What the profile shows of a place. */
export function locationProfile(place: DirectoryLocation) {
  return {
    image: place.imageLink?.trim() ?? '',
    name: place.full_name?.trim() ?? '',
    locationType: String(place.location_type_id ?? ''),
    specialty: place.specialty?.name ?? '',
    specialtyId: place.specialty?.specialty_id ?? '',
    location: [place.country?.name, place.city?.name].filter(isNamed).join(' - '),
    address: place.address ?? '',
    position: positionOf(place),
    bio: html2Plain(place.description),
    professionalBackground: html2Plain(place.professional_background),
    serviceTags: (place.serviceTags ?? []).map(({ tag_name }) => tag_name).filter(isNamed),
    insurances: (place.insurances ?? []).map(({ name }) => name).filter(isNamed),
    workingHours: workingHoursOf(place),
    visitInfo: visitInfoOf(place),
    allowAppointment: place.availableAppointmentTypes?.length !== 0 && place.member_id !== undefined,
  };
}

function workingHoursOf({ locationWorkingHours: hours }: DirectoryLocation) {
  return WEEK.flatMap((day) => {
    const times = [hours?.[`${day}_from`], hours?.[`${day}_to`]];
    if (!times.every(Boolean)) return [];
    return [{ label: day, value: hoursText(times.map((time) => convertTo12(time))) }];
  });
}

function visitInfoOf({ visit_fees, waiting_time, appointment_examination_type: type }: DirectoryLocation) {
  const entries: { label: TextKey; icon: IconName; value: string }[] = [
    { label: 'visitFees', icon: 'ic_money', value: visit_fees || '' },
    {
      label: 'waitingTime',
      icon: 'ic_watch',
      value: waiting_time ? counted('minutesCounted', waiting_time) : '',
    },
    {
      label: 'appointmentType',
      icon: 'ic_appointment_type',
      value: type ? t(type.toLowerCase().trim()) : '',
    },
  ];
  return entries.filter(({ value }) => value);
}
