import { useEffect } from 'react';
import { View } from 'react-native';
import { pending } from '#/core/pending';
import { type TextKey, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { openForMember } from '#/shell/links/openForMember';
import { QVButton } from '#/ui/buttons/QVButton';
import type { IconName } from '#/ui/icons/registry';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';
import { TabScreen } from './TabScreen';

/** What a tab will hold, by its route: a picture, and the key of one sentence. */
const announcements: Record<string, { picture: IconName; text: TextKey }> = {
  QVPregnancyLifeTab: { picture: 'ic_pregnant_banner', text: 'soonPregnancyLife' },
};

/** Stands in a tab whose feature is not open yet, and leads on to what is. */
export function QVComingSoon({ route }: { route: { name: string } }) {
  useEffect(() => pending(`QVComingSoon in ${route.name}`), [route.name]);
  const { picture = 'empty', text = 'comingSoon' } = announcements[route.name] ?? {};
  return (
    <TabScreen>
      <View style={styles.message}>
        <QVImage source={picture} style={styles.picture} />
        <Text accessibilityRole="header" style={styles.title}>
          {t('comingSoon')}
        </Text>
        <Text style={styles.text}>{t(text)}</Text>
      </View>
      <QVButton label={t('familyHealthRecord')} onPress={() => openForMember('QVPHRFamilyList')} />
    </TabScreen>
  );
}

const styles = createStyles({
  message: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 16 },
  picture: { width: 180, height: 180 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$18n', textAlign: 'center' },
  text: { maxWidth: 320, color: '$gray2', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
});
