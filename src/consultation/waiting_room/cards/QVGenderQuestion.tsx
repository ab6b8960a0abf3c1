import { useState } from 'react';

import type { ConsultationPatient } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { changePerson } from '#/phr/shared/changePerson';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { useAction } from '#/ui/hooks/useAction';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { CardFrame, choiceStyles, SkipOrSave } from './CardFrame';
import type { CardProps } from './cardList';

const GENDERS = ['male', 'female'] as const;

/** For a patient whose record has no gender. */
export function QVGenderQuestion({ phrInfo, onAnswered }: CardProps & { phrInfo: ConsultationPatient }) {
  const [gender, setGender] = useState<string>();

  const [save, isSaving] = useAction(async () => {
    const response = await changePerson(phrInfo.phr_id, { gender });
    if (response.code === 200) onAnswered();
    else showAllResponseMessage(response);
  });

  return (
    <CardFrame title={t('pleaseSelectGender')}>
      <QVRadioList
        mode="icon"
        data={GENDERS.map((value) => ({ value, label: t(value) }))}
        onValueChange={setGender}
        containerStyle={choiceStyles.list}
        style={choiceStyles.choice}
      />
      <SkipOrSave disabled={!gender} loading={isSaving} onPress={save} onSkip={onAnswered} />
    </CardFrame>
  );
}
