import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useState } from 'react';
import { StatusBar } from 'react-native';

/** For a screen with a light top. It holds only while that screen is the one to see. */
export function DarkStatusBar() {
  const navigation = use(NavigationContext);
  const [isOnTop, setIsOnTop] = useState(true);

  useEffect(() => {
    const ends = [
      navigation?.addListener('focus', () => setIsOnTop(true)),
      navigation?.addListener('blur', () => setIsOnTop(false)),
    ];
    return () => {
      for (const end of ends) end?.();
    };
  }, [navigation]);

  return isOnTop && <StatusBar animated barStyle="dark-content" />;
}
