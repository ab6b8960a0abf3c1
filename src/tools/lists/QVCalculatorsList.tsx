import { useEffect } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getCalculatorsInfo, getCalculatorsList, getCalculatorsSearch } from '#/core/endpoints/content';
import type { MedicalCalculator } from '#/core/records/tools';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { device } from '#/platform/device';
import { Text } from '#/ui/text/Text';
import { look } from '../ToolPage';
import { builtInCalculators, openCalculator, openCalculatorPage, splitTitle } from './calculators';
import { SearchedList } from './SearchedList';
import { ToolRow } from './ToolRow';

type Params = {
  /** A calculator whose web page opens at once, also where the app has one of its own. */
  redirect_id?: number | string;
};

/** The app's own calculators, and below them those of the server. */
export function QVCalculatorsList({ route }: ScreenProps<Params | undefined>) {
  const calculator_id = route.params?.redirect_id;

  useEffect(() => {
    trackEvent('Content Viewed', { Platform: device.os, 'Content Type Name': 'Calculators' });
  }, []);

  useEffect(() => {
    if (!calculator_id) return;
    let isWanted = true;
    getCalculatorsInfo({ calculator_id }).then(({ data }) => isWanted && data && openCalculatorPage(data));
    return () => {
      isWanted = false;
    };
  }, [calculator_id]);

  return (
    <SearchedList<MedicalCalculator>
      title={t('calculators_section')}
      placeholder={t('medicalCalculatorsPlaceholder')}
      idField="qvo_medical_calculator_id"
      readPage={(page, keyword) =>
        keyword ? getCalculatorsSearch({ page, keyword }) : getCalculatorsList({ page })
      }
      header={<BuiltInRows />}
      renderRow={(calculator, index) => <ServerRow calculator={calculator} index={index} />}
    />
  );
}

function BuiltInRows() {
  return (
    <View>
      <Heading text={t('mostCalculator')} />
      {builtInCalculators.map(({ title, subtitle, icon, calculator, open }) => (
        <ToolRow
          key={calculator}
          icon={icon}
          name={t(title)}
          subtitle={t(subtitle)}
          onPress={() => {
            trackEvent('Static Calculator Pressed', { calculator });
            open();
          }}
        />
      ))}
    </View>
  );
}

function ServerRow({ calculator, index }: { calculator: MedicalCalculator; index: number }) {
  const { name, qualifier } = splitTitle(calculator.title ?? '');
  const isForDoctors = calculator.show_for_doctor && !calculator.show_for_patient;
  return (
    <>
      {index === 0 && <Heading text={t('otherCalculator')} />}
      <ToolRow
        testID={`Calculator_${index}`}
        nameID={`Calculator_title_${index}`}
        icon="ic_calculator"
        name={name}
        subtitle={qualifier}
        warning={isForDoctors ? t('calculatorShowForDoctors') : undefined}
        onPress={() => openCalculator(calculator)}
      />
    </>
  );
}

function Heading({ text }: { text: string }) {
  return (
    <Text accessibilityRole="header" style={[look.heading, styles.heading]}>
      {text}
    </Text>
  );
}

const styles = createStyles({ heading: { marginTop: 16 } });
