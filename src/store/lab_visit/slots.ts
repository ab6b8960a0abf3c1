import { getLabsTimeslots } from '#/core/endpoints';
import type { LabSlot } from '#/core/records/orders';
import type { ApiResponse } from '#/core/service/serviceClient';
import { convertTo12 } from '#/core/time/dates';
import { convertToEnglishNum } from '#/core/utils/numbers';

/** The hour that begins at each of these "HH:mm" times. */
export function timeSlotPairs(starts: string[]): LabSlot[] {
  return starts.map((start) => {
    const [hour, minute = '00'] = convertToEnglishNum(start).split(':');
    return {
      from: convertTo12(`${hour}:${minute}`),
      to: convertTo12(`${(Number(hour) + 1) % 24}:${minute}`),
    };
  });
}

/** The free hours of a day; none until there is a day and a city to ask for. */
export async function fetchTimeSlots(
  visit_date: string,
  city?: string,
  inHome?: boolean,
): Promise<ApiResponse<LabSlot[]>> {
  if (!visit_date || !city) return { code: 200, data: [] };
  const { code, data } = await getLabsTimeslots({ visit_date, city, apt_type: inHome ? 'Home' : 'Lab' });
  return code === 200 && Array.isArray(data) ? { code, data: timeSlotPairs(data) } : { code };
}
