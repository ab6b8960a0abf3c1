import { fireEvent, screen } from '@testing-library/react-native';

import { openScreens, pass, speak, tracked } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { splitTitle } from './calculators';
import { QVCalculatorsList } from './QVCalculatorsList';
import { QVQuizzes } from './QVQuizzes';

const calculator = (id: number | string, title = `Calculator ${id}`) => ({
  qvo_medical_calculator_id: id,
  title,
  frontend_link: `https://www.example.com/${id}`,
});

test.each([
  ['Heart risk', { name: 'Heart risk' }],
  ['Area (Mosteller) for adults', { name: 'Area ', qualifier: '(Mosteller for adults)' }],
  ['Dose (mg) (children)', { name: 'Dose ' }],
])('"%s" is shown as %j', (title, parts) => {
  expect(splitTitle(title)).toEqual(parts);
});

test.each([
  ['main', 6, 'QVBmiCalculator'],
  ['main', '8', 'QVCalorieIntake'],
  ['pregnancy', 8, 'QVWebView'],
] as const)('in the %s edition, calculator %j opens %s', async (edition, id, name) => {
  speak('en', edition);
  network.answer('GET medical-calculators', [calculator(id)]);
  await showScreen(QVCalculatorsList);
  await press('Calculator_0');
  expect(openScreens().at(-1)?.name).toBe(name);
});

test('a message opens the web page, even of a calculator that the app has', async () => {
  network.answer('GET medical-calculators', []);
  network.answer('GET medical-calculators/6', calculator(6));
  await showScreen(QVCalculatorsList, { redirect_id: '6' });
  expect(openScreens().at(-1)?.params).toEqual({ url: 'https://www.example.com/6', title: 'Calculator 6' });
});

test("the app's own calculators work without the server", async () => {
  network.answer('GET medical-calculators', offline);
  await showScreen(QVCalculatorsList);
  await press('Water Calculator');
  expect(openScreens().at(-1)?.name).toBe('QVWaterCalculator');
  expect(tracked('Static Calculator Pressed')).toMatchObject([{ calculator: 'water' }]);
});

test('the search key and the icon search at once for what the field holds, and the last search wins', async () => {
  network.answer('GET medical-calculators', []);
  network.answer('GET medical-calculators/search', after(1000, [calculator(1)]), [
    calculator(2, 'Vitamin D'),
  ]);
  await showScreen(QVCalculatorsList);
  await fill('searchTextField', 'v');
  fireEvent(screen.getByTestId('searchTextField'), 'submitEditing');
  await fill('searchTextField', 'vitamin');
  await press('Search');
  await pass(5000);

  expect(network.sent('GET medical-calculators/search')).toEqual([
    { page: '1', keyword: 'v' },
    { page: '1', keyword: 'vitamin' },
  ]);
  expect(screen.getByTestId('Calculator_title_0')).toHaveTextContent('Vitamin D');
  expect(screen.queryByText('Most used Calculators')).toBeNull();
});

test('a quiz has the name of the language, and opens its page', async () => {
  speak('ar');
  network.answer('GET quizzes/search', [
    { id: 4, name_ar: 'النوم', name_en: 'Sleep', url: 'https://a.example' },
  ]);
  await showScreen(QVQuizzes);
  await press('النوم');
  expect(openScreens().at(-1)).toEqual({ name: 'QVWebView', params: { url: 'https://a.example' } });
  expect(tracked('Quiz Pressed')).toMatchObject([{ quiz_id: 4 }]);
});
