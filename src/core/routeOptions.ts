import type { TextKey } from '#/core/text/translate';

export type RouteOptions = {
  /** False where the screen draws a bar of its own, or none. */
  header?: false;
  /** The key of the title, or one for each edition. Other screens set their title themselves. */
  title?: TextKey | { pregnancy: TextKey; main: TextKey };
  backButton?: false;
  swipeBack?: false;
  enters?: 'slide_from_bottom' | 'slide_from_right';
  presentation?: 'modal';
};

/** Every screen of the app by the name that opens it. */
export const routeOptions = {
  // Shared UI kit
  QVCountriesList: {},
  QVSelectCountry: { header: false },
  QVAttachmentView: {},
  QVBlank: { header: false },
  QVWebView: { swipeBack: false },
  QVThanksPage: { header: false },

  // App shell
  HomePage: { header: false },
  QVNotificationCenter: { title: 'notification' },

  // Sign-in and account
  QVChangeEmail: {},
  QVEditProfileVC: {},
  QVChangeMobile: {},
  QVAuthMethods: { header: false, enters: 'slide_from_bottom' },
  QVForgetPassword: { header: false },
  QVStatusOperation: {},
  QVAccountSureVC: { header: false },
  QVCompleteProfile: { header: false },
  QVTermsAndConditions: { backButton: false },
  QVVerifyPhoneMethod: { title: 'verifyMethodScreenTitle', enters: 'slide_from_right' },
  QVMobilePassword: { header: false, enters: 'slide_from_bottom' },
  QVMobileVerify: { header: false },
  QVAuthLandingPage: { header: false },

  // Personal health record
  QVPHRHome: {},
  QVPHRList: {},
  QVPersonalInformation: {},
  QVPHRAddEdit: {},
  QVPHRFamilyList: { title: { pregnancy: 'profile_list_my_children', main: 'flowOverView_family_members' } },
  QVAddEditPHRPerson: {},
  QVPhrProfile: { header: false },
  QVProfileVcNewPregnancy: {},
  QVPhrPregnancyHistory: {},

  // Consultation flow
  QVConsultationOptions: { header: false, enters: 'slide_from_right' },
  QVConsultationForm: { header: false, enters: 'slide_from_right' },
  QVFollowUpList: { header: false, enters: 'slide_from_right' },
  QVConsultationPHRList: { header: false, enters: 'slide_from_right' },
  QVConsultationAddPHR: { header: false, enters: 'slide_from_right' },
  QVConsultationPreQ: { header: false, enters: 'slide_from_right' },
  QVConsultationPreview: { header: false, enters: 'slide_from_right' },
  QVConsQuestionContainer: { header: false },

  // Waiting room and consultation popups
  QVThanksView: { backButton: false },
  QVRejectReasons: { header: false },
  QVWaitingRoomVariantB: { header: false, swipeBack: false },

  // Consultation chat and calls
  QVChatLog: {},
  QVNewChat: { header: false, swipeBack: false },
  QVVoIPPage: { header: false, swipeBack: false },
  QVOfflineChatList: { title: 'offline_chat_title', swipeBack: false },

  // Consultation records and follow-ups
  QVConsultationDetails: { title: 'inboxSummaryReady' },
  QVBookFollowUp: { title: 'followUpBookTitle' },
  QVConsultAnotherDoctor: { title: 'ConsFollowUpCta' },
  QVCompletePhrInfo: { title: 'consultation_details_complete_phr_info_title' },
  QVConsultationInbox: { title: 'consultationsNewKey' },

  // Subscriptions
  QVSubscriptionInfoVC: {},
  QVSubscriptionDetails: {},
  QVUnsubscribeVC: { header: false },
  QVCompleteSubscriptionPopUp: { header: false, swipeBack: false },
  QVSubscriptionOverview: { header: false },
  QVCouponView: { header: false, presentation: 'modal' },
  QVNewCoupon: { presentation: 'modal' },

  // Payments
  QVWeAcceptPayment: {},
  QVCashOnDelivery: {},
  QVSubscribeThroughInsurance: {},
  QVeFawateercomPayment: { header: false },
  QVCreditCardPayment: { title: 'PaymentInfoTitle' },
  QV3DSecurePaymentVC: {},
  QVSTCPayPortalVC: { title: 'mobilePaymentTitle' },
  QVVerifyTPayPinCodeVC: { header: false },
  QVNewCreditCard: { header: false },
  QVPaymentMethods: { header: false },
  QVCreditCardVariantB: { header: false },
  QVPlansDurations: { header: false },
  QVHandleSTCSubscription: { header: false },
  QVCliq: { header: false },

  // Questionnaire engine
  QVHealthPlanQuestions: { swipeBack: false },
  QVPHRQuestions: { swipeBack: false },

  // Free questions
  QVLatestQuestions: { header: false },
  QVQuestionsInbox: { title: 'inboxMyQuestion' },
  QVQuestionsListTags: {},
  QVNewQuestionDetails: { title: 'doctor_answer' },
  QVNewSimilarQuestions: { title: 'related_questions_answers' },
  QVSimilarArticles: { title: 'similarArticleTitle' },
  QVAskFreeQuestion: {},
  QVSimilarQuestions: { title: 'similarQuestionTitle' },
  QVAutoCompleteView: {},

  // Doctors' directory and clinic booking
  QVDaleelDetails: {},
  QVNewDaleelIndex: { header: false },
  QVDaleelSearch: { header: false },
  QVDaleelCountry: {},
  QVBookingSlotsNew: { title: 'BookAppointmentNew' },
  QVBookingList: { title: 'appointmentsAndVisitsTitle' },
  QVBookingConfirm: {},
  QVClinicVisits: { title: 'clinic_visits_x1' },
  QVVisitDetails: {},
  QVDaleelSpecialtyNew: { title: 'daleelSpecialty_title' },
  QVDaleelSearchNew: { header: false },
  QVDaleelFilter: { title: 'daleelFilter_results_title' },

  // Drug reminders and alarms
  QVPhrDrugs: { title: 'drugReminderScreenTitle' },
  QVLactationAlarms: { title: 'lactationAlarm' },
  QVPhrRecommendationDrug: { title: 'drugReminderScreenTitle' },
  QVDrugsAddEdit: {},
  QVRecommDrugsAddEdit: { title: 'drugReminderScreenTitle' },
  QVAddLactationAlarm: { title: 'lactationAlarm' },

  // Medical content and search
  QVLabDetailsVC: { header: false },
  QVContentHomeVC: { header: false },
  QVContentArticleVideo: {},
  QVArticleDetailsVC: { header: false },
  QVVideoPlayer: {},
  QVMyInterest: {},
  QVTermsList: { header: false },
  QVTermDetailsVC: { header: false },
  QVDrugDetailsVC: { header: false },
  QVHealthCareLP: { title: 'health_care' },
  QVPregnancyLP: { title: 'pregAndPemoland' },
  QVVPlayer: {},
  QVBlogsView: { title: 'blogs_section' },
  QVLaboratories: { header: false, title: 'laboratories_section' },
  QVSearch: { header: false },
  QVSearchDetails: { header: false },

  // Pregnancy and child
  QVPregnancyDetails: { header: false },
  QVPhrPregnancy: { title: 'phr_pregnancy' },
  QVPregnancyDueDateTool: { title: 'Birthdatecalculator' },
  QVTrendingNames: { title: 'babynames' },
  QVCheckListTool: { title: 'Birthsupplies' },
  QVPregnancyCalculator: {},
  QVPregnancyPersona: { header: false },
  QVDevelopmentalMilestones: { header: false },
  QVChooseChild: { header: false },
  QVPregnancyTools: { header: false },
  QVLactationGuide: { title: 'LactationHandbook' },
  QVWhiteNoise: { title: 'whiteNoiseTitle' },
  QVWhiteNoisePlayer: {},
  QVLactationGuideArticle: { header: false },
  QVFAQLactationGuide: { title: 'mostCommonQuestions' },
  QVVaccinationBook: { header: false },
  QVPickDate: { title: 'miscarriageCalenderTitle' },
  QVFavoriteNameList: { title: 'favorite' },

  // Community
  QVPISReportIssue: { title: 'reportScreenTitle' },
  QVPISCreatePost: { title: 'PisCreatePost' },
  QVPostDetails: { title: 'postDetailsTitle' },

  // Health programmes and trackers
  QVPrograms: { swipeBack: false },
  QVConnectWithDoctor: {},
  QVHealthPlanProgramQuestions: { swipeBack: false },
  QVQuestionsAndAnswered: { swipeBack: false },
  QVQuestionsAndAnsweredDetails: { swipeBack: false },
  QVOnboarding: { swipeBack: false },
  QVTracker: { swipeBack: false },
  QVFilter: { swipeBack: false },
  QVFilterResult: { swipeBack: false },
  QVAddNewTrack: { swipeBack: false },
  QVAnsweredUpdate: { swipeBack: false },
  QVDashboard: { swipeBack: false },
  QVDiet: {},
  QVDietDetails: { header: false },
  QVRecipes: {},
  QVRecipesDetails: {},
  QVDoctorsList: {},
  QVDoctorsTimeSlots: {},

  // Store, drug delivery and lab orders
  QVDrugDelivery: { title: 'drugDeliveryTitle' },
  QVMyOrder: { title: 'myOrder' },
  QVMyOrderDetails: { title: 'OrderDetails' },
  QVConfirmOrder: { title: 'OrderDetails' },
  QVOrderSubmitted: { backButton: false, swipeBack: false },
  QVChooseLabLocation: {},
  QVBookDayForLabVisit: { title: 'labTestRequest' },
  QVCompleteUserInfoForLabOrder: {},
  QVDrugDeliveryCountries: {},
  QVDrugDeliveryFailed: { header: false },
  QVDrugDeliveryChooseAddress: { title: 'consultation_details_complete_phr_info_title' },
  QVActionSheetDrugDeliveryAddresses: {},
  QVMyAddresses: { title: 'MyAddresses' },
  QVECommerceHome: { header: false },
  QVProductDetails: { title: 'productDetails', swipeBack: false },
  QVMyCart: { title: 'cartTtile' },
  QVMyWishList: { title: 'FavoriteProducts' },
  QVECommerceFilter: { header: false, swipeBack: false },

  // Health tools and calculators
  QVCalculatorsList: { header: false },
  QVBmiCalculator: { title: 'BMICalculatorNew' },
  QVCalculatorResult: { title: 'result' },
  QVMentalHealth: { header: false },
  QVCalorieIntakeQuestions: { title: 'calorieIntakeTitle' },
  QVCalorieIntake: { title: 'calorieIntakeTitle' },
  QVCalorieIntakeResult: { title: 'calorieIntakeTitle' },
  QVWaterCalculator: { title: 'waterCalculatorTitle' },
  QVOvulationCalculator: { title: 'Ovulationcalculator' },
  QVQuizzes: { header: false },

  // Settings, menu and help
  QVHelperVC: {},
  QVHelperDetailVC: {},
  QVProfileVC: { header: false },
  QVEditPasswordVC: { title: 'profileChangePassword' },
  QVMedicalFilesVC: {},
  QVChangeLanguageVC: { title: 'language' },
  QVAuthOptionsSettings: { title: 'authLoginOptions' },
  QVSettingVC: { title: 'settings' },
  QVBioAuth: { header: false },
} satisfies Record<string, RouteOptions>;
