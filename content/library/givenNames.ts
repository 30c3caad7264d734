/** Those of the men and women whom the library's books name under their words. */
export const GIVEN_NAMES = `
Aaron Abel Abraham Adam Adelaide Adolph Adolphus Adoniram Agustus Albert Alex Alexander Alfred
Alice Allan Ambrose Amos Andreas Andrew Ann Anna Anne Annie Anthony Antoine Antonio Archibald
Armand Arthur Asa Augustin Augustus Austin Barnabas Bartholomew Barton Basil Benedict Benj
Benjamin Bernard Blaise Brian Brownlow Bryan Caleb Capel Carl Caroline Caspar Catherine Cecil
Charles Charlotte Chas Christmas Christoph Christopher Claude Clement Cornelius Cotton
Cunningham Cyrus Daniel David Dionysius Donald Dorothy Duncan Dwight Ebenezer Edgar Edith Edmund
Edward Edwards Edwin Eleanor Eleazar Elias Elihu Elijah Elisha Eliza Elizabeth Ella Ellen
Elnathan Emily Emma Enoch Ephraim Ernest Esther Eugene Eusebius Ezekiel Ezra Fanny Felix Fitz
Flavius Fountain Frances Francis Franciscus Francois Frank Franz Fred Frederic Frederick
Friedrich Gardiner Geo George Gerard Gilbert Giles Giovanni Girolamo Godfrey Gottfried Gregory
Grenville Griffith Hadrian Hamilton Handley Hannah Harold Harriet Harry Helen Henricus Henry
Herbert Herman Hermann Hezekiah Hilary Horace Horatio Horatius Howard Hubert Hugh Hugo Humphrey
Ignatius Increase Ingram Ira Isaac Isaak Isaiah Izaak Jabez Jacob Jacques James Jane Jas Jean
Jeremiah Jeremy Jerome Jesse Jessie Joachim Joanna Job Joel Johann Johannes John Jonathan Jos
Joseph Josephus Joshua Josiah Josias Juan Julia Julius Justin Justus Karl Kate Kenneth Lancelot
Launcelot Laura Laurence Lawrence Leigh Lemuel Leonard Lewis Louis Louisa Lucian Lucius Lucy
Luiz Luke Luther Lydia Lyman Marcus Margaret Maria Marion Mark Martha Martin Mary Matthew
Maurice Max Michael Miles Montagu Morris Moses Mungo Myles Nathan Nathanael Nathaniel Nehemiah
Nicholas Nicolas Noah Norman Obadiah Octavius Oliver Oscar Otho Otto Owen Pasquier Patrick Paul
Paulus Percy Peter Philip Phillips Phineas Phoebe Pietro Polydore Priscilla Rachel Ralph Ray
Raymond Rebecca Reginald Reuben Richard Robert Roger Rose Rowland Rudolf Rudolph Rufus Ruth
Sampson Samuel Sara Sarah Sebastian Selina Seth Sharon Sidney Silas Simeon Simon Solomon Sophia
Stephen Susan Susanna Sydney Sylvester Symon Thaddeus Theodore Theophilus Theron Thomas Thos
Timothy Titus Tobias Torquato Uriah Valentine Victor Victorinus Vincent Walter Washington Wilbur
Wilhelm William Wm Wolfgang Zachariah Zachary Zechariah Zephaniah
`
  .trim()
  .split(/\s+/);
