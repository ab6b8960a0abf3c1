import { screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { signIn } from '#/testing/app';
import { press, showScreen } from '#/testing/screen';
import { QVCalorieIntakeQuestions } from './QVCalorieIntakeQuestions';

test.each([
  ['what the record tells', { age: '22', weight: 54.5, height: '158' }, [22, 55, 158]],
  ['the usual, where it tells nothing that they have', { age: 16, weight: null }, [27, 70, 180]],
])('the wheels start at %s', async (_, person, starts) => {
  await signIn({ myPhr: { phr_id: 70, ...person } });
  await showScreen(QVCalorieIntakeQuestions);
  const seen: string[] = [];
  const look = (label: string) => seen.push(screen.getByLabelText(label).props.accessibilityValue.text);
  look(t('theAge'));
  for (const step of [t('next'), t('female'), t('next')]) await press(step);
  look(t('Weight'));
  await press(t('next'));
  look(t('Height'));
  expect(seen).toEqual(starts.map(String));
});
