import { useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { TitleBar } from '#/ui/frame/TitleBar';
import { QVImage } from '#/ui/icons/QVImage';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { Text } from '#/ui/text/Text';
import { look, ToolPage } from '../ToolPage';
import { SelfTestResult } from './SelfTestResult';

const steps = [
  { title: 'DepressionTitle', button: 'starts_in', event: 'Mental Health Test Started' },
  { title: 'DepressionTitle1', button: 'next', event: 'Mental Test Q1 Submitted' },
  { title: 'DepressionTitle2', button: 'result2', event: 'Mental Test Q2 Submitted' },
] as const;

/** An answer's place is its points. */
const answers = ['DepressionAnswer1', 'DepressionAnswer2', 'DepressionAnswer3', 'DepressionAnswer4'] as const;

/** Two questions that look for signs of depression. It only goes forward. */
export function QVMentalHealth({ navigation }: ScreenProps) {
  const [{ place, total }, setProgress] = useState({ place: 0, total: 0 });
  const [points, setPoints] = useState<number>();
  const step = steps[place];
  const isIntro = place === 0;
  const asTitle = useChangeInPlace(place);

  const button = step && (
    <QVButton
      key={place}
      label={t(step.button)}
      disabled={!isIntro && points === undefined}
      onPress={() => {
        trackEvent(step.event);
        setProgress({ place: place + 1, total: total + (points ?? 0) });
        setPoints(undefined);
      }}
    />
  );

  return (
    <View style={{ flex: 1 }}>
      <TitleBar title="" start={navigationBack(() => navigation.goBack())} />
      <ToolPage actions={button}>
        <View style={styles.backdrop}>
          <QVImage key={place} source="mentalHealthBackdrop" style={{ size: isIntro ? 168 : 80 }} />
        </View>
        <Text ref={asTitle} accessibilityRole="header" style={[look.heading, isIntro && styles.introTitle]}>
          {t(step?.title ?? 'DepressionResult')}
        </Text>
        {isIntro && <Text style={[look.text, look.centred]}>{t('DepressionSubTitle')}</Text>}
        {step && !isIntro && (
          <QVRadioList
            key={place}
            mode="icon"
            data={answers.map((label, value) => ({ label: t(label), value }))}
            onValueChange={setPoints}
            style={look.choice}
            containerStyle={look.choices}
          />
        )}
        {!step && <SelfTestResult total={total} />}
      </ToolPage>
    </View>
  );
}

const styles = createStyles({
  backdrop: { alignItems: 'center', padding: 12, borderRadius: 20, backgroundColor: '$componentBackground' },
  introTitle: { fontSize: '$22n', textAlign: 'center' },
});
