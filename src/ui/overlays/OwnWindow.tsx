import { Modal, type ModalProps } from 'react-native';

import { useChangeUnderFinger } from '#/ui/buttons/underFinger';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { AppCover } from './AppCover';
import { lock } from './lock';

/** React Native's `Modal`, which stands above everything in the root view, and so above its lock and cover too. */
export function OwnWindow({ visible = true, children, ...props }: ModalProps) {
  const isShown = useTinyStore(lock) !== 'locked' && visible;
  useChangeUnderFinger(isShown);
  return (
    <Modal {...props} visible={isShown}>
      {children}
      <AppCover />
    </Modal>
  );
}
