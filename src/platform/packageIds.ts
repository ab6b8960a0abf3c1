/** The store package ids, as `app.config.ts` builds the editions with them: they tell which edition runs. */
export const packageIds = {
  main: 'com.qelvora.patient',
  pregnancy: 'com.qelvora.pregnancy',
};
