/** Divides a height among sections: who needs less than the others leaves them the rest. */
export function shareSpace(needs: number[], space: number): number[] {
  const share = space / needs.length;
  const shares = needs.map((need) => Math.min(need, share));
  let spare = space - shares.reduce((sum, height) => sum + height, 0);
  let short = needs.map((_, index) => index).filter((index) => needs[index] > share);
  while (spare > 0.01 && short.length) {
    const more = spare / short.length;
    for (const index of short) {
      const given = Math.min(needs[index] - shares[index], more);
      shares[index] += given;
      spare -= given;
    }
    short = short.filter((index) => needs[index] - shares[index] > 0.01);
  }
  return shares;
}
