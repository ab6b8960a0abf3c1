/*
 * Registers an account from a phone number and a password typed twice, then opens the profile
 * screen on top of this one. The sign-up action checks the fields in the order of the screen, asks
 * the server, and puts a refusal beside the phone field or in a general message. The account is
 * remembered with its password, so coming back and continuing unchanged skips the request. Vendor
 * logins are offered below and cover the screen with a loader of their own.
 */
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { QVInlineError, type QVInlineErrorHandle } from '#/account/form/QVInlineError';
import { PasswordField } from '#/account/shared/PasswordField';
import { QVPhoneNumberField, type QVPhoneNumberFieldHandle } from '#/account/shared/QVPhoneNumberField';
import { TermsRow } from '#/account/shared/TermsRow';
import { BiometricBox } from '#/account/signIn/BiometricBox';
import { LoginMethods } from '#/account/signIn/LoginMethods';
import { QVAuthHeaderContainer } from '#/account/signIn/QVAuthHeaderContainer';
import { signInAttempt } from '#/account/signIn/signInAttempt';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { firstMessage } from '#/core/service/responses';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVPlainButton } from '#/ui/buttons/QVPlainButton';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import { MOBILE_TAKEN, register } from './registration';
import type { NewAccount } from './saveNewProfile';

type Params = {
  /** Offers to open the app by a biometric check from now on. */
  showAuthFlag?: boolean;
  /**
   * How the biometric box is set at first; the user can change it while showAuthFlag shows it.
   */
  activeFaceId?: boolean;
};

/** Creates an account by a phone number and a password. */
export function QVMobilePassword({ navigation, route }: ScreenProps<Params>) {
  const { showAuthFlag = false, activeFaceId = false } = route.params;
  // Both passwords are state and not read through refs like the phone, because the button has to
  // be drawn again as soon as one of them becomes empty or is filled.
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [hasAgreed, setHasAgreed] = useState(false);
  const [usesBiometrics, setUsesBiometrics] = useState(activeFaceId);
  // Belongs to the vendor logins. The sign-up has isSigningUp, which shows on its own button
  // instead.
  const [isCovered, setIsCovered] = useState(false);
  // Who comes back from the profile and goes on again has the account already: the server would refuse the phone.
  const [created, setCreated] = useState<{ account: NewAccount; password: string }>();

  const phoneField = useRef<QVPhoneNumberFieldHandle>(null);
  const phoneError = useRef<QVInlineErrorHandle>(null);
  const passwordField = useRef<QVTextFieldHandle>(null);
  const passwordError = useRef<QVInlineErrorHandle>(null);
  const repeatedField = useRef<QVTextFieldHandle>(null);

  // An effect may return only a cleanup function, so void drops whatever the call returns. The
  // empty list makes it run when the screen mounts, not at each keystroke.
  useEffect(() => void trackEvent('Signup Presented'), []);

  const [signUp, isSigningUp] = useAction(async () => {
    Keyboard.dismiss();
    // Both messages are set by hand further down and would otherwise stay next to input that has
    // since been corrected.
    phoneError.current?.clear();
    passwordError.current?.clear();
    // A wrong phone ends it here, before the passwords are validated. A field that is not mounted
    // counts as wrong too.
    if (!phoneField.current?.validate()) return phoneField.current?.focus();
    // Filter validates both passwords, even if the first is wrong, and the focus goes to the upper
    // one of those that failed.
    const wrong = [passwordField.current, repeatedField.current].filter((field) => !field?.validate());
    if (wrong.length > 0) return wrong[0]?.focus();
    // Compared only after each has passed its own check, so a mismatch is reported for two
    // passwords that are valid in themselves.
    if (password !== repeated) return passwordError.current?.set(t('profilePasswordShouldMatchError'));

    trackEvent('SignUp Submitted');
    const mobile = phoneField.current.value();
    // Both must be unchanged. The same phone with another password registers again, because the
    // account was made with the old one; before the first success there is no account and this is
    // false.
    const isCreated = created?.account.msisdn === mobile && created.password === password;
    // Begun before the request, since it remembers the screen and the token version of this moment
    // to compare them afterwards.
    const attempt = signInAttempt();
    // The remembered value has an account just like a successful answer, so both take the same
    // branch below.
    const answer = isCreated ? created : await register({ mobile, password });
    // Nothing may follow an answer that comes too late: no navigation, no message and no change of
    // the biometric setting.
    if (attempt.isLeft()) return;
    if (answer.account) {
      setCreated({ account: answer.account, password });
      // Navigates instead of replacing, so this screen stays mounted beneath with its fields and
      // the remembered account.
      navigation.navigate('QVCompleteProfile', answer.account);
      // Set only after a success, so a refused sign-up leaves the app's setting as it was.
      Constants.ACTIVE_FACE_ID = usesBiometrics;
    } else if (firstMessage(answer.refusal) === `${MOBILE_TAKEN}.`) {
      // Reached only if the first message is exactly the one for a taken number with its full
      // stop. The inline error brings a button to the sign-in screen, which a general message
      // would not.
      phoneError.current?.set(t('mobileAlreadyRegistered'));
    } else {
      showAllResponseMessage(answer.refusal);
    }
  });

  // The button asks only for the terms and two passwords that are not empty; everything else is
  // checked on pressing, where a message can say what is wrong. The link beside the phone error
  // replaces this screen with the sign-in, while the one at the bottom goes back to wherever the
  // user came from.
  return (
    <>
      <QVAuthHeaderContainer
        titleText={t('mobileLoginTitle')}
        subTitleText={t('mobileLoginSubTitleInsertYourNumber')}
        content={
          <>
            <Text accessible={false} style={QVTextField.style.placeholder}>
              {t('mobileNumber')}
            </Text>
            <QVPhoneNumberField ref={phoneField} twoBoxes />
            <QVInlineError
              ref={phoneError}
              errorAction={
                <QVPlainButton label={t('SignIn')} onPress={() => navigation.replace('QVAuthMethods')} />
              }
              height={16}
              style={styles.phoneError}
            />
            <PasswordField
              ref={passwordField}
              testID="email_login_pass_txt"
              isNew
              onChangeText={setPassword}
              onSubmitEditing={() => repeatedField.current?.focus()}
            />
            <QVInlineError ref={passwordError} style={styles.passwordError} />
            <PasswordField
              ref={repeatedField}
              testID="email_login_pass_txt"
              placeholder={t('profileConfirmPasswordHint')}
              isNew
              onChangeText={setRepeated}
            />
            {showAuthFlag && <BiometricBox checked={usesBiometrics} onChange={setUsesBiometrics} />}
            <TermsRow hasAgreed={hasAgreed} onChange={setHasAgreed} />
            <QVButton
              loading={isSigningUp}
              testID="email_login_submit_btn"
              label={t('continue')}
              disabled={!hasAgreed || password === '' || repeated === ''}
              onPress={signUp}
            />
            <LoginMethods
              startLoading={() => setIsCovered(true)}
              stopLoading={() => setIsCovered(false)}
              navigation={navigation}
            />
            <QVPlainButton
              preLabel={t('book_login_footer')}
              label={t('emailLoginActionBtn')}
              onPress={() => navigation.goBack()}
              containerStyle={styles.signIn}
            />
            <Text style={styles.disclaimer}>{t('termsAndConditionsAccept')}</Text>
          </>
        }
      />
      <QVLoader visible={isCovered} />
    </>
  );
}

const styles = createStyles({
  phoneError: { marginTop: 0, lineHeight: 22 },
  // The field above keeps room for an error of its own.
  passwordError: { marginTop: -10, marginBottom: 12, lineHeight: 22 },
  signIn: { alignSelf: 'center', justifyContent: 'center', marginTop: 12 },
  disclaimer: { color: '$gray3', fontSize: '$10n', lineHeight: 19, textAlign: 'center' },
});
