import { useLayoutEffect, useRef, useState } from 'react';
import { updateMemberInfo } from '#/core/endpoints';
import type { PreparedPayment } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { NameFields, type NameFieldsHandle } from '#/payments/NameFields';
import { navigationBack2 } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { EMAIL } from '#/ui/fields/emailRule';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { useReply } from '#/ui/hooks/useReply';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { createPayment } from './createPayment';
import { PlanCard } from './PlanCard';
import { Reference } from './Reference';

type Params = {
  plan: PlanPaymentOption;
  /** On Fawry's page the member has chosen to pay by a reference, so that page must not come again. */
  wantsReference?: boolean;
};

/** Paying at a payment point: the member's name first if it is missing, then the reference to pay under. */
export function QVWeAcceptPayment(props: ScreenProps<Params>) {
  const { navigation } = props;
  const { plan } = props.route.params;
  const isFawry = plan.key === 'fawry';
  const member = useAppSelector((state) => state.loggedUser);
  const [isProfileComplete, setIsProfileComplete] = useState(Boolean(member?.first_name && member.last_name));
  const nameFields = useRef<NameFieldsHandle>(null);
  const emailField = useRef<QVTextFieldHandle>(null);

  useLayoutEffect(() => {
    navigation.setOptions({
      title: t(isFawry ? 'fawry_payment_title' : 'we_accept_title'),
      headerLeft: () => navigationBack2(navigation.goBack),
    });
  }, [navigation, isFawry]);

  const saveDetails = async () => {
    const names = nameFields.current?.names();
    const isEmailSound = !isFawry || emailField.current?.validate();
    if (!names || !isEmailSound) return;
    const response = await updateMemberInfo({ ...names, email: emailField.current?.value() }, member?.userId);
    if (response.code !== 200) return showAllResponseMessage(response);
    setIsProfileComplete(true);
    readMember();
  };

  const checkPayment = async () => {
    const response = await readMember();
    if (!navigation.isFocused()) return;
    // Whoever has paid must not read that nothing has come.
    if (response.code !== 200) return showAllResponseMessage(response);
    if (response.data?.canAccessService) {
      return navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: plan.key, isSuccess: true });
    }
    const body = t(isFawry ? 'fawry_code_description' : 'we_accept_code_description');
    QVAlert.show({ title: t('we_accept_failed_title'), body });
  };

  const [saveData, isBusy] = useAction(isProfileComplete ? checkPayment : saveDetails);

  return (
    <KeyboardScrollView roomBelowField={100} style={styles.screen} contentContainerStyle={styles.page}>
      <PlanCard plan={plan} />
      {isProfileComplete && <PaymentCode {...props} />}
      <NameFields ref={nameFields} disabled={isProfileComplete} />
      <QVTextField
        ref={emailField}
        placeholder={t('email')}
        defaultValue={member?.email ?? ''}
        keyboardType="email-address"
        autoComplete="email"
        disabled={isProfileComplete}
        regex={[{ regex: EMAIL, msg: t('emailValidationError') }]}
        onBlurValidate={false}
      />
      <QVButton
        label={t(isProfileComplete ? 'payment_done' : 'we_accept_subscribe_now')}
        loading={isBusy}
        onPress={saveData}
        containerStyle={styles.button}
      />
    </KeyboardScrollView>
  );
}

/** Has the bill written, and shows its reference. Fawry may answer with a page of its own instead. */
function PaymentCode({ navigation, route }: ScreenProps<Params>) {
  const { plan, wantsReference } = route.params;
  const isFawry = plan.key === 'fawry';

  const hasPage = ({ redirectUrl, reference_number }: PreparedPayment) =>
    isFawry && Boolean(redirectUrl?.trim()) && !(wantsReference && reference_number);
  const openFawryPage = (bill: PreparedPayment) => {
    const { redirectUrl = '', stopUrl_1, stopUrl_2 } = bill;
    if (!hasPage(bill) || !redirectUrl) return;
    navigation.replace('QV3DSecurePaymentVC', {
      webViewUrl: redirectUrl,
      planId: plan.qvo_subscription_plan_id,
      plan,
      methodType: 'fawry',
      fawryStopCreditCard: stopUrl_1,
      fawryStopCreditCoupon: stopUrl_2,
    });
  };

  const { data, isLoading, reload } = useReply(() => createPayment(plan), plan.qvo_subscription_plan_id, {
    onData: openFawryPage,
    onFailure: showAllResponseMessage,
    isAskedByHand: true,
  });
  const paymentCode = isFawry ? data?.reference_number : data?.payment?.bill_reference;
  const shown = data && !hasPage(data) ? paymentCode : undefined;
  return <Reference reference={shown} isLoading={isLoading} onRetry={reload} />;
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  page: { padding: 20 },
  button: { marginTop: 16 },
});
