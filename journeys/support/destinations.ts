/*
 * Pairs each push message or link with what the app must then show: a route and a text on it, or
 * the address it is left for. A third element says what a guest gets where that differs from the
 * member. Small builders make the triggers, and the sights below are shared, so one record is
 * expected in the same way whether a message or a link leads to it. Triggers that need a running
 * call or chat are functions of the world, because the consultation and its number exist only once
 * they are called. Each table holds for one sample member in one edition.
 */
import type { World } from '../../local/world';
import type { TabRoute } from '../../src/core/navigation';
import type { RouteName } from '../../src/core/routes';
import { begunOne } from '../samples/doctor/calls';
import { runningChat } from '../samples/doctor/chat';

/** The route on top or the selected tab, and a text on it that only the right record gives. */
export type Sight = [route: RouteName | TabRoute, text: string];

/** A push message's data, or a link. */
type Trigger = Record<string, string> | string;

/**
 * Read by position. With two elements the guest is expected to get the member's outcome: an
 * article opens for both. A sight in third place is the guest's own, as for `appRating`, where the
 * member sees the rating and the guest only the menu. A pattern in second place stands for an
 * address outside the app, so no route is expected then.
 */
export type Destination = [
  trigger: Trigger | ((world: World) => Trigger),
  /** What a member sees, or the address to which the app is left. */
  outcome: Sight | RegExp,
  /** A guest gets the same, unless this says otherwise. */
  guest?: 'signsIn' | 'stays' | Sight,
];

/**
 * Both fields are strings even when the id is a number or left out: `kind('article', 4001)` gives
 * `redirect_id: '4001'`, and `kind('moreTab')` gives an empty one. Entries that need more fields
 * spread this object and add theirs after it.
 */
const kind = (redirect_to: string, id: number | string = '') => ({ redirect_to, redirect_id: String(id) });
/**
 * Takes a path without a leading slash and not yet escaped, since a percent sign would be escaped
 * again. `encodeURI` turns the Arabic letters into percent codes but keeps `/`, `?` and `=`, so
 * `subscribe?id=6` still carries its query.
 */
const site = (path: string) => encodeURI(`https://www.example.com/${path}`);
/**
 * The target goes in as it is, without escaping, so it has to be a plain name such as a route.
 */
const named = (target: string) => `qelvoraUser://?deepLinkTarget=${target}`;
/**
 * The channel is JSON within a string, because the data of a push message holds only strings. The
 * name alone decides the outcome: `3001` leads to the chat of that consultation, `CDM_8801` to the
 * programme's chat.
 */
const chatMessage = (name: string) => ({ sendbird: JSON.stringify({ channel: { name } }) });

/** A member has one running consultation at most. */
function freeSara(world: World) {
  // Goes through the consultations of the whole world, not only Sara's, and changes them in place.
  // Those with another status stay as they are.
  for (const one of world.consultations) if (one.status === 'in_progress') one.status = 'closed';
  return world.sample.sara;
}

/**
 * Begins a new call at each use, so the number in the message is that of the call just begun.
 * `freeSara` runs while the arguments are built, hence before `begunOne`; the other way round it
 * could close the new call. The links carry the same object as JSON, once in base64, which `btoa`
 * can encode because the text is plain ASCII.
 */
const call = (world: World) => ({
  redirect_to: 'voipCall',
  consultationId: String(begunOne({ world, member: freeSara(world) }, 'GSM').consultation_id),
});
/**
 * The same order as in `call`: old consultations are closed before the chat begins. The key is
 * `consultation_id` here but `consultationId` there, and the two must not be made alike, as each
 * belongs to its own kind of message.
 */
const liveChat = (world: World) => ({
  redirect_to: 'rocket_chat_msg',
  consultation_id: String(runningChat(world, freeSara(world), 'rocket').id),
});

/** Where the user is when a message or a link comes. */
export const START = 'QVHelperVC';
/**
 * The key must stay equal to the short link in `links`, and its target must stay the record that
 * `article` describes, number 4001.
 */
export const SHORT_LINK = { 'https://go.example.com/habits': site('مقالات-طبية/4001') };

/**
 * Has no anchors, so it may match anywhere in the address. In the main edition three messages end
 * there; two of them, `baby_size` and `pis_comment`, open a screen of the app in `forMothers`.
 */
const HAND_OFF = /pregnancy_Instal_Redirect_Campaign/;

/**
 * Articles, news and videos open on one route, so only the text proves that the right record came.
 * The list entries use the same text again through `article[1]`, with the route of the list.
 */
const article: Sight = ['QVArticleDetailsVC', 'خمس عادات تضبط السكر'];
const news: Sight = ['QVArticleDetailsVC', 'حملة فحص مجاني للسكري'];
const video: Sight = ['QVArticleDetailsVC', 'طريقة استخدام بخاخ الربو'];
const term: Sight = ['QVTermDetailsVC', 'نبذة عن السكري'];
/**
 * A drug and a brand share their route too: 501 must give this text and 7006 the next one.
 */
const drug: Sight = ['QVDrugDetailsVC', 'باراسيتامول'];
const brand: Sight = ['QVDrugDetailsVC', 'ثيروكال'];
const question: Sight = ['QVNewQuestionDetails', 'صداع بعد العمل على الحاسوب'];
const asking: Sight = ['QVAskFreeQuestion', 'عنوان السؤال'];
/**
 * Belongs to consultation 3001, as does `chat` below. The kind of message decides which of the two
 * screens opens.
 */
const recommendation: Sight = ['QVConsultationDetails', 'سكر والدي مرتفع'];
const chat: Sight = ['QVNewChat', 'كيف كانت قراءات السكر'];
const programmeChat: Sight = ['QVNewChat', 'أنا مديرة حالتك'];
/**
 * The route is the one the user is on already, so it would match before anything happened. Only
 * the text shows that the message or link had an effect.
 */
const mediums: Sight = [START, 'ما الطريقة الأنسب لك للتحدث مع الطبيب؟'];
/**
 * The text of plan 6, which `plan` and the subscribe addresses name by its id. `plans` is for
 * triggers that name no plan, and its text is merely the first word of this one.
 */
const offer: Sight = ['QVSubscriptionOverview', 'باقة الرعاية الكاملة'];
const plans: Sight = ['QVSubscriptionOverview', 'باقة'];
/**
 * What Sara sees of the call that `call` has begun. A guest comes to the same route, but with the
 * text of `noCall`.
 */
const ringing: Sight = ['QVVoIPPage', 'د. باسل قاسم'];
const noCall: Sight = ['QVVoIPPage', 'انتهت المكالمة'];
/**
 * Has the same text as `brand`, so here it is the route that tells the two apart.
 */
const reminders: Sight = ['QVPhrDrugs', 'ثيروكال'];
/**
 * `forMothers` takes only the text from here and expects it on `QVProfileVC`, so a change of the
 * text affects both editions.
 */
const menu: Sight = ['QVMenuTab', 'السجل الطبي'];
const bmi: Sight = ['QVBmiCalculator', 'ما الطول الحالي؟'];

/**
 * The route's name is also the trigger: `QVBookingList` is sent as `redirect_to` in a message and
 * as `deepLinkTarget` in a link, and is then expected on top. An entry added here therefore adds a
 * case to `messages` and one to `links`, both with a sign-in for guests.
 */
const namedScreens: Sight[] = [
  ['QVConsultationInbox', 'سكر والدي مرتفع'],
  ['QVPHRFamilyList', 'ليان حداد'],
  ['QVQuestionsInbox', 'هل الأفضل أن أمشي'],
  ['QVBookingList', 'د. باسل قاسم'],
  ['QVMedicalFilesVC', 'وظائف الكلى.pdf'],
  ['QVSubscriptionInfoVC', 'الاشتراك فعّال'],
];

/**
 * Opened by a message that bears the route's name. What is added here, and not in `namedScreens`,
 * gets no case among the links. Some texts occur twice, such as that of the two tools that ask for
 * the last period, so the route has to differ.
 */
const directScreens: Sight[] = [
  ...namedScreens,
  ['QVProfileVC', 'السجل الطبي'],
  bmi,
  ['QVCalorieIntake', 'السعرات الحرارية'],
  ['QVPregnancyDueDateTool', 'آخر دورة شهرية'],
  ['QVDiet', 'حمية السكري'],
  ['QVOvulationCalculator', 'آخر دورة شهرية'],
  ['QVWaterCalculator', 'الوزن الحالي'],
];

/** For Sara, in the main edition. */
export const messages: Destination[] = [
  [kind('PregnancyNotification'), HAND_OFF],
  [kind('pis_comment', 902), HAND_OFF],
  [kind('baby_size'), HAND_OFF],
  [kind('mental_health_test'), /^https:\/\/wa\.me\//],

  [kind('articlesList'), ['QVContentArticleVideo', article[1]]],
  [kind('newsList'), ['QVContentArticleVideo', news[1]]],
  [kind('videosList'), ['QVContentArticleVideo', video[1]]],
  [{ ...kind('category'), sub_category_id: '39' }, ['QVContentArticleVideo', article[1]]],
  [kind('drugsList'), ['QVTermsList', 'Atorvastatin']],
  [kind('diseasesList'), ['QVTermsList', 'ارتجاع المريء']],
  [kind('symptomsList'), ['QVTermsList', 'تورم القدمين']],
  [kind('article', 4001), article],
  [kind('news', 4101), news],
  [{ contentType: 'video', contentId: '4201' }, video],
  [kind('term', 20699), term],
  [kind('AllergyNotification', 20699), term],
  [kind('drug', 501), drug],
  [kind('drugCommercial', 7006), brand],
  [kind('web_view', site('about')), ['QVWebView', '']],

  [kind('questionsList', 20), ['QVQuestionsTab', 'في صحة الطفل']],
  [kind('askFreeQuestion'), asking, 'signsIn'],
  [kind('answer', 6100), question],

  [kind('consultation_reminder'), ['QVCallDoctorTab', 'ابحث']],
  [kind('initiateConsultation'), mediums],
  [{ ...kind('scheduled_consultation'), title: 'موعدك', body: 'غدًا صباحًا' }, [START, 'غدًا صباحًا']],
  [kind('userPostCallNotification', 3001), recommendation, 'signsIn'],
  [{ ...kind('drugDeliveryOrderNotification'), consultationId: '3001' }, recommendation, 'signsIn'],
  [kind('offlineChatRedirect', 3001), chat, 'signsIn'],
  [chatMessage('3001'), chat, 'signsIn'],
  [chatMessage('CDM_8801'), programmeChat, 'signsIn'],
  [kind('cdm_content', 8801), programmeChat, 'signsIn'],

  [{ ...kind('clinicPatientNotification'), phr_id: '1010' }, ['QVClinicVisits', 'عيادة الياسمين'], 'stays'],
  [{ ...kind('vaccine_notification'), phr_id: '1013' }, ['QVVaccinationBook', 'ليان حداد'], 'stays'],
  [
    { ...kind('bookingList'), specialty_id: '3', specialty_name: 'أمراض القلب' },
    ['QVDaleelSearchNew', 'د. فارس عبيد'],
  ],
  [{ ...kind('drugReminder'), qvo_drug_reminder_id: '4501' }, reminders, 'stays'],
  [kind('addNewChild'), ['QVAddEditPHRPerson', 'صلة القرابة'], ['QVAuthLandingPage', 'أهلاً بك']],
  [kind('userLogin'), [START, ''], 'signsIn'],
  [kind('userInterests'), ['QVMyInterest', 'السكري'], 'signsIn'],
  [kind('addFamilyMember'), ['QVAddEditPHRPerson', 'صلة القرابة'], 'signsIn'],
  [kind('personalInfo'), ['QVPersonalInformation', 'سارة حداد'], 'signsIn'],
  [kind('addDrug'), ['QVPHRAddEdit', 'اسم الدواء'], 'signsIn'],
  [kind('addChronicDisease'), ['QVPHRAddEdit', 'اسم المرض'], 'signsIn'],
  [kind('addDrugAlarm'), reminders, 'signsIn'],

  [kind('calculatorList'), ['QVCalculatorsList', 'خطر أمراض القلب']],
  [kind('calculatorView', 71), ['QVWebView', '']],
  [kind('DietPlanView', 1), ['QVDietDetails', 'وصف حمية السكري']],

  [kind('moreTab'), menu],
  [kind('appRate'), ['QVProfileVC', 'السجل الطبي']],
  [kind('appRating'), ['QVMenuTab', 'ضعيف'], menu],
  [kind('referToFriend'), ['QVSettingVC', 'تسجيل الخروج'], 'signsIn'],
  [kind('plan', 6), offer, 'signsIn'],
  [kind('web_view', site('subscribe?id=6')), offer, 'signsIn'],
  ...directScreens.map((sight): Destination => [kind(sight[0]), sight, 'signsIn']),
  [liveChat, ['QVNewChat', 'د. باسل قاسم'], 'signsIn'],
  [call, ringing, noCall],
];

/** For Sara, in the main edition. */
export const links: Destination[] = [
  [site('Noapp/about'), ['QVWebView', '']],
  [site('about/12'), ['QVWebView', '']],
  ['https://other.example/page', /other\.example/],
  [site('amp/مقالات-طبية/12/4001'), article],
  [site('اخبار-طبية/4101'), news],
  [site('فيديوهات-طبية/4201'), video],
  [site('اسئلة-طبية/6100'), question],
  [site('اسئلة-طبية/اسأل-قلفورا'), asking, 'signsIn'],
  [site('الدليل-الطبي/11200'), ['QVDaleelDetails', 'مستشفى الكرمة']],
  [site('مصطلحات-طبية/20699'), term],
  [site('ادوية/501'), drug],
  [site('ادوية-تجارية/7006'), brand],
  [site('calculators/6'), bmi],
  [site('calculators/71'), ['QVWebView', '']],
  ['https://go.example.com/habits', article],
  [site('consultation/ask-question'), ['QVCallDoctorTab', 'ابحث']],
  [site('consultation/now'), mediums],
  [site('medical-consultation/doctor-recommendations?id=3001'), recommendation, 'signsIn'],
  [site('subscribe?id=6'), offer, 'signsIn'],
  [site('subscribe/receipt/1'), ['QVSubscriptionDetails', 'الاشتراك فعّال'], 'signsIn'],
  ...namedScreens.map((sight): Destination => [named(sight[0]), sight, 'signsIn']),
  [`qelvoraUser://alarmAction?data=${JSON.stringify(kind('drugReminder'))}`, reminders, 'stays'],
  [(world) => `qelvoraUser://voipCall?data=${JSON.stringify(call(world))}`, ringing, noCall],
  [(world) => `qelvoraUser://voipAccept?data=${btoa(JSON.stringify(call(world)))}`, ringing, noCall],
];

/** For Huda, who has small children and no subscription, in the pregnancy edition. */
export const forMothers: Destination[] = [
  [kind('baby_size'), ['QVPregnancyCalculator', 'آخر دورة شهرية'], 'stays'],
  [kind('pregnancyCalculator'), ['QVPregnancyCalculator', 'آخر دورة شهرية']],
  [
    { ...kind('phrAgeChangeNotification'), phr_id: '1054', no_of_days: '120' },
    ['QVDevelopmentalMilestones', 'مريم علي'],
    'stays',
  ],
  [{ ...kind('vaccine_notification'), phr_id: '1054' }, ['QVVaccinationBook', 'مريم علي'], 'stays'],
  [{ ...kind('lactationReminder'), phr_id: '1054' }, ['QVLactationAlarms', 'مريم علي'], 'signsIn'],
  [{ ...kind('drugReminder'), qvo_drug_reminder_id: '4505' }, ['QVPhrDrugs', 'نقط فيتامين د'], 'stays'],
  [kind('questionsList', 20), ['QVCallDoctorTab', 'ابحث']],
  [kind('DietPlanView', 1), ['QVDietDetails', 'وصف حمية السكري']],
  [kind('pis_new_post'), ['QVPregnancyPISTAB', 'فريق بيمو']],
  [kind('pis_comment', 902), ['QVPostDetails', 'طفلي عمره خمسة أشهر']],
  [
    'pemoland://appredirectFromUserApp/data=accessTokenX.XnullY.YredirectToX.XarticleY.YcontentIdX.X4001',
    article,
  ],
  [kind('moreTab'), ['QVProfileVC', menu[1]]],
  [kind('appRating'), ['QVProfileVC', 'ضعيف'], ['QVProfileVC', menu[1]]],
  [kind('openSubscribe'), plans, 'signsIn'],
  [{ ...kind('deepLinkTarget'), deepLinkTarget: 'AddCoupon' }, plans, 'signsIn'],
  [named('openSubscribe'), plans, 'signsIn'],
  [named('AddCoupon'), plans, 'signsIn'],
  [kind('referToFriend'), ['QVSettingVC', 'إعدادات التطبيق']],
];

/** For Mona, who is expecting, in the pregnancy edition. */
export const forExpecting: Destination[] = [[kind('week_advice'), ['QVPregnancyLifeTab', 'جنين'], 'stays']];
