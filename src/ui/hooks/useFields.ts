import { useState } from 'react';

/** What a form holds while it is open. */
export function useFields<Fields extends object>(start: Fields | (() => Fields)) {
  const [fields, setFields] = useState(start);
  const change = (changed: Partial<Fields> | ((last: Fields) => Partial<Fields>)) =>
    setFields((last) => ({ ...last, ...(typeof changed === 'function' ? changed(last) : changed) }));
  return [fields, change] as const;
}
