/*
 * Supplies the starting data of the programmes: two enrolments, one confirmed appointment and four
 * filled questionnaires. The dates are counted from the moment of the call, so the appointment is
 * still to come whenever the data is made.
 */
import { daysAgo, momentAgo } from '../dates';
import { type Entry, newEnrolment, type Programmes } from './records';

/** Sara and her father are in the diabetes programme, each with a case manager of their own. */
export const sampleEnrolments = () => [
  newEnrolment(8801, { member_id: 101, phr_id: 1010, gender: 'female' }, momentAgo(20)),
  newEnrolment(8802, { member_id: 101, phr_id: 1014, gender: 'male' }, momentAgo(200)),
];

/**
 * Question 2 takes several choices, so it has a row for each. Its 'tablets' is what brings up
 * question 3.
 */
const onTablets: Entry['rows'] = [
  [1, 'type_2'],
  [2, 'tablets'],
  [2, 'lifestyle'],
  [3, 'Metformin'],
];

export const sampleProgrammes = (): Programmes => ({
  enrolments: sampleEnrolments(),
  refills: [
    {
      tw_user_refill_id: 8701,
      phr_id: 1014,
      location_id: 2002,
      refill_date: `${daysAgo(-5)} 14:00:00`,
      status: 'confirmed',
    },
  ],
  entries: [
    { id: 8601, phr_id: 1014, date: momentAgo(200), rows: [...onTablets, [5, 'NO']] },
    { id: 8602, phr_id: 1014, date: momentAgo(110, 3), rows: [...onTablets, [5, 'Yes']] },
    { id: 8603, phr_id: 1010, date: momentAgo(20), rows: [...onTablets, [5, 'Yes']] },
    {
      id: 8604,
      phr_id: 1014,
      date: momentAgo(12, 5),
      rows: [...onTablets, [5, 'Yes'], [6, 'يشكو من تنميل في القدمين مساءً.']],
    },
  ],
});
