/*
 * Checks which test id a text gets from its content, and that an empty one is hidden from screen
 * readers.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { Constants } from '#/core/settings/constants';
import { Text } from './Text';

beforeEach(() => {
  // Maps a shown text back to its key; the expected identifiers depend on this entry.
  Constants.reverseLanguage = { متابعة: 'continue' };
});

// A given test id wins. Otherwise the key of the text is used, or the text itself where no key is
// known. Of a list, the first part decides.
test.each<{ content: ReactNode; testID?: string; identifier: string }>([
  { content: 'متابعة', identifier: 'continue' },
  { content: 'Dr. Samir', identifier: 'Dr. Samir' },
  { content: 12, identifier: '12' },
  { content: ['متابعة', ' …'], identifier: 'continue' },
  { content: 'متابعة', testID: 'next', identifier: 'next' },
])('$content with the test id $testID is found by $identifier', ({ content, testID, identifier }) => {
  render(<Text testID={testID}>{content}</Text>);
  expect(screen.getByTestId(identifier)).toBeTruthy();
});

test('a screen reader passes over a text without content', () => {
  render(<Text>{[]}</Text>);
  expect(screen.getByTestId('').props.accessible).toBe(false);
});
