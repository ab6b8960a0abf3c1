import { useEffect, useState } from 'react';

import { getCurrentConsultation } from '#/core/endpoints';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { postConsultation } from '#/core/store/actions';

const FIRST_READ = 2000;
/** For the server to find the question's topics, where it had none at first. */
const SECOND_READ = 10_000;
const expand = 'info,info.chat,info.voip,info.video';

export const idOfRequest = (request: ConsultationRequest | null | undefined) =>
  request?.consultationId ?? request?.id;

/** Adds to the stored request, unless the consultation has ended or another has taken its place. Says which. */
export function addToRequest(consultationId: number | undefined, fields: ConsultationRequest): boolean {
  const stored = Constants.store?.getState().consultation;
  if (!stored || idOfRequest(stored) !== consultationId) return false;
  Constants.store?.dispatch(postConsultation({ ...stored, ...fields }));
  return true;
}

/** The server's record, a moment after the waiting room has opened. Its topics go into the request, for the cards. */
export function useWaitingConsultation(consultationId: number | undefined): Consultation | undefined {
  const [consultation, setConsultation] = useState<Consultation>();

  useEffect(() => {
    let isShown = true;
    const read = async () => {
      const { code, data } = await getCurrentConsultation({ expand });
      if (!isShown || code !== 200 || !data) return undefined;
      addToRequest(consultationId, { consultationCategoryId: data.info?.predictedSubcategories ?? [] });
      return data;
    };
    let timer = setTimeout(async () => {
      const first = await read();
      if (!first) return;
      setConsultation(first);
      if (first.info?.predictedSubcategories?.length === 0) timer = setTimeout(read, SECOND_READ);
    }, FIRST_READ);
    return () => {
      isShown = false;
      clearTimeout(timer);
    };
  }, [consultationId]);

  return consultation;
}
