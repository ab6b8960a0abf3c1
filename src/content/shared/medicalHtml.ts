import { removeIosSpecialCharacter, stripTags } from '#/core/utils/html';
import { device } from '#/platform/device';
import { type HtmlNode, parseHtml, scriptText } from '#/ui/html/htmlTree';

/** Without sup and sub, 10⁹ would read 109. Without th, a unit would not stand over its column. */
const SECTION_TAGS = '<p><ul><li><h1><h2><h3><h4><h5><h6><a><tbody><tr><td><th><table><strong><sup><sub>';

/** What parts two words although it is taken out. */
const BREAK =
  /[\r\n]|<\/?(?:br|div|hr|img|caption|blockquote|dt|dd|pre|section|figcaption|figure|center|article|header|footer|aside|address)\b[^>]*>/gi;

/** The HTML of a reference page's section, down to the tags that it is drawn with. */
export function sectionHtml(html: string): string {
  return stripTags(html.replace(BREAK, ' '), SECTION_TAGS);
}

/** What HTML says, with a line for each of its blocks. */
export function plainText(html?: string | null): string {
  return textOf(parseHtml(html ?? ''))
    .replace(/\0+/g, '\n')
    .trim();
}

/** The ends of blocks are marked apart from line breaks, since several in a row make one. */
function textOf(nodes: HtmlNode[]): string {
  return nodes
    .map((node) => {
      if (typeof node === 'string') return node;
      const text = textOf(node.children);
      if (node.tag === 'sup' || node.tag === 'sub') return scriptText(text, node.tag);
      return node.isBlock ? `\0${text}\0` : text;
    })
    .join('');
}

const NUMBER_OR_UNIT = /[\d٠-٩۰-۹¼-¾⅐-⅞¹²³⁰-₉%٪°µμ/<>≤≥×±=+–-]/;

/** iOS shows titles without their signs. Numbers and units keep theirs, or 2.5 mg would read 25 mg. */
export function shownTitle(title?: string | null): string {
  const text = title ?? '';
  if (device.os !== 'ios') return text;
  return text.replace(/\S+/g, (word) => (NUMBER_OR_UNIT.test(word) ? word : removeIosSpecialCharacter(word)));
}
