/**
 * Less known words in the same format as `COMMON`. They are accepted as answers, but computer
 * players don't use them.
 */
export const MORE: Record<string, string> = {
  fructe:
    'acai|acerola|afină neagră|aguridă|alună de pădure|alună turcească|amla|anona|' +
    'babaco|banană roșie|baobab|boabă de soc|' +
    'cacao|calamondin|camu camu|cantalup|castană dulce|călină|căpșunică|cherimoya/cirimoya|' +
    'chitră/citron|cireașă amară|cireașă de mai|cloudberry|coacăză albă|cupuacu|' +
    'dudă albă|dudă neagră|' +
    'feijoa|frăguță|fruct de pădure/fructe de pădure|fructul miracolului|fructul pâinii|' +
    'ginkgo|granadilla|graviola|guarana|' +
    'icaco|ilama|' +
    'jaboticaba|jujube/jujuba|' +
    'kiwano|' +
    'lămâiță|limetă|longan|loquat|lucuma|' +
    'mamey|marula|mălin|măr golden|măr ionatan|măr pădureț|măr roșu|măr verde|mură de pădure|' +
    'naranjilla|nashi/pară japoneză/pară asiatică|noni|nucă de cola|nucă verde|nucșoară|' +
    'pară de mălai|parmen auriu|pepenaș|piersică plată|pitanga|plantan|portocală roșie|' +
    'prună uscată|' +
    'răchițea|' +
    'salak|sapota|satsuma|soc|strugure alb|strugure negru|' +
    'tamarillo|tangelo|tangerină|' +
    'ugli|' +
    'vișină turcească|' +
    'yuzu|' +
    'zmeură neagră',
  legume:
    'alfalfa|algă|amarant|anason|ardei copt|ardei dulce|ardei galben|ardei lung|ardei roșu|' +
    'ardei verde|ardeiaș|asmățui/hasmațuchi|' +
    'baby spanac|bob verde|bok choy/pak choi/pak choy|bostan plăcintar|broccolini|' +
    'capere|cardon|cartof alb|cartof nou|cartof roșu|cartofior|cassava/manioc|castravecior|' +
    'castravete amar|castravete cornichon/cornișon/cornichon|ceapă albă|ceapă de apă|' +
    'ceapă galbenă|ceapă roșie|chayote|chili/chilli|cimbrișor|ciuperci de pădure|' +
    'conopidă mov|conopidă verde/romanesco|crăiță|creson/cresson|' +
    'daikon|dovleac alb|dovleac butternut|dovleac plăcintar|dovleac turcesc|' +
    'edamame|' +
    'fasole albă|fasole boabe|fasole galbenă|fasole grasă|fasole mung|fasole neagră|' +
    'fasole roșie|fasole țucără|fasoliță|fetică|frunză de viță/foi de viță|' +
    'germeni de grâu|germeni de soia|gogonea|' +
    'habanero|' +
    'igname|isop|' +
    'jalapeno|' +
    'linte neagră|linte roșie|linte verde|lobodă roșie|lobodă verde|' +
    'mazăre boabe|mazăre dulce|mazăre păstăi|mazăre verde|măcriș roșu|măcrișul calului|' +
    'măslină|mătăciune|melisă|mizuna|morcov alb|morcov galben|morcov mov|morcovior|' +
    'mugur de bambus|muștar|' +
    'năsturel|năut negru|' +
    'păpădie|păstaie de fasole|pătrunjel rădăcină/rădăcină de pătrunjel|' +
    'pepperoncini/pepperoni|portobello|portulacă|porumb dulce|' +
    'quinoa|' +
    'radicchio|rapiță|rădăcinoasă|ridiche albă|ridiche de lună|ridiche neagră|ridichioară|' +
    'roiniță|roșie cherry/cherry|roșie prunișoară|' +
    'salată creață|salată frisee/frisee|salată lollo|salată romană|schinduf|' +
    'scorțoneră/salsify|sfeclă albă|sfeclă de zahăr|sfeclă furajeră|sfeclă galbenă|' +
    'shiitake/shitake|sorg|spanac de Noua Zeelandă|sparanghel alb|sparanghel verde|susai|' +
    'șofran|șofrănel|știr|' +
    'taro/colocasia|tătăneasă|tidvă|tomatillo|trufă albă|trufă neagră|țelină verde|' +
    'untișor|usturoi roșu|' +
    'varză creață/savoy|varză furajeră|varză murată|varză nouă|vânătă albă|' +
    'verdeață/verdețuri|' +
    'wasabi|' +
    'yacon|' +
    'zarzavat|zbârciog/ciuciulete',
  animale:
    'acarian|actinie|acvila țipătoare|acvilă de munte|afalin|afidă|agama|akita|albiliță|' +
    'albină regină|albinuță|alcă|alunar|ambistoma|amfibian|amibă|amonit|amstaff|' +
    'anemonă de mare|anghilă|anghilă electrică|anșoa|ara|arahnidă|argali|argonaut|arhar|' +
    'arici de mare|arici pitic|arlechin|ascaridă|ascaris|asin|aspidă|avat|avdotcă|avosetă|' +
    'aye-aye|' +
    'babiță|babușcă|balenă albastră|bandicut|barracuda/baracudă|barză neagră|basset|bărzăun|' +
    'bâtlan|beagle|becață|becațină|beluga|berbecel|berbecuț|biban soare|bibilică|bichon|' +
    'bivolaș|boarță|boicușă|boiștean|bonobo|botgros|bou moscat|bour|bovideu|bovină|boxer|' +
    'broască bou|broască de copac|broască râioasă|broască țestoasă de apă|broscoi|broscuță|' +
    'brotac|brotăcel|buhai|buhai de baltă|buhă|buldog/bulldog|burete de mare|bursuc american|' +
    'cacadu|caiman|cal sălbatic|calcan|canid|caniș|capibara/capybara|' +
    'capră neagră/capră de munte|capră sălbatică|caprimulg|capucin|carabid|caracal|caracudă|' +
    'caribu/karibu|cazuar|călifar|călugăriță|căluț|căpriță|cățelandru|cățelul pământului|' +
    'câine ciobănesc/ciobănesc german/ciobănesc mioritic/ciobănesc carpatin|câine de mare|' +
    'câine de prerie|câine enot/enot|câine-lup|cârcâiac|cârlan|cârstel/cristel|cefalopod|' +
    'cega|centiped|cerb lopătar|cerboaică|chefal|chihuahua|chișcar|chițcan|chow chow|cicadă|' +
    'cinteză|cintezoi|cioară de semănătură|cioară grivă|ciocănitoare verde|ciocârlan|ciortan|' +
    'ciortănaș|ciovică|ciovlică|ciuf|ciuf de pădure|ciuș|ciută|clean|coati|cobră regală|' +
    'cocker/cocker spaniel|cocoș de munte|cocoșar|cocoșel|codobatură/odobatură|codroș|' +
    'coleopter|colibri/pasăre colibri|colugo|copoi|coregon|cormoran mic|coropișniță|cosac|' +
    'cosaș|cotei|cotoi|crab de cocos|crab pustnic/rac pustnic|crap chinezesc|crap regal|' +
    'croncan|crotal|crustaceu|cufundar|' +
    'dafnie|dalmațian|daman|dihor de casă|dihoriță|dik-dik|diplodoc|doberman|dodo|dog|' +
    'dog german|doradă|dragon de mare|dragon de Komodo|drepnea|drill|dugong|dulău|' +
    'dumbrăveancă|' +
    'echidna|efemeră|eglefin|egretă mică|eider|elefant de mare|elefănțel|epagneul|erete|' +
    'fazaniță|fâsă|felină|fenec/fenek/vulpe deșertului/vulpea deșertului|fitofag|fluturaș|' +
    'fluture de mătase|fluture de noapte|focă monahă|forfecar|forfecuță|fox terrier|' +
    'francolin|fregată|frunzăriță|furnica-leului|furnică roșie|furnicuță|' +
    'gavial|găină de Guineea|găinușă|găinușă de baltă|găinușă de munte|gălbează|' +
    'gărgăun/gărgăune|gândac de bălegar|gândac de bucătărie|gândac de Colorado|gândac negru|' +
    'gândăcel|gârliță|gâscă de vară|gâscă sălbatică|gâsculiță|gâză|gecko|gerbil|ghiborț|' +
    'ghidrin|ghigorț|ghionoaie|godac|golden retriever|gotcă|grangur|greieraș|grifon|grizzly|' +
    'guanaco|guppy|gușă-roșie|gușter|guvid|' +
    'halibut|harpie|hatteria|hering de Dunăre|hidră|himenopter|himeră|hipopotam pitic|' +
    'hoatzin|holoturie|huhurez|husky/siberian husky|' +
    'ibex|icneumon|ieduț|iepure de casă|iepure de câmp|iepure de vizuină|iepuroi|ierunca|' +
    'ihtiozaur|inarița|indri|insectă băț|insectă-frunză|isopod|' +
    'jabiru|jack russell|jaguarundi|jivină|junc|juncan|junincă/juncă|' +
    'kakapo|kea|kinkaju|komodor|kookaburra|krill|kudu|' +
    'labrador|lamantin|langustă|langustină|lăcar|lăcar mare|lăcustă verde|lebădă de iarnă|' +
    'lebădă neagră|leming/lemming|leopard de mare|leopard de zăpadă/irbis|lepidopter|' +
    'leu de mare/leu marin|liger|liliac vampir|limax|limbă de mare|lin|lipan|lișiță|lopătar|' +
    'loris|lostriță|lup de mare|lup roșu|lupul tasmanian|lupușor|' +
    'macac|magot|maidanez|maimuță capucin|maimuță urlătoare|maimuțică|maimuțoi|maine coon|' +
    'malamut|mamba|mamba neagră|mamifer|mandril|mara|marabu|maral|margay|marlin|marmosetă|' +
    'marsuin|marsupial|mascur|mastif|mastodont|măcăleandru|măgăriță|măgăruș|mătăsar|mânză|' +
    'mânzoc|mârțoagă|merlan|merluciu/merluc|mielușea|mielușel|mieluț|mierlă de apă|mierloi|' +
    'mihalț|mioară|mioriță|miriapod|moluscă|mops/pug|mormoloc|morun|mreană|mula|murenă|' +
    'muscar|muscă țețe|musculiță|musculiță de oțet|mustang|mustelidă|mygală/migala|' +
    'nagâț|naja|nandu|nautil|nevertebrată|newfoundland|nilgau|nimfă|noatin/noaten|numbat|' +
    'nyala|' +
    'oaie merinos|obleț|ocheană|ochi-boului/ochiul-boului|ofidian|oița|olingo|omidă păroasă|' +
    'onagru|orătanie|orbete|ortolan|oryx/orix|otarie|ovină|oxiur|' +
    'paing|paltus|panda roșu|pangasius|panteră neagră|papagal amazonian|papagal gri|' +
    'pasărea liră|pasărea paradisului/paradisier|pasăre liră|patruped|păduche de lemn|' +
    'păduche de plante|păianjen cu cruce|pănțăruș|păsărică|păsăruică|păstruga|păunița|pârș|' +
    'pecari|pechinez|pekinez|pescar negru|pescăraș|pescărel|pescăruș albastru|pește auriu|' +
    'pește balon|pește ciocan|pește clovn|pește fierăstrău|pește lună|pește pisică|' +
    'pește sabie|pește spadă|pește undițar|pește zburător|peștișor|petrel|pincher|' +
    'pinguin imperial|piscar|pisică de mare/manta|pisică sălbatică|pisicuță|pitbull|pitulice|' +
    'pițigoi albastru|planarie|plătică|plesiozaur|ploier|pointer|polip|pomeranian|' +
    'porc furnicar|porcușor|porumbiță|potaie|prepelicar|presură|prigorie|primată|prundar|' +
    'prundăraș|pteranodon|pterodactil|pudel|pudu|pufin/puffin|puișor|purcea|purceluș|' +
    'quokka|' +
    'ratel|rață leșească|rață mandarin|rață moțată|rață sălbatică|rădașcă/răgace|răpitoare|' +
    'rățușcă|râmător|râtan|rechin alb|rechin balenă|rechin ciocan|rechin tigru|remoră|' +
    'reptilă|retriever|rezus|rinocer alb|rinocer negru|rizeafcă|rorqual/rorcual|roșioară|' +
    'rotifer|rottweiler|rozătoare/rozător|rumegătoare|' +
    'saiga|saint bernard|samoied|saola|saturnie|sălămâzdră|sălbăticiune|scatiu|schnauzer|' +
    'scoicar|scolopendră|scorpie|scorpion de mare|scroafă de pădure|sepia|serval|seter|' +
    'setter|sfinx|sfrâncioc|sfrâncioc roșiatic|sfredeluș|shar pei|shih tzu|siamang|sifaka|' +
    'silvie|silvie cu cap negru|simian|sitar|sitar de mal|spaniel|sprot|stavrid|stăncuță|' +
    'stârc alb|stârc cenușiu|stegozaur|streche|stridie|sturion|sturz de vâsc|' +
    'șarpe cu clopoței|șarpe de apă|șarpe de casă|șip|șoarece de câmp|șobolan de apă|' +
    'șoim călător|șoim rândunelelor|șoldan|șopârliță|șorecar|șorecar încălțat|șoricar|' +
    'știucuță|suslic|' +
    'tahr|taipan|takin|tardigrad|tarpan|tarsier|tăuraș|târâtoare|teckel|telegar|tenia|' +
    'terier/terrier|tigrișor|tigru bengalez|tigru siberian|tilapia|trântor|triceratops|' +
    'trilobit|triton crestat|tupaia|turturea|turturică|tyrannosaurus/tiranozaur/t-rex|' +
    'țestoasă de mare|țestoasă de uscat|țiclean|țigănuș|' +
    'uliu păsărar|uliu porumbar|ungulată/ungulat|uria|urs brun|urs cu ochelari|urs grizzly|' +
    'urs negru|ursuleț|' +
    'vacă de mare|vampir|văcuță|văduvă neagră|vătui|vătuie|vânturel|vânturel roșu|' +
    'velociraptor|vertebrată|veveriță zburătoare|vicunia/vicuna|vidră de mare|' +
    'vierme de mătase|viermișor|viespar|vinderel/vindereu|viperă cu corn|vițelușa|vițică|' +
    'vrăbioi|vrăbiuță|vulpe argintie|vulpe polară|vulpe zburătoare|vulpiță|vultur hoitar|' +
    'vultur negru|vultur pleșuv|vultur sur|' +
    'wallaby|wapiti|whippet|wombat/vombat|' +
    'yorkshire/york|' +
    'zargan|zăgan|zburătoare|zebu|zglăvoacă|zglăvoc|zibelină|zvârlugă',
  tari: 'sahara occidentală',
  orase:
    'amara|aninoasa|ardud|' +
    'baia de aramă|baia de arieș|băbeni|băile govora/govora|bălan|bălcești|băneasa|bechet|' +
    'berbești|berești|boldești-scăeni/boldești/boldești-scăieni|bolintin-vale/bolintin|' +
    'broșteni|bucecea|budești|bumbești-jiu/bumbești|' +
    'cajvana|cavnic|căzănești|cehu silvaniei/cehu|chișineu-criș/chișineu|ciacova|' +
    'cristuru secuiesc/cristur/cristuru|' +
    'dăbuleni|dolhasca|dragomirești|drăgănești-olt/drăgănești|' +
    'fierbinți-târg/fierbinți|flămânzi|frasin|fundulea|' +
    'gătaia|geoagiu|' +
    'lehliu gară/lehliu|liteni|livada|' +
    'miercurea nirajului|miercurea sibiului|mihăilești|milișăuți|murfatlar/basarabi|murgeni|' +
    'negru vodă|nucet|' +
    'ocnele mari|' +
    'pătârlagele|pâncota|piatra-olt|podu iloaiei/podul iloaiei|pogoanele|potcoava|' +
    'răcari|roznov|' +
    'salcea|săcueni|săliște|săliștea de sus|sărmașu|săveni|sângeorgiu de pădure/sângeorgiu|' +
    'sântana|sebiș|seini|solca|șomcuta mare/șomcuta|ștefănești|ștei|' +
    'tălmaciu|tășnad|tăuții-măgherăuș|târgu bujor/târgul bujor/tg bujor|' +
    'târgu cărbunești/târgul cărbunești/tg cărbunești|tismana|turceni|țicleni|' +
    'ulmeni|ungheni|' +
    'vașcău|vânju mare|vicovu de sus/vicov/vicovu/vicovul de sus|vlăhița',
  nume:
    'abel|abigail|achim|ada|adalbert|adam|adelaida|adele|adelin|adi|adolf|adonis|afrodita|' +
    'agata|aglaia|agnes|aida|aidan|ajla|alan|alba|albert|alberta|albertina|alberto|aldea|' +
    'alec|alecsandra|alecsandru|alecu|aleodor|alesia|alessandra|alessandro|alessia|alessio|' +
    'alex|alexa|alexandrina|alexe|alexei|alexis|alexiu|alfred|alfredo|ali|alicia|alida|aline|' +
    'alinuț|alinuța|aliona|alisa|alisia|alison|alistair|alma|alois|aloma|alvin|alycia|alyssa|' +
    'ama|amada|amadeus|amanda|amelia|amina|amir|amos|amy|anabel|anabela|anaida|anais|anatol|' +
    'anatolia|anatolie|ancuțica|anda|andi|andrada|andrade|andre|andrea|andreas|andreia|' +
    'andreiana|andreica|andreiuța|andrés|andrew|andries|andrina|andruș|andrușa|andruța|andu|' +
    'andy|anelia|anelis|anelise|anemona|aneta|angel|angeles|angelica|angelina|angelo|anghel|' +
    'anghelina|angheluș|ani|anica|anicuța|aniela|anisia|anișoara|anita|anka|ann|anna|' +
    'annamaria|anne|annie|antal|anthony|antoanela|antoaneta|antoine|antonel|antonela|' +
    'antonella|antonie|antonina|antonio|antoniu|anușca|anuța|anya|apolonia|apostol|arabela|' +
    'arabella|aram|areta|argentina|argir|aria|ariadna|arian|ariana|ariane|arianna|ariel|' +
    'ariela|arina|aristide|aristița|aristotel|armand|armando|armin|armina|arnold|aron|arpad|' +
    'arsen|arsenie|artemie|artemis|artemiza|arthur|artiom|artur|arvin|asen|ashley|asia|' +
    'asiana|aspazia|astrid|atanase|atanasia|atanasie|atena|athena|atila|attila|august|' +
    'augusta|augustin|augustina|aura|aurelian|aureliana|aureliu|aurica|aurina|ava|avel|' +
    'avraam|avram|axel|axente|axinia|ayan|ayana|ayla|aylin|azaleea|azalia|azra|' +
    'balaș|balázs|bálint|barbara|barna|barni|bartolomeo|bartolomeu|bartosz|basarab|basil|bea|' +
    'beata|beatrisa|beatrix|beatriz|beca|becky|bela|belinda|bella|ben|bence|benedict|' +
    'benedicta|beni|beniamina|benjamin|benny|benoit|benone|berenice|bernadeta|bernadett|' +
    'bernadette|bernard|bernardo|berta|bertha|beti|betina|bettina|betty|bianka|bibi|bica|' +
    'bill|billy|blaga|blake|blanca|blanche|bob|bobby|bobi|bobiță|bobo|boby|bogdana|bogdănel|' +
    'bogdăniță|boian|bojan|boldur|boni|bonifaciu|boris|botond|brad|bradley|brandon|brăduț|' +
    'brenda|brian|briana|brianna|bridget|brigita|brigitte|britney|bruce|bruna|bruno|bryan|' +
    'bucur|bucura|bujor|bujorel|burebista|' +
    'calina|calipso|calista|calistrat|camil|camila|camilia|camilla|camille|candice|candida|' +
    'carina|carl|carlo|carlos|carlota|carlotta|carmela|carmelia|carmencita|carmina|carmine|' +
    'carol|carola|carolin|carolina|caroline|carolyn|carrie|casandra|casian|casiana|caspar|' +
    'cassandra|castor|catarina|caterina|catherine|catia|catinca|catița|catrin|catrina|' +
    'catrinel|catrinela|călinița|călinuț|cătă|cătălinuța|cecil|cecilia|cela|celeste|celestin|' +
    'celestina|celia|celina|celine|cella|cerasela|cezara|cezarina|chantal|charles|charlie|' +
    'charlotte|chelsea|chiara|chira|chiriac|chirica|chiril|chirilă|chivu|chivuța|chloe|chris|' +
    'christa|christian|christina|christine|christopher|cicerone|cindy|cintia|cipri|cipriana|' +
    'claire|clarisa|clarissa|claudette|claudian|claudina|clement|clementina|cleo|cleopa|' +
    'cleopatra|clive|clotilda|coca|cocuța|codin|codrin|codrina|codruț|codruța|colette|colin|' +
    'coman|conrad|constantina|constanțiu|consuela|cora|corado|coralia|cordelia|corinna|' +
    'corinne|coriolan|cornelică|cornelius|corneluș|corvin|cosette|cosma|cosmi|cosminel|' +
    'cosminuț|costa|costache|costandin|costantin|costea|costela|costeluș|costeluța|costi|' +
    'costică|costina|costinel|costinela|costinița|cozma|cozmin|cozmina|craig|crăciun|crăița|' +
    'crenguța|crin|crina|crinu|crinuța|crisanta|crista|cristache|cristea|cristel|cristela|' +
    'cristi|cristiana|cristiano|cristin|cristinel|cristinela|cristinuța|cristofor|cristu|' +
    'csaba|csilla|culai|culiță|cuța|cuzma|cynthia|cyril|cyrus|' +
    'dacia|dacian|daciana|dafina|dafne|daisy|dalia|dalila|dalin|dalina|dalma|damaris|' +
    'damaschin|damiana|damien|danciu|dani|danica|daniella|danielle|daniil|danila|danina|' +
    'danny|dante|danusia|danuț|daphne|darian|dariana|dariu|darko|darren|darry|dave|davide|' +
    'davina|davis|dănuța|dean|debora|deborah|decebal|deea|deian|dejan|deli|delina|delora|' +
    'demeter|demetra|demetria|demetrius|demi|demian|demostene|denes|denise|denisia|deniz|' +
    'deniza|dennis|denny|derek|desdemona|desislava|despina|deyan|dezideriu|dezső|dian|' +
    'dianora|didi|didina|diego|dieter|dima|dimitar|dimitri|dimitrie|dimitrina|dimitru|dina|' +
    'dinah|dino|dinu|diocletian|dionis|dionisia|dionisie|dita|ditta|dobre|dobrin|dobrina|' +
    'dochia|dochița|doinel|doinița|dolly|dolores|domenica|domenico|dominic|dominica|dominik|' +
    'dominika|dominique|domnica|domnița|don|dona|donald|donatela|donatella|donna|dora|' +
    'doralina|dorela|dorelia|doreluș|doreta|dori|dorian|doriana|dorica|dorinel|dorinela|' +
    'dorinu|doris|dorita|doroftei|dorotea|doroteea|dorothea|dorotheea|dorothy|dosia|dosoftei|' +
    'doug|douglas|draga|dragan|dragana|draghina|dragnea|dragomir|drăgălina|drăghici|drăguș|' +
    'drăguța|drew|duca|duda|dudu|dumitra|dumitrache|dumitrel|dumitrela|dumitrică|dumitrina|' +
    'dumitrița|duncan|dustin|dușan|duță|duțu|dylan|' +
    'eamon|earl|eddie|eddy|eden|edgar|edi|edina|edit|edita|edith|edmond|edmonda|edmund|' +
    'eduarda|eduardo|edvin|edvina|edward|edwin|edwina|edy|efrem|efstratie|eftimia|eftimie|' +
    'eftimița|egon|ela|elaine|eleanor|elefterie|eleftheria|elemer|elen|eleonor|eleonora|eli|' +
    'elia|eliade|elian|eliana|elias|elie|elif|elin|elina|elinel|elinor|elionor|elisa|' +
    'elisabeth|elisaveta|elise|elisei|eliseu|elisia|eliška|elizabeth|elizaveta|elizeu|ella|' +
    'elle|ellen|ellie|elly|elma|elmer|elmira|elodia|elodie|eloise|elon|elsa|elton|elvin|' +
    'elvira|elvis|elza|emanoel|emanoela|emanoil|emeric|emerik|emese|emi|emilian|emiliana|' +
    'emilie|emilio|emiliu|emily|emin|emina|emir|emira|emmanuel|emöke|enache|endre|enea|enia|' +
    'enid|enikő|enrico|enrique|enya|enzo|epaminonda|eremia|erica|erich|erick|erik|erika|erin|' +
    'erina|ermina|erna|ernest|ernestina|ernesto|ernő|eros|ersilia|ervin|ervina|erzsebet|' +
    'esmeralda|esra|estefania|estela|estella|ester|estera|esther|etelka|ethan|eti|etienne|' +
    'eufemia|eufrosina|eugene|eugenie|eugeniu|eulalia|eunice|eusebia|eusebiu|eustatie|' +
    'eustațiu|evan|evana|evangelia|evanghelia|evanghelina|evdochia|evdokia|eve|evelin|' +
    'evelina|eveline|evelyn|eveta|evghenia|evghenie|evita|ewa|ezechiel|ezra|' +
    'fabia|fabiana|fabio|fabrice|fabrizio|faina|fana|fane|fani|fanny|farah|farcaș|fatima|' +
    'fatma|faust|fausta|faustin|fay|fănica|fănița|fănuș|fănuța|federica|federico|fedor|' +
    'fedora|felician|feliciana|felicity|felipe|ferdinand|ferenc|feri|fernand|fernanda|' +
    'fernando|fiammetta|fidel|fidelia|fifi|filaret|filat|filimon|filipa|filippo|filofteia|' +
    'filomela|filomena|filotei|filuța|fiodor|fiona|fira|firmin|firuța|fița|flaminia|flavian|' +
    'flaviana|flaviu|fleur|flora|florea|florean|florel|florela|florence|florens|florentin|' +
    'florența|flori|florian|floriana|floricel|florichi|floricica|florie|florinel|florinela|' +
    'florinu|floris|florita|foti|fotinia|francesc|francesca|francesco|francine|francis|' +
    'francisc|francisca|francisco|franco|francois|frank|franklin|franz|fred|freddie|freddy|' +
    'frederic|frederica|frederick|frederik|frida|frieda|friedrich|frosa|froso|frusina|' +
    'fruzsina|fulga|fulger|fulvia|fulviu|' +
    'gabi|gabița|gabor|gabriele|gabriella|gabrielle|gaby|gaetano|gaia|gail|galia|galin|' +
    'galina|gary|gaspar|gaston|gavriil|gavril|gavrila|gean|geana|geani|geanin|gelica|geluș|' +
    'geluța|gema|gemma|gena|geo|geordie|georg|georgeana|georges|georgi|georgia|georgian|' +
    'georgică|georgina|georgița|georgius|gerald|geraldina|geraldine|gerard|gerhard|geri|' +
    'germain|germaine|german|gertrud|gertruda|geta|getta|getuța|geza|ghena|ghenadi|ghenadie|' +
    'gheo|gheorghi|gheorghina|gheorghița|gherasim|gherghina|ghervasie|ghiță|ghizela|gia|' +
    'giacomo|gian|giana|giani|gianina|gianluca|gianna|gianni|gică|gicu|gicuța|gigel|gigela|' +
    'gigi|gil|gilbert|gilberto|gilda|ginel|ginela|ginevra|ginger|gino|ginuța|gioni|giorgi|' +
    'giorgiana|giorgio|giovana|giovanna|giovanni|gisela|giselle|giulia|giulian|giuliana|' +
    'giuliano|giulio|giuseppe|glad|gladis|gladys|glenn|gloria|gogu|golda|goran|gordon|grace|' +
    'graham|grant|grația|grațian|grațiana|grațiela|graziela|graziella|greg|gregor|gregory|' +
    'greta|gretchen|grig|grigoraș|grigorie|grigoriță|grigoruța|grisha|grizelda|grozav|' +
    'grozava|guido|guilherme|guillaume|gunnar|gunter|günther|gust|gustav|gustavo|gusti|guță|' +
    'guy|gyöngyi|gyorgy|gyula|' +
    'habib|hailey|hajnal|hakim|hamid|hana|hanelore|hania|hanibal|hanna|hannah|hannelore|hans|' +
    'haralamb|haralambia|haralambie|haralampie|harald|hareta|hari|hariclea|harieta|haritina|' +
    'hariton|harold|harriet|harrison|harry|harun|hasan|hassan|hazel|heather|hector|hedi|' +
    'hedviga|hedwig|heidi|helen|helena|helene|helga|helmut|heloise|henri|henric|henrieta|' +
    'henrietta|henriette|henrik|henrique|henry|heraclit|herbert|hercule|herman|hermann|' +
    'hermes|hermina|hermine|hermiona|herta|hilary|hilda|hilde|hildegard|holly|homer|horace|' +
    'horațiana|horațio|horațiu|horea|horiana|horica|horst|hortansa|hortensia|howard|' +
    'hristache|hristea|hristina|hristofor|hristu|huanita|hubert|hugh|hugo|humberto|hunor|' +
    'hussein|' +
    'iacob|iacobina|iacov|iana|iancu|iancuța|ianis|ianka|ianna|ianoș|iaroslav|iasmin|iasmina|' +
    'ibolya|ibrahim|ica|ida|idris|ieremia|ieronim|ifigenia|ignat|ignatie|ignațiu|igor|ilaria|' +
    'ilariana|ilarie|ilarion|ildiko|ilen|ilenka|ilenuța|ilian|iliana|ilias|ilija|ilina|' +
    'ilinka|iliuță|iliya|ilka|ilona|ilonka|ilse|ilya|iman|imelda|immanuel|imola|imre|ina|' +
    'inda|indira|ines|inga|inge|ingeborg|ingrid|inocențiu|ioachim|ioanel|ioanichie|ioanid|' +
    'ioanina|ioanis|ioaniță|ioanna|iolanda|ionatan|ionathan|ionelia|ionelica|ioneluș|ionică|' +
    'ionita|ionuța|ionuțel|iordache|iordan|iordana|iordanka|iorga|iorgu|iosef|iosefina|' +
    'iosifina|iovan|iovana|iovu|ipolit|ira|irena|irene|ireneu|irimia|irimie|irinel|irinela|' +
    'iris|irma|irvin|irving|isa|isaac|isabel|isabella|isabelle|isac|isaia|isaura|isidor|' +
    'isidora|isis|iskender|islam|ismael|ismaela|ismail|ismena|isolda|israel|istrate|istvan|' +
    'ița|iuga|iulic|iulică|iulie|iulieta|iulika|iulisca|iulița|iuliu|iulius|iuliuța|iunia|' +
    'iura|iuri|iustina|iustinian|iustiniana|iusuf|ivan|ivana|ivanca|ivanka|ivașcu|ivet|iveta|' +
    'ivo|ivona|ivone|ivonne|ivor|ivy|iza|izabel|izabella|izabelle|izaia|izaura|izidor|' +
    'izidora|izolda|' +
    'jack|jackie|jaclyn|jacob|jacqueline|jacques|jade|jaden|jaime|jake|jakob|jamal|james|' +
    'jamie|jan|jana|jane|janet|janeta|jani|janina|janna|janos|jared|jasmin|jasmina|jasmine|' +
    'jason|javier|jay|jayden|jean|jeana|jeanette|jeanina|jeanne|jeff|jefferson|jeffrey|jeni|' +
    'jenica|jenifer|jennifer|jenny|jeremy|jerome|jerry|jesica|jesse|jessica|jessie|jesus|' +
    'jill|jim|jimmy|joachim|joan|joana|joanna|joao|joe|joey|johan|johana|johann|johanna|john|' +
    'johnny|jolie|jon|jonas|jonathan|jordan|jordana|jorge|jose|josef|josefina|joseph|' +
    'josephine|josh|joshua|josie|joy|joyce|jozsef|juan|juana|juanita|jude|judit|judita|' +
    'judith|judy|julia|julian|juliana|julie|julien|juliet|julieta|juliette|julio|julius|june|' +
    'jurgen|justin|justina|justine|' +
    'kaia|kaleb|kamelia|kamil|kamila|kara|karan|karel|karen|karim|karin|karina|karine|karl|' +
    'karla|karol|karolina|karoly|kasia|kassandra|kata|katalin|katarina|kate|katerina|' +
    'katharina|katherine|kathleen|kathy|kati|katia|katie|katinka|katy|katya|kay|kayla|keanu|' +
    'keira|keith|keli|kelly|kelvin|ken|kendall|kendra|kenneth|kerem|kerim|kevin|khaled|kiara|' +
    'kim|kimberly|kira|kiril|kirk|kitty|klara|klaudia|klaus|klement|kornelia|kostas|kris|' +
    'krista|kristian|kristin|kristina|kristine|kristof|krisztian|krisztina|kurt|kyle|kylie|' +
    'kyra|' +
    'lacramioara|lacrima|laila|lajos|lala|lambert|lana|lando|lara|larion|larissa|larry|lars|' +
    'laslo|laszlo|laur|lauren|laurence|laurent|laurenția|laurian|lauriana|lavina|laviniu|' +
    'lavinius|lawrence|layla|lazar|lăcrimioara|lea|leah|leana|leander|leandra|leandru|leanța|' +
    'leia|leila|lelia|lena|leni|lenke|lențica|lenuș|leo|leon|leona|leonardo|leonid|leonida|' +
    'leonidas|leonie|leonor|leonora|leonte|leontin|leontina|leopold|leopoldina|lera|leroy|' +
    'leslie|leta|letiția|lev|levana|levente|levi|lewis|lexi|leya|liam|lian|liane|lica|' +
    'lidiana|liduța|ligiana|lila|lili|lilia|lilian|liliane|lilica|lilith|lilla|lilly|lily|' +
    'limor|lina|linca|linda|lindsay|linka|lionel|lior|lisa|lisandra|lisandru|lisbeth|lisette|' +
    'liuba|liubomir|liubov|liudmila|livian|liviana|livius|liviuța|liza|lizaveta|lizeta|lizi|' +
    'lizica|lizuca|lloyd|logan|loghin|lois|lola|lolita|lora|lorand|lore|loreana|lorelai|' +
    'lorelei|loreley|loren|lorenz|lorenza|lorenzo|loreta|loretta|lori|loriana|lorin|lorina|' +
    'lorincz|lorinț|lotar|lothar|louis|louise|luana|luc|lucas|luce|lucențiu|lucette|luchi|' +
    'luchian|luci|lucica|lucien|lucila|lucilia|lucille|lucinda|lucinel|lucio|lucius|lucky|' +
    'lucreția|lucrețiu|lucsița|lucu|lucy|ludmila|ludmilla|ludovic|ludovica|ludwig|luigi|luis|' +
    'luisa|luise|luiza|luka|lukas|luke|lulu|lumi|luna|lupu|lușa|luța|lydia|lyla|lyn|lynn|' +
    'lyubov|' +
    'mabel|mada|madelaine|madeleine|madelin|madison|madona|madonna|magda|magdolna|maggie|' +
    'magnolia|magnus|mahmud|majda|malcolm|malena|malina|manda|mandache|mandica|mandița|mandy|' +
    'manea|manel|manfred|manolache|manole|manolis|manon|manu|manuel|manuella|marat|marc|' +
    'marcelin|marcelina|marcelino|marcella|marcello|marcelo|marcia|marcian|marciana|marco|' +
    'marcos|marcu|marcus|mardare|marek|maren|mareta|margaret|margarit|margherita|marghioala|' +
    'marghiolița|marghita|margit|margo|margot|marguerite|mari|mariam|mariane|marianela|' +
    'marianna|marianne|marica|maricara|maricel|maricela|maricica|maricuța|marie|mariela|' +
    'mariella|marieta|marietta|marija|marika|marilenuța|marilin|marilina|marilou|marilu|' +
    'marilyn|marinache|marine|marinică|marino|marinu|marinuța|mario|marioara|marion|maris|' +
    'marisa|marissa|marișca|marit|marița|marițica|mariuca|mariuța|marjorie|mark|marko|markus|' +
    'marlena|marlene|marlon|martha|martin|martina|martine|martinel|martinian|marțial|marțian|' +
    'marusea|marusia|marușca|marvin|mary|maryam|masha|masia|mașa|mateea|mateia|mateo|matheo|' +
    'mathew|mathias|mathieu|mathilda|matias|matilda|matteo|matthew|matti|matyas|maura|' +
    'maurice|mauricio|mauriciu|maurizio|mauro|max|maxence|maxim|maxima|maxime|maximilian|' +
    'maximiliana|maximus|maya|mălin|mălinel|mărgărita|mândra|mândrița|meda|medana|medeea|' +
    'medeia|medi|megan|mehmed|mehmet|meike|mel|melania|melanie|melentina|meletie|melinda|' +
    'melisa|melissa|melita|melody|mendel|mercedes|meredith|meri|merima|merry|meryl|mica|' +
    'micaela|michael|michaela|michel|michela|michele|michelle|miguel|miha|mihailo|mihaiță|' +
    'mihalache|mihály|mihăilă|mihu|mihuț|mike|mikhail|miki|miklós|mila|milan|milana|milca|' +
    'milena|milenko|milentina|miley|milica|milița|millie|milo|milorad|miloș|milton|milu|' +
    'miluță|mimi|mina|mincu|minel|minerva|miney|minodora|minola|minu|mioara|miodrag|mira|' +
    'mirabela|mirabella|mirabelle|mircel|mirceluș|mireille|mirel|mirella|mireluș|miriam|' +
    'miron|mirona|miroslav|miroslava|mirta|mirunica|miruța|misi|mișa|mișu|mitel|miti|mitică|' +
    'mitrea|mitrofan|mitru|mitruț|mituș|mitzi|mița|mohamed|mohammed|moisă|moise|mona|' +
    'monalisa|monaliza|moni|monika|monique|montgomery|morgan|morgana|moritz|morris|moses|' +
    'mugur|muguraș|mugurel|mugurița|muhamed|muhammad|muhammed|murad|murat|muriel|murray|' +
    'mustafa|mya|myriam|myron|myrtle|' +
    'nada|nadejda|nadin|nadina|nadine|nadir|nadira|nae|naela|nahum|naima|nana|nancy|nanda|' +
    'nandor|naomi|napoleon|narcis|narciza|nasta|nastasia|natalie|natalița|natan|natanael|' +
    'nataniel|natasha|natașa|nate|nathalia|nathalie|nathan|nathaniel|nati|navid|năstase|' +
    'năstăsica|neacșu|neaga|neagoe|neagu|nectarie|neculae|neculai|neculaie|neculina|neda|' +
    'nedelcu|nedelea|nela|neli|nelia|nelica|nelly|nelson|neluș|neluța|nena|nenad|neonila|' +
    'neriman|nerissa|nessa|nestor|neta|netty|netuța|neva|nevena|neville|niall|nica|nicandru|' +
    'nicanor|nichi|nichifor|nichita|nick|nicki|nico|nicoară|nicodim|nicola|nicolai|nicolaie|' +
    'nicolas|nicole|nicoletta|nicolette|nicolina|nicolița|nicoll|nicolò|nicula|niculae|' +
    'niculai|niculaie|niculița|nicușora|nicuța|niels|nigel|nik|nike|nikita|nikola|nikolai|' +
    'nikolas|nikolaus|nikolett|nikos|nilda|nils|ninel|ninela|nineta|ninetta|ninița|nino|' +
    'ninon|ninuța|niță|nițica|nițu|noa|noah|noel|noela|noelia|noelle|noemi|noemie|nona|nonna|' +
    'nora|norah|norbert|norberta|norel|noriana|norica|noris|norma|norman|norocel|norocica|' +
    'nour|nunzia|nuța|nuți|nuțu|' +
    'oanca|ochian|octav|octava|octavia|octavio|octavius|odeta|odette|odilia|odilon|odin|' +
    'odisei|odon|ofelia|ohanna|oktavia|olaf|olana|oleg|olesea|olesia|olgica|olguța|oli|olimp|' +
    'olimpia|olimpiada|olimpian|olimpiana|olimpiu|olivera|olivian|oliviana|olivier|oliviu|' +
    'oltea|oltin|oltina|oltița|olya|olympia|omar|omer|ondina|onisie|onisifor|onisim|onița|' +
    'onofrei|onofreiu|onorel|onorica|onu|onuț|onuța|opra|oprea|oprina|opriș|oprișor|orban|' +
    'orchideea|orest|oreste|orfeu|oriana|orin|orlando|orsi|orsolya|ortansa|ortansia|ortenzia|' +
    'osana|oscar|oskar|osman|ossian|ostin|oti|otilian|otis|otniel|ottilia|otto|ovanes|ovid|' +
    'ovidia|ovidiana|ovidius|owen|ozana|ozzy|' +
    'pablo|paco|pafnutie|pahomie|paisie|pal|palade|paloma|pamela|pamfil|pamfilia|panagiota|' +
    'panait|pandele|pandelica|pandora|panteleimon|pantelimon|pantelina|paola|paolo|' +
    'parascheva|paraschiv|paraschiva|paris|pascal|pascale|pascalina|pascu|paskal|pasquale|' +
    'pat|patrașcu|patric|patrice|patricio|patriciu|patrick|patrik|patrizia|patrocle|patsy|' +
    'patty|paulian|pauliana|paulica|paulin|paulina|pauline|paulo|paulus|pavala|pavelina|' +
    'pavlina|pavlo|paxton|payton|pătru|păun|păuna|păunica|păunița|pârvu|pedro|peggy|pelaghia|' +
    'penelopa|penelope|penny|pepe|pepi|perica|pericle|perla|pernilla|perpetua|persefona|' +
    'persida|petar|petcu|pete|peter|petra|petrache|petrea|petria|petriana|petricia|petrina|' +
    'petrișor|petriţa|petronel|petronia|petronica|petronius|petruca|petruș|petruț|petruța|' +
    'petula|petunia|petya|phil|philip|philipp|philippe|phoebe|pia|pier|pierina|piero|pierre|' +
    'pietro|pilar|pimen|pindar|pintea|piotr|pippa|piroska|pitagora|placid|placida|platon|' +
    'poldi|poliana|policarp|polina|polixeni|polixenia|polly|poly|pompei|pompeia|pompilia|' +
    'pompilian|pompiliu|porfir|porfira|porfirie|preda|predrag|prescott|preston|pricop|' +
    'pricopie|primavera|priscila|priscilla|procopie|profira|prohor|prosper|prudence|' +
    'prudencia|puia|puica|puișor|puiu|' +
    'quentin|quinn|' +
    'rachel|rachela|rada|radița|radomir|radoslav|radovan|rafaela|rafaella|rafail|rafaila|' +
    'raffaele|rafila|rahela|raimond|raina|rainer|raisa|ralf|ralph|ralu|ramazan|ramiro|ramon|' +
    'ramses|randy|rania|raoul|rareșel|rashid|rașela|rașid|ravi|ray|rayan|raymond|răduca|' +
    'răducan|răducanu|răducu|răduța|răzvana|răzvăniță|rebecca|rebeka|reghina|regina|reli|' +
    'relia|relița|relu|reluș|remi|rémy|ren|rena|renan|renata|renate|renato|renatus|rené|' +
    'renée|reta|reuben|reveca|reveica|rex|reza|rhea|rhona|ria|riana|rianna|ricarda|ricardo|' +
    'riccardo|richard|richi|rick|ricky|rico|rigoberto|rihanna|riley|rina|ringo|rita|ritta|' +
    'rivka|roald|rob|robby|robertina|robertino|roberto|robi|robin|rocco|rochel|rocky|rocsana|' +
    'rod|roderich|roderick|rodicuța|rodin|rodion|rodolfo|rodrigo|roger|rohan|roland|rolanda|' +
    'rolando|rolf|romain|roman|romana|romanița|romario|romel|romela|romelia|romeliu|romelus|' +
    'romi|romica|romina|romiță|romuald|romul|romula|romulus|romy|ron|rona|ronald|ronaldo|' +
    'ronan|roni|ronin|ronnie|ronny|rony|rory|rosa|rosalia|rosalina|rosalind|rosana|rosanda|' +
    'rosanna|rosario|rose|rosemarie|rosemary|rosi|rosie|rosina|rosița|ross|roua|rovana|' +
    'rovena|rowan|rowena|roxanda|roxanne|roxi|roxolana|roy|roza|rozalba|rozalia|rozalina|' +
    'rozalinda|rozana|rozanda|rozemarie|rozeta|rozi|rozica|rozina|ruben|rubina|ruby|' +
    'rucsandra|rudi|rudolf|rudolph|rudy|rufus|ruja|rujița|rupert|rusalin|rusalina|rusanda|' +
    'ruslan|ruslana|russell|rut|ruth|ruxanda|ruxi|ryan|' +
    'saba|saban|sabin|sabine|sabri|sabrina|sadie|safira|safta|saftica|said|salah|salim|salma|' +
    'salomea|salomeea|salomeia|salomia|salomon|salvador|salvator|salvatore|sam|samanta|' +
    'samantha|samara|sami|samia|samir|samira|sammy|samoil|samoilă|samson|samuela|samuil|' +
    'samuila|samy|sandel|sandi|sandica|sandina|sandor|sandra|sandrina|sandrino|sandro|sandu|' +
    'sandy|sanela|santiago|santino|saphira|sarah|sarmiza|sarra|sasa|sasha|saskia|saul|sava|' +
    'savastița|saveria|saveta|savi|savin|savina|savu|savva|săndița|sânziana|scarlat|scarlet|' +
    'scarlett|scott|seamus|sean|seba|sebastiana|sebastiano|sebastien|sebi|sefora|selena|' +
    'selene|selim|selin|selina|selma|semproniu|septimia|septimiu|septimius|serafim|serafima|' +
    'serafin|serafina|serena|serge|sergei|sergej|serghei|sergiana|sergio|sergius|seth|' +
    'sevasta|sevastian|sevastița|sevda|sever|severa|severian|severin|severina|severus|sevil|' +
    'shakira|shane|shannon|sharon|shawn|sheila|shelby|sheldon|shelly|sherry|shirley|sibel|' +
    'sibila|sid|sidney|sidonia|sidonie|siegfried|sienna|sierra|sigismund|sigmund|sigrid|' +
    'silas|silvan|silvana|silvano|silvester|silvestra|silvestru|silvian|silviana|silvică|' +
    'silvina|silvino|silviuța|silvuța|sima|simina|simon|simone|simoneta|simonetta|simonica|' +
    'simonida|simu|sinan|sinica|sinziana|sisi|sissi|sita|sixt|skye|slava|slavi|slavic|slavka|' +
    'slavomir|slobodan|smărandița|smărăndica|sneja|snejana|snežana|socrate|sofian|sofiana|' +
    'sofica|sofie|sofron|sofronia|sofronie|soledad|solomia|solomon|sonja|sonya|sophia|sophie|' +
    'sorana|soranica|soraya|sorel|sorela|sorica|sorinel|sorinela|sorinuța|sotir|sotiria|' +
    'spencer|spirache|spiridon|spiru|stacy|stan|stana|stanca|stanciu|stancu|stanislas|' +
    'stanislav|stanislava|stanley|stănel|stănica|stănuța|stefa|stefani|stefanie|stefano|' +
    'stefanos|stefany|steffi|steliana|stelică|stelina|steliuța|stella|stelu|steluț|steluța|' +
    'stephan|stephanie|stephen|stere|sterian|steriana|steve|steven|stina|stoian|stoica|' +
    'stratan|stratulat|stroe|stuart|suleiman|sultana|sultănica|suri|susan|susana|susanna|' +
    'susanne|suzan|suzana|suzanna|suzanne|suzeta|suzette|suzi|sven|svetlana|svetoslav|sydney|' +
    'sylvester|sylvia|sylvie|szabolcs|szidonia|szilard|szilvia|șandru|șarlota|șerbana|' +
    'șerbănel|șerbănica|șerbu|ștefana|ștefănel|ștefănela|ștefănica|ștefănița|ștefănuț|' +
    'ștefănuța|ștefi|ștefica|ștefuța|' +
    'tabita|tabitha|taisia|talia|talida|tamar|tamás|tamina|tammy|tana|tanase|tancred|taniușa|' +
    'tanța|tanya|tara|taras|tarcisiu|tarik|tarița|tarsița|tasia|tasica|tavi|taylor|tănăsica|' +
    'tănțica|ted|teddy|tedi|tegan|telemac|temistocle|teo|teoclit|teoctist|teoctista|teodoric|' +
    'teodorina|teodosia|teodosie|teodosiu|teofan|teofana|teofania|teofil|teofila|teohar|' +
    'teohari|teoman|teona|terence|terente|terentie|teresa|tereza|terezia|terezica|terri|' +
    'terry|tess|tessa|thalia|thea|thelma|theo|theodora|theodosia|theona|theresa|therese|' +
    'thiago|thibault|thierry|thomas|tiberia|tiberius|tibi|tibor|tica|ticu|ticuța|tiffany|' +
    'tigran|tilda|tilde|tilică|tim|timea|timeea|timofei|timofte|timotea|timotei|timothy|' +
    'timur|tina|tinca|tincuța|tinel|tinela|tinu|tinuța|tita|titi|titian|titiana|titica|' +
    'titina|titirica|tito|titu|tivadar|tobi|tobias|toby|todd|todea|toder|toderica|toderiță|' +
    'todica|todor|todora|todoran|todorica|todoruț|tofan|tolea|tom|tomas|tomasz|tomi|tomiță|' +
    'tommy|tonela|toni|tonia|tonica|tonino|toniță|tony|torsten|traiana|trandafir|trandafira|' +
    'trandafirica|tricia|trifan|trifon|trinity|trisha|tristan|tristana|tudora|tudorache|' +
    'tudoran|tudorel|tudorela|tudorica|tudorina|tudorița|tudoruț|tudose|tudosie|tulia|tulius|' +
    'tunde|tuța|tyler|tyrone|tyson|țuca|' +
    'udrea|ulise|ulla|ulpian|ulric|ulrica|ulrich|ulrike|ulysses|uma|umar|umberto|una|uri|' +
    'uriel|uriela|ursa|ursu|ursula|urszula|uta|ute|uwe|' +
    'vadim|valdemar|valdis|valentinian|valentino|valeri|valerian|valeriana|valerică|valerie|' +
    'valerii|valerio|valerița|valerius|valero|vali|valică|valter|vanda|vanesa|vanessa|' +
    'vangelia|vanghele|vanghelia|vanghelița|vangheluța|vania|vanina|vaniușa|vardan|varlaam|' +
    'vartan|varvara|vasea|vasia|vasil|vasilache|vasilca|vasilena|vasilian|vasilic|vasilie|' +
    'vasilii|vasilina|vasilis|vasilisa|vasiliță|vasiluță|vaslav|vavila|velicu|velimir|velina|' +
    'velislav|velizar|venera|veneția|veniamin|vergil|vergilia|vergiliu|vergina|verginel|' +
    'verginela|verginia|veridiana|verona|veronel|veronela|veronika|veronique|verușca|veruța|' +
    'vesna|vespasian|vesta|veta|vetuța|vica|vicenția|vicențiu|vichi|vicki|vicky|victoraș|' +
    'victorian|victoriana|victorica|victorina|victorine|victorița|victoriu|vicu|vicuța|vida|' +
    'vidu|viena|vienna|vikram|viktor|viktoria|vilhelm|vilhelmina|vili|vilma|vilmoș|vincent|' +
    'vincențiu|vincenzo|vintilă|viola|violet|violetta|violette|violina|viorela|viorelia|' +
    'vioreluș|viorin|viorina|virgilia|virgilica|virgiliu|virginel|virginica|virginie|' +
    'viridiana|vișan|vita|vitali|vitalia|vitalian|vitaliana|vitalie|vitalii|vitaly|vito|' +
    'vitold|vitomir|vitor|vitorel|vitus|vivi|vivian|viviana|viviane|vivien|vivienne|vladen|' +
    'vladi|vladiana|vladilena|vladimira|vladislav|vladislava|vladu|vlaicu|vlase|vlasia|' +
    'vlasie|vlădica|vlădicuța|vlădina|vlăducu|vlăduț|vlăduța|voica|voichița|voicu|voinea|' +
    'voloda|volodea|volodia|volodimir|vuk|' +
    'wade|wally|walter|wanda|wanessa|warren|wayne|wendy|werner|wesley|whitney|wilbur|wilhelm|' +
    'wilhelmina|will|willem|william|willy|wilma|wilson|winona|winston|wladimir|wolf|wolfgang|' +
    'woody|' +
    'xander|xavier|xenia|xenofon|' +
    'yael|yahya|yanis|yannick|yannis|yara|yasin|yasmin|yasmina|yasmine|yolanda|yulia|yuri|' +
    'yusuf|yves|yvette|yvonne|' +
    'zac|zachary|zack|zaharia|zaharie|zahra|zainab|zaira|zamfir|zamfira|zamfirița|zane|zara|' +
    'zeina|zelda|zena|zenaida|zenia|zeno|zenobia|zenobie|zenovia|zenovie|zia|zina|zinaida|' +
    'zinica|zinovia|zinuța|zița|zoey|zoia|zoica|zoița|zola|zoltan|zoran|zorana|zorela|' +
    'zoriana|zorica|zorilă|zorin|zorina|zorița|zsigmond|zsofia|zsolt|zsombor|zsuzsa|' +
    'zsuzsanna|zubeida|zuleika|zuza|zuzana',
  meserii:
    'acordor|acrobat|actuar|acvacultor|administratoare|administrator de bloc|' +
    'administrator de rețea|aerodinamician|agent de asigurări|agent de călătorii|' +
    'agent de circulație|agent de pază|agent de poliție|agent de turism|agent de vânzări|' +
    'agent imobiliar|agent secret|ajustor|alergolog|alpinist utilitar|ambalator|ambasadoare|' +
    'ambasador|ambulanțier|amiral|analist|analist programator|anatomist|anchetator|' +
    'anestezist|animatoare|animator|anticar|antreprenoare|antreprenor|antropolog|apărător|' +
    'apicultor/crescător de albine|aprod|arendaș|argintar|arhivar|armator|armurier|' +
    'artificier|artist plastic|artizan|ascuțitor|asfaltator|asigurator|asistent de zbor|' +
    'asistent farmacist|asistent manager|asistent maternal|asistent medical|' +
    'asistent personal|asistent social|asistent universitar|asistentă socială|astrofizician|' +
    'astrolog|astronom|atlet|audiolog|auditoare|auditor|autoare|autor|aviatoare|' +
    'baci|bacteriolog|bancher|barcagiu|barist|barmaniță|baschetbalist|băcan|băiat de mingi|' +
    'băiat de prăvălie|băieș|bărbier|berar|betonist|biochimist|biofizician|birjar|birocrat|' +
    'blănar|blogger|bobinator|bodegar|boiangiu|botanist|boxer/pugilist|brancardier|brigadier|' +
    'brodeuză|brodeză|broker|brutăreasă|bucătar șef|bufetier|buldozerist|buticar|' +
    'cabanier|cadru didactic|cadru medical|cadru militar|caligraf|cameraman|camerier|' +
    'cameristă|camionagiu/camionist|canotor|cantautor|cantonier|capelmaistru|caporal|' +
    'cardiolog|caricaturist|carosier|cartograf|casap|cascadoare|cascador/stuntman|casier-șef|' +
    'casnică|catihet|cavalerist|cazangiu|călăreață|călăreț|călău|călcătoreasă|călugăr|' +
    'călugăriță/măicuță|căpitan|căpitan de vas|cărămidar|cărăuș|cărbunar|cărturar|' +
    'cântăreț de operă|cârciumar|cârciumăreasă|ceaprazar|ceramist|cercetaș|cercetătoare|' +
    'cercetător științific|chestor|chiropractician|chitarist|ciclist|cineast|ciobăniță|' +
    'cioclu|ciocolatier|cioplitor|cititor de contoare|ciubotar|ciurar|cizelator|cizmăreasă|' +
    'clarinetist|clovn|coach|cobzar|cofetăreasă|cofrar|colector|colector de deșeuri|colonel|' +
    'colportor|comandant|comediant|comentatoare|comentator|comentator sportiv|' +
    'comis-voiajor/voiajor comercial|comisar|comisionar|compozitoare|conducător auto|' +
    'conducător de tren|conductoare|conductor|confecționer|conferențiar|conservator|' +
    'consilier juridic|consilier local|consilier școlar|consilier vamal|constructor de nave|' +
    'consul|consultant|contabil-șef|contraamiral|contrabasist|controloare|controlor|' +
    'controlor de bilete|controlor de trafic|controlor financiar|copilot|copist|copywriter|' +
    'corectoare|corector|coregraf|corespondent|corist|cosmonaut|costumier|coșar/coșier|' +
    'covrigar|covrigăreasă|creator de conținut|creator de modă|crescător de animale|' +
    'criminalist|criminolog|critic|critic de artă|critic de film|critic literar|' +
    'crupier/croupier|crupieră|culegător|cultivator|curatoare|curator|curățătoare|curățător|' +
    'curelar|cusătoreasă|cuțitar|' +
    'dactilograf|dactilografă|dansatoare|dansator profesionist|dascăl|decan|decoratoare|' +
    'decorator|degustător|delegat|demograf|demolator|dermatolog|desenatoare|desenator|' +
    'desenator tehnic|designer de interior|designer grafic|designer vestimentar|designer web|' +
    'detectiv particular|detectiv privat|developer|dezinsector|diacon|dialectolog|' +
    'dietetician|diplomat|directoare|director de școală|director economic|director general|' +
    'dirigintă|diriginte|diriginte de șantier|dispecer|distilator|dizeuză|dj/disc jockey|' +
    'docent|docher|doctor veterinar|dogar|doică|dramaturg|dresoare|dresor|dresor de câini|' +
    'dresor de lei|drujbist|drumar|dublor|' +
    'ebenist|ecarisor|ecolog|econom|editoare|editor|editor de imagine|educator puericultor|' +
    'electrician auto|electromecanic|electronist|electrotehnician|endocrinolog|' +
    'enolog/oenolog|entomolog|epidemiolog|eseist|estetician|etnograf|etnolog|evaluatoare|' +
    'evaluator|excavatorist|executor|executor judecătoresc|expeditor|expert|expert contabil|' +
    'expert judiciar|explorator|exportator|' +
    'fabricant|facturist|fanfarist|fasonator|faur|făurar|fântânar|' +
    'femeie de serviciu/femeie de servici/femeie de menaj|fierar betonist|filolog|' +
    'filozof/filosof|finanțist|finisor|fizician nuclear|fiziolog|fizioterapeut|flașnetar|' +
    'flautist|florist|fochist|fotograf de nuntă|fotomodel|fotoreporter|franzelar|frânar|' +
    'frezor|frigorist|frigotehnist|frizeriță|fumist|funcționar public|furnalist|furnizor|' +
    'galerist|galvanizator|game designer|garderobier|garderobieră|gardian|gardian public|' +
    'gastroenterolog|gaterist|gazetar|geambaș|geamgiu|general|genetician|geodez|geograf|' +
    'geolog|geometru|geriatru|gestionar|gheișă|ghicitoare|ghid turistic|gimnast|ginecolog|' +
    'giuvaergiu|glazurator|gondolier|gospodină|grafician|gravor|grădinăreasă/grădinăriță|' +
    'grăjdar|grănicer|grefier|groomer|gropar|guvernantă|guvernator|' +
    'hamal|handbalist|hangiță|hangiu|harpist|hematolog|herghelegiu|hidrolog|hidrotehnist|' +
    'hipnoterapeut|hipnotizator|hocheist|hornar|horticultor|hostess/hostesă|hotelier|' +
    'iconar|igienist|ihtiolog|iluzionist|impiegat|impiegat de mișcare|importator|impresar|' +
    'imprimeur|imunolog|infanterist|influencer|informatician/it-ist|inginer agronom|' +
    'inginer auto|inginer chimist|inginer constructor|inginer de sistem|inginer de sunet|' +
    'inginer electronist|inginer mecanic|inginer silvic|inspectoare|inspector|' +
    'inspector de poliție|inspector fiscal|inspector școlar|inspector vamal|' +
    'instalator sanitar|institutoare|institutor|instructoare|instructor|instructor auto|' +
    'instructor de fitness|instructor de înot|instructor de schi|instrumentist|intendent|' +
    'intermediar|interpret|inventator|investigator|investitor|istoric|izolator|îmblânzitor|' +
    'îmbuteliator|împletitoare|împletitor|încărcător|îndrumător|îngrijitoare|îngrijitor|' +
    'îngrijitor de animale|îngrijitor de bătrâni|însoțitor de bord|întreprinzător|' +
    'jocheu|jongler|judecătoare|' +
    'karatist|kinetoterapeut|' +
    'laborant|lampist|lăcătuș mecanic|lăptar|lăptăreasă|lăutăreasă|lector|lectoriță|' +
    'legător de cărți|legumicultor|lemnar|librăreasă|licitator|life coach|liftier|lingurar|' +
    'lingvist|linotipist|livrator|locotenent|locotenent-colonel|logistician|logoped|lucrător|' +
    'lucrător comercial|lucrător la salubritate|lucrător sezonier|lucrător social|luntraș|' +
    'luptător|lustragiu|lutier|' +
    'macaragiu|machetist|machieuză|machior/makeup artist/vizagist|maestru|maestru bucătar|' +
    'maestru de balet|maestru de ceremonii|magazioner|magician|magistrat|maior|' +
    'maistru constructor|maistru militar|majordom|manager de proiect/project manager|' +
    'manechin|manipulant|manipulator|marangoz|maratonist|mareșal|marinăriță|marketer|' +
    'marmurar|marochiner|maseuză|mașinist|matador|matrițer|matroz|măcelăreasă|măcinător|' +
    'măsurător|măturătoare|măturător|mecanic agricol|mecanic de avioane|mecanic de bord|' +
    'mecanic de locomotivă|mecanician|mecatronist|mediatoare|mediator|medic chirurg|' +
    'medic de familie|medic dentist|medic legist|medic pediatru|medic rezident/rezident|' +
    'medic stomatolog|medic veterinar|meditator|menajer|mentor|mercenar|merceolog|mesager|' +
    'meseriaș|meșter|meșteșugar|metalurg|metalurgist|meteoroloagă|meteorolog|metrolog|' +
    'mezelar|microbiolog|milițian|mim|mineralog|ministră|misionar|mitralior|mitropolit|' +
    'modelier|modelieră|modelist|moderatoare|moderator|modist|modistă|monah|montator|montor|' +
    'morar|morăreasă|motociclist|mozaicar|mulgătoare|mulgător|muncitoare|muncitor agricol|' +
    'muncitor în construcții|muncitor necalificat|muzeograf|muzicant|muzicolog|' +
    'naist|narator|natator|naturalist|navigator|nefrolog|negociator|negustor|negustoreasă|' +
    'neonatolog|neurochirurg|neurolog|neuropsihiatru|notar public|numismat|nutriționist|' +
    'nuvelist/novelist|' +
    'oboist|obstetrician|oceanograf|odontolog|ofițer bancar|ofițer de marină|' +
    'ofițer de poliție|oftalmoloagă|oier|olăriță|om bun la toate|om de afaceri|om de pază|' +
    'om de serviciu/omul de serviciu|om de știință|oncoloagă|oncolog|operatoare|' +
    'operator calculator|operator call center|operator chimist|operator de film|' +
    'operator de imagine|operator de producție|operator radio|opincar|optometrist|orator|' +
    'orchestrator|ordonanță|orelist|orfevru|organist|organizatoare|organizator|' +
    'organizator de evenimente|ornitolog|ortodont|ortoped|ostaș|oștean|otorinolaringolog|' +
    'oțelar|' +
    'paharnic|paleontolog|panificator|pantofar|paparazzo/paparazzi|papetar|paracliser|' +
    'paramedic|parașutist|parchetar|parfumier|parlamentar|paroh|pastor|patinatoare|patinator|' +
    'patiseriță/patisieră|patolog|patroană|patron|pavator|paznic de noapte|păcurar|' +
    'pădurăriță|pălărier|păpușar|păstoriță|păzitor|pânzar|pedagog|pediatră|pedichiurist|' +
    'peisagist|perceptor|percuționist|peruchier|pescăriță|pescuitor|petrolist|pianist|' +
    'pictor de biserici|pictoriță|pietrar|pilot de curse|pilot de elicopter|' +
    'pilot de încercare|pilot militar|piscicultor|pitar|pizzar/pizzer|plantator|plasatoare|' +
    'plasator|plăcintar|plăpumar|plăpumăreasă|plugar|plutaș|plutonier|pneumolog|podar|' +
    'podiatru|poleitor|politolog|polițist de frontieră|polițist local|pomicultor|pompieriță|' +
    'popicar|porcar|porcăreasă|portăreasă|portărel|portretist|poștăriță/poștăreasă|potcovar|' +
    'povestitor|preceptor|prefect|prelat|preoteasă|preparatoare|preparator|presator|' +
    'prestidigitator|președintă|președinte|prezentatoare|prezentator meteo|prezentator tv|' +
    'prim-balerin|prim-ministru/premier|prim-solist|primăriță|prisăcar|procuroare|' +
    'producătoare|producător|producător agricol|producător de film|producător muzical|' +
    'profesor de muzică|profesor de sport|profesor universitar|programatoare|programator web|' +
    'proiectant|proiecționist|promoter/promotor|promotoare|propagandist|protopop|psalt|' +
    'psihanalist|psihiatră|psiholoagă|psihopedagog|psihoterapeut|publicist|publicitar|' +
    'puericultoare|purtătoare de cuvânt|purtător de cuvânt|pușcaș|pușcaș marin|' +
    'rabin|rachetist|radiofonist|radiolog|radiotelegrafist|radist|rafinor|ranger|raportor|' +
    'rapper|rapsod|rândaș|realizatoare|realizator|realizator tv|reanimator|recenzor|' +
    'reclamagiu|recrutor|rector|rectoriță|recuperator|recuziter|redactoare|redactor|' +
    'redactor-șef|referent|regizoare|regizor tehnic|reparator|reporter de război|' +
    'reporter sportiv|reprezentant|reprezentant comercial|reprezentant de vânzări|' +
    'restauratoare|restaurator|retușor|reumatolog|revizor|revizor contabil|revizor de cale|' +
    'robinetar|romancier|rotar|rugbist|' +
    'sacagiu|sacerdot|sacristan|salahor|salvamar|salvamont|salvamontist|salvator|samsar|' +
    'sanitar|santinelă|savant|saxofonist|săpător|săpunar|scafandru|scamator|scenarist|' +
    'scenograf|schioare|schior|scrib|scriitoare|scrimer|sculer|sculer-matrițer|sculptoriță|' +
    'scutier|secerător|secretar de stat|secretar general|secretar medical|secretară|securist|' +
    'senatoare|senator|sergent|serigraf|servitoare|servitor|sexolog|silvicultor|sobar|' +
    'socioloagă|sociolog|solist|solist vocal|somelier/sommelier|soprană|spălător|' +
    'spălător de geamuri|spălător de mașini|spălător de vase|spălătoreasă|specialist|' +
    'specialist în marketing|speolog|spicher/speaker|spicheriță|spioană|spion|spițer|' +
    'stand-up comedian|stareț|statistician|stegar|stenograf|steward|sticlar|' +
    'stivuitorist/motostivuitorist/stivuitor|stoler|stomatoloagă|strateg|străjer|streamer|' +
    'subinginer|subofițer|sudoriță|sufleur|sufleuză|supervizor|supraveghetoare|supraveghetor|' +
    'supraveghetor de noapte|șahist|șambelan|șansonetist|șef|șef de birou|șef de cabinet|' +
    'șef de echipă|șef de gară|șef de sală|șef de șantier|șef de tren|șelar|șerif|șindrilar|' +
    'șlefuitor|șofer de autobuz|șofer de tir|șoferiță|ștanțator|' +
    'tatuatoare|tatuator|taxatoare|taxator|taxidermist|tăbăcar|tăietor|tăietor de lemne|' +
    'tălmaci|tehnician auto|tehnician de sunet|tehnician dentar|tehnician veterinar|tehnolog|' +
    'tehnoredactoare|tehnoredactor|teleast|telefonist|telegrafist|telemarketer|temnicer|' +
    'tencuitor|tenismen/jucător de tenis|tenor|teolog|terapeut|termist|termotehnist|tester|' +
    'tester de jocuri|tiktoker|tipograf|toboșar|tocilar|topometrist|torcătoare|toreador|' +
    'toxicolog|traducătoare|translatoare|transportator|trapezist|trasator|trezorier|' +
    'tricotoare/tricoteză|trimis special|trombonist|trompetist|trubadur|tunar|turnător|' +
    'țambalagiu|țăran|țârcovnic|țesătoare|țesător|țiglar|' +
    'ucenic|umorist|urbanist|urgentist|urolog|ursar|uscător|ușier|utilajist|' +
    'valet|vatmaniță|văcar|văcăriță|vătaf|vânător de recompense|vânătoriță|vânzător ambulant|' +
    'vânzător de ziare|ventriloc|verificator|vicepremier|viceprimar|vidanjor|videast|' +
    'videograf|videojurnalist|vier|vinar|vinificator|violoncelist|violonist|' +
    'virolog/virusolog|vistiernic|viticultor|vizitiu|vlogger/vloger|vocalist|voleibalist|' +
    'voluntar|vopsitor auto|vopsitoriță|vornic|vraci|vrăjitoare|vrăjitor|vulcanolog|' +
    'web designer|web developer|webmaster|' +
    'youtuber|' +
    'zarzavagiu|zețar|zidar restaurator|zilier|zincograf|zootehnist|zugrăviță',
  plante:
    'abanos|acacia|acaju|acant|adonis|afin|agapantus|agave americană|ageratum|aglaonema|' +
    'agriș/agrișe|algă|aliman|alissum|alocasia|alstroemeria|alun turcesc|amarant|amarilis|' +
    'ambrozie|amorfă|ananas|anghelică/angelică|anthurium/anturium|arahide|aralia|araucaria|' +
    'arbore de cauciuc|arborele lui Iuda|ardei|ardei iute|areca|arin alb|arin negru|' +
    'armurariu|aronia|arpagic|artemisia|arțar japonez|arțar roșu|asparagus|aspidistra|aster|' +
    'astilbe|aucuba|avocado|' +
    'balsamină|bambus norocos|bananier|baobab|barba boierului|barba-caprei|barba-împăratului|' +
    'barba-ursului|batat|bănuței/bănuț|bărboasă|bătrâniș|bob|bostan|bougainvillea/buganvilia|' +
    'boz/bozie|brad alb|brad argintiu|brad de Crăciun|brădișor|brânca-ursului|' +
    'brândușă de primăvară|brândușă de toamnă|brebenel|bromelia|bucșău|bujor de munte|' +
    'bujor românesc|bulbuc|bumbăcăriță|bumbișor|buruiană/buruieni|busuioc roșu|buxus|' +
    'buzdugan|' +
    'cacao/arbore de cacao|cafea/arbore de cafea|caladium|calathea|calceolaria|campanula|' +
    'cana indica/canna/cana|caprifoi|captalan|cartof|castan comestibil|castan sălbatic|' +
    'castravete|catalpa|căldărușă/acvilegia|călinică|călțunași/călțunaș|călțunul-doamnei|' +
    'călugărași|căpșun|cătină albă|cătușă|cârcel|cârciumăreasă/zinnia/zinia|cârligățea|' +
    'cârmâz|ceai/arbore de ceai|ceapa-ciorii|ceapă|ceara-albinei|cedru de Liban|' +
    'celozia/celofă|cer|cercelul doamnei|cerceluș|cetină|chimen|chimion|chiparoasă|' +
    'chiparos de baltă|cicoare|cicuta/cucută|cimbrișor|cimbru de câmp|cimișir|cineraria|' +
    'ciocul-berzei|cireș japonez|ciuboțica-cucului|ciulin alb|ciumăfaie|ciupercă|' +
    'clematis/clematită|clivia|clocotici|clopoțel albastru|coacăz|coacăz negru|coada-calului|' +
    'coada-cocoșului|coada-iepurelui|coada-mâței|coada-vulpii|' +
    'cocoșei de câmp/cocoșel de câmp|cocotier|coleus|condurul doamnei|conifer/rășinoase|' +
    'conopidă|corcoduș|coriandru|corn|cornișor|cosânzeană|cosmos|' +
    'crăciuniță/poinsettia/steaua crăciunului/floarea crăciunului|creson|cretișoară|crețușcă|' +
    'crin alb|crin de pădure|crin de zi|crin imperial|crin japonez|crocus|croton|' +
    'crucea-voinicului|crușin|cuișoare|cuișoriță|cununiță|curcubețică|curmal|curpen|cuscută|' +
    'cyperus|' +
    'datură|dedițel|degetar/degețel|degetariță|delphinium|dentiță|dieffenbachia/difenbachia|' +
    'diosmă|dovleac|dracena|dracila|drăgaică|drobiță|dud alb|dud negru|duglas|dumbăț|' +
    'dumbravnic|' +
    'echeveria|echinacea|epifilum|eremurus|erica|eucalipt|euforbia|' +
    'fag roșu|fasole|fasoliță|feciorică|fenicul|ferigă de apartament|ferigă de pădure|' +
    'feriguță|festuca|ficus benjamina|ficus elastica|filimică|firuță|fistic|fitonia|floare|' +
    'floare de cactus|floare de ceară/hoya|floare de cireș|floare de măr|floare de piatră|' +
    'floare de tei|floare-de-leac|floarea miresei/gypsophila|floarea pasiunii/pasiflora|' +
    'floarea-de-piatră|floarea-paștelui|flocoșele|flox/brumărele|forsiția/forsythia|frag|' +
    'frasin american|frăguliță|frăsinel|fucsia/fuchsia|fumăriță|' +
    'gardenia|garofița-pietrei|garofiță|gazania|gazon|gălbenea|gălbinare|gențiană/ghințură|' +
    'geranium/geraniu|ghimbir|ghimpe|ghizdei|ginkgo biloba/gingko/ginkgo|ginseng|glădiță|' +
    'glicină/wisteria|gogoșar|goji|graminee|grâușor|gulie|gunera/gunnera|gura-lupului|' +
    'gutuiul japonez|guzmania|' +
    'hasmațuchi|heliotrop|heuchera|hosta|howea|hrean|hrișcă|hurmuz|' +
    'iarba-câmpului|iarba-fiarelor|iarba-șarpelui|iarba-vântului|iarbă de mare|' +
    'iarbă de Sudan|iarbă grasă|iarbă-de-șoaldină|iarbă-mare|iarbă-neagră|iasomie de iarnă|' +
    'ienupăr pitic|imortelă|impatiens|in galben|indrușaim|ipcărige|isop|izmă|' +
    'jacaranda|jaleș|jneapăn|jojoba|jugastru|' +
    'kaki|kalanchoe|kentia|kerria|kiwi|' +
    'lalea neagră|lantana|laptele-câinelui|larice/zadă|laur|lămâiță|lăptucă|lăsnicior|' +
    'lemn câinesc|lemn dulce|lemnul-domnului|leurdă|leuștean|liană|lichen|liliac alb|' +
    'liliac japonez|limba-boului|limba-cucului|limba-mării|limba-mielului|limba-oii|' +
    'limba-soacrei/sansevieria|limba-vacii|linariță|linte|lintea broaștei|lintiță|lipicioasă|' +
    'lisimachia|lobelia|lobodă|lumânărea|lumânărică|lupin|lușcuță|' +
    'mac de grădină|mac galben|macadamia|maghiran|mahon|mahonia|mandarin|mandevilla|mango|' +
    'mangold|maracuja|maranta|marijuana|mazăre|măcriș|măcrișul iepurelui|măcrișul-calului|' +
    'mălin|mălura|măr decorativ|măr pădureț|măr sălbatic|mărăcine|mărul-lupului|măselariță|' +
    'mătasea-broaștei|mătăciune|mătrăgună|mătură|măzăriche|mei|melisă|mentă creață|merișor|' +
    'mesteacăn pufos|micșunea|mierea-ursului/plămânărică|migdal|mirt|mixandră/micsandre|' +
    'mojdrean|molid argintiu|molură|morcov|moșmon|mur|mușcată curgătoare|mușcată englezească|' +
    'muștar|' +
    'nalbă de grădină|nalbă mare|nap|narcisă galbenă|nard|năprasnic|năpraznică/năprasnică|' +
    'năsturel|năut|năvalnic|neghină|negrilică|nemțișor|nepeta|nicotiana|nigela|nolina|' +
    'nuc american|nucșoară|nufăr alb|nufăr galben|' +
    'obligeană|obsigă|ochiul-boului|ochiul-lupului|odolean|omag|opuntia|oregano|' +
    'orez sălbatic|orz sălbatic|osul-iepurelui|oțetar|ovăscior|ovăz sălbatic|' +
    'pachira|paiuș|palisandru|palmier de apartament|paltin argintiu|paltin de munte|papirus|' +
    'papucul-doamnei|paulownia|pălămidă|păpălău|păr decorativ|păr sălbatic|părăluță|' +
    'păstârnac|pătlăgea|pecan|pelinița|pepene|peperomia|perișor|philodendron/filodendron|' +
    'piciorul-caprei|piciorul-cocoșului/boglar|pin argintiu|pin negru|pin pitic|' +
    'pin silvestru|pintenul-cocoșului|piper|piperul-lupului|pipirig|pir|piretru|' +
    'plantă carnivoră|plantă suculentă/plantă grasă/suculentă|plop alb|plop negru|' +
    'plop tremurător|plumbago|plumeria|pochivnic|podbal/potbal|popâlnic|portocal|portulacă|' +
    'porumbar/porumbel|pothos|praz|priboi|protea|prun japonez|pufuliță|punguliță|' +
    'pyracantha/piracanta|' +
    'rachițele|ranunculus|rapiță sălbatică|răchitan|răsură|revent|rezeda|ricin/ricinus|' +
    'ridiche|ridiche sălbatică|rochița-rândunicii/rochița-rândunelei|rodiu/rodie|' +
    'rodul-pământului|rogoz|roșcov|roșie/tomată|rotoțele|roua-cerului|rozetă|rubarbă|rucola|' +
    'rudbeckia|rug|ruscuță|ruta|' +
    'salată|salba-moale/salbă|salcâm galben|salcâm japonez|salcâm roșu|salcie albă|' +
    'salcie căprească|salcie plângătoare|salvie roșie|santal|săbiuță|săgeata-apei|sălcioară|' +
    'săpunariță|sângele-voinicului|sânger|scai-vânăt|scaiete|scaiul-dracului|scânteiuță|' +
    'schefflera|schinduf|schinel|sclipeți|scorțișoară|scoruș|scoruș negru|scumpie|sedum|' +
    'sequoia/secvoia/arbore mamut|sfeclă|sfeclă de zahăr|siminichie|siminoc|sipică|sisinei|' +
    'slăbănog|smirdar|smochin|soia|solidago|somnoroasă|sorg|sovârv|spanac|sparanghel|' +
    'sparcetă|spatifilum/spathiphyllum|spânz/elleboră/helleborus|spin|spirea|splinuță|' +
    'stânjenel galben|steaua-Betleemului|stejar brumăriu|stejar pufos|stejar roșu|stevie|' +
    'stirigoaie/șteregoaie|strelitzia|strugurii-ursului|stupitul-cucului|sugel|' +
    'sulfină/sulcină|sulițică|susai|șerlai|șofran|șofrănel|șopârliță|șovar|știr|' +
    'talpa-gâștei|tamarix/tamarisc|tarhon|tămâiță|tătăneasă|tecoma|tei argintiu|tei pucios|' +
    'teișor|tigvă/tidvă|tilișcă|tillandsia|topinambur|torțel|tradescantia|' +
    'trandafir cățărător|trandafir de dulceață|trandafir japonez|trâmbița-îngerului|' +
    'trei-frați-pătați|trepădătoare|trestie|trestie de zahăr|trifoi alb|trifoi cu patru foi|' +
    'trifoi roșu|trifoiaș|trifoiște|troscot|tuberoză|tulichină|turiță|turta-lupului|' +
    'tutun ornamental|țăpoșică|țâța-vacii|țelină|țigăncușe/țigăncușă|țintaură|' +
    'ulm de munte|ulm japonez|umbra-iepurelui|unghia-găii|unguraș|untișor|untul-pământului|' +
    'urda-vacii|urechea elefantului|urechelniță|urzică moartă|urzică vie|usturoi|' +
    'usturoi sălbatic|' +
    'vanda|vanilie|varză|varză ornamentală|vătămătoare|vânătă|ventrilică|verbena/verbină|' +
    'verdeață|verigar|vetrice|vinariță|vindecea/vindecuță|violetă de parma/saintpaulia|' +
    'vișin turcesc|viță|viță canadiană|viță sălbatică|viță-japoneză|voinicică|volbură|' +
    'vulturică|' +
    'weigela|' +
    'yucca/iucca|' +
    'zambilă albă|zamioculcas|zarzăr|zămoșiță|zârnă|zburătoare|zizanie',
  sporturi:
    'acrobație|aeromodelism|airsoft|alergare cu obstacole|alergare de viteză/sprint|' +
    'alergare montană/trail running|alergare pe distanțe lungi|alergat|alpinism sportiv|' +
    'aqua aerobic/aqua gym|aquabike|arbaletă|arnis|aruncarea ciocanului|ashtanga yoga|atv|' +
    'autocros|automodelism|aviație|aviație sportivă|' +
    'balet|bandy|baschet 3x3/streetball|baschet în scaun rulant|base jumping|bârnă|' +
    'biatlon de vară|biliard artistic|bmx|bocce|boccia|bodyboard|bouldering|bowls|bras|' +
    'breaking/break dance|bridge/bridj|bumerang|bungee jumping/bungee|' +
    'caiac polo|cal cu mânere|calistenie/calistenice/calisthenics|canoe polo|canyoning|' +
    'capoeira|cascadorie|călărie western|cheerleading|chi kung/qigong|ciclism de șosea|' +
    'ciclism montan|ciclism pe pistă|ciclocros|combinata nordică|concurs hipic|' +
    'contre-la-montre|crochet/croquet|curling în scaun rulant|cursă cu obstacole|' +
    'curse cu obstacole|curse de cai|curse de câini|curse de viteză|' +
    'dans acrobatic|dans clasic|dans de societate|dans latino|dans modern|' +
    'deltaplan/deltaplanorism/zbor cu deltaplanul|dirt bike|dodgeball|downhill|dragon boat|' +
    'dresaj|drift/drifturi/drifting|drumeție/hiking/turism montan/trekking|duatlon|' +
    'echilibristică|enduro|esport/e-sports|exerciții la bare|exerciții la sol|' +
    'fitness aerobic|floorball/unihockey|floretă|flyboard|footgolf|formula e|' +
    'fotbal australian|fotbal de masă|fotbal feminin|fotbal gaelic|free running|freestyle|' +
    'full contact|' +
    'garduri|gimnastică acrobatică|gimnastică aerobică|gimnastică la sol|gimnastică medicală|' +
    'gimnastică sportivă|go|goalball|' +
    'handbal pe plajă|hapkido|heli-ski|hochei pe role|hochei subacvatic|horseball|hoverboard|' +
    'hula hoop|hurling|' +
    'iahting/iaht/yachting/velă|inele|iole|ironman|înot bras|înot fluture|' +
    'înot în ape deschise|înot liber|înot spate|înot subacvatic|' +
    'jeet kune do|jet ski|jonglerie|' +
    'k1|kabaddi|kangoo jumps|kata|kempo|kinball|kobudo|korfball|kumite|kurash|kyudo|' +
    'lacrosse|longboard|' +
    'maraton montan|marș|mers pe jos|mersul pe sârmă|mini-tenis|minigolf|monociclu|' +
    'monster truck|motociclism viteză|motogp|motonautică|motoschi|' +
    'mountain bike/mtb/mountain biking|muay thai/thai box/box thailandez|' +
    'nascar|navigație|navomodelism|netball|ninja warrior|ninjutsu|nordic walking|' +
    'off-road|orientare pe schiuri|' +
    'paddleboarding/paddle board/stand up paddle|pancrațiu|paralele|paralele inegale|' +
    'parasailing|patinaj de viteză|patinaj în perechi|patinaj pe role|pentatlon modern|' +
    'pescuit la copcă|petanque|pickleball|planorism/planor/zbor cu planorul|poker|' +
    'pole dance/pole dancing|polo pe cai|polocrosse|powerlifting|' +
    'racquetball|raliu raid|rapel|ringuette|rodeo|rounders|roundnet|rugby în 7|' +
    'rugby în scaun rulant|rugby league|rugby subacvatic|rummy/remi|' +
    'sabie|sambo|sanda|sanie cu câini|savate|sărit coarda/coardă/rope jumping/săritul corzii|' +
    'sărituri cu schiurile|sărituri la trambulină|sărituri peste obstacole|schi acrobatic|' +
    'schi alpinism|schi de fond|schi de tură|schi nordic|semimaraton|sepak takraw|' +
    'short track|skandenberg/scandenberg|skeleton/scheleton|skijoring|skyrunning|slackline|' +
    'slalom paralel|slalom super-uriaș/super-g|slalom uriaș|snorkeling|softball/softbol|' +
    'spadă|speedway/dirt track|speologie|spinning/indoor cycling|sporturi nautice|' +
    'step aerobic|street dance|street workout|stretching|strongman|șotron|' +
    'table|tae bo|tai chi|tchoukball|telemark|tenis cu piciorul/futnet/fotbal-tenis|' +
    'tenis de câmp|tenis de plajă|tenis în scaun rulant|teqball|tir cu pistolul|tir cu pușca|' +
    'tiroliană|trasul la frânghie/tras de frânghie/trasul frânghiei/tragerea frânghiei|trial|' +
    'tumbling|turism|turism ecvestru|twirling|țurcă|' +
    'ultimate frisbee|ultramaraton|' +
    'vânătoare|volei așezat|volei pe iarbă|vovinam|' +
    'wakeboard|wing chun|wing foil|wingsuit|wrestling|wushu/ușu|' +
    'zorbing|zumba',
  instrumente:
    'acordeon cu butoane/bayan|acordeon electronic|agogo|alphorn|armoniu/harmoniu|aulos|' +
    'baglama|bandură|baraban|bas acustic|baterie electronică|bendir|berimbau|bodhran|bombard|' +
    'bucină|bugle|buhai|buzuki/bouzouki|' +
    'cajon|carilion/carillon|cavaquinho|celestă|charango|chimvale|chitară acustică|' +
    'chitară cu 12 corzi|chitară hawaiiană|chitară rece|chitară ritmică|chitară solo|' +
    'cimpoi scoțian|ciocănele|cistră|clarinet bas|claves/clave|clavicord|clavinet|' +
    'clopote tubulare|cobuz|conga/congas|contrafagot|corn basset|corn de vânătoare|' +
    'corn natural|crotale|cuatro|' +
    'daf|darabană|darabuka/darbuka|dhol|dombra|domra|duduk|dulcimer|dutar|' +
    'erhu|' +
    'fierăstrău muzical/ferăstrău muzical|fiscorn|flașnetă|flaut alto|flaut bas|' +
    'flaut traversier|fluier gemănat|fluieraș|frula|frunză|fujara|' +
    'gaida|gamelan|glockenspiel|guiro|guslă|' +
    'hang/handpan|harpă celtică|' +
    'kalimba/mbira|kantele|kemence/kemenche|keytar|kora|koto|' +
    'litofon/lithofon|lur|' +
    'mandola|mellotron|melodica/clavietă|mirliton|monocord|moog|' +
    'năiuț|nei/ney|' +
    "oboe d'amore|octobas|oficleid|orgă hammond/hammond|oud/ud|" +
    'pian cu coadă|pian electric|pianină electrică|pianolă|pipa|psalterion/psaltire|' +
    'quena|' +
    'rainstick|rebab|rebec|reco-reco|' +
    'santur|sarod|saxhorn|saxofon alto|saxofon bariton|saxofon sopran|saxofon tenor|saz|' +
    'serpent|shakuhachi|shamisen|sirenă|solz de pește/solz|spinetă|steelpan/steel drum|' +
    'suzafon/sousafon|șofar/shofar|' +
    'tabla|tabor|taiko|talangă/cowbell|talharpa|tambură|tampura/tanpura|tar|teorbă|' +
    'tilincă/telincă|timbal|tin whistle|tobă bas|tobă mare|tobă mică/snare drum|tobiță|' +
    'tomtom|trâmbiță|trișcă|trombon cu pistoane|trompă|trompetă piccolo|tubă wagneriană|' +
    'țambal mic|' +
    'veena|vielă/hurdy-gurdy/viella|vihuelă|vioară cu goarnă|vioară electrică|viola da gamba|' +
    "violă d'amore|virginal|" +
    'washboard|woodblock|wurlitzer|' +
    'zdrăngănea|zongoră|zornăitoare',
  mancaruri:
    'acadea|afumătură|albă ca zăpada|anșoa|aperitiv|arancini|ardei copți/ardei la cuptor|' +
    'ardei iuți|ardei murați|aripioare picante|arpacaș|avocado toast|azimă|' +
    'baba neagră|babic|bagel|baghetă|balmoș/balmuș|bao/baozi|batog|baton de ciocolată|' +
    'bavareză|bezea|biftec tartar/bif tartar/tartar|biscotti|blat de tort|blini|' +
    'boeuf stroganoff|bomboane/bomboană|borș de burechiușe|borș de fasole|borș de găină|' +
    'borș de legume|borș de lobodă|borș de miel|borș de pește|borș de urzici|' +
    'borș moldovenesc|borș rusesc|brânză cu roșii|brânză cu smântână|brânză de burduf|' +
    'brânză de capră|brânză de vaci|brânză prăjită|brânză topită|bresaola/brezaola|briam|' +
    'brie|brizol|budincă de ciocolată|budincă de orez|budincă de vanilie|bulgur|bulion|' +
    'burechiușe|burrata|burtă|' +
    'cabanos|calamari/calmar|calzone|camembert|cannelloni/canneloni|cannoli|caracatiță|' +
    'carbonara|carne afumată|carne de miel|carne de porc|carne de pui|carne de vită|' +
    'carne la garniță|carne tocată/tocătură|cartofi copți|cartofi cu brânză|' +
    'cartofi cu rozmarin|cartofi gratinați/gratin de cartofi|cartofi la cuptor|cartofi natur|' +
    'cartofi pai|cartofi țărănești|cartofi wedges/wedges|' +
    'castraveți murați/castravete murat/castraveți|cașcaval afumat|cataif|caviar|' +
    'căpșuni cu frișcă|cârnați de pleșcoi|cârnați oltenești|ceafă afumată|' +
    'cereale/fulgi de porumb|ceviche|chateaubriand|chec|cheddar|cheeseburger|chiftele cu sos|' +
    'chiftele marinate|chili con carne/chili|chimichanga|chips|chipsuri|chiroșcă|chisăliță|' +
    'chisel/kisel|chișcă|chorizo|churros|cighir|ciocănele|ciocolată albă|ciocolată caldă|' +
    'ciocolată cu lapte|ciolan|ciolan afumat|ciorbă ardelenească|ciorbă de afumătură|' +
    'ciorbă de cartofi|ciorbă de ciuperci|ciorbă de conopidă|ciorbă de curcan|' +
    'ciorbă de dovlecei|ciorbă de fasole verde|ciorbă de găină|ciorbă de gulii|' +
    'ciorbă de linte|ciorbă de lobodă|ciorbă de mazăre|ciorbă de miel|ciorbă de păstăi|' +
    'ciorbă de porc|ciorbă de potroace/potroace|ciorbă de praz|ciorbă de pui|ciorbă de roșii|' +
    'ciorbă de salată|ciorbă de sfeclă|ciorbă de ștevie|ciorbă de urzici|ciorbă de varză|' +
    'ciorbă de văcuță|ciorbă rădăuțeană|ciorbă țărănească|ciulama de ciuperci|ciulama de pui|' +
    'ciuperci|ciuperci cu smântână|ciuperci la grătar|ciuperci umplute|clătite cu brânză|' +
    'clătite sărate|coaste afumate|coaste/coastă/ribs|colac|colivă|' +
    'colțunași/colțunaș/pierogi|conopidă gratinată|conopidă pane|conservă|consomme|corn|' +
    'corn dog|cornulețe/cornuleț|cornuri cu gem|costiță|cotlet de porc|crap|crap la cuptor|' +
    'crap prăjit|crap umplut|cremă de brânză|cremă de ciocolată|crème brûlée|creveți/crevete|' +
    'crochete/crochetă|crumble|crutoane|curcan|curry|cuscus|' +
    'desert|doboș|doradă|dovleac copt/dovleac la cuptor|dovlecei pane/dovlecel pane|' +
    'dovlecei umpluți|drob de pui|' +
    'eggs benedict|emmental/ementaler|empanada/empanadas|enchilada/enchiladas|escalop|' +
    'fajitas/fajita|farfalle|fasole cu cârnați|fasole cu costiță|fasole scăzută|fasole verde|' +
    'fasolică|feta|fettuccine/fetuccine|ficat cu ceapă|ficat de porc|file|' +
    'file de pește/fileu de pește|file de pui|file mignon/filet mignon|' +
    'fish and chips/fish & chips|foie gras|foietaj|frigănele/frigănea|friptură de miel|' +
    'friptură de pui|frișcă|frittata|fructe|fructe confiate|fulgi de ovăz/ovăz/porridge|' +
    'gazpacho|găină umplută|găluște cu prune|găluște din griș|ghiudem|gogonele|' +
    'gogoșari murați|gogoșari umpluți|gorgonzola|gouda|granola|grisine/grisină|guacamole|' +
    'gustare|gyoza|gyros|' +
    'haggis|halloumi/halumi|halviță|hamsii|hash brown|hering|homar|hrean cu sfeclă|' +
    'iepure|imam baialdi/imam bayildi|inele de ceapă/ceapă prăjită|inimi de pui|învârtită|' +
    'jeleu|jintiță|jumări de ouă|' +
    'kaiser/kaizer|kaiserschmarrn|kefir|ketchup|kibbeh|kimchi|korma|kürtős/kürtőskalács|' +
    'lahmacun|lapte|lapte bătut|lapte condensat|lebărvurșt/lebăr/leberwurst/lebervurst|' +
    'legume gratinate|legume la cuptor|legume la grătar|limbă|limbă cu măsline/limbă de vită|' +
    'linguine|linte|' +
    'macaroane cu carne|macaroane cu nucă|macarons/macaron|macrou|mâncărică|marțipan|' +
    'mascarpone|mazăre|mazăre bătută|mazăre cu pui|mălai dulce|mămăligă cu lapte|' +
    'mămăligă prăjită|măruntaie|măsline|mâncare de ardei|mâncare de bame|mâncare de ciuperci|' +
    'mâncare de conopidă|mâncare de dovlecei|mâncare de fasole verde|mâncare de gutui|' +
    'mâncare de linte|mâncare de năut|mâncare de praz|mâncare de prune|mâncare de pui|' +
    'mâncare de roșii|mâncare de spanac|mâncare de urzici|mâncare de vinete|melci cu stafide|' +
    'melci/escargot/melc/melcișori|mere coapte/măr copt|mezeluri/mezel|midii/midie/scoici|' +
    'miel|miere|minciunele/minciunică|minestrone|mousse|mozzarella/mozarella|müsli|mușchi|' +
    'mușchi file|mușchiuleț|muștar|' +
    'naan|nachos|napolitane/napolitană|nigiri|nuga|nuggets/nugget|' +
    'oase de porc|ochiuri românești|onigiri|orez cu ciuperci|orez cu creveți|orez cu legume|' +
    'orez prăjit|orez sălbatic|orez sârbesc|ouă cu șuncă|ouă poșate|ouă roșii|' +
    'pad thai|pancakes/pancake|pancetta|panettone/panetone|panini/panino|panna cotta|papară|' +
    'parfait|parmezan|parmigiana/parmegiana|pască|pastă de ardei|paste cu fructe de mare|' +
    'paste cu legume|paste cu pesto|paste cu ton|paste la cuptor|paste quattro formaggi|' +
    'pateu cu carne|păstrăv|păstrăv afumat|pâine cu gem|pâine cu unt|pâine cu untură|' +
    'pâine cu usturoi|pâine prăjită/toast|pecorino|pelmeni|penne|pepperoni|pesto|' +
    'pește afumat|pește la cuptor|pește la grătar|pește pane|piept de curcan|piept de rață|' +
    'pipote|piroști/piroshki|plachie|platou rece/platou|plăcintă cu brânză|plăcintă cu carne|' +
    'plăcintă cu cartofi|plăcintă cu dovleac|plăcintă cu mere|plăcintă cu varză|' +
    'plăcintă cu vișine|plăcintă dobrogeană|pleșcaviță|poale-n brâu/poale în brâu|' +
    'pogăcele/pogacea/pogace|poke|porc|porc la proțap|praline/pralină|praz cu măsline|' +
    'prăjitură cu mere|profiterol|prosciutto|prune umplute|pufuleți/pufulete|pui cu ciuperci|' +
    'pui cu smântână|pui cu susan|pui dulce-acrișor|pui kiev|pui la ceaun|pui la grătar|' +
    'pui pane|pui prăjit|pui rotisat|pui umplut|pulled pork|pulpă de curcan|pulpă de miel|' +
    'pulpă de porc|pulpă de rață|' +
    'quesadilla/quesadillas|quiche|quinoa|' +
    'raci|ragout/ragu|rahat/lokum/lukum|ramen|ratatouille|rață|rață cu portocale|' +
    'rață la cuptor|rață pe varză|ricotta|rigatoni|rinichi|rosbif/roast beef|roșii cu brânză|' +
    'roșii umplute/tomate umplute|ruladă de carne|rulouri de primăvară/spring rolls|' +
    'rulouri de vinete|rulouri/rulou|' +
    'salam de biscuiți|salată asortată|salată bulgărească|salată caesar|' +
    'salată caprese/caprese|salată de ardei copți|salată de castraveți|salată de crab|' +
    'salată de crudități|salată de fasole|salată de fructe|salată de legume|salată de ouă|' +
    'salată de paste|salată de pui|salată de roșii|salată de sfeclă|salată de surimi|' +
    'salată de ton|salată de țelină|salată de vară|salată de varză|salată grecească|' +
    'salată orientală|salată verde|saleuri/saleu|salsa|samosa|sarailie|' +
    'sardine/sardele/sardină|sarmale de post|' +
    'sarmale în foi de viță/dolma/dolmades/foi de viță|sashimi|sărățele/sărățea|scordolea|' +
    'scrob|scrumbie|seitan|shakshuka|somon|somon fume|somon la cuptor|sorbet|sos|sos alb|' +
    'sos de roșii|sote de mazăre|spaghete bolognese/bolognese|spaghete milaneze|spanac|' +
    'spanac cu ou|stridii|stufat/stifado|sufleu/soufflé|sugiuc/sucuk|supă de cartofi|' +
    'supă de ceapă|supă de chimen|supă de ciuperci|supă de fasole|supă de găină|' +
    'supă de găluște|supă de legume|supă de linte|supă de mazăre|supă de pește|supă de roșii|' +
    'supă de spanac|supă de tăiței|supă de vită|supă miso|surimi|șalău|șalău pane|' +
    'șaorma la farfurie|șașlâc/șașlik|șerbet|șnițel de soia|șnițel vienez|șodou|șorici/șoric|' +
    'știucă|ștrudel cu brânză|șuberec|' +
    'tabule/tabbouleh|tagliatelle/tagliatele|tahini|tajine/tagine|tapas|tapioca|tarator|' +
    'tartine/tartină|tăiței cu brânză|tăiței cu lapte|tăiței cu nucă|tempura|terci|teriyaki|' +
    'tikka masala/chicken tikka|tocinei/tocini|tofu|ton|tort de înghețată|' +
    'tort diplomat/diplomat|tort sacher|tortellini/tortelini|tortilla spaniolă|' +
    'trigoane/trigon|trileche/tres leches|trufe|turte/turtite|tuslama/tuzlama|' +
    'tzatziki/țațichi|' +
    'udon|unt de arahide|untură|urzici|' +
    'vargabeles|varză a la Cluj|varză călită cu ciolan|varză cu carne|varză cu cârnați|' +
    'varză murată|vată de zahăr|vânat|vinete la cuptor|vinete pane|vinete umplute|' +
    'virșli/vârșli|vită|vițel|vol-au-vent|' +
    'wok|wonton|wrap|' +
    'zabaione|zamă',
  obiecte:
    'abac|abonament|abțibild|ac de păr|ac de siguranță|accesoriu|acordeon|acuarele|' +
    'acumulator|adaptor|adeziv|adidas|afiș|agrafă|agrafă de birou|air fryer|alarmă|albie|' +
    'alcool sanitar|alifie|almanah|ambalaj|amnar|amplificator|amuletă|antenă|' +
    'antenă parabolică|aparat de cafea|aparat de epilat|aparat de ras|aparat de tuns|' +
    'aparat de vafe/vafelieră/waffle maker|aplicator|apometru|armonică|aromatizant|arzător|' +
    'ascuțitoare de cuțite|ascuțitor|aspersor|aspirator robot|atlas|ață dentară|' +
    'autocolant/stickere|avizier|' +
    'bagaj|baghetă|balon|balsam|balustradă|bancă|banchetă|bancnotă|bandaj|bandă|' +
    'bandă adezivă/scotch/scoch|bani|bară|baros|bască|baston|baterie externă|batic|batistă|' +
    'bavetă|bazin|bătător de covoare|băț/bețe|beteală|bețe chinezești|bețișor|' +
    'bețișor de urechi|bețișor parfumat|biberon|bicicletă|bicicletă fitness|bideu|bidinea|' +
    'bidon/bidonaș|bigudiu|bijuterie|bilă|bilet|binoclu|bisturiu|blat|blid|blugi/jeanși|' +
    'bluză|bobină|bocanc|boccea|bold|bombonieră|bonetă|borcănel|borsetă|brad|' +
    'brad de crăciun/brad artificial/pom de crăciun|brățară|bretele|briceag|brici|bridă|' +
    'broască|broșă|broșură|buchet|budă|bujie|bulină|bulionieră|burduf|burghiu|burlan|butelie|' +
    'butoi|butoiaș|buton|buzunar|' +
    'cabină de duș|cadou|calapod|calculator de buzunar|calendar|cameră de supraveghere|' +
    'cameră video/videocameră|cameră web/webcam|candelă|canistră|capsator|capsă|carafă|' +
    'carcasă|card|card de memorie|carnet|carnețel/bloc notes|carpetă|carte de bucate|' +
    'carte de colorat|carte de telefon|cartelă|carton|cartuș|casă de păpuși|cască|' +
    'cască de baie|cască de moto|caserolă|casetă|casetă video/videocasetă|' +
    'casetofon/radiocasetofon|catalog|cataramă|cazan|căciulă|căldare|călimară|cămașă|' +
    'cărămidă|cărbune|cărți de joc|cărucior de cumpărături|cărucior/căruț|' +
    'căsuță de păsări/căsuță pentru păsări|cățuie|căuș|cârjă|cârlig|cârlig de rufe|cârpă|cd|' +
    'cd player|ceară|ceaslov|ceaun|centimetru|centrală|centură|cercel|cerneală|' +
    'cheie franceză|chiloți|chimir|chit|chitară/ghitară|ciocan de lipit|' +
    'ciocan de șnițele/bătător de carne|ciorap|ciubăr/ciuber|ciur|cizmă|clapă|clasor|clei|' +
    'clepsidră|clopot|clopoțel|clor|coală|coardă|coasă|cofă|colac|colac de wc|colier|colivie|' +
    'colțar|combină|combină frigorifică|combină muzicală/sistem audio|compas|compostor|' +
    'compresă|compresor|comutator|condei|conservă|consolă/playstation/ps5/xbox|contor|' +
    'convector|copaie|copertă|copiator/xerox|cordon|coroană|corp de mobilă|cort|cortină|' +
    'cosmetice|costum|coș de flori|coș de fum|coș de pâine|coș de picnic|coș de rufe|coșuleț|' +
    'covată/coveți|covor de baie|covoraș|cravată|creion colorat|cremă|cremă de ghete|cretă|' +
    'cric|cristal|cruce|cruciuliță|cub|cub rubik|cufăr|cui|cupă|cupă de șampanie|' +
    'curea/cureluşă|cursă de șoareci|cursor|cusătură|cușcă|cutie de bijuterii|' +
    'cutie de chibrituri|cutie de scule|cutie muzicală|cutie poștală|cutter|cuvertură de pat|' +
    'cuvetă|' +
    'daltă|damigeană|dantelă|decantor|decorațiune|degetar|demachiant/lapte demachiant|' +
    'deodorant/dezodorant|deodorizant|deschizător|desen|desfăcător de conserve|desfundător|' +
    'deșteptător|detartrant|detector de fum|dezinfectant|diademă|dicționar|diplomat|diplomă|' +
    'disc/vinil|dischetă|dischetă demachiantă|divan|doniță|dosar|dozator|dozator de săpun|' +
    'dozator de ulei|drapel/steag|dres|dronă|drujbă|dulie|dușumea|duză|dvd|dvd player|' +
    'e-reader/ebook|echer|ecran|ecuson|elastic|electrocasnice/electrocasnic|enciclopedie|' +
    'epilator|eprubetă|espadrilă|eșarfă|etamină|etichetă|etui|evidențiator|extinctor|' +
    'faianță|fard|farfurioară|fașă|față de pernă|față de plapumă|făclie|' +
    'feliator/mașină de tăiat salam|felicitare|felinar|ferăstrău/fierăstrău|fermoar|' +
    'feronerie|feștilă|fierbător|figurină|film|filtru|fisă|fitil|fixativ|flacon|flaut|floare|' +
    'fluier|foaie|foale|folie|folie alimentară|folie de aluminiu|formă de copt|' +
    'formă de prăjituri|formă de tort|fotografie|fotoliu puf|frapieră/șampanieră|frânghie|' +
    'freză|fructieră|fular|fundă|furtun|fus|fustă|' +
    'galerie|gamelă|gard|garderobă|garnitură|geacă|geamantan|gel|gel de duș|gheată|ghem|' +
    'gheridon|ghiozdan|ghirlandă|glastră|glob|glob pământesc|goblen|gofrieră|gong|gratie|' +
    'greblă|gresie|greutăți|grilaj|grilă|guler|gumă/radiere/radieră|' +
    'haină|halogen|haltere|hamac|hanorac|hard disk/hard|hartă|hârdău|hârtie de copt|' +
    'hârtie/hârtia|hidrofor|horn|husă|' +
    'iaurtieră|ierbar|inel/ineluș|insectar|instalație de brad/instalație de crăciun|' +
    'instrument|insulă de bucătărie|interfon|invitație|ivăr|izmene/izmană|îmbrăcăminte|' +
    'înălbitor|încălțăminte|încălțător|încărcător|încuietoare|înveliș|învelitoare|' +
    'jacuzzi|jambieră|jartieră|jeton|jilț|joagăr|joben|joc|joc de societate|joc de șah|' +
    'joystick|jucărie de pluș/pluș|jurnal|' +
    'kimono|' +
    'lac|ladă frigorifică|lamă|lambriu|lampă de veghe|lampă solară|lampion|lanț|laț|laviță|' +
    'lavoar/lavabou|lăicer|lănțișor|lână|leagăn|led|legătură|lego|lemn|lenjerie|lentilă|' +
    'lentile de contact|lesă|levier|limbă de pantofi|lingură de înghețată|lingură de lemn|' +
    'linoleum|lipici|listă|litieră|lopată/lopeți|lopățică|loțiune|lumină|lupă|' +
    'magnet|magnetofon|maieu|manechin|manetă|mangal|manta|manual|manuscris|mapă|' +
    'marker/marcher|masă de biliard|masă de călcat|masă de toaletă|mascara/rimel|mască|' +
    'mașină de făcut pâine/mașină de pâine|mașină de scris|mașină de șters geamuri|' +
    'mașină de tocat|mașină de tricotat|mașină de tuns|mașină de tuns iarba|mașinuță|matriță|' +
    'măciucă|mănușă|mărgea|mărțișor|mărunțitor|mătănii|mâner|medalie|medalion|medicament|' +
    'menghină|metru|microfon|microscop|mileu/milieu|minge|minibar|moară de piper|mobilier|' +
    'modem|mojar|monedă|mortar|mosor|mouse pad|mozaic|mufă|mulinetă|multicooker|mușama|' +
    'muzicuță|' +
    'nai|nailon|napron|nasture|năframă|nebulizator|neon|nicovală|nisip pentru pisici|nivelă|' +
    'notes|numărătoare|' +
    'obiect de decor|oblon|ochean|ochelari|ochelari de soare|odorizant|ojă|olivieră/oțetieră|' +
    'ondulator|opaiț|organizator|orgă|ornament|otomană|' +
    'pachet|paletă|palton/mantou|panglică|panou|pantalon|pantof|parafă|parasolar|paravan|' +
    'parchet|pardesiu|parfum|partitură|pastă de dinți|pastilă|pașaport|pat gonflabil|patefon|' +
    'patent|patină|pălărie|pământ de flori|păpușă/păpușică|pătuț|pâlnie|pâslar|pâslă|' +
    'peliculă|penar|pensă|pensetă|pensulă|perdea de duș|perete|perforator/găurător|pergament|' +
    'perie de wc|periuță de unghii|pernă de șezut|pian|piatră ponce|pick-up|piese de șah|' +
    'pijama|pilă|pilotă|pioneză/piuneză|pipă|piperniță|pipetă|pirostrie|pistol de apă|' +
    'pistol de lipit/pistol de silicon|piuă|piuliță|placă|placă de păr|plafonieră|planșetă|' +
    'plantă|plasă|plasă de țânțari|plastilină|plasture|plăcuță|pled|plic|plic de ceai|plintă|' +
    'ploscă|plută|poartă|podea|poliță|pompă|portofel|portret|post-it|poster|poșetă/poșetuță|' +
    'potcoavă|powerbank|poză|praștie|prăjină|prelată|presă de usturoi|prespapier|prezervativ|' +
    'proiector/videoproiector|prosop de hârtie|pubelă|pudră|pudrieră|puf|pulover|' +
    'pulsoximetru|pulverizator|pungă/punguță|pupitru|purificator|purificator de aer|pușcă|' +
    'pușculiță|puzzle|' +
    'rachetă|racletă|rafie|raniță|raportor|rastel|răcitor|război de țesut|receptor|recipient|' +
    'reflector|registru|regletă|reportofon|reșou|revistă|rezervor|riglă|rindea|roabă|roată|' +
    'robot|rochie|rogojină|rolă|roletă|rolou|rucsac|rufe/rufă|ruj|ruletă|rulou|' +
    'sabot|sac|sac de dormit|sac de gunoi|sac menajer|sacoșă|salatieră|salopetă|' +
    'saltea de yoga|samovar|sanda|sandwich maker|sanie/săniuță|sapă|saună|săculeț|săgeată|' +
    'săpunieră/savonieră|sârmă|sârmă de vase|scanner/scaner|scaun cu rotile|scaun de masaj|' +
    'scăunel|scândură|scobitoare|scrabble|scrin|scrisoare|sculă|sculptură|scutec|' +
    'secreter/secretaire|secure|semn de carte|senzor|seringă|servantă|servetar|' +
    'serviciu de cafea|serviciu de ceai|servietă|sfoară/sforă|sfredel|shaker|sifon|sigiliu|' +
    'siguranță|silicon|slip|soclu|soluție de geamuri|somieră|sonerie|sosieră|spatulă|' +
    'spălător|spălător de geamuri|spărgător de nuci|spătar|spirtieră|spot|spray|spumă de ras|' +
    'spumieră|stativ|statuetă|statuie|stație meteo|stâlp|steag|stetoscop|stick usb/stick/usb|' +
    'stofă|stor|strachină|stropitoare|sufertaș|supieră|suport|suport de flori|suport de oale|' +
    'suport de pahare|suport de prosoape/port prosop|suport de șervețele|' +
    'suport de umbrele/port-umbrelă|sutien|suveică|suvenir|suzetă|șablon|șah|șal|șalvari|' +
    'șapcă/șepci|șervet|șervețele umede|șevalet|șezlong|șină|șipcă|șirag|șiret|șlap|' +
    'șlefuitor|șmirghel|șnur|șort|șosetă|șpaclu|șperaclu|ștampilă|ștecher/ștecăr/șteker|' +
    'ștergar|ștergător|ștergător de geamuri|știft|șubler|șurub|' +
    'tablă|table|tablou electric|taler|talger|tamburină|tampon|tapiserie|tăblie|' +
    'tăietor de ouă|tăietor de pizza|tămâie|târnăcop|tavan|tejghea|telefon fix|telefon mobil|' +
    'telescop|tenis|tensiometru/aparat de măsurat tensiunea|terariu/terarium|termofor|' +
    'termostat|tetieră|timbru|timer|tingire|tipar|tipsie|titirez|tobă|toc|toc de ușă|tolbă|' +
    'tomberon|toner|tonomat|topor/săcure/toporișcă|tortieră|torță|traistă|trambulină|trening|' +
    'trenuleț|trepied/tripod|tricicletă|tricou|trimmer|triunghi|trompetă|trotinetă|trusă|' +
    'trusă de cusut|trusă de machiaj|trusă de prim ajutor|trusă de scule/set de scule|tub|' +
    'țambal|țarc|țeavă|țesătură|țigară|țigară electronică|țigaretă|țiglă|țintă|țoi|țol|' +
    'ulcea/ulcică|ulei|umbrelă de soare|umidificator|undiță|unealtă|unghieră|unguent|' +
    'uniformă|untieră|ups|urnă|ursuleț/urs de pluș|uscător de mâini|ustensilă|' +
    'vacs|vadră|vană|vaporizator|vaselină|vată|vătrai|vedere|ventuză|verigă|verighetă|vestă|' +
    'video/videorecorder|vioară/scripcă|vitraliu|vizor|voal|volan|vopsea|' +
    'wok|' +
    'xilofon|' +
    'zar|zgardă|ziar|zorzoane|zurgălău',
};
