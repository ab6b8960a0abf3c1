import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useLatest } from '#/ui/hooks/useLatest';
import { type FieldRule, problemOf } from './fieldRules';

export type FieldTextProps = {
  /**
   * Taken over whenever the screen draws the field anew, and after each change that `onChangeText` has told the
   * screen of. An empty one clears only a field in which nobody can type. A text to begin with is `defaultValue`.
   */
  value?: string;
  editable?: boolean;
  defaultValue?: string;
  mandatory?: boolean;
  /** Tried in their order, on an empty text too. */
  regex?: readonly FieldRule[];
};

/** The text of a form field and its error. `onChange` hears of every change but `clear`. */
export function useFieldText(
  props: FieldTextProps & { onChangeText?: unknown },
  onChange: (text: string) => void,
) {
  const { value, defaultValue = '', mandatory = false, regex = [] } = props;
  const [text, setText] = useState(value || defaultValue);
  const [{ error, refusals }, setRefusal] = useState({ error: '', refusals: 0 });
  // Screens ask for the text right after a change, before the field is drawn again.
  const held = useRef(text);
  // A screen that turns a change down keeps its `value`, and then does not draw the field anew.
  const [toldChanges, setToldChanges] = useState(0);
  // While a picker was open, the screen may have changed.
  const latestOnChange = useLatest(onChange);

  // Who hears the phone and presses again must hear again what is missing.
  const setError = (next: string) =>
    setRefusal((last) => (next || last.error ? { error: next, refusals: last.refusals + 1 } : last));

  const hold = (next: string) => {
    held.current = next;
    setText(next);
  };

  const validate = (show = true): boolean => {
    const problem = problemOf(held.current, mandatory, regex);
    if (problem === null || show) setError(problem ?? '');
    return problem === null;
  };

  const change = (next: string) => {
    hold(next);
    latestOnChange.current(next);
    if (props.onChangeText) setToldChanges((count) => count + 1);
    validate(false);
  };

  const takeOver = useEffectEvent(() => {
    const isGiven = value || (value === '' && props.editable === false);
    if (isGiven && value !== held.current) change(value);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the two moments in which the screen has had its say
  useEffect(() => takeOver(), [props, toldChanges]);

  return {
    text,
    error,
    refusals,
    value: () => held.current,
    validate,
    change,
    clear: () => hold(''),
    setError,
  };
}
