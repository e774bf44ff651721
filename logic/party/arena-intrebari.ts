/*
 * Turns a block of quiz text into question objects while the module loads and hands them to the
 * bank module through setQuestions. Each row of the text is trimmed, cut at the vertical bars,
 * checked for its number of fields and mapped to a category, a question, one right answer and a
 * list of wrong ones. Importing the module is therefore enough to fill the bank, with no function
 * to call afterwards. The statements depend on their order, since the text must exist before it is
 * parsed and the array before it is handed over. The same array is also exported for callers that
 * want to read it directly.
 */
import { type Question, setQuestions } from './arena/bank.ts';

// One question per line: category|question|right answer|wrong|wrong|wrong. Use only facts that
// don't change over time. If the answers are numbers, the right one may be the lowest, the highest
// or in between, so that its rank gives no hint.

const TEXT = `
Geografie|Ce fluviu străbate Parisul?|Sena|Rinul|Loara|Ronul
Geografie|În ce țară se află vulcanul Etna?|Italia|Grecia|Spania|Islanda
Geografie|Ce munți despart Franța de Spania?|Pirineii|Alpii|Apeninii|Vosgii
Geografie|Care este capitala Australiei?|Canberra|Sydney|Melbourne|Perth
Geografie|Ce ocean se întinde între Africa și Australia?|Indian|Atlantic|Pacific|Arctic
Geografie|Ce canal leagă Marea Mediterană de Marea Roșie?|Suez|Panama|Corint|Kiel
Geografie|Care este cel mai mic continent?|Australia|Europa|Antarctica|America de Sud
Geografie|Ce oraș este așezat pe două continente?|Istanbul|Atena|Ankara|Beirut
Geografie|Ce strâmtoare desparte Spania de Maroc?|Gibraltar|Bosfor|Bering|Magellan
Geografie|Care este capitala Canadei?|Ottawa|Toronto|Montreal|Vancouver
Geografie|Care este cea mai mare insulă din lume?|Groenlanda|Madagascar|Borneo|Noua Guinee
Geografie|Prin ce oraș trece meridianul zero?|Londra|Paris|Lisabona|Dublin
Geografie|În ce oraș se află Podul Carol?|Praga|Budapesta|Viena|Bratislava
Geografie|Cu câte state se învecinează Portugalia?|1|2|3|4
Geografie|Ce oraș italian este clădit pe peste o sută de insulițe?|Veneția|Napoli|Genova|Pisa
Geografie|Prin câte capitale trece Dunărea?|4|1|2|3
Geografie|În ce țară se află muntele Kilimanjaro?|Tanzania|Kenya|Etiopia|Uganda
Geografie|Care este cel mai adânc lac din lume?|Baikal|Tanganyika|Victoria|Titicaca
Geografie|Ce țară cuprinde Sumatra, Java și Bali?|Indonezia|Malaysia|Filipine|Thailanda
Geografie|Care este cel mai lung lanț muntos de pe uscat?|Anzii|Himalaya|Munții Stâncoși|Uralii
Geografie|Care dintre aceste „mări” este, de fapt, un lac?|Marea Moartă|Marea Roșie|Marea Neagră|Marea Baltică
Geografie|Ce țară are pe steag un cedru?|Liban|Cipru|Siria|Iordania
Geografie|Ce capitală s-a numit odinioară Edo?|Tokyo|Seul|Beijing|Hanoi
Geografie|Ce țară are capitala la Ulan Bator?|Mongolia|Kazahstan|Nepal|Bhutan
Geografie|Ce fluviu se varsă în Marea Caspică?|Volga|Donul|Niprul|Obi
Geografie|Ce țară s-a numit Ceylon până în 1972?|Sri Lanka|Myanmar|Bangladesh|Cambodgia
Geografie|Ce oraș american s-a numit la început Noul Amsterdam?|New York|Boston|Chicago|Philadelphia
Geografie|Câte stele are steagul Chinei?|5|1|3|4
Geografie|Pe ce fluviu se află cascada Victoria?|Zambezi|Nil|Congo|Niger
Geografie|Ce țară administrează Insula Paștelui?|Chile|Peru|Ecuador|Noua Zeelandă
Geografie|Ce țară este înconjurată complet de Africa de Sud?|Lesotho|Eswatini|Botswana|Malawi
Geografie|Cu câte state se învecinează Elveția?|5|6|7|8
Geografie|Ce insulă împart Haiti și Republica Dominicană?|Hispaniola|Jamaica|Puerto Rico|Guadelupa
Geografie|Ce țară are un steag care nu este patrulater?|Nepal|Elveția|Vatican|Qatar
Geografie|Care este cel mai înalt munte din America de Sud?|Aconcagua|Chimborazo|Cotopaxi|Huascarán
Geografie|Ce țară sud-americană are țărm și la Pacific, și la Marea Caraibilor?|Columbia|Ecuador|Venezuela|Peru
Geografie|Ce mare este mărginită de curenți oceanici, nu de țărmuri?|Marea Sargaselor|Marea Tasman|Marea Coralilor|Marea Arabiei
Geografie|Ce stat european are numai vecini fără ieșire la mare?|Liechtenstein|Luxemburg|Andorra|Slovacia
România|Ce culori are șnurul tradițional de mărțișor?|Alb și roșu|Alb și albastru|Roșu și verde|Galben și roșu
România|Pe câte decembrie este Ziua Națională a României?|1|10|22|30
România|Cine a scris poemul „Luceafărul”?|Mihai Eminescu|George Coșbuc|Vasile Alecsandri|Octavian Goga
România|Care este cel mai înalt vârf din România?|Moldoveanu|Negoiu|Omu|Parângul Mare
România|În ce oraș se află Castelul Peleș?|Sinaia|Bușteni|Predeal|Azuga
România|În ce oraș se află Biserica Neagră?|Brașov|Sibiu|Sighișoara|Mediaș
România|Cine a scris „Amintiri din copilărie”?|Ion Creangă|Ioan Slavici|Mihail Sadoveanu|Ion Luca Caragiale
România|Ce culoare a făcut celebră Mănăstirea Voroneț?|Albastru|Verde|Roșu|Auriu
România|De la ce domnitor vine numele contelui Dracula?|Vlad Țepeș|Petru Rareș|Mihnea cel Rău|Radu cel Frumos
România|Cu câte state se învecinează România?|5|4|6|7
România|În ce munți se află Babele și Sfinxul?|Bucegi|Făgăraș|Ceahlău|Retezat
România|În câte brațe principale se desface Dunărea în Deltă?|3|4|5|7
România|Cine a fost primul rege al României?|Carol I|Ferdinand I|Alexandru Ioan Cuza|Mihai I
România|În ce oraș a izbucnit Revoluția din decembrie 1989?|Timișoara|București|Sibiu|Cluj-Napoca
România|Ce castel se află în orașul Hunedoara?|Castelul Corvinilor|Castelul Bran|Castelul Cantacuzino|Castelul Bánffy
România|În ce sat din Maramureș se află Cimitirul Vesel?|Săpânța|Bârsana|Botiza|Ieud
România|Ce animal apare pe stema istorică a Moldovei?|Bourul|Ursul|Cerbul|Lupul
România|Ce oraș de azi se numea în Antichitate Tomis?|Constanța|Mangalia|Tulcea|Galați
România|Cine a compus cele două „Rapsodii române”?|George Enescu|Ciprian Porumbescu|Dinu Lipatti|Gheorghe Dima
România|În ce oraș se află „Masa tăcerii”?|Târgu Jiu|Craiova|Deva|Râmnicu Vâlcea
România|Ce dans ritual se joacă de Rusalii?|Călușul|Sârba|Brâul|Geamparalele
România|Cine a scris versurile imnului național?|Andrei Mureșanu|Vasile Alecsandri|Ciprian Porumbescu|Octavian Goga
România|Cum se numea, în legendă, soția Meșterului Manole?|Ana|Ileana|Vitoria|Floarea
România|Ce obiect a brevetat Petrache Poenaru în 1827?|Stiloul|Parașuta|Chibritul|Mașina de scris
România|Cine a zburat în 1906, lângă Paris, cu un avion făcut de el?|Traian Vuia|Aurel Vlaicu|Henri Coandă|George Valentin Bibescu
România|Ce munți traversează șoseaua Transalpina?|Parâng|Făgăraș|Rodnei|Călimani
România|Care este singurul lac din România aflat într-un crater vulcanic?|Sfânta Ana|Lacul Roșu|Bâlea|Vidraru
România|Care era capitala lui Decebal?|Sarmizegetusa Regia|Buridava|Drobeta|Apulum
România|În ce județ se află Peștera Urșilor?|Bihor|Alba|Cluj|Gorj
România|Ce ține în cioc acvila de pe stema României?|O cruce|O sabie|Un inel|O ramură de măslin
România|Ce râu străbate defileul dintre Turnu Roșu și Cozia?|Oltul|Jiul|Argeșul|Mureșul
România|Din ce țară veneau talerii cu leu, care au dat numele monedei noastre?|Olanda|Austria|Polonia|Suedia
Istorie|Cu ce animale de război a trecut Hannibal Alpii?|Elefanți|Cămile|Rinoceri|Zimbri
Istorie|În ce an s-a încheiat al Doilea Război Mondial?|1945|1918|1939|1943
Istorie|Ce regină a Egiptului s-a aliat cu Cezar, apoi cu Marc Antoniu?|Cleopatra|Nefertiti|Hatșepsut|Nefertari
Istorie|Ce oraș roman a fost îngropat de Vezuviu în anul 79?|Pompei|Ostia|Capua|Ravenna
Istorie|În ce an a ajuns Columb prima oară în America?|1492|1521|1588|1607
Istorie|În ce an a căzut Zidul Berlinului?|1989|1979|1985|1991
Istorie|În ce an s-a înfăptuit Marea Unire?|1918|1866|1877|1907
Istorie|Ce împărat roman a cucerit Dacia?|Traian|Hadrian|Aurelian|Nero
Istorie|Ce domnitor a unit cele trei țări române în 1600?|Mihai Viteazul|Ștefan cel Mare|Vlad Țepeș|Mircea cel Bătrân
Istorie|Ce popor a ridicat orașul Machu Picchu?|Incașii|Mayașii|Aztecii|Olmecii
Istorie|Ce boală a fost numită „Moartea Neagră”?|Ciuma|Holera|Variola|Malaria
Istorie|Pe ce insulă a murit Napoleon?|Sfânta Elena|Elba|Corsica|Malta
Istorie|În ce oraș a fost asasinat arhiducele Franz Ferdinand?|Sarajevo|Viena|Belgrad|Zagreb
Istorie|În ce an a fost ales Cuza domn în ambele principate?|1859|1848|1864|1871
Istorie|Ce oraș a fost capitala Imperiului Bizantin?|Constantinopol|Atena|Antiohia|Alexandria
Istorie|Câte soții a avut regele Henric al VIII-lea?|6|2|3|4
Istorie|Ce închisoare pariziană a fost luată cu asalt în iulie 1789?|Bastilia|Conciergerie|La Santé|Temple
Istorie|Ce faraon a avut mormântul găsit aproape neatins în 1922?|Tutankhamon|Ramses al II-lea|Keops|Akhenaton
Istorie|Ce marfă a dat numele vechiului drum dintre China și Mediterana?|Mătasea|Ceaiul|Porțelanul|Hârtia
Istorie|Cine conducea, la plecarea din 1519, prima expediție în jurul lumii?|Magellan|Vasco da Gama|Francis Drake|James Cook
Istorie|Cine a fost supranumit „Biciul lui Dumnezeu”?|Attila|Alaric|Hannibal|Xerxes
Istorie|Cine a fost primul împărat roman?|Augustus|Iulius Cezar|Tiberiu|Caligula
Istorie|Unde i-a învins Ștefan cel Mare pe otomani, în ianuarie 1475?|Vaslui|Războieni|Rovine|Călugăreni
Istorie|În ce an a căzut Imperiul Roman de Apus?|476|117|313|395
Istorie|Câți ani a durat, de fapt, Războiul de 100 de Ani?|116|100|131|148
Istorie|Ce popor a întemeiat Cartagina?|Fenicienii|Grecii|Egiptenii|Perșii
Știință|Care este cea mai mare planetă din sistemul solar?|Jupiter|Saturn|Neptun|Pământul
Știință|Care este simbolul chimic al aurului?|Au|Ag|Al|Ar
Știință|Câte camere are inima omului?|4|1|2|3
Știință|Ce vitamină produce pielea la soare?|Vitamina D|Vitamina A|Vitamina C|Vitamina K
Știință|Cine a formulat teoria relativității?|Albert Einstein|Isaac Newton|Niels Bohr|Max Planck
Știință|Ce instrument măsoară presiunea atmosferică?|Barometrul|Higrometrul|Anemometrul|Seismograful
Știință|Ce element chimic alcătuiește diamantul?|Carbonul|Siliciul|Calciul|Titanul
Știință|Ce metal este lichid la temperatura camerei?|Mercurul|Plumbul|Zincul|Staniul
Știință|Ce gaz ocupă cea mai mare parte a aerului?|Azotul|Oxigenul|Argonul|Dioxidul de carbon
Știință|Cine a descoperit penicilina?|Alexander Fleming|Louis Pasteur|Robert Koch|Edward Jenner
Știință|Câte oase are, de obicei, un om adult?|206|254|306|412
Știință|Cine a fost al doilea om care a pășit pe Lună?|Buzz Aldrin|Michael Collins|Iuri Gagarin|John Glenn
Știință|Care este cea mai fierbinte planetă din sistemul solar?|Venus|Mercur|Marte|Saturn
Știință|Ce metal alcătuiește cea mai mare parte a miezului Pământului?|Fierul|Aluminiul|Cuprul|Plumbul
Știință|Ce savantă a luat Premiul Nobel și la fizică, și la chimie?|Marie Curie|Lise Meitner|Rosalind Franklin|Dorothy Hodgkin
Știință|Cine a publicat în 1869 un tabel periodic al elementelor?|Mendeleev|Lavoisier|Dalton|Avogadro
Știință|Câți cromozomi are o celulă obișnuită a corpului omenesc?|46|23|32|64
Știință|Ce formă are molecula de ADN?|Dublă elice|Triplă elice|Foaie pliată|Lanț ramificat
Știință|Cum se numește trecerea directă din solid în gaz?|Sublimare|Condensare|Topire|Fierbere
Știință|Cam câte minute face lumina de la Soare până la Pământ?|8|20|45|90
Știință|Ce organ produce bila?|Ficatul|Vezica biliară|Pancreasul|Splina
Știință|Ce pH are apa pură, la 25 °C?|7|5|9|14
Știință|Care este cel mai mic os din corpul omenesc?|Scărița|Nicovala|Ciocanul|Coccisul
Știință|Ce grupă de sânge are donatorul universal?|0 negativ|AB pozitiv|A negativ|B pozitiv
Știință|Câți sateliți naturali are Marte?|2|0|1|4
Știință|Ce culoare are apusul de soare pe Marte?|Albastru|Roșu|Verde|Violet
Știință|Ce planetă are densitatea mai mică decât a apei?|Saturn|Jupiter|Venus|Neptun
Știință|Ce planetă se rotește aproape culcată pe orbită?|Uranus|Marte|Jupiter|Neptun
Știință|Cine a publicat în 1543 un model al lumii cu Soarele în centru?|Copernic|Galilei|Kepler|Ptolemeu
Natură|Câte picioare are un păianjen?|8|6|10|12
Natură|Ce copac face ghindă?|Stejarul|Fagul|Castanul|Nucul
Natură|Care este cel mai rapid animal de pe uscat?|Ghepardul|Leul|Calul|Struțul
Natură|Care este cel mai mare animal din zilele noastre?|Balena albastră|Elefantul african|Cașalotul|Rechinul-balenă
Natură|Ce mănâncă mai ales ursul panda?|Bambus|Eucalipt|Pește|Miere
Natură|Ce pasăre își lasă ouăle în cuiburile altora?|Cucul|Pupăza|Graurul|Mierla
Natură|Care dintre aceste animale nu trăiește în Arctica?|Pinguinul|Morsa|Narvalul|Vulpea polară
Natură|Ce mamifer depune ouă?|Ornitorincul|Cangurul|Tatuul|Leneșul
Natură|De unde își ia pasărea flamingo culoarea roz?|Din hrană|De la soare|Din apa sărată|Din nămol
Natură|Câte inimi are caracatița?|3|1|2|8
Natură|Ce mamifer zboară cu adevărat, nu doar planează?|Liliacul|Veverița zburătoare|Lemurul zburător|Petaurul
Natură|Ce pasăre poate zbura cu spatele înainte?|Colibriul|Rândunica|Șoimul|Porumbelul
Natură|Ce frunze mănâncă viermele de mătase?|De dud|De tei|De salcie|De stejar
Natură|Pe ce insulă trăiesc lemurii în sălbăticie?|Madagascar|Borneo|Sri Lanka|Tasmania
Natură|Câte aripi are o albină?|4|2|6|8
Natură|Ce pește urcă din ocean în râul natal ca să-și depună icrele?|Somonul|Tonul|Codul|Heringul
Natură|La ce animal masculul poartă puii până la naștere?|Căluțul de mare|Cangurul|Delfinul|Castorul
Natură|Câte compartimente are stomacul vacii?|4|1|2|3
Natură|Ce arbore este cel mai înalt din lume?|Sequoia|Baobabul|Bradul|Cedrul de Liban
Natură|Care dintre aceste animale are amprente aproape ca ale omului?|Koala|Ratonul|Castorul|Ursul brun
Natură|Ce ciupercă are pălăria roșie cu puncte albe?|Muscarița|Hribul|Gălbiorul|Zbârciogul
Natură|Cum se numește femela cerbului?|Ciută|Mioară|Junincă|Scroafă
Natură|Ce culoare are pielea ursului polar, sub blană?|Neagră|Albă|Roz|Cenușie
Natură|Ce conifer își pierde acele toamna?|Zada|Bradul|Molidul|Pinul
Sport|Câți jucători are în teren o echipă de fotbal?|11|8|9|10
Sport|Câte cercuri are simbolul olimpic?|5|6|7|8
Sport|Ce gimnastă a primit prima notă 10 la Jocurile Olimpice?|Nadia Comăneci|Olga Korbut|Nellie Kim|Ecaterina Szabo
Sport|Ce piesă de șah poate sări peste altele?|Calul|Nebunul|Turnul|Dama
Sport|La ce sport se freacă gheața cu mături?|Curling|Hochei|Bob|Patinaj viteză
Sport|Ce echipă de fotbal a câștigat Cupa Campionilor Europeni în 1986?|Steaua București|FC Barcelona|Juventus|Liverpool
Sport|Ce culoare are tricoul liderului în Turul Franței?|Galben|Verde|Roz|Alb
Sport|Câte puncte aduce o aruncare liberă reușită la baschet?|1|2|3|4
Sport|În ce oraș s-au ținut primele Jocuri Olimpice moderne?|Atena|Paris|Londra|Roma
Sport|Pe ce suprafață se joacă la Roland Garros?|Zgură|Iarbă|Ciment|Parchet
Sport|Ce stil de înot este cel mai rapid?|Craul|Fluture|Spate|Bras
Sport|În ce se arunca mingea la primul meci de baschet?|Coșuri de piersici|Găleți de lemn|Butoaie|Năvoade
Sport|Ce sport a încercat un astronaut pe Lună, în 1971?|Golf|Tenis|Fotbal|Baschet
Sport|Câți metri are un maraton?|42.195|38.500|40.000|41.250
Sport|Câte găuri se joacă într-o rundă completă de golf?|18|9|12|15
Sport|În ce sport a strălucit Elisabeta Lipă?|Canotaj|Gimnastică|Atletism|Scrimă
Sport|Ce țară a câștigat primul Campionat Mondial de fotbal, în 1930?|Uruguay|Brazilia|Argentina|Italia
Sport|Câte bile roșii sunt pe masă la începutul unei partide de snooker?|15|16|18|21
Sport|Cum se numea la naștere Muhammad Ali?|Cassius Clay|Joe Frazier|George Foreman|Sonny Liston
Sport|Câte probe are heptatlonul?|7|5|8|10
Cultură generală|Ce pierde Cenușăreasa când fuge de la bal?|Un pantof|Un inel|O mănușă|Un cercel
Cultură generală|Cine a pictat „Mona Lisa”?|Leonardo da Vinci|Michelangelo|Rafael|Botticelli
Cultură generală|Ce zeu grec stăpânea mările?|Poseidon|Hades|Ares|Hermes
Cultură generală|În ce oraș se petrece „Romeo și Julieta”?|Verona|Veneția|Florența|Roma
Cultură generală|Ce semn zodiacal se află între Leu și Balanță?|Fecioara|Racul|Scorpionul|Taurul
Cultură generală|Cine a scris „Micul Prinț”?|Antoine de Saint-Exupéry|Jules Verne|Victor Hugo|Hans Christian Andersen
Cultură generală|La ce instrument a devenit celebru Gheorghe Zamfir?|Nai|Caval|Țambal|Cobză
Cultură generală|Câte coarde are o vioară?|4|5|6|7
Cultură generală|Ce detectiv a fost creat de Agatha Christie?|Hercule Poirot|Sherlock Holmes|Jules Maigret|Philip Marlowe
Cultură generală|Câte linii are portativul?|5|4|6|7
Cultură generală|Cine a pictat „Noaptea înstelată”?|Vincent van Gogh|Claude Monet|Paul Cézanne|Paul Gauguin
Cultură generală|Din ce țară vine tangoul?|Argentina|Spania|Cuba|Portugalia
Cultură generală|Cum se numește submarinul căpitanului Nemo?|Nautilus|Pequod|Argo|Bounty
Cultură generală|Cine a compus concertele „Anotimpurile”?|Antonio Vivaldi|Johann Sebastian Bach|Frédéric Chopin|Georg Friedrich Händel
Cultură generală|Ce trebuia să urce Sisif, la nesfârșit, pe munte?|Un bolovan|O amforă cu apă|Un car cu lemne|O statuie
Cultură generală|Cine a proiectat Sagrada Familia din Barcelona?|Antoni Gaudí|Le Corbusier|Gustave Eiffel|Joan Miró
Cultură generală|Care dintre cele șapte minuni antice mai stă în picioare?|Marea Piramidă din Giza|Colosul din Rodos|Farul din Alexandria|Templul lui Artemis
Cultură generală|Câte clape are un pian obișnuit?|88|64|72|80
Cultură generală|Cine a sculptat „Domnișoara Pogany”?|Constantin Brâncuși|Auguste Rodin|Alberto Giacometti|Henry Moore
Cultură generală|Cine este al treilea muschetar, alături de Athos și Porthos?|Aramis|D’Artagnan|Rochefort|Planchet
Cultură generală|Ce fel de animal este Moby Dick?|Cașalot|Orcă|Rechin|Morsă
Cultură generală|Ce monument din Paris trebuia să fie demontat după 20 de ani?|Turnul Eiffel|Arcul de Triumf|Panteonul|Obeliscul din Luxor
Cultură generală|Ce operă de Verdi se petrece în Egiptul antic?|Aida|Nabucco|Rigoletto|Traviata
Cultură generală|Câte simfonii a terminat Beethoven?|9|5|12|41
Cultură generală|Ce admiră japonezii în sărbătoarea numită hanami?|Cireșii în floare|Luna plină|Lampioanele pe apă|Prima zăpadă
Cultură generală|Cum se numește calul lui Don Quijote?|Rocinante|Bucefal|Pegas|Babieca
Cultură generală|Cine îl călăuzește pe Dante prin Infern?|Vergiliu|Homer|Ovidiu|Aristotel
Matematică|Cât fac 7 ori 8?|56|48|54|63
Matematică|Câte grade au împreună unghiurile unui triunghi?|180|90|270|360
Matematică|La o cursă îl întreci pe al doilea. Pe ce loc ajungi?|2|1|3|4
Matematică|Cum se numește triunghiul cu toate laturile egale?|Echilateral|Isoscel|Scalen|Dreptunghic
Matematică|Câte secunde are o oră?|3.600|360|1.440|2.400
Matematică|Care este singurul număr prim par?|2|4|6|8
Matematică|Câte muchii are un cub?|12|6|8|10
Matematică|Cum se numește latura care stă în fața unghiului drept?|Ipotenuză|Catetă|Mediană|Bisectoare
Matematică|Ce număr urmează în șirul 1, 1, 2, 3, 5, 8?|13|11|12|16
Matematică|Câte zerouri are un miliard?|9|6|8|12
Matematică|Ce literă grecească notează raportul dintre lungimea cercului și diametru?|Pi|Fi|Sigma|Omega
Matematică|Ce număr se scrie XC cu cifre romane?|90|40|60|110
Matematică|Cât este 2 la puterea a zecea?|1.024|512|1.000|2.048
Matematică|Care este cel mai mic număr natural cu trei cifre diferite?|102|100|101|123
Matematică|Cine a scris „Elementele”, temelia geometriei clasice?|Euclid|Pitagora|Arhimede|Thales
Matematică|Cât fac, adunate, toate numerele de la 1 la 100?|5.050|4.950|5.000|10.100
Matematică|Câte diagonale are un hexagon?|9|12|15|18
Matematică|Un preț de 100 de lei crește cu 10%, apoi scade cu 10%. La câți lei ajunge?|99|100|101|110
Matematică|5 pisici prind 5 șoareci în 5 minute. În câte minute prind 10 pisici 10 șoareci?|5|1|10|20
Matematică|O cărămidă cântărește 1 kg plus jumătate din greutatea ei. Câte kilograme are?|2|1|1,5|3
Limba română|Ce înseamnă „a bate apa în piuă”?|A vorbi fără rost|A munci din greu|A se certa|A cheltui prea mult
Limba română|Care cuvânt este opusul lui „efemer”?|Veșnic|Trecător|Fragil|Vesel
Limba română|Cum se numește meșterul care face butoaie?|Dogar|Rotar|Olar|Șelar
Limba română|Ce figură de stil dă lucrurilor însușiri omenești?|Personificarea|Comparația|Hiperbola|Repetiția
Limba română|Care cuvânt se citește la fel și de la coadă la cap?|Cojoc|Cocor|Covor|Cocoș
Limba română|Câte litere are alfabetul limbii române?|31|24|26|28
Limba română|Ce parte de vorbire este „repede” în „aleargă repede”?|Adverb|Adjectiv|Verb|Prepoziție
Limba română|Cum spunem corect: „Azi eu … un joc nou”?|Creez|Crez|Creiez|Creau
Limba română|Câte cazuri are substantivul românesc?|5|3|4|6
Limba română|Care dintre aceste cuvinte este scris corect?|Repercusiune|Repercursiune|Reprecusiune|Repercuțiune
Limba română|Din ce limbă a venit la noi cuvântul „ciorap”?|Turcă|Latină|Maghiară|Franceză
Tehnologie|Ce face, de obicei, combinația de taste Ctrl+Z?|Anulează ultima acțiune|Salvează fișierul|Închide fereastra|Caută în text
Tehnologie|Câți biți are un octet?|8|10|16|32
Tehnologie|Cine a brevetat telefonul în 1876?|Alexander Graham Bell|Thomas Edison|Nikola Tesla|Guglielmo Marconi
Tehnologie|Ce animal este mascota sistemului Linux?|Pinguinul|Vulpea|Elefantul|Cameleonul
Tehnologie|Cine a tipărit la Mainz o Biblie celebră, în secolul al XV-lea?|Johannes Gutenberg|Martin Luther|Albrecht Dürer|Nicolaus Copernic
Tehnologie|Ce memorie se golește când oprești calculatorul?|RAM|ROM|SSD|HDD
Tehnologie|Cine a inventat World Wide Web?|Tim Berners-Lee|Mark Zuckerberg|Linus Torvalds|Alan Turing
Tehnologie|Ce înseamnă litera P din PDF?|Portable|Printed|Public|Page
Tehnologie|Cât înseamnă, în sistemul zecimal, numărul binar 101?|5|2|3|11
Tehnologie|De la cine vine numele Bluetooth?|Un rege viking|Un pirat englez|Un dentist american|Un câine de salvare
Tehnologie|Ce insectă a fost găsită în 1947 într-un calculator de la Harvard?|O molie|O furnică|O albină|Un greier
Tehnologie|Cine este considerată prima programatoare din istorie?|Ada Lovelace|Grace Hopper|Hedy Lamarr|Mary Shelley
Gastronomie|Ce fruct stă la baza sosului guacamole?|Avocado|Mango|Papaya|Ananas
Gastronomie|Ce plantă dă culoarea verde a sosului pesto clasic?|Busuiocul|Pătrunjelul|Spanacul|Mărarul
Gastronomie|Din ce se face pasta de hummus?|Năut|Linte|Fasole|Mazăre
Gastronomie|De pe ce continent au ajuns cartofii în Europa?|America de Sud|Asia|Africa|Australia
Gastronomie|Din ce oraș vine pizza Margherita?|Napoli|Roma|Milano|Veneția
Gastronomie|Cum se numesc pastele în formă de fluturași?|Farfalle|Penne|Fusilli|Rigatoni
Gastronomie|Din ce se face borșul cu care acrim ciorba?|Tărâțe fermentate|Corcodușe verzi|Varză murată|Lapte acru
Gastronomie|Ce condiment se culege din florile unei brândușe?|Șofranul|Turmericul|Scorțișoara|Chimenul
Gastronomie|Din ce lapte se face brânza roquefort?|De oaie|De vacă|De capră|De bivoliță
`;

/**
 * flatMap lets the callback return an empty array for a row to skip and an object for a row to
 * keep, so filtering and mapping happen in one pass. The text opens and closes with a line break,
 * so splitting gives an empty piece at both ends, and both are dropped below. Questions keep the
 * order of the text, grouped by category, because nothing here shuffles them or removes
 * duplicates. The text is a template literal, so a backtick, a backslash or a dollar sign followed
 * by an opening brace in a new question would need escaping.
 */
const QUESTIONS: Question[] = TEXT.split('\n').flatMap(line => {
  // Trimming works on the whole row, so it removes indentation before the category and stray
  // spaces after the last wrong answer. Spaces next to an inner bar stay in their field: "Sena |
  // Rinul" would give "Sena " and " Rinul", so write the bars without padding. A blank row becomes
  // an empty string, and splitting that gives one empty field rather than none, which is why the
  // next check compares the count with six instead of looking for an empty array.
  const fields = line.trim().split('|');
  // Six fields means a category, a question, one right answer and three wrong ones. Any other
  // count drops the row without an error: a blank row has 1 field, a question with only two wrong
  // answers has 5, and one with an extra bar inside its wording has 7. After adding a question,
  // compare the array's length with the number of rows, as a mistyped row simply goes missing.
  // Only the count is tested, so two bars side by side still pass and leave an empty string in
  // that place.
  if (fields.length !== 6) return [];
  // Position alone decides what a field means, so the right answer must be the third field and the
  // remaining ones go to the rest array. The row "Geografie|Cu câte state se învecinează
  // Portugalia?|1|2|3|4" gives cat "Geografie", the question as q, ok "1" and wrong ["2", "3",
  // "4"]. Swapping two answers in the text therefore changes which one counts as right, and
  // nothing here would notice. The check above guarantees that cat, q and ok are present and that
  // wrong has exactly three entries.
  const [cat, q, ok, ...wrong] = fields;
  // The shorthand makes the local names the property names, so they have to match the fields of
  // Question. flatMap flattens only a returned array, so the object goes in as one element and its
  // wrong list stays nested. Answers remain strings, even numeric ones, because they are written
  // the Romanian way: converting "3.600" with Number would give 3.6 instead of 3600, and "1,5"
  // would give NaN. Keep them as text wherever they are compared or shown.
  return { cat, q, ok, wrong };
});
// This call runs as a side effect of the import, once per program, since a module's body is
// evaluated a single time however many others import it. The import at the top guarantees that
// bank.ts has normally finished loading by now, so its function is ready to use. The call has to
// stay below the declaration of QUESTIONS, because reading a const before its initialiser has run
// throws a ReferenceError. The array passed here is the very object exported below, not a copy, so
// code that sorts or edits the exported list changes the one that was handed over.
setQuestions(QUESTIONS);

/**
 * The quiz questions. The game server and pages in demo mode load this module; other pages don't
 * get the answers.
 */
export const ArenaBank = { QUESTIONS };
