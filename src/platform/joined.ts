/**
 * A step that runs once at a time: whoever asks meanwhile gets the same answer. Where that belongs to somebody, such as a
 * member, `owner` says to whom.
 */
export function joined<Args extends unknown[], Result>(
  step: (...args: Args) => Promise<Result>,
  owner: () => unknown = () => undefined,
) {
  const running = new Map<unknown, Promise<Result>>();
  return (...args: Args): Promise<Result> => {
    const key = owner();
    const result = running.get(key) ?? step(...args).finally(() => running.delete(key));
    running.set(key, result);
    return result;
  };
}
