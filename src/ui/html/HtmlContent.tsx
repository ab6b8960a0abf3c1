/*
 * Draws a tree of parsed HTML with the app's own views. blocksOf splits the nodes of a column into
 * runs of inline nodes, each drawn as one text, and block elements, each drawn by the component
 * that stands for its tag. Those components come back to HtmlContent for their children, so the
 * tree is drawn by recursion. Style and script go down as props and grow on the way, while the
 * look of the page, the caller's renderers and the link handler come from HtmlDrawingContext. A
 * table works out its column widths first and hands them to its rows through a context of its own.
 */
import { createContext, type ReactNode, use, useRef } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  ScrollView,
  type StyleProp,
  type TextStyle,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';

import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { blocksOf, type HtmlElement, type HtmlNode, scriptText } from '#/core/utils/htmlTree';
import { serviceUrl } from '#/platform/network/http';
import { VideoView } from '#/platform/views/videoView';
import { Pressable } from '#/ui/buttons/Pressable';
import { LinkText } from '../text/LinkText';
import { Text } from '../text/Text';
import { Gradually } from './Gradually';
import { HtmlPicture } from './HtmlPicture';
import { ownStyle, tagStyle } from './htmlStyles';
import { columnsOf, columnWidths, spanOf, sumOf, withFullRows } from './tableRows';
import { addressOf } from './textLinks';

/**
 * What it returns takes the place of the element. Null and undefined count as no answer, and the
 * element is then drawn as usual, so a renderer that wants to show nothing has to return an empty
 * fragment.
 */
export type HtmlRenderer = (drawing: {
  element: HtmlElement;
  /** The element as the view itself draws it. */
  content: ReactNode;
  /** How many elements with a renderer of the caller's come before this one. */
  place: number;
}) => ReactNode;

type HtmlDrawing = {
  /** The look of every text, and the same as one record. */
  text: StyleProp<TextStyle>;
  /**
   * Flat, because single values are read from it: lineHeight places the dots of a list, fontSize
   * goes into the widths of columns, writingDirection decides on the mark for Android.
   */
  base: TextStyle;
  /** Rows run against the layout, as an Arabic text does in the English app. */
  isTurned: boolean;
  list: ViewStyle;
  /**
   * By tag. A tag without an entry, or with an undefined one, is drawn by the view itself.
   */
  renderers: Record<string, HtmlRenderer | undefined>;
  onLinkPress: (event: GestureResponderEvent, address: string) => void;
};

/**
 * Without a provider around, texts have no look of their own and a pressed link does nothing.
 */
export const HtmlDrawingContext = createContext<HtmlDrawing>({
  text: null,
  base: {},
  isTurned: false,
  list: {},
  renderers: {},
  onLinkPress() {},
});

/** The widths of the columns of the table around. */
const ColumnsContext = createContext<number[]>([]);

/** What an element hands on to those within it. */
type Inherited = { style?: StyleProp<TextStyle>; script?: 'sup' | 'sub' };
type ElementProps = { element: HtmlElement; inherited: Inherited };

const DOT = 9;
/** The page's margins beside a table. */
const TABLE_MARGINS = 60;
const CELL_PADDING = 5;
/**
 * What a cell needs beside its text: padding of 5 on both sides and two borders of 0.5 make 11. It
 * has to change together with the cell style.
 */
const CELL_FRAME = 2 * CELL_PADDING + 1;
/** Android reads a line in the direction of its first letter, even of a Latin word in an Arabic text. */
const RIGHT_TO_LEFT_MARK = '\u200F';

/** Blocks below each other, and the text between them. */
export function HtmlContent({
  nodes,
  inherited = {},
  onWhole,
}: {
  nodes: readonly HtmlNode[];
  /**
   * The styles of the blocks around, and the sup or sub that the nodes stand in.
   */
  inherited?: Inherited;
  /**
   * Inner does not pass it on, so it is told of the outermost column and not of those nested in
   * it.
   */
  onWhole?: () => void;
}) {
  return (
    <Gradually onWhole={onWhole}>
      {blocksOf(nodes).map((block, place) =>
        Array.isArray(block) ? (
          <HtmlText key={String(place)} nodes={block} inherited={inherited} />
        ) : (
          <HtmlBlock key={String(place)} element={block} inherited={inherited} />
        ),
      )}
    </Gradually>
  );
}

/**
 * A run of inline nodes is one text, so that its pieces flow and wrap together. The inherited
 * style comes after the page's look and wins over it.
 */
function HtmlText({ nodes, inherited }: { nodes: HtmlNode[]; inherited: Inherited }) {
  const { text, base } = use(HtmlDrawingContext);
  return (
    <Text testID="html" style={[text, inherited.style]}>
      {Platform.OS === 'android' && base.writingDirection === 'rtl' && RIGHT_TO_LEFT_MARK}
      <HtmlPieces nodes={nodes} script={inherited.script} />
    </Text>
  );
}

function HtmlPieces({ nodes, script }: { nodes: HtmlNode[]; script?: 'sup' | 'sub' }) {
  return nodes.map((node, place) => {
    // Raised and lowered text is made of other characters, not of a style: within a sup, "9"
    // becomes "⁹".
    if (typeof node === 'string') return script ? scriptText(node, script) : node;
    return <HtmlPiece key={String(place)} element={node} script={script} />;
  });
}

function HtmlPiece({ element, script }: { element: HtmlElement; script?: 'sup' | 'sub' }) {
  const { base, renderers, onLinkPress } = use(HtmlDrawingContext);
  const { tag, children, place } = element;
  // An anchor whose address is of no use is drawn as ordinary text, with nothing to press.
  const link = tag === 'a' && addressOf(element);
  // The element's own style comes last, so it wins over that of its tag. What the blocks around
  // have set is not repeated here, since a text within a text inherits it.
  const style = [tagStyle(element, base), ownStyle(element)];
  // The nearest sup or sub counts for all the text within, until another one is nested there.
  const pieces = <HtmlPieces nodes={children} script={tag === 'sup' || tag === 'sub' ? tag : script} />;
  const content = link ? (
    <LinkText testID="html" onPress={(event) => onLinkPress(event, link)} style={style}>
      {pieces}
    </LinkText>
  ) : (
    <Text testID="html" style={style}>
      {pieces}
    </Text>
  );
  // The renderer gets the finished piece, link and all, and may wrap it or leave it out.
  return ofTag(renderers, tag)?.({ element, content, place }) ?? content;
}

/**
 * The component for the tag is chosen first and then handed to the caller's renderer as content,
 * so a renderer for "ul" can still show the usual list.
 */
function HtmlBlock({ element, inherited }: ElementProps) {
  const { renderers } = use(HtmlDrawingContext);
  const { tag, place } = element;
  const BuiltIn = ofTag(builtIn, tag) ?? Plain;
  const content = <BuiltIn element={element} inherited={inherited} />;
  return ofTag(renderers, tag)?.({ element, content, place }) ?? content;
}

/** A tag can be any word of the server's, "constructor" too. */
function ofTag<Entry>(table: Record<string, Entry>, tag: string): Entry | undefined {
  // A plain look at table[tag] would go on to the prototype: for "constructor" it finds the
  // function Object, which would then be used as a component or a renderer.
  return Object.hasOwn(table, tag) ? table[tag] : undefined;
}

/**
 * The components are function declarations, so they can be named here before they appear. The
 * styles are a constant further down, which is read only when something is drawn.
 */
const builtIn: Record<string, (props: ElementProps) => ReactNode> = {
  ul: List,
  ol: List,
  table: Table,
  tr: Row,
  a: LinkedBlock,
  img: ({ element }) => <HtmlPicture attributes={element.attributes} />,
  video: Video,
  hr: () => <View style={styles.line} />,
};

const SPACED = ['p', 'h1', 'h2', 'h3', 'h4', 'h5', 'h6', 'blockquote', 'pre', 'dl', 'figure'];

function Plain({ element, inherited }: ElementProps) {
  const { tag } = element;
  const isHeading = /^h\d$/.test(tag);
  const space = isHeading ? styles.heading : SPACED.includes(tag) && styles.paragraph;
  const content = <Inner element={element} inherited={inherited} />;
  // A tag without margins, such as div or li, adds no view: its blocks stand in the column
  // directly.
  if (!space) return content;
  return (
    <View accessibilityRole={isHeading ? 'header' : undefined} style={space}>
      {content}
    </View>
  );
}

function Inner({ element, inherited }: ElementProps) {
  const { base } = use(HtmlDrawingContext);
  const { tag, children } = element;
  // Later entries win: first what the blocks around have set, then the look of the tag, then the
  // element's own style. The whole list is handed on, so it grows by one level with each block.
  const style = [inherited.style, tagStyle(element, base), ownStyle(element)];
  const script = tag === 'sup' || tag === 'sub' ? tag : inherited.script;
  return <HtmlContent nodes={children} inherited={{ style, script }} />;
}

function List({ element, inherited }: ElementProps) {
  const { isTurned, list, base } = use(HtmlDrawingContext);
  // Puts the dot at half the height of the first line. With a line of 20 and a dot of 9 the margin
  // is 5.5.
  const onFirstLine = { marginTop: ((base.lineHeight ?? 0) - DOT) / 2 };
  // Text directly within the list, such as the line breaks between its items, would get a dot of
  // its own.
  const items = element.children.filter((child) => typeof child !== 'string');
  return (
    <View role="list" style={[styles.list, list]}>
      <Gradually>
        {items.map((item, place) => (
          <View key={String(place)} role="listitem" style={[styles.item, isTurned && styles.turned]}>
            <View style={[styles.dot, onFirstLine]} />
            <View style={styles.itemText}>
              <HtmlBlock element={item} inherited={inherited} />
            </View>
          </View>
        ))}
      </Gradually>
    </View>
  );
}

/**
 * The rows may stand deeper, within a tbody for instance, so the widths reach them through a
 * context and not as props.
 */
function Table(props: ElementProps) {
  const { isTurned, base, text } = use(HtmlDrawingContext);
  const scroller = useRef<ScrollView>(null);
  const { width, fontScale } = useWindowDimensions();
  const room = width - TABLE_MARGINS;
  // The widths are worked out from the same element that is drawn below. With the one from the
  // props, cells and columns might not match.
  const element = withFullRows(props.element);
  // The font size is scaled as the phone's settings scale the text, so larger letters are reckoned
  // with.
  const columns = columnWidths(element, room, (base.fontSize ?? 0) * fontScale, CELL_FRAME);
  const table = (
    <ColumnsContext value={columns}>
      <View style={[styles.table, isTurned && styles.turnedTable]}>
        <Inner {...props} element={element} />
      </View>
    </ColumnsContext>
  );
  // One point too many still counts as fitting: a window of 390 leaves room for 330, and columns
  // of 331 in all do not scroll.
  if (sumOf(columns) <= room + 1) return <View style={styles.tableRoom}>{table}</View>;
  // A turned table has its first column at the right end. The scroller can go there only when its
  // content has a size, so it does so on each change of that size, without a visible movement.
  return (
    <View style={styles.tableRoom}>
      <Text style={[text, styles.goesOn]}>{t('tableGoesOn')}</Text>
      <ScrollView
        ref={scroller}
        horizontal
        onContentSizeChange={() => isTurned && scroller.current?.scrollToEnd({ animated: false })}
      >
        {table}
      </ScrollView>
    </View>
  );
}

function Row({ element, inherited }: ElementProps) {
  const { isTurned } = use(HtmlDrawingContext);
  const columns = use(ColumnsContext);
  const cells = element.children.filter((child) => typeof child !== 'string');
  // A cell begins after the columns that the cells before it take up, and is as wide as all that
  // it spans. With columns of 50, 60 and 70, a first cell that spans two is 110 wide, and the next
  // one starts at the third column with 70.
  const widthOf = (cell: HtmlElement, place: number) => {
    const column = columnsOf(cells.slice(0, place));
    return sumOf(columns.slice(column, column + spanOf(cell)));
  };
  // A continued cell has no line above it, so it looks like one with the cell over it. Centring is
  // laid over the inherited style, but the cell's own style is added later and can still change
  // it.
  return (
    <View style={[styles.row, isTurned && styles.turned]}>
      {cells.map((cell, place) => (
        <View
          key={String(place)}
          style={[styles.cell, cell.isContinued && styles.continued, { width: widthOf(cell, place) }]}
        >
          <HtmlBlock element={cell} inherited={{ ...inherited, style: [inherited.style, styles.cellText] }} />
        </View>
      ))}
    </View>
  );
}

/** A link around a picture or around whole paragraphs. */
function LinkedBlock(props: ElementProps) {
  const { onLinkPress } = use(HtmlDrawingContext);
  const address = addressOf(props.element);
  // Without a usable address the content is drawn all the same, only not as something to press.
  if (!address) return <Inner {...props} />;
  return (
    <Pressable accessibilityRole="link" onPress={(event) => onLinkPress(event, address)}>
      <Inner {...props} />
    </Pressable>
  );
}

function Video({ element }: ElementProps) {
  const source = element.children.find((child) => typeof child !== 'string' && child.tag === 'source');
  // The video's own src goes first, then that of its first source element. If neither is there,
  // nothing is drawn.
  const address = element.attributes.src ?? (typeof source === 'object' && source.attributes.src);
  return address && <VideoView source={serviceUrl(address)} style={styles.video} />;
}

/**
 * The upright lines of a table are made of halves: two neighbouring cells give 0.5 each, and at
 * the outer edge the table adds the half that is missing.
 */
const styles = createStyles({
  paragraph: { marginBottom: 10 },
  heading: { marginTop: 8, marginBottom: 8 },
  line: { height: 1, marginVertical: 12, backgroundColor: '$gray6' },
  list: { marginTop: 8 },
  turned: { flexDirection: 'row-reverse' },
  item: { flexDirection: 'row', gap: 8, marginBottom: 8, paddingTop: 2 },
  itemText: { flex: 1 },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, backgroundColor: '$primaryColor2' },
  tableRoom: { marginVertical: 10 },
  goesOn: { marginBottom: 4, color: '$gray3' },
  turnedTable: { alignSelf: 'flex-end' },
  // The cells draw the lines above them.
  table: {
    alignSelf: 'flex-start',
    borderLeftWidth: 0.5,
    borderRightWidth: 0.5,
    borderBottomWidth: 1,
    borderColor: '$gray2',
  },
  row: { flexDirection: 'row' },
  cell: {
    justifyContent: 'center',
    padding: CELL_PADDING,
    borderTopWidth: 1,
    borderLeftWidth: 0.5,
    borderRightWidth: 0.5,
    borderColor: '$gray2',
  },
  continued: { borderTopWidth: 0 },
  cellText: { textAlign: 'center' },
  video: { width: '100%', aspectRatio: 16 / 9, marginVertical: 8 },
});
