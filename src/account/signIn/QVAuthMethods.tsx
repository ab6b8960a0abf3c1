import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { loginNumber } from '#/account/phone/phoneNumber';
import { PasswordField } from '#/account/shared/PasswordField';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import type { QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { QVLoader } from '#/ui/status/QVLoader';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { AppMark } from './AppMark';
import { AuthFrame } from './AuthFrame';
import { BiometricBox } from './BiometricBox';
import { followInstallLink } from './followInstallLink';
import { IdentifierFields, type IdentifierFieldsHandle } from './IdentifierFields';
import { LanguageSwitch } from './LanguageSwitch';
import { LoginMethods } from './LoginMethods';
import { memberLogin } from './memberLogin';

type Params = {
  /** Offers to open the app by a biometric check from now on. */
  showAuthFlag?: boolean;
  activeFaceId?: boolean;
};

const INSTALL_LINK_DELAY = 2000;

/** Signs in by phone number or e-mail with a password, or through a vendor's account. */
export function QVAuthMethods({ navigation, route }: ScreenProps<Params | undefined>) {
  const { showAuthFlag = false, activeFaceId = false } = route.params ?? {};
  const { bottom } = useSafeAreaInsets();
  const [identifier, setIdentifier] = useState('');
  const [password, setPassword] = useState('');
  const [usesBiometrics, setUsesBiometrics] = useState(activeFaceId);
  const [isCovered, setIsCovered] = useState(false);
  // Outlasts the request: after a sign-in the screen stays for a moment.
  const [isSigningIn, setIsSigningIn] = useState(false);
  const [failure, setFailure] = useState('');

  const identifierFields = useRef<IdentifierFieldsHandle>(null);
  const passwordField = useRef<QVTextFieldHandle>(null);

  const open = useEffectEvent(() => {
    trackEvent('Login Presented', { Source: 'Profile', 'Login Method': 'Mobile' });
  });
  const followLink = useEffectEvent(() => followInstallLink(navigation));
  useEffect(() => {
    open();
    const timer = setTimeout(() => followLink(), INSTALL_LINK_DELAY);
    return () => clearTimeout(timer);
  }, []);

  const [signIn, isSending] = useAction(async () => {
    Keyboard.dismiss();
    const account = identifierFields.current;
    if (isSigningIn || !account?.validate() || !passwordField.current?.validate()) return;

    Constants.ACTIVE_FACE_ID = usesBiometrics;
    const { kind } = account;
    const name = account.value();
    await memberLogin({
      startLoading: () => setIsSigningIn(true),
      stopLoading: () => setIsSigningIn(false),
      navigation,
      errorCallback: setFailure,
      method: kind,
      credentials: kind === 'mobile' ? { mobile: loginNumber(name), password } : { email: name, password },
    });
  });

  return (
    <View style={styles.screen}>
      <AuthFrame
        picture={pregnancyValue(require('#/assets/pregBGmed_new.png'), require('#/assets/login_bg.png'))}
        pictureHeight={220}
        roomBelowField={130}
        panelStyle={{ paddingBottom: bottom + 16 }}
        bar={
          <>
            <View pointerEvents="none" style={styles.logo}>
              <AppMark size={40} />
            </View>
            {navigationBack(navigation.goBack)}
            <LanguageSwitch source="Auth Methods" onChange={() => setIsCovered(true)} />
          </>
        }
        heading={
          <View style={styles.heading}>
            <Text accessibilityRole="header" style={styles.title}>
              {t('emailLoginTitle')}
            </Text>
            <Text style={styles.subTitle}>{t('registerText_2')}</Text>
          </View>
        }
      >
        <IdentifierFields
          ref={identifierFields}
          navigation={navigation}
          emailField={{ testID: 'email_login_user_txt', autoComplete: 'off' }}
          onChange={setIdentifier}
          onSubmitEditing={() => passwordField.current?.focus()}
        />
        <PasswordField
          ref={passwordField}
          testID="email_login_pass_txt"
          onChangeText={setPassword}
          onSubmitEditing={signIn}
        />
        {failure !== '' && (
          <AnnouncedText accessibilityRole="alert" style={styles.failure}>
            {failure}
          </AnnouncedText>
        )}
        {showAuthFlag && <BiometricBox checked={usesBiometrics} onChange={setUsesBiometrics} />}
        <QVPlainButton
          label={t('forgetPasswordByEmail')}
          onPress={() => {
            trackEvent('Reset password clicked');
            navigation.navigate('QVForgetPassword', {});
          }}
        />
        <QVButton
          loading={isSending || isSigningIn}
          testID="loginBtnCTA"
          label={t('emailLoginActionBtn')}
          disabled={identifier === '' || password === ''}
          onPress={signIn}
        />
        <LoginMethods
          startLoading={() => setIsCovered(true)}
          stopLoading={() => setIsCovered(false)}
          navigation={navigation}
        />
        <QVPlainButton
          preLabel={t('emailLoginRegister1')}
          label={t('joinNow')}
          onPress={() => navigation.navigate('QVMobilePassword', { activeFaceId: usesBiometrics })}
          containerStyle={styles.joinNow}
        />
        <Text style={styles.disclaimer}>{t('registerText_4')}</Text>
      </AuthFrame>
      <QVLoader visible={isCovered} />
    </View>
  );
}

const styles = createStyles({
  screen: { flex: 1 },
  logo: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'flex-end' },
  heading: { alignItems: 'center', gap: 4, paddingTop: 8 },
  title: {
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$18n',
    lineHeight: 32,
    textAlign: 'center',
  },
  subTitle: { maxWidth: 280, color: 'white', fontSize: '$12n', lineHeight: 23, textAlign: 'center' },
  failure: { marginBottom: 8, color: '$red4', fontSize: '$12n', lineHeight: 22 },
  joinNow: { alignSelf: 'center', marginTop: 16 },
  disclaimer: { color: '$gray3', fontSize: '$10n', lineHeight: 19, textAlign: 'center' },
});
