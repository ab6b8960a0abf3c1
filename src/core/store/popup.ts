import { Keyboard } from 'react-native';

import { slice } from './slice';
import type { PopupRequest } from './types';

export const popup = slice(
  'popup',
  { popupView: { key: null } } as { popupView: PopupRequest },
  { updatePopupView: (state, popupView: PopupRequest) => ({ ...state, popupView }) },
  { updatePopupView: () => Keyboard.dismiss() },
);

export const { updatePopupView } = popup.actions;
