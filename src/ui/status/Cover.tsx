import { StyleSheet, View, type ViewProps } from 'react-native';

/** Lies over all of its parent, with its content in the middle. */
export function Cover({ style, ...props }: ViewProps) {
  return <View {...props} style={[styles.cover, style]} />;
}

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
