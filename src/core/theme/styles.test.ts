/*
 * Checks that a sheet made once at module level follows whatever theme `bootstrap` built last,
 * first by edition, then by platform and direction. Each test calls `bootstrap` before it reads a
 * style, since the theme is empty until then.
 */
import { Platform } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { isRTL } from '#/platform/language';
import { createStyles, themeValue } from './styles';
import { bootstrap, navigationBarStyle } from './theme';

jest.mock('#/platform/language', () => ({ isRTL: jest.fn() }));

const styles = createStyles({
  title: { color: '$primaryColor', fontSize: '$12n', textAlign: '$forceRightAlign' },
  field: { textAlign: '$defaultTextFieldAlign' },
});

test('a stylesheet follows the edition that the theme is built for', () => {
  bootstrap();
  expect(styles.title).toEqual({ color: '#00D1BD', fontSize: 15, textAlign: 'right' });
  expect(navigationBarStyle()).not.toHaveProperty('headerBackground');
  // The flag alone leaves the made styles as they are. The next `bootstrap` puts a new object in
  // `styleObject`, and the getter then makes the style again.
  Constants.forcePregnancy = true;
  bootstrap();
  expect(styles.title.color).toBe('#BE4C96');
  expect(themeValue('$26n')).toBe(28);
  expect(navigationBarStyle()).toHaveProperty('headerBackground');
});

test.each([
  // The phone mirrors "left" of a text, but not of a text field. The browser mirrors "start".
  ['ios', false, 'right', 'left'],
  ['ios', true, 'left', 'right'],
  ['web', false, 'end', 'left'],
  ['web', true, 'start', 'right'],
] as const)(
  'on %s (right to left: %s) a forced right is "%s", the start of a field "%s"',
  (os, rtl, text, field) => {
    // The platform is read when a style is made, so it is set before the first read.
    jest.replaceProperty(Platform, 'OS', os);
    jest.mocked(isRTL).mockReturnValue(rtl);
    bootstrap();
    expect(styles.title.textAlign).toBe(text);
    expect(styles.field.textAlign).toBe(field);
  },
);
