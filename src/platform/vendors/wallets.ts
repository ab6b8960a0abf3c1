import {
  EnvironmentEnum,
  PaymentComplete,
  type PaymentMethodData,
  PaymentMethodNameEnum,
  PaymentRequest,
  SupportedNetworkEnum,
} from '@rnw-community/react-native-payments';

/** The amount is decimal text. */
export type SummaryItem = { label: string; amount: string };

export type ApplePayRequest = {
  merchantIdentifier: string;
  supportedNetworks: string[];
  countryCode: string;
  currencyCode: string;
  paymentSummaryItems: [SummaryItem];
};

/** The sheet stays up until it is told how the payment has ended. */
export type ApplePayment = { token: string; complete(isSuccess: boolean): Promise<void> };

export type GooglePayRequest = {
  total: SummaryItem;
  currencyCode: string;
  countryCode?: string;
  supportedNetworks: string[];
  gatewayConfig: { gateway: string; gatewayMerchantId: string };
  isLive: boolean;
};

/** Google refuses a request that names any other. */
const GOOGLE_NETWORKS = ['amex', 'discover', 'interac', 'jcb', 'mastercard', 'visa'];

/** The package knows a network only in its own spelling: "masterCard". */
const networksNamed = (names: string[]) =>
  Object.values(SupportedNetworkEnum).filter((network) =>
    names.some((name) => name.toLowerCase() === network.toLowerCase()),
  );

const sheetFor = (method: PaymentMethodData, { label, amount }: SummaryItem) =>
  new PaymentRequest([method], {
    total: { label, amount: { currency: method.data.currencyCode, value: amount } },
  });

const appleSheet = ({ paymentSummaryItems: [total], supportedNetworks, ...data }: ApplePayRequest) =>
  sheetFor(
    {
      supportedMethods: PaymentMethodNameEnum.ApplePay,
      data: { ...data, supportedNetworks: networksNamed(supportedNetworks) },
    },
    total,
  );

export async function canMakeApplePayments(): Promise<boolean> {
  try {
    // The package asks only on behalf of a request. The phone's answer does not depend on it.
    return await appleSheet({
      merchantIdentifier: '',
      supportedNetworks: ['visa'],
      countryCode: 'US',
      currencyCode: 'USD',
      paymentSummaryItems: [{ label: 'Total', amount: '1' }],
    }).canMakePayment();
  } catch {
    return false;
  }
}

/** Rejects when the member closes the sheet. */
export async function requestApplePay(request: ApplePayRequest): Promise<ApplePayment> {
  const response = await appleSheet(request).show();
  return {
    token: JSON.stringify(response.details.applePayToken.paymentData),
    complete: (isSuccess) => response.complete(isSuccess ? PaymentComplete.SUCCESS : PaymentComplete.FAIL),
  };
}

/** The card as Google has sealed it for the processor; null when the member closes the sheet. */
export async function requestGooglePay(request: GooglePayRequest): Promise<string | null> {
  const { total, isLive, supportedNetworks, ...data } = request;
  const networks = supportedNetworks.filter((name) => GOOGLE_NETWORKS.includes(name.toLowerCase()));
  const method: PaymentMethodData = {
    supportedMethods: PaymentMethodNameEnum.AndroidPay,
    data: {
      ...data,
      supportedNetworks: networksNamed(networks.length > 0 ? networks : ['visa', 'mastercard']),
      environment: isLive ? EnvironmentEnum.PRODUCTION : EnvironmentEnum.TEST,
    },
  };
  try {
    return (await sheetFor(method, total).show()).details.androidPayToken.rawToken;
  } catch (error) {
    if ((error as { code?: string }).code === 'E_CANCELLED_BY_USER') return null;
    throw error;
  }
}
