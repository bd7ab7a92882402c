/*
 * Checks loading and saving against a mocked storage: a failed read gives the defaults, and saves
 * wait for each other. A log records the order of the writes.
 */
import { DEFAULT_APPEARANCE } from './appearance';
import { loadAppearance, saveAppearance } from './appearanceStorage';

/**
 * Hoisted, because `vi.mock` runs before the imports and its factory needs this object.
 */
const storage = vi.hoisted(() => ({ getItem: vi.fn(), setItem: vi.fn(), deleteItem: vi.fn() }));
vi.mock('./platform/secureStorage', () => ({ secureStorage: storage }));

test('the default appearance is used if reading the storage fails', async () => {
  storage.getItem.mockRejectedValue(new Error('locked'));
  expect(await loadAppearance()).toEqual(DEFAULT_APPEARANCE);
});

test('changes are saved one after another, even after one that failed', async () => {
  const log: string[] = [];
  let finishFirst = () => {};
  storage.setItem
    .mockImplementationOnce(async () => {
      log.push('dark starts');
      await new Promise<void>((resolve) => {
        finishFirst = resolve;
      });
      log.push('dark fails');
      throw new Error('disk full');
    })
    .mockImplementationOnce(async (_key: string, text: string) => {
      log.push(text);
    });

  saveAppearance({ ...DEFAULT_APPEARANCE, theme: 'dark' });
  const last = saveAppearance({ ...DEFAULT_APPEARANCE, theme: 'dark', accent: 'mint' });
  // The second save was already requested, but must not have started while the first is held open.
  await vi.waitFor(() => expect(log).toEqual(['dark starts']));
  finishFirst();
  // Resolves although the first write failed.
  await last;

  expect(log).toEqual([
    'dark starts',
    'dark fails',
    '{"theme":"dark","accent":"mint","sky":"auto","reduceMotion":false}',
  ]);
});
