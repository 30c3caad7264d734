/*
 * Lists the claims about baptism, salvation, the Spirit and perseverance, each as a record that
 * argues its own case. Passages that speak for a claim stand in evidence and those that pull the
 * other way in counterevidence, in the same shape, so that evaluate can weigh both sides under a
 * profile. The claim's own confidence is only what it states; the level it earns is worked out
 * from the evidence and compared with it. A passage may serve several claims: Acts 2:38 is cited
 * for forgiveness and for repentance, and within Acts 2:38-39 for the gift of the Spirit.
 */
import type { Assertion } from '../assertion';

/**
 * Claims of one subdomain stand together, and the order test counts them as 8, 3, 1 and 1, so a
 * new claim changes an expected number. Leave counterevidence out when there is none. A 'silence'
 * item has empty refs, as under baptism_by_immersion, because it cites no verse. That claim has no
 * explicit saying and states only 'medium'; raise a level only with evidence that earns it under
 * acts_and_epistles, or the last test names the claim. Notes write the apostrophe as ’ because a
 * straight one would end the single-quoted string, and keep straight double quotes for quoted
 * words.
 */
export const SOTERIOLOGY: readonly Assertion[] = [
  {
    id: 'baptism_for_forgiveness',
    claim: 'Baptism is for the forgiveness of sins',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Acts 2:38'],
        notes:
          'Peter tells those who ask what to do, "Repent, and be baptized every one of you in the name of Jesus Christ for the remission of sins".',
      },
      {
        type: 'explicit',
        refs: ['Acts 22:16'],
        notes:
          'Ananias tells Saul to "be baptized, and wash away thy sins, calling on the name of the Lord".',
      },
      {
        type: 'pattern',
        refs: ['Mark 1:4', 'Luke 3:3'],
        notes:
          'John’s baptism, which came before, had the same purpose: it was "the baptism of repentance for the remission of sins".',
      },
    ],
    counterevidence: [
      {
        type: 'explicit',
        refs: ['Acts 10:43'],
        notes:
          'Peter promises remission of sins to "whosoever believeth in him", without naming baptism.',
      },
    ],
    geographic: ['Jerusalem', 'Damascus'],
  },
  {
    id: 'baptism_by_immersion',
    claim: 'Baptism was a burial in water, not a sprinkling',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'medium',
    evidence: [
      {
        type: 'necessary_inference',
        refs: ['Romans 6:3-4'],
        notes:
          '"We are buried with him by baptism into death", Paul writes, and a burial covers the whole body.',
      },
      {
        type: 'necessary_inference',
        refs: ['Colossians 2:12'],
        notes:
          'The Colossians were "Buried with him in baptism", and in it they are also "risen with him".',
      },
      {
        type: 'example',
        refs: ['Acts 8:38-39'],
        notes: 'Philip and the eunuch "went down both into the water", and came up out of it.',
      },
      {
        type: 'necessary_inference',
        refs: ['John 3:23'],
        notes:
          'John baptized in Aenon "because there was much water there"; a few drops would not have needed it.',
      },
    ],
    counterevidence: [
      {
        type: 'silence',
        refs: [],
        notes: 'No passage tells how the water was used.',
      },
    ],
    geographic: ['Rome', 'Colossae', 'Aenon'],
  },
  {
    id: 'baptism_of_believers',
    claim: 'Those who were baptized had first heard and believed',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Mark 16:15-16'],
        notes: 'The gospel is preached first: "He that believeth and is baptized shall be saved".',
      },
      {
        type: 'example',
        refs: ['Acts 2:41'],
        notes: 'At Pentecost "they that gladly received his word were baptized".',
      },
      {
        type: 'example',
        refs: ['Acts 8:12'],
        notes: 'In Samaria "when they believed Philip", they were baptized, "both men and women".',
      },
      {
        type: 'example',
        refs: ['Acts 18:8'],
        notes: 'Many of the Corinthians "hearing believed, and were baptized".',
      },
    ],
    counterevidence: [
      {
        type: 'pattern',
        refs: ['Acts 16:15', 'Acts 16:33', '1 Corinthians 1:16'],
        notes: 'Whole households are baptized; whether they had small children is not said.',
      },
    ],
    geographic: ['Jerusalem', 'Samaria', 'Corinth', 'Philippi'],
  },
  {
    id: 'baptism_into_christ',
    claim: 'Baptism brings a believer into union with Christ',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Galatians 3:26-27'],
        notes:
          '"For as many of you as have been baptized into Christ have put on Christ", Paul writes to those who are God’s children by faith.',
      },
      {
        type: 'explicit',
        refs: ['Romans 6:3'],
        notes: 'Those who "were baptized into Jesus Christ were baptized into his death".',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 12:13'],
        notes:
          '"For by one Spirit are we all baptized into one body", that is, the body of Christ.',
      },
    ],
    geographic: ['Galatia', 'Rome', 'Corinth'],
  },
  {
    id: 'baptism_and_salvation',
    claim: 'Baptism has its place in how people are saved',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['1 Peter 3:21'],
        notes:
          'Peter writes that "baptism doth also now save us", not as a washing of the body, but as "the answer of a good conscience toward God".',
      },
      {
        type: 'explicit',
        refs: ['Mark 16:16'],
        notes:
          'The promise is to the one who "believeth and is baptized"; the warning names unbelief alone.',
      },
      {
        type: 'necessary_inference',
        refs: ['Titus 3:5'],
        notes:
          'God saves "by the washing of regeneration, and renewing of the Holy Ghost"; the washing is commonly taken to be baptism, which is not named.',
      },
    ],
    counterevidence: [
      {
        type: 'example',
        refs: ['Luke 23:42-43'],
        notes:
          'Jesus promises paradise to the man crucified beside him, and no baptism is mentioned.',
      },
    ],
    geographic: ['worldwide'],
  },
  {
    id: 'baptism_without_delay',
    claim: 'Converts were baptized at once, without a waiting time',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'example',
        refs: ['Acts 2:41'],
        notes:
          'Those who received Peter’s word were baptized, and about three thousand were added "the same day".',
      },
      {
        type: 'example',
        refs: ['Acts 8:35-38'],
        notes: 'The eunuch is baptized on the road, as soon as they come to water.',
      },
      {
        type: 'example',
        refs: ['Acts 16:33'],
        notes:
          'The jailer is baptized "the same hour of the night", "he and all his, straightway".',
      },
      {
        type: 'explicit',
        refs: ['Acts 22:16'],
        notes: 'Saul is asked "why tarriest thou?" and told to be baptized.',
      },
    ],
    geographic: ['Jerusalem', 'Gaza road', 'Philippi'],
  },
  {
    id: 'one_baptism',
    claim: 'There is one baptism, the one that Christ commanded',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Ephesians 4:4-6'],
        notes: 'Paul names "One Lord, one faith, one baptism".',
      },
      {
        type: 'explicit',
        refs: ['Matthew 28:19'],
        notes:
          'Jesus sends the eleven to baptize "in the name of the Father, and of the Son, and of the Holy Ghost".',
      },
      {
        type: 'example',
        refs: ['Acts 19:3-5'],
        notes:
          'Disciples who had only John’s baptism are baptized again, "in the name of the Lord Jesus".',
      },
    ],
    geographic: ['Ephesus', 'worldwide'],
  },
  {
    id: 'repentance_and_baptism',
    claim: 'Those who are baptized are first called to repent',
    domain: 'soteriology',
    subdomain: 'baptism',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Acts 2:38'],
        notes: 'Peter’s answer begins with "Repent", and baptism follows.',
      },
      {
        type: 'example',
        refs: ['Matthew 3:6-8'],
        notes:
          'John baptizes those who confess their sins, and asks others for "fruits meet for repentance".',
      },
      {
        type: 'explicit',
        refs: ['Luke 24:47'],
        notes:
          '"Repentance and remission of sins" are to be preached in the name of Christ to all nations; baptism is not named here.',
      },
    ],
    geographic: ['Jerusalem', 'Jordan valley'],
  },
  {
    id: 'saved_by_grace',
    claim: 'Salvation is God’s gift by grace, received through faith',
    domain: 'soteriology',
    subdomain: 'salvation',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Ephesians 2:8-9'],
        notes:
          '"For by grace are ye saved through faith", and "Not of works, lest any man should boast".',
      },
      {
        type: 'explicit',
        refs: ['Romans 3:23-25'],
        notes:
          'All have sinned, and are "justified freely by his grace through the redemption that is in Christ Jesus".',
      },
      {
        type: 'explicit',
        refs: ['Titus 3:5-7'],
        notes:
          'God saved us "Not by works of righteousness which we have done, but according to his mercy".',
      },
      {
        type: 'explicit',
        refs: ['Romans 5:1-2'],
        notes: '"Therefore being justified by faith, we have peace with God".',
      },
    ],
    geographic: ['worldwide'],
  },
  {
    id: 'faith_that_obeys',
    claim: 'The faith that saves is a faith that obeys',
    domain: 'soteriology',
    subdomain: 'salvation',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['James 2:24'],
        notes: '"Ye see then how that by works a man is justified, and not by faith only."',
      },
      {
        type: 'explicit',
        refs: ['Hebrews 5:9'],
        notes: 'Christ became "the author of eternal salvation unto all them that obey him".',
      },
      {
        type: 'explicit',
        refs: ['Matthew 7:21'],
        notes:
          'Not everyone who says "Lord, Lord" enters the kingdom, but "he that doeth the will of my Father".',
      },
      {
        type: 'explicit',
        refs: ['Galatians 5:6'],
        notes: 'What avails is "faith which worketh by love".',
      },
    ],
    counterevidence: [
      {
        type: 'explicit',
        refs: ['Romans 4:4-5'],
        notes:
          '"To him that worketh not, but believeth", his faith "is counted for righteousness".',
      },
    ],
    geographic: ['worldwide'],
  },
  {
    id: 'confession_of_faith',
    claim: 'Faith in Jesus as Lord is confessed with the mouth',
    domain: 'soteriology',
    subdomain: 'salvation',
    confidence: 'very high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Romans 10:9-10'],
        notes:
          '"With the mouth confession is made unto salvation", as with the heart man believes.',
      },
      {
        type: 'explicit',
        refs: ['Matthew 10:32'],
        notes: 'Jesus will confess before his Father whoever "shall confess me before men".',
      },
      {
        type: 'example',
        refs: ['1 Timothy 6:12'],
        notes: 'Timothy has "professed a good profession before many witnesses".',
      },
      {
        type: 'example',
        refs: ['Acts 8:37'],
        notes:
          'The eunuch says, "I believe that Jesus Christ is the Son of God"; the oldest manuscripts lack this verse.',
      },
    ],
    geographic: ['Rome', 'Ephesus'],
  },
  {
    id: 'spirit_promised',
    claim: 'God gives his Spirit to those who come to Christ',
    domain: 'soteriology',
    subdomain: 'holy_spirit',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Acts 2:38-39'],
        notes: 'To those who repent and are baptized Peter promises "the gift of the Holy Ghost".',
      },
      {
        type: 'explicit',
        refs: ['Acts 5:32'],
        notes: 'God has given the Holy Ghost "to them that obey him".',
      },
      {
        type: 'explicit',
        refs: ['Galatians 4:6'],
        notes: '"Because ye are sons, God hath sent forth the Spirit of his Son into your hearts".',
      },
      {
        type: 'explicit',
        refs: ['Ephesians 1:13'],
        notes: 'Those who heard and believed "were sealed with that holy Spirit of promise".',
      },
    ],
    counterevidence: [
      {
        type: 'example',
        refs: ['Acts 8:14-17'],
        notes:
          'The Samaritans had been baptized, and received the Spirit only when Peter and John laid hands on them.',
      },
    ],
    geographic: ['Jerusalem', 'Galatia'],
  },
  {
    id: 'continuing_in_faith',
    claim: 'A believer can fall away, and must go on in the faith',
    domain: 'soteriology',
    subdomain: 'perseverance',
    confidence: 'high',
    evidence: [
      {
        type: 'explicit',
        refs: ['Hebrews 3:12-14'],
        notes:
          '"Brethren" are warned against "departing from the living God", and share in Christ if they hold fast to the end.',
      },
      {
        type: 'explicit',
        refs: ['Galatians 5:4'],
        notes: 'Those who would be justified by the law "are fallen from grace".',
      },
      {
        type: 'explicit',
        refs: ['2 Peter 2:20-22'],
        notes:
          'Some escape the world’s pollutions and "are again entangled therein, and overcome"; their end is worse than the beginning.',
      },
      {
        type: 'explicit',
        refs: ['1 Corinthians 10:12'],
        notes: '"Let him that thinketh he standeth take heed lest he fall."',
      },
    ],
    counterevidence: [
      {
        type: 'explicit',
        refs: ['John 10:27-29'],
        notes:
          'Jesus says of his sheep, "they shall never perish, neither shall any man pluck them out of my hand".',
      },
    ],
    geographic: ['Galatia', 'worldwide'],
  },
];
