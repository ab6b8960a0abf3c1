import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { links } from '#/platform/links/links';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { LandingPage, Paragraph, Picture, Section, Tiles } from './blocks';

const TILES = [
  { icon: 'ic_shape2', label: 'pregnancyLpHint1' },
  { icon: 'ic_new_calculater', label: 'pregnancyLpHint2' },
  { icon: 'ic_community', label: 'pregnancyLpHint3' },
  { icon: 'ic_mom_new', label: 'pregnancyLpHint4' },
] as const;

function openStore(event: string): void {
  trackEvent(event, { source: 'pregnancy_landingpage' });
  links.open(Constants.PREGNANCY_STORE_LINK);
}

/** Presents the pregnancy edition, in its colour. */
export function QVPregnancyLP({ navigation }: ScreenProps) {
  const pink = themeValue('$red1');
  useLayoutEffect(
    () => navigation.setOptions({ headerStyle: { backgroundColor: pink } }),
    [navigation, pink],
  );
  return (
    <LandingPage>
      <Section heading="healthCareTitlePreg1" title={t('healthCareTitlePreg21')} color={pink}>
        <Paragraph text="healthCareHintPreg1" />
        <Picture source="pregnancyLP" color={pink} />
        <StoreButton />
      </Section>
      <Section heading="pregnancyLPTitle1" title={t('pregnancyLPTitle2')} color={pink}>
        <Picture source="pregnancyLP2" color={pink} />
        <Paragraph text="healthCareHint1" />
      </Section>
      <Tiles tiles={TILES} color={pink} />
      <Section title={t('pregnancyHint1')} color={pink}>
        <Picture source="pregnancyLpImg1" color={pink} />
        <Paragraph text="pregnancyHint2" />
        <StoreButton />
      </Section>
      <Section heading="PemoCommunity" title={t('PemoCommunity2')} color={pink}>
        <Picture source="pregnancyLpImg3" color={pink} />
        <Paragraph text="pregnancyHint5" />
        <QVButton
          label={t('pregnancyHint4')}
          onPress={() => openStore('Community Clicked')}
          containerStyle={styles.pink}
        />
      </Section>
    </LandingPage>
  );
}

function StoreButton() {
  const isIos = device.os === 'ios';
  return (
    <>
      <Paragraph isBold text="DownloadQelvoraPemo" />
      <Pressable
        accessibilityRole="link"
        onPress={() => openStore('App Download Clicked')}
        style={({ pressed }) => [styles.store, pressed && styles.pressed]}
      >
        <QVImage source={isIos ? 'ic_apple' : 'ic_googlePlay'} tintColor="white" style={styles.storeIcon} />
        <View>
          <Text style={styles.available}>{t('AvailableOn')}</Text>
          <Text style={styles.storeName}>{t(isIos ? 'appStoreTxt' : 'play_store')}</Text>
        </View>
      </Pressable>
    </>
  );
}

const styles = createStyles({
  pink: { backgroundColor: '$red1' },
  store: {
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 24,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: '$gray1',
  },
  pressed: { opacity: 0.8 },
  storeIcon: { width: 26, height: 26 },
  available: { color: 'white', fontSize: '$10n', lineHeight: 18 },
  storeName: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
});
