/** What a form holds otherwise than the record from which it started. Numbers are typed as texts. */
export function changedFields<Form extends object>(
  start: { [Name in keyof Form]?: unknown },
  form: Form,
): Partial<Form> {
  const names = Object.keys(form) as (keyof Form)[];
  const changed = names.filter((name) => String(form[name] ?? '') !== String(start[name] ?? ''));
  return Object.fromEntries(changed.map((name) => [name, form[name]])) as Partial<Form>;
}
