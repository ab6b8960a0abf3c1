import { addAllDrugsToCart, consultationInfo, getDrugLabsAndSellerData } from '#/core/endpoints';
import type { CartId, PrescribedLab, PrescriptionProducts } from '#/core/records/orders';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { type PrescribedDrug, withPrices } from './drugs';

export type Prescription = { sellerAndLabsData: PrescriptionProducts; allDrugs: PrescribedDrug[] };

/** What a consultation prescribes, with what the store and the laboratory ask for it. */
export async function readPrescription(
  consultation_id: number | undefined,
  offersDrugs: boolean,
): Promise<ApiResponse<Prescription>> {
  const products = await getDrugLabsAndSellerData({ consultation_id });
  const sellerAndLabsData = products.data;
  if (products.code !== 200 || !sellerAndLabsData) return asFailure(products);
  if (!offersDrugs) return { code: 200, data: { sellerAndLabsData, allDrugs: [] } };

  const consultation = await consultationInfo({
    id: consultation_id,
    expand: 'consultationFdaDrugs.fdaDrug.alternatives.imageUrl',
  });
  if (consultation.code !== 200) return asFailure(consultation);
  const allDrugs = withPrices(consultation.data?.consultationFdaDrugs ?? [], sellerAndLabsData);
  return { code: 200, data: { sellerAndLabsData, allDrugs } };
}

/** The same as long as the member can choose among the same things at the same prices. */
export function markOf({ sellerAndLabsData, allDrugs }: Prescription): string {
  const labs = sellerAndLabsData.consultationLabCodes ?? [];
  return JSON.stringify([
    labs.map(({ sku, local_price, disabled }) => [sku, local_price, disabled]),
    allDrugs.map(({ brands }) => brands.map(({ id, price }) => [id, price])),
  ]);
}

export const isOffered = ({ disabled }: PrescribedLab): boolean => !disabled;

/** Opens a cart with every test that can be ordered. Without any there is only the one from before. */
export async function openCart(
  { consultationLabCodes = [] }: PrescriptionProducts,
  consultation_id?: number,
  cart_id?: CartId,
): Promise<ApiResponse<{ cart_id?: CartId }>> {
  const items = consultationLabCodes.filter(isOffered).map(({ sku }) => ({ status: 1, sku, qty: 1 }));
  return items.length > 0 ? addAllDrugsToCart({ consultation_id, items }) : { code: 200, data: { cart_id } };
}
