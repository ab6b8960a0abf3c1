import type { RouteScreens } from '#/core/routes';

export const accountRoutes: RouteScreens = {
  QVAuthLandingPage: () => require('./QVAuthLandingPage').QVAuthLandingPage,
  QVAuthMethods: () => require('./QVAuthMethods').QVAuthMethods,
  QVTermsAndConditions: () => require('./QVTermsAndConditions').QVTermsAndConditions,
  QVStatusOperation: () => require('./QVStatusOperation').QVStatusOperation,
  QVMobilePassword: () => require('./QVMobilePassword').QVMobilePassword,
  QVAccountSureVC: () => require('./QVAccountSureVC').QVAccountSureVC,
  QVCompleteProfile: () => require('./QVCompleteProfile').QVCompleteProfile,
  QVEditProfileVC: () => require('./QVEditProfileVC').QVEditProfileVC,
  QVChangeEmail: () => require('./QVChangeEmail').QVChangeEmail,
  QVMobileVerify: () => require('./QVMobileVerify').QVMobileVerify,
  QVVerifyPhoneMethod: () => require('./codes/QVVerifyPhoneMethod').QVVerifyPhoneMethod,
  QVForgetPassword: () => require('./reset/QVForgetPassword').QVForgetPassword,
  QVChangeMobile: () => require('./QVChangeMobile').QVChangeMobile,
};
