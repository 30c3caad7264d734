/*
 * Turns a table of the New Testament books into events for a timeline. Each row holds what differs
 * from book to book; `toEvent` adds the fields that are the same for all of them and reshapes the
 * few that a timeline event wants in another form. The conversion runs once, when the module is
 * first imported, and the exported list keeps the order of the table. Nothing here sorts or checks
 * the rows, so their order, their spelling and the agreement between their fields rest on whoever
 * edits them.
 */
import type { TimelineEvent } from '@contract/timeline';

/**
 * One row of the table, before it becomes a `TimelineEvent`. `toEvent` reworks `id`, `book` and
 * `place`, and passes the other fields on under the names they have here, so renaming one of those
 * renames it in the event too. Every field is required: where something isn't known, the row must
 * still give a value, as Hebrews does with an empty list of people.
 */
interface Writing {
  /**
   * Must be unique within the table. The event's id is this one with "w_" before it, so `1thess`
   * becomes `w_1thess`. It can't be worked out from `book`, since some ids are shortened and
   * others are not: compare `1cor` with `1timothy`. Anything that stores or links to an event's id
   * depends on this value staying the same.
   */
  id: string;
  /**
   * The full name, used twice by `toEvent`. It makes the title, as in "1 Thessalonians Written",
   * and it is looked up in `GOSPELS` to decide whether the event has a Gospel parallel. Its
   * spelling therefore matters beyond what the reader sees: "Matt" in place of "Matthew" would
   * change the title and also leave `gospelParallels` empty, without any error. The references use
   * short names instead, so the two can't be exchanged.
   */
  book: string;
  /**
   * Text for display, which nothing here parses: "~AD 57" for a single year, "~AD 45-48" for a
   * range. It doesn't decide where the event stands in the list, and sorting by it would give
   * another order. Mark has 55-65 and comes after Romans with 57; Acts has 62-63 and comes before
   * Ephesians with 60-62. When a date changes, look at the neighbouring rows, and at `actsAnchor`
   * and `datingNote`, which argue for the same date in words.
   */
  year: string;
  /**
   * The people connected with the writing, and not its author alone: Phoebe is listed for Romans,
   * and Diotrephes, whom the letter rebukes, for 3 John. Where anyone is listed, the writer to
   * whom the row credits the book comes first. Hebrews has an empty list, because its letter names
   * no author, so code that reads the first name must allow for none. Each string is one person,
   * even with a comma in it, as in "James, the Lord’s brother".
   */
  people: string[];
  /**
   * Passages that bear on the writing, in this book or in others: Mark lists 1 Pet 5:13, and
   * Philemon lists Col 4:9. Books have short names here, and "Phil" (Philippians) must not be
   * confused with "Phlm" (Philemon). A number without a colon is a chapter in most books, so "Acts
   * 13-14" means two chapters. In Philemon, 2 John, 3 John and Jude, which have one chapter, it is
   * a verse: "Jude 3-4" means two verses.
   */
  refs: string[];
  /** Where it was written: latitude, longitude, and how near the map shows it. */
  place: [lat: number, lng: number, zoom: number];
  /**
   * Ties the writing to the story that Acts tells, for a reader who knows that story better than
   * the years. It must agree with `year`: the rows placed after the end of Acts have ranges that
   * begin in AD 62 or later, in line with 62-63 for Acts itself. Ephesians, Philippians,
   * Colossians and Philemon carry the same sentence and the same years, so a change to one of them
   * should be weighed for all four.
   */
  actsAnchor: string;
  /**
   * The grounds for `year`, followed in disputed cases by the dates that others propose. Those
   * dates may lie far outside the range in `year`: Matthew has 55-65 there, while the note also
   * reports AD 80-90. So the two fields differ by design, and `year` holds only the date that the
   * row follows. Verse numbers without a book belong to the row's own book: "(2:2)" under James is
   * James 2:2. Passages from other books are named in full, as "Col 4:7" is under Ephesians.
   */
  datingNote: string;
  /**
   * What the book contributes, as distinct from what it says, which is left to `summary`. Many of
   * these texts begin with "It" and mean the book by that, so they make sense only near the title.
   * A view that shows this field by itself has to name the book as well. The texts use curly
   * apostrophes and quotation marks, which need no escaping inside the single-quoted strings.
   */
  whyMatters: string;
  /**
   * The content of the book in one sentence, in the present tense and with the writer as its
   * subject. Where the letter itself gives no name, the sentence doesn't supply one: Hebrews has
   * "The author", and 2 and 3 John have "The elder", although `people` lists John for these two.
   * Unlike `whyMatters`, it can be read without the title beside it.
   */
  summary: string;
}

/**
 * Spelled exactly as in `book`, since `includes` compares whole strings. That is why "John"
 * matches and "1 John" doesn't: the Gospel gets `['John']`, the letter an empty list. Acts gets an
 * empty list as well, though it has the same writer as Luke. The array is left as plain strings;
 * with `as const`, TypeScript would refuse to look up a `book` of type `string` in it.
 */
const GOSPELS = ['Matthew', 'Mark', 'Luke', 'John'];

/**
 * Builds the event from one row. For James, the id is `w_james`, the title "James Written", and
 * the place `[31.78, 35.23, 11]` becomes `{ lat: 31.78, lng: 35.23, zoom: 11 }`, so the order
 * within the tuple matters. Fields that don't apply to a writing, such as a feast or a prophecy,
 * get null or an empty list. `people` and `refs` are the row's own arrays and not copies. The
 * function is handed straight to `map`, which also passes an index: a second parameter added here
 * would receive it.
 */
function toEvent({ id, book, place: [lat, lng, zoom], ...writing }: Writing): TimelineEvent {
  // Leaves exactly `actsAnchor`, `datingNote`, `whyMatters` and `summary` in `texts`, which is
  // spread last into the event and so would win over any field of the same name above it. That is
  // why `id` has to be taken out beforehand: left in, the bare `james` would replace `w_james`. A
  // field newly added to `Writing` also ends up in `texts` and reaches the event, and TypeScript
  // doesn't report extra fields that come from a spread. Take it out here if the event shouldn't
  // have it.
  const { year, people, refs, ...texts } = writing;
  return {
    id: `w_${id}`,
    era: 'ntWritings',
    year,
    title: `${book} Written`,
    people,
    refs,
    gospelParallels: GOSPELS.includes(book) ? [book] : [],
    propheticOf: null,
    prophecyFulfills: null,
    jewishFeast: null,
    mapCoords: { lat, lng, zoom },
    libraryLinks: [],
    ...texts,
  };
}

/**
 * The order of the rows is the order of the exported list, so a new or redated book must be put in
 * its place by hand. Where ranges overlap, the position is a choice that `year` alone doesn't
 * show: Acts follows Luke directly, and the four letters from the guard in Rome stand together
 * after it. Books placed in the same city repeat its coordinates, though the zoom may differ,
 * between 8 and 11. Corinth (37.94, 22.93) and Ephesus (37.95, 27.37) have almost the same
 * latitude, so tell them apart by the longitude.
 */
const writings: Writing[] = [
  {
    id: 'james',
    book: 'James',
    year: '~AD 45-48',
    people: ['James, the Lord’s brother'],
    refs: ['James 1:1', 'James 2:2', 'Acts 11:27-30', 'Acts 15'],
    place: [31.78, 35.23, 11],
    actsAnchor: 'Between the famine relief of Acts 11 and the meeting in Jerusalem of Acts 15.',
    datingNote:
      'The letter calls the assembly a synagogue (2:2) and says nothing of the dispute about circumcision, which suits the years before Acts 15. Josephus reports the death of James, the Lord’s brother, in AD 62. Those who doubt that he wrote it date it toward the end of the century.',
    whyMatters:
      'It may be the oldest book of the New Testament. It shows Jewish believers who live by the teaching of Jesus, and it will not let faith stand without works.',
    summary:
      'James calls scattered believers to endure trials, to bridle the tongue, to care for the poor, and to prove their faith by what they do.',
  },
  {
    id: 'galatians',
    book: 'Galatians',
    year: '~AD 48-49',
    people: ['Paul'],
    refs: ['Gal 1:6', 'Gal 2:1-10', 'Gal 4:13', 'Acts 13-14', 'Acts 15'],
    place: [36.2, 36.16, 8],
    actsAnchor: 'After the first journey of Acts 13-14, and shortly before the meeting of Acts 15.',
    datingNote:
      'Paul marvels that the churches turn away “so soon” (1:6), and he never appeals to the letter of Acts 15, which would have settled his case. Both suit a date before that meeting. Others take the visit of Galatians 2 for the one of Acts 15, or look for the readers farther north, and date the letter between AD 53 and 57.',
    whyMatters:
      'Here Paul defends the truth that Gentiles are justified by faith in Christ and not by works of the law. Much that Romans sets out at length stands here in brief.',
    summary:
      'Paul answers teachers who require circumcision, defends his calling, and shows that those who belong to Christ are heirs of Abraham and free.',
  },
  {
    id: '1thess',
    book: '1 Thessalonians',
    year: '~AD 50-51',
    people: ['Paul', 'Timothy'],
    refs: ['1 Thess 1:1', '1 Thess 3:1-6', 'Acts 17:1-9', 'Acts 18:1-11'],
    place: [37.94, 22.93, 9],
    actsAnchor:
      'During the eighteen months in Corinth, after Timothy came from Macedonia (Acts 18:5).',
    datingNote:
      'Timothy has just come back from Thessalonica (3:6), as Acts 18:5 tells. An inscription at Delphi places Gallio, before whom Paul stood in Corinth, about AD 51-52. Few letters of Paul are dated with so little dispute.',
    whyMatters:
      'It lets us see a church that is only months old, and how its founder cared for it. Every chapter speaks of the coming of the Lord.',
    summary:
      'Paul gives thanks for a young church under pressure, urges it to live in holiness, and comforts those who mourn with the hope of the resurrection.',
  },
  {
    id: '2thess',
    book: '2 Thessalonians',
    year: '~AD 50-51',
    people: ['Paul'],
    refs: ['2 Thess 2:1-3', '2 Thess 3:17', 'Acts 18:1-11'],
    place: [37.94, 22.93, 9],
    actsAnchor: 'Also during the stay in Corinth of Acts 18, some months after the first letter.',
    datingNote:
      'Silvanus and Timothy are still with Paul (1:1), and the troubles are those of the first letter, grown worse. Some think that a later writer copied the first letter, because the two are so alike; the signature of 3:17 speaks against it.',
    whyMatters:
      'It corrects the alarm that the day of the Lord had already come, and it puts honest daily work beside the hope of His return.',
    summary:
      'Paul encourages the persecuted, explains what must happen before the day of the Lord, and tells the idle to work quietly and eat their own bread.',
  },
  {
    id: '1cor',
    book: '1 Corinthians',
    year: '~AD 55',
    people: ['Paul'],
    refs: ['1 Cor 16:8', '1 Cor 16:19', 'Acts 19:1-10'],
    place: [37.95, 27.37, 9],
    actsAnchor: 'Toward the end of the years in Ephesus that Acts 19 describes.',
    datingNote:
      'Paul writes from Ephesus and means to stay there until Pentecost (16:8). Reckoned from his appearance before Gallio, the spring of AD 54, 55 or 56 is possible. That he wrote the letter is hardly disputed.',
    whyMatters:
      'No other letter shows so much of the daily life of an early church. It preserves the oldest account of the Lord’s Supper and a list of those who saw the risen Christ.',
    summary:
      'Paul answers reports and questions from Corinth about divisions, morals, marriage, idol meats, worship, spiritual gifts and the resurrection.',
  },
  {
    id: '2cor',
    book: '2 Corinthians',
    year: '~AD 55-56',
    people: ['Paul', 'Titus'],
    refs: ['2 Cor 2:12-13', '2 Cor 7:5-7', '2 Cor 8-9', 'Acts 20:1-2'],
    place: [40.64, 22.94, 8],
    actsAnchor: 'On the way through Macedonia that Acts 20:1-2 mentions in a few words.',
    datingNote:
      'Paul has left Ephesus, crossed from Troas to Macedonia and met Titus there (2:12-13; 7:5-7). The collection, begun a year ago (8:10), is not yet finished. Because the tone changes at chapter 10, some take the last four chapters for a letter of their own.',
    whyMatters:
      'Paul speaks more openly of himself here than anywhere else. It teaches what ministry costs, and how the strength of God is made perfect in weakness.',
    summary:
      'Paul rejoices over a church that is reconciled to him, asks for its gift to the poor in Judea, and defends his work against rival apostles.',
  },
  {
    id: 'romans',
    book: 'Romans',
    year: '~AD 57',
    people: ['Paul', 'Phoebe'],
    refs: ['Rom 15:25-26', 'Rom 16:1', 'Rom 16:23', 'Acts 20:2-3'],
    place: [37.94, 22.93, 10],
    actsAnchor: 'During the three months in Greece of Acts 20:2-3, before the voyage to Jerusalem.',
    datingNote:
      'The collection is complete, and Paul is about to take it to Jerusalem (15:25-26). Phoebe of Cenchrea, the harbour of Corinth, is commended (16:1), and Gaius is his host (16:23). Dates between AD 55 and 58 are proposed.',
    whyMatters:
      'It is the fullest account that Paul gives of the gospel. He wrote it to a church that he had not founded and hoped to visit on his way to Spain.',
    summary:
      'Paul shows that all have sinned, that God justifies Jew and Gentile through faith in Christ, and how those who receive mercy ought to live.',
  },
  {
    id: 'mark',
    book: 'Mark',
    year: '~AD 55-65',
    people: ['Mark', 'Peter'],
    refs: ['Mark 1:1', 'Mark 13', '1 Pet 5:13'],
    place: [41.9, 12.5, 9],
    actsAnchor: 'In the years of the later chapters of Acts, or soon after the book ends.',
    datingNote:
      'Papias, early in the second century, says that Mark wrote down what Peter told. Irenaeus places the writing after the death of Peter, Clement of Alexandria within his lifetime. Many scholars date it about AD 65-70 or a little later, because of what chapter 13 says of the temple.',
    whyMatters:
      'It is the shortest Gospel, and most scholars take it for the first. It moves quickly from the works of Jesus to His cross, which takes up a great part of the book.',
    summary:
      'Mark tells of Jesus, the Son of God, who acts with authority, calls disciples who are slow to understand, and gives His life a ransom for many.',
  },
  {
    id: 'matthew',
    book: 'Matthew',
    year: '~AD 55-65',
    people: ['Matthew'],
    refs: ['Matt 1:1', 'Matt 24', 'Matt 28:19-20'],
    place: [31.78, 35.23, 9],
    actsAnchor: 'In the years of the later chapters of Acts, while the temple was still standing.',
    datingNote:
      'Irenaeus says that Matthew wrote while Peter and Paul were preaching in Rome. The book speaks of the temple tax and of gifts at the altar as present customs. Most critical scholars date it about AD 80-90, since they think that it uses Mark and looks back on the fall of Jerusalem.',
    whyMatters:
      'It joins the Old Testament to the New by showing how Jesus fulfils the prophets. The Sermon on the Mount and the Great Commission stand in it.',
    summary:
      'Matthew presents Jesus as the son of David and of Abraham, gathers His teaching into five great discourses, and ends with the charge to all nations.',
  },
  {
    id: 'luke',
    book: 'Luke',
    year: '~AD 60-62',
    people: ['Luke'],
    refs: ['Luke 1:1-4', 'Acts 1:1'],
    place: [32.5, 34.89, 9],
    actsAnchor: 'Perhaps during the two years in which Paul was held in Caesarea (Acts 24:27).',
    datingNote:
      'Acts 1:1 calls this Gospel the earlier book, so it is older than Acts, and Acts ends before the trial of Paul. Luke could have questioned eyewitnesses while Paul was held in Caesarea. Many scholars date both books about AD 75-90, and some later.',
    whyMatters:
      'Luke tells how he worked: he followed everything closely from the beginning. Only he has the parables of the good Samaritan and of the prodigal son.',
    summary:
      'Luke gives Theophilus an orderly account of Jesus, who came to seek and to save the lost, from the births in Judea to the ascension.',
  },
  {
    id: 'acts',
    book: 'Acts',
    year: '~AD 62-63',
    people: ['Luke', 'Paul'],
    refs: ['Acts 1:1', 'Acts 28:30-31'],
    place: [41.9, 12.5, 9],
    actsAnchor: 'At the close of its own story, after Paul’s two years in Rome (Acts 28:30-31).',
    datingNote:
      'The book leaves Paul a prisoner in Rome and tells neither of his trial nor of his death, nor of the fall of Jerusalem. The simplest reason is that these had not yet happened. Others hold that Luke ended where his purpose was reached, and date the book about AD 75-90 or later.',
    whyMatters:
      'Without it we would have no connected history of the first churches. It shows how people became Christians, and it gives most of the letters of Paul their setting.',
    summary:
      'Luke tells how the gospel went from Jerusalem to Rome, first through Peter and those around him, and then through the journeys of Paul.',
  },
  {
    id: 'ephesians',
    book: 'Ephesians',
    year: '~AD 60-62',
    people: ['Paul', 'Tychicus'],
    refs: ['Eph 3:1', 'Eph 4:1', 'Eph 6:20', 'Eph 6:21', 'Acts 28:16-31'],
    place: [41.9, 12.5, 10],
    actsAnchor: 'During the two years under guard in Rome with which Acts closes.',
    datingNote:
      'Paul is a prisoner (3:1; 4:1; 6:20), and Tychicus carries this letter as he does the one to Colossae (6:21; Col 4:7). Some of the oldest manuscripts lack “in Ephesus”, so it may have gone round several churches. Many scholars credit it to a disciple of Paul, about AD 80-90.',
    whyMatters:
      'It looks at the church as a whole: one body, in which Jew and Gentile are reconciled to God and to each other, and of which Christ is the head.',
    summary:
      'Paul praises God for His eternal purpose in Christ, and calls those who were saved by grace to unity, to a new life and to the armour of God.',
  },
  {
    id: 'philippians',
    book: 'Philippians',
    year: '~AD 60-62',
    people: ['Paul', 'Epaphroditus'],
    refs: ['Phil 1:13', 'Phil 2:5-11', 'Phil 4:22', 'Acts 28:16-31'],
    place: [41.9, 12.5, 10],
    actsAnchor: 'During the two years under guard in Rome with which Acts closes.',
    datingNote:
      'The whole praetorium knows why Paul is in chains (1:13), and the saints of Caesar’s household send greetings (4:22): both point to Rome. Because messengers went back and forth several times, some prefer Ephesus, about AD 54-55, or Caesarea.',
    whyMatters:
      'A prisoner who may soon be put to death writes the most joyful of his letters. Its lines on the humility of Christ are among the best loved in Scripture.',
    summary:
      'Paul thanks his friends in Philippi for their gift, urges them to have the mind of Christ, and warns them against confidence in the flesh.',
  },
  {
    id: 'colossians',
    book: 'Colossians',
    year: '~AD 60-62',
    people: ['Paul', 'Tychicus', 'Epaphras'],
    refs: ['Col 1:15-20', 'Col 4:3', 'Col 4:7-9', 'Col 4:18'],
    place: [41.9, 12.5, 10],
    actsAnchor: 'During the two years under guard in Rome with which Acts closes.',
    datingNote:
      'Paul writes in chains (4:3, 18) and sends the letter with Tychicus and Onesimus (4:7-9), which joins it to the one to Philemon. Caesarea and Ephesus are proposed in place of Rome. Some scholars doubt, for its style, that Paul wrote it himself.',
    whyMatters:
      'It answers every teaching that would add something to Christ. In Him all things were created and hold together, and in Him His people are complete.',
    summary:
      'Paul sets the greatness of Christ against a teaching of rules and visions, and describes the new life of those who were raised with Him.',
  },
  {
    id: 'philemon',
    book: 'Philemon',
    year: '~AD 60-62',
    people: ['Paul', 'Philemon', 'Onesimus'],
    refs: ['Phlm 1', 'Phlm 9-10', 'Phlm 15-16', 'Col 4:9'],
    place: [41.9, 12.5, 10],
    actsAnchor: 'During the two years under guard in Rome with which Acts closes.',
    datingNote:
      'Paul is a prisoner (verses 1 and 9), and Onesimus travels with the letter to Colossae (Col 4:9). The same companions greet in both letters. Hardly anyone doubts that Paul wrote it; some place it in Ephesus, a few years earlier.',
    whyMatters:
      'It shows the gospel at work between a master and his slave. Paul does not command: he asks that Onesimus be received as a beloved brother.',
    summary:
      'Paul asks Philemon to welcome back Onesimus, who had left him and has become a Christian, and offers to pay whatever the man may owe.',
  },
  {
    id: '1timothy',
    book: '1 Timothy',
    year: '~AD 62-66',
    people: ['Paul', 'Timothy'],
    refs: ['1 Tim 1:3', '1 Tim 3:1-13', '1 Tim 3:15'],
    place: [40.64, 22.94, 8],
    actsAnchor: 'After the end of Acts, if Paul was set free from his first imprisonment in Rome.',
    datingNote:
      'Paul has gone to Macedonia and left Timothy in Ephesus (1:3), which fits no journey in Acts well. Early writers tell that he was released and travelled again. Many scholars hold that a follower wrote the letters to Timothy and Titus toward the end of the century.',
    whyMatters:
      'It describes what kind of men should be overseers and deacons, and how people ought to behave in the house of God, which is the church.',
    summary:
      'Paul charges Timothy to stop false teachers in Ephesus, and instructs him about prayer, overseers, deacons, widows, elders and money.',
  },
  {
    id: 'titus',
    book: 'Titus',
    year: '~AD 62-66',
    people: ['Paul', 'Titus'],
    refs: ['Titus 1:5', 'Titus 2:11-14', 'Titus 3:5'],
    place: [35.24, 24.81, 8],
    actsAnchor: 'After the end of Acts, on a journey that took Paul to Crete.',
    datingNote:
      'Paul left Titus in Crete to appoint elders (1:5) and plans to spend the winter in Nicopolis (3:12). Acts knows of no such work on the island, so the letter is placed after a release from Rome. Those who doubt that Paul wrote it date it toward the end of the century.',
    whyMatters:
      'It shows how churches were set in order, with elders in every town. Twice it sums up the gospel in a few lines, and it draws good works from grace.',
    summary:
      'Paul tells Titus to appoint elders in Crete, to silence deceivers, and to teach old and young a life that adorns the doctrine of God.',
  },
  {
    id: '1peter',
    book: '1 Peter',
    year: '~AD 62-64',
    people: ['Peter', 'Silvanus', 'Mark'],
    refs: ['1 Pet 1:1', '1 Pet 4:12-16', '1 Pet 5:12-13'],
    place: [41.9, 12.5, 9],
    actsAnchor: 'Shortly after the end of Acts, before Nero turned against the Christians of Rome.',
    datingNote:
      'Peter writes from “Babylon” (5:13), which most take for Rome, and still expects rulers to praise those who do good (2:14). That suits the years before the fire of AD 64. Others see persecution under Domitian or Trajan in it, and date it between AD 80 and 112.',
    whyMatters:
      'It teaches Christians how to suffer without bitterness. Those who are strangers where they live learn that they are a people of God’s own.',
    summary:
      'Peter strengthens believers in Asia Minor with the living hope of the resurrection, and points them to Christ, who suffered and did not threaten.',
  },
  {
    id: 'hebrews',
    book: 'Hebrews',
    year: '~AD 64-68',
    people: [],
    refs: ['Heb 8:4', 'Heb 9:6-9', 'Heb 10:11', 'Heb 13:23'],
    place: [31.78, 35.23, 10],
    actsAnchor: 'After the end of Acts, while priests still served in the temple.',
    datingNote:
      'The author speaks of the priests’ service as a present one (8:4; 10:11) and never says that the temple has fallen, which would have crowned his argument. Timothy is alive (13:23). The letter names no author, and the place is uncertain. Others date it as late as AD 95, when Clement of Rome makes use of it.',
    whyMatters:
      'No other book explains so fully how the priesthood, the sacrifices and the covenant of the Old Testament find their end in Christ.',
    summary:
      'The author shows that Christ is greater than angels, Moses and Aaron, and pleads with weary believers to hold fast and not to turn back.',
  },
  {
    id: '2peter',
    book: '2 Peter',
    year: '~AD 65-68',
    people: ['Peter'],
    refs: ['2 Pet 1:13-15', '2 Pet 3:1', '2 Pet 3:15-16'],
    place: [41.9, 12.5, 9],
    actsAnchor: 'After the end of Acts, not long before the death of Peter under Nero.',
    datingNote:
      'Peter expects to die soon (1:14), and calls this his second letter (3:1). Early tradition places his death in Rome under Nero, who died in AD 68. No other letter was doubted so much in the early church, and many scholars date it between AD 80 and 150.',
    whyMatters:
      'It is a farewell, which reminds the reader of what he already knows. It counts the letters of Paul among the Scriptures (3:15-16).',
    summary:
      'Peter urges his readers to grow in knowledge, warns them of false teachers, and explains why the promised coming of the Lord seems slow.',
  },
  {
    id: '2timothy',
    book: '2 Timothy',
    year: '~AD 66-67',
    people: ['Paul', 'Timothy'],
    refs: ['2 Tim 1:16-17', '2 Tim 3:16-17', '2 Tim 4:6-8', '2 Tim 4:16-17'],
    place: [41.9, 12.5, 10],
    actsAnchor: 'After the end of Acts, in a second and harder imprisonment in Rome.',
    datingNote:
      'Paul is in chains in Rome (1:16-17), has had a first hearing (4:16) and expects to die (4:6). Early tradition places his death under Nero, who died in AD 68. Those who doubt that he wrote the letter date it toward the end of the century, though some find notes of his own in it.',
    whyMatters:
      'These are the last words that we have of Paul. He hands on his work, and tells what Scripture is good for: to make the man of God complete.',
    summary:
      'Paul asks Timothy to come soon, and charges him to guard the gospel, to endure hardship and to preach the word in season and out of season.',
  },
  {
    id: 'jude',
    book: 'Jude',
    year: '~AD 65-80',
    people: ['Jude'],
    refs: ['Jude 1', 'Jude 3-4', 'Jude 17'],
    place: [31.78, 35.23, 10],
    actsAnchor: 'After the end of Acts, when the apostles’ words were already being remembered.',
    datingNote:
      'Jude calls himself the brother of James, and asks his readers to remember what the apostles had foretold (verse 17). The letter shares much with 2 Peter, and which came first is disputed. Proposals reach from the fifties to the end of the century.',
    whyMatters:
      'In twenty-five verses it calls Christians to contend for the faith once delivered, and closes with one of the finest words of praise in the Bible.',
    summary:
      'Jude warns of ungodly men who have crept in among the believers, recalls how God judged such people before, and urges mercy for those who doubt.',
  },
  {
    id: 'john',
    book: 'John',
    year: '~AD 85-95',
    people: ['John'],
    refs: ['John 20:30-31', 'John 21:24'],
    place: [37.95, 27.37, 9],
    actsAnchor: 'Some decades after the end of Acts, when John lived in Ephesus.',
    datingNote:
      'Irenaeus says that John published his Gospel in Ephesus and lived into the time of Trajan, who became emperor in AD 98. A papyrus from Egypt with lines of chapter 18 is usually dated to the second century. Some argue for a date before AD 70, since 5:2 says that there “is” a pool in Jerusalem.',
    whyMatters:
      'It says plainly why it was written: that we may believe that Jesus is the Christ, and have life. Much of what it tells stands in no other Gospel.',
    summary:
      'John bears witness to the Word who became flesh, through seven signs, long conversations, the last evening with the disciples, and the empty tomb.',
  },
  {
    id: '1john',
    book: '1 John',
    year: '~AD 85-95',
    people: ['John'],
    refs: ['1 John 1:1-3', '1 John 4:2-3', '1 John 5:13'],
    place: [37.95, 27.37, 9],
    actsAnchor: 'Some decades after the end of Acts, among the churches around Ephesus.',
    datingNote:
      'The letter names neither author nor readers, but its language is that of the Gospel of John, and Polycarp seems to quote it early in the second century. It answers people who deny that Jesus Christ came in the flesh (4:2-3). Whether it is older than the Gospel is disputed.',
    whyMatters:
      'It was written so that believers may know that they have eternal life, and it gives them tests of it: obedience, love, and the truth about Jesus.',
    summary:
      'John writes of what he heard, saw and touched, and calls his readers to walk in the light, to love one another and to test the spirits.',
  },
  {
    id: '2john',
    book: '2 John',
    year: '~AD 85-95',
    people: ['John'],
    refs: ['2 John 1', '2 John 7', '2 John 10-11'],
    place: [37.95, 27.37, 9],
    actsAnchor: 'Some decades after the end of Acts, at about the time of John’s first letter.',
    datingNote:
      'The writer calls himself only “the elder”. He warns of the same deceivers as the first letter (verse 7), so the two are dated together. Some of the ancients thought of another John, an elder of Ephesus.',
    whyMatters:
      'It shows that love and truth belong together. Whoever does not bring the teaching of Christ is not to be given a welcome that would help his work.',
    summary:
      'The elder writes to the elect lady and her children, is glad that they walk in the truth, and warns them not to receive deceivers.',
  },
  {
    id: '3john',
    book: '3 John',
    year: '~AD 85-95',
    people: ['John', 'Gaius', 'Diotrephes'],
    refs: ['3 John 1', '3 John 9-10'],
    place: [37.95, 27.37, 9],
    actsAnchor: 'Some decades after the end of Acts, at about the time of John’s other letters.',
    datingNote:
      'The writer is “the elder” of the second letter, and both end in nearly the same words. Nothing else in it gives a date, so it goes with the other two. Its mention of an earlier letter to the church (verse 9) may mean the second.',
    whyMatters:
      'It gives a glimpse of how travelling preachers were received, and of the harm that one man does who loves to have the first place.',
    summary:
      'The elder praises Gaius for the hospitality he shows to travelling brethren, rebukes Diotrephes, who refuses them, and commends Demetrius.',
  },
  {
    id: 'revelation',
    book: 'Revelation',
    year: '~AD 95-96',
    people: ['John'],
    refs: ['Rev 1:1-3', 'Rev 1:9', 'Rev 2-3', 'Rev 22:18-19'],
    place: [37.31, 26.55, 9],
    actsAnchor: 'A generation after the end of Acts, when John was on the island of Patmos.',
    datingNote:
      'Irenaeus says that the vision was seen toward the end of the reign of Domitian, who died in AD 96. Others date it to AD 68-69, soon after Nero, because the temple is measured in 11:1 and the sixth of seven kings is reigning in 17:10.',
    whyMatters:
      'It closes the Bible with the victory of the Lamb. Churches under pressure learn that God rules over history, and that He will make all things new.',
    summary:
      'John sends seven churches the visions that he saw on Patmos, from the throne in heaven and the judgments to the new heaven and the new earth.',
  },
];

/** The books of the New Testament in the order in which they were written, as far as it is known. */
export const NT_WRITINGS: readonly TimelineEvent[] = writings.map(toEvent);
