import { act, screen } from '@testing-library/react-native';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { currentPosition } from '#/platform/place/position';
import { openScreens, pass, signIn } from '#/testing/app';
import { network, status } from '#/testing/network';
import { alertText, press, showScreen } from '#/testing/screen';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import {
  type AddressSheetProps,
  QVActionSheetDrugDeliveryAddresses,
} from './QVActionSheetDrugDeliveryAddresses';

jest.mock('#/platform/place/position');

const WORK = { id: 6, city: 'Jeddah', street: ['Work', '21.50,39.20', 'Sea Road'] };
const HOME = { id: 7, city: 'Riyadh', street: ['Home', '24.70,46.68', 'King Road'] };
const REFUSAL = status(500, { message: 'Not now' });
const onComplete = jest.fn();

function Opener({ navigation, route }: ScreenProps<Partial<AddressSheetProps>>) {
  const customView = <QVActionSheetDrugDeliveryAddresses {...{ navigation, onComplete, ...route.params }} />;
  return <Pressable testID="open" onPress={() => QVActionSheet.show({ customView })} />;
}

async function openSheet(props: Partial<AddressSheetProps> = {}) {
  await showScreen(Opener, props);
  await press('open');
  await pass(3500);
}

beforeEach(async () => {
  await signIn();
  onComplete.mockClear();
  Constants.MOVE_ADDRESS_FLOW_TO_END = true;
  network.answer('GET order/addresses', [WORK, HOME]);
});

test('a saved address is handed back, and the sheet has closed', async () => {
  await openSheet();
  await press('address_7');
  expect(onComplete.mock.calls).toEqual([[7, 'Riyadh', HOME]]);
  expect(QVActionSheet.isShowing()).toBe(false);
});

test.each([
  ['an empty list', [], true],
  ['a list that failed', REFUSAL, false],
])('after %s, is the new address the first?', async (_, answer, isFirstAddress) => {
  network.answer('GET order/addresses', answer);
  await openSheet();
  act(QVAlert.hide);
  await pass(500);
  expect(Boolean(screen.queryByTestId('noAddressesMsg'))).toBe(isFirstAddress);
  await press('DeliveryToAnotherAddress');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVDrugDeliveryChooseAddress',
    params: { isFirstAddress },
  });
});

describe('with the address as the first step', () => {
  beforeEach(() => {
    Constants.MOVE_ADDRESS_FLOW_TO_END = false;
    network.answer('POST order/create-customer', {});
    network.answer('GET order/create-cart', { cart_id: '31' });
    network.answer('POST order/clear-cart', {});
  });

  test.each([
    [true, 1],
    [false, 0],
  ])('fromEcommerce %s hands back %i times', async (fromEcommerce, times) => {
    await openSheet({ fromEcommerce });
    await press('address_7');
    expect(onComplete).toHaveBeenCalledTimes(times);
  });

  test('a refused customer ends in the apology, after the other steps', async () => {
    network.answer('POST order/create-customer', REFUSAL);
    await openSheet();
    expect(network.sent('POST order/clear-cart')).toEqual([{ cart_id: '31' }]);
    expect(screen.getByText('We apologize')).toBeTruthy();
  });
});

describe('the current location', () => {
  test("opens the form in the city and area of the consultation's country", async () => {
    const coords = { latitude: 24.7, longitude: 46.68 };
    Constants.GMK = 'key';
    jest.mocked(currentPosition).mockResolvedValue(coords);
    network.answer('GET countries/45', {
      cities: [{ id: 3, name_ar: 'الرياض', areas: [{ qvo_area_id: 30, name_ar: 'العليا' }] }],
    });
    const address_components = [
      { long_name: 'الرياض', types: ['administrative_area_level_2'] },
      { long_name: 'العليا', types: ['sublocality_level_1'] },
      { long_name: 'التحلية', types: ['route'] },
    ];
    network.answer('GET maps/api/geocode/json', { results: [{ address_components }] });
    await openSheet({ consultationInfo: { consultation_id: 1, country_id: 45 } });
    await press('DeliveryCurrentLocation');
    expect(openScreens().at(-1)?.params).toMatchObject({
      coords,
      selectedCity: { id: 3 },
      selectedArea: { id: 30 },
      streetName: 'التحلية',
    });
  });

  test("offers the phone's settings when it is refused", async () => {
    jest.mocked(currentPosition).mockResolvedValue('refused');
    await openSheet();
    await press('DeliveryCurrentLocation');
    expect(alertText()).toMatch(/to use your location/);
    expect(QVActionSheet.isShowing()).toBe(false);
  });

  test('that is not found is typed into the form', async () => {
    jest.mocked(currentPosition).mockResolvedValue('late');
    await openSheet();
    await press('DeliveryCurrentLocation');
    expect(openScreens().at(-1)?.name).toBe('QVDrugDeliveryChooseAddress');
  });
});
