import { type ComponentProps, useRef } from 'react';
import { Animated, ScrollView } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { useKeyboard } from '#/ui/fields/keyboard';
import { useCutOff } from '#/ui/hooks/useCutOff';
import { QVImage } from '#/ui/icons/QVImage';

type Props = ComponentProps<typeof ScrollView> & {
  /** Of what slides in: the arrow would stand there before it. */
  appearance?: Animated.Value;
};

/**
 * For an alert or a sheet. With an arrow below while more follows: a long text may end right at the edge, and its answers lie
 * beyond it.
 */
export function ScrollWithArrow({ appearance, ...props }: Props) {
  const scroller = useRef<ScrollView>(null);
  const { isCutOff, showRest, measures } = useCutOff(scroller);
  // The keyboard leaves no room for it, and whoever types knows that more is behind.
  const [isTyping] = useKeyboard();
  return (
    <>
      <ScrollView ref={scroller} scrollEnabled={isCutOff} {...measures} {...props} />
      {!isTyping && showRest && (
        <Animated.View style={appearance && [styles.onSheet, { opacity: appearance }]}>
          <Pressable
            testID="more_below"
            // A screen reader goes on by itself.
            accessible={false}
            aria-hidden
            tabIndex={-1}
            onPress={showRest}
            style={styles.more}
          >
            <QVImage source="ic_arrow_down" tintColor={themeValue('$primaryColor')} style={{ size: 24 }} />
          </Pressable>
        </Animated.View>
      )}
    </>
  );
}

const styles = createStyles({
  more: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  onSheet: { backgroundColor: 'white' },
});
