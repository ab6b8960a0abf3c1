import { packageIds } from '#/platform/packageIds';

const env = (given: string | undefined, example: string): string => given || example;

const webSiteHost = env(process.env.EXPO_PUBLIC_WEB_HOST, 'www.example.com');
const webSiteDomain = env(process.env.EXPO_PUBLIC_WEB_DOMAIN, webSiteHost.replace(/^www\./, ''));

/**
 * Everything that one installation of the service has of its own: hosts, links, ids and contacts. The
 * examples reach nobody; a build names the real values. Expo fills in only settings that are written out as
 * `process.env.EXPO_PUBLIC_…`, so each stands in full.
 */
export const deployment = {
  // Servers. The main API and the store are named without the ".com" that the service client adds.
  apiHost: env(process.env.EXPO_PUBLIC_API_HOST, 'api.example'),
  stagingApiHost: env(process.env.EXPO_PUBLIC_STAGING_API_HOST, 'staging-api.example'),
  localApiHost: env(process.env.EXPO_PUBLIC_LOCAL_API_HOST, 'api.example'),
  communityHost: env(process.env.EXPO_PUBLIC_COMMUNITY_HOST, 'community.example.com'),
  stagingCommunityHost: env(process.env.EXPO_PUBLIC_STAGING_COMMUNITY_HOST, 'staging-community.example.com'),
  storeHost: env(process.env.EXPO_PUBLIC_STORE_HOST, 'store.example'),
  stagingStoreHost: env(process.env.EXPO_PUBLIC_STAGING_STORE_HOST, 'staging-store.example'),
  /** Where the store's pictures lie, for staging too. */
  STORE_MEDIA_BASE: env(process.env.EXPO_PUBLIC_STORE_MEDIA_BASE, 'https://store.example.com'),
  searchHost: env(process.env.EXPO_PUBLIC_SEARCH_HOST, 'search.example.com'),
  stagingSearchHost: env(process.env.EXPO_PUBLIC_STAGING_SEARCH_HOST, 'staging-search.example.com'),
  liveChatServer: env(process.env.EXPO_PUBLIC_LIVE_CHAT_SERVER, 'https://chat.example.com'),
  stagingLiveChatServer: env(
    process.env.EXPO_PUBLIC_STAGING_LIVE_CHAT_SERVER,
    'https://staging-chat.example.com',
  ),
  hostedChatAppId: env(process.env.EXPO_PUBLIC_HOSTED_CHAT_APP_ID, 'example-chat'),
  stagingHostedChatAppId: env(process.env.EXPO_PUBLIC_STAGING_HOSTED_CHAT_APP_ID, 'example-staging-chat'),
  currencyConversionHost: env(process.env.EXPO_PUBLIC_CURRENCY_CONVERSION_HOST, 'currency.example.com'),
  newsletterHost: env(process.env.EXPO_PUBLIC_NEWSLETTER_HOST, 'newsletter.example.com'),
  pictureServer: env(process.env.EXPO_PUBLIC_PICTURE_SERVER, 'https://cdn.example.com'),
  videoStillsHost: env(process.env.EXPO_PUBLIC_VIDEO_STILLS_HOST, 'video-stills.example.com'),

  // Web pages and links
  webSiteHost,
  webSiteDomain,
  /** What the site's name has in common with that of its staging copy. */
  webSiteWord: env(process.env.EXPO_PUBLIC_WEB_WORD, webSiteDomain.replace(/\..*/, '')),
  stagingWebSiteHost: env(process.env.EXPO_PUBLIC_STAGING_WEB_HOST, 'staging.example.com'),
  /**
   * The page that checks whether a person asks for a code. It gets `sitekey`, `size` and `hl` in its query, and posts
   * {"token": "…"} to the app once the check has passed, {"token": null} when it was closed or can't run.
   */
  challengePage: env(process.env.EXPO_PUBLIC_CHALLENGE_PAGE, 'https://www.example.com/challenge'),
  /** With a video's id behind it, the page that plays a video of the online service. */
  videoEmbedAddress: env(process.env.EXPO_PUBLIC_VIDEO_EMBED_ADDRESS, 'https://video.example.com/embed/'),
  /**
   * Whose payment pages get the member's access token: these domains and all below them, separated by commas when a
   * build names them.
   */
  paymentPageDomains: env(process.env.EXPO_PUBLIC_PAYMENT_PAGE_DOMAINS, webSiteDomain).split(','),
  /** The store's own site, for its payment page outside production. */
  stagingStoreSite: env(process.env.EXPO_PUBLIC_STAGING_STORE_SITE, 'https://staging-store.example.com'),
  shortLinkHost: env(process.env.EXPO_PUBLIC_SHORT_LINK_HOST, 'go.example.com'),
  shareLink: env(process.env.EXPO_PUBLIC_SHARE_LINK, 'https://go.example.com/app'),
  pregnancyShareLink: env(process.env.EXPO_PUBLIC_PREGNANCY_SHARE_LINK, 'https://go.example.com/pregnancy'),
  downloadAppUrl: env(process.env.EXPO_PUBLIC_DOWNLOAD_APP_URL, 'https://go.example.com/download'),
  /** The word of the pregnancy edition's page in the web site's addresses, as a browser writes it. */
  pregnancyPagePath: encodeURIComponent(env(process.env.EXPO_PUBLIC_PREGNANCY_PAGE_PATH, 'تطبيق-الحمل')),
  /** Set to an empty text, the app offers no home visit for lab tests. */
  labOfferLink: process.env.EXPO_PUBLIC_LAB_OFFER_LINK ?? 'https://go.example.com/lab-visit',
  mentalHealthChatLink: env(
    process.env.EXPO_PUBLIC_MENTAL_HEALTH_CHAT_LINK,
    'https://support.example.com/chat/example-account/example-page',
  ),
  /** The seven sites of the sponsored hospitals in their order, separated by commas when a build names them. */
  sponsoredHospitalLinks: env(
    process.env.EXPO_PUBLIC_SPONSORED_HOSPITAL_LINKS,
    [1, 2, 3, 4, 5, 6, 7].map((place) => `https://hospital-${place}.example.com`).join(','),
  ).split(','),
  mapsAddress: env(process.env.EXPO_PUBLIC_MAPS_ADDRESS, 'https://www.google.com'),
  staticMapsAddress: env(process.env.EXPO_PUBLIC_STATIC_MAPS_ADDRESS, 'https://maps.googleapis.com'),
  facebookAddress: env(process.env.EXPO_PUBLIC_FACEBOOK_ADDRESS, 'https://www.facebook.com'),
  twitterAddress: env(process.env.EXPO_PUBLIC_TWITTER_ADDRESS, 'https://twitter.com'),

  // Stores
  packageId: packageIds.main,
  pregnancyPackageId: packageIds.pregnancy,
  appStoreId: env(process.env.EXPO_PUBLIC_APP_STORE_ID, '1000000001'),
  pregnancyAppStoreId: env(process.env.EXPO_PUBLIC_PREGNANCY_APP_STORE_ID, '1000000002'),
  /** These two open the stores' own apps, the next two their web pages. */
  appStoreLink: env(process.env.EXPO_PUBLIC_APP_STORE_LINK, 'itms-apps://apps.apple.com/app/id'),
  playStoreLink: env(process.env.EXPO_PUBLIC_PLAY_STORE_LINK, 'market://details?id='),
  appStorePage: env(process.env.EXPO_PUBLIC_APP_STORE_PAGE, 'https://apps.apple.com/app/id'),
  playStorePage: env(
    process.env.EXPO_PUBLIC_PLAY_STORE_PAGE,
    'https://play.google.com/store/apps/details?id=',
  ),

  // Ids
  facebookAppId: env(process.env.EXPO_PUBLIC_FACEBOOK_APP_ID, '100000000000001'),
  pregnancyFacebookAppId: env(process.env.EXPO_PUBLIC_PREGNANCY_FACEBOOK_APP_ID, '100000000000002'),
  /** One client of Google's sign-in for the service, and one for each edition on iPhones. */
  googleWebClientId: env(
    process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID,
    '100000000003-example.apps.googleusercontent.com',
  ),
  googleIosClientId: env(
    process.env.EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID,
    '100000000001-example.apps.googleusercontent.com',
  ),
  pregnancyGoogleIosClientId: env(
    process.env.EXPO_PUBLIC_PREGNANCY_GOOGLE_IOS_CLIENT_ID,
    '100000000002-example.apps.googleusercontent.com',
  ),
  adjustSubscription: env(process.env.EXPO_PUBLIC_ADJUST_SUBSCRIPTION, 'example-subscription'),
  adjustUnsubscribe: env(process.env.EXPO_PUBLIC_ADJUST_UNSUBSCRIBE, 'example-unsubscribe'),
  pregnancyAdjustSubscription: env(
    process.env.EXPO_PUBLIC_PREGNANCY_ADJUST_SUBSCRIPTION,
    'example-pregnancy-subscription',
  ),
  pregnancyAdjustUnsubscribe: env(
    process.env.EXPO_PUBLIC_PREGNANCY_ADJUST_UNSUBSCRIBE,
    'example-pregnancy-unsubscribe',
  ),
  communityGroupId: env(process.env.EXPO_PUBLIC_COMMUNITY_GROUP_ID, '00000000-0000-4000-8000-000000000001'),
  stagingCommunityGroupId: env(
    process.env.EXPO_PUBLIC_STAGING_COMMUNITY_GROUP_ID,
    '00000000-0000-4000-8000-000000000002',
  ),
  newsletterList: env(process.env.EXPO_PUBLIC_NEWSLETTER_LIST, 'example-list'),
  pregnancyNewsletterList: env(process.env.EXPO_PUBLIC_PREGNANCY_NEWSLETTER_LIST, 'example-pregnancy-list'),
  verifiedMemberId: Number(env(process.env.EXPO_PUBLIC_VERIFIED_MEMBER_ID, '1')),
  userAppType: env(process.env.EXPO_PUBLIC_USER_APP_TYPE, 'QV'),
  adUnit: env(process.env.EXPO_PUBLIC_AD_UNIT, '/0/example-main'),
  pregnancyAdUnit: env(process.env.EXPO_PUBLIC_PREGNANCY_AD_UNIT, '/0/example-pregnancy'),
  videoIdArabic: env(process.env.EXPO_PUBLIC_VIDEO_ID_ARABIC, 'example-ar1'),
  videoIdEnglish: env(process.env.EXPO_PUBLIC_VIDEO_ID_ENGLISH, 'example-en1'),
  pregnancyVideoId: env(process.env.EXPO_PUBLIC_PREGNANCY_VIDEO_ID, 'example-pr1'),
  /** The video of the help centre, by language. */
  guideVideoIds: {
    ar: env(process.env.EXPO_PUBLIC_GUIDE_VIDEO_ID_ARABIC, 'example-ga1'),
    en: env(process.env.EXPO_PUBLIC_GUIDE_VIDEO_ID_ENGLISH, 'example-ge1'),
  },
  pregnancyGuideVideoIds: {
    ar: env(process.env.EXPO_PUBLIC_PREGNANCY_GUIDE_VIDEO_ID_ARABIC, 'example-ga2'),
    en: env(process.env.EXPO_PUBLIC_PREGNANCY_GUIDE_VIDEO_ID_ENGLISH, 'example-ge2'),
  },

  // The offer of an invitation without a name
  promotionCode: env(process.env.EXPO_PUBLIC_PROMOTION_CODE, 'EXAMPLE25'),
  promotionDiscount: env(process.env.EXPO_PUBLIC_PROMOTION_DISCOUNT, '25%'),

  // Contacts
  supportEmail: env(process.env.EXPO_PUBLIC_SUPPORT_EMAIL, 'support@example.com'),
  /** The store wants an e-mail address with every order, and writes to none. */
  orderEmail: env(process.env.EXPO_PUBLIC_ORDER_EMAIL, 'orders@example.com'),
  emergencyNumber: env(process.env.EXPO_PUBLIC_EMERGENCY_NUMBER, '911'),
  payeeAlias: env(process.env.EXPO_PUBLIC_PAYEE_ALIAS, 'EXAMPLE'),
  whatsAppHost: env(process.env.EXPO_PUBLIC_WHATSAPP_HOST, 'api.whatsapp.com'),
  mentalHealthWhatsApp: env(process.env.EXPO_PUBLIC_MENTAL_HEALTH_WHATSAPP, '15550100'),
};
