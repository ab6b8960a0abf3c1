/** A phone's build brings the fonts along, so a text never waits for them. */
export async function loadFonts(): Promise<void> {}
