import { startTransition, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';

import { ABOVE, BELOW, FIRST_ROWS, movedRows, nextRows, roomAfter, sum } from './builtRows';
import type { ListAim } from './longListProps';

type Options = {
  scroller: HTMLElement | null;
  /** Holds the empty room before the built rows, these rows, and the room after them. */
  column: HTMLElement | null;
  data: readonly unknown[];
  firstAim?: ListAim;
  onEndReached: () => void;
  onEndReachedThreshold: number;
};

/** Which rows of a column exist as the reader moves through it, and a way to take her to one of them. */
export function useBuiltRows({
  scroller,
  column,
  data,
  firstAim,
  onEndReached,
  onEndReachedThreshold,
}: Options) {
  const [built, setBuilt] = useState(FIRST_ROWS);
  const [aim, setAim] = useState(firstAim);
  const isBuilding = useRef(false);
  const endedWith = useRef<Options['data']>(undefined);
  const first = built.before.length;
  if (first >= data.length && built !== FIRST_ROWS) setBuilt(FIRST_ROWS);

  const follow = useEffectEvent(() => {
    if (!scroller || !column || data.length === 0 || aim) return;
    const sight = scroller.getBoundingClientRect();
    // A covered screen measures nothing.
    if (sight.height === 0) return;
    const whole = column.getBoundingClientRect();
    const top = sight.top - whole.top;
    const left = whole.bottom - sight.bottom;
    const hasLastRow = built.end >= data.length;
    const above = first === 0 ? Number.POSITIVE_INFINITY : top - sum(built.before);
    const below = hasLastRow ? Number.POSITIVE_INFINITY : left - roomAfter(built, data.length);

    // This runs in every frame of a flick, so the single rows are measured only for a step.
    if (isBuilding.current ? above < 0 || below <= 0 : above < ABOVE || below <= BELOW) {
      const next = nextRows(built, heightsIn(column), data.length, { top, bottom: top + sight.height });
      if (next) isBuilding.current = true;
      if (next?.isUrgent) setBuilt(next.rows);
      else if (next) startTransition(() => setBuilt(next.rows));
    }

    const isNearEnd = hasLastRow && left <= onEndReachedThreshold * sight.height;
    const isNews = isNearEnd && endedWith.current !== data;
    endedWith.current = isNearEnd ? data : undefined;
    if (isNews) onEndReached();
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: new rows fill the screen before it is painted
  useLayoutEffect(() => {
    isBuilding.current = false;
    follow();
  }, [data, column]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each step leads to the next
  useEffect(() => {
    isBuilding.current = false;
    follow();
  }, [built, aim]);

  useEffect(() => {
    if (!scroller || !column) return;
    const onChange = () => follow();
    const sizes = new ResizeObserver(onChange);
    sizes.observe(scroller);
    // The header or a row may shrink by itself.
    sizes.observe(column.parentElement ?? column);
    scroller.addEventListener('scroll', onChange);
    return () => {
      sizes.disconnect();
      scroller.removeEventListener('scroll', onChange);
    };
  }, [scroller, column]);

  useLayoutEffect(() => {
    if (!aim || !scroller || !column) return;
    const rows = rowsIn(column);
    const row = rows[aim.index - first];
    if (!row && aim.index in data) {
      setBuilt(movedRows(built, heightsIn(column), aim.index, aim.index + 1));
      return;
    }
    // The rows that were left are gone, so there is nothing to glide over.
    const glides = aim.animated && rows.length > 1;
    // React Native has put a `scrollTo` of its own on this element.
    if (row) scroller.scroll({ top: placeOf(row, aim, scroller), behavior: glides ? 'smooth' : 'instant' });
    setAim(undefined);
  }, [aim, scroller, column, built, first, data]);

  return { built, goTo: setAim };
}

const topOf = (element: Element): number => element.getBoundingClientRect().top;

const rowsIn = (column: Element): Element[] => [...column.children].slice(1, -1);

const heightsIn = (column: Element): number[] =>
  rowsIn(column).map((row) => row.getBoundingClientRect().height);

function placeOf(row: Element, { viewPosition = 0, viewOffset = 0 }: ListAim, scroller: Element): number {
  const room = scroller.clientHeight - row.clientHeight;
  return scroller.scrollTop + topOf(row) - topOf(scroller) - viewPosition * room - viewOffset;
}
