/**
 * How a step hands its answer to whoever shows it. The step's button spins until this has settled; `done` runs only
 * once the answer is saved.
 */
export type SubmitData<Answer> = (answer: Answer, done?: () => Promise<unknown>) => Promise<void> | void;
