import type { Page } from '@playwright/test';

/** Chooses what the wheels of an open sheet start at. It counts once they were turned, so one goes there and back. */
export async function saveStart(page: Page): Promise<void> {
  const wheel = page.getByRole('dialog').getByRole('combobox').first();
  const start = await wheel.inputValue();
  await wheel.selectOption({ index: start === '0' ? 1 : 0 });
  await wheel.selectOption({ value: start });
  await page.getByTestId('save_date').click();
}
