import { getOpenAppointments } from '#/core/endpoints';
import type { Appointment } from '#/core/records/directory';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { canCancel } from './appointmentStatus';

type Id = number | string | undefined;

/**
 * The visit that the member still has ahead at a place. Who has two there may mean the one of `wanted`. None for a
 * guest.
 */
export function useOpenAppointment(locationId: Id, wanted: Id): Partial<Appointment> | undefined {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const { data } = useReply<Appointment[]>(async () =>
    isMember ? getOpenAppointments('location') : { code: 200, data: [] },
  );
  if (!isMember) return undefined;
  const known = data
    ?.filter(canCancel)
    .find(({ appointment_id, location }) =>
      wanted ? isSameId(appointment_id, wanted) : isSameId(location?.location_id, locationId),
    );
  return known ?? (wanted ? { appointment_id: Number(wanted) } : undefined);
}
