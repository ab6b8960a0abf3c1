import { useState } from 'react';
import { Keyboard, View } from 'react-native';
import { trackEvent } from '#/core/analytics';
import { countryInfo } from '#/core/countries/countries';
import { getLocationSearch } from '#/core/endpoints';
import type { LocationHit } from '#/core/records/directory';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { IconButton } from '#/ui/buttons/IconButton';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { Input } from '#/ui/fields/Input';
import { QVTextField } from '#/ui/fields/QVTextField';
import { useReply } from '#/ui/hooks/useReply';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAutoCompleteActionSheet } from '#/ui/search/QVAutoCompleteActionSheet';
import { AnnouncedText } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { CardFrame, choiceStyles, SkipOrSave } from './CardFrame';
import { type CardProps, trackSkip } from './cardList';

const INSURANCE_COMPANIES = '10';
const SUBMITTED = 'Waiting Room Insurance Submitted App';

async function getInsuranceList() {
  const country_id = countryInfo(Constants.COUNTRY_CODE)?.country_id;
  if (!country_id) return { code: 200, data: [] };
  const filter = { country_id, location_type_id: INSURANCE_COMPANIES };
  return getLocationSearch({ page: 1, 'per-page': 100, sort: '-id', filter });
}

/** Asks whether the member is insured, and with whom. Only analytics hear the answer. */
export function QVWaitingRoomInsurance({ onAnswered }: CardProps) {
  const { data } = useReply(getInsuranceList);
  const [isInsured, setIsInsured] = useState<boolean>();
  const [company, setCompany] = useState('');
  const [isMissing, setIsMissing] = useState(false);

  const saveInfo = () => {
    if (isInsured && !company) return setIsMissing(true);
    trackEvent(SUBMITTED, isInsured ? { ANSWER: 'yes', INSURANCE_COMPANY: company } : { ANSWER: 'no' });
    onAnswered();
  };

  const skip = () => {
    trackSkip('Insurance');
    onAnswered();
  };

  return (
    <CardFrame title={t(isInsured ? 'waitingRoomAddInsuranceTitle' : 'waitingRoomInsuranceTitle')}>
      <QVRadioList
        mode="icon"
        data={[
          { value: true, label: t('yes') },
          { value: false, label: t('no') },
        ]}
        onValueChange={setIsInsured}
        containerStyle={choiceStyles.list}
        style={choiceStyles.choice}
      />
      {isInsured && (
        <CompanyField companies={data ?? []} name={company} onChange={setCompany} isMissing={isMissing} />
      )}
      <SkipOrSave disabled={isInsured === undefined} onPress={saveInfo} onSkip={skip} />
    </CardFrame>
  );
}

type FieldProps = {
  companies: LocationHit[];
  name: string;
  onChange: (name: string) => void;
  isMissing: boolean;
};

function CompanyField({ companies, name, onChange, isMissing }: FieldProps) {
  // Only the first focus opens the list, so that a name which is not on it can be typed.
  const [wasOffered, setWasOffered] = useState(false);
  const hasList = companies.length > 0;
  const label = t('enterInsuranceTitle');

  const offerList = () => {
    setWasOffered(true);
    Keyboard.dismiss();
    QVActionSheet.show({
      customView: (
        <QVAutoCompleteActionSheet
          popUpTitle={label}
          data={companies.map(({ id, location_name }) => ({ id, title: location_name ?? '' }))}
          onAddData={([company]) => company?.title && onChange(company.title)}
        />
      ),
    });
  };

  return (
    <View>
      <Text accessible={false} style={QVTextField.style.placeholder}>
        {label}
      </Text>
      <View style={[styles.field, isMissing && QVTextField.style.wrong]}>
        <Input
          testID="insuranceCompany"
          accessibilityLabel={label}
          placeholder={t('waitingRoomInsurancePlaceHolder')}
          value={name}
          onChangeText={onChange}
          onFocus={() => hasList && !wasOffered && offerList()}
          style={styles.input}
        />
        {hasList && (
          <IconButton
            icon="ic_caret-down"
            label={t('sheetOfChoices')}
            tintColor={themeValue('$primaryColor')}
            onPress={offerList}
          />
        )}
      </View>
      {isMissing && (
        <AnnouncedText accessibilityRole="alert" style={styles.error}>
          {t('requiredField')}
        </AnnouncedText>
      )}
    </View>
  );
}

const styles = createStyles({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  input: { minHeight: 50, paddingHorizontal: 14 },
  error: { marginTop: 6, color: '$red4', fontSize: '$12n' },
});
