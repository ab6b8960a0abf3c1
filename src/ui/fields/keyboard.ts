import { createContext, useEffect, useState } from 'react';

import { onKeyboardHeight } from '#/platform/views/keyboard';

/** Whether the on-screen keyboard is shown, and how much of the screen it covers. */
export function useKeyboard(): [keyboardShown: boolean, keyboardHeight: number] {
  const [height, setHeight] = useState(0);
  useEffect(() => onKeyboardHeight(setHeight), []);
  return [height > 0, height];
}

/** Whether what is around a form ends above the keyboard. The form needs no room behind it then. */
export const EndsAboveKeyboard = createContext(false);
