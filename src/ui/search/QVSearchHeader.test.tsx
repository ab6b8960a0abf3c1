/*
 * Checks when the search header calls `onSearch` and `onSubmit`, and with which text, on fake
 * timers that `wait` moves on. It covers the holding back of searches, what ends that wait, the
 * order of both calls after the search icon, and the text kept in `Constants` between searches.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';

import { events } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { Phone } from '#/testing/screen';
import { BackButton, QVSearchHeader } from './QVSearchHeader';

const draw = (header: ReactElement) => render(header, { wrapper: Phone });
const onSearch = jest.fn();
const onSubmit = jest.fn();
const type = (text: string) => fireEvent.changeText(screen.getByTestId('searchTextField'), text);
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
/**
 * Each call has one argument, so flattening the calls gives the searched texts in order.
 */
const searched = () => onSearch.mock.calls.flat();
const pressIcon = () => fireEvent.press(screen.getByTestId('touchable_ic_search_reskin'));

beforeEach(() => {
  jest.useFakeTimers();
  // This value outlives a single test, and a text left in it would fill the field of the next
  // header.
  Constants.DEFAULT_SEARCH_VALUE = null;
});

test('holds a search back for 3 seconds at first and for 2 seconds afterwards', () => {
  draw(<QVSearchHeader title="" debounce onSearch={onSearch} />);
  type('a');
  wait(2999);
  expect(searched()).toEqual([]);
  wait(1);
  type('ab');
  // Typing "abc" after 1 second starts the 2 seconds again, so "ab" is never searched for.
  wait(1000);
  type('abc');
  wait(1999);
  expect(searched()).toEqual(['a']);
  wait(1);
  expect(searched()).toEqual(['a', 'abc']);
});

test.each([
  { end: 'clear', left: [''] },
  { end: 'close', left: [] },
  { end: 'search icon', left: ['a'] },
])('nothing waits any longer after: $end', ({ end, left }) => {
  // Waiting 5 seconds goes past the first delay of 3, so a search still held back would show up:
  // after the icon, "a" must be there once and not twice.
  draw(<QVSearchHeader title="" debounce showClear onSearch={onSearch} />);
  type('a');
  if (end === 'clear') fireEvent.press(screen.getByTestId('touchable_ic_green_close'));
  if (end === 'close') screen.unmount();
  if (end === 'search icon') pressIcon();
  wait(5000);
  expect(searched()).toEqual(left);
});

test.each([
  { debounce: false, keyword: 'flu', calls: ['search ""', 'submit "flu"'] },
  { debounce: true, keyword: 'flu', calls: ['search "flu"', 'submit "flu"'] },
  { debounce: true, keyword: '', calls: ['submit ""'] },
])('the search icon with $keyword, held back: $debounce', ({ calls, ...props }) => {
  // Both callbacks write to one list, so their order is checked too.
  const heard: string[] = [];
  draw(
    <QVSearchHeader
      title=""
      {...props}
      onSearch={(text) => heard.push(`search "${text}"`)}
      onSubmit={(text) => heard.push(`submit "${text}"`)}
    />,
  );
  pressIcon();
  expect(heard).toEqual(calls);
});

test('starts with the text that another search left, until the back button forgets it', () => {
  // Set before drawing, and it wins over the `keyword` of the header.
  Constants.DEFAULT_SEARCH_VALUE = 'left';
  draw(<QVSearchHeader title="" keyword="own" onSubmit={onSubmit} />);
  expect(screen.getByTestId('searchTextField').props.value).toBe('left');

  const order: string[] = [];
  // Notes the value at the moment of each call: the history is loaded while the text is still
  // there, and it is gone before the screen goes back.
  events.on('loadSearchHistory', () => order.push(`history, ${Constants.DEFAULT_SEARCH_VALUE}`));
  render(<BackButton navigation={{ goBack: () => order.push(`back, ${Constants.DEFAULT_SEARCH_VALUE}`) }} />);
  fireEvent.press(screen.getByTestId('headerBackButton'));
  expect(order).toEqual(['history, left', 'back, null']);
});
