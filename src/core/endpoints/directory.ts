import type { Doctor, Shift } from '#/core/records/consultations';
import type { Appointment, DirectoryLocation, Specialty } from '#/core/records/directory';
import { api } from './endpoint';

export const getLocations = api.list('locations')<Doctor>;
export const getLocationSearch = api.get('locations/elastic-search');
export const getLocation = api.get('locations/{id}')<Doctor & DirectoryLocation>;
export const getLocationByMemberId = api.get('locations/view-by-member/{id}');
export const getSpecialities = api.list('specialties')<Specialty>;
export const getShiftsByDate = api.get('locations/date-available-shifts')<{ shifts?: Shift[] }>;
export const getBookingSlots = api.get('locations/available-slots/{location_id}');
export const bookAppointment = api.post('appointments');
export const cancelAppointment = api.put('appointments/{id}');
export const appointmentInfo = api.get('appointments/{id}')<Appointment>;
export const appointmentList = api.get('appointments');
export const getAppointments = api.list('appointments')<Appointment>;
export const getFacilities = api.get('clinic/facilities/{phr_id}/patient-facilities');
export const getTimeLine = api.get('clinic/timeline/{phr_id}/facilities/{facility_id}/timeline');
export const shareTimeLineFiles = api.post('clinic/timeline/share-files');
export const uploadTimeLine = api.post('clinic/timeline/upload-attachment', {
  args: 'file',
  fileKey: 'attachment',
});
export const saveTimeLineComments = api.post('clinic/timeline/{id}/add-comment');
