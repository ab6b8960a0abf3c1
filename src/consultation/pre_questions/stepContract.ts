/**
 * How a step hands its answer to whoever shows it. The step's button spins until this has settled, with true for an
 * answer that is saved; `done` runs only then.
 */
export type SubmitData<Answer> = (answer: Answer, done?: () => Promise<unknown>) => unknown;
