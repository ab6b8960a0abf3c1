/** The browser's accounts need no start. */
export async function startFacebook(_appId: string): Promise<void> {}
