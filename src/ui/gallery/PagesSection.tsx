import { useState } from 'react';
import { View } from 'react-native';

import { t } from '#/core/text/translate';
import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVWebView } from '#/ui/html/QVWebView';
import { showToast } from '#/ui/overlays/toast';
import { QVThanksPage } from '#/ui/status/QVThanksPage';
import { fakeScreen } from './fakeScreen';
import { Specimen } from './Specimen';

export function QVWebViewSection() {
  const [url, setUrl] = useState('https://www.example.com/calculators');
  return (
    <Specimen name={url}>
      <View style={{ height: 480 }}>
        <QVWebView key={url} {...fakeScreen({ url })} />
      </View>
      <QVButton
        secondary
        label="a magic link"
        onPress={() => setUrl('https://www.example.com/r/0123456789')}
      />
    </Specimen>
  );
}

export function QVQelvoraMPUSection() {
  return (
    <View>
      <Specimen name="a banner of the service's own">
        <QVQelvoraMPU zone_name="calculators_list_banner" showCaption />
      </Specimen>
      <Specimen name="a zone without banners: the browser has no ad network either">
        <QVQelvoraMPU zone_name="nothing" onFailureFN={() => showToast('onFailureFN')} />
      </Specimen>
    </View>
  );
}

export function QVThanksPageSection() {
  const page = fakeScreen({
    info: {
      title: t('successQuestionTitle'),
      subTitle: t('successQuestionSubTitle'),
      actionsLbl: t('successQuestionLabel'),
    },
    actions: [
      { label: t('callDoctorNow'), onPress: () => showToast('callDoctorNow') },
      { label: t('backToMenu'), onPress: () => showToast('backToMenu'), secondary: true },
    ],
  });
  return (
    <View style={{ height: 640, marginHorizontal: -16 }}>
      <QVThanksPage {...page} />
    </View>
  );
}
