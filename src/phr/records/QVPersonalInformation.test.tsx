/*
 * Runs the form against a faked network: what it starts from, what it sends, and what going back
 * asks. The mother is signed in while the father's form is open, so a request about the wrong
 * person would show.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { t } from '#/core/text/translate';
import { openScreens, signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { QVPersonalInformation } from './QVPersonalInformation';

const mother = { phr_id: 1, phr_relation_type_id: 5, name: 'Amal', age: 34, height: 164, weight: 62 };
const father = { phr_id: 2, phr_relation_type_id: 1, name: 'Sami', age: 70, height: 171, weight: 84 };

test('a father’s form starts from his record as it is now, and sends him what was changed alone', async () => {
  await signIn({ myPhr: mother, phrs: [mother, father] });
  // The reply says 172 where the route param says 171, so the height on show proves which of the
  // two fills the form.
  network.answer('GET phrs/2', { ...father, height: 172, smoker: 'yes' });
  network.answer('PUT phrs/{id}', {});
  await showScreen(QVPersonalInformation, { phr: father, phrId: 2 });
  expect(screen.getByLabelText(/^Height/)).toHaveDisplayValue('172');
  // Arabic digits and the Arabic decimal sign are typed, and "62.85" is sent. The untouched height
  // is absent from the request.
  fireEvent.changeText(screen.getByLabelText(/^Weight/), '٦٢٫٨٥');
  await press(t('profile_save_btn'));
  expect(network.sent('PUT phrs/2')).toEqual([{ weight: '62.85' }]);
});

// Button 0 is "yes" and saves the weight; button 1 is "no" and sends nothing. The form closes
// after both.
test.each([
  ['alert_action_0', [{ weight: '90' }]],
  ['alert_action_1', []],
])('who goes back from changed measures is asked whether to save them: %s', async (answer, sent) => {
  await signIn({ myPhr: mother, phrs: [mother, father] });
  network.answer('GET phrs/2', father);
  network.answer('PUT phrs/{id}', {});
  await showScreen(QVPersonalInformation, { phr: father, phrId: 2 });
  fireEvent.changeText(screen.getByLabelText(/^Weight/), '90');
  await pressBack();
  expect(alertText()).toBe(t('saveChangesAlertBody'));
  await press(answer);
  expect(network.sent('PUT phrs/2')).toEqual(sent);
  expect(openScreens()).toEqual([]);
});
