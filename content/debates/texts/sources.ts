/*
 * Keeps a table of the books behind the debates and turns each row into a Source: a credit, a
 * stored zip and a download, the last two each with a hash of its own. The key of a row runs
 * through all of it, as the name of the zip, as the key in SOURCES and as a member of BookName.
 * How a book is credited beyond its title and authors follows from the extension of its file.
 * SOURCES is built once, while the module loads, so the table and both sets of terms have to stand
 * above it.
 */
import type { Dataset } from '@contract/credits';
import { githubFile, PUBLIC_DOMAIN, type Source } from '../../sources/source';

/**
 * The shape that each row of BOOKS is checked against. Both hashes are plain strings to the
 * compiler, so it can't tell when they are swapped: the zip's comes first and the file's second,
 * and sourceOf reads them by that position.
 */
interface BookSource {
  /** The title by which the credits name it, and who speaks or writes in it. */
  title: string;
  /**
   * Only the first half of the credit. sourceOf adds a semicolon and who prepared the file, so
   * this needs no full stop at its end and no mention of a transcriber.
   */
  by: string;
  /** "owner/repository/hash" */
  commit: string;
  /**
   * The name does three jobs: it is asked for in the repository at that commit, it is the path
   * under which the download is listed, and its ending chooses the terms. Only a lower-case ".xml"
   * selects KEYED; anything else, such as "8225-8.txt", falls to TRANSCRIBED.
   */
  file: string;
  /** Of the zip, and of the file in it. */
  sha256: [string, string];
}

/**
 * The part of a credit that is the same for a whole group of books. It has no "by", so spreading
 * it into a credit can't overwrite the names put together there.
 */
type Terms = Pick<Dataset, 'licence' | 'licenceUrl' | 'also'>;

/**
 * For the books whose file isn't XML. "also" comes after the spread, so the wording here holds
 * even if PUBLIC_DOMAIN should bring an "also" of its own. That wording tells readers how the text
 * was changed, so it has to stay in step with what is really done to these files.
 */
const TRANSCRIBED: { by: string; terms: Terms } = {
  by: 'transcribed by volunteers',
  terms: {
    ...PUBLIC_DOMAIN,
    also: 'In the public domain in the United States. Italics are left out here, and footnotes stand under their paragraphs.',
  },
};

/**
 * For the books whose file ends in ".xml". Licence and address are written out here instead of
 * being spread from a shared constant, since these terms differ from those above. One text serves
 * all such books, so a book handled in another way would need terms of its own and a new way to
 * choose them.
 */
const KEYED: { by: string; terms: Terms } = {
  by: 'keyed by the Text Creation Partnership',
  terms: {
    licence: 'CC0 1.0',
    licenceUrl: 'https://creativecommons.org/publicdomain/zero/1.0/',
    also: 'The old spelling is kept. Broken words are joined here, the long s is replaced, and margin notes stand under their paragraphs.',
  },
};

/** Each under the name of its zip. */
const BOOKS = {
  'ballou-letters': {
    title: 'A Series of Letters in Defence of Divine Revelation',
    by: 'Hosea Ballou, Abner Kneeland, Joseph Buckminster and Joseph Walton',
    commit:
      'GITenberg/A-Series-of-Letters-in-Defence-of-Divine-Revelation-In-Reply-to-Rev-Abner-Kneeland-s-Serious-I__8225/00fed7dc75b1809305232cffe025fac2ea9892de',
    file: '8225-8.txt',
    sha256: [
      '381da136f42fe87030d7682074dc07914a52ace60e7474f358e3c8eb44267cec',
      'ef662134267922a089ba691ee8d945a838dbf1ed3c2ac23a8adcb536abd7e9f1',
    ],
  },
  'thompson-breckinridge': {
    title: 'Discussion on American Slavery',
    by: 'George Thompson and Robert J. Breckinridge',
    commit:
      'GITenberg/Discussion-on-American-Slavery_32500/2d1e8591c122296d0c1beda25dfc91adccd9c6be',
    file: '32500.txt',
    sha256: [
      'ef7b9c92da72a1bb9e0f4ef026b953071535ea2067edbf475dcf19b60ae5d697',
      '397f3e2f37a3906e607e67910dbaaf58275865f94a3dff7e841986c7bea80746',
    ],
  },
  'pratt-newman': {
    title: 'The Bible and Polygamy',
    by: 'Orson Pratt and J. P. Newman',
    commit:
      'GITenberg/The-Bible-and-Polygamy-Does-the-Bible-Sanction-Polygamy_51140/63ad91d1e27eda64128a8901d1e7beeb47eeaad6',
    file: '51140.txt',
    sha256: [
      '7873f2993fef3485772ba17856be932250a49952775c8a4c6b567d3c93e21302',
      '458efd1439afca4f768c2dbaf4d169048732b73c6006a9deb0f5f6f7f965b2e4',
    ],
  },
  'littlejohn-statesman': {
    title: 'The Constitutional Amendment',
    by: 'W. H. Littlejohn and the editor of the Christian Statesman',
    commit:
      'GITenberg/The-Constitutional-Amendment-or-The-Sunday-the-Sabbath-the-Change-and-Restitution-A-discussio__61071/7ed231782d84f7c6a2ae48a25cc4936c84e72211',
    file: '61071-0.txt',
    sha256: [
      '641c2facb4bbb9572132c0c64fe374bd8ba6f2df98c6d832b51f60e5725a7ffc',
      '86d093d242bd0f1e0cb28536ec6ae05a83c682356ec0ef6c53ef7c3c1bb4fc2b',
    ],
  },
  'ingersoll-discussions': {
    title: 'The Works of Robert G. Ingersoll, volume 6',
    by: 'Robert G. Ingersoll, Jeremiah S. Black, Henry M. Field, William E. Gladstone and Cardinal Manning',
    commit:
      'GITenberg/The-Works-of-Robert-G.-Ingersoll-Vol.-6--of-12-Dresden-Edition-Discussions_38806/f909ea2ec7f6c6aa4ae09f5ac0d53bdfc19b1c00',
    file: '38806.txt',
    sha256: [
      '41692de3083b2344b187fef1922c43ae5b04f3328085e3432a815a4a367c5c7c',
      '24926f21a6d3d3c76e7d07c4f2a3a2bcb0fc1fe5177bcd3c861d1a973db0d323',
    ],
  },
  'roberts-van-der-donckt': {
    title: 'The Mormon Doctrine of Deity',
    by: 'B. H. Roberts and C. Van Der Donckt',
    commit:
      'GITenberg/The-Mormon-Doctrine-of-DeityThe-Roberts-Van-Der-Donckt-Discussion_45464/0690d3b5b49bb4eaf30f6b94105486e7ad7d518f',
    file: '45464.txt',
    sha256: [
      'd9d4e779123b9126ee1fc7620453e07867256f1b62e3b314ebcd1b8bb79eb282',
      '9872b1ca2ee93c45f75f27a1d85414a33e5a0909af88ddb53e5878c6fbb03dcb',
    ],
  },
  'smith-evans': {
    title: 'Blood Atonement and the Origin of Plural Marriage',
    by: 'Joseph F. Smith, Jr. and Richard C. Evans',
    commit:
      'GITenberg/Blood-Atonement-and-the-Origin-of-Plural-Marriage-A-Discussion_50535/432b066d09e5cd96f5558437d483ded409497fa0',
    file: '50535.txt',
    sha256: [
      'c6ba979506125f74faba4c4947f81676575283a86575063f50ed1e59351e424f',
      '34b0f741a6507b80160703cf0d153cb36d982295f6be3df44870250775818f55',
    ],
  },
  'portsmouth-disputation': {
    title: 'A True Narrative of the Portsmouth Disputation',
    by: 'William Russel',
    commit: 'textcreationpartnership/A63577/971d68a7aaca3d70d42687468c38d60e2bd97d91',
    file: 'A63577.xml',
    sha256: [
      '7949675025a6f106eb935cb4bad1b7db71bc10e4a496c4bc9a6f6c5866cca688',
      '65fe7e4086e48bb8f548d1a568f05d5594ca3a4555f02d633b57c9bc0fbec48f',
    ],
  },
  'abergavenny-dispute': {
    title: 'A Publick Dispute touching Infant-Baptism',
    by: 'John Tombes, John Cragge and Henry Vaughan',
    commit: 'textcreationpartnership/A62871/60f6066e607442190b50b252c67459b72a492308',
    file: 'A62871.xml',
    sha256: [
      '700720bd6e0e004f82db6aeaa8271e320bb88b7bd28b81cbfd58a5ecc126afe9',
      '59e6acce201341c0031e9d44b53b4461b5841ded4a321f852d081be7881797e3',
    ],
  },
  'gunning-denne': {
    title: 'A Contention for Truth',
    by: 'Peter Gunning and Henry Denne',
    commit: 'textcreationpartnership/A85777/146e0969f1839b87f3524cf2c9afb2498d917030',
    file: 'A85777.xml',
    sha256: [
      'c3558a2a88d1d567af75247d9b6aaa6ba14c3008406f94e84a43c03c08fdc9e0',
      '5cd9f1fce3362e6cc3fda6dfc4bc7487940d48b6c11e9811f761a4c4447aebd2',
    ],
  },
  'fort-grantham': {
    title: 'A Religious Contest',
    by: 'Thomas Grantham',
    commit: 'textcreationpartnership/A41787/25ca2c9c501d77aef3c30485beb9a477e8a2eff2',
    file: 'A41787.xml',
    sha256: [
      'f36f4616df0fca85a9159da87e071252f6247ff2e854381c7e45d8525bc9ee0b',
      'fa4d36494efd8736f7c90a52e6c1d9ccde614650902522355cdad7e7c19edecb',
    ],
  },
  'porter-haggar': {
    title: 'A True and Faithfull Narrative of a Publique Dispute',
    by: 'Thomas Porter and Henry Haggar',
    commit: 'textcreationpartnership/A90872/86f10405aef1413f2712b8ca41519a7d4731d60a',
    file: 'A90872.xml',
    sha256: [
      'f5b8b3aa65e9af077d45abfb7925d1c0dc8503ba1afc5309c966dea0e1f65b11',
      'a71cd1fadcf6984f146ce553668cbf6860b1b7c4f1e23b87e0a6fbf37123989e',
    ],
  },
  'saturday-no-sabbath': {
    title: 'Saturday No Sabbath',
    by: 'Jeremiah Ives',
    commit: 'textcreationpartnership/A45832/93b08c380a42aaf55e19cbd0f59c780387f159ce',
    file: 'A45832.xml',
    sha256: [
      '42e8819697d58844a7ad1680072e7d5f32ec603aba32f0edffc9570f41bba636',
      '5caf927cf3102e8e6ab7e257ce6eff9a180efd3baaadba7bfd1dc8c49557c271',
    ],
  },
  'truths-conflict-with-error': {
    title: 'Truths Conflict with Error',
    by: 'John Goodwin, Vavasor Powell and John Simpson',
    commit: 'textcreationpartnership/A95338/c79db0ffe326d68e5d8228727930a276c42aac7d',
    file: 'A95338.xml',
    sha256: [
      '82a632fa16d2aff96cdc17a03c44b0295e33f2b6643fb1d831d9f53cd0f72d5a',
      '7d093b07b27e7646327d15f2e31735509700b2e4ec981278b322040e70868c62',
    ],
  },
  'rochester-disputes': {
    title: 'A Blow at the Serpent',
    by: 'Richard Coppin',
    commit: 'textcreationpartnership/A34470/3a36726dcbb21066e77abe6df44bba403b435c76',
    file: 'A34470.xml',
    sha256: [
      '983a1c9ebac83c49de3e03281d19108919f64d13f9e5c53dc756925483254f36',
      'b799c15bf29e1264c426f48b80f6b5cee9fc2b2b2095aea8cdc14921ed8ce2e1',
    ],
  },
  'osborne-coppin': {
    title: 'The World to Come',
    by: 'John Osborne',
    commit: 'textcreationpartnership/A90206/482c72a8bf174764f21dacd6b7f841b4cb7317af',
    file: 'A90206.xml',
    sha256: [
      'bc7ed6839bd6baeb66a9f9523b40e1b1048f34c5c2e4809760e5452319ae8643',
      '6830f68c42b9fdd5a4ec6ff79bae526edc865c224b2848ce01821524d2f49041',
    ],
  },
  'ives-danson': {
    title: 'Vindiciae Veritatis',
    by: 'Jeremiah Ives and Thomas Danson',
    commit: 'textcreationpartnership/A45835/407a71c8ba56a26bdd9646f83b12e00ab6ce3457',
    file: 'A45835.xml',
    sha256: [
      '4bc7ea2ceedc64891af8f41158b2c4aa72901272c4bcb72e0b9ea9aea541914c',
      '0a2c718a4dec8aafb2677571bdf43a37340a1fb068f6175c0ec326a2969f04e8',
    ],
  },
  'sandwich-disputations': {
    title: 'The Quakers Folly Made Manifest',
    by: 'Thomas Danson',
    commit: 'textcreationpartnership/A81734/7ffb9fc5d86c4dbb6581f389de00b403687e5c2e',
    file: 'A81734.xml',
    sha256: [
      '046b8bc91c321a09307194bdcc308482ff5d20e6310d8d2c8701330dce062b87',
      '111ad0c85f4e3c23bd5838f446d7039c8db5b3afe06530afd14490e11d15f19e',
    ],
  },
  'newcastle-papers': {
    title: 'The Papers which Passed at New-Castle',
    by: 'King Charles I and Alexander Henderson',
    commit: 'textcreationpartnership/A78957/c9e11b9e2a8d3a82dd668dc5104f9a665c789e6f',
    file: 'A78957.xml',
    sha256: [
      '9342aecb43aa48f3fec6810d20412999b1e06bf62d70d58847a97cddd76224e5',
      '07d2a04e685968ba6a4e18117a71226cd4b00f9a8011f0b7cd47a9ee66ee7179',
    ],
  },
  'menzies-dempster': {
    title: 'Papismus Lucifugus',
    by: 'John Menzies and Francis Dempster',
    commit: 'textcreationpartnership/A50622/3b0e5546b9bc263f75b050514d6148c361cf4416',
    file: 'A50622.xml',
    sha256: [
      '2e59a1896424b4d404fbf977ba56729f4caf5b60f27e34851a5006643d4df47a',
      '6407006b9022f05c250270ad460c92e11193a4816d1d8d529c80763a39239dca',
    ],
  },
  'tower-conferences': {
    title: 'A True Report of the Disputation in the Tower of London',
    by: 'Edmund Campion, William Fulke and others',
    commit: 'textcreationpartnership/A08426/050e8d195d8f64599893cdaa816e5a5f012c5c94',
    file: 'A08426.xml',
    sha256: [
      '25df133a393ccee0e64c44289bcfd20d3df789ff217f35d7554458f4095d2555',
      'bec39a9f307f1e7f1e3ade4a63a1b60a576ae8a098619a0dd8b3441ca4ef0285',
    ],
  },
  'rainolds-hart': {
    title: 'The Summe of the Conference betwene Iohn Rainoldes and Iohn Hart',
    by: 'John Rainolds and John Hart',
    commit: 'textcreationpartnership/A10345/7fd15c469cdc69fbc5437fdd0759ee75c4a9475a',
    file: 'A10345.xml',
    sha256: [
      'ec564032594ccf5ae9c4fddad1c42812173d468d8b167b2ffef3711a2f552f0b',
      '2a083110434f9aae09eefecc8ca3b9f409fd5170b0135a5d733091555000d547',
    ],
  },
} satisfies Record<string, BookSource>;

/**
 * The union of the exact keys, such as 'smith-evans'. It works because BOOKS is checked with
 * "satisfies": annotated as a Record<string, BookSource> it would lose its keys, and this type
 * would widen to string. A new row in the table therefore extends the type by itself, and a
 * misspelt name fails to compile.
 */
export type BookName = keyof typeof BOOKS;

/**
 * Gives the same name that the book's Source lists as the path of its download, so
 * fileOf('ballou-letters') is '8225-8.txt'. Reading it from the table keeps the two from drifting
 * apart.
 */
export const fileOf = (book: BookName) => BOOKS[book].file;

/**
 * Object.fromEntries knows its keys only as strings, hence the cast. It holds because the entries
 * come from BOOKS itself, one for each BookName, with none dropped or renamed on the way. sourceOf
 * can stand below, as function declarations are hoisted; the constants it reads can't, because
 * this runs at once.
 */
export const SOURCES = Object.fromEntries(
  Object.entries(BOOKS).map(([name, book]) => [name, sourceOf(name, book)]),
) as Record<BookName, Source>;

/**
 * Takes the key apart from the row, since a row doesn't know its own name. For 'fort-grantham' the
 * copy is at debates/fort-grantham.zip, so renaming a key also moves the place where its zip is
 * expected.
 */
function sourceOf(name: string, { title, by, commit, file, sha256 }: BookSource): Source {
  // The credit links to the repository as a whole, so the pattern cuts the last slash and the hash
  // after it: "owner/repository/hash" becomes "owner/repository". The download keeps the full
  // commit. After a change of commit or file, the second hash must match the new file, and the
  // first the zip made with it.
  return {
    credit: {
      name: title,
      what: 'A book of the historic debates.',
      by: `${by}; ${file.endsWith('.xml') ? KEYED.by : TRANSCRIBED.by}`,
      ...(file.endsWith('.xml') ? KEYED.terms : TRANSCRIBED.terms),
      url: `https://github.com/${commit.replace(/\/\w+$/, '')}`,
    },
    copy: { path: `debates/${name}.zip`, sha256: sha256[0] },
    downloads: [{ file: githubFile(commit, file), path: file, sha256: sha256[1] }],
  };
}
