import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { CallSession } from '#/platform/media/callSession';
import { type CallEvent, type CallSessionProps, lineAfter } from '#/platform/media/callSessionProps';
import { useAfter } from '#/ui/hooks/useAfter';
import { useIsInFront } from '#/ui/hooks/useIsInFront';

/** Until then the client has left the last session of the same name. */
const BEFORE_NEXT = 3000;
const ends: CallEvent[] = ['sessionDisconnected', 'sendingLost'];

/**
 * A session that is joined anew for as long as it shows: after about a minute without a line its client gives it up. Under
 * another screen it sends nothing: nobody would know that they are seen and heard.
 */
export function LastingSession({ onEvent, sending, ...props }: CallSessionProps) {
  const isInFront = useIsInFront();
  const [isLeft, setIsLeft] = useState(false);
  const isJoined = useRef(false);
  const { audioTrack = false, videoTrack = false } = sending ?? {};

  useAfter(BEFORE_NEXT, () => setIsLeft(false), isLeft);

  // Who allows the microphone during the call is heard only in a session that begins with it.
  const joinWithTracks = useEffectEvent(
    () => isJoined.current && (audioTrack || videoTrack) && setIsLeft(true),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when one of them changes
  useEffect(() => void joinWithTracks(), [audioTrack, videoTrack]);

  const hear = (event: CallEvent) => {
    const line = lineAfter(event);
    if (line) isJoined.current = line === 'there';
    if (ends.includes(event) || (event === 'sessionFailed' && !isJoined.current)) setIsLeft(true);
    onEvent(event);
  };

  const sent = sending && {
    ...sending,
    publishAudio: sending.publishAudio && isInFront,
    publishVideo: sending.publishVideo && isInFront,
  };
  return isLeft ? null : <CallSession {...props} sending={sent} onEvent={hear} />;
}
