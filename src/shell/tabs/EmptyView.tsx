import { View } from 'react-native';

/** Stands where the bar has its round button, which opens no screen. */
export function EmptyView() {
  return <View />;
}
