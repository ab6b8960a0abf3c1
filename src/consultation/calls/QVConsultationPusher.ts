/*
 * Renders nothing, and subscribes to a consultation's channel once connection details are there.
 * Records reach the caller by two paths, pushed on the channel or fetched when the connection
 * reports trouble, and both end in the same callback.
 */
import { useEffect, useEffectEvent } from 'react';

import { QVPusher } from '#/consultation/shared/QVPusher';
import { consultationInfo } from '#/core/endpoints';
import type { Consultation, PusherConnection } from '#/core/records/consultations';

type Props = {
  consultationId: string;
  pusherConnection?: PusherConnection;
  onStatusUpdate: (record: Partial<Consultation>) => void;
};

/** Hears a call's status on its channel, and reads it whenever the connection is in trouble. */
export function QVConsultationPusher({ consultationId, pusherConnection, onStatusUpdate }: Props) {
  // An effect event calls the newest callback without being a dependency, so a parent that passes
  // a new function at each render causes no new subscription.
  const tell = useEffectEvent(onStatusUpdate);

  useEffect(() => {
    if (!pusherConnection) return;
    const getInfo = async () => {
      const { code, data } = await consultationInfo({ consultation_id: consultationId });
      if (code === 200 && data) tell(data);
    };
    const { channel_name, ...config } = pusherConnection;
    QVPusher.init(config);
    // What connect returns becomes the effect's cleanup, which runs before another subscription
    // and on unmount.
    return QVPusher.connect<Consultation>(channel_name, (record) => tell(record), 'call-status', {
      error: getInfo,
      unavailable: getInfo,
      failed: getInfo,
    });
  }, [consultationId, pusherConnection]);

  return null;
}
