import { Keyboard } from 'react-native';
import { countryCode } from '#/core/countries/countries';
import { requestPincodeNew } from '#/core/endpoints';
import type { DeliveryWay, PinCodeDelivery } from '#/core/records/signIn';
import { incompleteAnswer } from '#/core/service/incompleteAnswer';
import type { ApiResponse } from '#/core/service/serviceClient';
import { getFCMToken } from '#/core/session/pushToken';
import { Constants } from '#/core/settings/constants';
import type { QVRecaptchaHandle } from './QVRecaptcha';

type Request = {
  phone: string;
  way?: DeliveryWay | null;
  /** Leaves out who is signed in. */
  forceAnonymous?: boolean;
};

type CodeRequest =
  /** `seconds` is how long to wait before another code can be asked for. */
  | { sent: true; seconds: number; answer: PinCodeDelivery }
  /** `reason` says why, in the form that `getErrorMsg` and `showAllResponseMessage` take. */
  | { sent: false; reason: ApiResponse };

const USUAL_WAIT = 120;

/** Has a one-time code sent to a phone, after the check that a person asks for it. Always settles. */
export async function requestCode(
  challenge: QVRecaptchaHandle | null,
  { phone, way, forceAnonymous }: Request,
): Promise<CodeRequest> {
  Keyboard.dismiss();
  let challengeToken: string | null | undefined;
  if (await needsChallenge()) {
    challengeToken = await challenge?.open();
    if (!challengeToken) return { sent: false, reason: incompleteAnswer() };
  }

  const response = await requestPincodeNew({
    phone,
    fcmToken: challengeToken ?? (await getFCMToken()),
    tokenType: challengeToken ? 'recaptcha' : 'fcm',
    ...((way === 'whatsapp' || way === 'call') && { via: way }),
    ...(forceAnonymous && { forceAnonymous }),
  });
  const { code, data } = response;
  if (code === 200 && data?.sent) {
    return {
      sent: true,
      seconds: Number.parseInt(String(data.remainingTime), 10) || USUAL_WAIT,
      answer: data,
    };
  }
  return { sent: false, reason: code === 200 ? incompleteAnswer() : response };
}

async function needsChallenge(): Promise<boolean> {
  if (Constants.SHOW_DEV_MENU || !Constants.ProductionMode) return false;
  const country = await countryCode();
  return !(country && Constants.CAPTCHA_WHITE_LIST?.includes(country));
}
