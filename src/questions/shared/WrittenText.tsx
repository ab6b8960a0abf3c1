import type { ComponentProps } from 'react';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';

const BEGINS_IN_ARABIC = /^[^a-z]*[\u0621-\u064A]/i;

/** What an asker or a doctor wrote. Arabic stands at the right in the English app too. */
export function WrittenText({ style, ...props }: ComponentProps<typeof Text> & { children?: string }) {
  return <Text {...props} style={[style, BEGINS_IN_ARABIC.test(props.children ?? '') && styles.arabic]} />;
}

const styles = createStyles({ arabic: { textAlign: '$forceRightAlign', writingDirection: 'rtl' } });
