/** How far below and above the sight the rows are built, so that a flick finds them ready. Most flicks go down. */
export const BELOW = 1500;
export const ABOVE = 800;
/** How much is built in one go. It is laid out and painted within one frame. */
const SLICE = 250;
/** Keeps the guess of use where most rows draw nothing. */
const LEAST_GUESS = 20;

/** The rows of a column that exist. Empty room stands for those before and after them. */
export type BuiltRows = {
  /** The heights of the rows before the first built one. */
  before: readonly number[];
  /** The index after the last built one. */
  end: number;
  /** The height that a row is taken to have until it is built. */
  guess: number;
};

/** What the reader sees, measured from the top of the first row. */
export type Sight = { top: number; bottom: number };

/** Few, so that a list opens quickly. Their heights tell how many more fill the screen. */
export const FIRST_ROWS: BuiltRows = { before: [], end: 4, guess: 80 };

export const sum = (heights: readonly number[]): number => heights.reduce((all, one) => all + one, 0);

export const roomAfter = ({ end, guess }: BuiltRows, count: number): number =>
  Math.max(0, count - end) * guess;

/** The rows from `first` to `end`, in place of those that are built and have these heights. */
export function movedRows(
  { before, guess }: BuiltRows,
  heights: readonly number[],
  first: number,
  end: number,
): BuiltRows {
  const known = [...before, ...heights];
  return {
    before: Array.from({ length: first }, (_, index) => known[index] ?? guess),
    end,
    guess: heights.length > 0 ? Math.max(LEAST_GUESS, sum(heights) / heights.length) : guess,
  };
}

/** The next step towards the rows around the sight, if one is needed. It is urgent when empty room shows. */
export function nextRows(
  built: BuiltRows,
  heights: readonly number[],
  count: number,
  { top, bottom }: Sight,
): { rows: BuiltRows; isUrgent: boolean } | undefined {
  const known = [...built.before, ...heights];
  const rowAt = (place: number) => {
    let edge = 0;
    for (let index = 0; index < count - 1; index++) {
      edge += known[index] ?? built.guess;
      if (edge > place) return index;
    }
    return count - 1;
  };
  let first = built.before.length;
  let last = known.length - 1;

  const lacksBefore = rowAt(top - ABOVE) < first;
  const lacksAfter = rowAt(bottom + BELOW) > last;
  if (!lacksBefore && !lacksAfter) return undefined;

  const [firstSeen, lastSeen] = [rowAt(top), rowAt(bottom)];
  const isUrgent = firstSeen < first || lastSeen > last;
  if (lastSeen < first - 1 || firstSeen > last + 1) {
    // After a jump only what shows: rows before it would push it away by all that their guess was wrong.
    [first, last] = [firstSeen, lastSeen];
  } else {
    if (lacksBefore) first = Math.min(first - 1, rowAt(Math.min(top, sum(built.before)) - SLICE));
    if (lacksAfter) last = Math.max(last + 1, rowAt(Math.max(bottom, sum(known)) + SLICE));
    first = Math.max(first, rowAt(top - ABOVE - SLICE));
    last = Math.min(last, rowAt(bottom + BELOW + SLICE));
  }
  return { rows: movedRows(built, heights, first, last + 1), isUrgent };
}
