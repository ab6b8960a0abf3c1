import { listed } from '#/core/text/listed';
import { localName } from '#/core/text/localName';
import { isRTL } from '#/platform/language';

type Named = {
  drugCommercial?: { name_ar?: string | null; name_en?: string | null } | null;
  name?: string | null;
};

/** In the app's language, as the health record has it. What somebody typed stays as it is. */
export const medicineName = ({ drugCommercial: brand, name }: Named): string =>
  (isRTL() ? brand?.name_ar : brand?.name_en) || name || localName(brand);

/** Of several, each that there is, so that nobody takes the first for all. */
export const medicineNames = (medicines: Named[]): string =>
  listed([...new Set(medicines.map(medicineName))]);
