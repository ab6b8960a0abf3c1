/*
 * Finds, among the member's open appointments, the first one at a given place that can still be
 * cancelled. For a guest no request is made: the reply is an empty list built on the spot. As long
 * as there is no data the result is undefined, just as when nothing matches.
 */
import { getOpenAppointments } from '#/core/endpoints';
import type { Appointment } from '#/core/records/directory';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { canCancel } from './appointmentStatus';

/** The visit that the member still has ahead at a place. None for a guest. */
export function useOpenAppointment(locationId: number | string | undefined): Appointment | undefined {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const { data } = useReply<Appointment[]>(async () =>
    isMember ? getOpenAppointments('location,location.specialty') : { code: 200, data: [] },
  );
  if (!isMember) return undefined;
  return data?.filter(canCancel).find(({ location }) => isSameId(location?.location_id, locationId));
}
