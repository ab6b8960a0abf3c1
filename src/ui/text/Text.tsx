import { type ComponentProps, createContext, type ReactNode, type RefCallback, use } from 'react';
import {
  type HostInstance,
  PixelRatio,
  Platform,
  Text as PlatformText,
  StyleSheet,
  type TextProps,
} from 'react-native';
import { reverse } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { withUnitsInOrder } from './unitOrder';

/** The app's font sets its letters above the middle of their line, which Android evens out. */
const standsHigh = Platform.OS !== 'android';

/** Larger letters grow by as many points as those of this size: so do the titles of the phones' own apps. */
const BODY_SIZE = 16;

/** True inside a text, whose pieces take its font and side over. */
const InsideText = createContext(false);

type Props = ComponentProps<typeof PlatformText> & { ref?: RefCallback<HostInstance> };

/** In a layer over the screen: takes the view of its first title, to which the focus goes. */
export const LayerTitle = createContext<RefCallback<HostInstance> | undefined>(undefined);

/**
 * Every text that the app shows. Its test id is the key of the shown text, the same in both languages, while a
 * screen reader reads the text itself.
 */
export function Text({ testID, style, children, ...props }: Props) {
  const isPiece = use(InsideText);
  const asTitle = use(LayerTitle);
  const identifier = testID || reverse(firstPiece(children));
  return (
    <InsideText value={true}>
      <PlatformText
        testID={identifier}
        // Left open otherwise: with `true`, Android would stop at a button and once more at its label.
        accessible={identifier === '' ? false : undefined}
        // What another control says: Android reads it otherwise.
        importantForAccessibility={props.accessible === false ? 'no' : undefined}
        {...(props.accessibilityRole === 'header' && asTitle && { ref: asTitle })}
        {...props}
        {...(PixelRatio.getFontScale() > 1 && inLargeLetters(props, StyleSheet.flatten(style)?.fontSize))}
        style={isPiece ? style : [styles.text, standsHigh && styles.lowered, style]}
      >
        {inOrder(children)}
      </PlatformText>
    </InsideText>
  );
}

/** How far a text grows, and the lines that it may then take: its letters are both wider and higher. */
function inLargeLetters({ numberOfLines, maxFontSizeMultiplier }: TextProps, size = 0) {
  const asked = PixelRatio.getFontScale();
  // A piece without a size of its own takes this over from the text around it.
  const most = maxFontSizeMultiplier ?? (size > BODY_SIZE ? 1 + ((asked - 1) * BODY_SIZE) / size : undefined);
  return {
    maxFontSizeMultiplier: most,
    numberOfLines: numberOfLines && Math.ceil(numberOfLines * Math.min(asked, most ?? asked) ** 2),
  };
}

/**
 * Doctors write "1½" and "-20" in answers, chats and prescriptions too. What has a mark already is in order, unless that is
 * the whole line's.
 */
function inOrder(content: ReactNode): ReactNode {
  if (Array.isArray(content)) return content.map(inOrder);
  if (typeof content !== 'string' || content.includes('\u200E', 1)) return content;
  return isRTL() || /[ء-ي]/.test(content) ? withUnitsInOrder(content) : content;
}

function firstPiece(content: unknown): string {
  const piece = Array.isArray(content) ? content[0] : content;
  return typeof piece === 'string' || typeof piece === 'number' ? String(piece) : '';
}

const styles = createStyles({
  text: { fontFamily: '$fontRegularNew', color: '$gray1', textAlign: '$defaultTextAlign' },
  lowered: { top: 2 },
});
