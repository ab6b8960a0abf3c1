import type { Page } from '@playwright/test';

/** Chooses what the wheels of an open sheet start at. It counts once they were turned, so one goes there and back. */
export async function saveStart(page: Page): Promise<void> {
  const wheel = page.getByRole('dialog').getByRole('combobox').first();
  const start = await wheel.inputValue();
  await wheel.selectOption({ index: start === '0' ? 1 : 0 });
  await wheel.selectOption({ value: start });
  await page.getByTestId('save_date').click();
}

/** Turns the three lists of a date. They begin with the first day and the first month. */
export async function turnTo(page: Page, date: string): Promise<void> {
  const [year, month, day] = date.split('-').map(Number);
  const wheels = page.getByRole('combobox');
  await wheels.nth(2).selectOption({ label: String(year) });
  await wheels.nth(1).selectOption({ index: Number(month) - 1 });
  await wheels.nth(0).selectOption({ index: Number(day) - 1 });
}
