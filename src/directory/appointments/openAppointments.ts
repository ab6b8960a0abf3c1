import { getOpenAppointments } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { Appointment } from '#/core/records/directory';
import { useAppSelector } from '#/core/store/store';
import { useReply } from '#/ui/hooks/useReply';

/** The visits that the member still has ahead, read again after each booking or cancellation. None for a guest. */
export function useOpenAppointments(expand: string): Appointment[] | undefined {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const { data, reload } = useReply<Appointment[]>(async () =>
    isMember ? getOpenAppointments(expand) : { code: 200, data: [] },
  );
  useEvent('updateBookingList', reload);
  return data;
}

export const appointmentAt = (
  appointments: Appointment[] | undefined,
  locationId: number | string | undefined,
) =>
  appointments?.find(
    ({ location }) => location?.location_id && String(location.location_id) === String(locationId),
  );
