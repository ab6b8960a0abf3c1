import { useRef } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVBlank } from '#/ui/status/QVBlank';
import { QVLoader, type QVLoaderHandle } from '#/ui/status/QVLoader';
import { QVProgressBar } from '#/ui/status/QVProgressBar';
import { Text } from '../text/Text';
import { Specimen } from './Specimen';

export function QVLoaderSection() {
  const loader = useRef<QVLoaderHandle>(null);
  return (
    <View>
      <Specimen name="driven by the buttons below">
        <View style={{ height: 220, padding: 16, backgroundColor: 'white' }}>
          <Text>{t('connectionIssue')}</Text>
          <QVLoader ref={loader} visible onReload={() => loader.current?.show()} />
        </View>
      </Specimen>
      <View style={{ gap: 8, marginBottom: 24 }}>
        <QVButton secondary label="show" onPress={() => loader.current?.show()} />
        <QVButton secondary label="show, blind" onPress={() => loader.current?.show(true)} />
        <QVButton secondary label="showReload" onPress={() => loader.current?.showReload()} />
        <QVButton secondary label="hide" onPress={() => loader.current?.hide()} />
      </View>
      {[1, 0.75, 0.25, 0].map((progress) => (
        <Specimen key={progress} name={`QVProgressBar, ${progress} to go`}>
          <QVProgressBar progress={progress} />
        </Specimen>
      ))}
      <Specimen name="QVBlank">
        <View style={{ height: 120 }}>
          <QVBlank />
        </View>
      </Specimen>
    </View>
  );
}
