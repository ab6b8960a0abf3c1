import type { Member } from '#/core/records/member';
import { keyValue } from '#/platform/storage/keyValue';
import { QVRateAppPopUp } from '#/settings/rating/QVRateAppPopUp';
import { isFinished } from '#/settings/rating/rateAppState';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

/** One sheet leaves before the next comes. */
const REOPEN_MS = 200;

type Options = {
  /** Whatever the number of prompts that are left. */
  enforce?: boolean;
  props: { loggedUser?: Member | null };
  /** Called when no prompt is left. */
  close?: () => void;
};

/** Asks a member to rate the app, as often as a good rating of a consultation has allowed. */
export async function showRateApp({ enforce = false, props: { loggedUser }, close }: Options): Promise<void> {
  const left = Number.parseInt((await keyValue.get('rateShow')) ?? '', 10);
  if (!enforce && !(left > 0)) return close?.();
  if (!loggedUser) return;
  if (!enforce) await keyValue.set('rateShow', String(left - 1));
  showPopUp(loggedUser.userId);
}

/** Asks anybody to rate the app, until they have finished with the question. */
export async function showNewRateApp(force = false): Promise<void> {
  if (force || !(await isFinished())) showPopUp();
}

function showPopUp(loggedUserId?: number | string): void {
  const startAgain = () => setTimeout(() => showNewRateApp(true), REOPEN_MS);
  QVActionSheet.show({
    disableScroll: true,
    customView: <QVRateAppPopUp loggedUserId={loggedUserId} onEdit={startAgain} />,
  });
}
