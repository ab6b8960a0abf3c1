import { localName } from '#/core/text/localName';
import { isRTL } from '#/platform/language';

type Named = {
  drugCommercial?: { name_ar?: string | null; name_en?: string | null } | null;
  name?: string | null;
};

/** In the app's language, as the health record has it. What somebody typed stays as it is. */
export const medicineName = ({ drugCommercial: brand, name }: Named): string =>
  (isRTL() ? brand?.name_ar : brand?.name_en) || name || localName(brand);
