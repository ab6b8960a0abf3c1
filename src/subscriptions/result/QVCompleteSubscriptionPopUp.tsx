import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { ScreenProps } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useBackButton } from '#/ui/overlays/backButton';
import { QVLoader } from '#/ui/status/QVLoader';
import { type Claim, checkPurchase, type Verdict } from './checkPurchase';
import { leaveAfterFailure, leaveAfterSuccess } from './leaveResult';
import { Failure, Success } from './Outcomes';
import { Unconfirmed } from './Unconfirmed';

const AUTO_SKIP_MS = 2500;

type Params = Claim & {
  /** Goes on by itself. */
  autoSkip?: boolean;
  /** The member was subscribed before, and has bought nothing. */
  wasSubscribed?: boolean;
};

/** Where every purchase ends. */
export function QVCompleteSubscriptionPopUp({ navigation, route }: ScreenProps<Params>) {
  const { autoSkip, wasSubscribed, ...claim } = route.params ?? {};
  const [errorText] = useState(() => Constants.paymentError ?? '');
  const [verdict, setVerdict] = useState<Verdict>();
  const hasLeft = useRef(false);

  const [check] = useAction(() => checkPurchase(claim, errorText).then(setVerdict));
  const checkAgain = () => {
    setVerdict(undefined);
    check();
  };
  // The screen is still there while it slides out, with its timer and its buttons.
  const leave = (step: () => void) => {
    if (hasLeft.current || !navigation.isFocused()) return;
    hasLeft.current = true;
    step();
  };
  const tryAgain = (wantsNewCard: boolean) => leave(() => leaveAfterFailure(navigation, { wantsNewCard }));
  const goOn = () => {
    if (verdict?.state === 'paid') leave(() => leaveAfterSuccess(navigation, verdict.mediumOptions));
  };
  // Below lies the form that has just been paid with, ready to charge once more.
  useBackButton(verdict ? verdict.state === 'paid' : Boolean(claim.isSuccess), goOn);

  const open = useEffectEvent(() => {
    Constants.paymentError = null;
    check();
    if (!autoSkip || !claim.isSuccess) return undefined;
    const timer = setTimeout(() => leave(() => leaveAfterSuccess(navigation)), AUTO_SKIP_MS);
    return () => clearTimeout(timer);
  });
  useEffect(() => open(), []);

  return (
    <PaymentFrame title={t('paymentSubscribe')} hidesBack={verdict?.state !== 'unknown'}>
      {verdict?.state === 'paid' && (
        <Success
          title={t(wasSubscribed ? 'plan_id_valid_already_subscription' : 'subscriptionSuccessNote')}
          subscription={verdict.subscription}
          lacksMedium={Boolean(verdict.mediumOptions?.length)}
          onContinue={goOn}
        />
      )}
      {verdict?.state === 'failed' && (
        <Failure
          errorText={errorText}
          onNewCard={claim.methodType === 'credit_card_checkout_1' ? () => tryAgain(true) : undefined}
          onOtherMethod={() => tryAgain(false)}
        />
      )}
      {verdict?.state === 'unknown' && <Unconfirmed onRead={check} onRetry={checkAgain} />}
      <QVLoader visible={!verdict} />
    </PaymentFrame>
  );
}
