/*
 * Plays whole chats between sara and a doctor, where the test speaks for the doctor through
 * `chats` and reads the service's `room` to see what arrived from the phone. The first test runs
 * once for each of two providers and cuts the line in the middle. The others follow unread counts
 * and push tokens up to the logout, and the layout of an ended chat in very large letters. Both
 * sides work at their own pace, so steps wait with `see` or `until` before the next one builds on
 * them.
 */
import { runningChat } from '../../journeys/samples/doctor/chat';
import type { Room } from '../../local/chat/rooms';
import { expect, test } from '../fixture';

for (const provider of ['sendbird', 'rocket'] as const) {
  test(`a chat over ${provider}: there and back, through a cut line, to its end`, async ({ phone }) => {
    const { world } = phone.service;
    const { chats, doctor } = world;
    doctor.hold();
    await phone.start({ language: 'en' });
    await phone.signInAs('sara');
    const params = runningChat(world, world.sample.sara, provider, 'en');
    // Rooms are kept under text keys, so the id has to be made a string or the lookup finds
    // nothing.
    const room = chats.rooms.get(String(params.id)) as Room;
    await phone.open('QVNewChat', params);
    await phone.see('The doctor has joined the chat');

    await phone.type('start_chat', 'Since Monday');
    // Typing alone has to reach the doctor's side, before anything is sent.
    await phone.until(() => room.typing.member);
    await phone.press('chat_send');
    await phone.until(() => room.lines.at(-1)?.text === 'Since Monday');
    await phone.see('Delivered');
    chats.read(room, 'doctor');
    // Only with sendbird is the doctor's reading expected to show, and below only there is the
    // patient's reading looked for in the room.
    if (provider === 'sendbird') await phone.see('Read');
    chats.type(room, 'doctor', true);
    await phone.see('chat_typing');
    chats.say(room, 'doctor', 'Any fever?');
    await phone.see('Any fever?');
    await phone.pass(1000);
    // The member's mark has to stand at the id of the last line, that is at 'Any fever?', not just
    // at some earlier one.
    if (provider === 'sendbird') await phone.until(() => room.readBy.member === room.lines.at(-1)?.id);

    // While the line is cut each side writes one message. After it is back, the doctor's has to be
    // fetched and the patient's has to be sent without another press.
    chats.cut();
    await phone.see('tryToConnect');
    chats.say(room, 'doctor', 'Are you there?');
    await phone.type('start_chat', 'No fever');
    await phone.press('chat_send');
    chats.isDown = false;
    await phone.pass(5000);
    await phone.see('Are you there?');
    await phone.until(() => room.lines.at(-1)?.text === 'No fever');
    // Exactly two texts may match, 'Since Monday' and 'No fever'. A message that was shown again
    // after the reconnection would make three.
    expect(phone.texts().filter((text) => /Monday$|No fever/.test(text))).toHaveLength(2);

    doctor.close();
    await phone.seeNo('start_chat');
  });
}

test("the vendor's package counts unread messages, and its pushes end with the logout", async ({ phone }) => {
  const { chats, consultations } = phone.service.world;
  // Done before the start, so that the app never reads the sample's own values.
  for (const one of consultations) one.recommended_at = null;
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.until(() => chats.pushTokens.size === 1);
  await phone.open('QVOfflineChatList');
  await phone.see('Please add weight');
  await phone.press(/2 unread$/);

  await phone.open('HomePage');
  await phone.open('QVSettingVC');
  await phone.press('menu_ic_logout');
  await phone.press('alert_action_0');
  // A logout has to do both: take the push token back, so that no message follows the patient, and
  // close every chat connection.
  await phone.until(() => chats.pushTokens.size === 0 && chats.connections() === 0);
});

test("in the largest letters the doctor's last words can be read once he has ended the chat", async ({
  phone,
}) => {
  const { world } = phone.service;
  world.doctor.hold();
  await phone.start({ language: 'en' });
  // The smallest room for the text: a small screen with letters at twice their size, set before
  // the chat is laid out.
  await phone.resize({ screen: 'small', textScale: 2 });
  await phone.signInAs('sara');
  const params = runningChat(world, world.sample.sara, 'sendbird', 'en');
  await phone.open('QVNewChat', params);
  await phone.see('The doctor has joined the chat');
  const room = world.chats.rooms.get(String(params.id)) as Room;
  world.chats.say(room, 'doctor', 'One tablet every eight hours, no more than three a day');
  await phone.see(/^One tablet/);
  world.doctor.close();
  await phone.see('Continue');
  // Gives the screen time to settle once the end of the chat has replaced the input, as the layout
  // is judged only once.
  await phone.pass(2000);
  expect(phone.layoutFaults()).toEqual([]);
});
