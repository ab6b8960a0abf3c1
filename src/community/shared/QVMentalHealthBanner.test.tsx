/*
 * Renders the banner in both of its places and follows it from hidden to pressed. Each case begins
 * in a country without the line, switches to one that has it, and then checks the tracked event
 * and the link that is opened.
 */
import { screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { links } from '#/platform/links/links';
import { pass, tracked } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { QVMentalHealthBanner } from './QVMentalHealthBanner';

test.each([
  ['article', 'A', 'DepressionTitle', 'Mental Health Banner Clicked', 'article'],
  ['pisHome', 'a', 'mentalHealthButtonVariantA', 'Community Banner Clicked', 'mental health'],
  ['pisHome', '', 'mentalHealthButtonVariantB', 'Community Banner Clicked', 'mental health'],
] as const)(
  'in %s, design "%s", it shows only where the line is, and opens its chat',
  async (source, design, button, event, named) => {
    const open = jest.spyOn(links, 'open').mockResolvedValue();
    Object.assign(Constants, { COUNTRY_CODE: 'JO', MENTAL_HEALTH_BANNER_DESIGN: design });
    await show(<QVMentalHealthBanner source={source} />);
    expect(screen.queryByTestId('mentalHealthBanner')).toBeNull();

    // Changing the setting alone renders nothing anew. The event makes the mounted banner ask for
    // the country again, and `pass` lets that promise settle before the press.
    Constants.COUNTRY_CODE = 'KW';
    events.emit('countryCodeChanged');
    await pass();
    await press(t(button));
    expect(tracked(event)).toMatchObject([{ source: named }]);
    // The number is left open and only the beginning of the text is fixed.
    expect(open).toHaveBeenLastCalledWith(
      expect.stringMatching(/^https:\/\/wa\.me\/\d+\?text=%D8%AA%D8%AD%D8%AF%D8%AB\+/),
    );
  },
);
