/** The browser's accounts need no start. */
export async function startFacebook(_appId: string): Promise<void> {}

export const facebookInstallLink = async (): Promise<string | null> => null;
