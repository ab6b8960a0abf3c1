/*
 * Leads through the reset of a password as a small state machine. A phone goes from identify
 * through way and sending to code, an e-mail address from identify to token, and both paths meet
 * at password and end at done. The step components collect input and call back, while this screen
 * keeps the phone, the address and the proven account, and makes the requests for the code, the
 * proof and the new password. The proof must be stored before the password step, since its token
 * authorises the change and then signs the member in.
 */
import { type ReactNode, useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { requestCode } from '#/account/shared/requestCode';
import { finishSignIn } from '#/account/signIn/finishSignIn';
import { QVAuthHeaderContainer } from '#/account/signIn/QVAuthHeaderContainer';
import { signInAttempt } from '#/account/signIn/signInAttempt';
import { trackEvent } from '#/core/analytics';
import type { DeliveryWay } from '#/core/records/signIn';
import type { ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVImage } from '#/ui/icons/QVImage';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { DeliveryOptions } from '../codes/DeliveryOptions';
import { showHelp } from '../codes/QVHelp';
import { expectWhatsAppCode } from '../codes/whatsAppCode';
import { CodeStep } from './CodeStep';
import { checkProof, isOfAnother, type Proof, type Proven, source } from './checkProof';
import { IdentifyStep } from './IdentifyStep';
import { NewPasswordStep } from './NewPasswordStep';
import { resetPassword } from './resetPassword';
import { TokenStep } from './TokenStep';

type Step = 'identify' | 'way' | 'sending' | 'code' | 'token' | 'password' | 'done';

/**
 * Title and subtitle of each step. The sending step repeats the texts of identify.
 */
const titles: Record<Step, [title: TextKey, subtitle: TextKey]> = {
  identify: ['forgotPasswordText_1', 'forgotPasswordText_2'],
  way: ['verifyMethodTitle', 'verifyMethodDesc'],
  sending: ['forgotPasswordText_1', 'forgotPasswordText_2'],
  code: ['forgotPasswordText_1', 'forgotPasswordText_6'],
  token: ['forgotPasswordText_1', 'forgotPasswordEmailSent'],
  password: ['forgotPasswordText_1', 'forgotPasswordText_8'],
  done: ['forgotPasswordText_11', 'forgotPasswordText_12'],
};

/** The sheet or the list from which the way was chosen closes first. */
const REQUEST_DELAY = 250;
const CLOSE_DELAY = 1000;
/** For the error and the next thing to press. */
const ROOM_BELOW_FIELD = 110;

/** Gives an account a new password, once a code or a mail has shown whose it is, and signs its member in. */
export function QVForgetPassword({ navigation, route }: ScreenProps<{ email?: string } | undefined>) {
  const support = useAppSelector((state) => state.general.whatsappContactNumber);
  const [step, setStep] = useState<Step>('identify');
  // The number as typed goes to the service and is shown to the user. The whole one has its
  // dialling code, which the check for somebody else's account needs.
  const [phone, setPhone] = useState({ typed: '', whole: '' });
  const [email, setEmail] = useState('');
  // Read by CodeStep when it mounts, so it has to be set no later than the step changes to code.
  const [wait, setWait] = useState(0);
  const [proven, setProven] = useState<Proven>();
  const challenge = useRef<QVRecaptchaHandle>(null);

  // Serves both the first code and every resend. The result is the number of seconds until the
  // next request, or 0 after a failure, whose message has been shown here already.
  const getPinCode = async (method: DeliveryWay): Promise<number> => {
    await new Promise((resolve) => setTimeout(resolve, REQUEST_DELAY));
    // Comes before the request, so that the code cannot arrive ahead of the expectation.
    expectWhatsAppCode(method);
    const asked = await requestCode(challenge.current, { phone: phone.typed, way: method });
    const Status = asked.sent ? 'Successed' : 'Failed';
    trackEvent('PIN Verification Requested', { Status, source, method, via: 'phone' });
    if (asked.sent) trackEvent('PIN Verification Presented', { source, via: 'phone' });
    else showAllResponseMessage(asked.reason);
    return asked.sent ? asked.seconds : 0;
  };

  // An answer of 60 seconds opens the code step with that countdown, and 0 leads back to identify,
  // where the typed number still stands.
  const chooseWay = async (method: DeliveryWay) => {
    setStep('sending');
    const seconds = await getPinCode(method);
    setWait(seconds);
    setStep(seconds > 0 ? 'code' : 'identify');
  };

  // Shared by the code and the token step. A returned text is a refusal that the step shows
  // itself, and undefined means that this screen has already moved on or closed.
  const verify = async (proof: Proof): Promise<string | undefined> => {
    const result = await checkProof(proof);
    // The string "unknown" has to be ruled out first, since the in operator below throws on a
    // string. A token carries no phone, so only a code is compared with the number: if "962
    // 790000001" was entered and the account has "966790000001", it is treated as not found.
    if (result === 'unknown' || ('phone' in proof && isOfAnother(result, phone.whole))) {
      QVAlert.show({ body: t('error_phone_not_found') });
      navigation.goBack();
      return undefined;
    }
    if ('refusal' in result) return result.refusal;
    setProven(result);
    setStep('password');
    return undefined;
  };

  const savePassword = async (password: string) => {
    if (!proven) return;
    // Taken before the request, so that a user who leaves while it runs is not signed in
    // afterwards. The service may have accepted the new password by then.
    const attempt = signInAttempt();
    const result = await resetPassword(proven, password);
    if (attempt.isLeft()) return;
    // The step and the proof stay, so another password can be tried without a new code.
    if ('failure' in result) return showAllResponseMessage(result.failure);
    // The tokens are kept before finishSignIn runs, because what follows the sign-in works as this
    // member.
    await attempt.keep(proven.jwt);
    setStep('done');
    finishSignIn(navigation, result.member, CLOSE_DELAY);
  };

  // Only the entry of the current step is rendered, so the others lose what was typed in them. The
  // identify step is absent because it stays mounted below and is merely hidden.
  const steps: Partial<Record<Step, ReactNode>> = {
    way: <DeliveryOptions phone={phone.whole} onChoose={chooseWay} />,
    sending: (
      <ActivityIndicator
        aria-label={t('pleaseWait')}
        size="large"
        color={themeValue('$primaryColor')}
        style={styles.spinner}
      />
    ),
    code: (
      <CodeStep
        phone={phone.typed}
        wait={wait}
        onResend={getPinCode}
        onCode={(pinCode) => verify({ phone: phone.typed, pinCode })}
      />
    ),
    token: <TokenStep onToken={(token) => verify({ token })} />,
    password: <NewPasswordStep onPassword={savePassword} />,
    done: <QVImage source="ic_done_right" style={styles.done} />,
  };
  // Taken from the step alone, so header and content change together.
  const [title, subtitle] = titles[step];

  return (
    <View style={styles.screen}>
      <QVAuthHeaderContainer
        titleText={t(title)}
        subTitleText={t(subtitle)}
        roomBelowField={ROOM_BELOW_FIELD}
        content={
          <>
            {(step === 'code' || step === 'token') && (
              <View style={styles.identifier}>
                <Text style={styles.name}>{leftToRight(step === 'token' ? email : phone.typed)}</Text>
                <QVPlainButton label={t('ModifyAddress')} onPress={() => setStep('identify')} />
              </View>
            )}
            {/* It stays, so that what was typed is still there when the user comes back to it. */}
            <View style={step !== 'identify' && styles.hidden}>
              <IdentifyStep
                navigation={navigation}
                email={route.params?.email}
                onPhone={(typed, whole) => {
                  // Both forms are set together with the step, because DeliveryOptions needs the
                  // whole number as soon as it appears.
                  setPhone({ typed, whole });
                  setStep('way');
                }}
                onEmailSent={(address) => {
                  setEmail(address);
                  setStep('token');
                }}
              />
            </View>
            {steps[step]}
            {step !== 'done' && (
              <QVPlainButton
                preLabel={t(step === 'code' ? 'forgotPasswordText_7' : 'forgotPasswordText_4')}
                label={t(step === 'code' ? 'yes' : 'SignIn')}
                onPress={() => (step === 'code' ? showHelp(support) : navigation.goBack())}
                containerStyle={styles.link}
              />
            )}
          </>
        }
      />
      <QVRecaptcha ref={challenge} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  hidden: { display: 'none' },
  identifier: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 12,
    marginBottom: 12,
  },
  name: { fontFamily: '$fontBoldNew', fontSize: '$14n' },
  spinner: { minHeight: 160 },
  done: { width: '100%', height: 200 },
  link: { alignSelf: 'center', marginTop: 16 },
});
