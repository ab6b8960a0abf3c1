import { signIn } from '#/testing/app';
import { shortName } from './shortName';

test.each([
  ['محمد أمين حداد', 'محمد أمين'],
  ['محمد ياسين حداد', 'محمد ياسين'],
  ['ليان حداد', 'ليان'],
  ['عبد الله سالم حداد', 'عبد الله سالم'],
  ['عبد الله عمر حداد', 'عبد الله عمر'],
  ['عبد الرحمن حداد', 'عبد الرحمن'],
  ['نور', 'نور'],
  ['نورا حداد', 'نورا'],
  [undefined, undefined],
])('%s is called %s in this family', async (name, short) => {
  const names = ['محمد أمين حداد', 'محمد ياسين حداد', 'ليان حداد', 'عبد الله سالم حداد', 'عبد الله عمر حداد'];
  await signIn({ phrs: [...names, 'عبد الرحمن حداد', 'نورا حداد', 'نور'].map((one) => ({ name: one })) });
  expect(shortName(name)).toBe(short);
});
