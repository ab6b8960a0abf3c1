/*
 * Checks the address through the form and the building of the request together: what the fields
 * hold goes into `personFields`, before and after the box is ticked.
 */
import { createRef } from 'react';

import { t } from '#/core/text/translate';
import { press, show } from '#/testing/screen';
import { type PersonForm, personFields } from './personFields';
import { SaudiFields, type SaudiFieldsHandle } from './SaudiFields';

test('ticking "use the member’s address" sends no address, so the stored one stays', async () => {
  const phr = { phr_id: 3, address: 'Riyadh' };
  const fields = createRef<SaudiFieldsHandle>();
  // A function, so that each expectation reads the handle's value at that moment.
  const sent = () => personFields({ name: 'Sami', ...fields.current?.value() } as PersonForm, phr);
  await show(<SaudiFields ref={fields} phr={phr} navigation={{} as never} />);
  expect(sent()).toHaveProperty('address', 'Riyadh');
  await press(t('add_edit_phr_use_parent_address'));
  expect(sent()).not.toHaveProperty('address');
});
