import AsyncStorage from '@react-native-async-storage/async-storage';

import { textStore } from './textStore';

export const keyValue = textStore(AsyncStorage);
