import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { type ComponentProps, createRef, useState } from 'react';
import { Text } from 'react-native';

import { QVPaginatedList, type QVPaginatedListHandle } from './QVPaginatedList';

type Row = { id: number; liked?: boolean };
type Props = ComponentProps<typeof QVPaginatedList<Row>>;

const page = (from: number, count: number): Row[] =>
  Array.from({ length: count }, (_, place) => ({ id: from + place }));
const list = createRef<QVPaginatedListHandle<Row>>();
const texts = () => screen.queryAllByText(/^row/).map((row) => row.props.children);

async function draw(props: Partial<Props>) {
  render(
    <QVPaginatedList<Row>
      ref={list}
      idField="id"
      renderItem={({ item, index }) => <Text>{`row ${index}: ${item.id}${item.liked ? ' liked' : ''}`}</Text>}
      ListHeaderComponent={<Text>header</Text>}
      emptyView={<Text>nothing</Text>}
      {...props}
    />,
  );
  await act(async () => {});
}

test('a failed load is not an empty list, and can be repeated', async () => {
  const fetchData = jest.fn(async (): Promise<object> => ({ code: 200, data: page(1, 2) }));
  fetchData.mockResolvedValueOnce({ code: 408 });
  await draw({ fetchData });
  expect(screen.getByText('header')).toBeTruthy();
  expect(screen.queryByText('nothing')).toBeNull();

  await act(async () => fireEvent.press(screen.getByText('connectionFailedRetry')));
  expect(texts()).toEqual(['row 0: 1', 'row 1: 2']);
});

test('an empty answer shows the empty view below the header', async () => {
  await draw({ fetchData: async () => ({ code: 200, data: [] }) });
  expect(screen.getByText('nothing')).toBeTruthy();
  expect(screen.getByText('header')).toBeTruthy();
});

test('the screen changes single rows, and the others know their new places', async () => {
  await draw({ fetchData: async () => ({ code: 200, data: page(1, 3) }) });
  act(() => {
    list.current?.deleteItem(0);
    list.current?.updateItemById(3, { liked: true });
    list.current?.updateItemById(2, { id: 20 });
    list.current?.deleteItem(7);
    list.current?.addItem({ id: 9 });
  });
  expect(texts()).toEqual(['row 0: 9', 'row 1: 20', 'row 2: 3 liked']);
  expect(list.current?.getRows().map((row) => row.id)).toEqual([9, 20, 3]);
});

function Opened({ row }: { row: Row }) {
  const [first] = useState(row.id);
  return <Text>{`${row.id} opened as ${first}`}</Text>;
}

test('a row that comes into sight does not take over what another one held', async () => {
  await draw({ staticMode: true, data: page(1, 40), renderItem: ({ item }) => <Opened row={item} /> });
  for (let deleted = 0; deleted < 5; deleted += 1) await act(async () => list.current?.deleteItem(0));
  const texts = screen.getAllByText(/opened as/).map((row) => String(row.props.children));
  expect(texts.length).toBeGreaterThan(5);
  expect(texts.filter((text) => !/^(\d+) opened as \1$/.test(text))).toEqual([]);
});

test.each([
  { case: 'loads the next page', props: {}, requests: 2 },
  { case: 'leaves it to the screen', props: { onEndReached: jest.fn() }, requests: 1 },
  { case: 'stops where no more is wanted', props: { disableLoadMore: true }, requests: 1 },
  { case: 'has all rows at once', props: { staticMode: true, data: page(1, 20) }, requests: 0 },
])('at its end, the list $case', async ({ props, requests }) => {
  const fetchData = jest.fn(async (offset: number) => ({
    code: 200,
    data: page(offset + 1, offset === 0 ? 20 : 1),
  }));
  await draw({ fetchData, ...props });
  fireEvent.scroll(screen.getByText('row 0: 1'), {
    nativeEvent: {
      contentOffset: { x: 0, y: 2000 },
      contentSize: { width: 400, height: 2000 },
      layoutMeasurement: { width: 400, height: 900 },
    },
  });
  await act(async () => {});
  expect(fetchData).toHaveBeenCalledTimes(requests);
  if (props.onEndReached) expect(props.onEndReached).toHaveBeenCalled();
});
