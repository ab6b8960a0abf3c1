/*
 * Builds the table of theme variables and the header options drawn from it. `bootstrap` picks one
 * colour of each edition pair, adds the shared sizes, colours and fonts and the alignments for the
 * current direction, and puts the result in `styleObject`. Stylesheets compare that object's
 * identity to see whether their styles are stale, so it has to be replaced and not changed in
 * place. `navigationBarStyle` copies values out when it is called, so options made earlier keep
 * the old colours.
 */
import { Dimensions, Image, type ImageStyle, type TextStyle, View, type ViewStyle } from 'react-native';

import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { device } from '#/platform/device';
import { isRTL } from '#/platform/language';

/**
 * The number in a name is not the size that it gives: `$14n` is 16, and `$12n` and `$13n` are both
 * 15.
 */
const SIZES = {
  $9n: 11,
  $10n: 12,
  $11n: 13,
  $12n: 15,
  $13n: 15,
  $14n: 16,
  $16n: 18,
  $18n: 20,
  $20n: 22,
  $22n: 24,
  $24n: 26,
  $26n: 28,
} as const;

/** The pregnancy edition's colour first, then the main edition's. */
const EDITION_COLORS = {
  $teal1: ['#984795', '#2257F9'],
  $primaryColor: ['#BE4C96', '#00D1BD'],
  $primaryColor2: ['#6D2B67', '#00D1BD'],
  $primaryDark: ['#DB006F', '#2257F9'],
  $backGroundColor: ['#FFFFFF', '#F1F6F4'],
  $tagBackground: ['#FFF9F9', '#F4FFFA'],
  $componentBackground: ['#FDF4FF', '#F1F6F4'],
  $disabledBackground: ['#DFB6C2', '#E7E7E9'],
  $borderColor: ['#FFBCCF', '#00D1BD'],
  $backGroundIconColor: ['#FFF9F9', '#F1F6F4'],
  $iconColor: ['#984795', '#00D1BD'],
  $pressedButton: ['#BE4C96', '#00a797'],
} as const;

/** The same in both editions. Several keep a name that no longer says their colour. */
const FIXED_COLORS = {
  $secondaryColor: '#984795',
  $orange3: '#E7E7E9',
  $blue: '#7DCFFB',
  $blue1: '#2257F9',
  $red1: '#BE4C96',
  $yellow1: '#984795',
  $yellow2: '#FFAF47',
  $purple1: '#A22C97',
  $purple3: '#5B519B',
  $pink: '#F094BB',
  $pinkDark: '#BC4C94',
  $lightPink: '#FBDDDB',
  $lightBlue: '#F0FCFF',
  $green: '#85C667',
  $gray1: '#171725',
  $gray2: '#454551',
  $gray3: '#74747C',
  $gray4: '#A2A2A8',
  $gray5: '#D1D1D3',
  $gray6: '#E7E7E9',
  $gray7: '#F3F3F4',
  $gray8: '#F9F9FA',
  $yellow: '#984795',
  $red2: '#FFBABA',
  $red3: '#FFF2F2',
  $red4: '#CF274D',
  $blue3: '#327FB3',
  $blue4: '#C5D3F4',
  $blue5: '#F2F9FF',
  $blue6: '#2257F9',
  $backgroundBlue: '#f1f3f6',
  $blueDisable: '#9EA8BD',
  $boyBlue: '#84C8E3',
  $girlPink: '#F48EAE',
} as const;

const FONTS = {
  $fontBoldNew: 'Tajawal-Bold',
  $fontRegularNew: 'Tajawal-Medium',
} as const;

type Side = 'left' | 'right';

export type SizeVariable = keyof typeof SIZES;
export type ColorVariable = keyof typeof EDITION_COLORS | keyof typeof FIXED_COLORS;
export type FontVariable = keyof typeof FONTS;
export type AlignVariable =
  | '$defaultTextAlign'
  | '$reverseTextAlign'
  | '$forceRightAlign'
  | '$forceLeftAlign'
  | '$defaultTextFieldAlign';

export type Theme = Record<SizeVariable, number> &
  Record<ColorVariable | FontVariable, string> &
  Record<AlignVariable, Side>;
export type ThemeVariable = keyof Theme;

/** Empty until `bootstrap`, which replaces it whole. */
export let styleObject = {} as Theme;

/**
 * Call it again after a change of edition or direction, since both are read here and kept in the
 * table. A style read before the first call finds its variables undefined.
 */
export function bootstrap(): void {
  const colors = Object.entries(EDITION_COLORS).map(([name, [pregnancy, main]]) => [
    name,
    pregnancyValue(pregnancy, main),
  ]);
  // No key stands in two of these tables. If one did, the later spread would win without a word.
  styleObject = {
    ...Object.fromEntries(colors),
    ...SIZES,
    ...FIXED_COLORS,
    ...FONTS,
    ...alignments(isRTL()),
  };
}

/** The phone mirrors the sides of a text in a right-to-left layout, but not those of a text field. */
function alignments(rtl: boolean): Record<AlignVariable, Side> {
  // With `rtl` true, `$forceRightAlign` is "left", which the phone mirrors back to the right edge.
  // The default and the reverse stay fixed, because mirroring alone moves them to the proper side.
  // A text field gets no mirroring, so its side is swapped here.
  return {
    $defaultTextAlign: 'left',
    $reverseTextAlign: 'right',
    $forceRightAlign: rtl ? 'left' : 'right',
    $forceLeftAlign: rtl ? 'right' : 'left',
    $defaultTextFieldAlign: rtl ? 'right' : 'left',
  };
}

/** The header options of every stack screen; a screen adds its own title and buttons. Call after `bootstrap`. */
export function navigationBarStyle() {
  // Off iOS the title is placed absolutely, with a width taken from the window at the time of the
  // call: a window of 400 gives 400 - 144 = 256. In the main edition the last spread adds nothing,
  // so `headerBackground` is absent and not merely undefined.
  return {
    headerTintColor: '#FFFFFF',
    headerTitleAllowFontScaling: false,
    headerTitleStyle: {
      fontFamily: styleObject.$fontBoldNew,
      color: 'white',
      fontSize: 20,
      lineHeight: 30,
      textAlign: 'center',
      paddingTop: 0,
      marginRight: 0,
      ...(device.os === 'ios'
        ? { top: 0, left: 0 }
        : { width: Dimensions.get('window').width - TITLE_MARGINS, left: 0, right: 0, position: 'absolute' }),
    } as const satisfies TextStyle,
    headerStyle: {
      backgroundColor: styleObject.$primaryColor,
      shadowOpacity: 0,
      shadowOffset: { width: 0, height: 0 },
      shadowRadius: 0,
      shadowColor: 'transparent',
      borderBottomWidth: 0,
      borderBottomColor: 'transparent',
      elevation: 0,
    } satisfies ViewStyle,
    ...(isPregnancyApp() && { headerBackground: () => <PregnancyHeaderBackground /> }),
  };
}

/** The room that the back arrow and the header's buttons take beside the title on Android. */
const TITLE_MARGINS = 144;

function PregnancyHeaderBackground() {
  const picture = (
    <Image source={require('#/assets/pregSmallBG_new.png')} resizeMode="stretch" style={WHOLE_HEADER} />
  );
  // On iOS the view behind the picture fills the header and shows its colour until the picture is
  // drawn.
  return device.os === 'ios' ? <View style={IOS_HEADER}>{picture}</View> : picture;
}

const WHOLE_HEADER = { width: '100%', height: '100%' } as const satisfies ImageStyle;
/**
 * The same value as the pregnancy edition's `$primaryDark`, written out here, so a change to one
 * does not reach the other.
 */
const IOS_HEADER = { flex: 1, backgroundColor: '#DB006F' } as const;
