import { useRef } from 'react';

import { addDrugToCart, removeDrugFromCart, updateGuestCart } from '#/core/endpoints';
import type { CartId } from '#/core/records/orders';
import { hasAnswered, isRefusal } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export type OrderCart = ReturnType<typeof useOrderCart>;

type Units = [sku: string, qty: number];

/**
 * The cart that becomes the order. It can't be read, so what an answer was lost about is put right before that, and what
 * it was `opened` with, which the servers may have kept.
 */
export function useOrderCart(cart_id: CartId | undefined, opened: Units[]) {
  /** What the member sees of each item in doubt: how many units, or none. */
  const doubts = useRef(new Map(opened));

  /** Setting or removing an item a second time harms nothing. */
  async function change(sku: string, qty: number): Promise<ApiResponse> {
    const send = () =>
      qty > 0 ? updateGuestCart({ cart_id, sku, qty }) : removeDrugFromCart({ cart_id, sku });
    const first = await send();
    const reply = hasAnswered(first) ? first : await send();
    // The first has removed it, or it was never there.
    const isGone = qty === 0 && (reply !== first || doubts.current.has(sku));
    return isGone && isRefusal(reply.code) ? { code: 200 } : reply;
  }

  async function add(sku: string, qty: number): Promise<ApiResponse> {
    // To what the cart holds already it would be added.
    const removed = doubts.current.has(sku) ? await change(sku, 0) : undefined;
    if (removed && !hasAnswered(removed)) return removed;
    const reply = await addDrugToCart({ cart_id, sku, qty });
    return 'earlier' in reply ? change(sku, qty) : reply;
  }

  return {
    /** Says whether the cart has taken the change. If not, the member is told why, and sees what was there `before`. */
    async set(sku: string, qty: number, before: number): Promise<boolean> {
      const reply = await (before === 0 ? add(sku, qty) : change(sku, qty));
      if (hasAnswered(reply)) doubts.current.delete(sku);
      else doubts.current.set(sku, before);
      if (reply.code !== 200) showAllResponseMessage(reply);
      return reply.code === 200;
    },

    /** Has the cart hold what the member sees, and says whether it does. */
    async settle(): Promise<boolean> {
      for (const [sku, qty] of doubts.current) {
        const changed = await change(sku, qty);
        const reply = qty > 0 && isRefusal(changed.code) ? await add(sku, qty) : changed;
        if (!hasAnswered(reply)) {
          showAllResponseMessage(reply);
          return false;
        }
        doubts.current.delete(sku);
      }
      return true;
    },
  };
}
