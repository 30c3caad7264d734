/*
 * Reads the XML of the Abbott-Smith lexicon and corrects known misreadings before anything parses
 * it. Two tables, one of linked verses and one of single words, are turned into a common list of
 * rules when the module loads. Reading then goes through the file entry by entry and applies the
 * rules whose lemma the entry has, each working on the text the one before it left. Rules that
 * have found their place are ticked off, and one that never does stops the reading with an error.
 */
import { escapeRegExp } from '@core/text/escapeRegExp';
import type { Folder } from '../../step';

/**
 * Verses in which the word doesn't stand, and the one that is meant, mostly with a digit more: each
 * was read in its article beside all verses that have the word. Where old editions begin a verse
 * some words earlier or later, the place stays as it is printed.
 */
const VERSES = `
  ἄγγελος Jas.22.25 Jas.2.25, ἁγιάζω 1Pet.3.16 1Pet.3.15, ἁγνός 2Cor.11.12 2Cor.11.2,
  ἀγορά Matt.20.2 Matt.20.3, ἀγορά Acts.17.7 Acts.17.17, ἀγρός Acts.4.27 Acts.4.37,
  ἄγω Matt.2.46 Matt.26.46, ἀδελφή Jas.21.15 Jas.2.15, ἀθετέω Gal.3.16 Gal.3.15,
  αἴρω 1Cor.5.12 1Cor.5.2, αἰσχύνη Luke.14.19 Luke.14.9, ἀκοή Rom.16.16 Rom.10.16,
  ἀκοή Rom.16.17 Rom.10.17, ἀκολουθέω Matt.18.10 Matt.8.10, ἀληθής 1John.2.6 1John.2.8,
  ἀλοάω 1Cor.9.13 1Cor.9.10, Ἀλφαῖος Mark.3.13 Mark.3.18, ἁμαρτάνω Matt.18.25 Matt.18.15,
  ἄμμος Rev.18.1 Rev.13.1, ἀνάπαυσις Matt.11.26 Matt.11.29, ἀνάστασις 1Cor.5.13 1Cor.15.13,
  ἀνελεήμων Rom.1.13 Rom.1.31, ἄνεμος John.6.13 John.6.18, ἀνθρωποκτόνος 1John.3.16 1John.3.15,
  ἄνωθεν John.19.28 John.19.23, ἀπόλλυμι Matt.8.26 Matt.8.25, ἄργυρος Jas.5.5 Jas.5.3,
  ἀρχή Mark.13.9 Mark.13.8, ἄφρων Eph.2.17 Eph.5.17, ἄφωνος 2Pet.2.19 2Pet.2.16,
  βάσανος Luke.15.23 Luke.16.23, βάσανος Luke.15.28 Luke.16.28, βαστάζω Luke.10.7 Luke.10.4,
  βαστάζω Acts.15.1 Acts.15.10, βλασφημέω Jude.1.3 Jude.1.8, βουλευτής Mark.15.34 Mark.15.43,
  βούλομαι Acts.15.27 Acts.18.27, βρῶσις Matt.16.20 Matt.6.20, γέεννα Matt.18.19 Matt.18.9,
  γέμω Rev.7.4 Rev.17.4, γένος Mark.7.28 Mark.7.26, γινώσκω Heb.8.1 Heb.8.11,
  γονεύς Mark.13.22 Mark.13.12, διασαφέω Matt.13.26 Matt.13.36, διδαχή Rom.6.7 Rom.6.17,
  δοκέω Acts.17.13 Acts.17.18, δοκέω Acts.15.23 Acts.15.28, δύναμις Acts.3.2 Acts.3.12,
  εἴδωλον 2Cor.6.18 2Cor.6.16, ἐκ 1Cor.10.13 1Cor.10.17, ἐκ 2Cor.8.6 1Cor.8.6,
  ἔκφοβος Mark.9.16 Mark.9.6, ἐλάσσων John.2.19 John.2.10, ἐξουσία Matt.21.33 Matt.21.23,
  ἐπαγγελία Acts.1.14 Acts.1.4, Ἐπαφρόδιτος Phil.2.5 Phil.2.25, ἐπερωτάω Matt.12.18 Matt.12.10,
  ἐπί Acts.11.22 Rom.11.22, ἐπιλαμβάνω Acts.16.9 Acts.16.19, ἐπιτιμάω Matt.17.13 Matt.17.18,
  ἐπιτρέπω Luke.9.52 Luke.9.59, ἔρημος Mark.1.36 Mark.1.35, ἕτοιμος Luke.22.23 Luke.22.33,
  εὐδοκέω Matt.12.13 Matt.12.18, εὐδοκέω Heb.10.5 Heb.10.6, ζωοποιέω John.6.53 John.6.63,
  ἡδονή 2Pet.2.12 2Pet.2.13, ἵνα Matt.2.14 Matt.2.15, ἱππικός Heb.9.16 Rev.9.16, Ἰταλία Heb.13.14 Heb.13.24,
  Ἰωανάν Luke.3.37 Luke.3.27, καθαρός John.12.11 John.13.11, καθάπερ 1Thess.4.6 1Thess.4.5,
  καθηγητής Matt.23.16 Matt.23.10, κακῶς Jas.4.8 Jas.4.3, καταργέω 2Cor.33.7 2Cor.3.7,
  καυματίζω Matt.13.14 Matt.13.6,
  κατέρχομαι Acts.12.10 Acts.12.19, κοινωνία Heb.13.6 Heb.13.16, Κρήτη Acts.27.31 Acts.27.21,
  λαλέω Mark.11.32 Mark.11.23, ληνός Rev.19.16 Rev.19.15, λιθάζω Acts.14.10 Acts.14.19,
  λογίζομαι Heb.11.10 Heb.11.19, λύκος Matt.7.1 Matt.7.15, μαίνομαι John.10.29 John.10.20,
  μαίνομαι John.10.25 Acts.26.25, μέλι Mark.1.9 Mark.1.6, μνημονεύω Gal.2.20 Gal.2.10,
  μοιχαλίς Mark.8.8 Mark.8.38, μόλις Acts.14.8 Acts.14.18, νεφέλη Luke.21.37 Luke.21.27,
  νοέω Heb.11.8 Heb.11.3, ὄγδοος Acts.7.3 Acts.7.8, οἰκτίρμων Jas.5.1 Jas.5.11,
  ὀμείρομαι 1Thess.2.3 1Thess.2.8, ὁμολογία Heb.10.13 Heb.10.23, ὀπή Heb.11.33 Heb.11.38,
  ὀπίσω Acts.5.17 Acts.5.37, ὄρνις Matt.23.3 Matt.23.37, ὄφις Matt.23.23 Matt.23.33,
  παντοκράτωρ Rev.9.15 Rev.19.15, παράδοσις 2Thess.3.9 2Thess.3.6,
  παροξυσμός Heb.10.14 Heb.10.24, πάσχω Phil.1.20 Phil.1.29, πέρας Heb.6.10 Heb.6.16,
  πίνω Luke.2.19 Luke.12.19, πίστις Col.1.24 Col.1.4, πλόος Acts.29.10 Acts.27.10,
  πνεῦμα 2Thess.2.18 2Thess.2.13, πόλις Rev.16.9 Rev.16.19, πορεύομαι 2Pet.2.19 2Pet.2.10,
  πορνεία Rev.14.18 Rev.14.8, πόρνος Heb.12.15 Heb.12.16, πορφύρεος Rev.18.6 Rev.18.16,
  ποταμός Matt.3.5 Matt.3.6, ποταμός Rev.21.1 Rev.22.1, ποταμός Rev.21.2 Rev.22.2,
  προορίζω Rom.8.26 Rom.8.29, προσμένω Mark.8.32 Mark.8.2, πτωχός John.21.6 John.12.6,
  πυρέσσω Mark.1.3 Mark.1.30, πώρωσις Mark.3.6 Mark.3.5, ῥαββεί John.1.30 John.1.38,
  σάρξ 1Cor.5.50 1Cor.15.50, σημεῖον Matt.24.8 Matt.24.3, σιωπάω Luke.19.4 Luke.19.40,
  σκοπέω 2Cor.4.13 2Cor.4.18, σπέρμα 1Cor.15.33 1Cor.15.38, στῆθος John.21.10 John.21.20,
  συνίστημι Gal.2.13 Gal.2.18, συνκακοπαθέω 2Tim.1.18 2Tim.1.8, Σωσθένης Acts.18.7 Acts.18.17,
  ταράσσω John.1.7 John.5.7, τέλος 2Cor.11.13 2Cor.11.15, Τέρτυλλος Acts.2.1 Acts.24.1,
  Τέρτυλλος Acts.2.2 Acts.24.2, ὑβριστής Rom.1.20 Rom.1.30, ὑπάγω Matt.5.34 Matt.5.24,
  ὑπερπερισσεύω Rom.5.21 Rom.5.20, ὑπογραμμός 1Pet.2.11 1Pet.2.21, ὑπωπιάζω Luke.18.6 Luke.18.5,
  ὑψόω Luke.4.11 Luke.14.11, φθείρω 1Cor.15.23 1Cor.15.33, φιλαργυρία 1Tim.6.1 1Tim.6.10,
  φόβος John.19.33 John.19.38, φόβος Heb.2.5 Heb.2.15, φωτισμός 1Cor.4.4 2Cor.4.4,
  φωτισμός 1Cor.4.6 2Cor.4.6, χαίρω Rom.12.1 Rom.12.12,
  Χερουβείν Heb.9.6 Heb.9.5, χορός Luke.15.26 Luke.15.25, ψεῦδος Rev.14.15 Rev.14.5`;

/**
 * Words from which others are said to come, misread into some that no lexicon has, and the names of
 * two books.
 */
const WORDS = `
  ἀβαρής βαρός βάρος, ἅγιος ἅγός ἅγος, ἀγραυλέω ἀγραυλος ἄγραυλος, ἀκρογωνιαῖος ἄκροι ἄκρος,
  ἀκων ἅκων ἑκών, ἀλλαχόθεν ἀλλος ἄλλος, ἀλλαχοῦ ἀλλος ἄλλος, ἄμεμπτος μέμφομσι μέμφομαι,
  ἀναβολή ά, ἀναβολή αβάλλω ἀναβάλλω, ἀναθεματίζω ἀνίθεμα ἀνάθεμα, ἀνάπαυσις ἀνάπαύω ἀναπαύω,
  ἀναπολόγητος ἀπολογεόμαι ἀπολογέομαι, ἀνήμερος ἥμερο ἥμερος, ἀπόδεκτος άποδέχομαι ἀποδέχομαι,
  ἀποδιορίζω ἅρος ὅρος, ἀποσκίασμα σκία σκιά, ἀρσενοκοίτης κοιτή κοίτη,
  ἀρχιερατικός ἀρχιερύς ἀρχιερεύς, ἀσχημονέω ἀσχήμαων ἀσχήμων, διακονέω δίακονος διάκονος,
  διθάλασσος δις δίς, διθάλασσος θύλασσα θάλασσα, διυλίζω δια διά,
  εἰδωλολάτρης εἴδωλου εἴδωλον, ἐκούσιος έκών ἑκών, ἐλαττόω ἐλάιττων ἐλάττων,
  ἐμπλοκή ἐμπλίκω ἐμπλέκω, ἐπιθυμία έπιθυμέω ἐπιθυμέω, ἐπιλησμονή επιλήθω ἐπιλήθω,
  ἐπιστολή ἐπιατέλλω ἐπιστέλλω, εὐθυμέω ὔθυμος εὔθυμος, εὐμετάδοτος μεταδιδωμι μεταδίδωμι,
  εὐπορέω εὔτορος εὔπορος, εὔσημος οῆμα σῆμα, Εὔτυχος τυχή τύχη, ἱππικός He Re, ἴσως ἴσσς ἴσος,
  καθέδρα ἔδρα ἕδρα, καρποφόρος καρπύς καρπός, λειτουργός λιός λαός, μαντεύομαι μαντίς μάντις,
  μητρολῴας μήτρρ μήτηρ, μοιχεία μοιχύω μοιχεύω, ὅμως ὁμίς ὁμός, ὀρθῶς ἀρθός ὀρθός,
  πανήγυρις ἄγυρας ἄγυρις, περίψημα περιψράω περιψάω, περπερεύομαι περπερος πέρπερος,
  πολλαπλασίων πόλυς πολύς, πόρρωθεν τόρρω πόρρω, πρόσπεινος πεῖωα πεῖνα, πρόφασις φήμι φημί,
  προφητεία προψητεύω προφητεύω, σκηνοπηγία πήγνυηι πήγνυμι, τυφωνικός τῦφων τυφῶν,
  φωτισμός I II`;

/**
 * `find` has no global flag, so testing it leaves no state behind and replacing touches just the
 * first match: one row mends one place in an entry. `mend` gets the whole match, for a verse the
 * opening tag too, and returns all that shall stand there.
 */
interface Misprint {
  lemma: string;
  find: RegExp;
  mend(found: string): string;
}

/**
 * Commas part the rows and single spaces the fields, so no field may hold either. A comma after
 * the last row would add a row that fits no entry, and the reading would throw. Rows are
 * normalized because the file is too; otherwise the same accented letter in two encodings would
 * not match.
 */
const rowsOf = (text: string) => text.split(',').map((row) => row.trim().normalize().split(' '));

/**
 * Verses come before words, which matters where an article has both. For ἱππικός the link first
 * goes from Heb.9.16 to Rev.9.16; the book's printed name is not touched by that, so a row of
 * words turns "He" into "Re".
 */
const MISPRINTS: Misprint[] = [
  ...rowsOf(VERSES).map(([lemma = '', wrong = '', meant = '']) => ({
    lemma,
    find: new RegExp(`<ref osisRef="${escapeRegExp(wrong)}">[^<]*`),
    // The match runs from the opening tag to the next tag, so the first occurrence of the wrong
    // place is the one in the attribute. The printed text behind it is left to `mendPlace`.
    mend: (ref: string) => mendPlace(ref.replace(wrong, meant), wrong, meant),
  })),
  ...rowsOf(WORDS).map(([lemma = '', wrong = '', meant = '']) => ({
    lemma,
    find: new RegExp(`(?<!\\p{L})${wrong}(?!\\p{L})`, 'u'),
    // The pattern looks for a whole word with lookarounds, since `\b` knows no Greek letters. So
    // "He" is not found within "Heb".
    mend: () => meant,
  })),
];

/** "I Ti 6:1", or "1" after another verse of the chapter. Some are printed rightly, and only linked to another. */
function mendPlace(ref: string, wrong: string, meant: string): string {
  const [, from = '', verse = ''] = wrong.split('.');
  const [, to = '', meantVerse = ''] = meant.split('.');
  // For Matt.20.2, meant as Matt.20.3, a text ending in "20:2" gets "20:3" from the first pattern,
  // and a bare "2" becomes "3" by the second. The second refuses a digit or colon before the
  // verse, so it touches neither the end of "12" nor a verse printed with another chapter. For
  // αἴρω, linked to 1Cor.5.12 instead of 1Cor.5.2, a printed "5:2" fits neither pattern and stays.
  return ref
    .replace(new RegExp(`(?<!\\d)${from}:${verse}$`), `${to}:${meantVerse}`)
    .replace(new RegExp(`(?<![\\d:])${verse}$`), meantVerse);
}

/** The lexicon's file, with what was misread when it became an electronic text put right. */
export function readAbbottSmithFile(source: Folder): string {
  // Holds the rules not yet used in this call; they are told apart by identity, not by lemma, as
  // one lemma can have several rows.
  const left = new Set(MISPRINTS);
  // The order of the two replacements for σκότος matters: the other way round, both entries would
  // for a moment have the same attributes, and the next step would rename whichever comes first.
  // Both must also precede the pass over the entries, which takes the name up to the first "|" or
  // "_", so that σκότος_1 counts as σκότος.
  const xml = source
    .text('abbott-smith.tei_lemma.xml')
    .normalize()
    // The thirty places are in the article on τὸ σκότος, not in that on ὁ σκότος.
    .replace('lemma="σκότος" strong="G4655"', 'lemma="σκότος_1"')
    .replace('lemma="σκότος_2"', 'lemma="σκότος" strong="G4655"')
    .replace(/<entry lemma="([^"|_]+)[\s\S]*?<\/entry>/g, (entry, name: string) =>
      MISPRINTS.filter(({ lemma }) => lemma === name).reduce((text, misprint) => {
        // Homonyms share a name here, and a row may be meant for just one of them, so a miss in
        // one entry is no error yet.
        if (!misprint.find.test(text)) return text;
        left.delete(misprint);
        // The replacement is a function, so the match reaches `mend` and a dollar sign in its
        // result would have no special meaning.
        return text.replace(misprint.find, misprint.mend);
      }, entry),
    );
  // A row is left over when its lemma has no entry or its misprint is not in it, for instance
  // after a source file with that place corrected. The error names every such row at once, with
  // its lemma and pattern, so that the table can be brought up to date.
  const missing = [...left].map(({ lemma, find }) => `${lemma} ${find.source}`);
  if (missing.length > 0) throw new Error(`Abbott-Smith has no ${missing.join(', ')}`);
  return xml;
}
