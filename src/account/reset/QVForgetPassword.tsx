import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { forgetCode, noteCode } from '#/account/shared/awaitedCode';
import { showNumberOfAnother } from '#/account/shared/numberOfAnother';
import { shownPhone } from '#/account/shared/phones';
import { QVRecaptcha, type QVRecaptchaHandle } from '#/account/shared/QVRecaptcha';
import { requestCode } from '#/account/shared/requestCode';
import { hasToldProfile, signInOrAsk } from '#/account/signIn/finishSignIn';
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
import { askFirst } from '#/ui/overlays/askFirst';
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
/** For how many seconds a restart leads back to the code of a mail, which may come late. */
const MAIL_LIFE = 3600;
/** For the error and the next thing to press. */
const ROOM_BELOW_FIELD = 110;

type Params =
  | {
      /** To begin with. */
      email?: string;
      phone?: string;
      /** A code has gone there already, to the phone as it was typed: the seconds until another can be asked for. */
      wait?: number;
      typed?: string;
    }
  | undefined;

/** Gives an account a new password, once a code or a mail has shown whose it is, and signs its member in. */
export function QVForgetPassword({ navigation, route }: ScreenProps<Params>) {
  const { phone: known = '', typed = '', ...start } = route.params ?? {};
  const support = useAppSelector((state) => state.general.whatsappContactNumber);
  const [step, setStep] = useState<Step>(() => {
    if (!start.wait) return 'identify';
    return start.email ? 'token' : 'code';
  });
  const [phone, setPhone] = useState({ typed, whole: known });
  const [email, setEmail] = useState(start.email ?? '');
  const [wait, setWait] = useState(start.wait ?? 0);
  const [proven, setProven] = useState<Proven>();
  const challenge = useRef<QVRecaptchaHandle>(null);

  useEffect(() => forgetCode, []);

  const getPinCode = async (method: DeliveryWay): Promise<number> => {
    await new Promise((resolve) => setTimeout(resolve, REQUEST_DELAY));
    expectWhatsAppCode(method);
    const asked = await requestCode(challenge.current, { phone: phone.typed, way: method });
    const Status = asked.sent ? 'Successed' : 'Failed';
    trackEvent('PIN Verification Requested', { Status, source, method, via: 'phone' });
    if (!asked.sent) {
      showAllResponseMessage(asked.reason);
      return 0;
    }
    trackEvent('PIN Verification Presented', { source, via: 'phone' });
    noteCode({
      screen: 'QVForgetPassword',
      params: { phone: phone.whole, typed: phone.typed },
      life: asked.seconds,
    });
    return asked.seconds;
  };

  const chooseWay = async (method: DeliveryWay) => {
    setStep('sending');
    const seconds = await getPinCode(method);
    setWait(seconds);
    setStep(seconds > 0 ? 'code' : 'identify');
  };

  const verify = async (proof: Proof): Promise<string | undefined> => {
    const result = await checkProof(proof);
    if (result === 'unknown' || ('phone' in proof && isOfAnother(result, phone.whole))) {
      forgetCode();
      // Many who are new press "sign in" first, and come here with a password that they have made up.
      askFirst({ title: t('error_phone_not_found'), yes: t('CreateAccountTitle'), no: t('back') }, () =>
        navigation.navigate('QVMobilePassword', { isRefused: true, phone: phone.whole }),
      );
      setStep('identify');
      return undefined;
    }
    if ('refusal' in result) return result.refusal;
    forgetCode();
    setProven(result);
    setStep('password');
    return undefined;
  };

  const savePassword = async (password: string) => {
    if (!proven) return;
    const attempt = signInAttempt();
    const result = await resetPassword(proven, password);
    if (attempt.isLeft()) return;
    if ('failure' in result) return showAllResponseMessage(result.failure);
    await attempt.keep(proven.jwt);
    if (hasToldProfile(result.member)) setStep('done');
    signInOrAsk(navigation, result.member, CLOSE_DELAY);
  };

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
  const [title, subtitle] = titles[step];

  return (
    <View style={styles.screen}>
      <QVAuthHeaderContainer
        titleText={t(title)}
        subTitleText={t(subtitle)}
        roomBelowField={ROOM_BELOW_FIELD}
        content={
          <>
            {step === 'password' && proven?.holder && (
              <View style={styles.identifier}>
                <Text style={styles.name}>{t('accountOfHolder', proven.holder)}</Text>
                <QVPlainButton
                  label={t('isNotMine')}
                  onPress={() => {
                    setStep('identify');
                    showNumberOfAnother();
                  }}
                />
              </View>
            )}
            {(step === 'way' || step === 'code' || step === 'token') && (
              <View style={styles.identifier}>
                <Text style={styles.name}>
                  {step === 'token' ? leftToRight(email) : shownPhone(phone.whole)}
                </Text>
                <QVPlainButton label={t('ModifyAddress')} onPress={() => setStep('identify')} />
              </View>
            )}
            {/* It stays, so that what was typed is still there when the user comes back to it. */}
            <View style={step !== 'identify' && styles.hidden}>
              <IdentifyStep
                navigation={navigation}
                email={start.email}
                phone={known}
                onPhone={(typed, whole) => {
                  setPhone({ typed, whole });
                  setStep('way');
                }}
                onEmailSent={(address) => {
                  noteCode({ screen: 'QVForgetPassword', params: { email: address }, life: MAIL_LIFE });
                  setEmail(address);
                  setStep('token');
                }}
              />
            </View>
            {steps[step]}
            {step !== 'done' && (
              <QVPlainButton
                key={step}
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
