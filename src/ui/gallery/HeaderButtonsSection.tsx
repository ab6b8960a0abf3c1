import { View } from 'react-native';

import { themeValue } from '#/core/styles';
import { navigationBack, navigationBack2, navigationItem } from '../headerButtons';
import { renderDateAndTime } from '../popups';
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
      <Specimen name="renderDateAndTime">{renderDateAndTime('2024-05-01 10:30')}</Specimen>
    </>
  );
}
