import { cancelConference, setReasons } from '#/core/endpoints';
import type { BookedCall } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { announceCancel } from './announceCancel';

/** Cancels a booked call, and hands in the reasons that the member has given for it. */
export async function giveUp({ consultation_id, reasons }: BookedCall): Promise<ApiResponse> {
  const response = await cancelConference({ consultation_id });
  if (response.code !== 200) return response;
  announceCancel();
  if (reasons) setReasons(reasons);
  return response;
}
