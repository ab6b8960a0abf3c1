import { useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { addDrugToCart, removeDrugFromCart, updateGuestCart } from '#/core/endpoints';
import type { CartId } from '#/core/records/orders';
import { device } from '#/platform/device';
import { type Brand, chosenBrand, type PrescribedDrug } from './drugs';
import { isAccepted } from './isAccepted';

const PAGE = 'Medication Order Page Presented';

export type Drugs = ReturnType<typeof useDrugs>;

/** The member's brands and quantities, kept in step with the cart. A drug takes one change at a time. */
export function useDrugs(loaded: PrescribedDrug[], cart_id?: CartId, consultation_id?: number) {
  const [drugs, setDrugs] = useState(loaded);
  const allDrugs = drugs.filter(({ isRemoved }) => !isRemoved);

  const change = ({ fda_drug_id }: PrescribedDrug, fields: Partial<PrescribedDrug>) =>
    setDrugs((last) =>
      last.map((drug) => (drug.fda_drug_id === fda_drug_id ? { ...drug, ...fields } : drug)),
    );
  const line = (brand: Brand) => ({ cart_id, sku: brand.registration_number });

  async function addDrug(brand: Brand, drug: PrescribedDrug) {
    if (drug.loading) return;
    trackEvent('Medication Selected', {
      page: PAGE,
      Number_of_medications: allDrugs.length,
      'Medication Name': brand.trade_name,
      consultation_id,
    });
    change(drug, { loading: true });
    const before = chosenBrand(drug);
    if (before && !(await isAccepted(removeDrugFromCart(line(before)))))
      return change(drug, { loading: false });

    const isAdded = await isAccepted(addDrugToCart({ ...line(brand), qty: brand.quantity }));
    change(drug, { loading: false, selectedCommercialID: isAdded ? brand.id : undefined });
    if (before) {
      trackEvent('Select alternative medication', { page: PAGE, consultation_id, platform: device.os });
    } else {
      trackEvent('Medication added', {
        'Name of re-selected medication': brand.registration_number,
        'consultation id': consultation_id,
        platform: device.os,
      });
    }
  }

  async function changeQuantity(brand: Brand, step: 'plus' | 'min', drug: PrescribedDrug) {
    if (drug.loading) return;
    trackEvent('Medication Quantity Changed', {
      page: PAGE,
      Action: step === 'plus' ? 'increase' : 'decrease',
      'Medication Name': brand.trade_name,
      consultation_id,
    });
    const quantity = Math.max(1, brand.quantity + (step === 'plus' ? 1 : -1));
    const brands = drug.brands.map((one) => (one.id === brand.id ? { ...one, quantity } : one));
    const isInCart = brand.id === drug.selectedCommercialID;
    change(drug, { brands, loading: isInCart });
    if (!isInCart) return;
    const isChanged = await isAccepted(updateGuestCart({ ...line(brand), qty: quantity }));
    change(drug, { loading: false, brands: isChanged ? brands : drug.brands });
  }

  async function removeDrug(drug: PrescribedDrug) {
    trackEvent('Medication Removed', {
      page: 'Recommendation',
      'Medication Name': drug.fdaDrug?.trade_name,
      'consultation id': consultation_id,
    });
    const brand = chosenBrand(drug);
    change(drug, { isRemoved: true, loading: Boolean(brand) });
    if (brand) change(drug, { isRemoved: await isAccepted(removeDrugFromCart(line(brand))), loading: false });
  }

  return { allDrugs, isBusy: drugs.some(({ loading }) => loading), addDrug, changeQuantity, removeDrug };
}
