import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import type { OrderPlace } from '#/core/records/orders';
import { Constants } from '#/core/settings/constants';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { after, network, offline, silence } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVTextField } from '#/ui/fields/QVTextField';
import { checkNearestBranch, nearestBranch } from './nearestBranch';
import { QVBookDayForLabVisit } from './QVBookDayForLabVisit';
import { QVChooseLabLocation } from './QVChooseLabLocation';
import { QVCompleteUserInfoForLabOrder } from './QVCompleteUserInfoForLabOrder';
import { timeSlotPairs } from './slots';

const SLOTS = 'GET order/future-lab-timeslots';
const branches = [
  { name: 'Unplaced', latitude: null, longitude: '' },
  { name: 'Jeddah', latitude: '21.5', longitude: '39.2', seller_branch_id: 1 },
  { name: 'Riyadh', latitude: 24.7, longitude: 46.7, seller_branch_id: 2 },
  { name: 'Next door', latitude: 24.7, longitude: 46.7 },
  { name: 'Further north', latitude: 24.8, longitude: 46.7 },
];
const at = (latitude: string, longitude: string, item?: OrderPlace['item']) => ({
  addressId: 7,
  latitude,
  longitude,
  item,
});

beforeEach(() => signIn());

describe('the place', () => {
  test('a degree is 111.19 km', () => {
    expect(checkNearestBranch(0, 10, 0, 11, 'K')).toBeCloseTo(111.18957696, 5);
  });

  test.each([
    ['Riyadh', 'riyadh', at('24.6', '46.6')],
    ['Further north', 'riyadh', at('24.9', '46.6')],
    ['Jeddah', 'jeddah', at('', '', { street: [], latitude: '21.6', longitude: '39.1' })],
    ['Jeddah', 'jeddah', at('0', '0')],
    ['Riyadh', 'الرياض', at('0', '0')],
    ['Jeddah', ' جدة', null],
  ])('%s serves a home visit in %s at %j', (name, city, place) => {
    expect(nearestBranch(branches, city, place)?.name).toBe(name);
  });

  test('a visit to the laboratory needs a branch, which a home visit forgets', async () => {
    const consultationInfo = { consultation_id: 5, phr_id: 3 };
    await showScreen(QVChooseLabLocation, {
      consultationInfo,
      city: 'Riyadh',
      sellerAndLabsData: { sellers: { labs: [{ branches }] } },
    });
    const chooseBranch = async () => {
      await press('ChooseBranch');
      await press('Jeddah');
      await pass(500);
    };
    await press('Visit to the laboratory');
    await chooseBranch();
    await press('Home visit');
    await press('Visit to the laboratory');
    await press('Continue');
    expect(screen.getByRole('alert')).toBeTruthy();
    expect(openScreens()).toHaveLength(1);

    await chooseBranch();
    await press('Continue');
    expect(Constants.selectedOption).toEqual({ id: 2, name: 'labVisit' });
    expect(openScreens()[1]?.params).toMatchObject({
      consultationInfo,
      selectedBranch: branches[1],
      city: 'Riyadh',
    });
  });

  test('a laboratory without branches comes to a home', async () => {
    await showScreen(QVChooseLabLocation, { city: 'Riyadh' });
    await press('Continue');
    expect(screen.getByRole('alert')).toBeTruthy();
    await press('Home visit');
    await press('Continue');
    expect(openScreens()[1]).toMatchObject({
      name: 'QVBookDayForLabVisit',
      params: { inHome: true, city: 'Riyadh' },
    });
  });
});

describe('the day and hour', () => {
  const visit = {
    continueProcess() {},
    consultation_id: 5,
    consultationInfo: { consultation_id: 5, phr_id: 3 },
  };
  const open = (params = {}) =>
    showScreen(QVBookDayForLabVisit, {
      ...visit,
      city: 'الرياض',
      inHome: true,
      selectedBranch: branches[2],
      ...params,
    });
  async function pickDay(day: string) {
    act(() => screen.UNSAFE_getByType(QVTextField).props.onChangeText(day));
    await pass();
  }

  test.each([
    ['en', '23:00', '11:00 PM', '12:00 AM'],
    ['en', '12:00', '12:00 PM', '01:00 PM'],
    ['ar', '٠٩:٣٠', '9:30 AM', '10:30 AM'],
  ] as const)('in %s, %s is %s to %s', (language, start, from, to) => {
    speak(language);
    expect(timeSlotPairs([start])).toEqual([{ from, to }]);
  });

  test('a member from Riyadh who visits a branch in Jeddah gets the hours of Jeddah', async () => {
    network.answer(SLOTS, ['09:00']);
    await open({ inHome: undefined, selectedBranch: branches[1] });
    await pickDay('2027-01-04');
    expect(network.sent(SLOTS)).toMatchObject([{ city: 'jeddah', apt_type: 'Lab' }]);
  });

  test('a late answer for another day is not shown, and the visit keeps the chosen day, hour and branch', async () => {
    network.answer(SLOTS, after(2000, ['08:00']), ['09:00', '10:00']);
    await open();
    await pickDay('2027-01-04');
    await pickDay('2027-01-05');
    await pass(2000);
    expect(screen.queryByTestId('slot_08:00 AM')).toBeNull();
    await press('slot_10:00 AM');
    await press('Continue');
    expect(network.sent(SLOTS)[1]).toEqual({ visit_date: '2027-01-05', city: 'riyadh', apt_type: 'Home' });
    expect(Constants.userDataForLabOrder).toEqual({
      visit_date: '2027-01-05',
      timeForVisit: { from: '10:00 AM', to: '11:00 AM' },
      selectedBranch: branches[2],
    });
    expect(openScreens()[1]?.params).toEqual({ ...visit, seller_branch_id: 2 });
  });

  test.each([
    ['has that hour', ['09:00', '10:00'], 2],
    ['lacks it', ['10:00'], 1],
    ['is still being read', silence, 1],
    ['could not be read', offline, 1],
  ])('an hour chosen before a day that %s', async (_, answer, screens) => {
    network.answer(SLOTS, ['09:00'], answer);
    await open();
    await pickDay('2027-01-04');
    await press('slot_09:00 AM');
    await pickDay('2027-01-05');
    await press('Continue');
    expect(openScreens()).toHaveLength(screens);
  });
});

describe('the patient', () => {
  const continueProcess = jest.fn();

  async function open(record: object = { phone: '966 500000002' }) {
    continueProcess.mockClear();
    Constants.userDataForLabOrder = {
      visit_date: '2027-01-05',
      timeForVisit: { from: '9:00 AM', to: '10:00 AM' },
    };
    network.answer('GET phrs/3', { name: 'Omar', national_no: 1023456789, ...record });
    await showScreen(QVCompleteUserInfoForLabOrder, {
      consultationInfo: { consultation_id: 5, phr_id: 3 },
      seller_branch_id: 2,
      continueProcess,
    });
  }

  test.each([
    [
      "the member's, who is called",
      { member: { phone: '966 533333333' }, phone: '966 500000002' },
      '966 533333333',
    ],
    ["the patient's own without a member", { phone: '966 500000002' }, '966 500000002'],
  ])('has a phone: %s', async (_, record, phoneNum) => {
    await open(record);
    await press('Continue');
    expect(Constants.userDataForLabOrder).toMatchObject({ name: 'Omar', phoneNum });
  });

  test.each([
    ['personName', '', 'This field is required'],
    ['personName', '  ', 'This field is required'],
    ['theNationalityID', '102345678', /only 10 digits/],
    ['mobile_num_field', '123', 'Please check the entered value'],
    ['mobile_num_field', '050000000', /at least 9 digits/],
  ])('%s "%s" is refused', async (field, text, message) => {
    await open();
    await fill(field, text);
    await press('Continue');
    expect(screen.getByRole('alert')).toHaveTextContent(message);
    expect(continueProcess).not.toHaveBeenCalled();
  });

  test('keeps what was typed without a record when the line is back', async () => {
    network.answer('GET phrs/3', offline, silence);
    await showScreen(QVCompleteUserInfoForLabOrder, { consultationInfo: { consultation_id: 5, phr_id: 3 } });
    await press('OK');
    await pass(1000);
    await fill('theNationalityID', '2023456789');
    act(() => events.emit('lineIsBack'));
    await pass();
    expect(screen.getByTestId('theNationalityID')).toHaveProp('value', '2023456789');
  });

  test('is added to the visit in Latin digits', async () => {
    await open();
    await fill('theNationalityID', '٢٠٢٣٤٥٦٧٨٩');
    await fill('mobile_num_field', '0511111111');
    await press('Continue');
    expect(Constants.userDataForLabOrder).toMatchObject({
      visit_date: '2027-01-05',
      name: 'Omar',
      id: '2023456789',
      phoneNum: '966 511111111',
      seller_branch_id: 2,
    });
    expect(continueProcess).toHaveBeenCalledTimes(1);
  });
});
