/*
 * Draws payment methods as a list of radio rows. The caller keeps the choice: a press reports the
 * code through onChoose, and the mark moves when chosen comes back changed.
 */
import type { OrderPaymentMethod } from '#/core/records/orders';
import { orderStyles } from '#/store/orders/orderStyles';
import { Lined, RadioMark } from '#/store/orders/pieces';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';

/**
 * Codes must be unique, since they serve as keys and decide which row is ticked. While chosen is
 * undefined, no row is.
 */
type Props = { methods: OrderPaymentMethod[]; chosen?: string; onChoose: (code: string) => void };

/** The ways to pay for an order. */
export function MethodRows({ methods, chosen, onChoose }: Props) {
  return (
    <Lined>
      {methods.map(({ code, title }) => (
        <Pressable
          key={code}
          testID={`method_${code}`}
          accessibilityRole="radio"
          aria-checked={code === chosen}
          onPress={() => onChoose(code)}
          style={[orderStyles.row, orderStyles.touchable]}
        >
          <RadioMark isChosen={code === chosen} />
          <Text style={[code === chosen ? orderStyles.title : orderStyles.text, orderStyles.grow]}>
            {title}
          </Text>
        </Pressable>
      ))}
    </Lined>
  );
}
