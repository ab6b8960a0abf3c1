import { useEffect, useRef } from 'react';
import { currentMember } from '#/core/session/currentMember';
import { removeTokens } from '#/core/session/secureStore';

/** One such screen can stand above another, which still needs the tokens. */
let openScreens = 0;

/**
 * For a screen on which an account's tokens are stored before its member is signed in. Who backs out is a guest
 * again, so the tokens go with the last of these screens. Returns whether the screen is still open: a late answer
 * must sign nobody in.
 */
export function useUnfinishedSignIn(): () => boolean {
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    openScreens += 1;
    return () => {
      isOpen.current = false;
      openScreens -= 1;
      if (openScreens === 0 && !currentMember()) removeTokens();
    };
  }, []);
  return () => isOpen.current;
}
