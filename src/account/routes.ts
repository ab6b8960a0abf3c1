import type { RouteScreens } from '#/core/routes';

export const accountRoutes: RouteScreens = {
  QVAuthLandingPage: () => require('./signIn/QVAuthLandingPage').QVAuthLandingPage,
  QVAuthMethods: () => require('./signIn/QVAuthMethods').QVAuthMethods,
  QVTermsAndConditions: () => require('./signUp/QVTermsAndConditions').QVTermsAndConditions,
  QVStatusOperation: () => require('./profile/QVStatusOperation').QVStatusOperation,
  QVMobilePassword: () => require('./signUp/QVMobilePassword').QVMobilePassword,
  QVAccountSureVC: () => require('./signUp/QVAccountSureVC').QVAccountSureVC,
  QVCompleteProfile: () => require('./signUp/QVCompleteProfile').QVCompleteProfile,
  QVEditProfileVC: () => require('./profile/QVEditProfileVC').QVEditProfileVC,
  QVChangeEmail: () => require('./profile/QVChangeEmail').QVChangeEmail,
  QVMobileVerify: () => require('./phone/QVMobileVerify').QVMobileVerify,
  QVVerifyPhoneMethod: () => require('./codes/QVVerifyPhoneMethod').QVVerifyPhoneMethod,
  QVForgetPassword: () => require('./reset/QVForgetPassword').QVForgetPassword,
  QVChangeMobile: () => require('./phone/QVChangeMobile').QVChangeMobile,
};
