import {
  type ReactNode,
  type Ref,
  type RefCallback,
  use,
  useCallback,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type HostInstance, type StyleProp, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { focusOn, outOfReach, whereFocusIs } from '#/platform/views/screenReader';
import { useChangeUnderFinger } from '#/ui/buttons/underFinger';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { LayerTitle } from '#/ui/text/Text';

/**
 * What may lie over the screens, from the lowest to the highest. The root view draws them in this order. What has come
 * by itself, such as a call, is a screen over all that was open before it: `openOver`.
 */
export const LAYERS = ['choices', 'cover', 'window', 'sheet', 'lock', 'alert'] as const;

export type Layer = (typeof LAYERS)[number];

const openLayers = tinyStore<readonly Layer[]>([]);

/** While `isOpen`, nothing behind the layer can be reached. Then the focus goes back to what has opened it. */
export function useLayer(layer: Layer, isOpen: boolean): void {
  useChangeUnderFinger(isOpen);
  // Before the layer's content takes the focus.
  useLayoutEffect(() => {
    if (!isOpen) return;
    const returnFocus = whereFocusIs();
    const openBefore = openLayers.get();
    openLayers.set([...openBefore, layer]);
    return () => {
      const open = openLayers.get();
      const left = open.filter((_, place) => place !== open.lastIndexOf(layer));
      openLayers.set(left);
      // What has opened meanwhile keeps it, or takes it now. By then the screen can take it again.
      if (left.every((one) => openBefore.includes(one))) setTimeout(returnFocus);
    };
  }, [layer, isOpen]);
}

/** Any, or this one. */
export const isLayerOpen = (layer?: Layer): boolean =>
  layer ? openLayers.get().includes(layer) : openLayers.get().length > 0;

/** Puts a view out of reach for screen readers and keyboards while this layer is open, or one above it. */
function useBehind(layer: Layer) {
  const open = useTinyStore(openLayers);
  return outOfReach(open.some((one) => LAYERS.indexOf(one) >= LAYERS.indexOf(layer)));
}

/**
 * For a layer's own view. An iPhone passes over what stands beside a modal one, though it be hidden: over the layers above
 * it, and over the call for which it was put aside.
 */
export function useModal(above: Layer, isAside: boolean) {
  const reach = useBehind(above);
  return { ...reach, accessibilityViewIsModal: !isAside && !reach['aria-hidden'] };
}

type BehindProps = { layer: Layer; style?: StyleProp<ViewStyle>; children: ReactNode };

export function Behind({ layer, style = styles.whole, children }: BehindProps) {
  return (
    <View {...useBehind(layer)} style={style}>
      {children}
    </View>
  );
}

type TitleFirstProps = {
  /** False while the layer can't take the focus. Another value leads it to the title again. */
  opening?: false | number | string;
  children: (ref: Ref<View>) => ReactNode;
};

/** Leads the focus to the title in a layer as it opens, or to the layer's own view, which it gives the `ref`. */
export function TitleFirst({ opening = 0, children }: TitleFirstProps) {
  const [views] = useState(() => ({ title: seat(), whole: seat() }));
  useChangeUnderFinger(opening);
  useEffect(() => {
    const view = views.title.current() ?? views.whole.current();
    if (opening !== false && view) focusOn(view, views.whole.current());
  }, [opening, views]);
  return <LayerTitle value={views.title.ref}>{children(views.whole.ref)}</LayerTitle>;
}

/**
 * For a view that goes on in place: it asks the next thing, or its buttons now do something else. `step` tells one from
 * the other. The result is the `ref` of the title, to which the focus goes then. A button of the next step needs a `key`
 * of its own, or it is the old one, with a screen reader still on it.
 */
export function useChangeInPlace(step: string | number): RefCallback<HostInstance> {
  const asLayerTitle = use(LayerTitle);
  const title = useRef<HostInstance>(null);
  const shown = useRef(step);
  useChangeUnderFinger(step);
  useEffect(() => {
    if (shown.current === step) return;
    shown.current = step;
    if (title.current) focusOn(title.current);
  }, [step]);
  return useCallback(
    (view) => {
      const leaveLayer = asLayerTitle?.(view);
      title.current = view;
      return () => {
        title.current = null;
        leaveLayer?.();
      };
    },
    [asLayerTitle],
  );
}

/** Keeps the first view that takes it. */
function seat() {
  let held: HostInstance | null = null;
  return {
    current: () => held,
    ref(view: HostInstance | null) {
      held ??= view;
      return () => {
        if (held === view) held = null;
      };
    },
  };
}

const styles = createStyles({ whole: { flex: 1 } });
