import { Modal, type ModalProps } from 'react-native';

import { useTinyStore } from '#/ui/hooks/tinyStore';
import { AppCover } from './AppCover';
import { lock } from './lock';

/** React Native's `Modal`, which stands above everything in the root view, and so above its lock and cover too. */
export function OwnWindow({ visible = true, children, ...props }: ModalProps) {
  const isLocked = useTinyStore(lock) === 'locked';
  return (
    <Modal {...props} visible={visible && !isLocked}>
      {children}
      <AppCover />
    </Modal>
  );
}
