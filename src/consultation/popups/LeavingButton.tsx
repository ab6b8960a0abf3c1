import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

/** Stands in a sheet, and leads away from it. */
export function LeavingButton({ onPress, ...props }: QVButtonProps) {
  const leave = () => {
    QVActionSheet.hide();
    setTimeout(() => onPress?.());
  };
  return <QVButton {...props} onPress={leave} />;
}
