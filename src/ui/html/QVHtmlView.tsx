import { useDeferredValue } from 'react';
import {
  type DimensionValue,
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
} from 'react-native';
import { openWebAddress } from '#/core/links/openWebAddress';
import { createStyles } from '#/core/theme/styles';
import { parseHtml } from '#/core/utils/htmlTree';
import { isRTL } from '#/platform/language';
import { withUnitsInOrder } from '../text/unitOrder';
import { HtmlContent, HtmlDrawingContext, type HtmlRenderer } from './HtmlContent';
import { opensPhoneOrMail } from './textLinks';

export type { HtmlRenderer } from './HtmlContent';

type Props = {
  html?: string | null;
  /** For addresses of the web. Without it they open in the phone's browser. */
  onLinkPress?: (event: GestureResponderEvent, address: string) => void;
  /** Draw elements in place of the view itself, by their tag. */
  renderers?: Record<string, HtmlRenderer | undefined>;
  /** Tags that are left out with all that they hold. */
  ignoredTags?: readonly string[];
  /** For texts in the language of the app. Others are Arabic in both languages. */
  disableForceRTL?: boolean;
  /** The width of lists. */
  widths?: DimensionValue;
  /** Laid over every text. */
  fontStyle?: StyleProp<TextStyle>;
  /** A long text is drawn in steps. This is told of the last. */
  onWhole?: () => void;
};

/** A text of the server's with its headings, lists, tables, links and pictures, drawn with the app's own views. */
export function QVHtmlView({
  html,
  onLinkPress = (_, address) => openWebAddress(address),
  renderers = {},
  ignoredTags = [],
  disableForceRTL = false,
  widths = '90%',
  fontStyle,
  onWhole,
}: Props) {
  // As texts, they only change with what they say: a long page is not read anew whenever its screen is drawn.
  const counted = Object.keys(renderers).join(' ');
  const ignored = ignoredTags.join(' ');
  const nodes = parseHtml(withUnitsInOrder(html ?? ''), {
    countedTags: counted.split(' '),
    ignoredTags: ignored.split(' '),
  });

  const isTurned = !disableForceRTL && !isRTL();
  const ownStyle = disableForceRTL ? (isRTL() ? styles.plain : styles.plainLeftToRight) : styles.rightToLeft;
  const drawing = {
    text: [ownStyle, fontStyle],
    base: StyleSheet.flatten([ownStyle, fontStyle]),
    isTurned,
    list: { width: widths, minWidth: '90%', alignSelf: isTurned ? 'flex-end' : 'flex-start' } as const,
    renderers,
    onLinkPress(event: GestureResponderEvent, address: string) {
      if (!opensPhoneOrMail(address)) onLinkPress(event, address);
    },
  };
  return (
    <HtmlDrawingContext value={useDeferredValue(drawing)}>
      <View>
        <HtmlContent nodes={nodes} onWhole={onWhole} />
      </View>
    </HtmlDrawingContext>
  );
}

const PLAIN = {
  color: '$gray1',
  fontFamily: '$fontRegularNew',
  fontSize: '$14n',
  lineHeight: 22,
  textAlign: '$defaultTextAlign',
} as const;

const styles = createStyles({
  rightToLeft: {
    color: '$gray1',
    fontFamily: '$fontRegularNew',
    fontSize: '$12n',
    lineHeight: 20,
    textAlign: '$forceRightAlign',
    writingDirection: 'rtl',
  },
  plain: { ...PLAIN, writingDirection: 'rtl' },
  plainLeftToRight: { ...PLAIN, writingDirection: 'ltr' },
});
