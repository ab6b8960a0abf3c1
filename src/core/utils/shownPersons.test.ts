import { speak } from '#/testing/app';
import { shownPersons } from './shownPersons';

const person = (phr_id: number, phr_relation_type_id: number, date_of_birth = '1960-01-01') => ({
  ...{ phr_id, phr_relation_type_id, date_of_birth },
});

test('the pregnancy edition shows the member, and the children until the day they are past 16', () => {
  jest.setSystemTime(new Date(2026, 1, 28, 23, 30));
  const persons = [person(1, 5), person(2, 6, '2010-02-28'), person(3, 6, '2010-02-27'), person(4, 1)];
  expect(shownPersons(persons)).toEqual(persons);
  speak('ar', 'pregnancy');
  expect(shownPersons(persons).map(({ phr_id }) => phr_id)).toEqual([1, 2]);
});
