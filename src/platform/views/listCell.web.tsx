import { type Ref, useImperativeHandle, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

type Size = { clientWidth: number; clientHeight: number };

const UNSEEN_HEIGHT = 200;

/**
 * What a long list puts around each row. In a browser the rows of a covered screen measure nothing, and a list that
 * has learnt this size draws no rows after its next reload. So a covered row tells the size that it last had.
 */
export function ListCell({ ref, onLayout, style, children }: ViewProps & { ref?: Ref<Size> }) {
  const view = useRef<View & Size>(null);

  useImperativeHandle(ref, () => {
    let last: Size = { clientWidth: 0, clientHeight: UNSEEN_HEIGHT };
    const size = () => {
      const { clientWidth = 0, clientHeight = 0 } = view.current ?? {};
      if (clientWidth > 0) last = { clientWidth, clientHeight };
      return last;
    };
    return {
      get clientWidth() {
        return size().clientWidth;
      },
      get clientHeight() {
        return size().clientHeight;
      },
    };
  }, []);

  return (
    <View ref={view} onLayout={onLayout} style={style}>
      {children}
    </View>
  );
}
