import type { PhrId, PhrPerson, PhrRecordIdField } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import type { TextKey } from '#/core/text/translate';
import type { IconName } from '#/ui/icons/registry';
import type { RecordList } from './shared/recordLists';

/** The six kinds by the name of their engine and of most of their texts. */
export type PhrApiKey =
  'labs' | 'surgeries' | 'diseases' | 'DrugsCommerical' | 'allergies' | 'family_history_disease';

export type PhrRecordKind = {
  /** Its title is the text "phr_" with this name. */
  key: 'labs' | 'surgery' | 'disease' | 'drugs' | 'allergy' | 'family_history_disease';
  api_key: PhrApiKey;
  /** The stem of the record's name field, and of the person's answer whether there are any. */
  api_key2: RecordList;
  /** The person's list of these records. */
  api_key_v2: `phr${'Labs' | 'Surgeries' | 'Diseases' | 'Drugs' | 'Allergies' | 'FamilyHistories'}`;
  icon: IconName;
  addRequest: (record: object) => Promise<ApiResponse>;
  deleteRequest: (record: { id: PhrId }) => Promise<ApiResponse>;
  /** The field with the id by which a record is deleted. */
  itemIdKey: PhrRecordIdField;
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
