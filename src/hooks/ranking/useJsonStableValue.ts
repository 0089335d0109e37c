import { useState } from 'react';

/** Keeps answering the same object for as long as the value's JSON form stays the same. */
export function useJsonStableValue<Value>(value: Value): Value {
  const json = JSON.stringify(value);
  const [held, setHeld] = useState({ json, value });
  if (held.json === json) return held.value;
  setHeld({ json, value });
  return value;
}
