import { cancelConference, setReasons } from '#/core/endpoints';
import type { BookedCall } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';

const cancelOnce = (consultation_id: number): Promise<ApiResponse | undefined> =>
  cancelConference({ consultation_id });

/** Cancels a booked call, and hands in the reasons that the member has given for it. */
export async function cancelBooked(
  { consultation_id, reasons }: BookedCall,
  cancel = cancelOnce,
): Promise<ApiResponse | undefined> {
  const response = await cancel(consultation_id);
  if (response?.code !== 200) return response;
  if (reasons) setReasons(reasons);
  return response;
}
