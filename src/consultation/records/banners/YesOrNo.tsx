import { useState } from 'react';
import { View } from 'react-native';

import { QVDotsLoader } from '#/consultation/chat/widgets/QVDotsLoader';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useAfter } from '#/ui/hooks/useAfter';
import { BannerQuestion, RoundButton } from './BannerQuestion';

const PAUSE = 3000;

type Props = { question: string; noLabel: string; onAnswer: (isYes: boolean) => void };

/** A banner's question. The answer is handed on after a pause, in which dots stand in its place. */
export function YesOrNo({ question, noLabel, onAnswer }: Props) {
  const [isYes, setIsYes] = useState<boolean>();
  useAfter(PAUSE, () => onAnswer(isYes === true), isYes !== undefined);

  if (isYes !== undefined) return <Dots />;
  return (
    <BannerQuestion text={question}>
      <RoundButton icon="ic_tick" label={t('yesCtaLabel')} onPress={() => setIsYes(true)} />
      <RoundButton icon="ic_close_24" label={noLabel} onPress={() => setIsYes(false)} />
    </BannerQuestion>
  );
}

export function Dots() {
  return (
    <View
      testID="loader_dots"
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={t('pleaseWait')}
      style={styles.dots}
    >
      <QVDotsLoader minOpacity={0.25} style={styles.dot} />
    </View>
  );
}

const styles = createStyles({
  dots: { minHeight: 108, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: '$primaryColor' },
});
