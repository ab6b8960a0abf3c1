import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { pass, signIn, speak, startWith, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, show } from '#/testing/screen';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { Text } from '#/ui/text/Text';
import { QVAdvices } from './QVAdvices';
import { QVGenderQuestion } from './QVGenderQuestion';
import { QVInteresetPopup } from './QVInteresetPopup';
import { QVTagList } from './QVTagList';
import { QVWaitingRoomEntertainmentContainer } from './QVWaitingRoomEntertainmentContainer';
import { QVWaitingRoomInsurance } from './QVWaitingRoomInsurance';
import { QVWaitingRoomVideo } from './QVWaitingRoomVideo';

const onComplete = jest.fn();
const onAnswered = jest.fn();
const card = { id: 9, onComplete, onAnswered };

beforeEach(async () => {
  onComplete.mockClear();
  onAnswered.mockClear();
  await signIn();
});

describe('the container', () => {
  const container = (more = {}) => (
    <QVWaitingRoomEntertainmentContainer phrInfo={{}} renderAd={() => <Text>Ad</Text>} {...more} />
  );
  beforeEach(() => startWith({ consultation: { id: 9 } }));

  test('draws not even the ad without cards, until there is a doctor', async () => {
    await keyValue.set('Insurance_Question_7', String(Date.now()));
    await show(container());
    expect(screen.queryByText('Ad')).toBeNull();
    screen.rerender(container({ doctor: { name: 'Dr Samir' } }));
    expect(screen.getByText('Dr Samir')).toBeTruthy();
  });

  test('a card that is being answered stays when the record has taken the gender', async () => {
    speak('ar', 'pregnancy');
    network.answer('GET isi/symptoms', [{ id: 1, name_ar_simplified: 'سعال' }]);
    const patient = (gender?: string) => ({ phrInfo: { phr_id: 4, phr: { phr_id: 4, gender } } });
    await show(container(patient()));
    await press('تخطي');
    expect(screen.getByText('سعال')).toBeTruthy();
    expect(await keyValue.get('Gender_Question_9')).toBe('false');
    screen.rerender(container(patient('female')));
    await pass();
    expect(screen.getByText('سعال')).toBeTruthy();
  });

  test('passes over cards that have nothing to show, without marking them', async () => {
    speak('ar', 'pregnancy');
    await keyValue.set('Insurance_Question_7', String(Date.now()));
    network.answer('GET isi/symptoms', [{ id: 1, name_ar_simplified: '' }]);
    network.answer('GET videos', status(500));
    network.answer('GET advices', [{ description_clean: 'Drink water' }]);
    await show(container());
    await pass();
    await pass();
    expect(screen.getByText('Drink water')).toBeTruthy();
    expect(await AsyncStorage.getAllKeys()).toEqual(['Insurance_Question_7']);

    screen.rerender(container({ hideEntertainment: true }));
    expect([screen.queryByText('Drink water'), Boolean(screen.queryByText('Ad'))]).toEqual([null, true]);
  });
});

test('the gender card stays until the record has taken the gender', async () => {
  network.answer('PUT phrs/4', status(500), {});
  await show(<QVGenderQuestion {...card} phrInfo={{ phr_id: 4 }} />);
  for (const name of ['Save', 'Female', 'Save']) await press(name);
  expect(onAnswered).not.toHaveBeenCalled();
  for (const name of ['OK', 'Save']) await press(name);
  expect(network.sent('PUT phrs/4')).toEqual([{ gender: 'female' }, { gender: 'female' }]);
  expect(onAnswered).toHaveBeenCalledTimes(1);
});

test('refused symptoms say why and stay ticked', async () => {
  const SEND = 'POST consultations/set-predicted-tags';
  network.answer(
    'GET isi/symptoms',
    ['Cough', 'Fever', 'Rash'].map((name, id) => ({ id, name_ar_simplified: name })),
  );
  network.answer(SEND, status(403, { message: 'Not now' }), {});
  await show(<QVTagList {...card} />);
  for (const name of ['Rash', 'Fever', 'Cough', 'Fever', 'Send your symptoms to your doctor'])
    await press(name);
  expect([alertText(), onAnswered.mock.calls.length]).toEqual(['Not now', 0]);

  await press('OK');
  await press('Send your symptoms to your doctor');
  expect(network.sent(SEND)[1]).toEqual({ consultation_id: 9, icd_10_ids: [2, 0] });
  expect([onAnswered.mock.calls.length, onComplete.mock.calls.length]).toEqual([1, 0]);
});

describe('the interests', () => {
  const ADD = 'POST members/add-interests';
  const REMOVE = 'DELETE members/delete-interests';
  const topic = (id: number) => ({ sub_category_id: id, name: `Topic ${id}`, isMemberInterested: id <= 2 });
  const open = (count: number) => {
    network.answer(
      'GET sub-category',
      Array.from({ length: count }, (_, place) => topic(place + 1)),
    );
    return show(<QVInteresetPopup {...card} />);
  };

  test('nine are shown, and a save without a change leaves the question open', async () => {
    await open(12);
    expect(screen.getAllByRole('checkbox')).toHaveLength(9);
    for (const name of ['interestItem_0', 'interestItem_0', 'Save']) await press(name);
    expect([onComplete.mock.calls.length, onAnswered.mock.calls.length]).toEqual([1, 0]);
  });

  test.each([
    { removal: status(204), addition: {}, says: undefined },
    { removal: status(403, { message: 'Kept' }), addition: {}, says: 'Kept' },
    { removal: status(403, { message: 'Kept' }), addition: status(403, { message: 'Full' }), says: 'Full' },
  ])('are dropped first and added then, saying $says', async ({ removal, addition, says }) => {
    network.answer(REMOVE, after(100, removal));
    network.answer(ADD, addition);
    const topics = [
      jest.spyOn(push, 'unsubscribe').mockResolvedValue(),
      jest.spyOn(push, 'subscribe').mockResolvedValue(),
    ];
    const emit = jest.spyOn(events, 'emit');
    await open(4);
    for (const name of ['Topic 1', 'Topic 3', 'Save']) await press(name);
    expect([network.sent(REMOVE), network.sent(ADD)]).toEqual([
      [{ member_id: 7, sub_category_ids: [1] }],
      [],
    ]);
    expect(topics.map(({ mock }) => mock.calls)).toEqual([[['category_1']], [['category_3']]]);
    expect(JSON.parse((await keyValue.get('MemberInterests')) ?? '')).toMatchObject([
      { sub_category_id: 2 },
      { sub_category_id: 3 },
    ]);

    await pass(100);
    expect(network.sent(ADD)).toEqual([{ member_id: 7, sub_category_ids: [3] }]);
    expect([alertText(), emit.mock.calls.some(([name]) => name === 'changeInterests')]).toEqual([
      says,
      !says,
    ]);
    expect(onAnswered).toHaveBeenCalledTimes(1);
  });
});

test('an insured member names the company, from the list or by typing', async () => {
  Constants.COUNTRY_CODE = 'JO';
  network.answer('GET locations/elastic-search', [{ id: 1, location_name: 'Aman' }]);
  await show(<QVWaitingRoomInsurance {...card} />);
  for (const name of ['Yes', 'Save']) await press(name);
  expect(screen.getByText('This field is required')).toBeTruthy();

  fireEvent(screen.getByTestId('insuranceCompany'), 'focus');
  await press('Aman');
  await pass(1000);
  expect(screen.getByDisplayValue('Aman')).toBeTruthy();

  fireEvent(screen.getByTestId('insuranceCompany'), 'focus');
  await fill('insuranceCompany', 'Aman Plus');
  await press('Save');
  expect(tracked('Waiting Room Insurance Submitted App')).toMatchObject([
    { ANSWER: 'yes', INSURANCE_COMPANY: 'Aman Plus' },
  ]);
  expect(onAnswered).toHaveBeenCalledTimes(1);
});

test('videos are asked for by every predicted topic, advices by the first', async () => {
  const consultationCategoryId = [{ sub_category_id: 5 }, { sub_category_id: 6 }];
  network.answer('GET videos', []);
  network.answer('GET advices', status(403, { message: 'Not now' }));
  await show(
    <>
      <QVWaitingRoomVideo {...card} consultationCategoryId={consultationCategoryId} />
      <QVAdvices {...card} consultationCategoryId={consultationCategoryId} />
    </>,
  );
  expect(network.sent('GET videos')).toMatchObject([{ page: '3', 'filter[sub_category_ids][1]': '6' }]);
  expect(network.sent('GET advices')).toEqual([{ sort: '-advice_id', 'filter[sub_category_id]': '5' }]);
  expect([alertText(), onComplete.mock.calls.length]).toEqual(['Not now', 1]);

  act(() => QVAlert.hide());
  await pass(1000);
  await press('Skip');
  expect([onComplete.mock.calls.length, onAnswered.mock.calls.length]).toEqual([1, 1]);
});

test('without a predicted topic there are no advices', async () => {
  await show(<QVAdvices {...card} consultationCategoryId={[]} />);
  expect([onComplete.mock.calls.length, network.requests]).toEqual([1, []]);
});
