import type {
  BookingSlotDay,
  FacilitiesBody,
  TimelineAttachment,
  TimelineItem,
} from '#/core/records/clinics';
import type { Doctor, Shift } from '#/core/records/consultations';
import type {
  Appointment,
  DirectoryLocation,
  LocationFacets,
  LocationHit,
  Specialty,
} from '#/core/records/directory';
import { api } from './endpoint';

export const getLocations = api.list('locations')<Doctor>;
export const getLocationSearch = api.list('locations/elastic-search')<LocationHit>;
/** The same search with `facet`, which counts the hits in place of listing them. */
export const getLocationFacets = api.get('locations/elastic-search')<LocationFacets>;
export const getLocation = api.get('locations/{id}')<Doctor & DirectoryLocation>;
export const getLocationByMemberId = api.get('locations/view-by-member/{id}')<DirectoryLocation>;
export const getSpecialities = api.list('specialties')<Specialty>;
export const getShiftsByDate = api.get('locations/date-available-shifts')<{ shifts?: Shift[] }>;
export const getBookingSlots = api.get('locations/available-slots/{location_id}')<BookingSlotDay>;
export const bookAppointment = api.post('appointments');
export const cancelAppointment = api.put('appointments/{id}');
export const appointmentInfo = api.get('appointments/{id}')<Appointment>;
export const appointmentList = api.list('appointments')<Appointment>;
export const getAppointments = api.list('appointments')<Appointment>;
export const getFacilities = api.get('clinic/facilities/{phr_id}/patient-facilities')<FacilitiesBody>;
export const getTimeLine = api.list(
  'clinic/timeline/{phr_id}/facilities/{facility_id}/timeline',
)<TimelineItem>;
export const shareTimeLineFiles = api.post('clinic/timeline/share-files');
export const uploadTimeLine = api.post('clinic/timeline/upload-attachment', {
  args: 'file',
  fileKey: 'attachment',
})<TimelineAttachment>;
export const saveTimeLineComments = api.post('clinic/timeline/{id}/add-comment')<{ comment?: string | null }>;
