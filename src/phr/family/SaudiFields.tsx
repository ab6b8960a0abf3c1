import { type Ref, useImperativeHandle, useRef } from 'react';

import type { Navigation } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { saudiIdProblem } from '#/core/utils/saudiId';
import { QVCheckBox } from '#/ui/choices/QVCheckBox';
import { countryName } from '#/ui/countries/CountryRow';
import type { CountryChoice } from '#/ui/countries/QVSelectCountry';
import { QVTextField, type QVTextFieldHandle } from '#/ui/fields/QVTextField';
import type { SaudiForm } from './personFields';

export type SaudiFieldsHandle = { validate(): boolean };

type Props = {
  ref: Ref<SaudiFieldsHandle>;
  form: Partial<SaudiForm>;
  onChange: (fields: Partial<SaudiForm>) => void;
  navigation: Navigation;
};

/** What is asked of persons in Saudi Arabia alone. */
export function SaudiFields({ ref, form, onChange, navigation }: Props) {
  const { nationality, nationalId = '', address, livesWithMember = false } = form;
  const nationalityField = useRef<QVTextFieldHandle>(null);
  const idField = useRef<QVTextFieldHandle>(null);

  useImperativeHandle(ref, () => ({
    validate() {
      const problem = saudiIdProblem(nationalId, nationality);
      idField.current?.showErrorMsg(problem ? t(problem) : '');
      return nationalityField.current?.validate() !== false && !problem;
    },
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
            onDone: ({ item }: CountryChoice) => onChange({ nationality: item }),
          })
        }
      />
      <QVTextField
        ref={idField}
        fullBorder
        placeholder={t('edit_profile_nationality_id')}
        defaultValue={nationalId}
        onChangeText={(text) => onChange({ nationalId: text })}
        keyboardType="number-pad"
        maxLength={10}
      />
      <QVCheckBox
        label={t('add_edit_phr_use_parent_address')}
        checked={livesWithMember}
        valueChanged={(isTicked) => onChange({ livesWithMember: isTicked })}
      />
      {!livesWithMember && (
        <QVTextField
          fullBorder
          placeholder={t('edit_profile_address')}
          style={styles.address}
          defaultValue={address}
          onChangeText={(text) => onChange({ address: text })}
        />
      )}
    </>
  );
}

const styles = createStyles({ address: { marginTop: 12 } });
