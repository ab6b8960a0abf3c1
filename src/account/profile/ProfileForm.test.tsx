import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { PhoneOfMember } from '#/account/phone/PhoneOfMember';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { ProfileForm } from './ProfileForm';
import { saveProfile } from './saveProfile';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));
jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));
jest.mock('./saveProfile', () => ({ saveProfile: jest.fn() }));

const steps: string[] = [];
const navigation = {
  setOptions: jest.fn(),
  isFocused: () => true,
  goBack: () => void steps.push('closed'),
};
const params = { hideNonBookingFields: true, onCompleteInfo: () => void steps.push('booking goes on') };
const member = {
  userId: 7,
  first_name: 'Sara',
  last_name: 'Haddad',
  gender: 'ذكر',
  date_of_birth: '1990-05-01',
  email: 'sara@example.com',
};
const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

beforeEach(() => {
  steps.length = 0;
  jest.mocked(saveProfile).mockResolvedValue(undefined);
});

async function open(changes = {}) {
  const props = { navigation, params, member: { ...member, ...changes } };
  render(
    <SafeAreaProvider initialMetrics={metrics}>
      <ProfileForm {...(props as unknown as ComponentProps<typeof ProfileForm>)} />
    </SafeAreaProvider>,
  );
  await act(async () => {});
}

const save = () => act(async () => void fireEvent.press(screen.getByTestId('btn_profile_save_btn')));
const errors = () => screen.queryAllByRole('alert').map(({ props }) => props.children);

test('a booking goes on once the profile is saved and closed', async () => {
  await open();
  await save();
  expect(saveProfile).toHaveBeenCalledWith(
    { first_name: 'Sara', last_name: 'Haddad', gender: 'male', date_of_birth: '1990-05-01' },
    7,
  );
  expect(steps).toEqual(['closed', 'booking goes on']);
});

test.each([
  [{ email: null }, ['requiredField']],
  [{ date_of_birth: null, gender: null }, ['requiredField', 'requiredField']],
  [{ first_name: 'سارة ١', last_name: ' Haddad' }, ['inputValidationError', 'inputValidationError']],
  [{ first_name: '', last_name: 'بنت حداد' }, ['inputValidationError']],
])('%j is not enough', async (changes, expected) => {
  await open(changes);
  await save();
  expect(errors()).toEqual(expected);
  expect(saveProfile).not.toHaveBeenCalled();
});

test('leaving asks only when something would be lost', async () => {
  const ask = jest.spyOn(QVAlert, 'show');
  await open();
  const leave = () => act(() => navigation.setOptions.mock.lastCall?.[0].headerLeft().props.onPress());
  leave();
  expect(steps).toEqual(['closed']);
  fireEvent.changeText(screen.getByTestId('firstName'), 'Sarah');
  leave();
  expect(steps).toEqual(['closed']);
  expect(ask).toHaveBeenCalledTimes(1);
});

test('a number through which the operator takes the fee stays', () => {
  const ask = jest.spyOn(QVAlert, 'show');
  const subscription = { subscriptionPlan: { paymentType: { payment_type_id: 9 } } };
  render(<PhoneOfMember member={{ ...member, phone: '962790000001', subscription }} />);
  fireEvent.press(screen.getByTestId('profile_phone'));
  expect(ask.mock.lastCall?.[0].title).toBe('profileCantEditMobileTitle');
});
