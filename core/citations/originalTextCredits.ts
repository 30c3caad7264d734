/** How to cite the Greek and Hebrew texts that content/originals builds. */
export const originalTextCredits = {
  'greek-nt':
    'Michael W. Holmes, ed., The Greek New Testament: SBL Edition (Atlanta: Society of Biblical Literature; Bellingham, WA: Logos Bible Software, 2010); parsing: MorphGNT (CC BY-SA 3.0).',
  'hebrew-ot':
    'Westminster Leningrad Codex, with Open Scriptures Hebrew Bible morphology (CC BY 4.0).',
};
