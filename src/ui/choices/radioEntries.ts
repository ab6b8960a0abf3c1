export type RadioEntry<Value = unknown> = {
  label?: string;
  /** The label when missing. */
  value?: Value;
  selected?: boolean;
  disabled?: boolean;
  /** "column" centres the entry in its width. */
  layout?: 'row' | 'column';
};

/** Fills in what the entries lack and leaves exactly one of them on. Changes the records themselves. */
export function validate<Entry extends RadioEntry>(entries: Entry[]): Entry[] {
  let chosen: Entry | undefined;
  for (const entry of entries) {
    entry.label ||= 'You forgot to give label';
    entry.value ||= entry.label;
    entry.disabled ||= false;
    entry.layout ||= 'row';
    entry.selected = Boolean(entry.selected) && !chosen;
    if (entry.selected) chosen = entry;
  }
  // With nothing chosen the second entry is on: lists of "yes" and "no" start with "no".
  const standIn = entries[1] ?? entries[0];
  if (!chosen && standIn) standIn.selected = true;
  return entries;
}

/** Switches `entry` on and the others off, in the records themselves. False when it was on already. */
export function select(entries: RadioEntry[], entry: RadioEntry): boolean {
  if (entry.selected) return false;
  for (const other of entries) other.selected = other === entry;
  return true;
}

/** Equal for two lists that a screen writes the same, even when it makes new records each time it is drawn. */
export function contentOf(entries: RadioEntry[]): string {
  return JSON.stringify(
    entries.map(({ label, value, selected, disabled, layout }) => [
      label,
      Object(value) === value ? null : value,
      selected,
      disabled,
      layout,
    ]),
  );
}
