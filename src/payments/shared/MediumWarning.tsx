/*
 * Compares the medium in the consultation state with the payment options that the caller passes,
 * and draws a warning row if none of them covers it. The text is looked up by a key made from the
 * medium, so a medium without a text of its own gives no warning.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';

import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { useAppSelector } from '#/core/store/store';
import { textFor } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { coversMedium } from '#/subscriptions/shared/plans/planRules';
import { QVImage } from '#/ui/icons/QVImage';
import { AnnouncedText } from '#/ui/text/announcements';

type Props = { options: PlanPaymentOption[]; style?: StyleProp<ViewStyle> };

/** Says before a purchase that it lacks the medium that the member has asked for. */
export function MediumWarning({ options, style }: Props) {
  // Without a consultation this is undefined, and nothing is drawn.
  const medium = useAppSelector((state) => state.consultation?.medium);
  // Looked up before the medium is checked: without one the key ends in "undefined", and the next
  // line drops the result.
  const text = textFor(`medium_not_available_in_package_${medium}`);
  // One option that covers the medium is enough to hide the warning. An empty list covers nothing,
  // so there the warning shows.
  if (!medium || !text || options.some((option) => coversMedium(option, medium))) return null;
  return (
    <View style={[styles.warning, style]}>
      <QVImage source="ic_warning_new" tintColor={themeValue('$red4')} style={styles.icon} />
      <AnnouncedText style={styles.text}>{text}</AnnouncedText>
    </View>
  );
}

const styles = createStyles({
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 12,
    backgroundColor: '$red3',
  },
  icon: { width: 20, height: 20 },
  text: { flex: 1, color: '$red4', fontSize: '$11n', lineHeight: 21 },
});
