/*
 * Checks what reaches the screen reader through the real gathering of announcements. Texts are set
 * from outside the form, then time is passed so that the gathered ones are spoken.
 */
import { act, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { goBack, navigate } from '#/core/navigation';
import { say } from '#/platform/views/screenReader';
import { pass } from '#/testing/app';
import { showScreen } from '#/testing/screen';
import { showToast } from '../overlays/toast';
import { AnnouncedText } from './announcements';
import { Text } from './Text';

const heard = () => jest.mocked(say).mock.calls.flat();

/**
 * Filled on each render of Form, so a screen must be shown before showErrors is called.
 */
let setErrors: (errors: string[]) => void;

function Form() {
  const [errors, set] = useState<string[]>([]);
  setErrors = set;
  return errors.map((error) => (
    <AnnouncedText key={error}>
      {error}
      <Text>!</Text>
    </AnnouncedText>
  ));
}

async function showErrors(...errors: string[]): Promise<void> {
  act(() => setErrors(errors));
  // Longer than the 250 ms for which texts are gathered.
  await pass(300);
}

test('what appears together is said together, once, and never from a covered screen', async () => {
  await showScreen(Form);
  await showErrors('Name', 'Email');
  expect(heard()).toEqual(['Name!\nEmail!']);
  // "Email" keeps its key and stays mounted, so only "Phone" is announced.
  await showErrors('Email', 'Phone');
  expect(heard().slice(1)).toEqual(['Phone!']);

  act(() => navigate('QVPHRFamilyList'));
  await showErrors('Age');
  act(() => goBack());
  await pass(300);
  expect(screen.getByText(/Age/)).toBeTruthy();
  // "Age" appeared while the screen was covered, and returning doesn't announce it later.
  expect(heard()).toHaveLength(2);
});

test('a toast is said again when it is shown again', async () => {
  await showScreen(Form);
  jest.mocked(say).mockClear();
  for (const body of ['Two new', 'Two new']) {
    act(() => showToast('Messages', { body }));
    await pass(300);
  }
  expect(heard()).toEqual(['Messages. Two new', 'Messages. Two new']);
});
