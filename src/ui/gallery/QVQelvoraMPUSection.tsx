import { View } from 'react-native';

import { QVQelvoraMPU } from '#/ui/ads/QVQelvoraMPU';
import { showToast } from '#/ui/overlays/toast';
import { Specimen } from './Specimen';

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
