import { cities } from '../data/directory';

const areas: Record<string, string> = {
  Amman: 'خلدا، عبدون، الصويفية، الجبيهة، تلاع العلي، جبل عمان، الشميساني، طبربور، مرج الحمام، ماركا',
  Irbid: 'الحي الشرقي، الحي الجنوبي، الحصن، إيدون',
  Zarqa: 'الزرقاء الجديدة، الوسط التجاري، جبل طارق',
  Karak: 'المرج، الثنية، مؤتة',
  Madaba: 'وسط المدينة، حنينا',
  Riyadh: 'العليا، الملز، النخيل، الياسمين، الروضة، السليمانية',
  Jeddah: 'الروضة، الحمراء، السلامة، الصفا',
  Cairo: 'المعادي، مدينة نصر، مصر الجديدة، الزمالك',
};

const WITH_PHARMACY = ['Amman', 'Irbid', 'Zarqa', 'Riyadh', 'Jeddah', 'Cairo'];
/** In degrees: about 45 km. */
const REACH = 0.4;

export const areasOf = (city: string): string[] => areas[city]?.split('، ') ?? [];

/** A country's cities with their areas. Some have none. */
export const deliveryCities = (countryId: number) =>
  cities
    .filter(({ country }) => country.id === countryId)
    .map(({ id, names: [name_ar, name_en] }) => ({
      id,
      name_ar,
      name_en,
      areas: areasOf(name_en).map((name, place) => ({ qvo_area_id: id * 100 + place, name_ar: name })),
    }));

/** An address that was saved without a map lies at 0, 0: it gets the benefit of the doubt. */
export const isInRange = (latitude: number, longitude: number): boolean =>
  (latitude === 0 && longitude === 0) ||
  cities.some(
    ({ names, at }) =>
      WITH_PHARMACY.includes(names[1]) && Math.hypot(at[0] - latitude, at[1] - longitude) < REACH,
  );
