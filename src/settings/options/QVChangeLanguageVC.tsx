/*
 * Shows Arabic and English as a radio group, with a check mark beside the language the app runs
 * in. Pressing the current language does nothing. Pressing the other one raises a loader over the
 * page and hands over to changeLanguage, which gets a name for the analytics but not the code of
 * the pressed row.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { languageCode } from '#/platform/language';
import { Card } from '#/settings/Card';
import { Page } from '#/settings/Page';
import { changeLanguage } from '#/settings/shared/changeLanguage';
import { Pressable } from '#/ui/buttons/Pressable';
import { CountryFlag } from '#/ui/countries/CountryFlag';
import { QVImage } from '#/ui/icons/QVImage';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';

/**
 * Each code is compared with languageCode(), while the flag is a country code used for the picture
 * alone. Since change() doesn't say which row was pressed, a third entry would need more than a
 * new line here.
 */
const LANGUAGES = [
  { code: 'ar', flag: 'SA', title: 'arabic' },
  { code: 'en', flag: 'GB', title: 'english' },
] as const;

export function QVChangeLanguageVC() {
  // Nothing here sets this back to false, so once raised the loader stays for as long as the
  // screen does.
  const [isRestarting, setIsRestarting] = useState(false);
  const current = languageCode();

  const change = () => {
    setIsRestarting(true);
    changeLanguage('Change Language');
  };

  return (
    <>
      <Page>
        <Card>
          <View accessibilityRole="radiogroup" accessibilityLabel={t('language')}>
            {LANGUAGES.map(({ code, flag, title }, place) => (
              <Pressable
                key={code}
                accessibilityRole="radio"
                accessibilityLabel={t(title)}
                aria-checked={code === current}
                onPress={() => code !== current && change()}
                style={({ pressed }) => [styles.row, place > 0 && styles.line, pressed && styles.pressed]}
              >
                <CountryFlag code={flag} size={33} />
                <Text style={styles.title}>{t(title)}</Text>
                {code === current && (
                  <QVImage
                    source="ic_gray_check"
                    tintColor={themeValue('$primaryColor')}
                    style={{ size: 24 }}
                  />
                )}
              </Pressable>
            ))}
          </View>
        </Card>
      </Page>
      <QVLoader visible={isRestarting} />
    </>
  );
}

const styles = createStyles({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 16 },
  line: { borderTopWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  title: { flex: 1, fontSize: '$14n', lineHeight: 26 },
});
