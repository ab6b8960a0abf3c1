type Fields = Record<string, unknown>;
type Value = string | number;

/** What a message of any source comes down to. It keeps the fields that the app does not know. */
export type NotificationPayload = { [field: string]: Value | boolean | undefined } & {
  /** The kind, which chooses what opens. */
  redirect_to: string;
  redirect_id: Value;
  /** A second kind, for medical content. */
  contentType: string;
};

/** The message with what its sender wrapped into `payload` and `additionalData`. Its own fields win. */
export function unwrapped(message: Fields): Fields {
  const fields = { ...readable(message.payload), ...message };
  return { ...readable(fields.additionalData), ...fields };
}

/** Adds what senders hide deeper, as text. Throws when that can't be read. */
export function withNestedFields(fields: Fields): Fields {
  let all = fields;
  const groups = fields.custom ? Object.values(record(fields.custom)) : [];
  for (const group of groups) if (isRecord(group)) all = { ...group, ...all };
  // The engagement service's own target wins over everything else.
  return all.wzrk_dl ? { ...all, ...record(all.wzrk_dl) } : all;
}

export function notificationPayload(fields: Fields): NotificationPayload {
  const values = plainValues(readableFields(fields));
  return {
    ...values,
    redirect_to: String(values.redirect_to || values.redirectTo || values.notificationType || ''),
    redirect_id: idOf(values.redirect_id || values.question_id || values.contentId || values.content_id),
    contentType: String(values.contentType || ''),
  };
}

/** The chat that a message of the hosted chat service belongs to. Other messages have none. */
export function chatChannel({ sendbird }: Fields): string | undefined {
  const { name } = readable(readable(sendbird).channel);
  return typeof name === 'string' && name ? name : undefined;
}

function readableFields(fields: Fields): Fields {
  try {
    return withNestedFields(fields);
  } catch {
    return fields;
  }
}

/** Messages come from outside: whatever is neither text nor number is not handed on. */
function plainValues(fields: Fields): Record<string, Value | boolean> {
  const entries = Object.entries(fields).filter(([, value]) => /string|number|boolean/.test(typeof value));
  return Object.fromEntries(entries) as Record<string, Value | boolean>;
}

function idOf(value: Value | boolean | undefined): Value {
  return typeof value === 'string' || typeof value === 'number' ? value : '';
}

function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** An object, or the JSON text of one. */
function record(value: unknown): Fields {
  const read: unknown = typeof value === 'string' ? JSON.parse(value) : value;
  if (!isRecord(read)) throw new TypeError('Not a record');
  return read;
}

function readable(value: unknown): Fields {
  try {
    return record(value);
  } catch {
    return {};
  }
}
