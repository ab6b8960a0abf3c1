import { useState } from 'react';

import type { PrescribedLab } from '#/core/records/orders';
import type { OrderCart } from './orderCart';

type Lab = PrescribedLab & { loading?: boolean };

/** The member's ticks, kept in step with the cart. A test takes one change at a time, since two could overtake. */
export function useLabs(loaded: PrescribedLab[], cart: OrderCart) {
  const [labs, setLabs] = useState<Lab[]>(loaded);

  async function addLabsToCart({ sku, loading, disabled, checked: wasChecked }: Lab) {
    if (loading || disabled) return;
    const change = (fields: Partial<Lab>) =>
      setLabs((last) => last.map((lab) => (lab.sku === sku ? { ...lab, ...fields } : lab)));

    change({ checked: !wasChecked, loading: true });
    const isChanged = await (wasChecked ? cart.set(sku, 0, 1) : cart.set(sku, 1, 0));
    change({ checked: isChanged ? !wasChecked : wasChecked, loading: false });
  }

  return { labs, isBusy: labs.some(({ loading }) => loading), addLabsToCart };
}
