import { pushScreen } from '#/core/navigation';
import type { BookingSlot, VisitType } from '#/core/records/clinics';
import type { DirectoryLocation } from '#/core/records/directory';
import { asMember } from '#/core/session/session';
import { feeText } from '#/directory/doctors/fees';
import { type Position, positionOf } from '#/directory/profile/maps';

/** The doctor, as the screens of a booking show them. The fees are finished texts. */
export type BookingDetails = {
  doctorName?: string;
  doctorImage?: string | null;
  doctorSpecialty?: string;
  doctorLocation?: string | null;
  doctorCountry?: DirectoryLocation['country'];
  visitFees?: string;
  /** Of a video visit. */
  inClinicServiceFees?: string;
  position?: Partial<Position> | null;
  /** The topic that the member is offered to read about afterwards. */
  subCategory?: { sub_category_id?: number; name_ar?: string; name_en?: string };
};

export type BookingStart = {
  locationId: number | string;
  bookingDetails?: BookingDetails;
  /** As the directory gives them. */
  availableAppointmentTypes?: unknown[] | null;
  /** Where the booking began, for the analytics. */
  source?: string;
};

export type ChosenBooking = Pick<BookingStart, 'locationId' | 'bookingDetails'> & {
  item: BookingSlot;
  type: VisitType;
  /** The slot's day, as the server names it. */
  unFormatCurentDate?: string;
};

/** From the doctor's record, as the profile reads it. */
export const bookingDetailsOf = (doctor: DirectoryLocation): BookingDetails => ({
  doctorName: doctor.full_name,
  doctorImage: doctor.imageLink,
  doctorSpecialty: doctor.specialty?.name,
  doctorLocation: doctor.address,
  doctorCountry: doctor.country,
  visitFees: feeText(doctor.visit_fees),
  inClinicServiceFees: feeText(doctor.inclinic_service_fee),
  position: positionOf(doctor),
  subCategory: doctor.subCategories?.[0],
});

export function openBooking(start: BookingStart): void {
  pushScreen('QVBookingSlotsNew', start);
}

/** Takes a chosen slot to its confirmation. A guest signs in on the way. */
export function sendBooking(booking: ChosenBooking): void {
  asMember(() => pushScreen('QVBookingConfirm', booking));
}
