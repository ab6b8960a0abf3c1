import { View } from 'react-native';
import type { LoginContext } from '#/account/types';
import { Constants } from '#/core/settings/constants';
import { pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { appleLogin, facebookLogin, gmailLogin } from './socialLogin';

type SignUpMethod = 'gmail' | 'facebook' | 'apple';

type Props = Pick<LoginContext, 'startLoading' | 'stopLoading' | 'navigation'>;

/** The vendors that work on this phone, in the edition that runs. */
function signUpMethods(): SignUpMethod[] {
  const offered = {
    gmail: device.os !== 'android' || !Constants.noGoogleServices,
    facebook: !pregnancyValue(Constants.DISABLE_FACEBOOK_LOGIN_PREGNANCY, false),
    apple: device.os === 'ios',
  };
  return (['gmail', 'facebook', 'apple'] as const).filter((method) => offered[method]);
}

const logins = { gmail: gmailLogin, facebook: facebookLogin, apple: appleLogin };
const names = { gmail: 'Google', facebook: 'Facebook', apple: 'Apple' };

/** The vendors through whose accounts one can sign in. */
export function LoginMethods(context: Props) {
  const offered = signUpMethods();
  const login = (method: SignUpMethod) => {
    // The box for biometric unlock belongs to the sign-in by password.
    Constants.ACTIVE_FACE_ID = false;
    logins[method](context);
  };
  if (offered.length === 0) return null;

  return (
    <View>
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.dividerText}>{t('registerText_3')}</Text>
        <View style={styles.line} />
      </View>
      <View style={styles.row}>
        {offered.map((method) => (
          <Pressable
            key={method}
            testID={`auth_method_${method}_btn`}
            accessibilityLabel={names[method]}
            onPress={() => login(method)}
            style={({ pressed }) => [styles.method, pressed && styles.pressed]}
          >
            <QVImage source={`ic_${method}`} style={styles.icon} />
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = createStyles({
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 16 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
  dividerText: { flexShrink: 1, color: '$gray3', fontSize: '$11n', textAlign: 'center' },
  row: { flexDirection: 'row', justifyContent: 'space-around', gap: 12 },
  method: {
    minHeight: 48,
    flexGrow: 1,
    maxWidth: '33%',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  pressed: { backgroundColor: '$gray7' },
  icon: { width: 24, height: 24 },
});
