import { isAtHand, isRoomOf, roomOf } from '#/consultation/flow/steps';
import { truth } from '#/consultation/tracking/look';
import { closeScreens, navigate, stackRoutes } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { TargetRoute } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

type Screens = readonly TargetRoute[];

/** Whether the doctor's chat or call is open: who is led away from there loses precious time. */
export function isWithDoctor(): boolean {
  const request = Constants.store?.getState().consultation ?? null;
  return isWithDoctors(request) && stackRoutes().some((screen) => isRoomOf(request.id, screen));
}

/** The voice calls that ring or run. A screen may stay open after its call. */
export const voiceCalls = new Set<string>();

/** Opens the chat, the call or the waiting room, above whatever is open. */
export function openConsultation(request: ConsultationRequest): void {
  const room = roomOf(request);
  // Nobody is in two chats. To go back to the older one would close what is being written above it.
  if (!isAtHand(request, stackRoutes())) closeScreens(({ name }) => name === room);
  navigate(room, request);
}

/** True while nobody can say how the running consultation stands. */
export const useIsOutOfReach = (): boolean => useTinyStore(truth).isOutOfReach ?? false;

/** The screens above the tabs, as the navigator has reported them last. */
export const openScreens = tinyStore<Screens>([]);

/** Whether somebody is in a form, a payment or a consultation, which nothing may cover. */
export const isOccupied = (screens: Screens, request: ConsultationRequest | null): boolean =>
  screens.length > 0 || isWithDoctors(request);

/** The running consultation, while none of the open screens leads back to it. */
export function useLeftConsultation(): ConsultationRequest | null {
  const request = useAppSelector((state) => state.consultation);
  const screens = useTinyStore(openScreens);
  return isWithDoctors(request) && !isAtHand(request, screens) ? request : null;
}
