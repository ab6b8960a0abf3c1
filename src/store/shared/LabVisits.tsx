import { type StyleProp, View, type ViewStyle } from 'react-native';

import { orLastReading } from '#/core/store/lastReadings';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { isAhead, type OwnOrder, readOrders, visitsAhead } from '#/store/orders/bookedVisit';
import { OrderRow } from '#/store/orders/OrderRow';
import { isBookedElsewhere, isVisitAwaited } from '#/store/orders/orderedBefore';
import { useReply } from '#/ui/hooks/useReply';
import { useEachMinute } from '#/ui/hooks/useToday';

const none = async () => ({ code: 200, data: [] });
const read = () => orLastReading('lab visits', () => readOrders());

const isToCome = (order: OwnOrder, lastDay?: string): boolean =>
  order.visit !== undefined && isVisitAwaited(order) && isAhead(order.visit, lastDay);

/** Its status may still be the first when the visit is long over. */
const isRecent = ({ created_at }: OwnOrder): boolean =>
  localMoment(created_at).isAfter(today().subtract(1, 'month'));

/** The orders whose samples are still to be taken. */
export function useLabVisits(): OwnOrder[] {
  const ahead = useEachMinute(() => visitsAhead());
  const { data = [] } = useReply<OwnOrder[]>(read, ahead);
  return data.filter((order) => isToCome(order) || (isBookedElsewhere(order) && isRecent(order)));
}

type Props = { style?: StyleProp<ViewStyle> };

export const LabVisits = ({ visits, style }: Props & { visits: OwnOrder[] }) =>
  visits.length > 0 && (
    <View style={[{ gap: 12 }, style]}>
      {visits.map((order) => (
        <OrderRow key={order.entity_id} order={order} />
      ))}
    </View>
  );

/** For the home, from the day before: who has to fast must know it in the evening. No other phone knows the day. */
export function LabVisitsSoon(props: Props) {
  const tomorrow = useEachMinute(() => isoDay(today().add(1, 'day')));
  const ahead = useEachMinute(() => visitsAhead(tomorrow));
  const { data = [] } = useReply<OwnOrder[]>(ahead ? read : none, ahead);
  return <LabVisits {...props} visits={data.filter((order) => isToCome(order, tomorrow))} />;
}
