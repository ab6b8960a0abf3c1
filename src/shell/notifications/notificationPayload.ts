type Fields = Record<string, unknown>;
type Value = string | number;

/** What a message of any source comes down to. It keeps all other fields: a call's are read by its screen. */
export type NotificationPayload = { [field: string]: unknown } & {
  /** The kind, which chooses what opens. */
  redirect_to: string;
  redirect_id: Value;
  /** A second kind, for medical content. */
  contentType: string;
  /** It came in a link, which anybody can have written. */
  fromLink?: true;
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
  const all = readableFields(fields);
  return {
    ...all,
    redirect_to: String(firstValue(all.redirect_to, all.redirectTo, all.notificationType)),
    redirect_id: firstValue(all.redirect_id, all.question_id, all.contentId, all.content_id),
    contentType: String(firstValue(all.contentType)),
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

/** Messages come from outside: where a name or an id belongs, anything may stand. */
export function isValue(value: unknown): value is Value {
  return typeof value === 'number' || (typeof value === 'string' && value !== '');
}

function firstValue(...values: unknown[]): Value {
  return values.find(isValue) ?? '';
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
