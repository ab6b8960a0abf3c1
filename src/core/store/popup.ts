import { Keyboard } from 'react-native';

import type { PhrPerson } from '#/core/records/health';
import { slice } from './slice';

/** Which popup the popup host shows. The banner, and a request without its inputs, are left by earlier versions. */
type PopupRequest = { key: 'childAdded' | 'subscriptionBanner' | null; props?: { phr?: PhrPerson } };

export const popup = slice(
  'popup',
  { popupView: { key: null } } as { popupView: PopupRequest },
  { updatePopupView: (_, popupView: PopupRequest) => ({ popupView }) },
  { updatePopupView: () => Keyboard.dismiss() },
);

export const { updatePopupView } = popup.actions;
