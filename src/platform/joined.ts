/**
 * A step that runs once at a time: whoever asks meanwhile gets the same answer. Where that belongs to somebody, such as a
 * member, or to what the step was given, `owner` says to whom or what.
 */
export function joined<Args extends unknown[], Result>(
  step: (...args: Args) => Promise<Result>,
  owner: (...args: Args) => unknown = () => undefined,
) {
  const running = new Map<unknown, Promise<Result>>();
  return (...args: Args): Promise<Result> => {
    const key = owner(...args);
    const result = running.get(key) ?? step(...args).finally(() => running.delete(key));
    running.set(key, result);
    return result;
  };
}
