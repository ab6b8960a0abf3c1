/*
 * Supplies the settings, countries, family relations and legal texts that the app asks for. The
 * settings come from a function that builds a new object on each call, so a change made to one
 * result stays out of the next. The other tables are constants shared by all importers, and a
 * change to them would last as long as the module.
 */
import { text } from '../reply';

/**
 * Keyed by the country ids that consultations and directory places also carry, such as 14 for
 * Jordan. JavaScript walks through whole-number keys in ascending order, so listing this object
 * gives 14, 34, 45, 214 and not the order written here. An id that isn't listed gives undefined.
 */
export const countries: Record<number, { name: ReturnType<typeof text>; iso2: string }> = {
  14: { name: text('الأردن', 'Jordan'), iso2: 'JO' },
  45: { name: text('السعودية', 'Saudi Arabia'), iso2: 'SA' },
  34: { name: text('العراق', 'Iraq'), iso2: 'IQ' },
  214: { name: text('مصر', 'Egypt'), iso2: 'EG' },
};

/** How members stand to the persons of their health record. Type 5 is the member and is not offered. */
export const relationTypes = [
  { phr_relation_type_id: 6, name: text('ابن / ابنة', 'Child') },
  { phr_relation_type_id: 4, name: text('الزوج', 'Husband') },
  { phr_relation_type_id: 3, name: text('الزوجة', 'Wife') },
  { phr_relation_type_id: 1, name: text('الأب', 'Father') },
  { phr_relation_type_id: 2, name: text('الأم', 'Mother') },
  { phr_relation_type_id: 8, name: text('الأخ', 'Brother') },
  { phr_relation_type_id: 9, name: text('الأخت', 'Sister') },
  { phr_relation_type_id: 7, name: text('قريب آخر', 'Another relative') },
];

/** What the app reads when it starts, and what a country offers. A test may change any of it. */
export const sampleConfiguration = () => ({
  start: {
    countryMedium: { gsm: 1, chat: 1, free_questions: 1, video: 1 },
    questionImageCount: 3,
    force_user_update: false,
    force_user_update_link: '',
    force_pregnancy_update: false,
    force_pregnancy_update_link: '',
    whatsappContactNumber: '962790000100',
    contactNumber: '962790000100',
    supportedCountryCodes: ['JO', 'AE', 'EG', 'SA', 'IQ', 'PS', 'QA', 'KW', 'BH', 'OM'],
    userCountryCode: '',
    pregnancyCouponCode: '',
    pregnancyPackageName: '',
    user_app_chat_agent: '',
    pregnancy_app_chat_agent: '',
  },
  country: { is_whatsapp_enabled: true, call_otp_enabled: true },
});

/**
 * The shape of one legal text, with title and description each held in both languages.
 */
type Legal = {
  /**
   * Tells the texts apart, 54 and 61 at present, and must stay unique.
   */
  about_us_sub_category_id: number;
  title: ReturnType<typeof text>;
  /**
   * HTML and not plain text, so a literal angle bracket or ampersand has to be escaped.
   */
  description: ReturnType<typeof text>;
};

/**
 * Both languages of a text have the same headings and paragraphs in the same order; an edit to one
 * needs its counterpart in the other. Each description opens with its own title as a heading, so a
 * change of title has to be made in two places per language.
 */
export const legalTexts: Legal[] = [
  {
    about_us_sub_category_id: 54,
    title: text('الشروط والأحكام', 'Terms and conditions'),
    description: text(
      '<h2>الشروط والأحكام</h2><p>هذه الخدمة لا تغني عن الطوارئ. عند الخطر يجب الاتصال بالإسعاف.</p><h3>بياناتك</h3><ul><li>ملفك الصحي لك وحدك وللأطباء الذين وقع عليهم اختيارك.</li><li>يمكنك حذف حسابك في أي وقت.</li></ul><h3>الاشتراك</h3><p>يتجدد تلقائيًا حتى إلغائه.</p>',
      '<h2>Terms and conditions</h2><p>This service does not replace emergency care. If you are in danger, call an ambulance.</p><h3>Your data</h3><ul><li>Your health record belongs to you and to the doctors you choose.</li><li>You can delete your account at any time.</li></ul><h3>Subscription</h3><p>It renews until you cancel it.</p>',
    ),
  },
  {
    about_us_sub_category_id: 61,
    title: text('الموافقة على الاستشارة', 'Consent to a consultation'),
    description: text(
      '<h2>الموافقة على الاستشارة</h2><p>أوافق على أن يطلع الطبيب على ملفي الصحي للرد على سؤالي.</p>',
      '<h2>Consent to a consultation</h2><p>I agree that the doctor may see my health record to answer my question.</p>',
    ),
  },
];
