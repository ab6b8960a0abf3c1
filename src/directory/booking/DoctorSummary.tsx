/*
 * Shows the doctor's picture, name and specialty from the booking details, and beneath them the
 * location, whose row is left out when it is empty or missing.
 */
import { Fact } from '#/directory/Fact';
import { NameRow } from '#/directory/NameRow';
import type { BookingDetails } from './openBooking';

/** Whom one books with, and where. */
export function DoctorSummary({ details }: { details: BookingDetails }) {
  const { doctorImage, doctorName, doctorSpecialty, doctorLocation } = details;
  return (
    <>
      <NameRow picture={doctorImage} name={doctorName} about={doctorSpecialty} size={67} />
      {doctorLocation ? <Fact icon="ic_reskinLocation" label={doctorLocation} /> : null}
    </>
  );
}
