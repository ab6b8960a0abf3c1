import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { type FollowUpViewProps, QVFollowUpView } from './sheets/QVFollowUpView';
import { checkSubscription } from './sheets/subscriptionRule';

/** A new follow-up needs a subscription. One that is booked can always be looked at. */
export function openFollowUpPopUp(props: Omit<FollowUpViewProps, 'hidePopUp'>): void {
  if (props.preStatus === 'newFollowUp' && !checkSubscription()) return;
  QVActionSheet.show({
    customView: <QVFollowUpView {...props} hidePopUp={QVActionSheet.hide} />,
    innerClose: true,
  });
}
