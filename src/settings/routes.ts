/*
 * Maps the route names of the settings to functions that return their screens. The screens are
 * imported at the top, so these functions don't delay their loading.
 */
import type { RouteScreens } from '#/core/routes';
import { QVMedicalFilesVC } from './files/QVMedicalFilesVC';
import { QVHelperDetailVC } from './help/QVHelperDetailVC';
import { QVHelperVC } from './help/QVHelperVC';
import { QVProfileVC } from './menu/QVProfileVC';
import { QVAuthOptionsSettings } from './options/QVAuthOptionsSettings';
import { QVChangeLanguageVC } from './options/QVChangeLanguageVC';
import { QVEditPasswordVC } from './options/QVEditPasswordVC';
import { QVSettingVC } from './options/QVSettingVC';
import { QVBioAuth } from './shared/QVBioAuth';

/**
 * Checked against RouteScreens with `satisfies`, which keeps the exact names in the type instead
 * of widening them. A new screen needs its import and its entry here.
 */
export const settingsRoutes = {
  QVProfileVC: () => QVProfileVC,
  QVSettingVC: () => QVSettingVC,
  QVChangeLanguageVC: () => QVChangeLanguageVC,
  QVAuthOptionsSettings: () => QVAuthOptionsSettings,
  QVBioAuth: () => QVBioAuth,
  QVEditPasswordVC: () => QVEditPasswordVC,
  QVMedicalFilesVC: () => QVMedicalFilesVC,
  QVHelperVC: () => QVHelperVC,
  QVHelperDetailVC: () => QVHelperDetailVC,
} satisfies RouteScreens;
