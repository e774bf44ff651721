/**
 * The best-known words of each category. "|" separates the words, and "/" other names of the same
 * thing: "lime/lămâie verde". Plurals are only listed if `formsOf` doesn't derive them. Words with
 * a new first letter begin on a new line.
 */
export const COMMON: Record<string, string> = {
  fructe:
    'afină/mirtilă|agrișă|alună|ananas|arahidă|aronia|avocado|' +
    'banană|bergamotă|' +
    'caisă|caju/nucă caju/nucă de caju|căpșună|carambolă|castană|cătină|cireașă|clementină|' +
    'coacăză/pomușoară|coacăză neagră|coacăză roșie|coarnă|cocos/nucă de cocos|corcodușă|' +
    'curmală|' +
    'dudă|durian|' +
    'fistic/pistacchio/pistachio|fragă|fructul dragonului/pitahaya/dragon fruit/pitaya|' +
    'fructul pasiunii/maracuja/passion fruit/pasiflora|' +
    'goji|grepfrut/grapefruit/grep|guava/goiava|gutuie|' +
    'jackfruit|' +
    'kaki/persimon/persimmon/curmală japoneză|kiwi|kumquat|' +
    'lămâie|lime/lămâie verde|litchi/lychee|' +
    'măceașă|mandarină|mango|mangostan/mangustin|măr/mere|măslină/olivă|' +
    'merișoară/merișor/cranberry|migdală/migdal|mirabelă|moșmoană|mură|' +
    'nectarină|nucă|nucă braziliană|nucă de macadamia/macadamia|nucă pecan/pecan|' +
    'păducel|papaya/papaia|pară|pepene|pepene galben/melon|' +
    'pepene verde/harbuz/lubeniță/pepene roșu|physalis/cireașă de pământ|piersică|' +
    'pomelo/pomelă|portocală|porumbă/porumbar/porumbică|prună/perjă|' +
    'rambutan|renglotă/renclodă|rodie|roșcovă/roșcov|' +
    'scorușă|smochină/smochin|stafidă|strugure/poamă|' +
    'tamarind|' +
    'vișină/vișin|' +
    'zarzără/zarzăr|zmeură',
  legume:
    'andivă/endivă|anghinare|ardei|ardei gras|ardei iute|ardei kapia/kapia|arpagic|' +
    'bamă/okra|bob|broccoli/brocoli|busuioc|' +
    'cartof/barabulă/crumpenă/crumpi|cartof dulce/batat|castravete/crastavete|ceapă|' +
    'ceapă verde|champignon/champinion/șampinion|chimen/chimion|cicoare|cimbru|' +
    'ciupercă/bureți/ciupercuță|conopidă|coriandru|' +
    'dafin|dovleac/bostan|dovlecel/zucchini/bostănel|' +
    'fasole/boabe de fasole|fasole verde|fenicul/bulb de fenicul|' +
    'gălbior/burete galben|gheabă/gheba|ghimbir/ghimber|gogoșar|gulie/gulioară|' +
    'hrean|hrib|' +
    'kale|' +
    'lăptucă|leurdă|leuștean/luștean|linte|lobodă|' +
    'măcriș|maghiran|mangold|mărar|mazăre/boabe de mazăre|mentă|morcov|' +
    'nap|năut|' +
    'oregano|' +
    'păstaie|păstârnac/postârnac|patison|pătrunjel|pleurotus|porumb/cucuruz/păpușoi|' +
    'praz/prazuri|' +
    'ridiche|roșie/tomată/pătlăgică/pătlăgele roșii/pătlăgea roșie|rozmarin|' +
    'rubarbă/revent/rabarbăr|rucola/ruccola/rucolla/arugula|' +
    'salată|salată iceberg/iceberg|salată verde|șalotă/eșalotă/hașmă/hajmă|salvie|' +
    'sfeclă/frunze de sfeclă|sfeclă roșie|soia/boabe de soia|spanac|sparanghel/asparagus|' +
    'ștevie|' +
    'tarhon/estragon|țelină/rădăcină de țelină/apio/țelină apio|topinambur|trufă|' +
    'urzică|usturoi/ai/căpățână de usturoi|usturoi verde|' +
    'vânătă/pătlăgea/vinetă|varză/curechi/căpățână de varză|varză chinezească|' +
    'varză de Bruxelles|varză roșie',
  animale:
    'acvilă|albatros|albină|aligator/alligator|alpaca|anaconda|antilopă|arici/ariciu|armăsar|' +
    'axolotl|' +
    'babuin|balenă|barză|berbec|biban|bivol|bivoliță|bizon|boa/șarpe boa|boboc|bondar|bou|' +
    'broască|buburuză|bufniță|bursuc|' +
    'câine|cal|calmar/calamar|căluț de mare/cal de mare|cameleon|cămilă|canar|cangur|capră|' +
    'căprioară|căprior|căpușă|cărăbuș|caracatiță/octopus|caras|cârtiță/sobol|' +
    'cașalot/cachalot|castor|catâr|cățea|cățel/cățeluș|cerb|cimpanzeu|cioară|ciocănitoare|' +
    'ciocârlie|cobai/porc de Guineea/porcușor de Guineea|cobră|cocor|cocoș|cocostârc|cod|' +
    'coiot/coyote|condor|corb|cormoran|coțofană|crab|crap|crevetă|crocodil|cuc|cucuvea|curcă|' +
    'curcan|' +
    'delfin|diavol tasmanian|dihor|dingo|dinozaur|dromader/dromedar|dropie|' +
    'egretă|elan|elefant|emu|' +
    'fazan|flamingo|fluture|focă|furnică|furnicar|' +
    'găină|gaiță|gândac|gărgăriță|gâscă|gâscan/gânsac|gazelă|ghepard/gepard|gibon|girafă|gnu|' +
    'gorilă|graur|greier/greiere|guguștiuc|guzgan|' +
    'hamsie|hamster|hârciog|hering|hermină/ermină/hermelină|hienă|hipopotam|homar/omar|' +
    'iac/yak|iapă|ibis|ied|iepure/iepuraș|iepuroaică|iguană|impala|insectă|' +
    'jaguar|jder|' +
    'kiwi/pasăre kiwi|koala/coala/urs koala|' +
    'lăcustă/locustă|lamă|lăstun|lebădă|lemur|leneș|leoaică|leopard|leu|libelulă|licurici|' +
    'liliac|lipitoare|lup|lupoaică|' +
    'macrou|măgar|maimuță|mamut|mangustă|mânz/mânji|marmotă|meduză|melc|midie|miel|mierlă|' +
    'mistreț/porc mistreț|molie|morsă|motan|muflon|muscă|' +
    'năpârcă|narval|nevăstuică|nisetru|nurcă/minc/vizon|nutrie|' +
    'oaie|ocelot|ogar/levrier|okapi/ocapi|omidă|oposum|orcă/balenă ucigașă|ornitorinc|' +
    'păduche|păianjen|panda/urs panda|pangolin|panteră|papagal|pasăre|păstrăv|păun|pelican|' +
    'peruș|pescăruș/martin|pește|pinguin|piranha|pisică/mâță|pisoi|pițigoi|piton|ploșniță|' +
    'ponei|popândău|porc|porc spinos|porumbel/hulub/porumbac|potârniche|prepeliță/pitpalac|' +
    'privighetoare|pui|puma|pupăză|purcel|purice/puric|' +
    'rac|râmă|rândunică/rândunea|râs/linx/lynx|rață|rățoi|raton/racoon|rechin|ren|rinocer|' +
    'șacal|salamandră|șalău|sardină|șarpe|scarabeu|scoică|sconcs/sconx|scorpion|scroafă|' +
    'scrumbie|sepie|șinșilă/chinchilla|șoarece/șoricel|șobolan|șoim|somn|somon/salmon|' +
    'șopârlă|stârc|stea de mare|sticlete|știucă|struț|sturz|suricată/suricat|' +
    'țânțar|țap|tapir|tarantulă|tatu/armadillo|tăun|taur|termită|țestoasă/broască țestoasă|' +
    'tigroaică|tigru|țipar|ton|triton|tucan|' +
    'uliu|urangutan/orangutan|urechelniță|urs|ursoaică|urs polar|' +
    'vacă|varan|veveriță|vidră|vier|vierme|viespe|viezure|viperă|vițel|vrabie|vulpe|vulpoi|' +
    'vultur/hultan|' +
    'zebră|zimbru',
  tari:
    'afganistan|africa de sud/republica sud-africană/sud-africa|albania|algeria|andorra|' +
    'angola|antigua și barbuda/antigua|arabia saudită/arabia|argentina|armenia|australia|' +
    'austria|azerbaidjan/azerbaijan/azerbaidjean|' +
    'bahamas/insulele bahamas|bahrain/bahrein|bangladesh|barbados|' +
    'belarus/bielorusia/belorusia/belarusia|belgia|belize|benin|bhutan/butan|bolivia|' +
    'bosnia și herțegovina/bosnia/bosnia-herțegovina|botswana|brazilia|brunei|bulgaria|' +
    'burkina faso/burkina|burundi|' +
    'cambodgia/cambogia|camerun|canada|capul verde/cabo verde/insulele capului verde|' +
    'cehia/republica cehă|chile|china/republica populară chineză|ciad|cipru|' +
    "coasta de fildeș/côte d'ivoire|columbia|comore/insulele comore|" +
    'congo/republica congo/congo-brazzaville|coreea de nord/corea de nord|' +
    'coreea de sud/coreea/corea de sud/corea/korea/republica coreea|costa rica|croația|cuba|' +
    'danemarca|djibouti/djibuti/jibuti|dominica|' +
    'ecuador|egipt|el salvador/salvador|elveția|' +
    'emiratele arabe unite/emirate/emiratele arabe|eritreea/eritrea|estonia|' +
    'eswatini/swaziland/esuatini|etiopia|' +
    'fiji/fidji|filipine/insulele filipine|finlanda|franța|' +
    'gabon|gambia|georgia/gruzia|germania|ghana|grecia|grenada/granada|guatemala|' +
    'guineea/guinea|guineea-bissau/guinea-bissau|guineea ecuatorială/guinea ecuatorială|' +
    'guyana/guiana|' +
    'haiti|honduras|' +
    'india|indonezia|insulele marshall/marshall|insulele solomon/solomon|iordania|irak|iran|' +
    'irlanda|islanda|israel|italia|' +
    'jamaica|japonia|' +
    'kârgâzstan/kirghizstan/kirghizia/kirgistan/kârgâstan/kirghistan|' +
    'kazahstan/kazakhstan/kazakstan/kazahistan|kenya/kenia|kiribati|kosovo/kosova|' +
    'kuweit/kuwait|' +
    'laos|lesotho|letonia|liban|liberia|libia|liechtenstein/lichtenstein|lituania|' +
    'luxemburg/luxembourg|' +
    'macedonia de nord/macedonia/nord-macedonia/republica macedonia|madagascar|malawi|' +
    'malaysia/malaezia/malaiezia/malaesia|maldive/insulele maldive|mali|malta|' +
    'marea britanie/anglia/regatul unit/scoția/țara galilor/irlanda de nord/regatul unit al marii britanii/uk|' +
    'maroc|mauritania|mauritius/mauriciu|mexic|micronezia|moldova/republica moldova|monaco|' +
    'mongolia|mozambic|muntenegru/montenegro|myanmar/birmania/mianmar|' +
    'namibia|nauru|nepal|nicaragua|niger|nigeria|norvegia|noua zeelandă/noua zelandă|' +
    'olanda/țările de jos|oman|' +
    'pakistan|palau|palestina|panama|papua noua guinee/papua|paraguay|peru|polonia|' +
    'portugalia|' +
    'qatar/katar/quatar|' +
    'republica centrafricană/africa centrală/centrafrica|' +
    'republica democrată congo/congo-kinshasa/rd congo|republica dominicană/dominicana|' +
    'românia|rusia/federația rusă|rwanda/ruanda|' +
    'saint kitts și nevis/saint kitts/sfântul kitts|saint lucia/sfânta lucia/santa lucia|' +
    'saint vincent și grenadine/saint vincent/sfântul vincent|samoa|san marino|' +
    'são tomé și príncipe/sao tome/san tome|senegal|serbia|' +
    'seychelles/insulele seychelles/seychele|sierra leone|singapore/singapor|siria|' +
    'slovacia/republica slovacă|slovenia|somalia|spania|sri lanka|' +
    'statele unite ale americii/america/statele unite/sua/statele unite americane/usa|sudan|' +
    'sudanul de sud/sudan de sud|suedia|surinam/suriname|' +
    'tadjikistan/tajikistan/tadjichistan|taiwan/taivan|tanzania|thailanda/tailanda|' +
    'timorul de est/timor/timorul oriental/timor de est|togo|tonga|' +
    'trinidad și tobago/trinidad|tunisia|turcia|turkmenistan/turkmenia|tuvalu|' +
    'ucraina|uganda|ungaria|uruguay|uzbekistan/uzbechistan|' +
    'vanuatu|vatican/statul vatican|venezuela|vietnam|' +
    'yemen/iemen|' +
    'zambia|zimbabwe',
  orase:
    'abrud|adjud|agnita|aiud|alba iulia/alba|aleșd|alexandria|anina|arad|avrig|azuga|' +
    'babadag|bacău|baia mare|baia sprie|băicoi|băile herculane/herculane|' +
    'băile olănești/olănești|băilești|băile tușnad/tușnad|balș|baraolt|bârlad|beclean|beiuș|' +
    'bicaz|bistrița|blaj|bocșa|borșa|borsec|botoșani|brad|bragadiru|brăila|brașov|breaza|' +
    'brezoi|bucurești|buftea|buhuși|bușteni|buzău|buziaș|' +
    'calafat|călan|călărași|călimănești|câmpeni|câmpia turzii|câmpina|' +
    'câmpulung/câmpulung muscel/câmpulung argeș|câmpulung moldovenesc/câmpulung bucovina|' +
    'caracal|caransebeș|carei|cernavodă|chitila|cisnădie|cluj-napoca/cluj/napoca|codlea|' +
    'comănești|comarnic|constanța|copșa mică|corabia|costești|covasna|craiova|cugir|' +
    'curtea de argeș/curtea argeș|curtici|' +
    'darabani|dărmănești|dej|deta|deva|dorohoi|drăgășani|' +
    'drobeta-turnu severin/drobeta/turnu severin/severin/turnul severin/dr tr severin/dr turnu severin|' +
    'dumbrăveni|' +
    'eforie/eforie sud/eforie nord|' +
    'făgăraș|făget|fălticeni|făurei|fetești|fieni|filiași|focșani|' +
    'găești|galați|gheorgheni/ghiorgheni/gheorghieni|gherla|ghimbav|giurgiu|' +
    'gura humorului/humor|' +
    'hârlău|hârșova|hațeg|horezu|huedin|hunedoara|huși|' +
    'ianca|iași|iernut|ineu|însurăței|întorsura buzăului|isaccea|' +
    'jibou|jimbolia|' +
    'lipova|luduș|lugoj|lupeni|' +
    'măcin|măgurele|mangalia|mărășești|marghita|medgidia|mediaș|miercurea ciuc/miercurea|' +
    'mioveni|mizil|moinești|moldova nouă|moreni|motru|' +
    'nădlac|năsăud|năvodari|negrești/negrești vaslui|negrești-oaș|nehoiu|novaci|' +
    'ocna mureș/ocna|ocna sibiului|odobești|odorheiu secuiesc/odorhei/odorheiul secuiesc|' +
    'oltenița|onești|oradea|orăștie|oravița|orșova|oțelu roșu|otopeni|ovidiu|' +
    'panciu|pantelimon|pașcani|pecica|petrila|petroșani|piatra-neamț|pitești|ploiești|' +
    'plopeni|popești-leordeni/popești|predeal|pucioasa|' +
    'rădăuți|râmnicu sărat/rm sărat/râmnicul sărat|' +
    'râmnicu vâlcea/rm vâlcea/râmnic/râmnicul vâlcea/vâlcea|râșnov|recaș|reghin|reșița|roman|' +
    'roșiorii de vede/roșiori/roșiori de vede|rovinari|rupea|' +
    'săcele|salonta|sângeorz-băi/sângeorz|sânnicolau mare/sănnicolau/sânnicolaul mare|' +
    'satu mare|scornicești|sebeș|segarcea|sfântu gheorghe/sf gheorghe/sfântul gheorghe|sibiu|' +
    'sighetu marmației/sighet/sighetul marmației|sighișoara|simeria|' +
    'șimleu silvaniei/șimleu/șimleul silvaniei|sinaia|siret|slănic/slănic prahova|' +
    'slănic moldova|slatina|slobozia|sovata|strehaia|suceava|sulina|' +
    'țăndărei|târgoviște|târgu frumos/târgul frumos/tg frumos|târgu jiu/tg jiu/târgul jiu|' +
    'târgu lăpuș/târgul lăpuș/tg lăpuș|târgu mureș/tg mureș/târgul mureș|' +
    'târgu neamț/târgul neamț/tg neamț|târgu ocna/târgul ocna/tg ocna|' +
    'târgu secuiesc/târgul secuiesc/tg secuiesc|târnăveni|techirghiol|tecuci|teiuș|timișoara|' +
    'titu|toplița|topoloveni|tulcea|turda|turnu măgurele/turnu/turnul măgurele|' +
    'uricani|urlați|urziceni|' +
    'valea lui mihai|vălenii de munte/vălenii/văleni|vaslui|vatra dornei/dorna|victoria|' +
    'videle|vișeu de sus/vișeu/vișeul de sus|voluntari|vulcan|' +
    'zalău|zărnești|zimnicea|zlatna',
  nume:
    'adela|adelina|adina|adrian|adriana|alexandra|alexandru|alexia|alice|alin|alina|amalia|' +
    'ana|ana-maria|anastasia|anca|ancuța|andra|andreea|andrei|angela|anton|antonia|aurel|' +
    'aurelia|aurora|' +
    'barbu|beatrice|beniamin|bianca|bogdan|brândușa|' +
    'călin|camelia|carla|carmen|cătălin|cătălina|cezar|ciprian|clara|claudia|claudiu|' +
    'constanța|constantin|corina|cornel|cornelia|corneliu|cosmin|cosmina|costel|costin|' +
    'cristian|cristina|' +
    'damian|dan|dana|daniel|daniela|daria|darius|david|delia|denis|denisa|diana|doina|dorel|' +
    'dorin|dorina|doru|dragoș|dumitru|' +
    'ecaterina|eduard|elena|elisabeta|eliza|ema|emanuel|emanuela|emil|emilia|emma|eric|eugen|' +
    'eugenia|eva|' +
    'fabian|felicia|felix|filip|flavia|flavius|floarea|florentina|florica|florin|florina|' +
    'gabriel|gabriela|geanina|gelu|george|georgeta|georgiana|gheorghe|gina|grigore|' +
    'horia|' +
    'ileana|ilie|ilinca|ioan|ioana|ion|ionel|ionela|ionuț|iosif|irina|isabela|iulia|iulian|' +
    'iuliana|iustin|izabela|' +
    'larisa|laura|laurențiu|lavinia|lenuța|leonard|lia|liana|lidia|ligia|liliana|livia|liviu|' +
    'loredana|lorena|luca|lucia|lucian|luciana|luminița|' +
    'mădălin|mădălina|magdalena|maia|manuela|mara|marcel|marcela|margareta|maria|marian|' +
    'mariana|marilena|marin|marina|marinela|marius|marta|matei|mia|mihaela|mihai|mihail|' +
    'mihnea|mircea|mirela|miruna|monica|' +
    'nadia|narcisa|natalia|nelu|nicolae|nicoleta|nicu|niculina|nicușor|nina|' +
    'oana|octavian|olga|oliver|olivia|otilia|ovidiu|' +
    'patricia|paul|paula|pavel|petre|petrică|petronela|petru|' +
    'radu|rafael|raluca|ramona|rareș|raul|răzvan|rebeca|remus|robert|roberta|rodica|romeo|' +
    'roxana|ruxandra|' +
    'sabina|samuel|sanda|sara|sebastian|șerban|sergiu|silvia|silviu|simion|simona|smaranda|' +
    'sofia|sonia|sorin|sorina|ștefan|ștefania|stela|stelian|' +
    'tamara|tania|tatiana|teodor|teodora|theodor|tiberiu|titus|toma|traian|tudor|' +
    'valentin|valentina|valeria|valeriu|vasile|vasilica|vera|veronica|victor|victoria|' +
    'violeta|viorel|viorica|virgil|virginia|vlad|vladimir|' +
    'zoe',
  meserii:
    'actor|actriță|administrator|agent|agricultor|agronom|antrenor/personal trainer/trainer|' +
    'arbitru|arheolog|arhitect|artist|asistent|asistentă medicală|astronaut|aviator|avocat|' +
    'balerin|barman|bibliotecar|bijutier/juvelier|biolog|bodyguard/gardă de corp|' +
    'bonă/babysitter|brutar|bucătar|bucătăreasă/bucătăriță|' +
    'cântăreață|cântăreț|casier|casieriță|ceasornicar/orologier|cercetător|chelner|' +
    'chelneriță|chimist|chirurg|cioban|cizmar|coafeză|coafor/coafeur/hair stylist|cofetar|' +
    'comerciant|compozitor|consilier|constructor|contabil|cosmetician|croitor|' +
    'croitoreasă/croitoriță|curier|' +
    'dădacă|dansator|dentist|deputat|designer|detectiv|director|dirijor|doctor|doctoriță|' +
    'dulgher|' +
    'economist|educatoare|educator|electrician|' +
    'faianțar|farmacist|fermier|fierar|fizician|florar|florăreasă/florăriță|' +
    'fotbalist/jucător de fotbal|fotograf|frizer|funcționar|' +
    'ghid|grădinar|gunoier|' +
    'infirmier|inginer|instalator|învățătoare|învățător|' +
    'jandarm|judecător|jurist|jurnalist|' +
    'lăcătuș|lăutar|librar|' +
    'măcelar|maistru|manager|manichiuristă|marinar|maseur/masor|matematician|mecanic|' +
    'mecanic auto|medic|menajeră|militar|miner|ministru|moașă|model|muncitor|muzician|' +
    'notar|' +
    'ofițer|oftalmolog|olar|operator|optician|ospătar|ospătăriță|' +
    'pădurar|patiser|paznic|pediatru|pescar|pictor|pilot|poet|politician/om politic|' +
    'polițist/polițai|pompier|portar|poștaș/factor poștal|preot/popă|prezentator|primar|' +
    'procuror|profesoară|profesor/prof|programator|psihiatru|psiholog|' +
    'recepționer|regizor|reporter|' +
    'scriitor|sculptor|secretar|șofer|soldat|sportiv|stewardesă|stilist|stomatolog|strungar|' +
    'sudor|' +
    'tâmplar|tapițer|taximetrist/taxist|tehnician|tinichigiu|topograf|tractorist|traducător|' +
    'translator|' +
    'vameș|vânător|vânzătoare|vânzător|vatman/tramvaist|veterinar|vopsitor|' +
    'vulcanizator/vulcanizatorist|' +
    'ziarist|zidar|zoolog|zugrav',
  plante:
    'agave|albăstrea/albăstriță/vinețea|aloe vera/aloe|alun|anason|anemonă|arin|arnică|arțar|' +
    'azalee/azalea|' +
    'bambus|begonie|bonsai|brad|brândușă|brusture/brustur|bujor|bumbac|busuioc|' +
    'cactus|cais|cală/zantedeschia|camelie|cânepă|carpen|castan|cătină|cedru|chiparos|' +
    'ciclamen/cyclamen/ciclamă|cimbru|cireș|ciulin|clopoțel|' +
    'coada-șoricelului/coada-șoarecelui|crăiță/tagetes/vâzdoagă|crin|crizantemă|' +
    'dafin|dalie|dud|' +
    'fag|ferigă|ficus/plantă de cauciuc|floarea-soarelui|floare-de-colț/albumeală|frasin|' +
    'frezie/freesia|' +
    'gălbenele/calendula/gălbinele|garoafă|gerbera|ghiocel|gladiolă|gorun|grâu/boabe de grâu|' +
    'gura-leului|gutui|' +
    'hamei|hibiscus|hortensie|' +
    'iarbă|iasomie|iederă/edera|ienupăr|in|iris|' +
    'lăcrămioară/lăcrimioară/mărgăritar|lalea/tulipan|lămâi|lavandă/levănțică/lavandula|' +
    'liliac|lotus|lucernă|' +
    'mac|măceș/măcieș/trandafir sălbatic|magnolie|măr|mărar|margaretă|măslin/olivier|mentă|' +
    'mesteacăn|mimoză/mimosa|molid|monstera|mușcată/pelargonium/pelargonie|mușchi|' +
    'mușețel/romaniță|' +
    'nalbă|narcisă|nuc|nufăr|nu-mă-uita|' +
    'oleandru/leandru|orez|orhidee|orz|ovăz|' +
    'păducel|palmier|paltin|panseluță/pansele/panselă/pansea|păpădie|papură|păr|pătlagină|' +
    'pătrunjel|pelin|petunie|piersic|pin|platan|plop|porumb/păpușoi|primulă|prun|' +
    'răchită|rapiță|regina-nopții|rododendron|roiniță|rostopască|rozmarin|' +
    'salcâm/robinia|salcie|salvie|sânziană|scai|secară|soc|stânjenel/stânjen|stejar|stuf|' +
    'sunătoare|' +
    'tei|tisă|toporaș|traista-ciobanului|trandafir|trifoi|tufănică/tufănele|' +
    'tuia/arborele vieții/thuja/pomul vieții|tutun|' +
    'ulm|urzică|' +
    'valeriană|vâsc|violetă/viola|viorea/scilla|vișin|viță-de-vie|' +
    'zambilă|zmeur|zorele/ipomeea/zorea',
  sporturi:
    'aerobic|aikido|alergare/cursă|alpinism|arte marțiale|' +
    'aruncarea discului/aruncare cu discul|aruncarea greutății|' +
    'aruncarea suliței/aruncare cu sulița|atletism|automobilism|' +
    'badminton|baschet/basket|baseball|biatlon|biliard|bob/bobsled|bodybuilding|bowling|' +
    'box/pugilism|' +
    'caiac/kaiac/kayak|caiac-canoe|călărie/călărit|canoe|canotaj/barcă/vâslit|' +
    'ciclism/biciclete/bicicletă/cycling/mers pe bicicletă/mers cu bicicleta|cricket/criket|' +
    'cros|crossfit|culturism|curling|curse auto|' +
    'dans sportiv/dans|darts/dart|decatlon|' +
    'echitație/equitație|escaladă/cațărat/cățărare/escaladare/urcare pe stâncă|' +
    'fitness/sală|formula 1/f1|fotbal/soccer|fotbal american|fotbal pe plajă|frisbee/frizbi|' +
    'futsal/fotbal de sală|' +
    'gimnastică|gimnastică artistică|gimnastică ritmică|golf|' +
    'haltere/halterofilie/ridicare de greutăți/ridicarea greutăților/weightlifting|handbal|' +
    'heptatlon|hipism|hochei/hockey|hochei pe gheață|hochei pe iarbă|' +
    'înot/fluture/swimming|înot sincron|' +
    'jiu-jitsu/brazilian jiu-jitsu/bjj/ju jitsu|jogging|judo|' +
    'karate|karting/carting/kart/carturi|kendo|kickbox/kickboxing|' +
    'kitesurfing/kite/kitesurf/kiteboarding|krav maga|kung fu|' +
    'lupte/lupta|lupte greco-romane|lupte libere|' +
    'maraton|minifotbal|mma|motociclism|motocros/motocross|' +
    'natație|' +
    'oină|orientare sportivă/orientare turistică/orientare|' +
    'padel/paddle tenis|paintball|parapantă/zbor cu parapanta|' +
    'parașutism/săritura cu parașuta/lansare cu parașuta/parașută/skydiving|parkour/parcur|' +
    'patinaj/patine/skating|patinaj artistic|patinaj viteză/speed skating|pentatlon|' +
    'pescuit sportiv/pescuit|pilates|polo|polo pe apă/water polo|popice|' +
    'rafting|raliu/raliuri/rally|role/roller|rugby/rugbi|' +
    'șah/joc de șah|sanie/luge/saniuș|săritura cu prăjina/salt cu prăjina|' +
    'săritura în înălțime/salt în înălțime|săritura în lungime/salt în lungime|' +
    'sărituri în apă/sărituri/săritură în apă|schi/ski|schi alpin|schi fond|schi nautic|' +
    'scrimă|scufundări/scufundare/scuba diving|skateboard/skate/skateboarding|slalom|snooker|' +
    'snowboard/snowboarding|squash|ștafetă|sumo|surf/surfing|' +
    'taekwondo|tenis|tenis de masă/ping-pong|' +
    'tir/skeet/shooting/tras la țintă/trap/tragere la țintă|' +
    'tir cu arcul/tras cu arcul/tragere cu arcul|trambulină|trântă|triatlon|triplusalt|' +
    'volei/volley/volleyball/voleibal|volei pe plajă/beach volley/volei de plajă|' +
    'windsurfing/windsurf|' +
    'yoga',
  instrumente:
    'acordeon|armonică/harmonica|' +
    'balalaică|bandoneon|banjo|baterie|blocflaut/blockflöte/recorder|bongo/bongos|bucium|' +
    'castaniete/castanietă|caval/kaval|chitară/ghitară|chitară bas/bas/bas electric|' +
    'chitară clasică|chitară electrică|cimpoi|cinele/cinel/talgere/talger|clarinet|clavecin|' +
    'clopot|clopoței/clopoțel|cobză/kobza|contrabas/gordună|corn|corn englez|cornet|' +
    'corn francez|' +
    'dairea/daire/dairă|didgeridoo/didgeridu|djembe|drâmbă/morsing|' +
    'eufoniu/euphonium|' +
    'fagot/basson|flaut|fligorn/flugelhorn|fluier|' +
    'goarnă|gong|' +
    'harpă|' +
    'kazoo|keyboard/clape/keyboards|' +
    'lăută/luth|liră/lyra|' +
    'mandolină|maracas/maraca|marimba|metalofon|muzicuță|' +
    'nai/pan flute/fluier de pan/flaut de pan|' +
    'oboi|ocarină|orgă|orgă electronică|' +
    'percuție|pian/clavir/klavier/pianoforte|pianină|piculină/piccolo/flaut piccolo|' +
    'saxofon/sax|sintetizator/synth|sitar|surlă/zurnă|' +
    'țambal/cimbal|tambur|tamburină/tamburin|tam-tam|taragot/torogoată|theremin|timpan|' +
    'țiteră/citeră/zither|toacă|tobă/dobă|trianglu/triunghi/triangul|trombon|trompetă|tubă|' +
    'tulnic|' +
    'ukulele/ukelele/ukulelă|' +
    'vibrafon|vioară/scripcă/higheghe/violon|violă|violoncel/cello|vuvuzela|' +
    'xilofon/xylofon|' +
    'zurgălăi/zurgălău',
  mancaruri:
    'alivenci/alivancă|amandină|antricot/entrecote|ardei umpluți/ardei umplut|' +
    'aripioare de pui/aripioare/aripi de pui|' +
    'baclava|bacon|biftec/steak|biscuiți/biscuite/biscuit|borș|brânză|brânzoaică|' +
    'brioșă/brioche/cupcake/cupcakes/muffin/muffins|bruschete/bruschetă|budincă/pudding|bulz|' +
    'burger|burrito|' +
    'caltaboș|cârnați/cârnăciori/cârnat|carne|cartofi prăjiți/cartofi|cașcaval/cașcavele|' +
    'cașcaval pane|ceafă de porc/ceafă|cheesecake|chiflă|chiftele/chiftea/chifteluțe|' +
    'ciocolată|ciorbă|ciorbă de burtă|ciorbă de fasole|ciorbă de legume|ciorbă de perișoare|' +
    'ciorbă de pește|ciulama|clătite/clătită/crepe|compot|cordon bleu/pui gordon bleu|cotlet|' +
    'covrigi/covrig|cozonac|cremă de zahăr ars|cremșnit/millefeuille|' +
    'crenvurști/cremvurști/crenvurșt|croissant/croasant|' +
    'drob|dulceață/dulcețuri|' +
    'ecler|' +
    'falafel|fasole bătută/fasole|fasole cu ciolan|ficat|focaccia/foccacia|fondue|frigărui|' +
    'friptură/porc la tavă|fructe de mare|fursecuri/fursec|' +
    'găluște/dumplings/knedle|gem|ghiveci/ghivece|gnocchi/gnochi/gnocci|' +
    'gogoși/gogoașă/donut/donuts/pancove|grătar|griș cu lapte/griș|gulaș|' +
    'halva|hamburger|hot dog/hot dogs|humus/hummus|' +
    'iahnie|iaurt/lapte acru/lapte prins|icre/taramasalata|înghețată/gelato|' +
    'jambon/jamon|jumări/jumere|' +
    'kebab/chebap/chebab/kebap|' +
    'langoș|lapte de pasăre|lasagna|lipie/pita|' +
    'macaroane|macaroane cu brânză/mac and cheese|maioneză|mămăligă/mămăliguță/polenta|' +
    'mămăligă cu brânză|mâncare de cartofi|mâncare de fasole|mâncare de mazăre|marmeladă|' +
    'merdenele/merdenea|mici/mititei/mic/mititel|mucenici/mucenic|mujdei|murături/murătură|' +
    'musaca/moussaka|' +
    'negresă/brownie/brownies|' +
    'ochiuri/ouă ochiuri/ochi de ou/ou ochi/ouă prăjite|omletă|orez|' +
    'orez cu lapte/lapte cu orez|ostropel|ouă fierte/ou|ouă umplute|' +
    'paella|pâine|pandișpan|papanași/papanaș|papricaș|parizer|pârjoale/pârjoală|paste/pasta|' +
    'pastramă|pate/pateu|perișoare/perișoară|pește prăjit|piept de pui|piftie|' +
    'pilaf/pui cu orez|piure|pizza|plăcintă|pomana porcului|popcorn/floricele|prăjitură|' +
    'pui la cuptor/pui|pulpe de pui/pulpă de pui/pulpe/pulpă|' +
    'răcituri/răcitură|rasol|ravioli/raviole|risotto/risoto|ruladă|' +
    'salam|salată|salată de boeuf/boeuf/salată boeuf|salată de vinete/vinete|' +
    'sandviș/sandvici/sandwich|șaorma/shaorma|saramură|sarmale/sărmăluțe/varză umplută/sarma|' +
    'savarină|scovergi|slănină|smântână|șnițel|spaghete/spaghetti|ștrudel|șuncă|supă|' +
    'supă cremă|supă de pui|sushi|' +
    'taco/tacos|tăiței/noodles/nudle/tăieței/tăițel|tartă|telemea|tiramisu|tobă|tocană|' +
    'tocăniță|tochitură|tort|tortilla/tortilă|turtă dulce|' +
    'unt|urdă|' +
    'vafe/gofre/gofră/vafă/waffles/waffle|varză călită/varză/mâncare de varză|' +
    'zacuscă|zeamă',
  obiecte:
    'abajur|ac|acvariu|aer condiționat/aparat de aer condiționat|agendă|album|' +
    'aparat foto/aparat de fotografiat/cameră foto|aplică|aragaz/mașină de gătit|ascuțitoare|' +
    'aspirator|așternut|ață|' +
    'balansoar|baterie|bec|bibelou|bibliotecă|birou|blender|boiler|bol|borcan|' +
    'bormașină/mașină de găurit|boxă|brichetă|bufet|burete|' +
    'cablu|cadă|cafetieră|caiet|calculator/computer/unitate pc|calorifer|cană/cănuță|canapea|' +
    'candelabru|cântar|capac|carte/cărticică|căști|castron|ceainic|cearșaf/cearceaf|' +
    'ceas/smartwatch|ceașcă/ceșcuță|cheie/cheiță|chibrit|chiuvetă|ciocan|clanță|clește|' +
    'comodă|congelator|coș|coș de gunoi|covor|cratiță/crăticioară|creion|cuier|cuptor|' +
    'cuptor cu microunde/microunde|cutie/cutiuță|cuțit/cuțitaș|cuvertură|' +
    'desfăcător|detergent|difuzor|dop|dormeză|draperie|dulap/dulăpior|duș|' +
    'espressor/espresor/expressor/mașină de cafea|etajeră|evantai|' +
    'făcăleț|făraș|farfurie|față de masă|fereastră|fier de călcat/fier/mașină de călcat|' +
    'foarfecă/secator|fotoliu|frigider|friteuză|furculiță|' +
    'găleată/găletușă|geam|geantă/gentuță|ghiveci/ghivece|grătar|' +
    'halat|hârtie igienică|hotă|' +
    'ibric|icoană|imprimantă|întrerupător/șalter|' +
    'jaluzele/jaluzea/transperant|jucărie|' +
    'lacăt|ladă/ladiță/lădoi|lampă/lămpiță|lampadar|lanternă|laptop/notebook|lavetă|' +
    'lenjerie de pat|lighean|lingură|linguriță/lingurință|lumânare/lumânărică|lustră|' +
    'masă|mașină de cusut|mașină de spălat|mașină de spălat vase|măsuță|mătură/măturică|' +
    'mixer|mobilă|mochetă|monitor|mop|mouse|' +
    'noptieră|' +
    'oală/olcuță|oală sub presiune|oglindă/oglinjoară|oliță|' +
    'pahar|pantofar|papuc/târlici|pat|pătură|pendulă|perdea/perdeluță|perie|' +
    'periuță de dinți/periuță|pernă/pernuță/perină|pieptene/pieptăne/pieptănuș/pieptăn|pix|' +
    'plapumă|platou/tortar|plită|polonic|prăjitor de pâine/toster/prăjitor/toaster|' +
    'prelungitor|preș|priză|prosop|' +
    'radiator|radio|raft/policioară|ramă|râșniță/moară de cafea|răzătoare|robinet|' +
    'robot de bucătărie|router|' +
    'saltea/salteaua/salteluță|șampon|săpun|scară|scaun|scrumieră|seif|șemineu|' +
    'sertar/sertăraș|șervețel|sfeșnic|șifonier|sită|sobă/sobiță|sofa/sofaua|solniță|' +
    'sticlă/sticluță|stilou|storcător|strecurătoare|șurubelniță|' +
    'tabletă/ipad|tablou|taburet/tabure|tacâm/set de tacâmuri|tapet|tastatură|tavă/tăviță|' +
    'tel|telecomandă/telecomenzi|telefon/celular/iphone/smartphone|televizor/tv/smart tv|' +
    'termometru|termos|tigaie|tirbușon|toaletă/veceu/wc/closet|tocător/fund de lemn|' +
    'ulcior/urcior|umbrelă/umbreluță|umeraș|ușă/ușiță|uscător de păr/feon/foehn/foen/fon|' +
    'uscător de rufe/uscător|' +
    'valiză/troler/troller/valijoară|vas|vază|veioză|ventilator|veselă|vitrină|' +
    'zaharniță|zăvor',
};
