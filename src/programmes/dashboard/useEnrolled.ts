import { ENROLMENT_CHATS } from '#/consultation/shared/programmeChat';
import { getCdmList } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { CdmUser } from '#/core/records/programmes';
import { Constants } from '#/core/settings/constants';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** What the programme keeps of a person. */
export function useEnrolled(phr_id: PhrId) {
  const reply = useReply(readEnrolments, phr_id, { onFailure: showAllResponseMessage });
  return { ...reply, data: reply.data && enrolmentOf(reply.data, phr_id) };
}

function readEnrolments() {
  const filter = { tw_patient_category_id: Constants.DIABETES_CATEGORY_ID() };
  return getCdmList({ expand: ENROLMENT_CHATS, filter });
}

/** The list is the whole family's. Its first row stands in only when it does not say whose it is. */
function enrolmentOf(rows: CdmUser[], phr_id: PhrId): CdmUser | undefined {
  const [first] = rows;
  return rows.find((row) => Number(row.phr_id) === Number(phr_id)) ?? (first?.phr_id ? undefined : first);
}
