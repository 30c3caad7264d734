/**
 * Holds the principal parts of common New Testament Greek verbs, with a meaning and often a note
 * on how the stems are formed. The verbs are written as compact rows in two tables, one for
 * regular and one for irregular verbs. When the module loads, mapVerbs expands both tables into
 * full records, and these are merged into a single object keyed by lemma. Which table a row stands
 * in decides its irregular flag, while the deponent flag comes from the row's first part. A lookup
 * needs the lemma spelled exactly as the key, accents and breathings included.
 */
interface PrincipalParts {
  /**
   * Present, future, aorist, perfect, perfect middle and passive, aorist passive. "-" stands for the
   * active present of a deponent verb, and null for what the New Testament does not have.
   */
  parts: (string | null)[];
  /**
   * Shown as written in the row. It may hold more than one meaning, as in "rule; begin" for ἄρχω,
   * where active and middle differ, or "do, make" for ποιέω.
   */
  gloss: string;
  /** How the verb forms its stems. */
  notes?: string;
  /**
   * Set by the table the verb is listed in, not worked out from its forms. It is independent of
   * deponent: γίνομαι is both, ἀσπάζομαι only deponent.
   */
  irregular: boolean;
  /**
   * Present only when true; for other verbs the key is missing altogether, so test it for truth
   * and do not compare it with false.
   */
  deponent?: true;
}

/** The six parts, "." for one that is missing; the meaning; a note. */
type Row = [parts: string, gloss: string, notes?: string];

/** Their stems follow from the present by the common rules. */
const REGULAR: Record<string, Row> = {
  ἀγαπάω: [
    'ἀγαπάω ἀγαπήσω ἠγάπησα ἠγάπηκα ἠγάπημαι ἠγαπήθην',
    'love',
    'Contract verb: α lengthens to η.',
  ],
  αἰτέω: [
    'αἰτέω αἰτήσω ᾔτησα ᾔτηκα . .',
    'ask',
    'Contract verb: ε lengthens to η, and αι is augmented to ῃ.',
  ],
  ἀκολουθέω: [
    'ἀκολουθέω ἀκολουθήσω ἠκολούθησα ἠκολούθηκα . .',
    'follow',
    'Contract verb: ε lengthens to η.',
  ],
  ἀποκρίνομαι: [
    '- . ἀπεκρινάμην . . ἀπεκρίθην',
    'answer',
    'The aorist passive is far commoner than the middle.',
  ],
  ἄρχω: ['ἄρχω ἄρξομαι ἠρξάμην . . .', 'rule; begin', 'Active “rule”, middle “begin”.'],
  ἀσπάζομαι: ['- . ἠσπασάμην . . .', 'greet'],
  βαπτίζω: [
    'βαπτίζω βαπτίσω ἐβάπτισα . βεβάπτισμαι ἐβαπτίσθην',
    'baptise',
    'Stem in δ, which drops out before σ.',
  ],
  βλέπω: ['βλέπω βλέψω ἔβλεψα . . .', 'see', 'Stem in π: π and σ make ψ.'],
  γεννάω: [
    'γεννάω γεννήσω ἐγέννησα γεγέννηκα γεγέννημαι ἐγεννήθην',
    'beget',
    'Contract verb: α lengthens to η.',
  ],
  γράφω: [
    'γράφω γράψω ἔγραψα γέγραφα γέγραμμαι ἐγράφην',
    'write',
    'The perfect has no κ, and the aorist passive no θ.',
  ],
  δέχομαι: ['- . ἐδεξάμην . δέδεγμαι .', 'receive', 'Stem in χ: χ and σ make ξ.'],
  διδάσκω: [
    'διδάσκω διδάξω ἐδίδαξα . . ἐδιδάχθην',
    'teach',
    'The present adds σκ to the stem διδαχ.',
  ],
  διώκω: ['διώκω διώξω ἐδίωξα . δεδίωγμαι ἐδιώχθην', 'pursue', 'Stem in κ: κ and σ make ξ.'],
  δοξάζω: [
    'δοξάζω δοξάσω ἐδόξασα . δεδόξασμαι ἐδοξάσθην',
    'glorify',
    'Stem in δ, which drops out before σ.',
  ],
  ζητέω: ['ζητέω ζητήσω ἐζήτησα . . ἐζητήθην', 'seek', 'Contract verb: ε lengthens to η.'],
  κάθημαι: ['- καθήσομαι . . . .', 'sit'],
  κηρύσσω: [
    'κηρύσσω . ἐκήρυξα . . ἐκηρύχθην',
    'proclaim',
    'Stem in κ, which the present hides in σσ.',
  ],
  λαλέω: [
    'λαλέω λαλήσω ἐλάλησα λελάληκα λελάλημαι ἐλαλήθην',
    'speak',
    'Contract verb: ε lengthens to η.',
  ],
  λύω: ['λύω . ἔλυσα . λέλυμαι ἐλύθην', 'loose', 'The stem λυ stays the same throughout.'],
  μαρτυρέω: [
    'μαρτυρέω μαρτυρήσω ἐμαρτύρησα μεμαρτύρηκα μεμαρτύρημαι ἐμαρτυρήθην',
    'testify',
    'Contract verb: ε lengthens to η.',
  ],
  πέμπω: ['πέμπω πέμψω ἔπεμψα . . ἐπέμφθην', 'send', 'Stem in π: π and σ make ψ, π and θ make φθ.'],
  περιπατέω: [
    'περιπατέω περιπατήσω περιεπάτησα . . .',
    'walk',
    'The augment stands after the preposition περί.',
  ],
  πιστεύω: ['πιστεύω πιστεύσω ἐπίστευσα πεπίστευκα πεπίστευμαι ἐπιστεύθην', 'believe'],
  πληρόω: [
    'πληρόω πληρώσω ἐπλήρωσα πεπλήρωκα πεπλήρωμαι ἐπληρώθην',
    'fill',
    'Contract verb: ο lengthens to ω.',
  ],
  ποιέω: [
    'ποιέω ποιήσω ἐποίησα πεποίηκα πεποίημαι .',
    'do, make',
    'Contract verb: ε lengthens to η.',
  ],
  πορεύομαι: ['- πορεύσομαι . . πεπόρευμαι ἐπορεύθην', 'go'],
  προσεύχομαι: ['- προσεύξομαι προσηυξάμην . . .', 'pray', 'Stem in χ: χ and σ make ξ.'],
  στρέφω: [
    'στρέφω . ἔστρεψα . . ἐστράφην',
    'turn',
    'The aorist passive has α in the stem and no θ.',
  ],
  τηρέω: [
    'τηρέω τηρήσω ἐτήρησα τετήρηκα τετήρημαι ἐτηρήθην',
    'keep',
    'Contract verb: ε lengthens to η.',
  ],
  φανερόω: [
    'φανερόω φανερώσω ἐφανέρωσα . πεφανέρωμαι ἐφανερώθην',
    'reveal',
    'Contract verb: ο lengthens to ω.',
  ],
  φοβέομαι: ['- . . . . ἐφοβήθην', 'fear'],
};

/**
 * Verbs whose parts cannot all be built from the present by the common rules: some join several
 * stems, as λέγω, εἶπον and ἐρρέθην do, and others change or double a stem. Compounds have full
 * rows of their own, because nothing here derives ἀπέρχομαι from ἔρχομαι; the note "As ἔρχομαι."
 * is only text for the reader. A lemma should stand in one table only: the irregular rows are
 * spread last into PRINCIPAL_PARTS and would replace a regular row with the same key.
 */
const IRREGULAR: Record<string, Row> = {
  ἄγω: ['ἄγω ἄξω ἤγαγον . . ἤχθην', 'lead', 'The second aorist doubles the stem: ἀγαγ.'],
  αἴρω: ['αἴρω ἀρῶ ἦρα ἦρκα ἦρμαι ἤρθην', 'take up', 'The present adds ι to the stem ἀρ.'],
  ἀκούω: [
    'ἀκούω ἀκούσω ἤκουσα ἀκήκοα . ἠκούσθην',
    'hear',
    'The perfect doubles the first syllable and has no κ.',
  ],
  ἁμαρτάνω: [
    'ἁμαρτάνω ἁμαρτήσω ἥμαρτον ἡμάρτηκα . .',
    'sin',
    'The present adds αν to the stem ἁμαρτ.',
  ],
  ἀναβαίνω: [
    'ἀναβαίνω ἀναβήσομαι ἀνέβην ἀναβέβηκα . .',
    'go up',
    'The stem is βη; the aorist has no linking vowel.',
  ],
  ἀνίστημι: [
    'ἀνίστημι ἀναστήσω ἀνέστησα . . .',
    'raise; rise',
    'As ἵστημι: ἀνέστησα “I raised”, ἀνέστην “I rose”.',
  ],
  ἀνοίγω: [
    'ἀνοίγω ἀνοίξω ἤνοιξα ἀνέῳγα ἀνέῳγμαι ἠνοίγην',
    'open',
    'Augmented at the preposition, at the verb, or at both.',
  ],
  ἀπέρχομαι: ['- ἀπελεύσομαι ἀπῆλθον ἀπελήλυθα . .', 'go away', 'As ἔρχομαι.'],
  ἀποθνῄσκω: [
    'ἀποθνῄσκω ἀποθανοῦμαι ἀπέθανον . . .',
    'die',
    'The stem is θαν; the future is middle.',
  ],
  ἀποκτείνω: [
    'ἀποκτείνω ἀποκτενῶ ἀπέκτεινα . . ἀπεκτάνθην',
    'kill',
    'The stem in ν takes no σ in future and aorist.',
  ],
  ἀπόλλυμι: [
    'ἀπόλλυμι ἀπολέσω ἀπώλεσα ἀπόλωλα . .',
    'destroy; perish',
    'The perfect means “I am lost”.',
  ],
  ἀποστέλλω: [
    'ἀποστέλλω ἀποστελῶ ἀπέστειλα ἀπέσταλκα ἀπέσταλμαι ἀπεστάλην',
    'send',
    'The stem in λ takes no σ, and its vowel changes to α.',
  ],
  ἀφίημι: [
    'ἀφίημι ἀφήσω ἀφῆκα . ἀφέωμαι ἀφέθην',
    'forgive, leave',
    'The aorist has κ in place of σ.',
  ],
  βάλλω: [
    'βάλλω βαλῶ ἔβαλον βέβληκα βέβλημαι ἐβλήθην',
    'throw',
    'The stem βαλ becomes βλη in the last three parts.',
  ],
  γίνομαι: [
    '- γενήσομαι ἐγενόμην γέγονα γεγένημαι ἐγενήθην',
    'become',
    'The stem is γεν, in the perfect γον.',
  ],
  γινώσκω: [
    'γινώσκω γνώσομαι ἔγνων ἔγνωκα ἔγνωσμαι ἐγνώσθην',
    'know',
    'The stem is γνω; the aorist has no linking vowel.',
  ],
  δίδωμι: ['δίδωμι δώσω ἔδωκα δέδωκα δέδομαι ἐδόθην', 'give', 'The aorist has κ in place of σ.'],
  δύναμαι: ['- δυνήσομαι . . . ἠδυνήθην', 'be able', 'Augmented with η or with ε.'],
  ἐγείρω: [
    'ἐγείρω ἐγερῶ ἤγειρα . ἐγήγερμαι ἠγέρθην',
    'raise',
    'The stem in ρ takes no σ in future and aorist.',
  ],
  εἰμί: ['εἰμί ἔσομαι . . . .', 'be', 'It has the present system and the future alone.'],
  εἰσέρχομαι: ['- εἰσελεύσομαι εἰσῆλθον εἰσελήλυθα . .', 'go in', 'As ἔρχομαι.'],
  ἐκβάλλω: [
    'ἐκβάλλω ἐκβαλῶ ἐξέβαλον ἐκβέβληκα . ἐξεβλήθην',
    'cast out',
    'As βάλλω; ἐκ becomes ἐξ before the augment.',
  ],
  ἐξέρχομαι: ['- ἐξελεύσομαι ἐξῆλθον ἐξελήλυθα . .', 'go out', 'As ἔρχομαι.'],
  ἔρχομαι: [
    '- ἐλεύσομαι ἦλθον ἐλήλυθα . .',
    'come, go',
    'The stems are ἐρχ and ἐλευθ, which is ἐλθ in the aorist.',
  ],
  ἐσθίω: ['ἐσθίω φάγομαι ἔφαγον . . .', 'eat', 'Future and aorist come from another stem, φαγ.'],
  εὑρίσκω: [
    'εὑρίσκω εὑρήσω εὗρον εὕρηκα . εὑρέθην',
    'find',
    'The present adds ισκ to the stem εὑρ.',
  ],
  ἔχω: [
    'ἔχω ἕξω ἔσχον ἔσχηκα . .',
    'have',
    'The stem is σεχ: the future keeps its breathing, the aorist has σχ.',
  ],
  ζάω: ['ζάω ζήσω ἔζησα . . .', 'live', 'α and ε contract to η.'],
  θέλω: ['θέλω . ἠθέλησα . . .', 'want', 'Augmented with η, as from ἐθέλω.'],
  ἵστημι: [
    'ἵστημι στήσω ἔστησα ἕστηκα . ἐστάθην',
    'set; stand',
    'ἔστησα “I set”, ἔστην “I stood”, ἕστηκα “I stand”.',
  ],
  καλέω: [
    'καλέω καλέσω ἐκάλεσα κέκληκα κέκλημαι ἐκλήθην',
    'call',
    'ε stays short; the last three parts have κλη.',
  ],
  καταβαίνω: [
    'καταβαίνω καταβήσομαι κατέβην καταβέβηκα . .',
    'go down',
    'The stem is βη; the aorist has no linking vowel.',
  ],
  κλαίω: ['κλαίω κλαύσω ἔκλαυσα . . .', 'weep', 'The stem κλαυ loses its υ in the present.'],
  κράζω: ['κράζω κράξω ἔκραξα κέκραγα . .', 'cry out', 'Stem in γ; the perfect has no κ.'],
  κρίνω: [
    'κρίνω κρινῶ ἔκρινα κέκρικα κέκριμαι ἐκρίθην',
    'judge',
    'The last three parts lose the ν.',
  ],
  λαμβάνω: [
    'λαμβάνω λήμψομαι ἔλαβον εἴληφα . .',
    'take, receive',
    'The stem is λαβ; the present adds μ and αν.',
  ],
  λέγω: ['λέγω ἐρῶ εἶπον εἴρηκα εἴρημαι ἐρρέθην', 'say', 'Three stems: λεγ, ἐρ and ἐπ.'],
  μένω: [
    'μένω μενῶ ἔμεινα μεμένηκα . .',
    'remain',
    'The stem in ν takes no σ in future and aorist.',
  ],
  οἶδα: ['. εἰδήσω . οἶδα . .', 'know', 'A perfect with present meaning; the verb has no present.'],
  ὁράω: ['ὁράω ὄψομαι εἶδον ἑώρακα . ὤφθην', 'see', 'Three stems: ὁρα, ὀπ and ἰδ.'],
  παραδίδωμι: [
    'παραδίδωμι παραδώσω παρέδωκα παραδέδωκα παραδέδομαι παρεδόθην',
    'hand over',
    'As δίδωμι.',
  ],
  παρακαλέω: ['παρακαλέω . παρεκάλεσα . παρακέκλημαι παρεκλήθην', 'exhort, comfort', 'As καλέω.'],
  πάσχω: ['πάσχω . ἔπαθον πέπονθα . .', 'suffer', 'The stem is παθ, in the perfect πονθ.'],
  πείθω: [
    'πείθω πείσω ἔπεισα πέποιθα πέπεισμαι ἐπείσθην',
    'persuade',
    'The perfect active means “I trust”.',
  ],
  πίνω: ['πίνω πίομαι ἔπιον πέπωκα . .', 'drink', 'The stem is πι, in the perfect πω.'],
  πίπτω: [
    'πίπτω πεσοῦμαι ἔπεσον πέπτωκα . .',
    'fall',
    'The present doubles the stem πετ, which has σ in the aorist.',
  ],
  προσέρχομαι: ['- . προσῆλθον προσελήλυθα . .', 'come to', 'As ἔρχομαι.'],
  σπείρω: [
    'σπείρω . ἔσπειρα . ἔσπαρμαι ἐσπάρην',
    'sow',
    'The stem σπερ becomes σπαρ in the last two parts.',
  ],
  σῴζω: ['σῴζω σώσω ἔσωσα σέσωκα σέσῳσμαι ἐσώθην', 'save', 'The ι subscript comes and goes.'],
  τίθημι: ['τίθημι θήσω ἔθηκα τέθεικα τέθειμαι ἐτέθην', 'put', 'The aorist has κ in place of σ.'],
  τρέχω: ['τρέχω . ἔδραμον . . .', 'run', 'The aorist comes from another stem, δραμ.'],
  φέρω: ['φέρω οἴσω ἤνεγκα . . ἠνέχθην', 'carry, bring', 'Three stems: φερ, οἰ and ἐνεγκ.'],
  φεύγω: [
    'φεύγω φεύξομαι ἔφυγον . . .',
    'flee',
    'The stem is φυγ, lengthened in present and future.',
  ],
  χαίρω: ['χαίρω . . . . ἐχάρην', 'rejoice', 'Its aorist is passive in form.'],
};

/** By the lemma. */
export const PRINCIPAL_PARTS: Readonly<Record<string, PrincipalParts>> = {
  ...mapVerbs(REGULAR, false),
  ...mapVerbs(IRREGULAR, true),
};

/**
 * Expands one table of rows, giving each verb in it the same irregular flag. It is a function
 * declaration and therefore hoisted, so PRINCIPAL_PARTS can call it from above. The two tables are
 * constants and do not have that freedom: they must be defined before PRINCIPAL_PARTS is built.
 */
function mapVerbs(rows: Record<string, Row>, irregular: boolean): Record<string, PrincipalParts> {
  // The keys pass through unchanged, so the lemma is not repeated inside the record. For a
  // deponent verb the key is also the one place with its present form, since the first part is
  // then only "-".
  return Object.fromEntries(
    Object.entries(rows).map(([lemma, [printed, gloss, notes]]) => {
      // The position of a part is its meaning, so a row needs six entries with exactly one space
      // between them. A missing form must be written as "."; leaving it out would move the later
      // ones forward, and a double space would add an empty part. The count is not checked here.
      // For λύω, "λύω . ἔλυσα . λέλυμαι ἐλύθην" becomes λύω, null, ἔλυσα, null, λέλυμαι, ἐλύθην:
      // no future and no perfect active.
      const parts = printed.split(' ').map((part) => (part === '.' ? null : part));
      // Only "-" in first place marks a deponent verb. It is kept as a string, whereas "." has
      // already become null, and the two must not be confused: οἶδα starts with "." because it has
      // no present at all, so its first part is null and it is not deponent. ἀποκρίνομαι starts
      // with "-" and is.
      const isDeponent = parts[0] === '-';
      // Spreading false adds nothing, which is how the deponent key stays away from other verbs. A
      // row without a note, such as that of πιστεύω, still gets a notes key, with the value
      // undefined; check the value and not whether the key exists.
      return [lemma, { parts, gloss, notes, irregular, ...(isDeponent && { deponent: true }) }];
    }),
  );
}
