/** Phones have no address line. */
export function addressValue(_name: string): string | null {
  return null;
}
