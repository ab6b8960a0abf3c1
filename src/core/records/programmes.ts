type Named = { name_ar?: string; name_en?: string };

/** The chat between a member of a programme and its case manager. */
export type CdmChatService = {
  chat_service_id?: number;
  /** "CDM_" and the enrolment's id. */
  group_id?: string;
  chat_user_id?: number | string;
  member_id?: number;
  date_added?: string;
};

/** A member's place in a programme for a long-term disease. */
export type Enrolment = {
  tw_user_patient_category_id: number;
  tw_patient_category_id: number;
  chatService?: CdmChatService | null;
  caseManager?: (Named & { avatar?: string | null; country?: Named | null }) | null;
};
