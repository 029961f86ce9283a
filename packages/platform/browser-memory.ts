/**
 * State that a native service keeps between launches, stored under "phone:<name>". The type is trusted: only these
 * functions write the entry. An entry that is missing or not JSON reads as the fallback.
 */
export function readPhoneState<Value>(name: string, fallback: Value): Value {
  try {
    return (JSON.parse(localStorage.getItem(`phone:${name}`) ?? 'null') as Value | null) ?? fallback;
  } catch {
    return fallback;
  }
}

export const writePhoneState = (name: string, value: unknown): void =>
  localStorage.setItem(`phone:${name}`, JSON.stringify(value));
