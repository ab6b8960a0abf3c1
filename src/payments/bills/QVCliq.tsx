import { useState } from 'react';
import { View } from 'react-native';
import type { PreparedPayment } from '#/core/records/payments';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { mayPay } from '#/payments/dispatch/mayPay';
import { goHome } from '#/subscriptions/shared/goHome';
import { useShownPrices } from '#/subscriptions/shared/plans/useShownPrices';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainInput } from '#/ui/fields/QVPlainInput';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { QVImage } from '#/ui/icons/QVImage';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { BillFrame, BillSteps } from './BillFrame';
import { type AliasFault, type AliasType, aliasOf, faultOfAlias } from './cliqAlias';
import { createPayment } from './createPayment';
import { NickNamePicker } from './NickNamePicker';
import { PlanCard } from './PlanCard';
import { useBillStatus } from './useBillStatus';

const STEPS = [0, 1, 2, 3] as const;

/** Sends a payment request to the member's CliQ account, where they accept it. */
export function QVCliq({ navigation, route }: ScreenProps<{ plan: PlanPaymentOption }>) {
  const { plan } = route.params;
  const [type, setType] = useState<AliasType>('cliqNickName');
  const [typed, setTyped] = useState('');
  const alias = aliasOf(type, typed);
  const [fault, setFault] = useState<AliasFault | 'refused'>();
  const [bill, setBill] = useState<PreparedPayment>();
  useBillStatus(navigation, 'Cliq', bill);
  useShownPrices(navigation, Boolean(bill));

  const [send, isSending] = useAction(async () => {
    const found = faultOfAlias(type, alias);
    setFault(found);
    // The request before this one may have been accepted, although its answer was lost.
    if (found || !(await mayPay({ plan, navigation }))) return;
    const response = await createPayment(plan, { alias });
    if (response.code === 200) return setBill(response.data ?? {});
    setFault('refused');
    showAllResponseMessage(response);
  });

  const reference = bill?.qvo_efawateercom_request_initiation_id;
  const steps = STEPS.map((step) => t(`cliqSteps${step}`, reference));

  if (bill) {
    return (
      <BillFrame title={t('cliqPaymentTitle')} button={<QVButton label={t('backToMenu')} onPress={goHome} />}>
        <View style={styles.sent}>
          <QVImage source="ic_success" style={styles.tick} />
          <Text accessibilityRole="header" style={styles.heading}>
            {t('cliqPaymentStepsHeader')}
          </Text>
        </View>
        <BillSteps title={t('cliqTransactionStepsTitle')} steps={steps} />
      </BillFrame>
    );
  }

  const isPhone = type === 'typePhone';
  const Hint = fault ? AnnouncedText : Text;
  const aliasLabel = t(isPhone ? 'typePhone' : 'cliqChooseTypeNameHint');
  return (
    <BillFrame
      title={t('cliqPaymentTitle')}
      button={<QVButton label={t('cliqSendRequest')} loading={isSending} onPress={send} />}
    >
      <PlanCard plan={plan} />
      <BillSteps title={t('toEnableService')} steps={steps} />
      <QVTextField
        testID="cliqChooseType"
        placeholder={t('cliqChooseType')}
        value={t(type)}
        editable={false}
        rightIcon="ic_arrow_down"
        onPress={() => QVActionSheet.show({ customView: <NickNamePicker onChoose={setType} /> })}
      />
      <Text accessible={false} style={QVTextField.style.placeholder}>
        {aliasLabel}
      </Text>
      <QVPlainInput
        testID="cliqAlias"
        accessibilityLabel={aliasLabel}
        keyboardType={isPhone ? 'phone-pad' : 'default'}
        autoCorrect={false}
        onChange={(text) => setTyped(String(text))}
        onSubmitEditing={send}
        inputStyle={[styles.input, fault && styles.wrongInput]}
      />
      {fault === 'noJordanianMobile' && (
        <AnnouncedText accessibilityRole="alert" style={[styles.hint, styles.wrong]}>
          {t('cliqNumberError')}
        </AnnouncedText>
      )}
      <Hint style={[styles.hint, fault && styles.wrong]}>
        {t(isPhone ? 'cliqChooseTypePhoneHintFooter' : 'cliqChooseTypeNameHintFooter')}
      </Hint>
    </BillFrame>
  );
}

const styles = createStyles({
  sent: { alignItems: 'center', gap: 16, paddingVertical: 24 },
  tick: { width: 96, height: 96 },
  heading: { fontFamily: '$fontBoldNew', fontSize: '$18n', lineHeight: 32, textAlign: 'center' },
  input: {
    minHeight: 52,
    paddingHorizontal: 15,
    borderRadius: 5,
    borderWidth: 1,
    borderColor: '$gray6',
    fontSize: '$14n',
  },
  wrongInput: { borderColor: '$red4' },
  hint: { marginTop: 6, color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  wrong: { color: '$red4' },
});
