import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { checkAuthSettings } from '#/settings/shared/checkAuthSettings';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVLoader } from '#/ui/status/QVLoader';
import { AuthVideo } from './AuthVideo';
import { AuthWelcome } from './AuthWelcome';
import { LanguageSwitch } from './LanguageSwitch';

/** The first screen of every sign-in. It stays below the others, so that they all lead back through it. */
export function QVAuthLandingPage({ navigation }: ScreenProps) {
  const { top, bottom } = useSafeAreaInsets();
  const [isCovered, setIsCovered] = useState(false);
  const [showAuthFlag, setShowAuthFlag] = useState(false);

  const open = useEffectEvent(() => {
    if (currentMember()) navigation.goBack();
    checkAuthSettings().then(setShowAuthFlag);
  });
  useEffect(() => open(), []);
  useEffect(forgetGivenUp, []);

  const signInByBiometrics = () => {
    trackEvent('Biometric Activated', { source: 'login' });
    navigation.navigate('QVAuthMethods', { activeFaceId: true, showAuthFlag: true });
  };

  return (
    <View style={styles.screen}>
      <AuthVideo />
      <View style={[styles.header, { paddingTop: top }]}>
        {navigationBack(() => navigation.goBack())}
        <LanguageSwitch source="Auth Landing Page" onChange={() => setIsCovered(true)} />
      </View>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <AuthWelcome text={t('joinUsStatement')} />
        <View style={[styles.panel, { paddingBottom: bottom + 24 }]}>
          {showAuthFlag && (
            <QVButton
              label={t(device.os === 'ios' ? 'useFaceId' : 'useFingerprint')}
              icon={device.os === 'ios' ? 'ic_face_id' : 'ic_fingerprint'}
              iconTintColor="white"
              iconStyle={styles.icon}
              onPress={signInByBiometrics}
            />
          )}
          <QVButton
            testID="SignIn"
            label={t('emailLoginNaviTitle')}
            secondary={showAuthFlag}
            onPress={() => navigation.navigate('QVAuthMethods', { showAuthFlag })}
          />
          <QVButton
            label={t('CreateAccountTitle')}
            secondary
            onPress={() => navigation.navigate('QVMobilePassword', { showAuthFlag })}
          />
        </View>
      </ScrollView>
      <QVLoader visible={isCovered} />
    </View>
  );
}

/** Who leaves without signing in has given up what they wanted. Kept, it would take over their next sign-in. */
function forgetGivenUp() {
  const wanted = Constants.postLoginAction;
  return () => {
    // Something else may have opened the sign-in anew.
    if (!currentMember() && Constants.postLoginAction === wanted) Constants.postLoginAction = null;
  };
}

const styles = createStyles({
  screen: { flex: 1 },
  header: { flexDirection: 'row', justifyContent: 'space-between' },
  content: { flexGrow: 1 },
  panel: {
    gap: 12,
    paddingTop: 24,
    paddingHorizontal: 20,
    borderTopStartRadius: 24,
    borderTopEndRadius: 24,
    backgroundColor: 'white',
  },
  icon: { width: 24, height: 24 },
});
