import { launchImageLibraryAsync } from 'expo-image-picker';

vi.mock('expo-image-picker', () => ({ launchImageLibraryAsync: vi.fn() }));
vi.mock('expo-image-manipulator', () => ({}));

const { photos } = await vi.importActual<typeof import('./photos')>('./photos');
const uri = 'file:///cache/ImagePicker/copy';

test.each([
  ['notice.png', 'image/png', true],
  ['notice.jpg', 'image/jpeg', true],
  ['notice.webp', 'image/webp', false],
  ['IMG_0042.HEIC', 'image/heic', false],
])('the copy of %s is still of type %s: %s', async (fileName, mimeType, isKept) => {
  const asset = { uri, fileName, mimeType, width: 800, height: 600 };
  vi.mocked(launchImageLibraryAsync).mockResolvedValue({ canceled: false, assets: [asset] });
  expect(await photos.pick(0.8)).toEqual(isKept ? asset : { uri });
});
