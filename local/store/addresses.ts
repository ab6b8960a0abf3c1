/*
 * Keeps members' delivery addresses in one list in the world and hands out store tokens. Every
 * address request first narrows that list to the signed-in member, so another member's address
 * gives the same 404 as one that doesn't exist. Forms are checked before anything is stored, and
 * the stored form is reshaped only when it is shown.
 */
import type { Context } from 'hono';
import { Hono } from 'hono';

import type { Row } from '../query';
import { answer, fieldsOf, refuse, refuseFields, text } from '../reply';
import type { Sessions } from '../sessions';
import { newId, type World } from '../world';
import { isInRange } from './cities';
import type { SavedAddress } from './records';

const MOST_ADDRESSES = 5;
const REQUIRED = ['addressName', 'firstname', 'lastname', 'city', 'area', 'addressStreet', 'telephone'];

/** An address as the lists show it: the service builds its lines and attributes from what the form has sent. */
export function addressRecord(address: SavedAddress) {
  const { id, firstname, lastname, city, postcode, telephone, country_id, latitude, longitude } = address;
  // The order is name, coordinates, street and then the building number if there is one: `Home`,
  // `31.95,35.91`, `Main Street`, `12`.
  const lines = [address.addressName, `${latitude},${longitude}`, address.addressStreet];
  return {
    ...{ id, firstname, lastname, city, postcode, telephone, country_id },
    street: address.building_number ? [...lines, address.building_number] : lines,
    region: { region: address.area, region_code: address.area },
    region_id: 0,
    custom_attributes: [
      { attribute_code: 'longitude', value: longitude },
      { attribute_code: 'latitude', value: latitude },
    ],
  };
}

function checked(form: Row) {
  // Blanks alone count as missing. Only the first gap is reported, in the order of `REQUIRED`.
  const missing = REQUIRED.find((field) => !String(form[field] ?? '').trim());
  if (missing)
    refuseFields({ [missing]: text('بيانات العنوان غير مكتملة.', 'The address is not complete.') });
  return form as SavedAddress;
}

/** What the main API keeps for the store: its customers' tokens and their delivery addresses. */
export function addressRoutes(world: World, sessions: Sessions) {
  const routes = new Hono();

  const mine = (c: Context) => {
    const { member_id } = sessions.member(c);
    return world.addresses.filter((one) => one.member_id === member_id);
  };
  const find = (c: Context, id: unknown) =>
    mine(c).find((one) => String(one.id) === String(id)) ??
    refuse(404, text('العنوان غير موجود.', 'There is no such address.'));

  /** The store takes a token of the member's own kind for its customer token. It runs out after a day. */
  routes.get('/order/generate-token', (c) =>
    answer(c, { token: sessions.open(sessions.member(c)).accessToken }),
  );

  routes.get('/order/addresses', (c) => answer(c, mine(c).map(addressRecord)));
  routes.get('/orders/address/:id', (c) => {
    const address = find(c, c.req.param('id'));
    // Gives the stored fields and the list's shape together; where both have a key, the list's
    // value wins.
    return answer(c, { ...address, ...addressRecord(address) });
  });

  routes.post('/order/add-address', async (c) => {
    // With five addresses saved a sixth is refused, before its form is even read.
    if (mine(c).length >= MOST_ADDRESSES) refuseFields({ address: 'Maximum items of addresses reached.' });
    const id = newId(world);
    // `id` and `member_id` come after the form's fields, so a form can't set them. An incomplete
    // form throws before the push and stores nothing.
    world.addresses.push({ ...checked(await fieldsOf(c)), id, member_id: sessions.member(c).member_id });
    return answer(c, id);
  });

  /** What an edit leaves out is gone. */
  routes.post('/order/edit-address', async (c) => {
    // `address_id` is taken out so that it doesn't end up in the stored record.
    const { address_id, ...form } = await fieldsOf(c);
    const { id, member_id } = find(c, address_id);
    world.addresses = world.addresses.map((one) =>
      one.id === id ? { ...checked(form), id, member_id } : one,
    );
    return answer(c, id);
  });

  routes.delete('/order/delete-address', async (c) => {
    const gone = find(c, (await fieldsOf(c)).address_id);
    // Compares the objects themselves, which works because `find` returns the very element of the
    // list.
    world.addresses = world.addresses.filter((one) => one !== gone);
    return answer(c, { success: true });
  });

  routes.get('/order/pharmacy-info', (c) =>
    answer(c, { in_range: isInRange(Number(c.req.query('latitude')), Number(c.req.query('longitude'))) }),
  );

  return routes;
}
