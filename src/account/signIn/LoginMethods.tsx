import type { ComponentProps } from 'react';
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

type Props = Pick<LoginContext, 'startLoading' | 'stopLoading' | 'navigation'> & {
  /** An empty text leaves its place out. */
  signUpMethods: readonly (SignUpMethod | '')[];
  /** Wide buttons, as on the sign-in and sign-up screens. */
  newDesign?: boolean;
};

/** The vendors that work on this phone, in the edition that runs. */
export function signUpMethodsOfPhone(): (SignUpMethod | '')[] {
  return [
    device.os === 'android' && Constants.noGoogleServices ? '' : 'gmail',
    pregnancyValue(Constants.DISABLE_FACEBOOK_LOGIN_PREGNANCY, false) ? '' : 'facebook',
    device.os === 'ios' ? 'apple' : '',
  ];
}

const logins = { gmail: gmailLogin, facebook: facebookLogin, apple: appleLogin };
const names = { gmail: 'Google', facebook: 'Facebook', apple: 'Apple' };

/** The vendors through whose accounts one can sign in. */
export function LoginMethods({ signUpMethods, newDesign = false, ...context }: Props) {
  const offered = signUpMethods.filter((method) => method !== '');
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
        <Text style={styles.dividerText}>{t(newDesign ? 'registerText_3' : 'orSignInWith')}</Text>
        <View style={styles.line} />
      </View>
      <View style={[styles.row, newDesign ? styles.spread : styles.centred]}>
        {offered.map((method) => (
          <Method
            key={method}
            method={method}
            onPress={() => login(method)}
            style={newDesign ? styles.wide : styles.square}
          />
        ))}
      </View>
    </View>
  );
}

type MethodProps = Pick<ComponentProps<typeof View>, 'style'> & { method: SignUpMethod; onPress: () => void };

function Method({ method, onPress, style }: MethodProps) {
  return (
    <Pressable
      testID={`auth_method_${method}_btn`}
      accessibilityRole="button"
      accessibilityLabel={names[method]}
      onPress={onPress}
      style={({ pressed }) => [styles.method, style, pressed && styles.pressed]}
    >
      <QVImage source={`ic_${method}`} style={styles.icon} />
    </Pressable>
  );
}

const styles = createStyles({
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 16 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
  dividerText: { flexShrink: 1, color: '$gray3', fontSize: '$11n', textAlign: 'center' },
  row: { flexDirection: 'row' },
  spread: { justifyContent: 'space-around', gap: 12 },
  centred: { justifyContent: 'center', gap: 16 },
  method: { minHeight: 48, alignItems: 'center', justifyContent: 'center', backgroundColor: 'white' },
  wide: { flexGrow: 1, maxWidth: '33%', borderWidth: 1, borderColor: '$gray6', borderRadius: 12 },
  square: { width: 48 },
  pressed: { backgroundColor: '$gray7' },
  icon: { width: 24, height: 24 },
});
