import { getOpenAppointments } from '#/core/endpoints';
import type { Appointment } from '#/core/records/directory';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { canCancel } from './appointmentStatus';

/** The visits that the member still has ahead at a place, the next one first. None for a guest. */
export function useOpenAppointments(locationId: number | string | undefined): Appointment[] {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const { data } = useReply<Appointment[]>(async () =>
    isMember ? getOpenAppointments() : { code: 200, data: [] },
  );
  const isHere = ({ location }: Appointment) => isSameId(location?.location_id, locationId);
  return (isMember && data?.filter((one) => canCancel(one) && isHere(one))) || [];
}
