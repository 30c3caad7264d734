/*
 * Turns a plain text table into question objects that can judge a search hit by themselves. The
 * whole table is read once, when the module is first imported, and a place that cannot be read
 * stops the import with an error instead of leaving a question that is quietly harder to answer.
 * Expected places and the hits of a search go through the same `readPassages`, so both sides are
 * compared as passages and not as strings, and full and short book names can stand side by side in
 * the table. The position of a row matters as well as its text, since it decides which half the
 * question falls into.
 */
import { passagesMeet, readPassages } from '@core/search/passages';

/**
 * What people ask the Bible's search: a verse half remembered, a story, a name, a subject, often
 * misspelt. Each question has the passages of which any verse answers it. The search may be tuned to
 * the first of each pair of rows; the second ones tell how it does with questions that it never saw.
 */
const QUESTIONS = `
for god so loved the world = John 3:16
the lord is my shepherd = Psalms 23
i can do all things through christ = Philippians 4:13
all things work together for good = Romans 8:28
be still and know = Psalms 46:10
trust in the lord with all your heart = Proverbs 3:5-6
wages of sin = Romans 6:23
by grace are you saved through faith = Ephesians 2:8-9
greater love has no man = John 15:13
i am the way the truth and the life = John 14:6
faith is the substance of things hoped for = Hebrews 11:1
the fear of the lord is the beginning of = Proverbs 1:7; Proverbs 9:10; Psalms 111:10
come unto me all who are weary = Matthew 11:28-30
they that wait on the lord shall renew their strength = Isaiah 40:31
a soft answer turns away anger = Proverbs 15:1
pride goes before a fall = Proverbs 16:18
iron sharpens iron = Proverbs 27:17
as for me and my house = Joshua 24:15
vanity of vanities = Ecclesiastes 1:2; Ecclesiastes 12:8
to every thing there is a season = Ecclesiastes 3:1-8
man shall not live by bread alone = Matthew 4:4; Luke 4:4; Deuteronomy 8:3
the just shall live by faith = Romans 1:17; Habakkuk 2:4; Galatians 3:11; Hebrews 10:38
resist the devil and he will flee = James 4:7
let there be light = Genesis 1:3
where two or three are gathered = Matthew 18:20
o death where is your sting = 1 Corinthians 15:55
love is patient love is kind = 1 Corinthians 13:4-8
for i know the plans i have for you = Jeremiah 29:11
do not be anxious about anything = Philippians 4:6-7
we all like sheep have gone astray = Isaiah 53:6
if anyone is in christ he is a new creation = 2 Corinthians 5:17
your word is a lamp to my feet = Psalms 119:105
all have sinned and fall short = Romans 3:23
do not conform to the pattern of this world = Romans 12:2
cast all your anxiety on him = 1 Peter 5:7
be strong and courageous = Joshua 1:6-9; Deuteronomy 31:6-7; Deuteronomy 31:23; Joshua 10:25; 1 Chronicles 22:13; 1 Chronicles 28:20; 2 Chronicles 32:7
the fruit of the spirit is love joy peace = Galatians 5:22-23
if we confess our sins he is faithful = 1 John 1:9
the lord bless you and keep you = Numbers 6:24-26
blessed are the peacemakers = Matthew 5:9
seek first the kingdom = Matthew 6:33; Luke 12:31
create in me a clean heart = Psalms 51:10
i was blind but now i see = John 9:25
go and make disciples of all nations = Matthew 28:19-20
god loves a cheerful giver = 2 Corinthians 9:7
husbands love your wives = Ephesians 5:25-33; Colossians 3:19
do unto others = Matthew 7:12; Luke 6:31
the truth will set you free = John 8:32
those who sow in tears will reap with songs of joy = Psalms 126:5-6
everyone who calls on the name of the lord will be saved = Romans 10:13; Acts 2:21; Joel 2:32
even though i walk through the valley of the shadow of death = Psalms 23:4
put on the full armor of god = Ephesians 6:11-17
in the beginning was the word = John 1:1-2
the word became flesh and dwelt among us = John 1:14
do justly love mercy walk humbly = Micah 6:8
whatever is true whatever is noble = Philippians 4:8
he who is without sin cast the first stone = John 8:7
train up a child in the way = Proverbs 22:6
spare the rod = Proverbs 13:24
the love of money is the root = 1 Timothy 6:10
a house divided against itself = Matthew 12:25; Mark 3:25; Luke 11:17
my grace is sufficient for you = 2 Corinthians 12:9
perfect love casts out fear = 1 John 4:18
the harvest is plentiful but the workers are few = Matthew 9:37-38; Luke 10:2
eye has not seen nor ear heard = 1 Corinthians 2:9; Isaiah 64:4
nothing can separate us from the love of god = Romans 8:35-39
no weapon formed against you shall prosper = Isaiah 54:17
better is one day in your courts = Psalms 84:10
the stone the builders rejected = Psalms 118:22; Matthew 21:42; Mark 12:10; Luke 20:17; Acts 4:11; 1 Peter 2:7
it is more blessed to give than receive = Acts 20:35
the heart is deceitful above all things = Jeremiah 17:9
i stand at the door and knock = Revelation 3:20
study to show yourself approved = 2 Timothy 2:15
faith without works is dead = James 2:14-26
fishers of men = Matthew 4:19; Mark 1:17
a time to be born and a time to die = Ecclesiastes 3:2
armor of god = Ephesians 6:11-17
good samaritan = Luke 10:30-37
prodigal son = Luke 15:11-32
honor your father and mother = Exodus 20:12; Deuteronomy 5:16; Ephesians 6:2; Matthew 15:4; Matthew 19:19; Mark 7:10; Mark 10:19; Luke 18:20
love your neighbor as yourself = Leviticus 19:18; Matthew 19:19; Matthew 22:39; Mark 12:31; Mark 12:33; Luke 10:27; Romans 13:9; Galatians 5:14; James 2:8
the savior is born in the city of david = Luke 2:11
swords into plowshares = Isaiah 2:4; Micah 4:3; Joel 3:10
judgment seat of christ = Romans 14:10; 2 Corinthians 5:10
labor in vain that build it = Psalms 127:1
sweet savor unto the lord = Leviticus 1:9; Leviticus 1:13; Leviticus 1:17; Leviticus 2:2; Leviticus 2:9; Leviticus 3:5; Leviticus 8:21; Leviticus 8:28; Leviticus 23:18; Exodus 29:18; Exodus 29:25; Exodus 29:41; Numbers 15:3-24; Numbers 18:17; Numbers 28; Numbers 29; Genesis 8:21
coat of many colors = Genesis 37:3; Genesis 37:23; Genesis 37:32
beleive on the lord jesus christ = Acts 16:31
the kingdom of heavan is like a mustard seed = Matthew 13:31-32; Mark 4:30-32; Luke 13:18-19
blessed are the poor in spirt = Matthew 5:3
nebucadnezzars dream = Daniel 2; Daniel 4
jesus wepped = John 11:35
the vale of the temple was torn = Matthew 27:51; Mark 15:38; Luke 23:45
rightousness exalts a nation = Proverbs 14:34
zacheus climbed a tree = Luke 19:1-10
saul on the road to damascas = Acts 9:1-9; Acts 22:6-11; Acts 26:12-18
the lords supper in corinthans = 1 Corinthians 11:20-34
philistins captured the ark = 1 Samuel 4:10-22; 1 Samuel 5:1-2
gethsemene = Matthew 26:36-46; Mark 14:32-42
ressurection and the life = John 11:25
melchizedeck = Genesis 14:18-20; Psalms 110:4; Hebrews 5:6-10; Hebrews 6:20; Hebrews 7
be not decieved god is not mocked = Galatians 6:7
a virgin shall concieve = Isaiah 7:14; Matthew 1:23
forgiveness = Matthew 6:12-15; Ephesians 4:32; Colossians 1:14; Colossians 3:13; Ephesians 1:7; Matthew 18:21-35; 1 John 1:9; Psalms 130:4; Acts 5:31; Acts 13:38; Acts 26:18; Luke 17:3-4; Mark 11:25; Daniel 9:9; Mark 3:29; Psalms 32:1; Psalms 103:3
verses about anger = Ephesians 4:26; Ephesians 4:31; James 1:19-20; Proverbs 15:1; Proverbs 14:29; Proverbs 16:32; Proverbs 19:11; Proverbs 29:11; Proverbs 15:18; Colossians 3:8; Psalms 37:8; Ecclesiastes 7:9; Proverbs 22:24; Matthew 5:22; Proverbs 27:4; Proverbs 21:14; Proverbs 14:17; Proverbs 29:22; Colossians 3:21; Ephesians 6:4; Psalms 103:8; Psalms 145:8; Nehemiah 9:17; Proverbs 30:33; Proverbs 25:28
what does the bible say about divorce = Malachi 2:14-16; Matthew 5:31-32; Matthew 19:3-9; Mark 10:2-12; Luke 16:18; 1 Corinthians 7:10-16; Deuteronomy 24:1-4
scripture on fasting = Matthew 6:16-18; Isaiah 58; Joel 2:12; Matthew 9:14-15; Matthew 17:21; Acts 13:2-3; Acts 14:23; Daniel 9:3; Nehemiah 1:4; Esther 4:16; Psalms 35:13; Mark 2:18-20; Luke 5:33-35; Mark 9:29; Matthew 4:2; Luke 2:37; Zechariah 7:5; Zechariah 8:19; Ezra 8:21-23; 2 Corinthians 6:5; 2 Corinthians 11:27; 1 Corinthians 7:5; Jeremiah 36:6; Psalms 109:24; Psalms 69:10; Daniel 6:18; Acts 10:30; Acts 27:33
tithing = Malachi 3:8-10; Leviticus 27:30-32; Genesis 14:20; Genesis 28:22; Numbers 18:21-28; Deuteronomy 14:22-28; Matthew 23:23; Luke 11:42; Hebrews 7:2-9; Luke 18:12; Deuteronomy 12:6-17; Deuteronomy 26:12; Nehemiah 10:37-38; 2 Chronicles 31:5-12; Nehemiah 12:44; Nehemiah 13:5-12; Amos 4:4
gossip = Proverbs 11:13; Proverbs 16:28; Proverbs 18:8; Proverbs 20:19; Proverbs 26:20-22; Leviticus 19:16; 1 Timothy 5:13; 2 Corinthians 12:20; Romans 1:29; Proverbs 17:9; Ezekiel 22:9; 1 Peter 4:15; 2 Thessalonians 3:11; Proverbs 26:22
spiritual gifts = 1 Corinthians 12; 1 Corinthians 14; Romans 12:6-8; Ephesians 4:11; 1 Peter 4:10; Romans 1:11; Ephesians 4:7-8; Hebrews 2:4; 1 Timothy 4:14; 2 Timothy 1:6
second coming of christ = 1 Thessalonians 4:13-18; Matthew 24:27-44; Acts 1:11; Hebrews 9:28; Revelation 22:7-20; Revelation 1:7; 2 Peter 3:3-13; John 14:3; 1 Thessalonians 5:2; 1 Corinthians 15:23; 2 Thessalonians 2:1-8; Titus 2:13; 1 Thessalonians 3:13; 1 Thessalonians 2:19; 1 Thessalonians 5:23; James 5:7-8; 2 Thessalonians 1:7-10; Matthew 16:27; Matthew 25:31; Mark 13:24-37; Luke 21:25-36; 1 John 2:28; 1 Corinthians 1:7; Philippians 3:20; 1 Peter 1:7; Mark 14:62; Matthew 26:64; 2 Peter 1:16; Jude 1:14; Daniel 7:13; 1 John 3:2; Matthew 23:39; Mark 8:38; Luke 9:26; Luke 12:37-40; Luke 17:22-37
verses for a funeral = John 14:1-3; Psalms 23; 1 Thessalonians 4:13-18; John 11:25-26; 1 Corinthians 15; 2 Corinthians 5:1-8; Revelation 21:4; Psalms 116:15; Romans 8:38-39; Ecclesiastes 3:1-4; Revelation 14:13; Isaiah 57:1-2; Genesis 50; Job 19:25-27; Psalms 90; 2 Samuel 3:31-35; Ecclesiastes 12:5-7; Jeremiah 16:5-7; Matthew 9:23; Acts 8:2
loving your enemies = Matthew 5:43-48; Luke 6:27-36; Romans 12:14-21; Proverbs 25:21-22; Exodus 23:4-5
who was melchizedek = Genesis 14:18-20; Hebrews 7; Psalms 110:4; Hebrews 5:6-11; Hebrews 6:20
onesimus = Philemon 1:10-18; Colossians 4:9
priscilla and aquila = Acts 18:2-3; Acts 18:18; Acts 18:26; Romans 16:3-5; 1 Corinthians 16:19; 2 Timothy 4:19
mephibosheth = 2 Samuel 4:4; 2 Samuel 9; 2 Samuel 16:1-4; 2 Samuel 19:24-30; 2 Samuel 21:7-8
the witch of endor = 1 Samuel 28:7-25
balaams donkey = Numbers 22:21-35; 2 Peter 2:16
elijah and the prophets of baal = 1 Kings 18:19-40
noah built an ark = Genesis 6:13-22; Hebrews 11:7; 1 Peter 3:20; Genesis 7; Genesis 8:20
ten commandments = Exodus 20:1-17; Deuteronomy 5:1-22; Exodus 34:28; Deuteronomy 4:13; Deuteronomy 10:4
beatitudes = Matthew 5:1-12; Luke 6:20-23
feeding of the five thousand = Matthew 14:13-21; Mark 6:30-44; Luke 9:10-17; John 6:1-14; Matthew 16:9; Mark 8:19
jesus walks on water = Matthew 14:22-33; Mark 6:45-52; John 6:16-21
david and goliath = 1 Samuel 17; 1 Samuel 21:9; 1 Samuel 22:10
daniel in the lions den = Daniel 6
jonah and the whale = Jonah 1; Jonah 2; Matthew 12:39-41
parting of the red sea = Exodus 14:15-31; Psalms 136:13; Exodus 15:4-8; Nehemiah 9:11; Hebrews 11:29; Joshua 2:10; Joshua 4:23; Psalms 106:9; Psalms 78:13
tower of babel = Genesis 11:1-9
paul shipwrecked = Acts 27; Acts 28:1; 2 Corinthians 11:25
jesus turns water into wine = John 2:1-11; John 4:46
the woman at the well = John 4:1-42
peter denies jesus three times = Matthew 26:34; Matthew 26:69-75; Mark 14:30; Mark 14:66-72; Luke 22:34; Luke 22:54-62; John 13:38; John 18:15-27; Mark 14:72; Matthew 26:75; Luke 22:61
solomon asks for wisdom = 1 Kings 3:5-14; 2 Chronicles 1:7-12
the burning bush = Exodus 3:1-6; Mark 12:26; Luke 20:37; Acts 7:30-35; Deuteronomy 33:16
abraham sacrifices isaac = Genesis 22:1-19; Hebrews 11:17-19; James 2:21
lazarus raised from the dead = John 11:1-44; John 12:1; John 12:9; John 12:17
david and bathsheba = 2 Samuel 11; 2 Samuel 12:24; Psalms 51; 1 Kings 1:11-31
lords prayer = Matthew 6:9-13; Luke 11:2-4
walls of jericho fell down = Joshua 6:1-20; Hebrews 11:30
jacob wrestles with god = Genesis 32:24-32; Hosea 12:3-4
samson and delilah = Judges 16:4-20
the thief on the cross = Luke 23:39-43; Matthew 27:38-44; Mark 15:27-32
doubting thomas = John 20:24-29
fiery furnace = Daniel 3
casting lots for his garments = Matthew 27:35; Mark 15:24; Luke 23:34; John 19:23-24; Psalms 22:18
the lamb of god who takes away the sin of the world = John 1:29; John 1:36
sermon on the mount = Matthew 5-7; Luke 6:20-49
a cheerful heart is good medicine = Proverbs 17:22
the guy who tried to buy the Holy Spirit = Acts 8:18-20
the prophet who cooked his food over dung = Ezek 4:12-15; Ezek 4:9-15
a king who asked a ghost for advice = 1 Sam 28:7-19
David pretends to be crazy = 1 Sam 21:13; 1 Sam 21:10-15
the farmer who scattered seed on rocks and thorns = Matt 13:3-8; Mark 4:3-8; Luke 8:5-8
a sheet full of animals comes down from heaven = Acts 10:11-12; Acts 11:5; Acts 10:9-16
somebody hid in a well and a woman covered it with grain = 2 Sam 17:18-19
the women who found the grave empty = Mark 16:1-6; Luke 24:1-3; Matt 28:1-6; John 20:1; Matt 28:1-10; Luke 24:1-12
the left handed assassin = Judg 3:15-21
the man who would not forgive a small debt = Matt 18:28-30; Matt 18:23-35
Jesus gets lost as a child = Luke 2:43-46; Luke 2:41-50
a child king hidden in the temple = 2 Kgs 11:2-3; 2 Chr 22:11-12; 2 Kgs 11:1-3
the crippled prince who ate with king David = 2 Sam 9:6-13; 2 Sam 4:4
the girl who asked for John’s head = Matt 14:8; Mark 6:24-25; Matt 14:3-12; Mark 6:14-29; Matt 14:1-12
the shepherd who leaves the flock to look for one sheep = Luke 15:4; Matt 18:12
Jesus cries = John 11:35; Luke 19:41; Heb 5:7; Luke 19:41-44; John 11:17-44
the woman at the well = John 4:6-7; John 4:1-42; John 4:5-30
brothers throw Joseph in a hole = Gen 37:24; Gen 37:23-28; Gen 37:12-36
Joseph put in jail for something he did not do = Gen 39:19-20; Gen 39:7-20
the people who built a golden cow = Exod 32:4; Exod 32:1-20; Exod 32:1-35; 1 Kgs 12:28
a fish with money in its mouth = Matt 17:27
a rich man who stole his neighbour’s vineyard = 1 Kgs 21:1-16; 1 Kgs 21:16; 2 Sam 12:1-9
why did Moses not get into the promised land = Num 20:12; Deut 32:51-52; Num 20:7-12; Deut 34:4; Num 27:12-14; Deut 1:37; Deut 3:26-27
the birds that brought food to Elijah = 1 Kgs 17:4-6; 1 Kgs 17:2-6; 1 Kgs 17:1-7
the angel who shut the lions’ mouths = Dan 6:22
a jealous older brother who will not come to the party = Luke 15:28; Luke 15:25-32
the sorceress who brought up Samuel = 1 Sam 28:7-14
the woman who poured perfume on Jesus = Mark 14:3; John 12:3; Matt 26:7; Luke 7:38; Mark 14:3-9; John 12:1-8; Matt 26:6-13
a king throws a spear at David = 1 Sam 18:11; 1 Sam 19:10
the soldiers who were bribed to lie = Matt 28:12-13; Matt 28:11-15
the maid who forgot to open the door for Peter = Acts 12:13-14
a storm on the way to Rome = Acts 27:14; Acts 27:14-44; Acts 27:13-44
they drew straws to find out whose fault the storm was = Jonah 1:7
the prostitute who saved two men = Josh 2:1-4; Josh 2:1-21; Josh 6:25; Heb 11:31; Jas 2:25
the soldiers gambled for his robe = John 19:24; Matt 27:35; Mark 15:24; Luke 23:34; Ps 22:18
Peter gets out of jail with an angel = Acts 12:7-10; Acts 12:6-11; Acts 5:19; Acts 12:1-19
a dead man came alive when he touched the prophet’s bones = 2 Kgs 13:21
a man chased by bees or hornets = Deut 1:44; Exod 23:28; Josh 24:12; Deut 7:20; Ps 118:12
the prophet who saw a flying scroll = Zech 5:1-2
Moses kills someone and buries him = Exod 2:12; Exod 2:11-15
two men walking with Jesus without knowing it was him = Luke 24:13-16; Luke 24:13-35
the queen who was eaten by dogs = 2 Kgs 9:35-36; 1 Kgs 21:23; 2 Kgs 9:10; 2 Kgs 9:30-37
a bush on fire = Exod 3:2
two blind men yelled at Jesus for help = Matt 9:27; Matt 20:30; Matt 9:27-31; Matt 20:29-34
my best friend committed suicide = Ps 34:18; Matt 27:5; Rom 8:38-39; Rom 14:8; 2 Cor 1:3-4; Ps 147:3; Rev 21:4; 1 Sam 31:4; Matt 5:4; 1 Cor 6:19; Prov 17:17; Prov 18:24; Ps 23:4
my brother was killed in an accident = Ps 34:18; Rev 21:4; John 11:21-26; 2 Sam 1:26; 1 Thess 4:13; Matt 5:4; 2 Cor 1:3-4; Luke 13:1-5; John 11:25-26; Ps 147:3; Rom 8:28; Ps 23:4; Luke 13:4
my daughter won’t speak to me any more = Luke 15:20; Mal 4:6; Rom 12:18; Eph 4:32; Luke 15:11-32; Col 3:13; Ps 27:10; Eph 6:4; Prov 22:6; Col 3:21; Acts 16:31; Isa 49:25; Luke 15:17-24
I am so lonely since my wife died = Ps 68:5-6; Ps 34:18; Deut 31:6; Ps 25:16; Heb 13:5; Isa 54:4-5; Ps 147:3; Ps 68:5; Ps 68:6; Matt 28:20; Matt 5:4; Rev 21:4; Isa 41:10; 2 Cor 1:3-4; Gen 23:2; Gen 2:18; Ps 146:9; 1 Tim 5:3-5
I am going blind = John 9:1-11; Ps 146:8; Isa 42:16; Isa 35:5; Mark 10:46-52; Luke 4:18; Exod 4:11; 2 Cor 5:7; 2 Cor 4:18; Ps 119:18; Lev 19:14; Luke 14:13; Matt 9:27-30; Mark 8:22-26; Gen 27:1
my house was robbed = Matt 6:19-20; Heb 10:34; Job 1:13-22; Exod 22:2; Luke 6:30; Matt 5:40; Exod 20:15; Eph 4:28; Job 1:20-21; Exod 22:7; 1 Sam 30:1-6; Obad 1:5
waiting for test results = Phil 4:6-7; Ps 27:14; Isa 41:10; 1 Pet 5:7; Ps 130:5; Isa 40:31; Ps 46:10; Matt 6:34; Ps 112:7; Ps 56:3; Ps 40:1; Lam 3:25-26; Hab 2:3
I feel far from God = Jas 4:8; Ps 22:1; Ps 139:7-10; Isa 59:2; Acts 17:27; Ps 13:1; Ps 42:1-2; Isa 49:14-16; Ps 10:1; Eph 2:13; Ps 73:28; Heb 13:5-6; Jer 23:23; Heb 10:22; Ps 139:1-12; Ps 145:18
I had an abortion and can’t forgive myself = 1 John 1:9; Ps 103:12; Isa 1:18; Rom 8:1; Ps 51:1-12; Ps 139:13; 2 Cor 5:17; Ps 32:5; Heb 8:12; Mic 7:18-19; Ps 103:8-12; Isa 43:25; Ps 32:1-5; Exod 21:22-25; 1 John 3:20; Jer 1:5
how to deal with grief at christmas = Ps 34:18; Matt 5:4; Isa 9:2; Rev 21:4; 2 Cor 1:3-4; Ps 147:3; Isa 61:1-3; Ps 23:4; 1 Thess 4:13; John 11:25-26; John 14:27; Matt 2:18; Isa 9:6; Rom 12:15; Luke 2:10-14
we are getting divorced = Mal 2:16; Matt 19:3-9; 1 Cor 7:10-16; Mark 10:2-12; Matt 5:31-32; Mal 2:14-16; Ps 34:18; Deut 24:1-4
I am pregnant and scared = Luke 1:30; Ps 139:13-16; Isa 41:10; Ps 127:3; Ps 56:3; Luke 1:26-38; Phil 4:6-7; Jer 1:5; 2 Tim 1:7; Josh 1:9; 1 Tim 2:15; Ps 56:3-4; Isa 40:11
homesick = Ps 137:1; Heb 11:13-16; Phil 3:20; Ps 84:2; Gen 31:30; Ps 42:4; Neh 2:3; Ps 121:7-8; Heb 13:14; Ps 137:1-6
my parents are fighting all the time = Prov 17:1; Eph 4:31-32; Prov 15:1; Ps 46:1; Prov 17:14; Ps 27:10; Eph 6:1-3; Jas 4:1; Matt 5:9; Rom 12:18; Prov 20:3; Eph 5:25-33; 1 Cor 13:4-7; Prov 15:17; Prov 21:9; 1 Pet 3:1-7; Col 3:12-19
people laugh at me because I believe = Matt 5:11; 1 Pet 4:14; 2 Tim 3:12; John 15:18-20; Ps 22:7; 1 Pet 4:4; 1 Cor 1:18; Luke 6:22; Matt 5:10-12; 1 Pet 4:12-16; Rom 1:16; Acts 5:41; Jer 20:7
I was lied to by my pastor = Jer 23:1-2; Ezek 34:2-10; Matt 7:15; 2 Pet 2:1-3; Ps 118:8; 1 Tim 5:19-20; Ps 55:12-14; Acts 20:29-30; Col 3:13; Matt 18:15-17; Ezek 34:1-16; Eph 4:25; Matt 23:1-3; Prov 12:22; Ps 41:9; 3 John 1:9-10
dealing with a difficult boss = 1 Pet 2:18; Col 3:22-23; Eph 6:5-9; Matt 5:44; Titus 2:9-10; Rom 12:17-21; Col 3:23-24; Eph 6:5-8
exam tomorrow = Phil 4:13; Jas 1:5; Phil 4:6-7; Josh 1:9; Prov 16:3; Isa 41:10; Matt 6:34; Prov 2:6; Prov 3:5-6; Col 3:23; Prov 9:10; Ps 111:10; Dan 1:17
comfort for someone in hospital = Ps 41:3; 2 Cor 1:3-4; Isa 41:10; Ps 23:4; Jas 5:14-15; Ps 103:2-4; Jer 17:14; Ps 46:1; Matt 25:36; 2 Cor 4:16-18; Ps 73:26; Ps 34:18; Rom 15:13
should I move to another city = Gen 12:1-4; Prov 3:5-6; Jas 4:13-15; Gen 12:1; Ps 32:8; Prov 16:9; Isa 30:21; Jas 1:5; Ps 121:8; Heb 11:8; Ps 121:7-8; Jer 29:7; Jer 29:4-7; Josh 1:9; Deut 31:8
who was the mother of Samuel = 1 Sam 1:20; 1 Sam 1:2; 1 Sam 1:9-20; 1 Sam 1:24-28; 1 Sam 2:1
who was the father of Solomon = 2 Sam 12:24; Matt 1:6; 1 Chr 3:5; 1 Kgs 1:13; 1 Kgs 2:12; 1 Chr 29:23; 1 Kgs 2:1
who was the tallest man in the Bible = 1 Sam 17:4; 1 Sam 9:2; Deut 3:11; 1 Sam 10:23; 1 Sam 9:1-2; 2 Sam 21:20; 1 Chr 20:6
who was the mother of Jesus = Matt 1:18; Luke 1:26-38; Matt 1:16; Acts 1:14; John 2:1; Matt 13:55; Luke 1:30-31; Luke 2:1-7; Luke 1:43; John 19:25; Mark 6:3; Matt 2:11
who came with Paul on his first journey = Acts 13:2-5; Acts 13:13
how many plagues were there = Exod 7:14-25; Exod 12:29; Exod 7:20-21; Exod 9:14; Exod 11:1; Exod 11:1-8; Exod 7:14
what was Peter’s job = Matt 4:18; Mark 1:16; Luke 5:2-10
how many animals did Noah take = Gen 7:2-3; Gen 6:19-20; Gen 6:14-22; Gen 7:8-9
how many books did Paul write = 2 Pet 3:15-16; Rom 1:1; 2 Thess 3:17; Gal 6:11
who was the first woman = Gen 2:22; Gen 3:20; Gen 2:21-24; 1 Tim 2:13; Gen 2:7-25
how many times did Peter deny Jesus = Matt 26:75; Matt 26:34; Matt 26:69-75; Mark 14:66-72; Mark 14:30; Luke 22:61; John 13:38; Luke 22:34; Luke 22:54-62; John 18:15-27
what language did Jesus speak = Mark 5:41; Matt 27:46; Mark 15:34; Mark 7:34; Acts 26:14; John 19:20; Mark 14:36; John 20:16
what is the last verse of the Bible = Rev 22:21
what did the Israelites eat in the desert = Exod 16:13-15; Exod 16:35; Num 11:31; Num 11:7; Deut 8:3; Exod 16:13-18; Num 11:31-34; Ps 78:24; Exod 16:1-36; Num 11:4-6; Josh 5:12; John 6:31; 1 Cor 10:3
which city was Jonah sent to = Jonah 1:2; Jonah 3:2; Jonah 3:3; Jonah 1:1-2
who was Ruth’s husband = Ruth 4:13; Ruth 1:4; Ruth 4:10; Ruth 4:13-22; Ruth 2:1-12; Ruth 3:6-11; Ruth 4:9-10
what happened on the third day of creation = Gen 1:9-13; Gen 1:1-31
is it wrong to watch horror movies = Phil 4:8; Ps 101:3; Eph 5:11; 1 John 2:15-17; Ps 11:5; 2 Tim 1:7; Rom 12:2; Rom 14:23; Matt 6:22; 1 Cor 6:12; 1 Cor 10:23; Isa 33:15
why did Jesus die = Rom 5:8; 1 Pet 3:18; 1 Cor 15:3; Isa 53:5; 1 Pet 2:24; John 3:16; Mark 10:45; Rom 4:25; Isa 53:4-6; 2 Cor 5:21; Gal 1:4; 1 John 4:10; Heb 9:26-28; 1 Thess 5:10
do I have to forgive if he is not sorry = Luke 17:3-4; Matt 6:14-15; Luke 23:34; Eph 4:32; Matt 18:21-22; Col 3:13; Mark 11:25; Acts 7:60; Rom 12:17-21; Matt 18:23-35; Luke 6:37
can ghosts be real = Luke 24:39; 1 Sam 28:7-19; Isa 8:19; Deut 18:10-12; Matt 14:26; Eccl 9:5; Lev 19:31; Luke 16:26
can a divorced man be an elder = 1 Tim 3:2; Titus 1:6; 1 Tim 3:1-7; Titus 1:5-9; Matt 19:9; 1 Tim 3:1-13
is it ok to eat pork = Lev 11:7; Mark 7:19; Acts 10:13-15; Deut 14:8; 1 Tim 4:3-5; Rom 14:2-3; Isa 65:4; Mark 7:18-19; Rom 14:14; Isa 66:17
what does the Bible say about depression = Ps 42:5; Ps 42:11; 1 Kgs 19:4; Ps 34:17-18; Ps 40:1-3; Matt 11:28-30; Ps 42:5-11; Ps 42:1-11; 1 Kgs 19:4-8; 1 Kgs 19:3-8; Ps 88:1-18; Isa 41:10; Ps 43:5; Prov 12:25; Ps 34:18
how should a church choose leaders = 1 Tim 3:1-13; Titus 1:5-9; Acts 6:3; Acts 14:23; 1 Pet 5:1-4; Acts 6:1-6; 1 Tim 5:22; Exod 18:21
is God a man or a woman = Num 23:19; John 4:24; Gen 1:27; Isa 66:13; Matt 6:9; Hos 11:9; Gen 1:26-27; Isa 49:15
not everyone who says Lord Lord = Matt 7:21
cast your cares on him = 1 Pet 5:7; Ps 55:22
they will know us by our love = John 13:35
the meek shall inherit = Matt 5:5; Ps 37:11
a house divided = Mark 3:25; Matt 12:25; Luke 11:17
go the extra mile = Matt 5:41; Matt 5:38-42
my cup runneth over = Ps 23:5
death where is your sting = 1 Cor 15:55; Hos 13:14
do not be weary in doing good = Gal 6:9; 2 Thess 3:13
every knee will bow = Phil 2:10; Rom 14:11; Isa 45:23; Phil 2:5-11
`;

/**
 * A question carries its own check and does not expose the passages behind it. Code that scores a
 * search can therefore ask whether a hit fits, but cannot read the expected places from here or
 * count how many of them were found. A score built on this type is about hits that fit, such as
 * the rank of the first one, and not about how much of the answer list was covered. To report on
 * coverage, the passages would have to become part of this type.
 */
export interface Question {
  /**
   * The text before the equals sign, unchanged: misspellings such as "beleive", capitals and curly
   * apostrophes are part of the test and must not be tidied. It is not a unique key, because "the
   * woman at the well" stands in the table twice with different lists of places. Results gathered
   * in a map under this text would merge those two rows; the index in `bibleQuestions` tells them
   * apart.
   */
  asked: string;
  /** Whether the search may be tuned to it. */
  isKnown: boolean;
  /**
   * Takes one hit at a time and keeps no state, so hits can be tried in any order and more than
   * once. `passage` is for a hit that shows something other than what its `reference` names; when
   * it is given, it alone is judged and `reference` plays no part. Both are written places of the
   * kind that `readPassages` takes, not verse texts.
   */
  isAnsweredBy(hit: { reference: string; passage?: string }): boolean;
}

/**
 * The trim has to come before the split. The table opens with a line break, and without the trim
 * an empty row would take index 0 and push each question to the other half. As it is, "for god so
 * loved the world" has index 0 and "the lord is my shepherd" index 1. A blank line between rows
 * would do the same to the rows below it. The exported array keeps the order of the table, and
 * importers share this one array, so sorting or changing it in place would show everywhere.
 */
export const bibleQuestions: Question[] = QUESTIONS.trim()
  .split('\n')
  .map((row, at) => {
    // The separator is an equals sign with a space on either side. "wages of sin = Romans 6:23"
    // gives the question "wages of sin" and the answer "Romans 6:23". Only the first two pieces
    // are kept, so a question that itself held " = " would lose its real answer. The empty
    // defaults cover a row with no separator: its whole text becomes the question, and the empty
    // answer goes on to `readPassages` like any other place.
    const [asked = '', answer = ''] = row.split(' = ');
    // Places are parted by a semicolon and one space; without the space, two of them would reach
    // `readPassages` as a single string. The row "the fear of the lord is the beginning of" gives
    // three strings: Proverbs 1:7, Proverbs 9:10 and Psalms 111:10. Each may be read as a list of
    // passages, and `flatMap` joins these lists into one flat list for the question. A place that
    // yields no list throws with its own text in the message, which points to the entry to mend.
    // Repeated or overlapping places, as in "Ezek 4:12-15; Ezek 4:9-15", do no harm, because one
    // match is enough.
    const answers = answer.split('; ').flatMap((place) => {
      const passages = readPassages(place);
      if (!passages) throw new Error(`No place: ${place}`);
      return passages;
    });
    // Even indexes, counted from 0, are the rows open to tuning, and odd ones are held back. One
    // row put into the middle flips this for all rows below it, so that questions already tuned to
    // would pass for unseen ones and scores from before and after could not be compared. Adding
    // rows at the end, or in pairs that start at an even index, leaves the others as they were.
    // `answers` is kept by the closure below, so the places of a row are read once and not again
    // for each hit.
    return {
      asked,
      isKnown: at % 2 === 0,
      // The default steps in only when `passage` is undefined; an empty string would be read as it
      // stands. The hit fits as soon as one of its passages meets one of the answers: for "cast
      // your cares on him" a hit on Ps 55:22 is tried against 1 Pet 5:7 first and then against Ps
      // 55:22. A hit that cannot be read counts as a miss and does not throw, unlike an unreadable
      // place in the table, so one odd result does not end a whole scoring run. The final `false`
      // turns the undefined left by the optional call into a proper boolean.
      isAnsweredBy: ({ reference, passage = reference }) =>
        readPassages(passage)?.some((shown) => answers.some((it) => passagesMeet(it, shown))) ??
        false,
    };
  });
