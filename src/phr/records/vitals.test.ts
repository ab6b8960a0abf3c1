import { provideTexts } from '#/core/text/translate';
import { aliasTable, stringTable } from '#/strings';
import { speak } from '#/testing/app';
import { chosenVitals, optionLabel, vitalChoices } from './vitals';

test('a stored choice is known by its key, and by its text', () => {
  provideTexts({ stringTable: () => ({ yes: 'نعم' }), aliasTable: () => ({}) });
  const person = { age: 40, smoker: 'نعم', alchoholic: 'no', marital_status: 'engaged' };
  expect(chosenVitals(person)).toEqual({ ...person, age: undefined, blood_type: '', smoker: 'yes' });
});

test('only adults are asked about smoking, alcohol and marriage', () => {
  const asked = (age?: number | string) => vitalChoices({ age }).map(({ name }) => name);
  expect(asked('16')).toEqual(['blood_type', 'smoker', 'alchoholic', 'marital_status']);
  expect(asked(15)).toEqual(['blood_type']);
  expect(asked()).toEqual(['blood_type']);
});

test.each([
  ['main', 'male', 'أعزب، متزوج، أرمل، مطلّق'],
  ['main', 'female', 'عزباء، متزوجة، أرملة، مطلّقة'],
  ['main', undefined, 'أعزب / عزباء، متزوج / متزوجة، أرمل / أرملة، مطلّق / مطلّقة'],
  ['pregnancy', 'male', 'أعزب، متزوج، أرمل، مطلّق'],
  ['pregnancy', 'female', 'عزباء، متزوجة، أرملة، مطلّقة'],
] as const)('a marital status fits the person (%s edition, %s)', (edition, gender, labels) => {
  provideTexts({ stringTable, aliasTable });
  speak('ar', edition);
  const status = vitalChoices({ age: 30 }).filter(({ name }) => name === 'marital_status');
  const shown = status.flatMap((choice) =>
    choice.options.map((option) => optionLabel(choice, option, { gender })),
  );
  expect(shown.join('، ')).toBe(labels);
});
