import { doNothing, type Samples } from './sample';

export const uiSamples: Samples = {
  QVCountriesList: { params: () => ({ callBack: doNothing }) },
  QVSelectCountry: { params: () => ({ onDone: doNothing }) },
  QVAttachmentView: [
    {
      name: 'picture',
      isWordless: true,
      params: ({ url }) => ({
        item: { fileUrl: `${url}/cdn/topics/radiology.svg`, orginal_file_name: 'صورة الأشعة.svg' },
      }),
    },
    {
      name: 'document',
      params: ({ url }) => ({
        item: { fileUrl: `${url}/cdn/documents/lab-report.pdf`, orginal_file_name: 'نتيجة المختبر.pdf' },
      }),
    },
  ],
  QVBlank: { isWordless: true },
  QVWebView: { params: ({ url }) => ({ url: `${url}/web/about` }) },
  QVThanksPage: {
    params: () => ({
      info: { title: 'شكرًا لك', subTitle: 'وصلنا سؤالك، وسيجيب عنه طبيب قريبًا.', actionsLbl: 'ماذا بعد؟' },
      actions: [
        { label: 'اسأل سؤالًا آخر', onPress: doNothing },
        { label: 'الصفحة الرئيسية', onPress: doNothing, secondary: true },
      ],
    }),
  },
};
