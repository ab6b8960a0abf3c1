import { useEffect, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { popToTop } from '#/core/navigation';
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
import { areBrandsChosen } from './drugs';
import { LabSection } from './LabSection';
import { loadPrescription, type Prescription } from './loadPrescription';
import { useOrderCart } from './orderCart';
import { forgetOrder, type PrescriptionParams, submitOrder } from './submitOrder';
import { useDrugs } from './useDrugs';
import { useLabs } from './useLabs';

type Screen = ScreenProps<PrescriptionParams>;

/** Turns what a doctor has recommended into an order. It stays below the order's other steps. */
export function QVDrugDelivery(screen: Screen) {
  const { navigation } = screen;
  const { consultation_id, cartId, removeDrugSection = true } = screen.route.params ?? {};
  const { currency } = useCurrency();
  const prescription = useReply(() => loadPrescription(consultation_id, cartId), consultation_id, {
    onFailure: showAllResponseMessage,
  });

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
    return forgetOrder;
  }, [consultation_id]);

  return (
    <ReplyView reply={prescription}>
      {(loaded) =>
        loaded.failedCartProcess ? (
          <Failed
            icon="ic_errorFetchData"
            title={t('WeApologize')}
            text={t('drugDeliverySystemError')}
            isRetrying={prescription.isLoading}
            onRetry={prescription.reload}
          />
        ) : (
          <OrderForm screen={screen} prescription={loaded} currency={currency} />
        )
      }
    </ReplyView>
  );
}

type FormProps = { screen: Screen; prescription: Prescription; currency: string };

function OrderForm({ screen, prescription, currency }: FormProps) {
  const { consultation_id, removeDrugSection = true } = screen.route.params ?? {};
  const { sellerAndLabsData, cartId } = prescription;
  const cart = useOrderCart(cartId);
  const { labs, isBusy, addLabsToCart } = useLabs(sellerAndLabsData.consultationLabCodes ?? [], cart);
  const drugs = useDrugs(prescription.allDrugs, cart, consultation_id);
  const [validationMode, setValidationMode] = useState(false);

  const isLabTicked = labs.some(({ checked, disabled }) => checked && !disabled);
  const isValid = isLabTicked || areBrandsChosen(drugs.allDrugs);
  const noAvailableDrugs = !sellerAndLabsData.consultationFdaDrugs?.length;

  const [goOn, isSettling] = useAction(async () => {
    setValidationMode(true);
    if (!isValid || !Constants.MOVE_ADDRESS_FLOW_TO_END || !(await cart.settle())) return;
    submitOrder(screen, { allDrugs: drugs.allDrugs, sellerAndLabsData, isLabTicked });
  });

  if (labs.length === 0 && (removeDrugSection || noAvailableDrugs || drugs.allDrugs.length === 0)) {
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
        labs.some(({ disabled }) => !disabled) && (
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
