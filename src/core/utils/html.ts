import { type HtmlNode, parseHtml, scriptText } from './htmlTree';

/** With one of these the tags say where lines end. Without, the text is as somebody typed it. */
const PARTED_BY_TAGS = /<(?:br|p|div|li|tr|h\d)\b/i;

/** Words with one blank between them, as most titles are, need no parser. */
const ONLY_WORDS = /^[^\s<&]+(?: [^\s<&]+)*$/;

/** What a server's HTML says, with a line of its own for each block, item and cell. */
export function html2Plain(html?: string | null): string {
  const written = html ?? '';
  if (ONLY_WORDS.test(written)) return written;
  const nodes = parseHtml(PARTED_BY_TAGS.test(written) ? written : written.replace(/\r?\n/g, '<br>'));
  return textOf(nodes)
    .replace(/\u00a0/g, ' ')
    .replace(/ *\0[\0 ]*/g, '\n')
    .trim();
}

/** The ends of blocks are marked apart from line breaks, since several in a row make one. */
export function textOf(nodes: HtmlNode[]): string {
  return nodes
    .map((node) => {
      if (typeof node === 'string') return node;
      const text = textOf(node.children);
      if (node.tag === 'sup' || node.tag === 'sub') return scriptText(text, node.tag);
      return node.isBlock ? `\0${text}\0` : text;
    })
    .join('');
}
