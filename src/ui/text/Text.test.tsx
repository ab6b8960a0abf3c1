/*
 * Checks what Text passes to the platform's text: the test id drawn from its content, whether a
 * screen reader stops at it, its limits under enlarged letters and the marks that keep numbers in
 * order.
 */
import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { PixelRatio } from 'react-native';

import { Constants } from '#/core/settings/constants';
import { Text } from './Text';

beforeEach(() => {
  // Maps a shown text back to its key, which becomes the test id. Texts absent here, like a name,
  // serve as their own id.
  Constants.reverseLanguage = { متابعة: 'continue' };
});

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

test('with texts twice as large a title grows by as many points as what stands below it, and has room for its words', () => {
  jest.spyOn(PixelRatio, 'getFontScale').mockReturnValue(2);
  render(
    <Text testID="title" numberOfLines={1} style={{ fontSize: 32 }}>
      Your doctor <Text testID="name">Samir</Text>
    </Text>,
  );
  // At scale 2 and size 32 the limit is 1 + 1 × 16 / 32 = 1.5, and one line becomes 1.5² = 2.25,
  // rounded up to 3.
  expect(screen.getByTestId('title').props).toMatchObject({ maxFontSizeMultiplier: 1.5, numberOfLines: 3 });
  expect(screen.getByTestId('name').props.maxFontSizeMultiplier).toBeUndefined();
});

test("a doctor's 1½ stays in its order, whatever stands beside it", () => {
  render(<Text>{['خذ 1½ حبة', ' ', <Text key="cold">في -20°C</Text>]}</Text>);
  // The nested text marks its own content.
  expect(screen.getByText(/^خذ \u200E1½\u200E حبة/)).toHaveTextContent(/ في \u200E-20°C$/);
});
