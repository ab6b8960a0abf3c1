const faces = {
  'Tajawal-Medium': require('@expo-google-fonts/tajawal/500Medium/Tajawal_500Medium.ttf'),
  'Tajawal-Bold': require('@expo-google-fonts/tajawal/700Bold/Tajawal_700Bold.ttf'),
};

/** Makes the app's two faces known under the names that the theme uses. */
export async function loadFonts(): Promise<void> {
  const loading = Object.entries(faces).map(([name, file]) => {
    const face = new FontFace(name, `url(${file})`);
    document.fonts.add(face);
    return face.load();
  });
  await Promise.all(loading);
}
