import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';

import { onBackButton } from '#/platform/backButton';
import { LAYERS, type Layer } from './layers';

type Place = Layer | 'screen' | 'navigator';

/** Who is asked for the back button, in this order. Within a layer, whoever took it last. */
const ORDER: readonly Place[] = [...[...LAYERS].reverse(), 'screen', 'navigator'];

type Holder = { layer: Place; takePress: () => boolean };

const holders: Holder[] = [];
let stopListening: (() => void) | undefined;

/**
 * While `active`, the phone's back button calls `onBack` and does nothing else. A screen gets it only while it is
 * the focused one, and while no sheet or alert is open.
 */
export function useBackButton(active: boolean, onBack: () => void, layer: Place = 'screen'): void {
  const screen = use(NavigationContext);
  const takePress = useEffectEvent(() => {
    // The screens lower in the stack stay mounted.
    if (screen && !screen.isFocused()) return false;
    onBack();
    return true;
  });

  useEffect(() => (active ? hold({ layer, takePress: () => takePress() }) : undefined), [active, layer]);
}

function hold(holder: Holder): () => void {
  holders.unshift(holder);
  // Anew each time, which puts it before the listener that the navigator has on Android.
  stopListening?.();
  stopListening = onBackButton(offerPress);
  return () => {
    holders.splice(holders.indexOf(holder), 1);
    if (holders.length === 0) stopListening?.();
  };
}

/** Whether somebody has taken the press. */
export function offerPress(): boolean {
  return ORDER.some((layer) => holders.some((holder) => holder.layer === layer && holder.takePress()));
}
