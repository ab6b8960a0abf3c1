/*
 * Draws the home header for a guest: the logo, a button that opens the login and, outside the
 * pregnancy edition, a button that switches the language. Edition and reading direction are asked
 * anew at each render, so nothing about them is kept here. The only state is whether a language
 * switch has been started.
 */
import { useState } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { openAuthFlow } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { look } from '#/home/look';
import { isRTL } from '#/platform/language';
import { changeLanguage } from '#/settings/shared/changeLanguage';
import { Pressable } from '#/ui/buttons/Pressable';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/**
 * The edition is asked before the direction, so the pregnancy app shows the same logo either way.
 */
function logo() {
  if (isPregnancyApp()) return { source: 'ic_ar_preg_logo', style: { width: 100, height: 30 } } as const;
  if (isRTL()) return { source: 'ic_userAppNewLogo', style: { width: 130, height: 35 } } as const;
  return { source: 'engic_userAppNewLogo', style: { width: 135, height: 35 } } as const;
}

export function GuestHeader() {
  return (
    <View style={styles.row}>
      <View style={styles.logo}>
        <QVImage {...logo()} tintColor="white" />
      </View>
      <TextButton
        testID="home_login"
        label={t('emailLoginNaviTitle')}
        color="white"
        onPress={() => openAuthFlow()}
        style={styles.login}
      />
      {!isPregnancyApp() && <LanguageButton />}
    </View>
  );
}

/**
 * Names the language it leads to, not the present one: EN in a right-to-left layout, AR otherwise.
 */
function LanguageButton() {
  const [isSwitching, setIsSwitching] = useState(false);
  const switchLang = () => {
    // Set before the switch starts and not taken back here, so the spinner stays and a second
    // press can't start another switch.
    setIsSwitching(true);
    changeLanguage('Home Header');
  };
  return (
    <Pressable
      testID="home_language"
      accessibilityLabel={isRTL() ? 'EN, English' : 'AR, عربي'}
      disabled={isSwitching}
      onPress={switchLang}
      style={({ pressed }) => [styles.language, pressed && look.pressed]}
    >
      <View style={styles.square}>
        {isSwitching ? (
          <ActivityIndicator aria-label={t('pleaseWait')} color="white" />
        ) : (
          <Text maxFontSizeMultiplier={1} style={styles.code}>
            {isRTL() ? 'EN' : 'AR'}
          </Text>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The automatic margin pushes the login, and what follows it, to the row's end. The language
 * button is 44 wide for the thumb, with its square of 30 at the end edge.
 */
const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center' },
  // The drawings have room at their sides.
  logo: { marginStart: -9 },
  login: { flexShrink: 1, marginStart: 'auto' },
  language: { width: 44, height: 44, alignItems: 'flex-end', justifyContent: 'center' },
  square: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: 'white',
    borderRadius: 8,
  },
  code: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$11n' },
});
