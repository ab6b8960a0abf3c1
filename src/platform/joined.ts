/** A step that runs once at a time: whoever asks meanwhile gets the same answer. */
export function joined<Args extends unknown[], Result>(step: (...args: Args) => Promise<Result>) {
  let running: Promise<Result> | undefined;
  return (...args: Args): Promise<Result> => {
    running ??= step(...args).finally(() => {
      running = undefined;
    });
    return running;
  };
}
