import { render, screen } from '@testing-library/react-native';
import { processColor, StyleSheet, View } from 'react-native';

import { bootstrap, styleObject } from '#/core/theme/theme';
import { QVImage } from './QVImage';
import { iconNamed, iconNames } from './registry';

beforeAll(bootstrap);

const drawing = (name = 'ic_close') => screen.getByTestId(name).props;
const sizeOf = (props: ReturnType<typeof drawing>) => {
  const { width, height } = StyleSheet.flatten(props.style);
  return [width, height];
};
/** The colours of the drawing's lines and areas, as the phone gets them. */
const colors = (name = 'ic_close') =>
  screen
    .getByTestId(name)
    .findAll((node) => typeof node.type === 'string' && Boolean(node.props.d))
    .flatMap(({ props }) => [props.fill, props.stroke])
    .filter(Boolean)
    .map((paint) => paint.payload);

test.each([
  [undefined, [32, 32]],
  [{ size: 24, width: 40 }, [24, 24]],
  [
    [{ width: 40 }, { height: 20 }],
    [40, 20],
  ],
  [{ width: 0 }, [0, 32]],
])('style %j gives the size %j', (style, size) => {
  render(<QVImage source="ic_close" style={style} />);
  expect(sizeOf(drawing())).toEqual(size);
});

test('a shown icon keeps its size and follows its tint', () => {
  render(<QVImage source="ic_close" style={{ size: 20, tintColor: 'red' }} />);
  screen.rerender(<QVImage source="ic_close" style={{ size: 50, tintColor: 'blue' }} />);
  expect(sizeOf(drawing())).toEqual([20, 20]);
  expect(colors()).toEqual([processColor('blue')]);
});

test('the tint given goes before the one of the style, and an empty one does not count', () => {
  render(<QVImage source="ic_close" tintColor="red" style={{ tintColor: 'blue' }} />);
  expect(colors()).toEqual([processColor('red')]);
  screen.rerender(<QVImage source="ic_close" tintColor="" style={{ tintColor: 'blue' }} />);
  expect(colors()).toEqual([processColor('blue')]);
  screen.rerender(<QVImage source="ic_close" />);
  expect(colors()).toEqual([processColor(styleObject.$gray3)]);
});

test('marks with colours of their own keep them under a tint', () => {
  render(<QVImage source="ic_gmail" tintColor="red" />);
  expect(colors('ic_gmail')).toEqual(
    ['#FBBB00', '#518EF8', '#28B446', '#F14336'].map((color) => processColor(color)),
  );
});

test('further inputs win, and a name that the registry lacks leaves its place empty', () => {
  render(
    <>
      <QVImage source="ic_close" testID="leave" extraProps={{ accessible: true }} />
      <QVImage source={iconNamed('constructor')} testID="ic_misspelt" style={{ size: 24, margin: 4 }} />
    </>,
  );
  expect(drawing('leave').accessible).toBe(true);
  expect(drawing('ic_misspelt')).toMatchObject({ style: { margin: 4 }, children: undefined });
});

test('every name of the registry draws something', () => {
  const names = iconNames();
  render(
    <View testID="all">
      {names.map((name) => (
        <QVImage key={name} source={name} />
      ))}
    </View>,
  );
  const drawings = screen.getByTestId('all').children;
  const hasPath = (place: number) => {
    const icon = drawings[place];
    return typeof icon === 'object' && icon.findAll(({ props }) => Boolean(props.d)).length > 0;
  };
  expect(names.filter((_, place) => !hasPath(place))).toEqual([]);
});
