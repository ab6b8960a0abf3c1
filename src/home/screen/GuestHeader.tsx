import { View } from 'react-native';
import { isNewPhone, openAuthFlow } from '#/core/session/session';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { LanguageSwitch } from '#/settings/shared/LanguageSwitch';
import { TextButton } from '#/ui/buttons/TextButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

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
      <View style={styles.buttons}>
        <TextButton
          testID="home_login"
          label={t('emailLoginNaviTitle')}
          color="white"
          onPress={() => openAuthFlow()}
        />
        <LanguageSwitch source="Home Header" />
      </View>
      {isNewPhone() && <Text style={styles.silent}>{t('silentUntilSignIn')}</Text>}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  // The drawings have room at their sides.
  logo: { marginStart: -9 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', marginStart: 'auto' },
  silent: { width: '100%', marginBottom: 8, color: 'white', fontSize: '$13n', lineHeight: 24 },
});
