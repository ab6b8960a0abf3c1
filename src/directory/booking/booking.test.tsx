import { act, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { goBack, pushScreen } from '#/core/navigation';
import { updateUserInfo } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { openScreens, pass, signIn, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, show, showScreen } from '#/testing/screen';
import { Clocks } from '../shared/Clocks';
import { bookingDetailsOf, type ChosenBooking } from './openBooking';
import { QVBookingConfirm } from './QVBookingConfirm';
import { QVBookingSlotsNew } from './QVBookingSlotsNew';
import { slotTime } from './slotTime';

const QVDaleelDetails = () => null;
const SLOTS = 'GET locations/available-slots/5';
const BOTH = ['Walk-in', 'Video'];
const slot = (slot_from: string, status = 1) => ({ slot_from, slot_to: '23:00', status });
const dayWith = (...slots: object[]) => ({
  current_date: '2030-03-05',
  current_date_formatted: 'Tuesday',
  next_date: '2030-03-06',
  slots,
});

test.each([
  ['12:30', '12:30 PM'],
  ['00:15', '12:15 AM'],
  ['24:00', '12:00 AM'],
  ['9:05', '09:05 AM'],
  ['17:00:00', '05:00 PM'],
  ['', '12:00 AM'],
  ['5:00 PM', '5:00 PM '],
])('a slot at "%s" reads "%s"', (given, label) => {
  expect(Object.values(slotTime(given)).join(' ')).toBe(label);
});

test.each([
  ['Dubai', { id: 16, name: 'UAE' }, '00:30', 'On your clock: 5 March, 11:30 PM'],
  ['Riyadh, which has the same hour', { id: 45, name: 'Saudi Arabia' }, '17:00', undefined],
  ['Cairo, whose summer nobody knows yet', { id: 214, name: 'Egypt' }, '17:00', undefined],
])(
  'a video visit in %s has its hour on the phone’s clock, too, where that differs',
  async (_, country, hour, here) => {
    await show(<Clocks country={country} day="2030-03-06" hour={hour} />);
    expect(screen.queryByText(/your clock/)?.props.children).toBe(here);
  },
);

describe('the slots', () => {
  const open = (availableAppointmentTypes: string[]) =>
    showScreen(QVBookingSlotsNew, { locationId: 5, availableAppointmentTypes });

  test.each([
    [BOTH, 'Walk-in'],
    [['Video'], 'Video'],
    [['Walk-in'], 'Walk-in'],
    [[], 'Walk-in'],
  ])('of %j are read and booked as %s', async (types, type) => {
    network.answer(SLOTS, dayWith(slot('09:00', 0), slot('10:00')));
    await signIn();
    await open(types);
    await press('09:00 AM');
    await press('10:00 AM');
    expect(network.sent(SLOTS)).toMatchObject([{ visit_type: type, disable_member_check: '0' }]);
    expect(openScreens().slice(1)).toEqual([
      {
        name: 'QVBookingConfirm',
        params: { item: slot('10:00'), type, locationId: 5, unFormatCurentDate: '2030-03-05' },
      },
    ]);
  });

  test('of a late answer never stand under another type', async () => {
    network.answer(SLOTS, after(3000, dayWith(slot('09:00'))), dayWith(slot('18:00')));
    await open(BOTH);
    await press('Book a video call');
    await pass(3000);
    expect(screen.queryByLabelText('09:00 AM')).toBeNull();
    expect(screen.getByLabelText('06:00 PM')).toBeVisible();
  });

  test('are asked for again after a lost connection, which is no refusal', async () => {
    network.answer(SLOTS, dayWith(), offline, dayWith(slot('18:00')));
    await open(['Video']);
    await press('next_day');
    expect(screen.getByText('Book a video call')).toBeVisible();
    await press(t('connectionFailedRetry'));
    expect(network.sent(SLOTS).at(-1)).toMatchObject({ date: '2030-03-06', visit_type: 'Video' });
    expect(screen.getByLabelText('06:00 PM')).toBeVisible();
  });

  test('are read again for who comes back to them, since one has gone or was taken', async () => {
    network.answer(SLOTS, dayWith(slot('09:00'), slot('10:00')), dayWith(slot('09:00', 0), slot('10:00')));
    await signIn();
    await open(BOTH);
    await press('09:00 AM');
    await pass(60_000);
    act(() => void goBack());
    await pass(1000);
    expect(screen.getByLabelText('09:00 AM')).toBeDisabled();
    expect(screen.getByLabelText('10:00 AM')).toBeEnabled();
  });

  test("that are refused leave none of the other type's on show", async () => {
    network.answer(SLOTS, dayWith(slot('09:00')), status(422, [{ message: 'Enough for today' }]));
    await open(BOTH);
    await press('Book a video call');
    expect(alertText()).toBe('Enough for today');
    await press('alert_action_0');
    await pass(1000);
    expect(screen.getByText(t('NoAllowedAppointments'))).toBeVisible();
    expect(screen.queryByText('Book a video call')).toBeNull();
  });
});

describe('the confirmation', () => {
  const profile = { first_name: 'Amal', last_name: 'Zaidan', gender: 'female', date_of_birth: '1990-01-01' };
  const booking: ChosenBooking = {
    item: slot('12:00'),
    type: 'Video',
    locationId: 5,
    unFormatCurentDate: '2030-03-05',
  };

  /** Above a doctor's profile and the slots. */
  async function confirm(params: ChosenBooking): Promise<void> {
    await showScreen(QVDaleelDetails, undefined, { QVBookingConfirm });
    act(() => pushScreen('QVBookingSlotsNew', { locationId: 5 }));
    act(() => pushScreen('QVBookingConfirm', params));
    await press('btn_confirm_booking');
  }

  test.each([
    [{ name_ar: 'السكري' }, ['QVDaleelDetails'], true],
    [{}, [], false],
    [undefined, [], false],
  ])('with the topic %j leaves %j open; its success stays: %s', async (subCategory, left, stays) => {
    network.answer('POST appointments', { appointment_id: 9 });
    await signIn(profile);
    await confirm({ ...booking, bookingDetails: { subCategory } });
    expect(openScreens().map(({ name }) => name)).toEqual(left);

    await show(store.getState().general.modalView as React.ReactElement);
    await pass(4000);
    expect(store.getState().general.modalView !== null).toBe(stays);
  });

  test('whoever hears the success has the time to', async () => {
    jest.spyOn(AccessibilityInfo, 'isScreenReaderEnabled').mockResolvedValue(true);
    network.answer('POST appointments', { appointment_id: 9 });
    await signIn(profile);
    await confirm(booking);
    await show(store.getState().general.modalView as React.ReactElement);
    await pass(14_000);
    expect(store.getState().general.modalView).not.toBeNull();
    await pass(1000);
    expect(store.getState().general.modalView).toBeNull();
  });

  test('names the one day and the fee of a video call, and books once the profile is complete', async () => {
    network.answer('POST appointments', status(422, [{ message: 'Taken' }]));
    await signIn({ ...profile, date_of_birth: '' });
    const doctor = { id: 5, visit_fees: '25.00 JOD', inclinic_service_fee: '15.00 JOD' };
    const country = { id: 16, name: 'UAE' };
    await confirm({
      ...booking,
      item: slot('17:00'),
      bookingDetails: bookingDetailsOf({ ...doctor, country }),
    });
    for (const text of ['Tuesday 5 March', '15.00 JOD', 'On your clock: 5 March, 04:00 PM', 'Amal Zaidan'])
      expect(screen.getByText(text, { includeHiddenElements: true })).toBeTruthy();
    expect(network.requests).toEqual([]);

    const asked: { onCompleteInfo?: () => void } = openScreens().at(-1)?.params ?? {};
    act(() => void store.dispatch(updateUserInfo({ member_id: 7, ...profile })));
    act(() => asked.onCompleteInfo?.());
    await pass();
    expect(network.sent('POST appointments')).toEqual([
      { location_id: 5, date: '2030-03-05', slot_from: '17:00', slot_to: '23:00', visit_type: 'Video' },
    ]);
    expect(alertText()).toBe('Taken');
  });
});
