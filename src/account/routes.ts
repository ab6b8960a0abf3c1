/*
 * Maps the route names of the account area to their screens, each behind a function that returns
 * the component.
 */
import type { RouteScreens } from '#/core/routes';
import { QVVerifyPhoneMethod } from './codes/QVVerifyPhoneMethod';
import { QVChangeMobile } from './phone/QVChangeMobile';
import { QVMobileVerify } from './phone/QVMobileVerify';
import { QVChangeEmail } from './profile/QVChangeEmail';
import { QVEditProfileVC } from './profile/QVEditProfileVC';
import { QVStatusOperation } from './profile/QVStatusOperation';
import { QVForgetPassword } from './reset/QVForgetPassword';
import { QVAuthLandingPage } from './signIn/QVAuthLandingPage';
import { QVAuthMethods } from './signIn/QVAuthMethods';
import { QVAccountSureVC } from './signUp/QVAccountSureVC';
import { QVCompleteProfile } from './signUp/QVCompleteProfile';
import { QVMobilePassword } from './signUp/QVMobilePassword';
import { QVTermsAndConditions } from './signUp/QVTermsAndConditions';

/**
 * Each component is read when its function is called, not while this module loads, so an import
 * cycle through a screen does not find it undefined here. The satisfies check tests the table
 * against RouteScreens but keeps the exact keys in its type, which a plain annotation would widen.
 * A key is the name under which a route is known, so renaming one affects whoever navigates to it.
 */
export const accountRoutes = {
  QVAuthLandingPage: () => QVAuthLandingPage,
  QVAuthMethods: () => QVAuthMethods,
  QVTermsAndConditions: () => QVTermsAndConditions,
  QVStatusOperation: () => QVStatusOperation,
  QVMobilePassword: () => QVMobilePassword,
  QVAccountSureVC: () => QVAccountSureVC,
  QVCompleteProfile: () => QVCompleteProfile,
  QVEditProfileVC: () => QVEditProfileVC,
  QVChangeEmail: () => QVChangeEmail,
  QVMobileVerify: () => QVMobileVerify,
  QVVerifyPhoneMethod: () => QVVerifyPhoneMethod,
  QVForgetPassword: () => QVForgetPassword,
  QVChangeMobile: () => QVChangeMobile,
} satisfies RouteScreens;
