import { getLatestConsultation } from '#/core/endpoints';
import { rememberMember } from '#/core/session/rememberMember';
import { updateLastConsultation } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';

export function fetchLastConsultation() {
  return async (dispatch: AppDispatch): Promise<void> => {
    const isSameMember = rememberMember();
    const { code, data } = await getLatestConsultation({
      expand:
        'doctorConference,serviceQuestion,info,memberServiceRating,pusherConnection,location,recommendationInfo',
    });
    if (code !== 200 || !data || !isSameMember()) return;
    dispatch(updateLastConsultation({ ...data, consultationId: data.consultation_id }));
  };
}
