import { expect, test } from './fixture';

const looks = [
  { edition: 'main', lang: 'ar', tabs: ['الرئيسية', 'المحتوى', 'سؤال وجواب', 'المزيد'] },
  { edition: 'main', lang: 'en', tabs: ['Home', 'Consultations', 'Notifications', 'More'] },
  {
    edition: 'pregnancy',
    lang: 'ar',
    tabs: ['مشوار الحمل', 'الأدوات', 'تحدثي مع طبيب', 'المنتدى', 'المزيد'],
  },
] as const;

for (const { edition, lang, tabs } of looks) {
  test(`a member can open every tab (${edition}, ${lang})`, async ({ page, signInAs }) => {
    await signInAs(page, edition === 'pregnancy' ? 'mona' : 'sara', { edition, lang });
    for (const name of tabs) {
      const tab = page.getByRole('tab', { name });
      await tab.click();
      await expect(tab).toHaveAttribute('aria-selected', 'true');
    }
  });
}

test('the notification centre counts what is new, and lists it', async ({ page, signInAs }) => {
  await signInAs(page, 'sara', { lang: 'en' });
  await page.getByRole('tab', { name: 'Notifications, 2' }).click();
  await expect(page.getByText('The doctor has written your recommendations')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Notifications', exact: true })).toBeVisible();
});
