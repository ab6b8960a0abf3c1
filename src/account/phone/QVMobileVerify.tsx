import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ActivityIndicator, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { hasChoice, sentLines, useOfferedWays } from '#/account/codes/deliveryWays';
import { PhoneButton } from '#/account/codes/PhoneButton';
import { showChangePhonePopUp } from '#/account/codes/QVChangePhonePopUp';
import { showHelp } from '#/account/codes/QVHelp';
import { QVPinCodeBoxes, type QVPinCodeBoxesHandle } from '#/account/codes/QVPinCodeBoxes';
import { showResendWays } from '#/account/codes/QVVerifyPhoneMethod';
import { goOnProven, provenMember, verifyPinCode } from '#/account/codes/verifyPinCode';
import { expectWhatsAppCode, useWhatsAppCode } from '#/account/codes/whatsAppCode';
import { QVInlineError, type QVInlineErrorHandle } from '#/account/form/QVInlineError';
import {
  readPinCodeRequest,
  removePinCodeRequest,
  savePinCodeRequest,
  secondsLeft,
  setVerifyMethod,
} from '#/account/shared/pinCodeRequest';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { requestCode } from '#/account/shared/requestCode';
import { finishSignIn } from '#/account/signIn/finishSignIn';
import { signInAttempt } from '#/account/signIn/signInAttempt';
import { useUnfinishedSignIn } from '#/account/signIn/useUnfinishedSignIn';
import { trackEvent } from '#/core/analytics';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { DeliveryWay } from '#/core/records/signIn';
import type { ScreenProps } from '#/core/routes';
import { getErrorMsg } from '#/core/service/responses';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { twoDigit } from '#/core/utils/numbers';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { useKeyboard } from '#/ui/fields/keyboard';
import { useAction } from '#/ui/hooks/useAction';
import { useCountdown } from '#/ui/hooks/useCountdown';
import { QVImage } from '#/ui/icons/QVImage';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { Text } from '#/ui/text/Text';

type Params =
  | {
      /** The number to prove while nobody is signed in. */
      mobile?: string;
      /** The number belongs to another account, which takes over the account of `accessToken`. */
      isMerging?: boolean;
      accessToken?: string;
    }
  | undefined;

const DIGITS = 6;
const UNLOCK_DELAY = 1000;
/** On less, the picture makes way for the resend button. */
const HEIGHT_WITH_PICTURE = 520;

/** Sends a code to a phone and takes it back: for a consultation, a taken number, or a member's other number. */
export function QVMobileVerify({ navigation, route }: ScreenProps<Params>) {
  const { mobile, isMerging = false, accessToken } = route.params ?? {};
  useUnfinishedSignIn();
  const dispatch = useAppDispatch();
  const insets = useSafeAreaInsets();
  const support = useAppSelector((state) => state.general.whatsappContactNumber);
  const member = useAppSelector((state) => state.loggedUser);
  const consultation = useAppSelector((state) => state.consultation) as ConsultationRequest | null;
  // A guest proves the phone of an account, whatever they were about to ask a doctor.
  const request = member && consultation;
  const source = request ? 'Consultation Flow' : isMerging ? 'Merging' : 'Verify';

  const [phone, setPhone] = useState(request?.updatedPhone || member?.phone || mobile);
  const [way, setWay] = useState<DeliveryWay>(request?.verifyMethod ?? 'sms');
  const [isSent, setIsSent] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  const ways = useOfferedWays();

  const boxes = useRef<QVPinCodeBoxesHandle>(null);
  const error = useRef<QVInlineErrorHandle>(null);
  const challenge = useRef<QVRecaptchaHandle>(null);

  const forgetRunningCode = () => {
    if (!request) return;
    removePinCodeRequest();
    dispatch(setVerifyMethod(null));
  };
  const [seconds, startCountdown] = useCountdown(forgetRunningCode);

  /** A consultation that comes back to this step goes on with the code that it has. */
  const handleCodeRequest = async (): Promise<boolean> => {
    const running = request && (await readPinCodeRequest());
    if (!running) return false;
    const left = Math.max(0, secondsLeft(running));
    startCountdown(left);
    if (left === 0) forgetRunningCode();
    return true;
  };

  const getPinCode = async (method: DeliveryWay, number = phone) => {
    if (!number) {
      error.current?.set(t('missingPhoneNumber'));
      return;
    }
    error.current?.clear();
    expectWhatsAppCode(method);
    setIsSent(false);
    setIsAsking(true);
    setIsSent((await handleCodeRequest()) || (await requestCallback(method, number)));
    setIsAsking(false);
  };

  const requestCallback = async (method: DeliveryWay, number: string): Promise<boolean> => {
    const asked = await requestCode(challenge.current, {
      phone: number,
      way: method,
      forceAnonymous: isMerging,
    });
    const Status = asked.sent ? 'Successed' : 'Failed';
    trackEvent('PIN Verification Requested', { Status, via: 'phone', method, source });
    if (!asked.sent) {
      startCountdown(0);
      error.current?.set(getErrorMsg(asked.reason));
      return false;
    }
    error.current?.clear();
    trackEvent('PIN Verification Presented', { source, via: 'phone' });
    if (request) {
      const { expiryTime, mobile: sentTo = number, via } = asked.answer;
      await savePinCodeRequest({ expiry: expiryTime, phone: sentTo, method: via || 'sms' });
      dispatch(setVerifyMethod(via || 'sms'));
    }
    startCountdown(asked.seconds);
    boxes.current?.focus();
    return true;
  };

  const start = useEffectEvent(() => getPinCode(way));
  useEffect(() => void start(), []);

  const resendPinCode = () => {
    const resend = (method: DeliveryWay) => {
      setWay(method);
      getPinCode(method);
    };
    if (phone && hasChoice(ways)) showResendWays(phone, resend);
    else resend('sms');
  };

  const modifyNumber = () => {
    // Another number may have no account to go over into. The form behind this screen finds out.
    if (!member) return navigation.goBack();
    if (!request) {
      const onConfirm = (number: string) => {
        trackEvent('Phone changed', { phone: number });
        setPhone(number);
        getPinCode(way, number);
      };
      showChangePhonePopUp({ phone, onConfirm });
      return;
    }
    QVActionSheet.hide();
    askFirst({ title: t('otpChangePhoneQuestion'), no: t('cancel') }, async () => {
      await removePinCodeRequest();
      navigation.replace('QVVerifyPhoneMethod', { openChangePopUp: true });
    });
  };

  const [onFilled, isVerifying] = useAction(async (digits: string[]) => {
    error.current?.clear();
    const attempt = signInAttempt({ needsScreen: !member });
    const usedFor = request ? 'Consultation' : source;
    const refusal = await verifyPinCode(phone ?? '', digits.join(''), usedFor, attempt);
    if (refusal !== undefined) {
      error.current?.set(refusal);
      boxes.current?.clear();
    } else if (member) {
      await goOnProven();
      if (navigation.isFocused()) navigation.popToTop();
    } else {
      const proven = await provenMember(attempt, isMerging, accessToken);
      if (proven) finishSignIn(navigation, proven);
      else boxes.current?.clear();
    }
    await new Promise((resolve) => setTimeout(resolve, UNLOCK_DELAY));
  });
  useWhatsAppCode((code) => {
    if (!isVerifying) boxes.current?.fillBoxes(code, 0);
  });

  const [, keyboardHeight] = useKeyboard();
  const hasRoom = useWindowDimensions().height - keyboardHeight > HEIGHT_WITH_PICTURE;
  const isWaiting = isAsking || seconds > 0;
  return (
    <View style={[styles.screen, { paddingTop: insets.top }]}>
      {navigationBack(() => navigation.goBack(), themeValue('$gray1'), styles.back)}
      <KeyboardScrollView
        roomBelowField={150}
        contentContainerStyle={[styles.content, { paddingBottom: insets.bottom + 16 }]}
      >
        {hasRoom && <QVImage source="ic_pin_code_lock" style={styles.picture} />}
        <Text accessibilityRole="header" style={styles.title}>
          {t('mobileLoginVerifyNaviTitle')}
        </Text>
        <Text style={styles.line}>{t(isSent ? sentLines[way] : 'mobileFillNote')}</Text>
        <PhoneButton phone={phone} onPress={modifyNumber} style={styles.phone} />
        <QVPinCodeBoxes
          ref={boxes}
          digits={DIGITS}
          editable={!isVerifying}
          onFilled={onFilled}
          style={styles.boxes}
        />
        <QVInlineError ref={error} height={34} style={styles.error} />
        <View style={styles.countdown}>
          {isAsking || isVerifying ? (
            <ActivityIndicator
              aria-label={t('pleaseWait')}
              size={isVerifying ? 'large' : 'small'}
              color={themeValue('$primaryColor')}
            />
          ) : (
            <Text style={styles.time}>
              {`${twoDigit(Math.floor(seconds / 60))}:${twoDigit(seconds % 60)}`}
            </Text>
          )}
        </View>
        <QVButton
          label={t('ResendPinCodeNew')}
          icon="ic_path_resend_pin"
          iconStyle={styles.resendIcon}
          iconTintColor={isWaiting ? themeValue('$gray4') : 'white'}
          disabled={isWaiting}
          onPress={resendPinCode}
          removeShadow
        />
        <QVPlainButton
          label={t('do_you_need_help')}
          onPress={() => showHelp(support)}
          containerStyle={styles.help}
        />
      </KeyboardScrollView>
      <QVRecaptcha ref={challenge} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1, backgroundColor: 'white' },
  back: { alignSelf: 'flex-start' },
  content: { flexGrow: 1, paddingHorizontal: 20 },
  picture: { alignSelf: 'center', width: 120, height: 120 },
  title: {
    marginTop: 12,
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 30,
    textAlign: 'center',
  },
  line: { marginTop: 4, color: '$gray2', fontSize: '$12n', lineHeight: 23, textAlign: 'center' },
  phone: { alignSelf: 'center' },
  boxes: { marginTop: 12 },
  error: { flexGrow: 1, textAlign: 'center' },
  countdown: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  time: { color: '$gray2', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  resendIcon: { width: 20, height: 20 },
  help: { alignSelf: 'center', marginTop: 8 },
});
