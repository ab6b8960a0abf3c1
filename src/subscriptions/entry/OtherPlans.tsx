/*
 * Draws a divider with the word for "or" and under it one box that leads to the wallet plans, with
 * an icon for each provider. It keeps no state: the parent supplies the providers and decides
 * where a press goes.
 */
import { View } from 'react-native';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { MethodIcon } from '../shared/MethodIcon';

/** The way to the plans that belong to no package. */
export function OtherPlans({ providers, onPress }: { providers: PlanPaymentOption[]; onPress: () => void }) {
  // The whole box is a single button, so the icons only illustrate and can't be picked one by one.
  // They are keyed by their place in the list; if the order changes, an icon's component is reused
  // for another option. An empty list still leaves the box and its texts.
  return (
    <>
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.hint}>{t('OR')}</Text>
        <View style={styles.line} />
      </View>
      <Pressable
        testID="otherPlans"
        accessibilityRole="button"
        onPress={onPress}
        style={({ pressed }) => [styles.box, pressed && styles.pressed]}
      >
        <View style={styles.texts}>
          <Text style={styles.title}>{t('PaByWallet')}</Text>
          <Text style={styles.hint}>{t('priceDependingOnProvider')}</Text>
          <View style={styles.icons}>
            {providers.map((option, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: one plan can have several operators
              <MethodIcon key={place} option={option} width={30} height={20} />
            ))}
          </View>
        </View>
        <RowArrow />
      </Pressable>
    </>
  );
}

/**
 * The two lines share the free width equally, which centres the word between them, and the texts
 * take what the arrow leaves.
 */
const styles = createStyles({
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  pressed: { backgroundColor: '$gray8' },
  texts: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 24 },
  hint: { color: '$gray3', fontSize: '$11n', lineHeight: 20 },
  icons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 8 },
});
