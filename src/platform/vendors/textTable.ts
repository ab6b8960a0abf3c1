import { hasFirebase } from './firebase';

type TextDocument = Record<string, { ar: string; en: string }>;

/** Reads the hosted texts of an edition, which replace the app's own. Rejects when they can't be read. */
export async function fetchTextTable(edition: 'userApp' | 'pregnancyApp'): Promise<TextDocument | null> {
  if (!hasFirebase()) return null;
  // Loaded here, since most starts read the copy on the phone.
  const { doc, getDoc, getFirestore } = await import('@react-native-firebase/firestore');
  const document = await getDoc(doc(getFirestore(), 'app-languages', edition));
  return (document.data() as TextDocument | undefined) ?? null;
}
