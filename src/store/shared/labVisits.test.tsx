/*
 * Follows the laboratory notice of the home over three days of a set clock. Two orders and two
 * kept visits are prepared, and LabVisitsSoon has to show the preparation and note of the near
 * visit, and lead to its order when pressed. The steps build on each other: the failing network at
 * the end relies on the history that was read before.
 */
import { screen } from '@testing-library/react-native';

import { momentOf } from '#/core/utils/moments';
import { keepVisit } from '#/store/orders/bookedVisit';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, offline } from '#/testing/network';
import { press, show } from '#/testing/screen';
import { LabVisitsSoon } from './LabVisits';

test('the home tells of the visit of a laboratory from the day before until its hour is over, also without a line', async () => {
  await signIn();
  const order = (entity_id: number, minute: string) => ({
    entity_id,
    created_at: momentOf(`2026-03-04 08:${minute}:02`),
    status: 'pending',
    extension_attributes: { is_lab: true },
  });
  const orders = [order(82, '10'), order(81, '00')];
  network.answer('GET order/history', orders);
  for (const [minute, visit_date, preparation, labNote] of [
    ['00', '2026-03-20', 'Lipids', 'At noon'],
    ['10', '2026-03-08', 'Fasting sugar', 'Before your medicine'],
  ] as const) {
    // keepVisit gets no order's id, so the moment of booking is what a visit shares with its
    // order: 08:10:00 here against 08:10:02 in order 82.
    jest.setSystemTime(new Date(`2026-03-04T08:${minute}:00Z`));
    keepVisit({
      visit_date,
      timeForVisit: { from: '07:00 AM', to: '08:00 AM' },
      inHome: true,
      preparation,
      labNote,
    });
  }
  const told = async (time: string) => {
    jest.setSystemTime(new Date(time));
    await show(<LabVisitsSoon />);
    await pass();
    const texts = screen.queryAllByText(/such as fasting/).map(({ props }) => props.children);
    return texts.join();
  };
  expect(await told('2026-03-06T20:00:00+03:00')).toBe('');
  // The home stays open from one evening to the next.
  await pass(24 * 3_600_000);
  expect(screen.getByText(/Fasting sugar$/)).toBeTruthy();
  expect(screen.getByText('Before your medicine')).toBeTruthy();
  expect(await told('2026-03-07T20:00:00+03:00')).toMatch(/Fasting sugar$/);
  network.answer('GET order/history', offline);
  expect(await told('2026-03-08T07:30:00+03:00')).toMatch(/Fasting sugar$/);
  await press('order_82');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVMyOrderDetails',
    params: { item: { entity_id: 82 } },
  });
  // The hour ends at 08:00, and that minute itself no longer counts.
  expect(await told('2026-03-08T08:00:00+03:00')).toBe('');
});
