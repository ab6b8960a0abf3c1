import type { NavigationState, PartialState } from '@react-navigation/native';

import { qv_log } from '#/core/logger';

type State = NavigationState | PartialState<NavigationState>;

/** Reports each change of the visible screen. */
export function screenLog() {
  let last: string | undefined;
  return function log(state: State): void {
    const outer = selected(state);
    // The tabs stand in one screen, so there it is the tab that shows.
    const shown = outer.route?.state ? selected(outer.route.state) : outer;
    if (!shown.route) return;
    qv_log('screen', { from: last ?? shown.before, to: shown.route.name, params: shown.route.params });
    last = shown.route.name;
  };
}

function selected({ routes, index = routes.length - 1 }: State) {
  return { route: routes[index], before: routes[index - 1]?.name };
}
