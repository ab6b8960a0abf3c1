import { HelpContentArabic } from '../../src/settings/help/helpContent';
import { doNothing, type Samples } from './sample';

export const settingsSamples = {
  QVProfileVC: [{}, { name: 'guest', as: 'guest' }, { name: 'unsubscribed', as: 'huda' }],
  QVSettingVC: [{}, { name: 'guest', as: 'guest' }],
  QVChangeLanguageVC: { edition: 'main' },
  QVAuthOptionsSettings: {},
  QVBioAuth: { isOneWay: true, isPanel: true },
  QVEditPasswordVC: {},
  QVMedicalFilesVC: [
    // Mona has none either.
    { repeats: true },
    { name: 'none', as: 'huda', repeats: true },
    { name: 'choosing', params: () => ({ selectMode: true, onAddFile: doNothing }) },
  ],
  QVHelperVC: {},
  QVHelperDetailVC: { params: () => ({ helpContent: HelpContentArabic.Help[1]?.content }) },
} satisfies Samples;
