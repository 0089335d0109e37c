import { useState } from 'react';

export function useJsonStableValue<Value>(value: Value): Value {
  const json = JSON.stringify(value);
  const [held, setHeld] = useState({ json, value });
  if (held.json === json) return held.value;
  setHeld({ json, value });
  return value;
}
