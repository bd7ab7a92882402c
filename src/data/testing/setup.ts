// Every unit test runs on a stand-in phone: each of these has its double in `__mocks__` beside it.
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
