import { type ComponentType, createElement } from 'react';

import type { LoadScreen } from '#/core/routes';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { QVLoader } from '#/ui/status/QVLoader';
import type { shellViews } from './featureRoutes';

type Name = keyof typeof shellViews;

/** Filled when the features' screens have arrived. */
export const laterViews = tinyStore<Partial<Record<Name, LoadScreen>>>({});

/** Stands for a view that the first picture does without, and waits for it. An import would bring it into the start. */
export function later(name: Name): ComponentType {
  // biome-ignore lint/correctness/noComponentHookFactories: made once, at the top of a file
  return function Later(props) {
    const load = useTinyStore(laterViews)[name];
    return load ? createElement(load(), props) : <QVLoader visible />;
  };
}
