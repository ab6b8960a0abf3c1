import { fireEvent, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { speak } from '#/testing/app';
import { show } from '#/testing/screen';
import { WeekStrip } from './WeekStrip';

function Strip() {
  const [week, setWeek] = useState(39);
  return <WeekStrip week={week} last={40} ring={{ from: 39, to: week }} onSelect={setWeek} />;
}

test('by ear the weeks are one control, which goes no further than the last', async () => {
  speak('ar', 'pregnancy');
  await show(<Strip />);
  expect(screen.queryAllByRole('radio')).toEqual([]);
  const strip = screen.getByRole('adjustable');
  const raise = () => fireEvent(strip, 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
  for (const week of [39, 40, 40]) {
    expect(strip).toHaveAccessibilityValue({ text: `أسبوع ${week}` });
    raise();
  }
});
