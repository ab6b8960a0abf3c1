import { isValidElement, useEffect, useState } from 'react';
import { LayoutAnimation, StatusBar, StyleSheet, View } from 'react-native';
import { updateModalView } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { useOpenedLinks } from '#/shell/links/useOpenedLinks';
import { canRoute } from '#/shell/navigation/canRoute';
import { QVNavigation } from '#/shell/navigation/QVNavigation';
import { hasFeatureRoutes } from '#/shell/navigation/routes';
import { QVNotificationManager } from '#/shell/notifications/QVNotificationManager';
import { QVApiStartUp } from '#/shell/start/QVApiStartUp';
import { useForcedUpdate } from '#/shell/start/QVForceUpdate';
import { useIsDrawn } from '#/shell/start/useIsDrawn';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { AppCover } from '#/ui/overlays/AppCover';
import { nextOpened, useIsAside } from '#/ui/overlays/asides';
import { LayerGuard } from '#/ui/overlays/LayerGuard';
import { Behind, TitleFirst, useLayer } from '#/ui/overlays/layers';
import { lock } from '#/ui/overlays/lock';
import { WindowHost } from '#/ui/overlays/OwnWindow';
import { QVActionSheetHost } from '#/ui/overlays/QVActionSheetHost';
import { QVAlertHost } from '#/ui/overlays/QVAlertHost';
import { ToastHost } from '#/ui/overlays/toast';
import { QVPopupManger } from './QVPopupManger';
import { useLock } from './useLock';

/** Stacks the app's layers, the later ones on top. It lives as long as the app. */
export function QVRoot({ showOpenAuth }: { showOpenAuth: boolean }) {
  const dispatch = useAppDispatch();
  const { modalView, isAside } = useModalView();
  const { state: lockState, isCovered } = useLock();
  useLayer('cover', modalView !== null && !isAside);
  useLayer('lock', isCovered);
  const isDrawn = useIsDrawn(true);
  const hasRoutes = useTinyStore(hasFeatureRoutes);
  useOpenedLinks(isDrawn);
  // By the time of this effect the navigator below has taken the routes in.
  useEffect(() => {
    if (hasRoutes) canRoute.set(lockState === 'open' ? 'all' : lockState === 'locked' ? 'calls' : 'nothing');
  }, [hasRoutes, lockState]);

  return (
    <View style={styles.whole}>
      <StatusBar animated barStyle="light-content" />
      <Behind layer="lock">
        <Behind layer="cover">
          {/* A popup of the last run must come neither over the splash nor over the lock. */}
          {showOpenAuth && (lockState === 'open' || lockState === 'left') && <QVPopupManger />}
          {isDrawn && <QVApiStartUp />}
          {isDrawn && <QVNotificationManager />}
          <QVNavigation />
          <ToastHost />
        </Behind>
        {modalView && (
          <LayerGuard close={() => dispatch(updateModalView(null))}>
            <Behind layer="window" style={[styles.cover, isAside && styles.away]}>
              <TitleFirst>
                {(ref) => (
                  <View ref={ref} style={styles.whole}>
                    {modalView}
                  </View>
                )}
              </TitleFirst>
            </Behind>
          </LayerGuard>
        )}
        <WindowHost />
        <QVActionSheetHost />
      </Behind>
      {isCovered && showOpenAuth && (
        <View style={styles.cover}>
          {lockState === 'locked' && (
            <TitleFirst>
              {(ref) => (
                <View ref={ref} style={styles.whole}>
                  <BioCheck onPress={() => lock.set('open')} />
                </View>
              )}
            </TitleFirst>
          )}
        </View>
      )}
      <QVAlertHost />
      <AppCover />
    </View>
  );
}

/** Loaded only for who has set the lock. */
function BioCheck(props: { onPress: () => void }) {
  const { QVOpenAppAuth } =
    require('#/account/signIn/QVOpenAppAuth') as typeof import('#/account/signIn/QVOpenAppAuth');
  return <QVOpenAppAuth {...props} />;
}

/** The view that the state lays over the screens. It comes and goes with a soft change of the layout. */
function useModalView() {
  const update = useForcedUpdate();
  const wanted = useAppSelector((state) => state.general.modalView) ?? update;
  const [{ shown, id }, setShown] = useState(() => ({ shown: wanted, id: nextOpened() }));
  const hasComeOver = useIsAside(id);

  useEffect(() => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setShown((last) => (last.shown === wanted ? last : { shown: wanted, id: nextOpened() }));
  }, [wanted]);

  return { modalView: isValidElement(shown) ? shown : null, isAside: hasComeOver };
}

const styles = StyleSheet.create({
  whole: { flex: 1, backgroundColor: 'white' },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, backgroundColor: 'white' },
  away: { display: 'none' },
});
