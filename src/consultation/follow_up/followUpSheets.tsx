import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { type FollowUpViewProps, QVFollowUpView } from './sheets/QVFollowUpView';

export function openFollowUpPopUp(props: Omit<FollowUpViewProps, 'hidePopUp'>): void {
  QVActionSheet.show({
    customView: <QVFollowUpView {...props} hidePopUp={QVActionSheet.hide} />,
    innerClose: true,
  });
}
