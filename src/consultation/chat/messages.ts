import { isWebAddress } from '#/core/links/addresses';
import { type TextKey, t } from '#/core/text/translate';
import { html2Plain } from '#/core/utils/html';
import type { PickedFile } from '#/platform/network/http';
import { leftToRight } from '#/ui/text/leftToRight';
import type { ChatMessage } from './chatProvider';

/** The service's own user on both chat servers. */
export const SYSTEM_USER = 'qelvora';

const URL_REGEX =
  /([a-zA-Z0-9]+:\/\/)?([a-zA-Z0-9_]+:[a-zA-Z0-9_]+@)?([a-zA-Z0-9.-]+\.[A-Za-z]{2,4})(:[0-9]+)?(\/.*)?/;

/** Of two messages with one id the newer stays. */
export function processMessagesList(messages: readonly ChatMessage[]): ChatMessage[] {
  const ids = new Set<string>();
  return messages.filter(({ msgId }) => !ids.has(String(msgId)) && ids.add(String(msgId)));
}

export function uniqueNumber(): string {
  return `_${Math.random().toString(36).slice(2, 11)}`;
}

/** Of a file that has none yet. The chat knows it by this for a file, and what kind. */
export const addressOf = ({ name }: PickedFile): string => `/attachment/${name}`;

export const isFile = (text: string): boolean => text.includes('/attachment/') || text.includes('/cdn/');

/** What "checkLab_pressure-345" asks for. */
export function labRequestOf(text: string): { question: string; labId: number } | undefined {
  if (!text.includes('checkLab_')) return undefined;
  const [key = '', id = ''] = text.split('-');
  return { question: t(key as TextKey), labId: Number.parseInt(id, 10) };
}

/** A message's own line breaks count, also beside a tag. */
export const plainText = (text: string): string => html2Plain(text.replace(/\\n|\n/g, '<br>'));

/** A message where only a line or two of it is shown. */
export function previewOf(message: string): string {
  return isFile(message) ? t('chatFile') : (labRequestOf(message)?.question ?? plainText(message));
}

/** The first address in a text, without the words and signs after it. Only web addresses count. */
export function linkIn(text: string): string | undefined {
  const start = URL_REGEX.exec(text)?.index;
  if (start === undefined) return undefined;
  const address = (/^[^\s،؛؟]+/.exec(text.slice(start))?.[0] ?? '').replace(/[.,;:!?)]+$/, '');
  const url = /^[a-z0-9]+:\/\//i.test(address) ? address : `https://${address}`;
  return isWebAddress(url) ? url : undefined;
}

const ARABIC = /[\u0621-\u064a\u066e-\u06d3]+/g;
const LATIN = /[a-z]+/gi;
const FIRST_LETTER = /[a-z\u0621-\u064a\u066e-\u06d3\u200E]/i;
const PHONE_OR_DATE = /\+?\d[\d -]{7,}\d/g;

/**
 * A text as it must be drawn to read in its order. Left alone, a line goes by its first letter, so an Arabic
 * sentence that begins with a drug's Latin name would be laid out backwards: here the words decide.
 */
export function directed(text: string): { text: string; direction: 'rtl' | 'ltr' } {
  const arabicWords = text.match(ARABIC)?.length ?? 0;
  const isArabic = arabicWords > 0 && 2 * arabicWords >= (text.match(LATIN)?.length ?? 0);
  const lines = (isArabic ? text.replace(PHONE_OR_DATE, leftToRight) : text).split('\n').map((line) => {
    const beginsArabic = Boolean(FIRST_LETTER.exec(line)?.[0].match(ARABIC));
    return beginsArabic === isArabic ? line : `${isArabic ? '\u200F' : '\u200E'}${line}`;
  });
  return { text: lines.join('\n'), direction: isArabic ? 'rtl' : 'ltr' };
}
