import { Constants } from '#/core/settings/constants';
import type { Known } from '#/core/utils/known';
import { inOwnDirection } from './asWritten';

/** The app's own texts by their keys. `src/strings` fills it. */
// biome-ignore lint/suspicious/noEmptyInterface: only an interface can be filled from elsewhere
export interface Texts {}

/** For a key that stands in a table or is handed on before it reaches `t`. */
export type TextKey = keyof Texts;

type TextTable = Readonly<Record<string, string | undefined>>;
type BuiltInTexts = {
  stringTable: () => TextTable;
  aliasTable: () => TextTable;
};

let builtIn: BuiltInTexts = { stringTable: () => ({}), aliasTable: () => ({}) };

/** Hands over the app's own texts. The entry calls it once, before anything is drawn. */
export function provideTexts(texts: BuiltInTexts): void {
  builtIn = texts;
}

/** The app's own texts of the running edition and language. */
export function builtInTexts(): TextTable {
  return builtIn.stringTable();
}

/**
 * The text of a key in the current language, with "%0", "%1" … filled by the arguments. A key without a text
 * comes back as itself, so names that the server sends can be passed too.
 */
export function t<Key extends string>(
  key: Known<Key, TextKey>,
  ...args: (string | number | null | undefined)[]
): string {
  const filled = args.reduce<string>(
    // A function as the replacement, since an argument may hold "$&".
    (text, arg, index) => text.replace(`%${index}`, () => String(arg ?? '')),
    lookUp(key),
  );
  return args.length > 0 ? inOwnDirection(filled) : filled;
}

/** For a key that ends in a server's word. They learn new ones, and nobody should read the bare key then. */
export function textFor(key: string, otherwise = ''): string {
  const text = t(key);
  return text === key ? otherwise : text;
}

/** The key of a shown text, which serves as its test id and its label for screen readers. */
export function reverse(text: string | readonly string[]): string {
  const shown = typeof text === 'string' ? text : (text[0] ?? '');
  return ownText(Constants.reverseLanguage ?? {}, shown) || shown;
}

function lookUp(key: string): string {
  const table = Constants.translation ?? builtInTexts();
  const target = () => ownText(builtIn.aliasTable(), key) ?? key;
  return ownText(table, key) ?? ownText(table, target()) ?? target();
}

/** Keys can be any word of the server's, "constructor" too. */
function ownText(table: TextTable, key: string): string | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}
