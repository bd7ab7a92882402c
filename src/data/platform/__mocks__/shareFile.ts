/**
 * Shares nothing and resolves at once, while recording its calls for tests.
 */
export const shareFile = vi.fn(async () => {});
