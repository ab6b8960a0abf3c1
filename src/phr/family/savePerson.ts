import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { createNewPhr, uploadPhrImage } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { rememberMember } from '#/core/session/rememberMember';
import { isPregnancyApp } from '#/core/settings/edition';
import { changePerson } from '#/phr/shared/changePerson';
import { keepPerson } from '#/phr/shared/keepPerson';
import { device } from '#/platform/device';
import type { PickedFile } from '#/ui/attachments/attachments';
import { changesOf, type PersonFields } from './personFields';

type Options = {
  /** The person who is changed. Without an id somebody new is added. */
  phr: PhrPerson;
  fields: PersonFields;
  photo?: PickedFile;
  /** Where the form was opened from. */
  source?: string;
  /** Runs as soon as the server has the person. */
  onSaved?: () => void;
};

type Outcome = {
  response: ApiResponse<PhrPerson>;
  /** Why the photo did not follow, while the person was saved. */
  photoRefusal?: ApiResponse;
};

/** Saves a person with their photo, and shows them on the member's list. */
export async function savePerson({ phr, fields, photo, source = '', onSaved }: Options): Promise<Outcome> {
  const isSameMember = rememberMember();
  const isNew = !phr.phr_id;
  const response = await (isNew ? createNewPhr(fields) : changePerson(phr.phr_id, changesOf(fields, phr)));
  if (isNew) trackEvent('Family member added', { source });
  if (response.code !== 200) return { response };
  onSaved?.();

  const phr_id = phr.phr_id ?? response.data?.phr_id;
  const upload = photo && (await uploadPhrImage({ phr_id }, photo));
  const imageLink = upload?.code === 200 ? upload.data?.imageLink : undefined;
  if (isSameMember()) keepPerson({ ...response.data, phr_id, ...(imageLink && { imageLink }) }, isNew);

  if (isPregnancyApp()) {
    reportChild(isNew, fields);
    reportChildren(currentMember()?.phrs);
  }
  return { response, photoRefusal: upload && upload.code !== 200 ? upload : undefined };
}

function reportChild(isNew: boolean, { name, gender, date_of_birth, delivery_method }: PersonFields): void {
  if (!isNew) {
    trackEvent('Children page edited');
    return;
  }
  trackEvent('Child Added', {
    Platform: device.os,
    Gender: gender || 'male',
    Name: name,
    'Date of Birth': date_of_birth,
    'Mode of Delivery': delivery_method,
  });
}

/** The member is one of the persons. */
function reportChildren(persons: PhrPerson[] = []): void {
  if (persons.length < 2) return;
  const deliveries = persons.map(({ delivery_method }) => delivery_method).filter(Boolean);
  cleverTapProfileSet({
    TotalNumberOfChildren: persons.length - 1,
    ...(deliveries.length > 0 && { TypeofChildDelivery: deliveries }),
  });
}
