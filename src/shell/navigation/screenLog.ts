import type { NavigationState, PartialState } from '@react-navigation/native';

import { qv_log } from '#/core/logger';

type State = NavigationState | PartialState<NavigationState>;

/** Reports each change of the visible screen. */
export function screenLog() {
  let last: { key?: string; name: string } | undefined;
  return function log(state: State): void {
    const outer = selected(state);
    // The tabs stand in one screen, so there it is the tab that shows.
    const { route, before } = outer.route?.state ? selected(outer.route.state) : outer;
    // Something may also have changed on a screen below.
    if (!route || (last && route.key === last.key)) return;
    qv_log('screen', { from: last?.name ?? before, to: route.name, params: route.params });
    last = route;
  };
}

function selected({ routes, index = routes.length - 1 }: State) {
  return { route: routes[index], before: routes[index - 1]?.name };
}
