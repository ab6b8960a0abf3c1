import { currentMember } from './currentMember';
import { sessionNumber } from './secureStore';

/**
 * Remembers who is signed in, and answers later whether they still are. What the server sends for a member who has
 * left must not be kept: it would sign them in again, or lie in the next member's health record.
 */
export function rememberMember(): () => boolean {
  const [asking, session] = [currentMember(), sessionNumber()];
  return () => {
    const member = currentMember();
    return Boolean(member) && member?.userId === asking?.userId && session === sessionNumber();
  };
}
