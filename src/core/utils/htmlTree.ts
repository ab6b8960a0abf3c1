import { Parser } from 'htmlparser2';

export type HtmlElement = {
  tag: string;
  attributes: Record<string, string>;
  children: HtmlNode[];
  /** Stands in lines of its own. */
  isBlock: boolean;
  /** How many elements of the counted tags come before this one. */
  place: number;
  /** The cell above reaches down to here. */
  isContinued?: boolean;
};
export type HtmlNode = string | HtmlElement;

type Choice = { ignoredTags?: readonly string[]; countedTags?: readonly string[] };

/** Deeper elements lose their own look, but not their text. */
const DEEPEST = 40;

/** All blanks but the single ones between words, which are most of a text and stay as they are. */
const EXTRA_BLANKS = /[ \t\r\n\f]{2,}|[\t\r\n\f]/g;

const UNSEEN = ['script', 'style', 'head', 'title', 'template', 'noscript', 'iframe', 'object', 'select'];

const BLOCKS = new Set(
  (
    'p h1 h2 h3 h4 h5 h6 ul ol li dl dt dd table thead tbody tfoot tr td th caption img video hr pre blockquote ' +
    'div section article main header footer aside figure figcaption center form fieldset address'
  ).split(' '),
);

/** A "<" that begins no tag: "< 70", "<kg". The parser would take all that follows for one. */
const BARE_SIGN = /<(?![!?]|\/?[a-z](?:[^<>"']|"[^"]*"|'[^']*')*>)/gi;

/** Reads HTML as a browser does: entities, forgotten end tags, and blanks that count as one. */
export function parseHtml(html: string, { ignoredTags = [], countedTags = [] }: Choice = {}): HtmlNode[] {
  const unseen = new Set([...UNSEEN, ...ignoredTags]);
  const root = element('', {}, 0);
  const open = [root];
  const top = () => open.at(-1) ?? root;
  let place = 0;
  let hidden = 0;
  let tooDeep = 0;
  let preformatted = 0;
  /** The last text of the line that is being read: blanks may have to go from its end. */
  let last: { among: HtmlNode[]; at: number } | undefined;

  const lastText = () => String(last?.among[last.at] ?? '');
  const addText = (text: string) => {
    const among = top().children;
    const before = among.at(-1);
    if (typeof before === 'string') among[among.length - 1] = before + text;
    else among.push(text);
    last = { among, at: among.length - 1 };
  };
  const endLine = () => {
    if (last) last.among[last.at] = lastText().replace(/[ \n]+$/, '');
    last = undefined;
  };

  const parser = new Parser({
    onopentag(tag, attributes) {
      if (hidden > 0 || unseen.has(tag)) {
        hidden += 1;
      } else if (tag === 'br') {
        if (last) addText('\n');
      } else if (open.length > DEEPEST) {
        tooDeep += 1;
      } else {
        const made = element(tag, attributes, place);
        if (countedTags.includes(tag)) place += 1;
        if (made.isBlock) endLine();
        if (tag === 'pre') preformatted += 1;
        top().children.push(made);
        open.push(made);
      }
    },
    ontext(text) {
      if (hidden > 0) return;
      if (preformatted > 0) return addText(text);
      const joined = text.replace(EXTRA_BLANKS, ' ');
      const before = lastText().at(-1) ?? ' ';
      const added = joined.startsWith(' ') && ' \n'.includes(before) ? joined.slice(1) : joined;
      if (added) addText(added);
    },
    onclosetag(tag) {
      if (hidden > 0) {
        hidden -= 1;
      } else if (tag === 'br') {
        // It holds nothing.
      } else if (tooDeep > 0) {
        tooDeep -= 1;
      } else {
        const closed = open.pop() ?? root;
        if (tag === 'pre') preformatted -= 1;
        if (!closed.isBlock) return;
        endLine();
        top().isBlock = true;
      }
    },
  });
  parser.end(html.replace(BARE_SIGN, '&lt;'));
  endLine();
  return root.children;
}

function element(tag: string, attributes: Record<string, string>, place: number): HtmlElement {
  return { tag, attributes, children: [], isBlock: BLOCKS.has(tag), place };
}

/** Parts the content into blocks and, between them, runs of text. */
export function blocksOf(nodes: readonly HtmlNode[]): (HtmlElement | HtmlNode[])[] {
  const blocks: (HtmlElement | HtmlNode[])[] = [];
  let run: HtmlNode[] = [];
  const endRun = () => {
    if (run.some((node) => typeof node !== 'string' || node.trim())) blocks.push(run);
    run = [];
  };
  for (const node of nodes) {
    if (typeof node === 'string' || !node.isBlock) {
      run.push(node);
    } else {
      endRun();
      blocks.push(node);
    }
  }
  endRun();
  return blocks;
}

const RAISED = '⁰¹²³⁴⁵⁶⁷⁸⁹';
const LOWERED = '₀₁₂₃₄₅₆₇₈₉';
const SIGNS = '+-−=()';
const RAISED_SIGNS = '⁺⁻⁻⁼⁽⁾';
const LOWERED_SIGNS = '₊₋₋₌₍₎';

/**
 * Digits and signs as raised or lowered letters of their own. No style can be lost on the way that would turn
 * 10⁹ into 109, and a screen reader reads them as what they are.
 */
export function scriptText(text: string, position: 'sup' | 'sub'): string {
  const [digits, signs] = position === 'sup' ? [RAISED, RAISED_SIGNS] : [LOWERED, LOWERED_SIGNS];
  return text.replace(/[\d٠-٩۰-۹+\-−=()]/g, (sign) => {
    const place = SIGNS.indexOf(sign);
    // The Arabic digits have no raised forms.
    return (place >= 0 ? signs[place] : digits[(sign.codePointAt(0) ?? 0) & 0xf]) ?? sign;
  });
}
