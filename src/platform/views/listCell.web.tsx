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
    const last: Size = { clientWidth: 0, clientHeight: UNSEEN_HEIGHT };
    // Every row is asked at every step of a flick, and each look at the view takes time.
    return {
      get clientWidth() {
        last.clientWidth = view.current?.clientWidth || last.clientWidth;
        return last.clientWidth;
      },
      get clientHeight() {
        const height = view.current?.clientHeight ?? 0;
        if (height > 0 || view.current?.clientWidth) last.clientHeight = height;
        return last.clientHeight;
      },
    };
  }, []);

  return (
    <View ref={view} onLayout={onLayout} style={style}>
      {children}
    </View>
  );
}
