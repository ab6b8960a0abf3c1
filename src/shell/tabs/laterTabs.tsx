/*
 * Supplies tab components whose real screens come later through one shared store, laterScreens.
 * Each component subscribes to the store, shows a loader while its entry is absent, and is drawn
 * again with the screen once the entry is set.
 */
import { createElement } from 'react';

import type { LoadScreen, RouteScreens } from '#/core/routes';
import { QVLoader } from '#/ui/status/QVLoader';
import { tinyStore, useTinyStore } from '#/ui/tinyStore';

/** The features' screens, once they have arrived. A tab that shows one of them costs the first screen nothing. */
export const laterScreens = tinyStore<RouteScreens & { QVPregnancyPIS?: LoadScreen }>({});

/**
 * The loader function runs at every drawing, so it has to return the same component each time; a
 * new one would make React remount the screen and lose its state.
 */
export function PregnancyTab() {
  const load = useTinyStore(laterScreens).QVPregnancyDetails;
  return load ? createElement(load()) : <QVLoader visible />;
}

/**
 * Hands the navigator's props on, so the screen gets its route and navigation as if it were
 * registered directly.
 */
export function QuestionsTab(props: object) {
  const load = useTinyStore(laterScreens).QVLatestQuestions;
  return load ? createElement(load(), props) : <QVLoader visible />;
}

export function ChildTab(props: object) {
  const load = useTinyStore(laterScreens).QVPregnancyPersona;
  return load ? createElement(load(), props) : <QVLoader visible />;
}

export function ToolsTab() {
  const load = useTinyStore(laterScreens).QVPregnancyTools;
  return load ? createElement(load()) : <QVLoader visible />;
}

export function MenuTab(props: object) {
  const load = useTinyStore(laterScreens).QVProfileVC;
  return load ? createElement(load(), props) : <QVLoader visible />;
}

export function CommunityTab(props: object) {
  const load = useTinyStore(laterScreens).QVPregnancyPIS;
  return load ? createElement(load(), props) : <QVLoader visible />;
}
