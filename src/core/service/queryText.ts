/** The query of a payload: `filter[status]=open&ids[0]=5`, with each name and value percent-encoded. */
export function serialize(payload: object | null | undefined, prefix?: string): string {
  return Object.entries(payload ?? {})
    .map(([member, value]: [string, unknown]) => {
      const name = prefix === undefined ? member : `${prefix}[${member}]`;
      if (value === undefined) return '';
      if (typeof value === 'object' && value !== null) return serialize(value, name);
      return `${encodeText(name)}=${encodeText(String(value))}`;
    })
    .filter((part) => part !== '')
    .join('&');
}

/** Percent-encodes a text, also one that was cut off within an emoji, which `encodeURIComponent` throws at. */
export function encodeText(text: string): string {
  return encodeURIComponent(text.replace(/[\ud800-\udfff]/gu, '\ufffd'));
}
