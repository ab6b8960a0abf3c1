import { updatePopupView } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { LayerGuard } from '#/ui/overlays/LayerGuard';
import { OwnWindow } from '#/ui/overlays/OwnWindow';
import { QVChildAdded } from './QVChildAdded';

/** Shows the popup that the store names. It survives a restart until the user has closed it. */
export function QVPopupManger() {
  const dispatch = useAppDispatch();
  const popup = useAppSelector((state) => state.popup.popupView);
  const close = () => dispatch(updatePopupView({ key: null }));

  return (
    <LayerGuard key={popup.key} close={close}>
      {popup.key && (
        <OwnWindow onClose={close}>
          <QVChildAdded phr={popup.props.phr ?? {}} onClose={close} />
        </OwnWindow>
      )}
    </LayerGuard>
  );
}
