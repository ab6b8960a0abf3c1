import { useEffect, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { popToTop } from '#/core/navigation';
import type { CartId } from '#/core/records/orders';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { orderStyles } from '#/store/orders/orderStyles';
import { Failed, Page, Problem } from '#/store/orders/pieces';
import { updateCart } from '#/store/shared/cartRefresh';
import { useCurrency } from '#/store/shared/currency';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { EmptySection } from '#/ui/status/EmptySection';
import { ReplyView } from '#/ui/status/ReplyView';
import { DrugSection } from './DrugSection';
import { areBrandsChosen, chosenBrand } from './drugs';
import { LabSection } from './LabSection';
import { isOffered, markOf, openCart, type Prescription, readPrescription } from './loadPrescription';
import { useOrderCart } from './orderCart';
import { forgetOrder, type PrescriptionParams, submitOrder } from './submitOrder';
import { useDrugs } from './useDrugs';
import { useLabs } from './useLabs';

type Screen = ScreenProps<PrescriptionParams>;

/** Turns what a doctor has recommended into an order. It stays below the order's other steps. */
export function QVDrugDelivery(screen: Screen) {
  const { navigation } = screen;
  const { consultation_id, removeDrugSection = true } = screen.route.params ?? {};
  const prescription = useReply(
    () => readPrescription(consultation_id, !removeDrugSection),
    consultation_id,
    {
      onFailure: showAllResponseMessage,
    },
  );

  useLayoutEffect(() => {
    const leave = () => {
      updateCart(0, null, true);
      navigation.goBack();
    };
    navigation.setOptions({
      headerLeft: () => navigationBack(leave),
      ...(!removeDrugSection && { title: t('orderItem') }),
    });
  }, [navigation, removeDrugSection]);

  useEffect(() => {
    trackEvent('Medication Order Page Presented', {
      page: 'Recommendation',
      Platform: device.os,
      consultation_id,
      addEventForStreamEngine: true,
    });
    return () => forgetOrder(consultation_id);
  }, [consultation_id]);

  return (
    <ReplyView reply={prescription}>
      {(loaded) => <Order key={markOf(loaded)} screen={screen} prescription={loaded} />}
    </ReplyView>
  );
}

type OrderProps = { screen: Screen; prescription: Prescription };

/** Begins anew when the doctor has changed what is prescribed. */
function Order({ screen, prescription }: OrderProps) {
  const { consultation_id, cartId } = screen.route.params ?? {};
  const cart = useReply(() => openCart(prescription.sellerAndLabsData, consultation_id, cartId), '', {
    isAskedByHand: true,
  });
  if (cart.failure) {
    return (
      <Failed
        icon="ic_errorFetchData"
        title={t('WeApologize')}
        text={t('drugDeliverySystemError')}
        onRetry={cart.reload}
      />
    );
  }
  return (
    <ReplyView reply={cart}>
      {({ cart_id }) => <OrderForm screen={screen} prescription={prescription} cartId={cart_id} />}
    </ReplyView>
  );
}

function OrderForm({ screen, prescription, cartId }: OrderProps & { cartId?: CartId }) {
  const { consultation_id, removeDrugSection = true } = screen.route.params ?? {};
  const { sellerAndLabsData } = prescription;
  const { currency } = useCurrency();
  const prescribedLabs = sellerAndLabsData.consultationLabCodes ?? [];
  const cart = useOrderCart(
    cartId,
    prescribedLabs.filter(isOffered).map(({ sku, checked }) => [sku, checked ? 1 : 0]),
  );
  const { labs, isBusy, addLabsToCart } = useLabs(prescribedLabs, cart);
  const drugs = useDrugs(prescription.allDrugs, cart, consultation_id);
  const [validationMode, setValidationMode] = useState(false);

  const isLabTicked = labs.some((lab) => lab.checked && isOffered(lab));
  const isValid = isLabTicked || areBrandsChosen(drugs.allDrugs);
  const noAvailableDrugs = !sellerAndLabsData.consultationFdaDrugs?.length;

  const [goOn, isSettling] = useAction(async () => {
    setValidationMode(true);
    if (!isValid || !Constants.MOVE_ADDRESS_FLOW_TO_END || !(await cart.settle())) return;
    const hasMedicines = drugs.allDrugs.some((drug) => chosenBrand(drug));
    submitOrder(screen, { sellerAndLabsData, isLabTicked, hasMedicines });
  });

  if (labs.length === 0 && (noAvailableDrugs || drugs.allDrugs.length === 0)) {
    return (
      <View style={orderStyles.screen}>
        <EmptySection
          icon={removeDrugSection ? 'ic_lab_reskin' : 'ic_drugs_section'}
          title={t(removeDrugSection ? 'no_labe_in_recommendation' : 'emptyDrugsMsg')}
          action={{ label: t('backToMenu'), onPress: popToTop }}
        />
      </View>
    );
  }
  return (
    <Page
      actions={
        labs.some(isOffered) && (
          <>
            {validationMode && !isValid && <Problem text={t('drugDeliveryErrorMsg')} />}
            {/* Only a choice that the cart has taken goes on. */}
            <QVButton label={t('continue')} loading={isBusy || drugs.isBusy || isSettling} onPress={goOn} />
          </>
        )
      }
    >
      {!removeDrugSection && (
        <DrugSection
          drugs={drugs}
          currency={currency}
          noAvailableDrugs={noAvailableDrugs}
          validationMode={validationMode}
        />
      )}
      {labs.length > 0 && <LabSection labs={labs} onToggle={addLabsToCart} />}
    </Page>
  );
}
