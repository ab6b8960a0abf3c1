import { deployment } from '#/core/settings/deployment';

export type HelpItem = { innerTitle: string; description: string };
type HelpContent = { Help: { pageTitle: string; content: HelpItem[] }[] };

const item = (innerTitle: string, ...lines: string[]): HelpItem => ({
  innerTitle,
  description: lines.join('\n'),
});

const { supportEmail } = deployment;

const COUNTRIES_ENGLISH =
  'Saudi Arabia, Egypt, the United Arab Emirates, Kuwait, Bahrain, Qatar, Oman, Jordan, Iraq and Palestine';

export const HelpContentEnglish: HelpContent = {
  Help: [
    {
      pageTitle: 'Account',
      content: [
        item(
          'Update my Account Information',
          'Your profile is in the main menu: open More, then Settings, then Edit Personal Information.',
          '- There you can see your account information and change your password.',
          '- You can edit your name, e-mail, mobile number, gender, birth date and picture.',
          `- Your country can't be changed in the app. If it is wrong, write to us at ${supportEmail}`,
          '- Your subscription information is next to it, under Subscription & Payment.',
        ),
        item(
          'Confirm My Mobile Number',
          'If the verification message does not arrive, your carrier is most likely blocking text messages from short codes.',
          'Ask your carrier to allow them, then request a new code.',
        ),
      ],
    },
    {
      pageTitle: 'Payment and Subscription',
      content: [
        item(
          'Pay by Credit Card',
          `You can pay by card on Android and iPhone in ${COUNTRIES_ENGLISH}.`,
          '- Open More, then Settings, then Subscription & Payment.',
          '- Choose a plan, and the card as your payment method.',
          '- Enter your card details and confirm.',
        ),
        item(
          'Pay by Mobile Number',
          'Where your carrier supports mobile payment, the price is taken from your credit or added to your bill.',
          '- Choose a plan, and your carrier as the payment method.',
          '- Enter your mobile number, and then the code that you receive.',
        ),
        item(
          'Free insurance card usage',
          'If your insurance company works with us, it pays for your subscription.',
          '- Choose insurance as the payment method, where it is offered.',
          '- Enter the details on your insurance card.',
        ),
        item(
          'About Qelvora Subscription',
          'A subscription gives you and your family unlimited calls with doctors, who answer within minutes. Some packages have a set number of consultations, which is shown before you pay.',
          `It is available in ${COUNTRIES_ENGLISH}.`,
        ),
        item(
          'How can I unsubscribe',
          '- Open More, then Settings, then Subscription & Payment.',
          '- Open your plan and choose Cancel subscription.',
          'You keep the service until the period that you paid for ends, and it is not renewed.',
        ),
      ],
    },
    {
      pageTitle: 'How to Use',
      content: [
        item(
          'How do I request a call?',
          '- Sign in.',
          '- Subscribe, for yourself and your family.',
          '- Choose a call and explain your question in a few words.',
          'A doctor takes your question and calls you back.',
        ),
      ],
    },
  ],
};

const COUNTRIES_ARABIC = 'السعودية ومصر والإمارات والكويت والبحرين وقطر وعُمان والأردن والعراق وفلسطين';

/** Both editions show it, so it addresses neither a man nor a woman. */
export const HelpContentArabic: HelpContent = {
  Help: [
    {
      pageTitle: 'الحساب',
      content: [
        item(
          'تحديث البيانات الشخصيه',
          'ملفك الشخصي في القائمة الرئيسية: «المزيد» ثم «ملفي الشخصي».',
          '- يمكنك هناك الاطلاع على بيانات حسابك وتغيير كلمة المرور.',
          '- يمكنك تعديل الاسم والبريد الإلكتروني ورقم الهاتف والجنس وتاريخ الميلاد والصورة.',
          `- لا يمكن تغيير الدولة من داخل التطبيق. إن لم تكن صحيحة فيرجى مراسلتنا على ${supportEmail}`,
          '- معلومات اشتراكك في «الإعدادات» ضمن الاشتراك والدفع.',
        ),
        item(
          'تأكيد رقم الهاتف',
          'إذا لم تصلك رسالة التحقق فالسبب غالباً أن شركة الاتصالات تحجب الرسائل الواردة من الأرقام القصيرة.',
          'يرجى التواصل معها للسماح بهذه الرسائل، ثم طلب رمز جديد.',
        ),
      ],
    },
    {
      pageTitle: 'طرق الدفع و الإشتراك',
      content: [
        item(
          'الدفع عن طريق البطاقه الإئتمانيه',
          `الدفع بالبطاقة متاح على أندرويد وآيفون في ${COUNTRIES_ARABIC}، بالخطوات التالية:`,
          '- فتح «المزيد» ثم «الإعدادات» ثم الاشتراك والدفع.',
          '- اختيار الباقة، ثم البطاقة وسيلةً للدفع.',
          '- إدخال بيانات البطاقة وتأكيد الدفع.',
        ),
        item(
          'ادفع برقم هاتفك',
          'إذا كانت شركة الاتصالات تدعم الدفع عبر الهاتف، يُخصم المبلغ من رصيدك أو يُضاف إلى فاتورتك:',
          '- اختيار الباقة، ثم شركة الاتصالات وسيلةً للدفع.',
          '- إدخال رقم هاتفك، ثم الرمز الذي يصلك.',
        ),
        item(
          'الدفع من خلال عضوية التأمين',
          'إذا كانت شركة التأمين متعاقدة معنا فهي تغطي اشتراكك:',
          '- اختيار التأمين وسيلةً للدفع حيث يتوفر.',
          '- إدخال البيانات المدوّنة على بطاقة التأمين.',
        ),
        item(
          'معلومات عن الإشتراك مع قلفورا',
          'يتيح الاشتراك لك ولعائلتك مكالمات غير محدودة مع أطباء يجيبون خلال دقائق. لبعض الباقات عدد محدد من الاستشارات يظهر قبل الدفع.',
          `الخدمة متاحة في ${COUNTRIES_ARABIC}.`,
        ),
        item(
          'إلغاء الإشتراك من خدمة تحدث مع طبيب',
          '- فتح «المزيد» ثم «الإعدادات» ثم الاشتراك والدفع.',
          '- فتح باقتك واختيار إلغاء الاشتراك.',
          'تبقى الخدمة متاحة حتى نهاية الفترة المدفوعة، ولا يتجدد الاشتراك بعدها.',
        ),
      ],
    },
    {
      pageTitle: 'كيف تستخدم قلفورا',
      content: [
        item(
          'اطلب طبيب',
          '- تسجيل الدخول.',
          '- الاشتراك لك ولعائلتك.',
          '- اختيار المكالمة وشرح سؤالك باختصار.',
          'يستلم أحد الأطباء سؤالك ثم يتصل بك.',
        ),
      ],
    },
  ],
};
