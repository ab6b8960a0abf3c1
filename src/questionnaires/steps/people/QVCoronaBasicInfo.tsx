/*
 * Reads a full name and an address from two uncontrolled fields, cuts the name into first and last
 * with splitName, and passes the result to saveMember. The step answers with an empty object, and
 * only after saveMember returns true.
 */
import { useRef } from 'react';

import { saveMember } from '#/account/shared/saveMember';
import { t } from '#/core/text/translate';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { StepButton } from '../StepButton';

/** Asks for the member's full name and address, and answers once they are saved. */
export function QVCoronaBasicInfo({ isCdm, onAddAnswer }: StepProps<'coronaBasicInfo'>) {
  const name = useRef<QVTextFieldHandle>(null);
  const address = useRef<QVTextFieldHandle>(null);

  const [save, isSaving] = useAction(async () => {
    // Only the name can stop the save; the address is passed on as it stands, even when empty.
    if (!name.current?.validate()) return;
    const details = { ...splitName(name.current.value()), address: address.current?.value() };
    if (await saveMember(details)) onAddAnswer({});
  });

  return (
    <StepFrame
      title={t('corona_personal_info')}
      actions={<StepButton label={t('next')} isCdm={isCdm} loading={isSaving} onPress={save} />}
    >
      <QVTextField ref={name} mandatory placeholder={t('corona_personal_info_name')} />
      <QVTextField ref={address} placeholder={t('consultation_details_complete_phr_info_address')} />
    </StepFrame>
  );
}

/** Of four words or more, two are the first name. */
function splitName(fullName: string) {
  // Words are cut at single spaces. "Sara Ali Hassan" has three, so the cut is 1: "Sara" and "Ali
  // Hassan". "Abd Allah Ali Hassan" has four, so the cut is 2: "Abd Allah" and "Ali Hassan". A
  // lone "Sara" leaves the last name as ''.
  const words = fullName.split(' ');
  const cut = words.length > 3 ? 2 : 1;
  return { first_name: words.slice(0, cut).join(' '), last_name: words.slice(cut).join(' ') };
}
