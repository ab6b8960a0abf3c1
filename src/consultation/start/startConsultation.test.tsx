import { act, screen } from '@testing-library/react-native';
import { askDoctor } from '#/consultation/shared/askDoctor';
import { offeredMediums } from '#/consultation/shared/offeredMediums';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { begunHere } from '#/core/session/begunHere';
import {
  draftIn,
  keepDraft,
  keepQuestion,
  keptQuestion,
  removeKeptQuestion,
  unsentQuestion,
} from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { momentOf } from '#/core/utils/moments';
import { checkMicPermission } from '#/platform/media/microphone';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVNewCallDoctorBanner } from './QVNewCallDoctorBanner';

jest.mock('#/platform/media/microphone', () => ({ canOpenSettings: true, checkMicPermission: jest.fn() }));

const serviceMediums = { gsm: 1, chat: 1 } as const;

test.each([
  ['Chat', 'blocked', true, false],
  ['GSM', 'granted', true, false],
  ['GSM', 'blocked', false, true],
] as const)('%s with a microphone that is %s', async (medium, permission, opens, explains) => {
  jest.mocked(checkMicPermission).mockResolvedValue(permission);
  startWith({ consultationInfo: { serviceMediums } });
  await show();
  await act(() => askDoctor(medium));
  const isTold = alertText()?.includes(t('orWriteInChat')) ?? false;
  expect([openScreens().length === 1, isTold]).toEqual([opens, explains]);
});

test('a question typed elsewhere fills the form, once for two taps and past the follow-ups', async () => {
  network.answer('GET consultations/current', after(500, status(404)));
  await signIn({
    country_id: 14,
    subscription: { qvo_subscription_status_id: 6, number_of_consultations: 2 },
  });
  const tap = () => askDoctor('Chat', 'My head hurts');
  tap();
  tap();
  await pass(500);
  expect(openScreens()).toMatchObject([{ name: 'QVConsultationForm' }]);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('My head hurts');
  expect(tracked('Consultation Form Presented')).toMatchObject([
    {
      loginStatus: 'logged-in',
      country: 14,
      subscription_status: 'limit_exceeded',
      number_of_consltations: 2,
    },
  ]);
  expect(JSON.stringify(tracked('Consultation Form Presented'))).not.toContain('My head hurts');
});

test('a question half written for the free answers stands in the form of the doctor, once', async () => {
  network.answer('GET consultations/current', status(404));
  network.answer('GET consultations/follow-up-consultations', []);
  await signIn();
  const pictures = [{ fileId: 4, fileUrl: 'https://media/4.png', orginal_file_name: 'rash' }];
  const write = (key: string, question: string, writtenAt: number) =>
    store.dispatch(keepDraft({ key: `freeQuestion/${key}`, content: { question, pictures }, writtenAt }));
  write('/2', 'My son coughs', 1);
  write('/3', 'My chest hurts', 2);
  await show();
  await act(() => askDoctor('Chat'));
  // The doctor's files stand elsewhere, and the picture goes there with the question.
  expect(keptQuestion(store.getState())).toEqual({
    preQuestionBody: `${namedDay(2)}: My chest hurts`,
    pendingUpload: [{ uri: 'https://media/4.png', name: 'rash', type: 'image/png' }],
  });
  expect(unsentQuestion(store.getState())).toMatchObject({ phr_id: 3, writtenAt: 2 });
  store.dispatch(removeKeptQuestion('My chest hurts'));
  expect(unsentQuestion(store.getState())).toBeUndefined();
  await act(() => askDoctor('Chat'));
  expect(keptQuestion(store.getState())).toBeUndefined();
  expect(draftIn(store.getState(), 'freeQuestion//3')).toMatchObject({ pictures });
});

test('who has a question half written is led past the follow-ups to its form', async () => {
  network.answer('GET consultations/current', status(404));
  network.answer('GET consultations/follow-up-consultations', [{ accepted_date: '2026-01-01' }]);
  await signIn();
  store.dispatch(keepQuestion({ preQuestionBody: 'Chest pain' }));
  await show();
  await act(() => askDoctor('Chat'));
  expect(openScreens()).toMatchObject([{ name: 'QVConsultationForm' }]);
});

test.each([
  [null, 'QVConsultationForm'],
  [{ id: 5, medium: 'GSM', reached: 'sent' as const }, 'QVWaitingRoomVariantB'],
])(
  'the sheet closes at a tap, and leads to the consultation that waits, if any (%j)',
  async (waits, screen) => {
    network.answer('GET consultations/follow-up-consultations', []);
    await signIn({ canAccessService: true });
    startWith({ consultationInfo: { serviceMediums }, consultation: waits });
    begunHere.add(5);
    await show();
    act(showConsultationMediums);
    await press('medium_Chat');
    await pass(1500);
    expect([QVActionSheet.isShowing(), openScreens().map(({ name }) => name)]).toEqual([false, [screen]]);
    expect(tracked('Consult Doctor Popup Clicked')).toMatchObject([{ medium: 'Chat' }]);
  },
);

test('the tab bar’s card closes at a choice', async () => {
  const onChoose = jest.fn();
  const onClose = jest.fn();
  await show(
    <QVNewCallDoctorBanner
      comingFromTabBar
      medium={offeredMediums(serviceMediums, null)}
      onChoose={onChoose}
      onClose={onClose}
    />,
  );
  expect(screen.getByRole('header')).toHaveTextContent(t('howToTalkToDoctor'));
  await press('medium_GSM');
  expect([onClose.mock.calls.length, onChoose.mock.calls]).toEqual([1, [['GSM']]]);
  expect(tracked('Consult Doctor Popup Clicked')).toEqual([]);
});

test.each([
  ['20 minutes', 20, undefined, ['QVConsultationOptions']],
  ['10 minutes', 10, undefined, ['QVConsultationForm']],
  ['10 minutes, with a question half written', 10, 'Chest pain', ['QVConsultationForm']],
])('who has a follow-up in %s and asks anew', async (_, minutes, preQuestionBody, opened) => {
  const scheduled_to = momentOf(Date.now() + minutes * 60_000);
  const scheduledWithLocation = { id: 9, name: 'Dr Rana' };
  const booked = { consultation_id: 4, status: 'scheduled', scheduled_to, scheduledWithLocation };
  network.answer('GET consultations/current', booked);
  network.answer('GET consultations/follow-up-consultations', [{ accepted_date: '2026-01-01' }]);
  await signIn();
  if (preQuestionBody) store.dispatch(keepQuestion({ preQuestionBody }));
  await show();
  await act(() => askDoctor('Chat'));
  if (minutes < 15) {
    expect(openScreens()).toEqual([]);
    expect(alertText()).toContain(`${t('followUpIsNow')}\nDr Rana`);
    await press(t('newConsultaion'));
    // With follow-ups the form's way back is the options screen, which doesn't lie below.
    expect(store.getState().consultation?.haveFollowUp).toBe(false);
  }
  expect(openScreens().map(({ name }) => name)).toEqual(opened);
  expect(store.getState().consultation?.replaces).toBeUndefined();
});
