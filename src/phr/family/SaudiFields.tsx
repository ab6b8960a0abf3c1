import { type Ref, useImperativeHandle, useRef, useState } from 'react';

import { type Country, countryList } from '#/core/countries/countries';
import type { PhrPerson } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { saudiIdProblem } from '#/core/utils/saudiId';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { countryName } from '#/ui/countries/CountryRow';
import type { CountryChoice } from '#/ui/countries/QVSelectCountry';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import type { PersonForm } from './personFields';

export type SaudiFieldsHandle = {
  validate(): boolean;
  value(): Pick<PersonForm, 'nationality' | 'nationalId' | 'address'>;
};

type Props = {
  ref: Ref<SaudiFieldsHandle>;
  phr: PhrPerson;
  navigation: Navigation;
};

/** What is asked of persons in Saudi Arabia alone. */
export function SaudiFields({ ref, phr, navigation }: Props) {
  const [nationality, setNationality] = useState<Country | undefined>(() =>
    countryList.find(({ country_id }) => country_id === Number(phr.nationality_id ?? Number.NaN)),
  );
  const [livesWithMember, setLivesWithMember] = useState(!phr.address);
  const [address, setAddress] = useState(phr.address ?? '');
  const nationalityField = useRef<QVTextFieldHandle>(null);
  const idField = useRef<QVTextFieldHandle>(null);

  useImperativeHandle(ref, () => ({
    validate() {
      const problem = saudiIdProblem(idField.current?.value() ?? '', nationality);
      idField.current?.showErrorMsg(problem ? t(problem) : '');
      return nationalityField.current?.validate() !== false && !problem;
    },
    value: () => ({
      nationality,
      nationalId: idField.current?.value() ?? '',
      address: livesWithMember ? undefined : address,
    }),
  }));

  return (
    <>
      <QVTextField
        ref={nationalityField}
        editable={false}
        mandatory
        fullBorder
        rightIcon="ic_arrow_down"
        placeholder={t('edit_profile_nationality')}
        value={nationality && countryName(nationality)}
        onPress={() =>
          navigation.navigate('QVSelectCountry', {
            nationalitySelection: true,
            onDone: ({ item }: CountryChoice) => setNationality(item),
          })
        }
      />
      <QVTextField
        ref={idField}
        fullBorder
        placeholder={t('edit_profile_nationality_id')}
        defaultValue={phr.national_no ?? ''}
        keyboardType="number-pad"
        maxLength={10}
      />
      <QVCheckBox
        label={t('add_edit_phr_use_parent_address')}
        checked={livesWithMember}
        disableCheckProps
        valueChanged={setLivesWithMember}
      />
      {!livesWithMember && (
        <QVTextField
          fullBorder
          placeholder={t('edit_profile_address')}
          style={styles.address}
          defaultValue={address}
          onChangeText={setAddress}
        />
      )}
    </>
  );
}

const styles = createStyles({ address: { marginTop: 12 } });
