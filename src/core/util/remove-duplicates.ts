/** Sorts a list by its elements' texts and drops repeated neighbours, in place; 1 and "1" count as equal. */
export function removeDuplicates<T>(list: T): T {
  if (!Array.isArray(list)) {
    return list;
  }
  list.sort();
  let kept = 0;
  for (const element of list) {
    // biome-ignore lint/suspicious/noDoubleEquals: a key may come as a number here and as text there
    if (kept === 0 || element != list[kept - 1]) {
      list[kept++] = element;
    }
  }
  list.length = kept;
  return list;
}
