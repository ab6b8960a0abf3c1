import { html2Plain, stripTags } from './html';

test.each([
  ['<p class="a">one <SPAN>two</SPAN></p>', undefined, '<p class="a">one two</p>'],
  ['<p>one</p> <a href="#">two</a>', '', 'one two'],
  ['one<!-- <b>\n --> two<?php echo "x" ?>', undefined, 'one two'],
  ['<<b>script>alert(1)<</b>/script>', undefined, 'alert(1)'],
])('%s without the tags that are not allowed', (html, allowed, cleaned) => {
  expect(stripTags(html, allowed)).toBe(cleaned);
});

test('HTML as plain text keeps its line breaks', () => {
  expect(html2Plain('<b>one</b><BR />two&nbsp;<i\n>three</i> &amp; four')).toBe('one\ntwo three & four');
  expect(html2Plain('<p>below &lt;5</p> <p>&amp;lt;</p>')).toBe('below <5\n&lt;');
  expect(html2Plain()).toBe('');
});
