/** For calls that only report something: none of them may fail what the app is doing. */
export async function quietly(call: () => unknown): Promise<void> {
  try {
    await call();
  } catch {}
}
