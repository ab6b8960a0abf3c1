import { html2Plain } from './html';

test.each([
  ['<b>one</b><BR />two&nbsp;<i\n>three</i> &amp; four', 'one\ntwo three & four'],
  ['<ul><li>paracetamol 500</li><li>2 tablets a day</li></ul>', 'paracetamol 500\n2 tablets a day'],
  ['<p>Day 1</p>\n<p>&nbsp;</p><div>4.5 ×\n10<sup>9</sup>/L</div>', 'Day 1\n4.5 × 10⁹/L'],
  ['<table><tr><th>mg<th>ml<tr><td>1<td>2</table>', 'mg\nml\n1\n2'],
  ['sugar < 70 or > 300, <60, &lt;50 or <b>>5</b>', 'sugar < 70 or > 300, <60, <50 or >5'],
  ['10 mg for each <kg, and no more', '10 mg for each <kg, and no more'],
  ['paracetamol 500\r\n2 <em>tablets</em> a day', 'paracetamol 500\n2 tablets a day'],
  [undefined, ''],
])('%j says %j', (html, text) => {
  expect(html2Plain(html)).toBe(text);
});
