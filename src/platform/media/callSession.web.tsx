/*
 * Runs a call in the browser against a service reached over a WebSocket, whose messages are told
 * on as call events. What the member sends is only reported there as JSON, once the session is
 * connected; the camera's stream goes no further than the preview. A hook opens and releases the
 * devices as `sending` changes, and its failures go to the same `onEvent`.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { CallEvent, CallSessionProps, CameraPosition } from './callSessionProps';

const TOKEN_REFUSED = 4403;

const service = () => process.env.EXPO_PUBLIC_LOCAL_SERVICE || window.location.origin;

/** The member's own camera and microphone, and the local service's doctor as a still picture. */
export function CallSession({ sessionId, token, sending, video, onEvent, style }: CallSessionProps) {
  const [socket, setSocket] = useState<WebSocket>();
  const [picture, setPicture] = useState<string>();
  const tell = useEffectEvent(onEvent);

  useEffect(() => {
    // Only the leading `http` is replaced, so `https:` becomes `wss:` and a secure page gets a
    // secure socket.
    const current = new WebSocket(
      `${service().replace(/^http/, 'ws')}/calls?${new URLSearchParams({ sessionId, token })}`,
    );
    current.onmessage = ({ data }) => {
      const message: { event: CallEvent; picture?: string } = JSON.parse(data);
      tell(message.event);
      if (message.event === 'sessionConnected') setSocket(current);
      if (message.event === 'streamDestroyed') setPicture(undefined);
      if (message.event !== 'streamCreated') return;
      setPicture(message.picture);
      // No media connection follows here, so the other side counts as connected as soon as its
      // picture is known.
      tell('subscriberConnected');
    };
    current.onclose = ({ code }) => tell(code === TOKEN_REFUSED ? 'error' : 'sessionLost');
    // The handlers are taken off first, or this very close would be told as 'sessionLost'.
    return () => void Object.assign(current, { onmessage: null, onclose: null }).close();
  }, [sessionId, token]);

  // Being text, it stays the same dependency when a new `sending` object holds the same values,
  // and nothing is sent twice. Without `sending` it is undefined, and the effect sends nothing.
  const report = JSON.stringify(sending);
  useEffect(() => {
    if (report) socket?.send(report);
  }, [socket, report]);

  // The stream itself goes unused here, but a refused or failed microphone is still told.
  useDevice(sending?.publishAudio ? 'microphone' : undefined, onEvent);
  const camera = useDevice(video && sending?.publishVideo ? sending.cameraPosition : undefined, onEvent);

  return (
    <View style={style}>
      {video && picture && (
        <View testID="doctor_stream" style={video.streamStyle(0)}>
          <Image
            source={{ uri: new URL(picture, service()).href }}
            resizeMode="cover"
            style={StyleSheet.absoluteFill}
          />
        </View>
      )}
      {video && sending && (
        <View testID="own_preview" style={video.previewStyle}>
          {camera && <Preview stream={camera} isMirrored={sending.cameraPosition === 'front'} />}
        </View>
      )}
    </View>
  );
}

/** Holds the microphone or a camera open for as long as it is named. */
function useDevice(device: 'microphone' | CameraPosition | undefined, onEvent: CallSessionProps['onEvent']) {
  const [stream, setStream] = useState<MediaStream>();
  const tell = useEffectEvent(onEvent);

  useEffect(() => {
    if (!device) return;
    let isWanted = true;
    // A bare `facingMode` is a wish, not a demand: a computer with a single camera opens that one
    // for either position.
    const facingMode = device === 'front' ? 'user' : 'environment';
    const opening = navigator.mediaDevices?.getUserMedia(
      device === 'microphone' ? { audio: true } : { video: { facingMode } },
    );
    opening?.then(
      (opened) => isWanted && setStream(opened),
      (error: Error) => isWanted && tell(error.name === 'NotAllowedError' ? 'devicesRefused' : 'error'),
    );
    return () => {
      isWanted = false;
      setStream(undefined);
      // An opening cannot be called off, so the release waits for it: a stream that arrives after
      // the cleanup is never shown, yet its tracks are stopped. The empty handler keeps a failed
      // opening from turning up as an unhandled rejection.
      opening?.then(release, () => {});
    };
  }, [device]);

  return stream;
}

function release(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

function Preview({ stream, isMirrored }: { stream: MediaStream; isMirrored: boolean }) {
  const element = useRef<HTMLVideoElement>(null);
  // A stream can only be given to the element as a property, so this waits until the element is
  // mounted.
  useEffect(() => {
    if (element.current) element.current.srcObject = stream;
  }, [stream]);
  const transform = isMirrored ? 'scaleX(-1)' : undefined;
  return (
    <video
      ref={element}
      autoPlay
      muted
      playsInline
      style={{ width: '100%', height: '100%', objectFit: 'cover', transform }}
    />
  );
}
