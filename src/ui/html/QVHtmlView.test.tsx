/*
 * Renders whole pages of HTML through QVHtmlView and checks what a reader would meet: sides and
 * colours, raised digits, links, the caller's renderers and drawing in steps. Texts and links
 * carry the test id "html", by which their styles are read in the order of the page.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

import { bootstrap } from '#/core/theme/theme';
import { links } from '#/platform/links/links';
import { QVHtmlView } from './QVHtmlView';

beforeAll(bootstrap);

/** The first text and the first piece within it. */
const drawn = () => screen.getAllByTestId('html').map((text) => StyleSheet.flatten(text.props.style));

test('takes colours from the page, and sides from the app', () => {
  const html = '<p><span style="text-align: left; color: #ff0000">سكر</span></p>';
  render(<QVHtmlView html={html} />);
  // The tests run in English, where an Arabic text still stands on the right.
  expect(drawn()).toMatchObject([{ textAlign: 'right', writingDirection: 'rtl' }, { color: '#ff0000' }]);
  // The span asks for the left, but only its colour may come through.
  expect(drawn()[1]).not.toHaveProperty('textAlign');
  screen.rerender(<QVHtmlView html={html} disableForceRTL />);
  expect(drawn()[0]).toMatchObject({ textAlign: 'left', writingDirection: 'ltr' });
});

test('10<sup>9</sup> does not read as 109', () => {
  render(<QVHtmlView html="<p>10<sup>9</sup></p>" />);
  // The check is on the characters, as raised digits are characters of their own and not a style.
  expect(screen.getAllByTestId('html')[0]).toHaveTextContent('10⁹');
});

test('a tag that is named like a part of every object is only an unknown tag', () => {
  // Once within a line and once as a block, since the two look up their tag in different
  // components.
  render(
    <QVHtmlView html="<p><constructor>in a line</constructor></p><constructor><p>block</p></constructor>" />,
  );
  expect(screen.getByText('in a line')).toBeTruthy();
  expect(screen.getByText('block')).toBeTruthy();
});

test('a link gives its address', () => {
  const onLinkPress = jest.fn();
  // The first link is a piece of a line. The second holds a paragraph and is drawn as a block, and
  // its address has to be completed.
  const html =
    '<p>See <a href="https://www.example.com/4001">this</a></p><a href="/مقالات/2"><p>that</p></a>';
  render(<QVHtmlView html={html} onLinkPress={onLinkPress} />);
  fireEvent.press(screen.getByText('this'));
  fireEvent.press(screen.getByText('that'));
  expect(onLinkPress.mock.calls.map(([, address]) => address)).toEqual([
    'https://www.example.com/4001',
    'https://www.example.com/مقالات/2',
  ]);
});

test.each([
  ['tel:911', 'tel:911'],
  ['tel:+962 (6) 500-1000', 'tel:+96265001000'],
  ['mailto:help@example.com?bcc=all@example.com', 'mailto:help@example.com'],
  ['www.example.com/flu', 'https://www.example.com/flu'],
  ['//example.com/flu', 'https://example.com/flu'],
  ['مقالات/2?page=1', 'https://www.example.com/مقالات/2?page=1'],
  ['#sources', undefined],
  ['tel:*21*0790000000%23', undefined],
  ['intent://scan', undefined],
])('a text that names %s opens %s', (address, opened) => {
  // The fake clock stands still between the two presses below, so they count as a double tap and
  // may open the address only once.
  jest.useFakeTimers();
  const open = jest.spyOn(links, 'open').mockResolvedValue();
  render(<QVHtmlView html={`<p><a href="${address}">this</a></p>`} />);
  fireEvent.press(screen.getByText('this'));
  fireEvent.press(screen.getByText('this'));
  // An address that must not open leaves no call at all.
  expect(open.mock.calls).toEqual(opened ? [[opened]] : []);
});

test("a caller's renderer sees the screen's current state and its place in the page", () => {
  const html = '<h1>x</h1><ul><li><p>a</p></li></ul><div><p>b</p></div>';
  const draw = (note: string) => {
    const renderer = ({ content, place }: { content: ReactNode; place: number }) => (
      <>
        {content}
        <Text>{`${note} ${place}`}</Text>
      </>
    );
    return <QVHtmlView html={html} renderers={{ p: renderer, ul: renderer }} />;
  };
  render(draw('before'));
  screen.rerender(draw('after'));
  // Notes come after their content, so the paragraph within the list is noted before the list
  // itself, though the list has place 0. The heading has no renderer and is not counted.
  expect(screen.getAllByText(/^(before|after)/).map((note) => note.props.children)).toEqual([
    'after 1',
    'after 0',
    'after 2',
  ]);
});

test('a long body is drawn in steps, and whole in the end', () => {
  jest.useFakeTimers();
  const onWhole = jest.fn();
  render(<QVHtmlView html={'<p>one of many</p>'.repeat(100)} onWhole={onWhole} />);
  const shown = () => screen.getAllByText('one of many').length;
  // The first drawing holds two steps of three paragraphs.
  expect(shown()).toBeLessThan(50);
  expect(onWhole).not.toHaveBeenCalled();
  // A hundred paragraphs make 34 steps. Two are there at once, so 32 frames are needed and 40 are
  // enough. Each has its own act, because the next frame is asked for only after the step before
  // is drawn.
  for (let frame = 0; frame < 40; frame += 1) act(() => jest.advanceTimersToNextTimer());
  expect(shown()).toBe(100);
  expect(onWhole).toHaveBeenCalledTimes(1);
});
