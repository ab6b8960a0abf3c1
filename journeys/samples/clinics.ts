import type { BookingDetails } from '../../src/directory/booking/openBooking';
import { type Samples, sentPerson } from './sample';

const doctorAt = (url: string): BookingDetails => ({
  doctorName: 'د. باسل قاسم',
  doctorImage: `${url}/cdn/faces/man-doctor-1.svg`,
  doctorSpecialty: 'غدد وسكري',
  doctorLocation: 'شارع الخالدي، عمّان',
  visitFees: '25.00 JOD',
  inClinicServiceFees: '15.00 JOD',
  position: { latitude: '31.97', longitude: '35.93' },
  subCategory: { sub_category_id: 39, name_ar: 'السكري', name_en: 'Diabetes' },
});

export const clinicSamples = {
  QVBookingSlotsNew: {
    params: ({ url }) => ({
      locationId: 2002,
      bookingDetails: doctorAt(url),
      availableAppointmentTypes: ['Walk-in', 'Video'],
    }),
  },
  QVBookingConfirm: {
    params: ({ url }) => ({
      locationId: 2002,
      bookingDetails: doctorAt(url),
      item: { slot_from: '17:00', slot_to: '17:30', status: 1 },
      type: 'Video',
      unFormatCurentDate: '2030-03-05',
    }),
  },
  QVBookingList: [{}, { name: 'none', as: 'huda' }],
  QVClinicVisits: [{}, { name: 'none', as: 'huda', params: sentPerson }],
  QVVisitDetails: {
    params: (setting) => ({
      ...sentPerson(setting),
      facility: {
        id: 1,
        name: 'عيادة الياسمين',
        about: 'نسائية وتوليد',
        avatar: `${setting.url}/cdn/topics/hospital.svg`,
      },
    }),
  },
} satisfies Samples;
