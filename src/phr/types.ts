import type { ApiResponse } from '#/core/service/serviceClient';
import type { FreeRecord, PhrPerson } from '#/core/store/types';
import type { TextKey } from '#/core/text/translate';
import type { IconName } from '#/ui/icons/registry';

/** A person's id in the health record. Links and messages carry it as text. */
export type PhrId = number | string;

type Named = { name?: string | null } | null;

type PhrLabResult = FreeRecord & {
  qvo_phr_lab_result_id?: number;
  result?: string | number | null;
  unit?: string | null;
  lab_date?: string | null;
  center_name?: string | null;
};

/** One record of a person, of any kind: each kind has some of these fields. */
export type PhrRecord = FreeRecord & {
  name?: string | null;
  name_ar?: string | null;
  note?: string | null;
  description?: string | null;
  /** What the record names: a disease, an allergy or a surgery of the encyclopaedia, a lab test, a drug. */
  term?: Named;
  lab?: Named;
  drug?: Named;
  drugCommercial?: { name_ar?: string | null; name_en?: string | null } | null;
  phrLabResults?: PhrLabResult[];
  surgery_date?: string | null;
  medical_provider?: string | null;
  doctor_name?: string | null;
  phr_relation_type_id?: number | string | null;
};

/** The six kinds by the name of their engine and of most of their texts. */
export type PhrApiKey =
  'labs' | 'surgeries' | 'diseases' | 'DrugsCommerical' | 'allergies' | 'family_history_disease';

export type PhrRecordKind = {
  /** Its title is the text "phr_" with this name. */
  key: string;
  api_key: PhrApiKey;
  /** The stem of the record's name field, and of the person's answer whether there are any. */
  api_key2: string;
  /** The person's list of these records. */
  api_key_v2: string;
  icon: IconName;
  addRequest: (record: object) => Promise<ApiResponse>;
  deleteRequest: (record: { id: PhrId }) => Promise<ApiResponse>;
  /** The field with the id by which a record is deleted. */
  itemIdKey: string;
  addEditTitle?: TextKey;
  addEditSubTitle?: TextKey;
};

/** What the health record's home hands to every screen that it opens. */
export type PhrSectionParams = {
  phr?: PhrPerson;
  phrId?: PhrId;
  /** Reads the person again after a change. */
  reloadData?: () => void;
};

export type PhrListParams = PhrRecordKind & PhrSectionParams & { isMe?: boolean };

export type PhrEditorParams = Partial<PhrListParams> & Pick<PhrRecordKind, 'key' | 'api_key' | 'api_key2'>;
