import NetInfo from '@react-native-community/netinfo';

/** Tells whether the phone has a network, at once and at every change. Returns the end of the subscription. */
export function onNetworkState(listener: (isConnected: boolean) => void): () => void {
  return NetInfo.addEventListener(({ isConnected }) => {
    if (isConnected !== null) listener(isConnected);
  });
}
