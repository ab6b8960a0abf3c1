/*
 * Follows a newsletter sign-up from the card on a screen, through the sheet, to the request and
 * the stored marker. Each attempt goes through one helper, and the answer set for the network
 * beforehand helps decide how it ends. Success must remove the card for good, while a bad address
 * or a failed request must leave the box with its message.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { handOn, pass, speak } from '#/testing/app';
import { network, offline, silence, status } from '#/testing/network';
import { alertText, fill, press, show } from '#/testing/screen';
import { QVEmailWithAction } from './QVEmailWithAction';

const LIST = 'POST 3.0/lists/example-list/members';

/**
 * The 30 seconds match the longest wait in setEmail, so a request that gets no answer has been
 * given up on return.
 */
async function join(address: string): Promise<void> {
  await show(<QVEmailWithAction onlyView />);
  await press(t('subscribeNowNewsLetterCTA'));
  await fill('subscribeNewsLetter', address);
  fireEvent(screen.getByTestId('subscribeNewsLetter'), 'submitEditing');
  await pass(30_000);
}

test('an address of any country is subscribed, and the box is gone for good, also after a logout', async () => {
  Constants.MAILCHIMP_TOKEN = 'key';
  network.answer(LIST, {});
  // Copied out of an Arabic text.
  await join('\u200Famal@clinic.jo ');
  // Both the right-to-left mark in front and the blank behind are gone from the address that is
  // sent.
  expect(network.requests).toMatchObject([
    {
      headers: { Authorization: 'Basic key' },
      data: { email_address: 'amal@clinic.jo', status: 'subscribed' },
    },
  ]);
  expect(alertText()).toBe(t('success_new_letter'));
  // Hidden elements count too, so a card that is merely covered would fail this.
  expect(screen.queryByTestId('openNewsLetter', { includeHiddenElements: true })).toBeNull();
  screen.unmount();
  await handOn();
  await show(<QVEmailWithAction onlyView />);
  expect(screen.queryByTestId('openNewsLetter')).toBeNull();
});

test('the pregnancy edition has a list of its own', async () => {
  const ownList = 'POST 3.0/lists/example-pregnancy-list/members';
  speak('ar', 'pregnancy');
  network.answer(ownList, {});
  await join('amal@clinic.jo');
  expect(network.operations()).toEqual([ownList]);
});

test.each([
  ['amal.com', status(200), 'emailValidationError'],
  ['write to amal@clinic.jo', status(200), 'emailValidationError'],
  ['amal@clinic.jo', status(400), 'errorOccurred'],
  ['amal@clinic.jo', offline, 'errorOccurred'],
  ['amal@clinic.jo', silence, 'errorOccurred'],
] as const)('when %s is not subscribed, the box says so and stays (%#)', async (address, answer, message) => {
  network.answer(LIST, answer);
  await join(address);
  expect(screen.getByRole('alert')).toHaveTextContent(t(message));
  expect(await keyValue.get('addEmail')).toBeNull();
});
