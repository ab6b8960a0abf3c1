import { runningChat } from '../../journeys/samples/chat';
import { sampleOption } from '../../journeys/samples/payments';
import type { Room } from '../../local/chat/rooms';
import { addConsultation, linkPatient } from '../../local/consultations/liveConsultation';
import { testCards } from '../../local/payments/processor';
import { ownPhr } from '../../local/world';
import texts from '../../src/strings/main.ar.json';
import { expect, test } from '../fixture';

test.beforeEach(({ phone }) => {
  const isOn = (tell: (isOn: boolean) => void) => tell(true);
  phone.answer('AccessibilityInfo.isTouchExplorationEnabled', isOn);
  phone.answer('AccessibilityManager.getCurrentVoiceOverState', isOn);
});

test('who can not see the screen hears that a doctor has come', async ({ phone }) => {
  const { world } = phone.service;
  await phone.start();
  await phone.signInAs('sara');
  const asked = { question: 'صداع', medium: 'Chat', language: 'ar' } as const;
  const waiting = addConsultation(world, world.sample.sara, asked);
  const patient = ownPhr(world, world.sample.sara);
  if (patient) linkPatient(world, waiting, patient);
  world.doctor.hold();
  world.doctor.receive(waiting);
  await phone.pass(1000);
  await phone.start();
  await phone.until(() => world.realtime.listeners(waiting.pusherConnection.channel_name), 'the channel');
  world.doctor.accept();
  await phone.until(() => phone.heard().includes(texts.doctorReadingYouFile), 'the doctor to be told');
});

test('each answer in a chat is heard once, and is read in its order', async ({ phone }) => {
  const { chats, doctor, sample } = phone.service.world;
  doctor.hold();
  await phone.start();
  await phone.signInAs('sara');
  const params = runningChat(phone.service.world, sample.sara, 'sendbird', 'ar');
  const room = chats.rooms.get(String(params.id)) as Room;
  await phone.open('QVNewChat', params);
  await phone.see('start_chat');
  await phone.pass(2000);
  const before = phone.heard().length;

  chats.say(room, 'doctor', 'منذ متى؟');
  await phone.until(() => phone.heard().some((text) => text.endsWith(': منذ متى؟')));
  chats.cut();
  await phone.see('tryToConnect');
  chats.say(room, 'doctor', 'هل لديك حمى؟');
  chats.say(room, 'doctor', 'وهل تسعل؟');
  chats.isDown = false;
  await phone.see(/: وهل تسعل؟$/);
  await phone.pass(2000);

  const answers = ['منذ متى؟', 'هل لديك حمى؟', 'وهل تسعل؟'];
  const wordsOf = (all: string[]) =>
    all.flatMap((text) => answers.find((answer) => text.includes(answer)) ?? []);
  expect(wordsOf(phone.heard().slice(before))).toEqual(answers);
  expect(wordsOf(phone.texts())).toEqual(answers);
});

test('who pays hears which field of the card is wrong', async ({ phone }) => {
  await phone.start();
  await phone.signInAs('huda');
  await phone.open('QVCreditCardVariantB', { item: sampleOption(11, 1) });
  await phone.type(texts.cardNumber, testCards.pays.number);
  await phone.type(texts['monthly-single'], '12');
  await phone.type(texts.year, '45');
  await phone.press('card_consent');
  await phone.press('btn_card_subscribe');
  await phone.until(() => phone.heard().includes(`${texts.cvvCodeVerification}: ${texts.requiredField}`));

  await phone.type(texts.cvvCodeVerification, '123');
  await phone.press('btn_card_subscribe');
  await phone.see('RNCWebView');
});

test('who closes a sheet is led back to what has opened it', async ({ phone }) => {
  await phone.start({ edition: 'pregnancy' });
  await phone.signInAs('huda');
  await phone.open('QVCheckListTool');
  const opener = await phone.see('btn_add_supply');
  const focused = () => phone.told(`${opener.type}.focus`).at(-1)?.[0];
  await phone.press('btn_add_supply');
  expect(focused()).not.toBe(opener.tag);
  await phone.press('hide_action');
  await phone.until(() => focused() === opener.tag, 'the focus to return');
});
