import { useLayoutEffect, useRef } from 'react';

/** For what goes on after a press (an upload, a sheet, another screen): by then the values of the press are old. */
export function useLatest<Value>(value: Value): { readonly current: Value } {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
