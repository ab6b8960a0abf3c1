import { getMemberInfo } from '#/core/endpoints/account';

const EXPAND = 'canAccessService,subscription.subscriptionPlan.paymentType,country ,myPhr';

/** Reads the member when a payment page is over. */
export const readPayer = () => getMemberInfo({ expand: EXPAND });
