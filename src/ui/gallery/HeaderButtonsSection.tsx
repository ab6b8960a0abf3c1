import { View } from 'react-native';
import type { PlaceTime } from '#/core/records/moments';
import { themeValue } from '#/core/theme/styles';
import { QVRenderAttachment } from '#/ui/attachments/QVRenderAttachment';
import { navigationBack, navigationBack2, navigationItem } from '#/ui/buttons/headerButtons';
import { renderDateAndTime } from '#/ui/frame/renderDateAndTime';
import { Specimen } from './Specimen';

export function HeaderButtonsSection() {
  return (
    <>
      <Specimen name="navigationBack, navigationBack2, navigationItem">
        <View style={{ flexDirection: 'row', backgroundColor: themeValue('$primaryColor') }}>
          {navigationBack()}
          {navigationBack2()}
          {navigationItem({ icon: 'ic_share', label: 'ic_share' })}
        </View>
      </Specimen>
      <Specimen name="QVRenderAttachment">
        <QVRenderAttachment attachment={{ file_name: 'report.PDF' }} navigation={{ push() {} }} />
      </Specimen>
      <Specimen name="renderDateAndTime">
        {renderDateAndTime('2024-05-01 10:30' as unknown as PlaceTime)}
      </Specimen>
    </>
  );
}
