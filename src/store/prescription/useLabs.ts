import { useState } from 'react';

import { addDrugToCart, removeDrugFromCart } from '#/core/endpoints';
import type { CartId, PrescribedLab } from '#/core/records/orders';
import { isAccepted } from './isAccepted';

type Lab = PrescribedLab & { loading?: boolean };

/** The member's ticks, kept in step with the cart. A test takes one change at a time, since two could overtake. */
export function useLabs(loaded: PrescribedLab[], cart_id?: CartId) {
  const [labs, setLabs] = useState<Lab[]>(loaded);

  async function addLabsToCart({ sku, loading, disabled, checked: wasChecked }: Lab) {
    if (loading || disabled) return;
    const change = (fields: Partial<Lab>) =>
      setLabs((last) => last.map((lab) => (lab.sku === sku ? { ...lab, ...fields } : lab)));

    change({ checked: !wasChecked, loading: true });
    const isChanged = await isAccepted(
      wasChecked ? removeDrugFromCart({ cart_id, sku }) : addDrugToCart({ cart_id, sku, qty: 1 }),
    );
    change({ checked: isChanged ? !wasChecked : wasChecked, loading: false });
  }

  return { labs, isBusy: labs.some(({ loading }) => loading), addLabsToCart };
}
