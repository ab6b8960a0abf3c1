/*
 * Turns a recommendation's drug tags into brands with ids, skus and prices, and then into the
 * shorter list from which a cart is filled. Both lists come from the same mapping, so a sku shown
 * with a prescription is the one that can be ordered.
 */
import type { Recommendation } from '../data/recommendations';
import { text } from '../reply';
import { skuOf } from './laboratory';

/** Sold without a prescription. */
const FREE = /Paracetamol|Vitamin|Ferrous/;

/** Each prescribed drug with three brands: the doctor's, a cheaper one, and one that the store does not sell. */
export const prescribedDrugs = ({ fda_drugs }: Recommendation) =>
  (fda_drugs?.tags ?? [])
    .filter(({ fdaDrug }) => fdaDrug?.generic_name)
    .map(({ fdaDrug: { generic_name, trade_name }, ...dose }, place) => {
      // Only the first word is kept: "Ferrous sulfate" gives "Ferrous Shifa".
      const [substance = ''] = generic_name.split(' ');
      // `place` counts after the filter: the first drug costs 18 and 12, the third 26 and 18. The
      // last brand has no price, which is what makes `drugsOnSale` drop it.
      const brands: [name: string, price?: number][] = [
        [trade_name, 18 + place * 4],
        [`${substance} Shifa`, 12 + place * 3],
        [`${substance} Nova`],
      ];
      return {
        ...dose,
        id: place + 1,
        fda_drug_id: 900 + place,
        imageUrl: '/cdn/topics/medicines.svg',
        fdaDrug: {
          trade_name,
          package_type: 'Box',
          package_size: 1,
          dosage_form: 'Pack',
          translatedDosageForm: text('عبوة', 'Pack'),
          alternatives: brands.map(([name, local_price], rank) => ({
            id: (place + 1) * 10 + rank,
            registration_number: skuOf(`${name} ${place}`),
            trade_name: name,
            legal_status: FREE.test(generic_name) ? 'OTC' : 'Prescription',
            local_price,
          })),
        },
      };
    });

/** The same drugs as the store sees them. */
export const drugsOnSale = (recommendation: Recommendation) =>
  prescribedDrugs(recommendation).map(({ fdaDrug }) => ({
    alternative: fdaDrug.alternatives.flatMap(({ registration_number: sku, trade_name, local_price }) =>
      local_price ? [{ sku, trade_name, local_price }] : [],
    ),
  }));
