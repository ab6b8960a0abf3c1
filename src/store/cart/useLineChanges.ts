import { useEffect, useState } from 'react';

import type { EcommerceCartItem } from '#/core/records/store';
import { useAction } from '#/ui/hooks/useAction';
import { addToCart, refreshCart, removeFromCart, setQuantity } from './cartActions';

/** For how long after a press no control of any row takes another. */
const LOCK_MS = { plus: 3000, minus: 3000, delete: 400 };
/** For how long after the store's answer the screen stays covered. */
const COVER_MS = { plus: 1500, minus: 500 };

export type LineChange = keyof typeof LOCK_MS;

/** Changes the cart's lines, one at a time. A new quantity shows at once, and gives way to what the store holds. */
export function useLineChanges() {
  const [lock, setLock] = useState<LineChange>();
  const [expected, setExpected] = useState<{ item_id: number; qty: number }>();

  useEffect(() => {
    if (!lock) return;
    const timer = setTimeout(() => setLock(undefined), LOCK_MS[lock]);
    return () => clearTimeout(timer);
  }, [lock]);

  const [change, isChanging] = useAction(async (line: EcommerceCartItem, kind: LineChange) => {
    if (lock) return;
    setLock(kind);
    if (kind === 'delete') {
      await removeFromCart(line);
      await refreshCart();
      return;
    }
    const qty = (line.qty ?? 1) + (kind === 'plus' ? 1 : -1);
    setExpected({ item_id: line.item_id, qty });
    await (kind === 'plus' ? addToCart(line.sku, 1) : setQuantity(line, qty));
    await Promise.all([refreshCart(), new Promise((resolve) => setTimeout(resolve, COVER_MS[kind]))]);
    setExpected(undefined);
  });

  return {
    change,
    isLocked: lock !== undefined || isChanging,
    isCovered: expected !== undefined,
    quantityOf: ({ item_id, qty = 1 }: EcommerceCartItem) =>
      expected?.item_id === item_id ? expected.qty : qty,
  };
}
