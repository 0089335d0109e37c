import { useState } from 'react';

/** Returns the same object until the value's JSON form changes. */
export function useJsonStableValue<Value>(value: Value): Value {
  const json = JSON.stringify(value);
  const [held, setHeld] = useState({ json, value });
  if (held.json === json) return held.value;
  setHeld({ json, value });
  return value;
}
