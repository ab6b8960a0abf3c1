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

/**
 * The orders whose samples are still to be taken. `isSoon`: until tomorrow, as far as this phone has booked them. No
 * other knows the day.
 */
export function useLabVisits(isSoon = false): OwnOrder[] {
  const lastDay = useEachMinute(() => (isSoon ? isoDay(today().add(1, 'day')) : undefined));
  const ahead = useEachMinute(() => visitsAhead(lastDay));
  const { data = [] } = useReply<OwnOrder[]>(ahead || !isSoon ? read : none, ahead);
  // Its status may still be the first when the visit is long over.
  const isRecent = ({ created_at }: OwnOrder) =>
    localMoment(created_at).isAfter(today().subtract(1, 'month'));
  return data.filter((order) =>
    order.visit
      ? isVisitAwaited(order) && isAhead(order.visit, lastDay)
      : !isSoon && isBookedElsewhere(order) && isRecent(order),
  );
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

/** For the home, from the day before: who has to fast must know it in the evening. */
export const LabVisitsSoon = (props: Props) => <LabVisits {...props} visits={useLabVisits(true)} />;
