import { saveProfile } from '#/account/shared/saveProfile';
import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { uploadPhrImage } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { isPregnancyApp } from '#/core/settings/edition';
import { changePerson } from '#/phr/shared/changePerson';
import { createPerson, refuseAge } from '#/phr/shared/createPerson';
import { keepPerson } from '#/phr/shared/keepPerson';
import { isChild, isOwnPerson } from '#/phr/shared/relations';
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
};

type Outcome = {
  response: ApiResponse<PhrPerson>;
  /** Why the photo did not follow, while the person was saved. */
  photoRefusal?: ApiResponse;
};

/** Saves a person with their photo, and shows them on the member's list. */
export async function savePerson({ phr, fields, photo, source = '' }: Options): Promise<Outcome> {
  const isNew = !phr.phr_id;
  const response = await (isNew
    ? createPerson(fields)
    : ((await refuseAge(fields)) ??
      (isOwnPerson(phr) ? changeMember : changePerson)(phr.phr_id, changesOf(fields, phr))));
  if (isNew) trackEvent('Family member added', { source });
  if (response.code !== 200) return { response };

  const phr_id = phr.phr_id ?? response.data?.phr_id;
  const upload = photo && (await uploadPhrImage({ phr_id }, photo));
  const imageLink = upload?.code === 200 && upload.data?.imageLink;
  if (imageLink) keepPerson({ phr_id, imageLink });

  if (isPregnancyApp() && isChild(fields)) {
    reportChild(isNew, fields);
    reportChildren(currentMember()?.phrs);
  }
  return { response, photoRefusal: upload && upload.code !== 200 ? upload : undefined };
}

/** The account has a name, a birth date and a sex of its own, which would go on saying otherwise. */
async function changeMember(
  phrId: PhrPerson['phr_id'],
  changes: ReturnType<typeof changesOf>,
): Promise<ApiResponse<PhrPerson>> {
  const { first_name, last_name, date_of_birth, gender } = changes;
  const told = { first_name, last_name, date_of_birth, gender };
  if (Object.values(told).some(Boolean)) {
    const refusal = await saveProfile(told, currentMember()?.userId);
    if (refusal) return asFailure(refusal);
  }
  return changePerson(phrId, changes);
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

function reportChildren(persons: PhrPerson[] = []): void {
  const children = persons.filter(isChild);
  if (children.length === 0) return;
  const deliveries = children.map(({ delivery_method }) => delivery_method).filter(Boolean);
  cleverTapProfileSet({
    TotalNumberOfChildren: children.length,
    ...(deliveries.length > 0 && { TypeofChildDelivery: deliveries }),
  });
}
