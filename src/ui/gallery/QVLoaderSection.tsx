import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVBlank } from '#/ui/status/QVBlank';
import { QVLoader } from '#/ui/status/QVLoader';
import { QVProgressBar } from '#/ui/status/QVProgressBar';
import { Text } from '../text/Text';
import { Specimen } from './Specimen';

export function QVLoaderSection() {
  return (
    <View>
      {[false, true].map((reloadMode) => (
        <Specimen key={String(reloadMode)} name={reloadMode ? 'after a failed load' : 'while something runs'}>
          <View style={{ height: 160, padding: 16, backgroundColor: 'white' }}>
            <Text>{t('connectionIssue')}</Text>
            <QVLoader visible reloadMode={reloadMode} />
          </View>
        </Specimen>
      ))}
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
