import { type HtmlNode, parseHtml, scriptText } from './htmlTree';

/** The content as nested text: blocks in brackets. */
const shape = (nodes: readonly HtmlNode[]): string =>
  nodes
    .map((node) => {
      if (typeof node === 'string') return node;
      const inner = shape(node.children);
      return node.isBlock ? `[${node.tag} ${inner}]` : `<${node.tag} ${inner}>`;
    })
    .join('');

test.each([
  [
    'blanks and line breaks',
    '<p>  one\n <b> two </b>  three <br/> four <br></p>',
    '[p one <b two >three \nfour]',
  ],
  ['entities', 'a &lt; b &amp; c&nbsp;d', 'a < b & c\u00a0d'],
  ['forgotten end tags', '<ul><li>one<li>two</ul>three', '[ul [li one][li two]]three'],
  ['unseen elements', '<style>p{}</style><script>alert("<p>")</script><p>x</p>', '[p x]'],
  ['a block within a line element', '<b>a<p>b</p></b>', '[b a[p b]]'],
  ['written text', '<pre>a\n  b</pre>', '[pre a\n  b]'],
])('reads %s', (_, html, expected) => {
  expect(shape(parseHtml(html))).toBe(expected);
});

test('raised and lowered digits stay apart from the number before them', () => {
  expect(['9/L', '-12', '٩', '131'].map((text) => scriptText(text, 'sup'))).toEqual([
    '⁹/L',
    '⁻¹²',
    '⁹',
    '¹³¹',
  ]);
  expect(scriptText('2', 'sub')).toBe('₂');
});

test('reads a thousand nested elements and keeps their text', () => {
  const depth = 1000;
  expect(shape(parseHtml(`${'<div>'.repeat(depth)}deep${'</div>'.repeat(depth)}after`))).toMatch(
    /deep.*after$/,
  );
});
