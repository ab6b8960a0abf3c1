/*
 * Follows two members through their subscription: one cancels with reasons, the other downloads an
 * invoice after a first try that fails. Changes to the sample member come before sign-in, so that
 * the app loads them from the start. The cancellation is checked twice, on the plan card and in
 * the request that the service received.
 */
import { plans } from '../local/data/plans';
import { subscription } from '../local/data/subscriptions';
import { expect, test } from './fixture';

test('a member cancels with reasons, and keeps the days that are paid for', async ({
  page,
  service,
  signInAs,
}) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'More' }).click();
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Subscription & Payment' }).click();
  await expect(page.getByText('Transaction history')).toBeVisible();
  await page.getByTestId('planCard').click();
  await page.getByRole('button', { name: 'Cancel subscription' }).click();
  // The dialog repeats the name of the button that opened it, so the search is limited to the
  // dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel subscription' }).click();

  await page.getByRole('button', { name: 'The price' }).click();
  await page.getByRole('checkbox', { name: 'It costs too much' }).click();
  await page.getByPlaceholder('Notes / other reasons').fill('I am moving abroad');
  // The double click must send one request: the list compared at the end has one entry, and
  // toMatchObject also compares the length of arrays.
  await page.getByTestId('btn_cancelSubscription').dblclick();

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Subscription & Payment' }).click();
  await expect(page.getByTestId('planCard')).toContainText('Ends on');
  await page.getByTestId('planCard').click();
  await expect(page.getByText(/canceled but the service is valid until .*\d\d-\d\d-\d{4}/)).toBeVisible();
  // Types count here: 71 is a number and '2' a string, and neither matches its counterpart of the
  // other type.
  expect(service.sent('PUT subscriptions/unsubscribe').map(({ body }) => body)).toMatchObject([
    { reason_ids: [71, '2'], other_reason: 'I am moving abroad' },
  ]);
});

test('a Saudi member gets the invoice, and is told when it fails', async ({ page, service, signInAs }) => {
  const plan = plans.find(({ market, payment_type_id }) => market === 'SA' && payment_type_id === 11);
  const { omar } = service.world.sample;
  Object.assign(omar, {
    subscription: subscription(1, plan?.qvo_subscription_plan_id),
    canAccessService: true,
  });
  await signInAs(page, 'omar', {
    lang: 'en',
    screen: 'QVSubscriptionInfoVC',
    params: { autoOpenDetails: true },
  });

  // The last argument limits the failure to one request, so the second press of the same button
  // gets its invoice.
  service.fail('GET subscription/receipt', { status: 500 }, 1);
  await page.getByRole('button', { name: 'Download invoice' }).click();
  await page.getByRole('button', { name: 'OK' }).click();

  // Starts to listen before the click and is awaited after it; a download that begins at once
  // would otherwise be missed.
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Download invoice' }).click();
  expect((await download).suggestedFilename()).toMatch(/^\d+\.pdf$/);
  await expect(page.getByText('We are currently exporting the invoice')).toBeHidden();
});
