/*
 * Goes through whole tasks as somebody who only hears the phone. Where a ScreenReader is used by
 * name, it finds controls by what they say, and its position shows where the app has put the
 * focus; elsewhere the phone's own list of heard texts is searched. The other side of each task,
 * such as the doctor, the chat and the bookings, is played by the test through the local service's
 * world. What the app must find at its start is set up before it starts, and what happens later is
 * set off between two steps of the user.
 */
import { begunOne, bookedOne } from '../../journeys/samples/doctor/calls';
import { runningChat } from '../../journeys/samples/doctor/chat';
import { sampleOption } from '../../journeys/samples/payments';
import type { Room } from '../../local/chat/rooms';
import { samplePassword, samples } from '../../local/data/members';
import { testCards } from '../../local/payments/processor';
import texts from '../../src/strings/main.ar.json';
import { expect, test } from '../fixture';
import { ScreenReader } from '../rig/screenReader';
import { pressOnPage } from '../rig/webPage';

const QUESTION = 'صداع ودوار منذ يومين، ويشتد عند الوقوف';

test('who can not see the screen asks a doctor for her daughter, pays, chats and reads the advice', async ({
  phone,
}) => {
  const { chats, doctor } = phone.service.world;
  const reader = new ScreenReader(phone);
  // Held before the app starts, so that the calls of accept, start and close below decide when
  // each stage of the consultation comes.
  doctor.hold();
  await phone.start();

  await test.step('she signs in and describes the complaint', async () => {
    await reader.press('تسجيل الدخول');
    // The same words are pressed three times in this step: twice on the way to the form, and once
    // more to send it.
    await reader.press('تسجيل الدخول');
    // These words name a tab as well as a field, so the role is part of what is looked for. The
    // field of that name is typed into next.
    await reader.press('البريد الإلكتروني, tab');
    await reader.type('البريد الإلكتروني', samples.huda.email);
    await reader.type('كلمة المرور', samplePassword);
    await reader.press('تسجيل الدخول');
    await reader.press(/^محادثة, .*button$/);
    await reader.type('اشرح الأعراض باختصار', QUESTION);
    await reader.press('متابعة');
  });

  await test.step('a plan is needed: she chooses the second and pays on the page of her bank', async () => {
    await reader.goTo('اختيار الاشتراك المناسب لك, header');
    // Shows that the family plan is the one chosen beforehand, so the press that follows has to
    // move the choice.
    await reader.goTo('باقة العائلة, radio, checked');
    await reader.press('باقة الفرد, radio, not checked');
    // The focus must stay on the pressed radio, and the radio must say its new state.
    expect(reader.here()?.says).toBe('باقة الفرد, radio, checked');
    await reader.press('اشترك الآن: باقة الفرد');
    await reader.press('الدفع بالبطاقة');
    await reader.type('رقم البطاقة', testCards.asks.number);
    await reader.type('شهر', '12');
    await reader.type('سنة', '45');
    await reader.type('رمز الأمان (CVV)', '123');
    await reader.press(/^اطّلعت .*checkbox, not checked$/);
    await reader.press('اشترك الآن, button');
    await reader.goTo('معلومات الدفع, header');
    // The bank's page is a web page inside the app, so it is pressed through its own helper and
    // not through the reader.
    await pressOnPage(phone, 'تأكيد الدفع');
    await reader.hear('تم الاشتراك بنجاح');
    await reader.press('متابعة');
  });

  await test.step('the question goes on: she chooses her daughter and answers', async () => {
    await reader.goTo('هل الاستشارة لك أم لشخص آخر؟, header');
    await reader.press(/^جنى علي, .*button$/);
    await reader.type('الطول الحالي', '120');
    await reader.goTo('الطول الحالي, 120, adjustable');
    // One step up from the typed 120; the new value has to be spoken by the same control.
    expect((await reader.adjust('increment')).says).toBe('الطول الحالي, 121, adjustable');
    await reader.type('الوزن الحالي', '23');
    await reader.press('متابعة');
    await reader.press('لا يوجد أي مرض مزمن');
    await reader.press('لا يوجد أي دواء حالياً');
    await reader.press('لا توجد أي حساسية');
    // The summary must hold the adjusted 121 and not the typed 120.
    await reader.goTo('121');
    await reader.press('متابعة');
  });

  await test.step('she waits and hears the doctor come, each answer and the end', async () => {
    await reader.hear('تتم مراجعة ملفك الطبي');
    doctor.accept();
    await reader.hear('يقرأ الطبيب سؤالك وملفك الآن');
    doctor.start();
    // A Map keeps the order in which its entries were added, so the last room is the newest. The
    // room may not be there at once, hence the wait.
    const room = await phone.until(() => [...chats.rooms.values()].at(-1), 'the chat');
    chats.say(room, 'doctor', 'منذ متى بدأ الصداع؟');
    await reader.hear('د. باسل قاسم: منذ متى بدأ الصداع؟');
    await reader.type(/^اكتب رسالتك .*field$/, 'منذ يومين');
    await reader.press('إرسال الرسالة');
    // The doctor goes on only once her line has reached the room; otherwise the order of the two
    // lines would be left to chance.
    await phone.until(() => room.lines.at(-1)?.text === 'منذ يومين');
    chats.say(room, 'doctor', 'هل لديها حمى؟');
    await reader.hear('د. باسل قاسم: هل لديها حمى؟');
    doctor.close();
    await reader.hear('انتهت المحادثة');
    await reader.press('متابعة');
  });

  await test.step('she finds the advice and reads it', async () => {
    const question = 'كيف كانت استشارة جنى علي الأخيرة مع الطبيب؟';
    await phone.see('skip');
    await phone.pass(1000);
    // Nothing has moved the reader here, so the app itself must have put the focus on the new
    // question.
    expect(reader.here()?.name).toBe(question);
    await reader.press('تخطي');
    const noted = 'هل عمر المريض 7 كما هو مسجّل؟';
    // Skipping one question must bring the focus to the next one, again without a move of the
    // reader.
    await phone.until(() => reader.here()?.name === noted, noted);
    await reader.goBackTo('إغلاق');
    // Without a name, the press goes to the control on which the reader stands, here the one that
    // goBackTo has just reached.
    await reader.press();
    await reader.press('المزيد');
    await reader.goBackTo('الإعدادات, button');
    await reader.press();
    await reader.press('رجوع');
    // Going back must put the focus on the button that opened the settings, not at the top of the
    // screen.
    await phone.until(() => reader.here()?.name === 'الإعدادات', 'the focus to return');
    await reader.goBackTo('استشاراتي الطبية, 1, button');
    await reader.press();
    // The consultation is found by the complaint typed in the first step, followed by the words
    // for new advice.
    await reader.press(`${QUESTION}, توصية جديدة`);
    await reader.goTo('ملاحظات الطبيب, tab, selected');
    await reader.goTo(/^الأرجح أنه التهاب فيروسي/);
  });
});

test('who enters a low sugar is told at once what to do, with a way to a doctor', async ({ phone }) => {
  const reader = new ScreenReader(phone);
  await phone.start();
  await phone.signInAs('sara');
  await phone.open('QVDashboard', { phr_id: 1014 });
  await reader.press('إضافة قراءة, button');
  // 45 while fasting is the low value that brings up the alert; the next test sends 121 through
  // the same form and hears only that it is saved.
  await reader.type(/سكر الدم, field$/, '45');
  await reader.press('صائم, radio, not checked');
  await reader.press('متابعة, button');
  await phone.see('alertTtile');
  await phone.pass(1000);
  // The focus must land on the advice to eat sugar, so that it is read before anything else on the
  // alert.
  expect(reader.here()?.name).toContain('يجب تناول سكر');
  await reader.press('استشارة طبيب الآن, button');
  await reader.goTo(/^مكالمة, .*button$/);
});

test('who saves a reading hears that, though the form closes over it', async ({ phone }) => {
  const reader = new ScreenReader(phone);
  await phone.start();
  await phone.signInAs('sara');
  await phone.open('QVDashboard', { phr_id: 1014 });
  await reader.press('إضافة قراءة, button');
  await reader.type(/سكر الدم, field$/, '121');
  await reader.press('صائم, radio, not checked');
  await reader.press('متابعة, button');
  // Listens for an announcement and does not look at the focus, because the form that was in use
  // has closed by then.
  await reader.hear(/^تم الحفظ/);
});

test('a wheel is one control, which is turned by ear', async ({ phone }) => {
  const reader = new ScreenReader(phone);
  await phone.start();
  await phone.open('QVCalorieIntakeQuestions');
  // The wheel is reached as a single control that says its name, its value and that it can be
  // adjusted. It starts at 27, and one step up has to say 28.
  await reader.goTo(`${texts.theAge}, 27, adjustable`);
  expect((await reader.adjust('increment')).says).toBe(`${texts.theAge}, 28, adjustable`);
  await reader.press(texts.next);
  await reader.press(texts.female);
  await reader.press(texts.next);
  await reader.press(texts.next);
  await reader.goTo(`${texts.Height}, 180, adjustable`);
  // The other direction is tried on the second wheel: 180 becomes 179.
  expect((await reader.adjust('decrement')).says).toBe(`${texts.Height}, 179, adjustable`);
});

test('each answer in a chat is heard once, and is read in its order', async ({ phone }) => {
  const { chats, doctor, sample } = phone.service.world;
  doctor.hold();
  // The reader is kept in no variable: it is made only for its effect on the phone, and before the
  // start, so that the app runs with it from the beginning.
  new ScreenReader(phone);
  await phone.start();
  await phone.signInAs('sara');
  const params = runningChat(phone.service.world, sample.sara, 'sendbird', 'ar');
  // Rooms are kept under text keys, so the id is turned into text before the lookup.
  const room = chats.rooms.get(String(params.id)) as Room;
  await phone.open('QVNewChat', params);
  await phone.see('start_chat');
  await phone.pass(2000);
  // What was heard while the chat opened is left out of the comparison below.
  const before = phone.heard().length;

  chats.say(room, 'doctor', 'منذ متى؟');
  await phone.until(() => phone.heard().some((text) => text.endsWith(': منذ متى؟')));
  // The first answer came over the open connection. The next two are said while it is cut, so the
  // app has to catch up on them after isDown is taken back. An answer delivered both ways would
  // show up twice at the end.
  chats.cut();
  await phone.see('tryToConnect');
  chats.say(room, 'doctor', 'هل لديك حمى؟');
  chats.say(room, 'doctor', 'وهل تسعل؟');
  chats.isDown = false;
  await phone.see(/: وهل تسعل؟$/);
  await phone.pass(2000);

  const answers = ['منذ متى؟', 'هل لديك حمى؟', 'وهل تسعل؟'];
  // Turns each text into the answer it contains and drops the rest, so a doctor's name before the
  // words does not matter. Repeats stay in: an answer heard twice gives four entries instead of
  // three, and the comparison fails.
  const wordsOf = (all: string[]) =>
    all.flatMap((text) => answers.find((answer) => text.includes(answer)) ?? []);
  expect(wordsOf(phone.heard().slice(before))).toEqual(answers);
  // The screen must show the same three once each, in the order in which they were said.
  expect(wordsOf(phone.texts())).toEqual(answers);
});

test('who pays hears that something of the card is missing', async ({ phone }) => {
  new ScreenReader(phone);
  await phone.start();
  await phone.signInAs('huda');
  await phone.open('QVCreditCardVariantB', { item: sampleOption(11, 1) });
  // The security code is left out on purpose. After the complaint is heard, adding just that code
  // must be enough to reach the payment page, so the other fields have to keep their values.
  await phone.type(texts.cardNumber, testCards.pays.number);
  await phone.type(texts['monthly-single'], '12');
  await phone.type(texts.year, '45');
  await phone.press('card_consent');
  await phone.press('btn_card_subscribe');
  await phone.until(() => phone.heard().includes(texts.validationValues));

  await phone.type(texts.cvvCodeVerification, '123');
  await phone.press('btn_card_subscribe');
  await phone.see('RNCWebView');
});

test('who closes a sheet is led back to what has opened it', async ({ phone }) => {
  new ScreenReader(phone);
  await phone.start({ edition: 'pregnancy' });
  await phone.signInAs('huda');
  await phone.open('QVCheckListTool');
  const opener = await phone.see('btn_add_supply');
  // Gives the tag that was focused last, or undefined when nothing of this type has been focused
  // yet.
  const focused = () => phone.told(`${opener.type}.focus`).at(-1)?.[0];
  await phone.press('btn_add_supply');
  // The opener must not be the last one focused while the sheet is open; otherwise the wait below
  // would be met before the sheet has closed.
  expect(focused()).not.toBe(opener.tag);
  await phone.press('hide_action');
  await phone.until(() => focused() === opener.tag, 'the focus to return');
});

test('who cancels a follow-up is led through each step, to the one that says it is cancelled', async ({
  phone,
}) => {
  const { world } = phone.service;
  // Booked before the app starts. The object is kept because its status is read again at the end.
  const appointment = bookedOne({ world, member: world.sample.sara });
  const reader = new ScreenReader(phone);
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVConsultationInbox', {});
  await reader.press('View Follow Up, button');
  // Each pair holds a control and the header that must have the focus after it is pressed. Two
  // controls have the same name, so the wait for the header also keeps the second press from
  // landing on the first button.
  for (const [control, title] of [
    ['Cancel Follow Up, button', 'Do you want to cancel the follow-up?, header'],
    ['Cancel Follow Up, button', 'Cancel Scheduled Consultation, header'],
    ['Confirm cancellation, button', 'Follow Up Cancelled, header'],
  ] as const) {
    // A reason is ticked before the last button is pressed.
    if (control.startsWith('Confirm')) await reader.press('I feel better, checkbox, not checked');
    await reader.press(control);
    await phone.until(() => reader.here()?.says === title, title);
  }
  expect(appointment.status).toBe('closed');
});

test('who waits at another screen hears that the doctor is in the chat', async ({ phone }) => {
  const { world } = phone.service;
  new ScreenReader(phone);
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVPhrDrugs');
  // The chat begins at the service while the app is open at another screen. Sending the app to the
  // background and back then gives it an occasion to notice.
  begunOne({ world, member: world.sample.sara }, 'Chat');
  await phone.emit('appStateDidChange', { app_state: 'background' });
  await phone.emit('appStateDidChange', { app_state: 'active' });
  await phone.until(() => phone.heard().some((text) => /doctor is in the chat/.test(text)), 'the doctor');
  // A sound must be played too, not only the words spoken.
  expect(phone.told('AudioPlayer.play')).not.toEqual([]);
});
