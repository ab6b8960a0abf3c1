import { rememberTop } from '#/core/navigation';
import { currentMember } from '#/core/session/currentMember';
import { removeTokens, tokenVersion } from '#/core/session/secureStore';
import { saveJWT, type TokenPair } from '#/core/session/tokens';

export type SignInAttempt = {
  /** Its screen was left, or somebody has signed in or out meanwhile: a late answer must not make them somebody else. */
  isLeft(): boolean;
  keep(jwt?: TokenPair): Promise<void>;
  /** Takes back what it has stored. */
  drop(): void;
};

/** Begins an attempt to sign in. No screen waits for one by a link, nor for a member who only proves a phone. */
export function signInAttempt({ needsScreen = true } = {}): SignInAttempt {
  const isOpen = needsScreen ? rememberTop().isOpen : () => true;
  let version = tokenVersion();
  return {
    isLeft: () => version !== tokenVersion() || !isOpen(),
    async keep(jwt) {
      const saving = saveJWT(jwt);
      version = tokenVersion();
      await saving;
    },
    drop() {
      if (version === tokenVersion() && !currentMember()) removeTokens();
    },
  };
}
