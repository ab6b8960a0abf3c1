/*
 * Checks that a saved address is looked up anew only after a user's drag, by letting the map come
 * to rest once without one and once after it.
 */
import { expect, test } from '../fixture';

test('a saved address stays where it is until the map is moved, and then takes the new place', async ({
  phone,
}) => {
  const { service } = phone;
  await phone.start({ language: 'en', hasVendorFiles: true });
  await phone.signInAs('sara');
  await phone.pass(2000);
  await phone.open('QVDrugDeliveryChooseAddress', { addressId: 701, editMode: true });
  await phone.see('Amman');

  const restsAt = (latitude: number, longitude: number) =>
    phone.raise('map', 'onRegionChangeComplete', { region: { latitude, longitude } });
  await restsAt(31.9, 35.8);
  await phone.pass(1000);
  // A full second has passed, so a lookup set off by the first rest would show here.
  expect(service.sent('GET maps/api/geocode/json')).toEqual([]);

  await phone.raise('map', 'onPanDrag');
  await restsAt(32.55, 35.85);
  await phone.see('Irbid');
  await phone.press('Continue');
  // The service keeps the Arabic name, though the English screen said Irbid.
  await phone.until(() => service.world.addresses[0]?.city === 'إربد');
  expect(service.world.addresses[0]).toMatchObject({ area: 'الحي الشرقي', floor: '3', latitude: '32.55' });
});
