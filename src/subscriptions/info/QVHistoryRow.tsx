import { View } from 'react-native';
import type { SubscriptionArchiveEntry } from '#/core/records/subscriptions';
import { createStyles } from '#/core/theme/styles';
import { formatDate } from '#/core/time/dates';
import { localMoment } from '#/core/time/moments';
import { isRTL } from '#/platform/language';
import { Detail } from '#/ui/frame/Detail';
import { Text } from '#/ui/text/Text';

/** One period that the member has paid for. */
export function QVHistoryRow({ entry }: { entry: SubscriptionArchiveEntry }) {
  const plan = entry.qvoSubscriptionPlan;
  const method = entry.subscriptionPlan?.paymentType;
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <Text style={styles.plan}>{isRTL() ? plan?.arabic_name : plan?.english_name}</Text>
        <Text style={styles.detail}>{isRTL() ? method?.display_name_ar : method?.display_name_en}</Text>
      </View>
      <Detail icon="ic_calendar_reskin" text={formatDate(localMoment(entry.start_date), 'DD-MM-YYYY')} />
    </View>
  );
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    padding: 16,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '$gray6',
  },
  names: { flex: 1 },
  plan: { fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
  detail: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
