import type { PhrId, PhrPerson } from '#/core/records/health';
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
  icon: IconName;
  addEditTitle?: TextKey;
  addEditSubTitle?: TextKey;
};

/** What the health record's home hands to every screen that it opens. */
export type PhrSectionParams = {
  phr?: PhrPerson;
  phrId?: PhrId;
};

export type PhrListParams = PhrRecordKind & PhrSectionParams & { isMe?: boolean };

export type PhrEditorParams = Partial<PhrListParams> & Pick<PhrRecordKind, 'key' | 'api_key' | 'api_key2'>;
