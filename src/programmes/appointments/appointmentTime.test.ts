/*
 * Checks that timeSlotPairs and appointmentTime undo each other's shift, in zones behind, level
 * with and ahead of the programme's time, with hours that fall around midnight.
 */
import type { PlaceTime } from '#/core/records/moments';
import { reckonLikeAPhone } from '../../../phone/rig/dates';
import { appointmentTime, timeSlotPairs } from './appointmentTime';

beforeAll(() => jest.useFakeTimers({ now: Date.UTC(2026, 11, 28, 9) }));

test.each([
  ['Africa/Tunis', '22:30', '2026-12-28', '11:30 PM', 'Monday December 28th'],
  ['Asia/Amman', '22:30', '2026-12-29', '01:30 AM', 'Tuesday December 29th'],
  ['Asia/Muscat', '20:00', '2026-12-29', '12:00 AM', 'Tuesday December 29th'],
])(
  'in %s the free hour %s is that of the phone, before and after it is booked',
  (zone, hour, date, from, day) => {
    reckonLikeAPhone(globalThis, zone);
    const [slot] = timeSlotPairs('2026-12-28', [{ from: hour }]);
    expect(slot).toMatchObject({ date, from });
    const { refill_date = '' } = slot ?? {};
    // The booked text does not depend on the phone's zone: 22:30 plus three hours is 01:30 on the
    // 29th, and 20:00 gives 23:00 on the 28th.
    expect(refill_date).toBe(hour === '20:00' ? '2026-12-28 23:00:00' : '2026-12-29 01:30:00');
    expect(appointmentTime(refill_date as unknown as PlaceTime)).toEqual({ day, time: from });
  },
);
