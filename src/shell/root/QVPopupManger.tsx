import type { PhrPerson } from '#/core/records/health';
import { updatePopupView } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { LayerGuard } from '#/ui/overlays/LayerGuard';
import { OwnWindow } from '#/ui/overlays/OwnWindow';
import { QVChildAdded } from './QVChildAdded';
import { QVSubscriptionBanner } from './QVSubscriptionBanner';

/** Shows the popup that the store names. It survives a restart until the user has closed it. */
export function QVPopupManger() {
  const dispatch = useAppDispatch();
  const { key, props } = useAppSelector((state) => state.popup.popupView);
  const { phr } = (props ?? {}) as { phr?: PhrPerson };
  const close = () => dispatch(updatePopupView({ key: null }));

  return (
    <LayerGuard key={key} close={close}>
      {key === 'childAdded' && (
        <OwnWindow onClose={close}>
          <QVChildAdded phr={phr ?? {}} onClose={close} />
        </OwnWindow>
      )}
      {key === 'subscriptionBanner' && <QVSubscriptionBanner onClose={close} />}
    </LayerGuard>
  );
}
