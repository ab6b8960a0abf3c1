/*
 * Places two orders, a laboratory home visit and a cart paid on the store's page, and compares
 * what the screens say with what the service stored. Each journey prepares addresses, carts and
 * failures in the service first, then goes through the screens in their fixed order. Both include
 * a refusal halfway, after which the same order must still go through. The button helper takes the
 * last match, which matters where several buttons share a name.
 */
import { DAY, dayText } from '../local/dates';
import { addressRecord } from '../local/store/addresses';
import { products } from '../local/store/catalogue';
import { expect, test } from './fixture';
import { alert, lastButton as button, topRoute } from './support/find';

test("a home visit is ordered once, from the doctor's recommendation to the order's details", async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // His second home, as a browser saves it: without a position.
  const [home] = service.world.addresses.filter(({ member_id }) => member_id === 102);
  // The copy gets its own id, 704, by which it is chosen later. City and position differ from the
  // first home; the street stays and shows up again in the summary.
  if (home) service.world.addresses.push({ ...home, id: 704, city: 'Jeddah', latitude: '0', longitude: '0' });
  await signInAs(page, 'omar', {
    lang: 'en',
    screen: 'QVConsultationDetails',
    params: { consultationId: 2991 },
  });
  // Six in the morning of a Sunday in Riyadh, whenever this runs.
  const today = Math.floor(Date.now() / DAY);
  // Counts in whole UTC days. On a Wednesday, day 3, it adds 7 - 3 = 4 days; on a Sunday it adds
  // 7, so the result lies one to seven days ahead and never in the past. Three hours past midnight
  // UTC is six in the morning in Riyadh.
  const sunday = (today + 7 - new Date(today * DAY).getUTCDay()) * DAY + 3 * 3_600_000;
  // The jump takes a span, not a point in time, hence the difference.
  await clock.jump(sunday - Date.now());
  await page.getByTestId('details_tab_2').click();
  await button(page, 'Lab test request').click();

  const bloodCount = page.getByRole('checkbox', { name: 'Complete blood count (CBC)' });
  // Only the first attempt is refused. The box must then be empty again, so that the next click
  // adds the test instead of removing it.
  service.fail('POST order/add-to-cart', { status: 422, body: [{ message: 'Not now' }] }, 1);
  await bloodCount.click();
  await expect(alert(page)).toHaveText('Not now');
  await page.getByTestId('alert_action_0').click();
  await expect(bloodCount).not.toBeChecked();
  await bloodCount.click();
  await clock.settle();
  await button(page, 'Continue').click();
  await clock.pass(3500);
  await page.getByTestId('address_704').click();

  await page.getByRole('radio', { name: /^Home visit/ }).click();
  await button(page, 'Continue').click();

  // Saves the day that the picker offers without choosing another. The order is later expected to
  // carry the date of the Sunday computed above.
  await page.getByTestId('lab_day').click();
  await page.getByTestId('save_date').click();
  await button(page, 'View more appointments').click();
  await page.getByTestId('slot_05:00 PM').click();
  await button(page, 'Continue').click();

  await expect(page.getByRole('textbox', { name: 'Patient name' })).toHaveValue('عمر ناصر');
  // Typed in Arabic-Indic digits, while the stored order must hold the same number as 1023456789.
  await page.getByRole('textbox', { name: 'National ID number' }).fill('١٠٢٣٤٥٦٧٨٩');
  await button(page, 'Continue').click();
  await clock.pass(300);
  // In a JavaScript pattern \W covers all but ASCII letters, digits and the underscore, so commas,
  // spaces and invisible direction marks around the city all fit.
  await expect(page.getByText(/^\W*Jeddah\W+شارع التحلية/)).toBeVisible();
  await expect(page.getByText('Branch name')).toBeVisible();
  await expect(page.getByText('102 SAR')).toBeVisible();

  service.fail('POST order/place-order', { status: 422, body: [{ message: 'The laboratory is busy' }] }, 1);
  await button(page, 'Confirm order').click();
  await expect(alert(page)).toHaveText('The laboratory is busy');
  await page.getByTestId('alert_action_0').click();
  // The slow answer keeps the first request under way while the second click of the double click
  // arrives.
  service.delay('POST order/place-order', 200);
  await button(page, 'Confirm order').dblclick();
  await expect(page.getByText('Your order has been sent')).toBeVisible();
  // One request was refused and one succeeded; a third would mean that the double click had
  // ordered twice.
  expect(service.sent('POST order/place-order')).toHaveLength(2);
  // Arrays are compared with their length, so this also says that the member has exactly one
  // order.
  expect(service.world.orders.placed.filter(({ member_id }) => member_id === 102)).toMatchObject([
    {
      items: [{ qty_ordered: 1, row_total: 52 }],
      visit: {
        type: 'home_visit',
        seller_branch_id: 1,
        lab_data: {
          visit_date: dayText(sunday),
          time_slot: { from: '05:00 PM', to: '06:00 PM' },
          user_info: { user_national_number: '1023456789', mobile_number: '966 500000002' },
        },
      },
    },
  ]);

  await page.getByTestId('order_card').click();
  await expect(page.getByTestId('order_card')).toContainText('05:00 PM - 06:00 PM');
  await button(page, 'Go to my orders').click();
  await button(page, /^Lab test order - 4811/).click();
  await expect(page.getByText(/Saudi Arabia\W+Jeddah/)).toBeVisible();
  await expect(button(page, 'View the prescription')).toBeVisible();
});

test("without a method on delivery, the cart is ordered on the store's own page", async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { world } = service;
  // The cart is filled under the key '101' before sign-in, with a single product in a quantity of
  // two.
  world.store.carts.set(
    '101',
    products.slice(0, 1).map(({ sku }) => ({ item_id: 1, sku, qty: 2, quote_id: '101' })),
  );
  // No count is given, so the empty list is not limited to the first request. It is a successful
  // answer without any method, not an error.
  service.fail('GET order/payment-methods', { status: 200, body: [] });
  const params = { fromEcommerce: true, mapData: world.addresses.map(addressRecord)[0] };
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVConfirmOrder', params });

  // Starts at the order screen each time, so Retry has to lead back there before the second call.
  // The payment buttons sit in a frame, which is searched only once its screen is on top and five
  // seconds have passed.
  const pay = async (name: string) => {
    await button(page, 'Confirm order').click();
    await expect.poll(() => topRoute(page)).toBe('QV3DSecurePaymentVC');
    await clock.pass(5000);
    await page.frameLocator('iframe').getByRole('button', { name }).click();
  };
  await pay('Decline payment');
  await button(page, 'Retry').click();
  await pay('Confirm payment');
  await expect(page.getByText('Your order has been sent')).toBeVisible();
  await page.getByTestId('order_card').click();
  await expect(page.getByText('000004811')).toBeVisible();
  expect(world.store.carts.get('101')).toEqual([]);
});
