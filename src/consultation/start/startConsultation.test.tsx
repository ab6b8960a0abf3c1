/*
 * Follows the way from choosing a medium to the first screen of a consultation on a faked network,
 * and checks the screens that open, the alert and the tracked events. Network answers, member and
 * store are set up before the tap, because the outcome depends on them. The last test renders the
 * card alone, with mocked callbacks.
 */
import { act, screen } from '@testing-library/react-native';
import { askDoctor } from '#/consultation/shared/askDoctor';
import { offeredMediums } from '#/consultation/shared/offeredMediums';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { keepQuestion, keptQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { checkMicPermission } from '#/platform/media/microphone';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, press, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVNewCallDoctorBanner } from './QVNewCallDoctorBanner';

// Jest lifts this above the imports, so the code under test gets the mock too.
jest.mock('#/platform/media/microphone', () => ({ canOpenSettings: true, checkMicPermission: jest.fn() }));

const serviceMediums = { gsm: 1, chat: 1 } as const;

// The last two columns say whether a screen opens and whether an alert explains. A blocked
// microphone stops GSM only; Chat opens all the same.
test.each([
  ['Chat', 'blocked', true, false],
  ['GSM', 'granted', true, false],
  ['GSM', 'blocked', false, true],
] as const)('%s with a microphone that is %s', async (medium, permission, opens, explains) => {
  jest.mocked(checkMicPermission).mockResolvedValue(permission);
  await show();
  await act(() => askDoctor(medium));
  expect([openScreens().length === 1, alertText() !== undefined]).toEqual([opens, explains]);
});

test('a question typed elsewhere fills the form, once for two taps and past the follow-ups', async () => {
  // The answer takes 500 ms, so the second tap comes while the first is still under way.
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
  // One event for two taps. The subscription's status id 6 is reported by the name in the sixth
  // entry of the status table.
  expect(tracked('Consultation Form Presented')).toMatchObject([
    {
      loginStatus: 'logged-in',
      country: 14,
      subscription_status: 'limit_exceeded',
      number_of_consltations: 2,
    },
  ]);
  // What a member writes about their health must stay out of analytics.
  expect(JSON.stringify(tracked('Consultation Form Presented'))).not.toContain('My head hurts');
});

test('who has a question half written is led past the follow-ups to its form', async () => {
  network.answer('GET consultations/current', status(404));
  network.answer('GET consultations/follow-up-consultations', [{ accepted_date: '2026-01-01' }]);
  await signIn();
  store.dispatch(keepQuestion('Chest pain'));
  await show();
  // No text is passed along: the kept question alone must lead past the follow-up that the network
  // offers.
  await act(() => askDoctor('Chat'));
  expect(openScreens()).toMatchObject([{ name: 'QVConsultationForm' }]);
});

// With nothing waiting, the tap opens the form. A GSM consultation already sent leads to its
// waiting room, although Chat is tapped.
test.each([
  [null, 'QVConsultationForm'],
  [{ id: 5, medium: 'GSM', reached: 'sent' as const }, 'QVWaitingRoomVariantB'],
])(
  'the sheet closes at a tap, and leads to the consultation that waits, if any (%j)',
  async (waits, screen) => {
    network.answer('GET consultations/follow-up-consultations', []);
    await signIn({ canAccessService: true });
    startWith({ consultationInfo: { serviceMediums }, consultation: waits });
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
  // One close, and one choice with the medium as its only argument.
  expect([onClose.mock.calls.length, onChoose.mock.calls]).toEqual([1, [['GSM']]]);
  // The sheet in the test above tracks this event; the card under the tab bar must not.
  expect(tracked('Consult Doctor Popup Clicked')).toEqual([]);
});
