/*
 * Drives the shop through the browser while a local service answers the app, with orders and
 * addresses checked in the service's own state as well as on the page. The first test goes from a
 * guest's cart through sign-in to an order, the second from search and filters to the wish list,
 * the third through the saved addresses. State planted in the service must be there before the
 * step that reads it, and the page's time moves on where a test passes or jumps the clock.
 */
import { samplePassword } from '../local/data/members';
import { expect, openScreen, test } from './fixture';
import { lastButton as button, shown } from './support/find';

test('a guest fills a cart, signs in, adds an address and orders', async ({ page, open, service, clock }) => {
  const { world } = service;
  const nour = String(world.sample.nour.member_id);
  // Nour's cart must hold something before the guest signs in, or there would be nothing to merge.
  // The key is the member's id as text.
  world.store.carts.set(nour, [{ item_id: 1, sku: 'DEV-02', qty: 1, quote_id: nour }]);
  await open(page, { lang: 'en' });
  await clock.pass(1000);
  await page.getByTestId('tabbaritem_4').click();
  await button(page, 'Shop').click();

  await shown(page, 'cart_VIT-06').click();
  await expect(page.getByText('Sorry, this product is not available')).toBeVisible();
  await page.getByTestId('alert_action_0').click();
  await shown(page, 'cart_VIT-03').click();
  await shown(page, 'product_VIT-01').click();
  await shown(page, 'quantity_plus').click();
  await button(page, 'Buy Now').click();
  // One VIT-03 from the list and two VIT-01 from its own page: 16.000. One more VIT-03 below
  // brings 20.000, so that product costs 4.000.
  await expect(shown(page, 'cart_total')).toHaveText('16.000 JOD');
  await shown(page, 'line_VIT-03').getByTestId('quantity_plus').click();
  await expect(shown(page, 'cart_total')).toHaveText('20.000 JOD');
  await clock.pass(1500);

  await button(page, 'Confirm order').click();
  await page.getByTestId('btn_SignIn').click();
  await page.getByTestId('tab_email').click();
  await page.getByTestId('email_login_user_txt').fill('nour@example.com');
  await page.getByTestId('email_login_pass_txt').fill(samplePassword);
  await page.getByTestId('btn_loginBtnCTA').click();
  await clock.pass(1100);
  await expect(page.getByText(/We have merged them/)).toBeVisible();
  // The planted DEV-02 adds 5.000 to the guest's 20.000, so neither cart has replaced the other.
  await expect(shown(page, 'cart_total')).toHaveText('25.000 JOD');
  expect(service.sent('POST customer/merge-guest-cart')).toHaveLength(1);

  await button(page, 'Continue').click();
  await clock.pass(3500);
  await button(page, 'Deliver to another address').click();
  await shown(page, 'AddressName').fill('Office');
  // A field to type in, until the cities have come.
  await button(page, 'Select city').click();
  await button(page, 'Irbid').click();
  await shown(page, 'AreaName').click();
  await button(page, 'الحصن').click();
  await shown(page, 'streetName').fill('University Street');
  await button(page, 'Continue').click();

  await expect(page.getByText(/Office/).filter({ visible: true })).toBeVisible();
  await page.getByRole('radio', { name: 'Cash on delivery' }).click();
  await button(page, 'Confirm order').click();
  await expect(page.getByText('Your order has been sent')).toBeVisible();
  // The list must match in length too: one order with three lines, the planted DEV-02 once and the
  // guest's two products twice each.
  expect(world.orders.placed.filter(({ member_id }) => String(member_id) === nour)).toMatchObject([
    { items: [{ qty_ordered: 1 }, { qty_ordered: 2 }, { qty_ordered: 2 }] },
  ]);

  // Opens the cart afresh, to show that the order has emptied it.
  await openScreen(page, 'QVMyCart');
  await expect(page.getByText('There are no products added to the cart').last()).toBeVisible();
});

test('a member searches, filters, keeps a favourite and buys it from the wish list', async ({
  page,
  signInAs,
  clock,
}) => {
  await signInAs(page, 'omar', { screen: 'QVECommerceHome' });
  await shown(page, 'store_search').click();
  await button(page, 'ترتيب حسب').click();
  await page.getByRole('radio', { name: 'السعر (من الأعلى إلى الأقل)' }).click();
  await button(page, 'تصفية').click();
  // The capital after the underscore leaves out product_search_txt, which is no product. The
  // locator is looked up anew at each use, so it also serves after the filter below.
  const cells = shown(page, /^product_[A-Z]/);
  await expect(cells.first()).toContainText('140.000 ريال');
  // The wheel scrolls what lies under the pointer, so the pointer must be over the list first.
  await cells.first().hover();
  await expect(async () => {
    await page.mouse.wheel(0, 3000);
    await expect(shown(page, 'product_AID-03')).toBeAttached({ timeout: 200 });
  }).toPass({ intervals: [100], timeout: 15_000 });

  await shown(page, 'product_search_txt').fill('فيتامين');
  await clock.pass(1000);
  await button(page, 'تصفية حسب العلامة التجارية').click();
  await page.getByRole('checkbox', { name: 'لومورا' }).click();
  await button(page, 'تصفية').click();
  // A list of one pattern also demands that exactly one product is left.
  await expect(cells).toHaveText([/كالسيوم مع فيتامين د/]);

  await shown(page, 'heart_VIT-08').click();
  await button(page, 'المنتجات المفضلة, 1').click();
  await shown(page, 'cart_VIT-08').click();
  await expect(page.getByTestId('toast')).toHaveText('أصبح المنتج في سلة التسوق');
  // The toast slides in over the heart.
  await clock.pass(5000);
  await shown(page, 'heart_VIT-08').click();
  await expect(page.getByText('لم تُضف أي منتجات إلى المفضلة')).toBeVisible();

  // By the next day the store's token has run out.
  await clock.jump(25 * 60 * 60 * 1000);
  // The count in the label shows that the cart has outlived the jump of 25 hours.
  await button(page, 'سلة التسوق, 1').click();
  await expect(shown(page, 'cart_total')).toHaveText('30.000 ريال');
});

test('a saved address that moves to another area leaves its pin behind, and another is deleted', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  // A copy, since the service may change its own object and the comparison below would then
  // compare it with itself.
  const before = { ...service.world.addresses[0] };
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByTestId('tabbaritem_4').click();
  await button(page, 'Settings').click();
  await button(page, 'My addresses').click();
  await button(page, 'Options for the address: البيت').click();
  await button(page, 'Edit address').click();
  await shown(page, 'AreaName').click();
  await shown(page, 'place_filter_txt').fill('عبد');
  await button(page, 'عبدون').click();
  await button(page, 'Continue').click();
  await clock.pass(1000);
  await expect(page.getByText(/عبدون.*Amman/)).toBeVisible();
  const unplaced = { latitude: '0', longitude: '0' };
  // The later spreads win: the pin must be at zero and the area new, while all other fields must
  // equal those of the copy.
  expect(service.world.addresses[0]).toMatchObject({ ...before, ...unplaced, area: 'عبدون' });

  await button(page, 'Options for the address: بيت العائلة').click();
  await button(page, 'Delete address').click();
  await button(page, 'Delete').click();
  // Exactly one address may be left, and it is the one that was edited above.
  await expect(page.getByText(/^My address:/)).toHaveText(['My address: البيت']);
});
