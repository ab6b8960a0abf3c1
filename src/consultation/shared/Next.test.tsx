import { screen } from '@testing-library/react-native';
import { savePinCodeRequest } from '#/account/shared/pinCodeRequest';
import type { RejectReasonsParams } from '#/consultation/popups/reasons/QVRejectReasons';
import { giveUp, stopGivingUp } from '#/consultation/tracking/giveUp';
import { goBack } from '#/core/navigation';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { begunHere } from '#/core/session/begunHere';
import { logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, keepQuestion, keptQuestion, updateUserInfo } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Next } from './Next';
import { recall } from './recall';

const CREATE = 'POST consultations';
const CURRENT = 'GET consultations/current';
const LINK = 'PUT consultations/{id}/link-with-phr';
const DONE = 'PUT consultations/{id}/done-predefined-question';
const CANCEL = 'PUT consultations/5/cancel';
const UPLOAD = 'POST attachments';
const MEMBER = 'GET members/current-info';

const pusherConnection = { channel_name: 'private-5', auth_key: 'key', cluster: 'eu' };
const subscriber: Member = { canAccessService: true, phone_verified: true };
const usedUp: Member = {
  canAccessService: false,
  subscription: {
    canRenew: true,
    qvo_subscription_status_id: 6,
    number_of_consultations: 5,
    subscriptionPlan: { number_of_consultations: 4, paymentType: { payment_type_id: 11 } },
  },
};

const chosen = { medium: 'Chat', reached: 'checked' as const, haveFollowUp: false };
const asked = { ...chosen, questionBody: 'I have a headache' };
const created = { ...asked, id: 5, pusherConnection };
const named = { ...created, patient: { phrId: 3 } };
const confirmed = { ...named, reached: 'confirmed' as const };
const running = {
  consultation_id: 5,
  medium: 'Chat',
  phr_id: 3,
  pusherConnection,
  info: { questionBody: 'An earlier question', patient: { phr_id: 3, name: 'Amal' } },
};
const slowCancel = after(500, { consultation_id: 5 });
const slowRefusal = after(500, status(422, [{ message: 'One is running' }]));
const slowCreation = after(500, { consultation_id: 5, pusherConnection });
const file = (name: string) => ({ uri: `file:///${name}`, type: 'image/png', name, active: '0' });

const screens = () => openScreens().map(({ name }) => name);
const stored = () => store.getState().consultation;

async function begin(member: Member | null = {}) {
  if (member) await signIn({ ...subscriber, ...member });
  await show();
}

async function next(request: ConsultationRequest, restore = false) {
  Next(request, restore);
  await pass();
}

beforeEach(() => {
  begunHere.add(5);
  network.answer(CURRENT, status(404));
  network.answer('GET consultations/follow-up-consultations', []);
  network.answer(CREATE, { consultation_id: 5, pusherConnection });
  const lists = { having_disease: 'no', having_drug: 'no', having_allergy: 'no' };
  network.answer('GET phrs/3', { age: 8, gender: 'male', height: 120, weight: 25, ...lists });
  network.answer('GET subscriptions/plans', status(500));
  network.answer(MEMBER, status(500));
  network.answer(LINK, {});
  network.answer(DONE, { success: true });
});

test.each<[string, Member | null, ConsultationRequest, string]>([
  ['a chat comes before a call', {}, { chat: {}, voip: {} }, 'QVNewChat'],
  ['a call in the app', {}, { medium: 'GSM', serviceProvider: 'opentok', voip: {} }, 'QVVoIPPage'],
  ['a call by phone', {}, { ...confirmed, medium: 'GSM', voip: {} }, 'QVWaitingRoomVariantB'],
  ['a minimised wait', {}, { id: 5, reached: 'sent' }, 'QVWaitingRoomVariantB'],
  ['a guest without a question', null, { medium: 'Chat' }, 'QVConsultationForm'],
  ['a guest with one', null, asked, 'QVAuthLandingPage'],
  [
    'a member with nothing to follow up',
    {},
    { medium: 'Chat', questionBody: 'typed as a guest' },
    'QVConsultationForm',
  ],
  [
    'no plan comes before no phone',
    { canAccessService: false, phone_verified: false },
    asked,
    'QVSubscriptionOverview',
  ],
  ['an unproven phone', { phone_verified: 0 }, asked, 'QVVerifyPhoneMethod'],
  ['a subscriber', {}, asked, 'QVConsultationPHRList'],
  ['a patient of whom all is known', {}, named, 'QVConsultationPreview'],
  ['a patient who was just added', {}, { ...named, newPhr: true }, 'QVConsultationPreQ'],
  ['a change since the preview', {}, { ...confirmed, reached: 'answered' }, 'QVConsultationPreview'],
  ['a wait that has used up the plan', usedUp, confirmed, 'QVWaitingRoomVariantB'],
])('%s', async (_, member, request, screen) => {
  await begin(member);
  await next(request);
  expect(screens()).toEqual([screen]);
  expect(stored()).toEqual(openScreens()[0]?.params);
  expect(stored()?.screen).toBe(screen);
});

test.each<[string, Member, ConsultationRequest]>([
  ['without a medium', {}, {}],
  ['with a plan that is used up', usedUp, asked],
])('%s a sheet opens, and nothing else happens', async (_, member, request) => {
  await begin(member);
  await next(request);
  expect(screen.queryByText(t('reachedConsultingLimit')) !== null).toBe(member === usedUp);
  expect([QVActionSheet.isShowing(), screens()]).toEqual([true, []]);
  // The question waits for the plan.
  expect(stored()?.questionBody).toBe(request.questionBody);
});

test('a plan that was paid by phone credit and is used up leads to the plans, and the question waits', async () => {
  await begin({ ...usedUp, subscription: { ...usedUp.subscription, subscriptionPlan: {} } });
  await next(asked);
  expect([screens(), stored()?.questionBody]).toEqual([['QVSubscriptionOverview'], asked.questionBody]);
});

test('on a slow line the form does not wait for what was before, which still leads to the doctor', async () => {
  network.answer(CURRENT, after(8000, { ...running, status: 'in_queue' }));
  network.answer('GET consultations/follow-up-consultations', after(16_000, []));
  await begin();
  await next({ medium: 'Chat' });
  await pass(1500);
  expect(screens()).toEqual(['QVConsultationForm']);
  await pass(6500);
  expect(stored()).toMatchObject({ id: 5, status: 'in_queue' });
});

test('a member with earlier consultations is offered to follow one up', async () => {
  network.answer('GET consultations/follow-up-consultations', [{ accepted_date: '2026-01-01' }]);
  await begin();
  await next({ medium: 'Chat' });
  expect(stored()).toMatchObject({ screen: 'QVConsultationOptions', haveFollowUp: true });
});

describe('while a consultation runs', () => {
  test.each([
    ['in_queue', ['QVWaitingRoomVariantB']],
    ['pre_question', ['QVConsultationPreview']],
    ['open', ['QVWaitingRoomVariantB']],
    ['on_hold', ['QVWaitingRoomVariantB']],
  ])('in "%s", no second one begins', async (state, expected) => {
    network.answer(CURRENT, { ...running, status: state });
    await begin();
    await next({ medium: 'GSM' });
    expect(screens()).toEqual(expected);
    expect(network.sent(CREATE)).toEqual([]);
  });

  const typed = { medium: 'GSM', questionBody: 'Chest pain', haveFollowUp: false };

  test('a question that another phone writes is not opened, and gives way to a new one', async () => {
    network.answer(CURRENT, { ...running, consultation_id: 6, status: 'pre_question' });
    network.answer(CREATE, status(422, [{ message: 'One is running' }]), {
      consultation_id: 5,
      pusherConnection,
    });
    network.answer('PUT consultations/6/cancel', { consultation_id: 6 });
    await begin();
    await next({ medium: 'GSM' });
    expect(screens()).toEqual(['QVConsultationForm']);
    await next(typed);
    expect(alertText()).toBeUndefined();
    expect(stored()).toMatchObject({ id: 5, questionBody: 'Chest pain', screen: 'QVConsultationPHRList' });
  });

  test.each([
    'An earlier question',
    // The same, but for a chat.
    'Chest pain',
  ])('a question that was typed goes before an older one that was never sent: %s', async (questionBody) => {
    network.answer(CURRENT, { ...running, info: { questionBody }, status: 'pre_question' });
    await begin();
    await next(typed);
    expect(network.sent(CREATE)).toMatchObject([{ consultation: 'Chest pain', medium: 'GSM' }]);
    expect(stored()).toMatchObject({ questionBody: 'Chest pain', screen: 'QVConsultationPHRList' });
  });

  test.each([
    ['open', 'yes', ['QVConsultationPHRList'], 'Chest pain'],
    ['waiting_free_doctor', 'no', ['QVWaitingRoomVariantB'], 'Chest pain'],
    ['in_queue', 'backToConsultation', ['QVWaitingRoomVariantB'], 'Chest pain'],
    ['in_progress', 'close', [], 'Chest pain'],
  ] as const)(
    'in "%s", it is kept until the member has chosen: %s',
    async (state, choice, expected, kept) => {
      network.answer(CURRENT, { ...running, status: state }, status(404));
      network.answer('GET consultations/5', { ...running, status: state });
      network.answer(CANCEL, { consultation_id: 5 });
      await begin();
      store.dispatch(keepQuestion(typed.questionBody));
      await next(typed);
      expect([screens(), alertText()]).toEqual([[], expect.any(String)]);
      await press(t(choice));
      expect([screens(), keptQuestion(store.getState())?.preQuestionBody]).toEqual([expected, kept]);

      logoutAction(store.dispatch);
      expect(keptQuestion(store.getState())?.preQuestionBody).toBeUndefined();
    },
  );

  test('it is still there when the server refuses to give it up', async () => {
    network.answer(CURRENT, { ...running, status: 'open' });
    network.answer(CANCEL, status(500, { message: 'Not now' }));
    network.answer('GET consultations/5', running);
    await begin();
    await next(typed);
    await press(t('yes'));
    expect([screens(), stored()?.id, alertText()]).toEqual([[], 5, 'Not now']);
  });

  test("a follow-up of the father's with another doctor leaves the daughter's wait hers", async () => {
    await begin();
    startWith({ consultation: { ...confirmed, reached: 'sent', patient: { phrId: 3, name: 'Layan' } } });
    await next({ ...typed, recall: true, parentConsultationId: 4, patient: { phrId: 1, name: 'Mahmoud' } });
    expect(alertText()).toBe(t('overview_cancel_open'));
    await press(t('no'));
    expect([screens(), stored()?.patient?.phrId]).toEqual([['QVWaitingRoomVariantB'], 3]);
  });
});

describe('while a call is booked for somebody else', () => {
  const reasons = { action: 'cancel_schedule', reason_ids: [1] };
  const booked = {
    consultation_id: 4,
    status: 'scheduled',
    medium: 'GSM',
    scheduled_to: '2030-01-02 09:00:00',
  };
  const CANCEL_BOOKED = 'PUT consultations/4/cancel';

  beforeEach(() => {
    network.answer(CURRENT, booked);
    network.answer(CANCEL_BOOKED, { consultation_id: 4 });
    network.answer('POST consultations/add-reasons', {});
  });

  test.each([
    ['closed', false],
    ['answered', true],
  ])('it is given up once the new question is with the doctors, its reasons %s', async (_, hasReasons) => {
    await begin();
    await next({ medium: 'Chat' });
    await press(t('newConsultaion'));
    const asksWhy = openScreens().at(-1)?.params as RejectReasonsParams;
    if (hasReasons) asksWhy.keepReasons?.(reasons);
    asksWhy.onClosed?.();
    await pass();
    expect(screens().at(-1)).toBe('QVConsultationForm');

    await next({ ...stored(), ...asked });
    expect([stored()?.id, network.sent(CANCEL_BOOKED)]).toEqual([5, []]);
    await next({ ...stored(), ...confirmed });
    expect([screens().at(-1), network.sent(CANCEL_BOOKED).length]).toEqual(['QVWaitingRoomVariantB', 1]);
    expect(network.sent('POST consultations/add-reasons')).toEqual(hasReasons ? [reasons] : []);
    expect(stored()?.replaces).toBeUndefined();
  });

  test('one whose hour went by without a doctor stands in nobody’s way', async () => {
    network.answer(CURRENT, { ...booked, scheduled_to: '2020-01-02 09:00:00' });
    await begin();
    await next({ medium: 'Chat' });
    expect(screens()).toEqual(['QVConsultationForm']);
  });

  test.each([
    ['another reason', {}, `${t('oldAppointmentIsGone')}\nNot so`, 1],
    ['the plan that has ended', { member_id: 7, canAccessService: false }, undefined, 0],
  ])('a creation that is refused for %s', async (_, now, message, cancels) => {
    network.answer(CREATE, status(422, [{ message: 'Not so' }]));
    network.answer(MEMBER, now);
    await begin();
    await next({ ...asked, replaces: booked });
    expect([alertText(), network.sent(CANCEL_BOOKED).length]).toEqual([message, cancels]);
  });

  test('it goes first, and once, where the server takes no other beside it', async () => {
    network.answer(CREATE, status(422, [{ message: 'Not so' }]), { consultation_id: 5, pusherConnection });
    network.answer(MEMBER, {});
    await begin();
    await next({ ...asked, replaces: booked });
    expect(stored()?.id).toBe(5);
    await next({ ...stored(), ...confirmed });
    expect([screens().at(-1), network.sent(CANCEL_BOOKED).length]).toEqual(['QVWaitingRoomVariantB', 1]);
  });
});

describe('the creation', () => {
  test('sends what was asked, and the predicted category only once', async () => {
    await begin();
    Object.assign(Constants, { predefinedQuestionsExists: true, PredefinedCategory: 7 });
    await next({ ...asked, languageId: 2, attachmentList: [11, { attachment_file_id: 12 }] });
    await next(asked);
    const common = {
      consultation: asked.questionBody,
      medium: 'Chat',
      is_pre_question: true,
      support_voip: 1,
    };
    expect(network.sent(CREATE)).toEqual([
      {
        ...common,
        language_id: 2,
        attachments_ids: [11, 12],
        predicted_category: true,
        qvo_consultation_category_id: 7,
      },
      { ...common, predicted_category: false },
    ]);
  });

  test('happens once for two passes at a time', async () => {
    network.answer(CREATE, slowCreation);
    await begin();
    await next(asked);
    await next(asked);
    await pass(500);
    expect([network.sent(CREATE).length, screens()]).toEqual([1, ['QVConsultationPHRList']]);
  });

  test.each([
    ['a refusal', status(422, [{ message: 'Subscribe first' }]), 'Subscribe first'],
    ['a reply without a channel', { consultation_id: 5 }, 'errorOccurred'],
  ])('fails on %s, and says so', async (_, answer, message) => {
    network.answer(CREATE, answer);
    await begin();
    await next(asked);
    expect([alertText(), screens(), stored()]).toEqual([t(message), [], null]);
  });

  test.each<[string, ConsultationRequest, Member, string[]]>([
    ['a question', asked, { canAccessService: false }, ['QVSubscriptionOverview']],
    [
      'one asked again',
      { ...asked, recall: true, parentConsultationId: 4 },
      { canAccessService: false },
      ['QVSubscriptionOverview'],
    ],
    ['a question after the last consultation of the plan', asked, usedUp, []],
  ])(
    'refused as the plan has ended meanwhile opens the way to one: %s',
    async (_, request, now, expected) => {
      network.answer(CREATE, status(422, [{ message: 'Subscribe first' }]));
      network.answer(MEMBER, { member_id: 7, ...now });
      await begin();
      await next(request);
      expect([alertText(), screens(), QVActionSheet.isShowing()]).toEqual([
        undefined,
        expected,
        expected.length === 0,
      ]);
      // It goes on from here once there is a plan.
      if (expected.length > 0) expect(stored()?.questionBody).toBe(request.questionBody);
    },
  );

  test('whose answer was lost goes on with the consultation that the server has', async () => {
    network.answer(CREATE, offline);
    network.answer(CURRENT, {
      ...running,
      status: 'pre_question',
      info: { questionBody: asked.questionBody },
    });
    await begin();
    await next(asked);
    expect([stored()?.id, screens(), alertText()]).toEqual([5, ['QVConsultationPHRList'], undefined]);
  });

  test('that was left without an answer is not gone on with when its question is written anew', async () => {
    network.answer(CREATE, offline);
    const left = { ...running, status: 'pre_question', info: { questionBody: asked.questionBody } };
    network.answer(CURRENT, offline, offline, left);
    await begin();
    await next(asked);
    await next({ medium: 'Chat' });
    expect(screens()).toEqual(['QVConsultationForm']);
  });

  test.each([
    ['another question', { questionBody: 'An earlier question' }],
    ['the same question for a call', { questionBody: asked.questionBody, medium: 'GSM' }],
    ['other files', { questionBody: asked.questionBody, attachments: [{ attachment_file_id: 11 }] }],
  ])('takes the place of one with %s whose cancel was lost', async (_, info) => {
    network.answer(CREATE, status(422, [{ message: 'One is running' }]), {
      consultation_id: 6,
      pusherConnection,
    });
    network.answer(CURRENT, { ...running, status: 'pre_question', info });
    network.answer(CANCEL, { consultation_id: 5 });
    await begin();
    await next(asked);
    expect([stored()?.id, network.sent(CANCEL).length, alertText()]).toEqual([6, 1, undefined]);
  });

  test('is tried again where one that was left on a slow line had just arrived before it', async () => {
    network.answer(CREATE, slowRefusal, { consultation_id: 6, pusherConnection });
    network.answer(CANCEL, { consultation_id: 5 });
    await begin();
    await next(asked);
    giveUp(5);
    await pass(500);
    expect([stored()?.id, alertText()]).toEqual([6, undefined]);
  });

  test.each([
    ['waits for', after(3000, {}), 1, 0],
    ['does without', status(500), 2, 2],
  ])(
    '%s the cancel of the same question that the member has just left',
    async (_, cancelled, cancels, tries) => {
      const isCancelled = () => network.sent(CANCEL).length === cancels;
      network.answer(CANCEL, cancelled, { consultation_id: 5 });
      network.answer('GET consultations/5', { ...running, status: 'pre_question' });
      network.answer(CREATE, () =>
        isCancelled()
          ? { consultation_id: 6, pusherConnection }
          : status(422, [{ message: 'One is running' }]),
      );
      network.answer(CURRENT, {
        ...running,
        status: 'pre_question',
        info: { questionBody: asked.questionBody },
      });
      await begin();
      giveUp(5);
      await next(asked);
      expect(network.sent(CREATE)).toHaveLength(tries);
      await pass(3000);
      expect([stored()?.id, network.sent(CANCEL).length, alertText()]).toEqual([6, cancels, undefined]);
      stopGivingUp(5);
    },
  );

  test.each([
    ['outlasts', 0, 1],
    ['waits for a cancel during', 1, 0],
  ])('that %s a logout leaves nothing to the next user', async (_, cancels, creations) => {
    network.answer(CREATE, slowCreation);
    network.answer(CANCEL, slowCancel);
    await begin();
    if (cancels > 0) giveUp(5);
    await next(asked);
    logoutAction(store.dispatch);
    await signIn({ userId: 8, member_id: 8 });
    await pass(500);
    expect([stored(), screens()]).toEqual([null, []]);
    // The next user's own consultation is neither read nor cancelled, and none is made for them.
    expect([network.sent(CREATE).length, network.sent(CURRENT), network.sent(CANCEL).length]).toEqual([
      creations,
      [],
      cancels,
    ]);
    stopGivingUp(5);
  });
});

test('a file that fails goes on waiting, and nothing is created or uploaded twice', async () => {
  network.answer(UPLOAD, { attachment_file_id: 21 }, status(500, { message: 'Too large' }), {
    attachment_file_id: 22,
  });
  await begin();
  await next({ ...asked, attachmentList: [11], pendingUpload: [file('a.png'), file('b.png')] });
  expect(stored()).toMatchObject({ attachmentList: [11, 21], pendingUpload: [{ name: 'a.png' }] });
  expect([screens(), alertText(), network.sent(CREATE)]).toEqual([['QVConsultationForm'], 'Too large', []]);

  await next(stored() ?? {});
  expect(network.sent(UPLOAD)).toHaveLength(3);
  expect(network.sent(CREATE)).toMatchObject([{ attachments_ids: [11, 21, 22] }]);
});

test.each([
  [
    'a link that exists',
    status(403, { message: 'Consultation already has phr_id' }),
    { success: true },
    undefined,
  ],
  ['a refused link', status(403, { message: 'Not yours' }), { success: true }, 'Not yours'],
  ['no success', {}, { success: false }, 'errorOccurred'],
  ['no connection', {}, offline, 'connectionIssue'],
])('the last step with %s', async (_, link, done, message) => {
  network.answer(LINK, link);
  network.answer('GET consultations/5', { phr_id: '3' });
  network.answer(DONE, done);
  await begin();
  await next(confirmed);
  expect([alertText(), screens()]).toEqual(
    message ? [t(message), []] : [undefined, ['QVWaitingRoomVariantB']],
  );
  expect(network.sent(DONE)).toHaveLength(message === 'Not yours' ? 0 : 1);
});

test.each([
  ['all goes well', {}, { screen: 'QVWaitingRoomVariantB', id: 6 }, [6]],
  ['nobody tells whose it is', { 'GET consultations/5': offline }, null, []],
  ['the cancel fails', { [CANCEL]: offline }, null, []],
  ['the creation fails', { [CREATE]: offline }, { screen: 'QVConsultationForm', attachmentList: [11] }, []],
  ['the last step fails', { [DONE]: offline }, { screen: 'QVConsultationPreview', id: 6 }, [6]],
])("somebody else's consultation is replaced, never sent: %s", async (_, faults, expected, sent) => {
  network.answer(LINK, status(403, { message: 'Consultation already has phr_id' }), {});
  network.answer('GET consultations/5', { phr_id: 2, status: 'pre_question' });
  network.answer(CANCEL, { consultation_id: 5 });
  network.answer(CREATE, { consultation_id: 6, pusherConnection });
  for (const [operation, answer] of Object.entries(faults)) network.answer(operation, answer);
  await begin();
  await next({ ...confirmed, attachmentList: [11] });
  expect(stored()).toEqual(expected && expect.objectContaining(expected));
  expect(network.sent(DONE).map((body) => body?.consultation_id)).toEqual(sent);
});

test('one that another phone has sent to a doctor for somebody else goes on there', async () => {
  const taken = { ...running, phr_id: 2, status: 'in_progress' };
  network.answer(LINK, status(403, { message: 'Consultation already has phr_id' }));
  network.answer('GET consultations/5', taken);
  network.answer(CURRENT, { ...taken, info: { patient: { phr_id: 2, name: 'Zaid' } } });
  await begin();
  await next(confirmed);
  expect(alertText()).toBe(t('questionKeptForLater'));
  expect(network.sent(CANCEL)).toEqual([]);
  expect(network.sent(CREATE)).toEqual([]);
});

describe('a step of another feature', () => {
  test.each([
    [1000, 'QVMobileVerify'],
    [-1000, 'QVVerifyPhoneMethod'],
  ])('a code with %i ms left leads to %s', async (left, screen) => {
    await begin({ phone_verified: false });
    const expiry = momentOf(Date.now() + left);
    await savePinCodeRequest({ expiry, phone: '962790000003', method: 'whatsapp' });
    await next({ ...asked, verifyMethod: 'sms' });
    expect(stored()).toMatchObject({ screen, verifyMethod: left < 0 ? null : 'whatsapp' });
    expect((await keyValue.get('pin_code_request')) === null).toBe(left < 0);
  });

  test.each([
    [false, ['QVConsultationPHRList']],
    [true, []],
  ])('the sign-in hands back, unless the question was given up (%s)', async (isGivenUp, expected) => {
    await begin(null);
    await next(asked);
    goBack();
    await signIn(subscriber);
    if (isGivenUp) store.dispatch(clearConsultation());
    Constants.postLoginAction?.();
    await pass();
    expect(screens()).toEqual(expected);
  });

  test('the plans close when the flow goes on, the form under them never', async () => {
    await begin({ canAccessService: false });
    await next(chosen);
    await next(asked);
    goBack();
    await next(asked);
    expect(screens()).toEqual(['QVConsultationForm', 'QVSubscriptionOverview']);
    store.dispatch(updateUserInfo({ ...store.getState().loggedUser, canAccessService: true }));
    await next(asked);
    expect(screens()).toEqual(['QVConsultationForm', 'QVConsultationPHRList']);
  });
});

describe('a rebuilt flow', () => {
  const first = ['QVConsultationOptions', 'QVConsultationForm'];

  test.each<[Member, ConsultationRequest, string[]]>([
    [{}, { ...asked, screen: 'QVConsultationOptions' }, ['QVConsultationOptions']],
    [{}, { ...asked, screen: 'QVConsultationForm' }, first],
    [{ phone_verified: false }, { ...asked, screen: 'QVMobileVerify' }, [...first, 'QVVerifyPhoneMethod']],
    [
      {},
      { ...named, screen: 'QVConsultationPreQ' },
      [...first, 'QVConsultationPHRList', 'QVConsultationPreQ'],
    ],
    [{}, created, [...first, 'QVConsultationPHRList']],
    [{}, { ...confirmed, screen: 'QVConsultationPreview' }, ['QVWaitingRoomVariantB']],
  ])(
    '%#: opens the screens that lead to its step, and creates nothing',
    async (member, request, expected) => {
      await begin(member);
      await next(request, true);
      expect(screens()).toEqual(expected);
      expect(network.sent(CREATE)).toEqual([]);
      const typed = keptQuestion(store.getState())?.preQuestionBody;
      expect(stored()?.questionBody ?? typed).toBe(asked.questionBody);
    },
  );
});

describe('a question asked again', () => {
  const earlier = {
    ...running,
    consultation_id: 4,
    parent_consultation_id: 3,
    language_id: 2,
    info: {
      ...running.info,
      attachments: [{ attachment_file_id: 11 }],
      symptoms: [
        [9, 1],
        [10, 2],
      ].map(([question_id = 0, answer_id = 0]) => ({ symptom_id: 8, question_id, answer_id })),
    },
  };
  const again = async (options = {}) => {
    recall({ consultationId: 4, ...options });
    await pass();
  };
  beforeEach(() => network.answer('GET consultations/4', earlier));

  test.each([
    [{}, 'Chat'],
    [{ medium: 'GSM' }, 'GSM'],
  ])('with %j goes straight to the waiting room, by %s', async (options, medium) => {
    await begin();
    await again(options);
    expect(network.sent(CREATE)).toMatchObject([
      {
        medium,
        language_id: 2,
        consultation: 'An earlier question',
        parent_consultation_id: 4,
        attachments_ids: [11],
        symptom_data: { 8: { 9: 1, 10: 2 } },
      },
    ]);
    expect(network.sent(LINK)).toEqual([{ consultation_id: 5, phr_id: 3 }]);

    await next(stored() ?? {});
    expect([screens(), network.sent(CREATE).length]).toEqual([['QVWaitingRoomVariantB'], 1]);
  });

  test('that was left before it had a patient opens in its form, and goes to nobody yet', async () => {
    network.answer('GET consultations/4', { ...earlier, phr_id: null });
    await begin();
    await again();
    expect([screens(), network.sent(CREATE)]).toEqual([['QVConsultationForm'], []]);
    expect(keptQuestion(store.getState())?.preQuestionBody).toBe('An earlier question');
  });

  test('twice, while the first is on its way to the doctor, is asked once', async () => {
    network.answer(DONE, after(500, { success: true }));
    await begin();
    await again();
    await again();
    await pass(500);
    expect([screens(), network.sent(CREATE).length]).toEqual([['QVWaitingRoomVariantB'], 1]);
  });

  test('that no doctor has heard of is told, and can be tried again', async () => {
    network.answer(DONE, offline, { success: true });
    await begin();
    await again();
    expect([screens(), alertText()]).toEqual([['QVConsultationPreview'], t('connectionIssue')]);
    await next({ ...stored(), reached: 'confirmed' });
    expect([screens().at(-1), network.sent(CREATE).length]).toEqual(['QVWaitingRoomVariantB', 1]);
  });

  test('of another doctor reaches one after the phone has been proven', async () => {
    await begin({ phone_verified: false });
    await next({ ...asked, patient: named.patient, recall: true, parentConsultationId: 4 });
    startWith({ loggedUser: { phone_verified: true } });
    Constants.postVerifyAction?.();
    await pass();
    expect([screens().at(-1), network.sent(DONE).length]).toEqual(['QVWaitingRoomVariantB', 1]);
  });
});
