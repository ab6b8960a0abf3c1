import type { Appointment } from '#/core/records/directory';
import { dayAndHour, placeTimeText } from '#/core/utils/moments';
import { Fact } from '#/directory/Fact';
import { Clocks } from './Clocks';

/** When a visit takes place. That of a video visit is told by the doctor's clock, wherever the phone is. */
export function VisitTime({ appointment }: { appointment: Appointment }) {
  const { appointment_date, consultation_type, location } = appointment;
  const [date, time] = dayAndHour(appointment_date);
  const [label, value] = placeTimeText(appointment_date);
  return (
    <>
      <Fact icon="ic_calendar_reskin" label={label} value={value} />
      {consultation_type === 'Video' && <Clocks country={location?.country} day={date} hour={time} />}
    </>
  );
}
