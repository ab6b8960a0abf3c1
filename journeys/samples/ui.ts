import { doNothing, type Samples } from './sample';

export const uiSamples = {
  QVCountriesList: { params: () => ({ callBack: doNothing }) },
  QVSelectCountry: { params: () => ({ onDone: doNothing }) },
  QVAttachmentView: [
    {
      name: 'picture',
      isWordless: true,
      params: ({ url }) => ({
        item: { fileUrl: `${url}/cdn/topics/radiology.svg`, orginal_file_name: 'صورة الأشعة.jpg' },
      }),
    },
    {
      name: 'document',
      isWordless: true,
      params: ({ url }) => ({
        item: { fileUrl: `${url}/cdn/documents/lab-report.pdf`, orginal_file_name: 'نتيجة المختبر.pdf' },
      }),
    },
  ],
  QVBlank: { isWordless: true, isWaiting: true, isOneWay: true },
  QVWebView: { isWordless: true, params: () => ({ url: 'https://www.example.com/about' }) },
  QVThanksPage: {
    // Its opener says where its buttons lead.
    isOneWay: true,
    params: () => ({
      info: { title: 'شكرًا لك', subTitle: 'وصلنا سؤالك، وسيجيب عنه طبيب قريبًا.', actionsLbl: 'ماذا بعد؟' },
      actions: [
        { label: 'اسأل سؤالًا آخر', onPress: doNothing },
        { label: 'الصفحة الرئيسية', onPress: doNothing, secondary: true },
      ],
    }),
  },
} satisfies Samples;
