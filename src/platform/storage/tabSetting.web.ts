/** A choice made in the page's address (`?edition=pregnancy`), remembered for as long as the tab lives. */
export function tabSetting(name: string): string | null {
  const chosen = new URLSearchParams(window.location.search).get(name);
  try {
    if (chosen === null) return window.sessionStorage.getItem(name);
    window.sessionStorage.setItem(name, chosen);
  } catch {
    // A browser that keeps nothing still follows the address.
  }
  return chosen;
}
