/** The value of `?name=value` in the page's address, for what only the browser app offers. */
export function addressValue(name: string): string | null {
  return new URLSearchParams(window.location.search).get(name);
}
