/*
 * Stacks the app in one white view that fills the screen. The navigation and its companions stand
 * inside BehindLayers, and the hosts for sheets and alerts follow outside it.
 */
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/styles';
import { BehindLayers } from '#/ui/BehindLayers';
import { QVActionSheetHost } from '#/ui/QVActionSheetHost';
import { QVAlertHost } from '#/ui/QVAlertHost';
import { CheckMediumComponent } from './CheckMediumComponent';
import { QVApiStartUp } from './QVApiStartUp';
import { QVNavigation } from './QVNavigation';
import { QVPopupManger } from './QVPopupManger';

export function QVRoot({ showOpenAuth }: { showOpenAuth: boolean }) {
  // Later siblings are drawn over earlier ones, so the alert host has to stay last to lie over an
  // open sheet.
  return (
    <View style={styles.whole}>
      <BehindLayers>
        <QVPopupManger />
        <QVApiStartUp />
        <QVNavigation />
        <CheckMediumComponent />
      </BehindLayers>
      <QVActionSheetHost />
      <QVAlertHost />
    </View>
  );
}
const styles = createStyles({ whole: { flex: 1, backgroundColor: 'white' } });
