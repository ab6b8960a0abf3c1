import { act, screen } from '@testing-library/react-native';

import { look } from '#/consultation/tracking/look';
import type { Consultation } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { updateUserInfo } from '#/core/store/actions';
import { momentOf } from '#/core/utils/moments';
import { permissions } from '#/platform/permissions';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import { asides, lastOpenedNow } from '#/ui/overlays/asides';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { CalledNumber } from './CalledNumber';
import { QVWaitingRoomVariantB } from './QVWaitingRoomVariantB';

const CURRENT = 'GET consultations/current';
const request = { id: 9, medium: 'GSM', questionBody: 'A cough', reached: 'sent' as const };
const topics = [{ sub_category_id: 39 }];
const patient = { phr_id: 3, name: 'Zaid', age: 15, phr: { gender: 'male', height: 160, weight: 50 } };
const record = {
  consultation_id: 9,
  status: 'open',
  medium: 'GSM',
  phr_id: 3,
  info: { patient, predictedSubcategories: topics },
};
const stored = () => store.getState().consultation;

async function open(member: Member = {}) {
  await signIn(member);
  startWith({ consultation: request });
  await showScreen(QVWaitingRoomVariantB, request);
  await act(() => look());
}

beforeEach(() => {
  network.answer(CURRENT, record);
  network.answer('GET banners', []);
});

test('shows who has it now, can be cancelled once he has given it back, and minimising loses nothing', async () => {
  await open();
  const tell = async (fields: object) => {
    network.answer(CURRENT, { ...record, ...fields });
    await act(() => look());
  };
  await tell({ status: 'in_queue', location: { name: 'Dr Basel' } });
  expect([screen.queryByText(/Basel/), screen.queryByText('Modify')]).toEqual([expect.anything(), null]);
  await tell({ status: 'in_queue', location: { name: 'Dr Rana' } });
  expect([screen.queryByText(/Basel/), screen.queryByText(/Rana/)]).toEqual([null, expect.anything()]);
  await tell({ status: 'waiting_free_doctor', location: null });
  expect(screen.getByText('Cancel the consultation')).toBeOnTheScreen();

  await pressBack();
  expect([openScreens(), stored()]).toMatchObject([[], { id: 9, consultationCategoryId: topics }]);
});

test.each([
  ['in_queue', /^The doctor is held up/],
  ['in_progress', /^Has the doctor called/],
])(
  'whoever waits for a doctor who has accepted and does not come can cancel after a while: %s',
  async (status, says) => {
    const accepted = {
      ...{ status, service_provider: 'phone' },
      location: { name: 'Dr Basel' },
      accepted_date: momentOf(Date.now()),
    };
    network.answer(CURRENT, { ...record, ...accepted });
    await open();
    expect(screen.queryByText('Cancel the consultation')).toBeNull();
    await pass(16 * 60_000);
    expect(screen.getByText(says)).toBeOnTheScreen();
    expect(screen.getByText('Cancel the consultation')).toBeOnTheScreen();
  },
);

test('says that a phone without notices will be silent when the doctor comes', async () => {
  jest.spyOn(permissions, 'ask').mockResolvedValue(false);
  await open();
  expect(alertText()).toContain('while the app is open');
});

test('who is called while they change their number reads which one rings', async () => {
  await open({ phone: '+962790000001' });
  network.answer(CURRENT, { ...record, status: 'in_progress', service_provider: 'phone' });
  await act(() => look());
  act(() => void store.dispatch(updateUserInfo({ phone: '+962791112223' })));
  expect(screen.getByText(/^The call is on/)).toHaveTextContent(/962 790 000 001/);
});

test('a call that comes in the app is on no number', async () => {
  await signIn({ phone: '+962790000001' });
  const call = (service_provider: string) =>
    ({ ...record, status: 'in_progress', service_provider }) as Consultation;
  await show(<CalledNumber consultation={call('phone')} />);
  expect(screen.getByText(/962 790 000 001/)).toBeOnTheScreen();
  await show(<CalledNumber consultation={call('opentok')} />);
  expect(screen.queryByText(/962 790 000 001/)).toBeNull();
});

test.each([
  [3, '+962790000002', /962 790 000 002/],
  [3, null, /962 790 000 001/],
  [70, '+962790000002', /962 790 000 003/],
])(
  'of the patient %i with the number %s that shows which will be called, and theirs can be changed',
  async (phr_id, recorded, phone) => {
    const phr = { ...patient.phr, phone: recorded };
    const waiting = { ...record, phr_id, info: { ...record.info, patient: { ...patient, phr_id, phr } } };
    network.answer(CURRENT, waiting);
    await open({ phone: '+962790000001', myPhr: { phr_id: 70, phone: '+962790000003' } });
    expect(screen.getByText(phone)).toBeOnTheScreen();
    network.answer(CURRENT, { ...waiting, status: 'in_progress', service_provider: 'phone' }, waiting);
    await act(() => look());
    expect(screen.getByText(/^The call is on/)).toHaveTextContent(phone);
    expect(screen.queryByText('Change Number')).toBeNull();

    await act(() => look());
    await press('Change Number');
    const { name, params } = openScreens().at(-1) ?? {};
    expect([name, params]).toMatchObject([
      'QVChangeMobile',
      phr_id === 3 ? { phrInfo: { phr_id: 3, phone: recorded } } : {},
    ]);
  },
);

test('the vitals show what the server has taken', async () => {
  network.answer('PUT phrs/3', status(422, [{ message: 'Not now' }]), { height: 160, weight: 52 });
  await open();
  await pass(2000);
  expect(screen.queryByText('Smoker')).toBeNull();
  const saveWeight = async () => {
    await press('Modify');
    expect(screen.getByTestId('whose')).toHaveTextContent(patient.name);
    await fill('weight', '52');
    await press('Save');
  };

  await saveWeight();
  expect(alertText()).toBe('Not now');
  act(() => QVAlert.hide());
  await pass(500);
  expect(screen.getByText('50 Kg')).toBeOnTheScreen();
  await saveWeight();
  await pass(500);
  expect(screen.getByText('52 Kg')).toBeOnTheScreen();
  // Another phone may have corrected it meanwhile.
  expect(network.sent('PUT phrs/3')[1]).not.toHaveProperty('height');
});

test('a weight that was being corrected when the doctor came is asked about, and one that was put away is not', async () => {
  network.answer('PUT phrs/3', { height: 160, weight: 52 });
  await open();
  await pass(2000);
  const correct = async () => {
    await press('Modify');
    await fill('weight', '52');
  };
  await correct();
  await act(async () => QVActionSheet.hide());
  await pass(2000);
  expect(alertText()).toBeUndefined();
  await correct();
  await act(async () => asides.set([{ upTo: lastOpenedNow() }]));
  await pass(2000);
  expect(alertText()).toMatch(/^Is the weight 52 kg\?.*50 kg/is);
  await press('Yes');
  expect(network.sent('PUT phrs/3')).toEqual([{ weight: '52' }]);
});

test('whoever has told no name is called the owner of the account', async () => {
  network.answer(CURRENT, { ...record, info: { ...record.info, patient: { ...patient, name: '' } } });
  const own = { phr_id: 3, phr_relation_type_id: 5, gender: 'male' };
  await open({ phrs: [own], myPhr: own });
  expect(screen.getByTestId('patientName')).toHaveTextContent(/owner/i);
});

test("the member's card says how much of the plan is left", async () => {
  const subscriptionPlan = { number_of_consultations: 5 };
  await open({ subscription: { number_of_consultations: 3, subscriptionPlan } });
  await pass(2000);
  expect(screen.getByTestId('consultationCount')).toHaveTextContent('2 of 5 left');
});

test('a banner that comes late takes no card away', async () => {
  network.answer(
    'GET banners',
    after(8000, [{ ads_banner_id: 1, imageUrl: 'https://example.com/banner.png' }]),
  );
  await open();
  await pass(1000);
  expect(screen.queryByText(/^While you're waiting/)).toBeNull();
  await pass(6000);
  expect(screen.getByText(/^While you're waiting/)).toBeOnTheScreen();
  await pass(3000);
  expect(screen.getByText(/^While you're waiting/)).toBeOnTheScreen();
});

test("a banner takes the cards' place until the line of the call is pressed, also after a doctor who went", async () => {
  network.answer('GET banners', [{ ads_banner_id: 1, imageUrl: 'https://example.com/banner.png' }]);
  await open();
  await pass(2000);
  expect(screen.queryByText(/^While you're waiting/)).toBeNull();
  await press('Call');
  expect(screen.getByText(/^While you're waiting/)).toBeOnTheScreen();
  for (const fields of [{ status: 'in_queue', location: { name: 'Dr Basel' } }, {}]) {
    network.answer(CURRENT, { ...record, ...fields });
    await act(() => look());
    await pass(1000);
  }
  expect(screen.getByText(/^While you're waiting/)).toBeOnTheScreen();
  expect(network.sent('GET banners')[0]).toMatchObject({ zone_name: 'web_sponsored_waiting_room' });
});
