import { addAllDrugsToCart, consultationInfo, getDrugLabsAndSellerData } from '#/core/endpoints';
import type { CartId, PrescriptionProducts } from '#/core/records/orders';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { type PrescribedDrug, withPrices } from './drugs';

export type Prescription = {
  sellerAndLabsData: PrescriptionProducts;
  allDrugs: PrescribedDrug[];
  cartId?: CartId;
  /** The tests could not be put into a cart. */
  failedCartProcess?: boolean;
};

/** Reads what a consultation prescribes, and opens a cart with every test that can be ordered. */
export async function loadPrescription(
  consultation_id?: number,
  cartId?: CartId,
): Promise<ApiResponse<Prescription>> {
  const products = await getDrugLabsAndSellerData({ consultation_id });
  const sellerAndLabsData = products.data;
  if (products.code !== 200 || !sellerAndLabsData) return asFailure(products);

  const consultation = await consultationInfo({
    id: consultation_id,
    expand: 'consultationFdaDrugs.fdaDrug.alternatives.imageUrl',
  });
  // The tests can be ordered without the drugs.
  if (consultation.code !== 200) showAllResponseMessage(consultation);
  const allDrugs = withPrices(consultation.data?.consultationFdaDrugs ?? [], sellerAndLabsData);

  const items = (sellerAndLabsData.consultationLabCodes ?? [])
    .filter(({ disabled }) => !disabled)
    .map(({ sku }) => ({ status: 1, sku, qty: 1 }));
  if (items.length === 0) return { code: 200, data: { sellerAndLabsData, allDrugs, cartId } };

  const cart = await addAllDrugsToCart({ consultation_id, items });
  return {
    code: 200,
    data: { sellerAndLabsData, allDrugs, cartId: cart.data?.cart_id, failedCartProcess: cart.code !== 200 },
  };
}
