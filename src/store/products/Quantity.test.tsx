import { useState } from 'react';
import { View } from 'react-native';

import { say } from '#/platform/views/screenReader';
import { pass } from '#/testing/app';
import { press, show } from '#/testing/screen';
import { Subject } from '#/ui/buttons/Subject';
import { Quantity } from './Quantity';

function Line({ name }: { name: string }) {
  const [units, setUnits] = useState(2);
  return (
    <Subject value={name}>
      <Quantity value={units} onStep={(step) => setUnits(units + (step === 'plus' ? 1 : -1))} />
    </Subject>
  );
}

test('each button says of which product, and only a change says how many', async () => {
  await show(
    <View>
      <Line name="Vitamin D" />
      <Line name="Iron" />
    </View>,
  );
  await press('One more: Iron');
  await press('One less: Vitamin D');
  await pass(300);
  expect(jest.mocked(say).mock.calls.flat()).toEqual(['3', '1']);
});
