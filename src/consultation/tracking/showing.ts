import { consultationScreen, isRoomOf, isStepOf } from '#/consultation/flow/steps';
import { isChat, type Stage } from '#/consultation/shared/consultationRecord';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { TargetRoute } from '#/core/routes';

/**
 * Where a consultation finds the member: in its chat or call, where it is waited for, free for it, or busy. Free is who
 * is at the tabs, or still at its own question since the answer was lost that it has been sent.
 */
type Place = 'room' | 'wait' | 'free' | 'elsewhere';

type Sight = {
  stage: Stage;
  /** A call that rings in the app, a chat, or what needs no screen but the waiting room. */
  by: 'call' | 'chat' | 'phone';
  /** The app has not known of it before. */
  isNew: boolean;
  place: Place;
};

/**
 * What the app does by itself when a consultation has come a step further. With "offer" it opens nothing: the way
 * there stands in a bar, until the member uses it. No answer ever closes what the member has open.
 */
export function howToShow({ stage, by, isNew, place }: Sight): 'open' | 'offer' | 'nothing' {
  if (place === 'room') return 'nothing';
  if (stage === 'begun' && by === 'call') return 'open';
  if (stage === 'begun' && by === 'chat') return place === 'elsewhere' ? 'offer' : 'open';
  if (place === 'wait') return 'nothing';
  return isNew && place === 'free' ? 'open' : 'offer';
}

const { inWaitingRoom } = consultationScreen;
/** What the waiting room itself opens: the reasons for a cancel, and its videos. */
const ofWaitingRoom: readonly string[] = ['QVRejectReasons', 'QVVideoPlayer', 'QVVPlayer'];
export const isOfWaitingRoom = ({ name }: TargetRoute): boolean => ofWaitingRoom.includes(name);

export function placeOf(id: number, screens: readonly TargetRoute[]): Place {
  const [, ...aboveTabs] = screens;
  if (aboveTabs.some((screen) => isRoomOf(id, screen))) return 'room';
  if (aboveTabs.length === 0) return 'free';
  const place = aboveTabs.findLast((screen) => !isOfWaitingRoom(screen));
  if (place?.name === inWaitingRoom) return 'wait';
  return place && isStepOf(id, place) ? 'free' : 'elsewhere';
}

/** How the doctor reaches the member. */
export const roadOf = ({ medium, voip }: ConsultationRequest): Sight['by'] =>
  isChat(medium) ? 'chat' : voip ? 'call' : 'phone';
