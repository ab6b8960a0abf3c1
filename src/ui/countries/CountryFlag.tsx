import { View } from 'react-native';
import { SvgXml } from 'react-native-svg';

import { createStyles } from '#/core/theme/styles';

/** A country's flag, by the country's ISO code; room of its size for a code without one. */
export function CountryFlag({ code, size = 24 }: { code: string | null | undefined; size?: number }) {
  const drawing = drawingOf(code ?? '');
  return (
    <View aria-hidden style={[styles.flag, { width: size, height: (size * 2) / 3 }]}>
      {drawing && <SvgXml xml={drawing} width="100%" height="100%" />}
    </View>
  );
}

/** The drawings are one large module, loaded when the first flag shows. */
function drawingOf(code: string): string | undefined {
  const drawings: Record<string, string | undefined> = require('country-flag-icons/string/3x2');
  return drawings[code];
}

const styles = createStyles({
  // A thin edge, since many flags are white at a side.
  flag: { overflow: 'hidden', borderRadius: 3, boxShadow: '0 0 0 1px rgba(23, 23, 37, 0.1)' },
});
