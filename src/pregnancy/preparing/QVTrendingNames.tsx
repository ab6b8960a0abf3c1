import { useEffect, useLayoutEffect, useState } from 'react';
import { View } from 'react-native';
import { QVTermsListIndex } from '#/content/shared/QVTermsListIndex';
import { trackEvent } from '#/core/analytics';
import type { BabyGender } from '#/core/records/pregnancy';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { toggled } from '#/core/utils/lists';
import { navigationItem } from '#/ui/buttons/headerButtons';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { BabyNamesData, initialOf } from './BabyNamesData';
import { NameList } from './NameList';
import { useStoredTexts } from './useStoredTexts';

const genders = [
  { gender: 'male', icon: 'ic_boy_flat', color: '$blue' },
  { gender: 'female', icon: 'ic_girl_flat', color: '$pink' },
] as const;

/** Names for a boy or a girl, by their first letter, to mark with a heart. */
export function QVTrendingNames({ navigation }: ScreenProps) {
  const [filter, setFilter] = useState<{ gender: BabyGender; letter?: string }>({ gender: 'male' });
  const [liked, storeLiked] = useStoredTexts('LikedNamesList');

  useEffect(() => {
    trackEvent('Screen Presented', { page: 'Baby Names' });
  }, []);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        navigationItem({
          icon: 'ic_filled_heart',
          size: 24,
          label: t('favorite'),
          callBack: () => navigation.navigate('QVFavoriteNameList'),
        }),
    });
  }, [navigation]);

  const toggle = (name: string) => liked && storeLiked(toggled(liked, name));

  const { gender, letter } = filter;
  const names = BabyNamesData[gender].filter((name) => !letter || initialOf(name) === letter);

  return (
    <View style={styles.whole}>
      <View accessibilityRole="radiogroup" style={styles.genders}>
        {genders.map((choice) => {
          const isChosen = choice.gender === gender;
          const [color, ink] = [themeValue(choice.color), isChosen ? 'white' : themeValue('$gray3')];
          return (
            <Pressable
              key={choice.gender}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => !isChosen && setFilter({ gender: choice.gender })}
              style={[styles.gender, isChosen && { borderColor: color, backgroundColor: color }]}
            >
              <QVImage source={choice.icon} tintColor={ink} style={styles.icon} />
              <Text style={[styles.label, { color: ink }]}>{t(choice.gender)}</Text>
            </Pressable>
          );
        })}
      </View>
      <View style={styles.columns}>
        <View style={styles.whole}>
          <NameList key={`${gender} ${letter}`} names={names} liked={liked ?? []} onHeart={toggle} />
        </View>
        <QVTermsListIndex selectedLetter={letter} onChange={(next) => setFilter({ gender, letter: next })} />
      </View>
    </View>
  );
}

const styles = createStyles({
  whole: { flex: 1 },
  genders: { flexDirection: 'row', gap: 12, padding: 16 },
  gender: {
    minHeight: 52,
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderWidth: 1,
    borderColor: '$gray5',
    borderRadius: 12,
  },
  icon: { width: 28, height: 28 },
  label: { fontFamily: '$fontBoldNew', fontSize: '$16n' },
  columns: { flex: 1, flexDirection: 'row' },
});
