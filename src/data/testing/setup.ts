// Unit tests run on a simulated phone: these modules are replaced by the mocks in `__mocks__`.
vi.mock('@/design/platform/secureStorage');
vi.mock('../platform/analyticsSdk');
vi.mock('../platform/appState');
vi.mock('../platform/crypto');
vi.mock('../platform/fileSystem');
vi.mock('../platform/microphone');
vi.mock('../platform/notifications');
vi.mock('../platform/photos');
vi.mock('../platform/pushDevice');
vi.mock('../platform/shareFile');
