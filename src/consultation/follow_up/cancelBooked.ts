import { hideBanner } from '#/consultation/records/banners/hideBanner';
import { cancelConference, setReasons } from '#/core/endpoints';
import type { BookedCall } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { noteBooked } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';

const cancelOnce = (consultation_id: number): Promise<ApiResponse> => cancelConference({ consultation_id });

/** What a new one costs. It may be a mother's, and the new one her son's. */
export const sayLoss = ({ patient = '', scheduled_to }: Pick<BookedCall, 'patient' | 'scheduled_to'>) =>
  t('cancelsAppointment', patient, namedDay(localMoment(scheduled_to)));

/** Cancels a booked call, and hands in the reasons that the member has given for it. */
export async function cancelBooked(
  { consultation_id, reasons }: BookedCall,
  cancel = cancelOnce,
): Promise<ApiResponse> {
  const response = await cancel(consultation_id);
  if (response.code !== 200) return response;
  const { store } = Constants;
  const known = store?.getState().consultationInfo.booked;
  if (isSameId(known?.consultation_id, consultation_id)) store?.dispatch(noteBooked(null));
  // Nobody here has to be told.
  hideBanner(consultation_id, 'Lost Appointment');
  if (reasons) setReasons(reasons);
  return response;
}
