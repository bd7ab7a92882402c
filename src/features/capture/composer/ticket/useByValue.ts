import { useMemo } from 'react';

/** Each reading of the phrase makes its lists and days anew. This one stays while it says the same. */
export function useByValue<Value>(value: Value): Value {
  const json = JSON.stringify({ value });
  return useMemo(() => JSON.parse(json).value, [json]);
}
