import type { Samples } from './sample';

export const accountSamples = {
  QVAuthLandingPage: { as: 'guest' },
  QVAuthMethods: { as: 'guest' },
  QVTermsAndConditions: { as: 'guest' },
  QVStatusOperation: { as: 'guest' },
  QVMobilePassword: { as: 'guest' },
  QVAccountSureVC: {
    as: 'guest',
    params: () => ({
      method: 'google',
      userId: 'google-new',
      accessToken: 'google-new',
      firstName: 'أمل',
      lastName: 'زيدان',
      email: 'amal@example.com',
    }),
  },
  QVCompleteProfile: {
    as: 'guest',
    params: ({ member }) => ({ userId: member.member_id, msisdn: `+${member.phone}` }),
  },
  QVForgetPassword: { as: 'guest' },
  QVEditProfileVC: {},
  QVChangeEmail: {},
  QVMobileVerify: { as: 'lina' },
  QVVerifyPhoneMethod: { as: 'lina' },
  QVChangeMobile: {},
} satisfies Samples;
