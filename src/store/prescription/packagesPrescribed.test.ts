import { packagesPrescribed } from './packagesPrescribed';

const drug = (
  dosage: string,
  duration: number,
  frequency: string,
  package_size = 1,
  package_type = 'Vial',
) => ({
  id: 1,
  fda_drug_id: 1,
  dosage,
  duration,
  frequency,
  fdaDrug: { package_type, package_size },
});

test.each([
  ['one vial a dose', drug('1 vial', 5, 'Two times daily'), 10],
  ['a half-empty last box', drug('2', 7, 'Four-six times daily', 20, 'Box'), 5],
  ['a frequency that nobody has listed', drug('1', 3, 'At noon'), 3],
  ['a bottle', drug('5', 7, 'Two times daily', 1, 'Bottle'), undefined],
  ['a dose in words', drug('as needed', 7, 'Upon need'), undefined],
])('%s', (_, prescribed, packages) => {
  expect(packagesPrescribed(prescribed)).toBe(packages);
});
