/**
 * How other languages write the names of the Bible, each row with the English one first. Those
 * that are near it stand in no row: `nearestWord` finds "Jeremia" and "Absolom" by themselves.
 */
const NAMES = `
  Moses Mose Moises Moyses Moise Moshe, Solomon Salomo Salomon Salomone Shlomo, Job Hiob Ijob Giobbe,
  Eve Eva Hawwa Chava, Samson Simson Sanson Sansone, Naomi Noomi Noemi,
  Isaiah Jesaja Isaias Isaie Isaia Yeshayahu, Jeremiah Yirmeyahu, Hezekiah Hiskia Ezechias Ezequias,
  Zedekiah Zidkija Sedecias Sedechias, Ezekiel Hesekiel Yehezkel, Elijah Elia Elie Eliyahu, Elisha Elisa Eliseo Elisee,
  Zechariah Sacharja Zaccaria, Zephaniah Zefanja Sophonias Sofonias, Haggai Aggeus Ageo Aggee,
  Obadiah Abdias, Malachi Malachias Malaquias Maleachi, Micah Michaeas Miqueas Michee, Hosea Oseas,
  Habakkuk Habacuc Ambakum, Amos Amoz, Joel Yoel, Jonah Yunus, Daniel Daniele,
  Joseph Jose Yosef Giuseppe Jusuf, Jacob Yaakov Giacobbe, Abraham Ibrahim Avraham, Isaac Yitzhak Isacco,
  Joshua Josue Giosue Yehoshua, Judah Yehuda, Benjamin Binyamin, Rachel Raquel Rachele,
  Rebekah Rivka, Boaz Boas, Ahab Achab Acab, Jezebel Isebel Izevel, Ahasuerus Asuero Assuerus Xerxes,
  Nebuchadnezzar Nabuchodonosor Nabucodonosor Nebukadnezar, Belshazzar Balthasar Baltasar Belsazar,
  Mordecai Mardoqueo Mardochee Mardochaeus, Sennacherib Sanherib, Balaam Bileam, Cyrus Kyros Koresh Ciro,
  Darius Dareios Dario, Artaxerxes Artahsasta Artajerjes, Bathsheba Betsabe Bethsabee, Jethro Yitro,
  Rehoboam Rehabeam, Phinehas Pinehas Pinchas Phinees, Jehoiakim Jojakim Joakim, Jehoiachin Jojachin,
  Jehoahaz Joahas, Ahaz Achas, Zipporah Sephora, Esau Esav, Goliath Goljat, Delilah Dalila,
  John Johannes Johann Juan Jean Giovanni Joao Ioannes, James Jakobus Jacobus Santiago Jacques Giacomo Iakobos,
  Peter Petrus Pedro Pierre Pietro Petros, Paul Paulus Pablo Paolo Paulo Pavlos, Saul Saulus,
  Mark Markus Marcos Marco, Luke Lukas Lucas Luca, Matthew Matthaus Matthaeus Mateo Matteo Matthieu Mateus,
  Mary Maria Marie, Martha Marta Marthe, Lazarus Lazaro Lazare, Pilate Pilatus Pilato, Caiaphas Kaiphas Caifas,
  Stephen Stephanus Esteban Etienne Stefano Steven Stephan, Philip Philippus Felipe Philippe Filippo,
  Andrew Andreas Andres Andre Andrea, Bartholomew Bartholomaus Bartolome, Timothy Timoteo Timothee,
  Thaddaeus Thaddaus Tadeo, Zacchaeus Zachaus Zaqueo, Zebedee Zebedaus Zebedeo, Barnabas Barnabe Bernabe,
  Elisabeth Isabel, Judas Giuda, Jesus Gesu Yeshua, Christ Christus Cristo, Cephas Kephas, Herod Herodes,
  Satan Satanas, Titus Tito, Silas Silvano, Aquila Akwila, Nicodemus Nikodemus, Cornelius Kornelius,
  Egypt Agypten Egipto Egypte Egitto, Egyptians Agypter, Babylon Babilonia, Syria Syrien Siria, Assyria Assyrien,
  Ephesus Efeso Ephese, Corinth Korinth Corinto, Bethlehem Belen, Bethany Bethanien Betania, Rome Rom Roma,
  Galilee Galilaa Galilea, Judea Judaa, Greece Griechenland Grecia, Cyprus Zypern Chipre, Iconium Ikonion,
  Antioch Antiochien Antioquia, Macedonia Mazedonien, Cilicia Zilizien, Cyrene Kyrene, Persia Persien,
  Arabia Arabien, Asia Asien, Caesarea Casarea Cesarea, Chaldeans Chaldaer, Pharaoh Pharao Faraon Farao,
  Philippi Filipos, Esther Hester, Samaria Samarien, Capernaum Kapernaum Kafarnaum, Isaiah Isiah, Leah Lia, Galatia Galatien,
  Sadducees Sadduzaer, Philistines Philister, Syrians Syrer, Hebrews Hebraer, Romans Romer, Greeks Griechen,
  Corinthians Korinther, Galatians Galater, Ephesians Epheser, Colossians Kolosser, Philippians Philipper,
  Thessalonians Thessalonicher, Perizzites Pheresiter, Cherethites Krether, Girgashites Girgasiter,
  Ishmaelites Ismaeliten, Midianites Midianiter, Levites Leviten, Moabitess Moabitin, Ammonitess Ammonitin,
  Jezreelitess Jesreelitin, Cain Kain, Ahaz Ahas, Zimri Simri, Caesar Kaiser, Cyrus Kores, Ahitub Ahitob,
  Ishbosheth Isboseth, Ittai Itthai, Reu Regu, Chedorlaomer Kedorlaomor, Bashemath Basmath, Anak Enak,
  Tabitha Tabea, Gallio Gallion, Zeresh Seres, Baptist Taufer, Chemosh Kamos, Molech Moloch, Cush Chus,
  Meshech Mesech, Shechem Sichem, Gibeah Gibea, Ramah Rama, Gezer Geser, Zobah Zoba, Paran Pharan, Jazer Jaser,
  Ziph Siph, Michmash Michmas, Luz Lus, Laish Lais, Shur Sur, Kishon Kison, Cherith Krith, Moreh More,
  Zarephath Zarpath Sarepta, Siloam Siloah, Kerioth Karioth, Marah Mara, Jozabad Josabad, Tophet Thopheth,
  Perga Perge, Miletus Milet, Alexandria Alexandrien, Bithynia Bithynien, Mysia Mysien, Italy Italien Italia,
  Spain Spanien Espana, India Indien, Pentecost Pfingsten Pentecostes`;

/** From each foreign form to the English one. */
export const FOREIGN_NAMES: ReadonlyMap<string, string> = new Map(
  NAMES.toLowerCase()
    .split(',')
    .flatMap((row) => {
      // The list is cut at commas alone, so a row can begin with a blank or a line break. Without
      // the trim, the split would give an empty first part: the English name would be taken for a
      // foreign form, and all forms of the row would lead to nothing. Blanks separate the forms,
      // so each can only be a single word. A row with no forms behind its first adds no entries,
      // and neither would the empty row after a trailing comma. By now all is in small letters,
      // the English names too.
      const [english = '', ...others] = row.trim().split(/\s+/);
      // One pair for each form behind the first: "Leah Lia" gives "lia" to "leah", and the row of
      // Moses gives five pairs. The English name is no key of its own row, so looking it up there
      // finds nothing. It may head several rows, as Ahaz does, and "achas" and "ahas" both lead to
      // "ahaz". A form in two rows would keep the later one, because a Map overwrites. The keys
      // have small letters without accents, as in "agypten", so a name must be brought to that
      // form before it is looked up.
      return others.map((name): [string, string] => [name, english]);
    }),
);
