import { useEffect, useState } from 'react';

import { onKeyboardHeight } from '#/platform/views/keyboard';

/** Whether the on-screen keyboard is shown, and how much of the screen it covers. */
export function useKeyboard(): [keyboardShown: boolean, keyboardHeight: number] {
  const [height, setHeight] = useState(0);
  useEffect(() => onKeyboardHeight(setHeight), []);
  return [height > 0, height];
}
