import type { ConsultationFdaDrug, DrugAlternative, PrescriptionProducts } from '#/core/records/orders';

export type Brand = DrugAlternative & { availableInMagento: boolean; price: number; quantity: number };

/** A prescribed drug with what the member has made of it. */
export type PrescribedDrug = ConsultationFdaDrug & {
  brands: Brand[];
  selectedCommercialID?: number;
  /** A request about it is on its way. */
  loading?: boolean;
  /** Kept in its place, so that it can come back when the cart does not let it go. */
  isRemoved?: boolean;
};

/** One entry a drug, the later one where it was prescribed twice, with the store's price on each brand it sells. */
export function withPrices(drugs: ConsultationFdaDrug[], products: PrescriptionProducts): PrescribedDrug[] {
  const sold = (products.consultationFdaDrugs ?? []).flatMap(({ alternative }) => alternative ?? []);
  const priced = (brand: DrugAlternative): Brand => {
    const offer = sold.find(({ sku }) => sku === brand.registration_number);
    return {
      ...brand,
      availableInMagento: Boolean(offer),
      price: Number(offer?.local_price) || 0,
      quantity: 1,
    };
  };
  return [...new Map(drugs.map((drug) => [drug.fda_drug_id, drug])).values()].map((drug) => ({
    ...drug,
    brands: (drug.fdaDrug?.alternatives ?? []).map(priced),
  }));
}

export const chosenBrand = (drug: PrescribedDrug): Brand | undefined =>
  drug.brands.find(({ id }) => id === drug.selectedCommercialID);

/** Something is chosen, and no drug that the store could deliver is left without a brand. */
export function areBrandsChosen(drugs: PrescribedDrug[]): boolean {
  const isOpen = (drug: PrescribedDrug) =>
    !chosenBrand(drug) && drug.brands.some((one) => one.availableInMagento);
  return drugs.some(chosenBrand) && !drugs.some(isOpen);
}

/** A drug with a brand that the store lacks is not marked when the member leaves it out. */
export const dismissCheck = (drug: PrescribedDrug): boolean =>
  drug.brands.some((one) => !one.availableInMagento);
