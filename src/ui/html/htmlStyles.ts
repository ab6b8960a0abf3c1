import type { TextStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import type { HtmlElement } from '#/core/utils/htmlTree';
import { addressOf } from './textLinks';

const HEADING_SIZE = 18;
const HEADING_LINE = 28;

/** The look that an element's own tag gives to its text. */
export function tagStyle(
  element: HtmlElement,
  { fontSize = 0, lineHeight = 0 }: TextStyle,
): TextStyle | undefined {
  const line = Math.max(HEADING_LINE, lineHeight);
  switch (element.tag) {
    case 'h1':
      // The reader may have chosen a text that is larger than a usual heading.
      return { ...styles.bold, fontSize: Math.max(HEADING_SIZE, fontSize + 2), lineHeight: line };
    case 'h2':
    case 'h3':
      return { ...styles.bold, lineHeight: line };
    case 'h4':
    case 'h5':
    case 'h6':
    case 'b':
    case 'strong':
    case 'th':
    case 'dt':
      return styles.bold;
    case 'a':
      return addressOf(element) ? styles.link : undefined;
    case 'i':
    case 'em':
      return styles.slanted;
    case 'u':
    case 'ins':
      return styles.underlined;
    case 's':
    case 'del':
    case 'strike':
      return styles.struck;
    default:
      return undefined;
  }
}

const COLOR = /^(#[\da-f]{3,8}|[a-z]+|(rgb|hsl)a?\([\d\s.,%/]+\))$/;

/**
 * What the element's `style` says of colour and emphasis. Sides, fonts and sizes are the app's own, so that the
 * text is aligned as its language is read and grows as the reader wants it.
 */
export function ownStyle({ attributes }: HtmlElement): TextStyle | undefined {
  if (!attributes.style && !attributes.color) return undefined;
  const style: TextStyle = {};
  for (const declaration of `${attributes.style ?? ''};color:${attributes.color ?? ''}`.split(';')) {
    const [name = '', value = ''] = declaration
      .toLowerCase()
      .split(':', 2)
      .map((part) => part.trim());
    if (name === 'color' && COLOR.test(value)) style.color = value;
    if (name === 'background-color' && COLOR.test(value)) style.backgroundColor = value;
    if (name === 'font-weight' && /^(bold|[6-9]00)/.test(value)) Object.assign(style, styles.bold);
    if (name === 'font-style' && value === 'italic') Object.assign(style, styles.slanted);
    if (name.startsWith('text-decoration') && /underline/.test(value))
      Object.assign(style, styles.underlined);
    if (name.startsWith('text-decoration') && /line-through/.test(value)) Object.assign(style, styles.struck);
  }
  return style;
}

const styles = createStyles({
  bold: { fontFamily: '$fontBoldNew' },
  link: { color: '$primaryColor' },
  slanted: { fontStyle: 'italic' },
  underlined: { textDecorationLine: 'underline' },
  struck: { textDecorationLine: 'line-through' },
});
