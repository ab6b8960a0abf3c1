import type { Locator, Page } from '@playwright/test';

import type { Room } from '../../local/chat/rooms';
import type { LocalService } from '../../local/service';
import { expect, openScreen, test } from '../fixture';
import { runningChat } from '../samples/doctor/chat';
import type { Clock } from '../support/clock';
import { waitForDoctor } from '../support/consultation';
import { openRoutes } from '../support/find';

const providers = ['sendbird', 'rocket'] as const;
const PDF = { name: 'report 1.PDF', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') };

const field = (page: Page) => page.getByTestId('start_chat');
const bubbles = (page: Page, text: string) => page.getByTestId('chat_text').filter({ hasText: text });
const connecting = (page: Page) => page.getByTestId('tryToConnect');
const failedMark = (page: Page) => page.getByRole('button', { name: /^Not sent/ });
const ownTexts = (room: Room) => room.lines.filter(({ from }) => from === 'member').map(({ text }) => text);

async function write(page: Page, text: string): Promise<void> {
  await field(page).fill(text);
  await page.getByTestId('chat_send').click();
}

async function attach(page: Page, source: string, file: string | typeof PDF): Promise<void> {
  await page.getByTestId('chat_attach').click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: source }).click();
  await (await chooser).setFiles(file);
}

/** Moves the clock until the doctor, who takes seconds over each line, has brought this about. */
async function doctorBrings(clock: Clock, outcome: Locator): Promise<void> {
  await expect(async () => {
    await clock.pass(1500);
    expect(await outcome.count()).toBe(1);
  }).toPass({ intervals: [0], timeout: 15_000 });
}

async function enterChat(page: Page, { world }: LocalService, provider: (typeof providers)[number]) {
  const params = runningChat(world, world.sample.sara, provider, 'en');
  await page.evaluate((id) => journeyHandle.begunHere(id), params.id);
  await openScreen(page, 'QVNewChat', params);
  await expect(page.getByText('The doctor has joined the chat')).toBeVisible();
  return world.chats.rooms.get(String(params.id)) as Room;
}

for (const provider of providers) {
  test(`a whole chat over ${provider}`, async ({ page, signInAs, service, clock }) => {
    await signInAs(page, 'sara', { lang: 'en' });
    const room = await enterChat(page, service, provider);
    await expect(page.getByTestId('remainingTime')).toHaveText(/^Remaining time: 1[45]:\d\d$/);
    await doctorBrings(clock, bubbles(page, 'When did the symptoms begin?'));

    await attach(page, 'Upload image', 'src/assets/auth_thumb.png');
    await expect(page.getByTestId('chat_photo')).toBeVisible();
    await attach(page, 'Upload PDF document', PDF);
    await expect(page.getByTestId('chat_pdf')).toBeVisible();
    await doctorBrings(clock, bubbles(page, 'I have the report'));

    await field(page).fill('Two days');
    await expect.poll(() => room.typing.member).toBe(true);
    await clock.pass(1100);
    expect(room.typing.member).toBe(false);

    await page.getByTestId('chat_send').click();
    const sent = page.getByTestId(/^msg\d+$/).filter({ hasText: 'Two days' });
    await expect(sent).toHaveCount(1);
    await expect(field(page)).toHaveValue('');
    await expect(page.getByTestId('chat_typing')).toBeVisible();
    // The live-chat server has no read receipts.
    await expect(
      sent.getByRole('img', { name: provider === 'sendbird' ? 'Read' : 'Delivered' }),
    ).toBeVisible();

    await doctorBrings(clock, page.getByText('Please add pressure test result'));
    await page.getByRole('button', { name: 'Add', exact: true }).click();
    await expect
      .poll(() => service.sent('GET labs'))
      .toMatchObject([{ query: { filter: { qvo_lab_id: '345' } } }]);
    await clock.settle();
    // The back key leaves what the button has opened, but never the chat.
    await page.keyboard.press('Escape');
    await page.keyboard.press('Escape');
    expect(await openRoutes(page)).toEqual(['HomePage', 'QVNewChat']);

    await write(page, '120/80');
    await doctorBrings(clock, bubbles(page, 'Is there anything else'));
    await write(page, 'No, thank you');
    await doctorBrings(clock, page.getByText('Continue', { exact: true }));
    await expect(page.getByTestId('remainingTime')).toBeHidden();
    await expect(field(page)).toBeHidden();
    expect(ownTexts(room).slice(2)).toEqual(['Two days', '120/80', 'No, thank you']);
    await clock.pass(5000);
    await page.getByRole('button', { name: 'Continue', exact: true }).click();
    await expect.poll(() => openRoutes(page)).toEqual(['HomePage']);
    await expect.poll(service.world.chats.connections).toBe(0);
  });

  test(`a connection to ${provider} that is cut in mid-message loses and doubles nothing`, async ({
    page,
    signInAs,
    service,
    clock,
  }) => {
    const { chats, doctor } = service.world;
    doctor.hold();
    await signInAs(page, 'sara', { lang: 'en' });
    const room = await enterChat(page, service, provider);
    const restore = async () => {
      chats.isDown = false;
      await clock.pass(5500);
      await expect(connecting(page)).toBeHidden();
    };
    await clock.settle();

    chats.cutsAt = 'confirmation';
    await write(page, 'It arrived');
    await expect(connecting(page)).toBeVisible();
    await failedMark(page).click();
    await expect(field(page)).toHaveValue('It arrived');
    chats.say(room, 'doctor', 'Written in the tunnel');
    await restore();
    await expect(field(page)).toHaveValue('');
    await expect(bubbles(page, 'Written in the tunnel')).toBeVisible();
    await expect(failedMark(page)).toBeHidden();

    chats.cutsAt = 'arrival';
    await write(page, 'It was lost');
    await expect(failedMark(page)).toBeVisible();
    await write(page, 'It waited');
    await expect(bubbles(page, 'It waited')).toBeVisible();
    await restore();
    await failedMark(page).click();
    await expect(field(page)).toHaveValue('It was lost');
    await page.getByTestId('chat_send').click();
    await expect(failedMark(page)).toBeHidden();

    await expect.poll(() => ownTexts(room)).toEqual(['It arrived', 'It waited', 'It was lost']);
    await expect(page.getByTestId('chat_text')).toHaveText([
      'It arrived',
      'Written in the tunnel',
      'It waited',
      'It was lost',
    ]);

    await page.getByRole('button', { name: 'End the chat' }).click();
    await page.getByRole('button', { name: 'End', exact: true }).click();
    await expect(page.getByText('Continue', { exact: true })).toBeAttached();
    expect(room.consultation?.status).toBe('closed');
  });
}

for (const provider of providers) {
  test(`what is written over ${provider} without a line outlasts a restart, and goes out once`, async ({
    page,
    signInAs,
    service,
    clock,
    restart,
  }) => {
    const { chats, doctor } = service.world;
    const texts = page.getByTestId('chat_text');
    await page.setViewportSize({ width: 360, height: 640 });
    doctor.hold();
    await signInAs(page, 'sara');
    const params = runningChat(service.world, service.world.sample.sara, provider, 'ar');
    const room = chats.rooms.get(String(params.id)) as Room;
    await openScreen(page, 'QVNewChat', params);
    await clock.settle();
    const before = await texts.count();

    chats.cutsAt = 'arrival';
    await write(page, 'أخذت 5 حبات');
    await expect(connecting(page)).toBeVisible();
    await write(page, 'منذ ساعة');
    await field(page).fill('وأشعر');
    await clock.pass(1500);
    await restart(page);
    await openScreen(page, 'QVNewChat', params);
    await clock.settle();
    await expect(field(page)).toHaveValue('وأشعر');
    await expect(texts.filter({ hasText: 'منذ ساعة' })).toHaveCount(1);
    expect(ownTexts(room)).toEqual([]);

    chats.isDown = false;
    chats.say(room, 'doctor', 'كم حبة؟');
    await clock.pass(12_000);
    await expect.poll(() => ownTexts(room)).toEqual(['منذ ساعة']);

    // The correction takes the failed text's place, and what was being typed stays.
    await page.getByRole('button', { name: /^لم تُرسل/ }).click();
    await expect(field(page)).toHaveValue('أخذت 5 حبات\nوأشعر');
    await write(page, 'أخذت حبة واحدة');
    await expect.poll(() => ownTexts(room)).toEqual(['منذ ساعة', 'أخذت حبة واحدة']);
    await restart(page);
    await openScreen(page, 'QVNewChat', params);
    await clock.pass(12_000);
    await expect(field(page)).toHaveValue('');
    await expect(texts).toHaveCount(before + 3);
    expect(ownTexts(room)).toEqual(['منذ ساعة', 'أخذت حبة واحدة']);
  });
}

test('an older chat can be written in while a doctor is awaited, and who takes over is named', async ({
  page,
  signInAs,
  service,
}) => {
  const { doctor, consultations } = service.world;
  const banner = page.getByTestId('waitingDoctorBanner').filter({ visible: true });
  for (const one of consultations) one.recommended_at = null;
  await page.setViewportSize({ width: 360, height: 640 });
  await signInAs(page, 'sara');
  await waitForDoctor(page, service);
  await page.getByTestId('minimise').click();
  await openScreen(page, 'QVNewChat', { offlineChat: { consultation_id: 3001 } });
  await field(page).click();
  await write(page, 'شكراً');
  await expect(bubbles(page, 'شكراً')).toBeVisible();

  await banner.click();
  doctor.accept();
  await expect(page.getByText('د. باسل قاسم').filter({ visible: true })).toBeVisible();
  doctor.locationId = 2003;
  doctor.accept();
  await expect(page.getByText('د. هند الزين').filter({ visible: true })).toBeVisible();
  doctor.start();
  await expect(field(page)).toBeVisible();
  await expect(page.getByRole('heading', { name: 'د. هند الزين' }).filter({ visible: true })).toBeVisible();
});

test('a long chat keeps the place of who reads above, until they write or press the arrow', async ({
  page,
  signInAs,
  service,
}) => {
  const { chats, doctor } = service.world;
  doctor.hold();
  await signInAs(page, 'sara', { lang: 'en' });
  const room = await enterChat(page, service, 'sendbird');
  const line = (number: number) => bubbles(page, `Line ${number}:`);
  const say = (number: number) => chats.say(room, 'doctor', `Line ${number}:${' word'.repeat(number % 13)}`);
  const topOf = async (number: number) => (await line(number).boundingBox())?.y;
  const arrow = page.getByRole('button', { name: 'Go to the newest message' });
  const readFirst = () =>
    expect(async () => {
      await page.getByTestId('chat_messages').evaluate((list) => list.scrollBy(0, -list.scrollHeight));
      await expect(line(1)).toBeInViewport({ timeout: 100 });
    }).toPass({ intervals: [0] });

  for (let number = 1; number <= 60; number++) say(number);
  await expect(line(60)).toBeInViewport();

  await readFirst();
  await line(20).evaluate((text) => text.scrollIntoView({ block: 'center' }));
  await expect(line(20)).toBeInViewport();
  const place = await topOf(20);
  for (let number = 61; number <= 66; number++) say(number);
  await expect(line(66)).toBeAttached();
  await expect.poll(() => topOf(20)).toBe(place);

  await arrow.click();
  await expect(line(66)).toBeInViewport();
  await expect(arrow).toBeHidden();

  await readFirst();
  await write(page, 'I have read it all');
  await expect(bubbles(page, 'I have read it all')).toBeInViewport();
});

test('the offline chats: unread messages, an answer, the end, the log, and no push after the logout', async ({
  page,
  signInAs,
  service,
  clock,
}) => {
  const { chats, consultations } = service.world;
  // No reminder is due.
  for (const one of consultations) one.recommended_at = null;
  await signInAs(page, 'sara', { lang: 'en', screen: 'QVOfflineChatList' });
  await expect(page.getByTestId('questionBodyProgramme')).toHaveText('Please add weight');

  await page.getByRole('button', { name: /2 unread$/ }).click();
  await expect(page.getByText('The doctor will reply when he/she is available')).toBeVisible();
  await write(page, 'It is better now');
  await doctorBrings(clock, bubbles(page, 'I have your message'));
  expect([...chats.pushTokens.values()]).toEqual([101]);

  await page.getByRole('button', { name: 'Chat actions' }).click();
  await page.getByRole('button', { name: 'Ending the offline chat' }).click();
  await page.getByRole('button', { name: 'End', exact: true }).click();
  await expect(page.getByTestId('alertTtile')).toHaveText('Submitted Successfully');
  await expect.poll(() => openRoutes(page)).toEqual(['HomePage', 'QVOfflineChatList']);

  await openScreen(page, 'QVOfflineChatList', { selectedTab: 2 });
  await expect(page.getByTestId('locationNameProgramme')).toBeHidden();
  await page.getByRole('button', { name: /سكر والدي/ }).click();
  await expect(page.getByText('The offline chat with the doctor is ended')).toBeVisible();
  await expect(page.getByText('Please add blood sugar lab result')).toBeAttached();
  await expect(page.getByRole('button', { name: 'Add', exact: true })).toHaveCount(0);

  await openScreen(page, 'QVOfflineChatList', { selectedTab: 1, chat_service_id: '8801' });
  await expect(page.getByRole('heading', { name: 'Dr Hind Alzein' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Add', exact: true })).toBeVisible();

  await openScreen(page, 'HomePage');
  await openScreen(page, 'QVSettingVC');
  await page.getByTestId('menu_ic_logout').click();
  await page.getByTestId('alert_action_0').click();
  await expect.poll(() => chats.pushTokens.size).toBe(0);
  await expect.poll(chats.connections).toBe(0);
});
