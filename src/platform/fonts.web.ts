import { loadAsync } from 'expo-font';

/** Makes the app's two faces known under the names that the theme uses. */
export function loadFonts(): Promise<void> {
  return loadAsync({
    'Tajawal-Medium': require('@expo-google-fonts/tajawal/500Medium/Tajawal_500Medium.ttf'),
    'Tajawal-Bold': require('@expo-google-fonts/tajawal/700Bold/Tajawal_700Bold.ttf'),
  });
}
