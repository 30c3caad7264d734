/** Works a value out once for each object, and keeps it as long as the object. */
export function oncePer<Subject extends object, Value>(
  make: (subject: Subject) => Value,
): (subject: Subject) => Value {
  const values = new WeakMap<Subject, { value: Value }>();
  return (subject) => {
    const known = values.get(subject) ?? { value: make(subject) };
    values.set(subject, known);
    return known.value;
  };
}
