import { type ImageStyle, Platform, StyleSheet, type TextStyle } from 'react-native';

import {
  type AlignVariable,
  type ColorVariable,
  type FontVariable,
  type SizeVariable,
  styleObject,
  type Theme,
  type ThemeVariable,
} from './theme';

type Style = TextStyle & Omit<ImageStyle, keyof TextStyle>;

type VariableFor<Property, Value> = Property extends 'textAlign'
  ? AlignVariable
  : Property extends 'fontFamily'
    ? FontVariable
    : number extends Value
      ? SizeVariable
      : string extends Value
        ? ColorVariable
        : never;

type ThemedStyle = { [P in keyof Style]: Style[P] | VariableFor<P, Style[P]> };

/** A colour may be any text, so this is what rejects an unknown variable in its place. */
type KnownVariables<T> = {
  [Name in keyof T]: {
    [P in keyof T[Name]]: T[Name][P] extends `$${string}`
      ? VariableFor<P, P extends keyof Style ? Style[P] : never>
      : T[Name][P];
  };
};

type ResolvedStyles<T> = {
  readonly [Name in keyof T]: {
    -readonly [P in keyof T[Name]]: T[Name][P] extends ThemeVariable ? Theme[T[Name][P]] : T[Name][P];
  };
};

/**
 * `StyleSheet.create` whose values may be theme variables ("$primaryColor", "$14n"). A style is made when it
 * is first used, so that sheets can stand at module level, and made again when the theme has changed.
 */
export function createStyles<const T extends Record<string, ThemedStyle>>(
  styles: T & KnownVariables<T>,
): ResolvedStyles<T> {
  const sheet = {};
  for (const [name, style] of Object.entries<ThemedStyle>(styles)) {
    let madeFrom: Theme | undefined;
    let made: unknown;
    Object.defineProperty(sheet, name, {
      enumerable: true,
      get() {
        if (madeFrom !== styleObject) {
          madeFrom = styleObject;
          made = StyleSheet.create({ [name]: resolveStyle(style) })[name];
        }
        return made;
      },
    });
  }
  return sheet as ResolvedStyles<T>;
}

/** A variable's value, for colours and sizes that a control takes as a property. */
export function themeValue<Name extends ThemeVariable>(name: Name): Theme[Name] {
  return styleObject[name];
}

function resolveStyle(style: ThemedStyle): Style {
  return Object.fromEntries(
    Object.entries(style).map(([property, value]) => {
      const resolved = isVariable(value) ? styleObject[value] : value;
      const ofTextField = value === '$defaultTextFieldAlign';
      return [property, property === 'textAlign' && !ofTextField ? mirroredSide(resolved) : resolved];
    }),
  );
}

function isVariable(value: unknown): value is ThemeVariable {
  return typeof value === 'string' && value.startsWith('$');
}

/**
 * In a right-to-left layout a phone shows a text's "left" on the right; a browser does so only for "start".
 * No phone does it for text fields, whose side is `$defaultTextFieldAlign`.
 */
function mirroredSide(side: unknown): unknown {
  if (Platform.OS !== 'web') return side;
  return side === 'left' ? 'start' : side === 'right' ? 'end' : side;
}
