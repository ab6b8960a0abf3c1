import { useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { device } from '#/platform/device';
import { type Brand, chosenBrand, type PrescribedDrug } from './drugs';
import type { OrderCart } from './orderCart';

const PAGE = 'Medication Order Page Presented';

export type Drugs = ReturnType<typeof useDrugs>;

/** The member's brands and quantities, kept in step with the cart. A drug takes one change at a time. */
export function useDrugs(loaded: PrescribedDrug[], cart: OrderCart, consultation_id?: number) {
  const [drugs, setDrugs] = useState(loaded);
  const allDrugs = drugs.filter(({ isRemoved }) => !isRemoved);

  const change = ({ fda_drug_id }: PrescribedDrug, fields: Partial<PrescribedDrug>) =>
    setDrugs((last) =>
      last.map((drug) => (drug.fda_drug_id === fda_drug_id ? { ...drug, ...fields } : drug)),
    );
  const remove = ({ registration_number, quantity }: Brand) => cart.set(registration_number, 0, quantity);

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
    if (before && !(await remove(before))) return change(drug, { loading: false });

    const isAdded = await cart.set(brand.registration_number, brand.quantity, 0);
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
    const isChanged = await cart.set(brand.registration_number, quantity, brand.quantity);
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
    if (brand) change(drug, { isRemoved: await remove(brand), loading: false });
  }

  /** With the brand that had been chosen. */
  function restoreDrug(drug: PrescribedDrug) {
    const brand = chosenBrand(drug);
    const restored = { ...drug, isRemoved: false, selectedCommercialID: undefined };
    change(drug, restored);
    if (brand) addDrug(brand, restored);
  }

  return {
    allDrugs,
    removedDrugs: drugs.filter(({ isRemoved, loading }) => isRemoved && !loading),
    isBusy: drugs.some(({ loading }) => loading),
    addDrug,
    changeQuantity,
    removeDrug,
    restoreDrug,
  };
}
