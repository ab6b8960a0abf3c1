export const MASK = '***';

const credentialName = /password|token|pincode|pin_code|auth[_-]?key|^(authorization|hash)$/i;
const cardName =
  /^(card|cardData|cNumber|holder)$|card_?(number|holder|expiry|last)|cv[vc]|^expire(Month|Year)$/i;
const isSecret = (name: string): boolean => credentialName.test(name) || cardName.test(name);

/** The members of a JSON text, also of one that was cut off within a value. */
const jsonMember = /"((?:[^"\\]|\\.)*)"\s*:\s*("(?:[^"\\]|\\.)*"?|[^\s",{}[\]]+)/g;
const queryMember = /([?&#])([^=?&#\s"]+)=([^&#\s"]*)/g;
const bearer = /(authorization:\s*(?:bearer\s+)?|bearer\s+)[^\s"']+/gi;
/** A link that signs its reader in. */
const magicLink = /(\/r\/)[^/?#\s"]+/g;
/** A signed token is known by its form, whatever stands before it. */
const signedToken = /eyJ[\w-]+\.[\w-]+\.[\w-]*/g;

export function maskText(text: string): string {
  return text
    .replace(jsonMember, (member, name: string, value: string) =>
      isSecret(name)
        ? `"${name}":"${MASK}"`
        : member.slice(0, -value.length) + maskWrapped(value, unquoted(value)),
    )
    .replace(
      queryMember,
      (_, start: string, name: string, value: string) =>
        `${start}${name}=${isSecret(name) ? MASK : maskWrapped(value, decoded(value))}`,
    )
    .replace(bearer, `$1${MASK}`)
    .replace(magicLink, `$1${MASK}`)
    .replace(signedToken, MASK);
}

/** A value can be an address or a JSON text itself. It stays as it was unless there is a secret in it. */
function maskWrapped(value: string, content: string): string {
  const hidden = maskText(content);
  return hidden === content ? value : hidden;
}

const unquoted = (value: string): string => value.replace(/\\(.)/g, '$1');

const isPlain = (value: object): boolean => {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
};

/** A copy for a log, in which no password, token, code or card is left, at any depth. */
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
  if (value instanceof Date) return value;
  // An error, an address, a vendor's client: what it holds within is not known.
  if (!isPlain(value)) return hide(String(value));
  const copy: Record<string, unknown> = {};
  copies.set(value, copy);
  for (const [name, member] of Object.entries(value)) {
    copy[name] = isSecret(name) ? MASK : masked(member, hide, copies);
  }
  return copy;
}

function secretsOf(value: unknown): string[] {
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([name, member]) => {
    if (typeof member === 'object') return secretsOf(member);
    return isSecret(name) && member ? [String(member)] : [];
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
  if (secrets.size === 0) return maskText;
  return (text) =>
    maskText(text)
      .split(/([/?&=#])/)
      .map((part) => (secrets.has(decoded(part)) ? MASK : part))
      .join('');
}
