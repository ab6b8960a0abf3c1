import { useState } from 'react';

/** A state that starts as `input` and takes it over again whenever it changes. */
export function useFollowedState<Value>(input: Value) {
  const [state, setState] = useState(input);
  const [followed, setFollowed] = useState(input);
  if (!Object.is(followed, input)) {
    setFollowed(() => input);
    setState(() => input);
  }
  return [state, setState] as const;
}
