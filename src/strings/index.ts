import { isPregnancyApp } from '#/core/settings/edition';
import { withValues } from '#/core/text/withValues';
import { isRTL } from '#/platform/language';

export type TextTable = Readonly<Record<string, string>>;

/** Required on first use, so that a run only evaluates what its own edition and language need. */
const TEXTS = {
  'main.en': once(() => filled(require('./main.en.json'))),
  'main.ar': once(() => filled(require('./main.ar.json'))),
  'pregnancy.ar': once(() => filled(pregnancyTexts())),
  /** The pregnancy edition is Arabic only. */
  'pregnancy.en': once(() => ({})),
};

/** The texts of the running edition in the running language, by key. */
export function stringTable(): TextTable {
  return TEXTS[`${isPregnancyApp() ? 'pregnancy' : 'main'}.${isRTL() ? 'ar' : 'en'}`]();
}

/** The running edition's other names of keys: alias to key. */
export function aliasTable(): TextTable {
  return isPregnancyApp() ? require('./aliases.pregnancy.json') : require('./aliases.main.json');
}

/**
 * The main edition's texts with the pregnancy edition's own over them. What this edition shows under another
 * key is left out, since a text of its own would come before the alias.
 */
function pregnancyTexts(): TextTable {
  const main: TextTable = require('./main.ar.json');
  const aliases: TextTable = require('./aliases.pregnancy.json');
  const texts: Record<string, string> = {};
  for (const [key, text] of Object.entries(main)) if (!Object.hasOwn(aliases, key)) texts[key] = text;
  return Object.assign(texts, require('./pregnancy.ar.json'));
}

/** In the table itself, since a start waits for it. */
function filled(texts: Record<string, string>): TextTable {
  for (const key in texts) {
    const text = texts[key];
    if (text?.includes('{{')) texts[key] = withValues(text);
  }
  return texts;
}

function once<T>(make: () => T): () => T {
  let made: T | undefined;
  return () => {
    made ??= make();
    return made;
  };
}

type Tables = typeof import('./main.ar.json') &
  typeof import('./aliases.main.json') &
  typeof import('./pregnancy.ar.json') &
  typeof import('./aliases.pregnancy.json');

declare module '#/core/text/translate' {
  interface Texts extends Record<keyof Tables, string> {}
}
