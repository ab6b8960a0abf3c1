/*
 * Draws a card with a button that opens the diet plans already narrowed to one topic. It loads
 * nothing and keeps no state: a press reports the event and then moves on to the plans screen.
 */
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { ProgrammeButton } from '../parts/ProgrammeButton';

/** The plans' topics are matched by their Arabic names in both languages. */
const DIABETES_TERM = 'سكري';

/** Leads to the diet plans for diabetes, with their recipes. */
export function QVRecipesCTA() {
  // Resolved to the colour itself, because `20` is appended to it below as the opacity of the
  // badge and the circle, hexadecimal for about an eighth. That needs a six-digit hex colour; a
  // token with digits behind it would be no token.
  const color = themeValue('$green');
  const open = () => {
    trackEvent('Diet Plan CDM CTA Clicked');
    // With a term set, the plans screen leaves out its calorie card. The blue is handed on from
    // there to the plan and its recipes, so the header keeps its colour all the way.
    navigate('QVDiet', { filterTerm: DIABETES_TERM, headerBgColor: '$blue6' });
  };
  return (
    <View style={styles.box}>
      <View style={styles.row}>
        <View style={styles.lines}>
          <View style={styles.titleRow}>
            <Text style={styles.title}>{t('healthRecipesTitle')}</Text>
            <View style={[styles.badge, { backgroundColor: `${color}20` }]}>
              <Text style={styles.badgeText}>{t('new')}</Text>
            </View>
          </View>
          <Text style={styles.text}>{t('cdmRecipesCtaDesc')}</Text>
        </View>
        <View style={[styles.circle, { backgroundColor: `${color}20` }]}>
          <QVImage source="ic_recipes_cta" tintColor={color} />
        </View>
      </View>
      <ProgrammeButton
        label={t('viewRecipesCta')}
        onPress={open}
        containerStyle={{ backgroundColor: color }}
        labelStyle={styles.label}
      />
    </View>
  );
}

/**
 * The texts take the width that the 56 wide circle leaves. The title may shrink, so a long one
 * wraps and the badge keeps its place beside it.
 */
const styles = createStyles({
  box: { gap: 12, padding: 14, borderWidth: 1, borderColor: '$gray6', borderRadius: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flexShrink: 1, fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  badge: { paddingHorizontal: 10, borderRadius: 10 },
  badgeText: { fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
  circle: { width: 56, height: 56, alignItems: 'center', justifyContent: 'center', borderRadius: 28 },
  // White can't be read on so light a button.
  label: { color: '$gray1' },
});
