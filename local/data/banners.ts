/**
 * Keeps a fixed list of banners and answers which of them belong to a zone, already in the shape
 * of a reply. One banner may sit in several zones. Its position in the list decides both its id
 * and its rank in the answer.
 */
type Banner = { zones: string[]; picture: string; link: string; hideForSubscribers?: boolean };

/**
 * Ids are counted from the position, so an entry inserted in the middle changes the ids of those
 * after it.
 */
const banners: Banner[] = [
  {
    zones: ['homepage_overview', 'homepage_overview_non_subscribed'],
    picture: 'talk-to-a-doctor',
    link: 'https://www.example.com/consultation/new',
    hideForSubscribers: true,
  },
  {
    zones: [
      'homepage_overview',
      'homepage_overview_non_subscribed',
      'calculators_list_banner',
      'App_sponsored_waiting_room_age_50',
    ],
    picture: 'family-record',
    link: 'https://www.example.com/مقالات-طبية/4003',
  },
  {
    zones: [
      'homepage_overview',
      'homepage_overview_non_subscribed',
      'terms_list_banner',
      'article_details_banner',
      'App_sponsored_waiting_room_diabetic',
    ],
    picture: 'diabetes-week',
    link: 'https://www.example.com/مقالات-طبية/4001',
  },
  {
    zones: ['pregnancy_details_top_banner', 'pregnancy_breastfeeding'],
    picture: 'pregnancy-weeks',
    link: 'https://www.example.com/مقالات-طبية/4004',
  },
];

/** The banners of an ad zone. In a zone without any, the app turns to its ad network. */
export function bannersOf(zone: string) {
  // Zones whose name begins with homepage get the plain picture, the others the one ending in
  // -box. A banner listed in both sorts of zone therefore needs both drawings, in Arabic and in
  // English.
  const shape = zone.startsWith('homepage') ? '' : '-box';
  // Numbering comes before filtering, which keeps a banner's id the same in every zone:
  // terms_list_banner returns diabetes-week alone, still as 702. An unknown zone gives an empty
  // array.
  return banners
    .map((banner, place) => ({ ...banner, ads_banner_id: 700 + place }))
    .filter((banner) => banner.zones.includes(zone))
    .map(({ ads_banner_id, picture, link, hideForSubscribers }) => ({
      ads_banner_id,
      imageUrl: `/cdn/banners/${picture}${shape}-ar.svg`,
      mobileImageUrl: `/cdn/banners/${picture}${shape}-ar.svg`,
      mobileImageEnUrl: `/cdn/banners/${picture}${shape}-en.svg`,
      link,
      caption: '',
      hide_for_subscribers: hideForSubscribers ? 1 : 0,
    }));
}
