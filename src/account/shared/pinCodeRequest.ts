import type { Moment } from '#/core/records/moments';
import type { DeliveryWay } from '#/core/records/signIn';
import { serverNow } from '#/core/session/serverClock';
import { postConsultation } from '#/core/store/actions';
import type { AppDispatch, RootState } from '#/core/store/store';
import { localMoment } from '#/core/time/moments';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';

/** The code that runs for the phone step of a consultation, which goes on with it after it was left. */
type PinCodeRequest = {
  expiry?: Moment;
  phone: string;
  method: DeliveryWay;
};

const ENTRY = 'pin_code_request';

export const readPinCodeRequest = () => storedValue<PinCodeRequest>(ENTRY);

export const savePinCodeRequest = (request: PinCodeRequest): Promise<void> =>
  keyValue.set(ENTRY, JSON.stringify(request));

export const removePinCodeRequest = (): Promise<void> => keyValue.remove(ENTRY);

/** Below 0 once the code has expired. */
export function secondsLeft({ expiry }: PinCodeRequest): number {
  const seconds = localMoment(expiry).diff(serverNow(), 'second', true);
  return Number.isNaN(seconds) ? -1 : Math.floor(seconds);
}

/** Notes on the consultation's request how its code was sent; null once none is running. */
export function setVerifyMethod(verifyMethod: DeliveryWay | null) {
  return (dispatch: AppDispatch, getState: () => RootState): void => {
    const { consultation } = getState();
    if (consultation) dispatch(postConsultation({ ...consultation, verifyMethod }));
  };
}
