import { trackEvent } from '#/core/analytics';
import { events } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import type { CartId, OnAddress, PrescriptionProducts } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { forgetUnpaid, returnToUnpaid } from '#/store/checkout/unpaidOrder';
import { showOutOfRange } from '#/store/orders/outOfRange';
import { positionTexts } from '#/store/orders/position';
import { deliversTo, labCityOf } from '#/store/orders/servedCities';
import { QVActionSheetDrugDeliveryAddresses } from '#/store/shared/QVActionSheetDrugDeliveryAddresses';
import { closeScreen } from '#/ui/frame/closeScreen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

export type PrescriptionParams = {
  consultation_id?: number;
  phrId?: number;
  consultationInfo?: Consultation;
  cartId?: CartId;
  /** On unless it is given: only the tests are offered. */
  removeDrugSection?: boolean;
};

type Screen = ScreenProps<PrescriptionParams>;

/** What the member has chosen. */
type Choice = { sellerAndLabsData: PrescriptionProducts; isLabTicked: boolean; hasMedicines: boolean };

/** Asks for the address, and leads from there through the lab visit's steps to the checkout. */
export function submitOrder(screen: Screen, choice: Choice): void {
  const { sellerAndLabsData, isLabTicked, hasMedicines } = choice;
  const { navigation } = screen;
  const { consultation_id, phrId, consultationInfo } = screen.route.params ?? {};
  if (returnToUnpaid(consultation_id)) return;
  const labs = sellerAndLabsData.consultationLabCodes ?? [];

  const handleAddressAndConfirmOrder: OnAddress = (addressId, city, item) => {
    // A visit that was planned for another address, or for tests that are no longer ticked, does not count.
    Constants.selectedOption = null;
    Constants.userDataForLabOrder = null;
    Constants.labsAndDrugsOrderLongLat = { item, addressId, ...positionTexts(item) };

    const continueProcess = () => {
      if (returnToUnpaid(consultation_id)) return;
      // To a branch the patient goes, and nothing comes to the address.
      const isDelivered = hasMedicines || Constants.selectedOption?.inHome;
      navigation.navigate('QVConfirmOrder', {
        ...{ consultation_id, phrId, addressId },
        item: isDelivered ? item : undefined,
      });
    };

    if (!deliversTo(city)) addressIsOutOfRangePopUp(screen);
    else if (!isLabTicked) continueProcess();
    else if (!labCityOf(city)) addressIsOutOfRangePopUp(screen, true);
    else {
      navigation.navigate('QVChooseLabLocation', {
        continueProcess,
        sellerAndLabsData,
        consultation_id,
        consultationInfo,
        labPreparation: labs.some(({ lab_preparation }) => lab_preparation),
        city,
      });
    }
  };

  QVActionSheet.show({
    customView: (
      <QVActionSheetDrugDeliveryAddresses
        navigation={navigation}
        consultationId={consultation_id}
        consultationInfo={consultationInfo}
        onComplete={handleAddressAndConfirmOrder}
      />
    ),
  });
}

/** Nothing of an order's address or visit outlives its screen. */
export function forgetOrder(consultation_id?: number): void {
  Constants.selectedOption = null;
  Constants.sellerConfirmation_text = null;
  Constants.userDataForLabOrder = null;
  Constants.labsAndDrugsOrderLongLat = null;
  forgetUnpaid(consultation_id);
}

function addressIsOutOfRangePopUp(screen: Screen, isShort = false): void {
  trackEvent('Address is out of range');
  const download = {
    note: t('youCanDownloadThePresc'),
    label: t('DownloadPrescriptionNow'),
    onPress() {
      closeScreen(screen);
      events.emit('startCheckExportPDF');
    },
  };
  const mayExport = screen.route.params?.consultationInfo?.allowExport ?? true;
  showOutOfRange(mayExport && !isShort ? download : undefined);
}
