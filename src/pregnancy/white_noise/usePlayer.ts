import { useEffect, useEffectEvent, useState } from 'react';

import { useEvent } from '#/core/events';
import type { WhiteNoiseTrack } from '#/core/records/pregnancy';
import { playbackService } from '#/platform/media/playbackService';
import { serviceUrl } from '#/platform/network/http';
import { steadyNow } from '#/platform/steadyClock';

const SECOND = 1000;
/** The ring stands full for a moment before the sound stops. */
const EXTRA_SECONDS = 2;

/** Repeats a track while its screen is open: without end, or until the chosen minutes are over. */
export function usePlayer({ title, audioMedia }: WhiteNoiseTrack) {
  const url = audioMedia?.url;
  const [isPlaying, setIsPlaying] = useState(false);
  const [minutes, setMinutes] = useState<number>();
  // Counted by the clock, since a locked phone skips timers. A pause does not hold it up.
  const [startedAt, setStartedAt] = useState<number>();
  const [seconds, setSeconds] = useState(0);

  useEffect(() => {
    if (url) playbackService.load({ url: serviceUrl(url), title });
    return () => playbackService.pause();
  }, [url, title]);

  const pause = () => {
    playbackService.pause();
    setIsPlaying(false);
  };
  useEvent('callSounds', pause);

  const stop = () => {
    pause();
    setStartedAt(undefined);
    setSeconds(0);
  };

  const tick = useEffectEvent((since: number) => {
    const passed = Math.floor((steadyNow() - since) / SECOND);
    if (passed >= (minutes ?? 0) * 60 + EXTRA_SECONDS) stop();
    else setSeconds(passed);
  });

  useEffect(() => {
    if (startedAt === undefined) return;
    const timer = setInterval(() => tick(startedAt), SECOND);
    const stopListening = playbackService.onProgress(() => tick(startedAt));
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [startedAt]);

  const toggle = () => {
    if (isPlaying) return pause();
    setIsPlaying(true);
    if (minutes) setStartedAt(startedAt ?? steadyNow());
    playbackService.play({ repeat: true });
  };

  const choose = (chosen?: number) => {
    stop();
    setMinutes(chosen);
  };

  return {
    canPlay: Boolean(url),
    isPlaying,
    /** Missing while it plays without end. */
    minutes,
    /** How much of them is over, from 0 to 1. */
    share: minutes ? seconds / (minutes * 60) : 0,
    toggle,
    choose,
  };
}
