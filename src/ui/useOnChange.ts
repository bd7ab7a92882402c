import { useEffect, useEffectEvent, useRef } from 'react';

/** An effect that runs only on changes, not on mount. */
export function useOnChange<Value>(value: Value, answer: (value: Value, before: Value) => void) {
  const seen = useRef(value);
  const onChange = useEffectEvent(answer);

  useEffect(() => {
    const before = seen.current;
    if (Object.is(before, value)) return;
    seen.current = value;
    onChange(value, before);
  }, [value]);
}
