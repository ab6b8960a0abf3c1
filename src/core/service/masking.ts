export const MASK = '***';

const secretName = /password|token|pincode|pin_code|^(authorization|hash|auth_?key)$/i;

/** The members of a JSON text, also of one that was cut off within a value. */
const jsonMember = /"((?:[^"\\]|\\.)*)"\s*:\s*(?:"(?:[^"\\]|\\.)*"?|[^\s",{}[\]]+)/g;
const bearer = /(authorization:\s*(?:bearer\s+)?|bearer\s+)[^\s"']+/gi;
/** A link that signs its reader in. */
const magicLink = /(\/r\/)[^/?#\s"]+/g;
const queryMember = /([?&])([^=&#\s"]+)=([^&#\s"]*)/g;

export function maskText(text: string): string {
  return text
    .replace(jsonMember, (member, name: string) => (secretName.test(name) ? `"${name}":"${MASK}"` : member))
    .replace(queryMember, (member, start: string, name: string) =>
      secretName.test(name) ? `${start}${name}=${MASK}` : member,
    )
    .replace(bearer, `$1${MASK}`)
    .replace(magicLink, `$1${MASK}`);
}

const isPlain = (value: object): boolean => {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** A copy for a log, in which no password, token or code is left, at any depth. */
export function masked(value: unknown, hide = maskText, copies = new Map<object, unknown>()): unknown {
  if (typeof value === 'string') return hide(value);
  if (typeof value !== 'object' || value === null) return value;
  if (copies.has(value)) return copies.get(value);
  if (Array.isArray(value)) {
    const copy: unknown[] = [];
    copies.set(value, copy);
    for (const item of value) copy.push(masked(item, hide, copies));
    return copy;
  }
  if (!isPlain(value)) return value;
  const copy: Record<string, unknown> = {};
  copies.set(value, copy);
  for (const [name, member] of Object.entries(value)) {
    copy[name] = secretName.test(name) ? MASK : masked(member, hide, copies);
  }
  return copy;
}

function secretsOf(value: unknown): string[] {
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, member]) => {
    if (typeof member === 'object') return secretsOf(member);
    return secretName.test(name) && member ? [String(member)] : [];
  });
}

function decoded(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

/** Some links carry a secret of their payload in the path: this also hides where a text repeats one. */
export function maskTextsOf(payload: unknown): (text: string) => string {
  const secrets = new Set(secretsOf(payload));
  return (text) =>
    maskText(text)
      .split(/([/?&=#])/)
      .map((part) => (secrets.has(decoded(part)) ? MASK : part))
      .join('');
}
