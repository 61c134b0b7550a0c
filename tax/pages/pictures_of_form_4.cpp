// PIT-5, form 4. Form 5 takes over its first and third page. picture.h explains the marks.
#include "tax/pages/text_pages.h"

namespace dorva::pit5 {

// clang-format off
const Picture nPit5s1{1, R"page(
┌──────────────────────────────────┬──────────────────────────────────┬─────────────────────────────┐
│1·Numer Identyfikacji Podatkowej  │2·Nr dokumentu                    │3·Status                     │
│ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │                                  │                             │
└──────────────────────────────────┴──────────────────────────────────┴─────────────────────────────┘
PIT-5                                                                                                                          | b1-127
          DEKLARACJA NA ZALICZKĘ MIESIĘCZNĄ NA PODATEK DOCHODOWY                                                               | b1-127
                    ┌─────────────────────────────────┐
                 za │ 4·Miesiąc - rok ^^^^^^^^^^^^^   │| b18-20
                    └─────────────────────────────────┘
Formularz jest przeznaczony dla podatników:                                                                                    |
- prowadzących działalność gospodarczą, w tym również wykonujących wolny zawód,                                                |
- osiągających przychody z najmu, podnajmu lub dzierżawy oraz innych umów o podobnym charakterze.                             | u2-126
│Podstawa prawna:    Art.44 ustawy z dnia 26 lipca 1991 r. o podatku dochod. od osób fizycznych (Dz.U. z 1993 r.Nr 90, poz.416│
│                    z późn. zm.), zwanej dalej "ustawą".                                                                     │
│Składający:         Podatnik podatku dochodowego od osób fizycznych.                                                         │
│Terminy składania:  Za miesiące od stycznia do listopada - do dnia 20 każdego miesiąca za miesiąc poprzedni (zaliczkę za     │
│                    grudzień w wysokości należnej za listopad uiszcza się w terminie do 20 grudnia, bez składania deklaracji)│
│Miejsce składania:  Urząd skarbowy właściwy według miejsca zamieszkania podatnika.                                           │| u2-126
│A. MIEJSCE SKŁADANIA DEKLARACJI                                                                                              │| b2-126 u4-126
│  │5·Urząd skarbowy, do którego adresowana jest deklaracja ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│B. DANE PODATNIKA                                                                                                            │| b2-126 u2-126
│B.1. DANE PERSONALNE                                                                                                         │| u4-126
│  │6·Numer ewidencyjny PESEL ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │7·Nazwisko ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────────────────────────────────┼─────────────────────────────────────────────────────────────┤
│  │8·Pierwsze imię ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │9·Drugie imię ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────────────────────────────────┼─────────────────────────────────────────────────────────────┤
│  │10·Imię ojca ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │11·Imię matki ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├──────────────────────────────────────────────────┬─────────┴─────────────────────────────────────────────────────────────┤
│  │12·Data urodzenia (dzień-miesiąc-rok) >>>>>>>>>>> │13·Miejsce (miejscowość) urodzenia ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
├──┴──────────────────────────────────────────────────┴───────────────────────────────────────────────────────────────────────┤
│B.2. ADRES MIEJSCA ZAMIESZKANIA                                                                                              │| u4-126
│  │14·Kraj ~~~~~~~~~~~ │15·Województwo ~~~~~~~~~~~~~~~~~~~~~~~~ │16·Gmina lub dzielnica-gmina ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────┴────────────────────────────────────────┼──────────────────────────────┬─────────────────────────────┤
│  │17·Ulica ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │18·Nr domu ~~~~~~~~~~~~~~~~~~ │19·Nr lokalu ~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────────────────────┬────────────┴───────────┬──────────────────┴─────────────────────────────┤
│  │20·Miejscowość ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │21·Kod pocztowy ~~~~~~~ │22·Poczta ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────────────┬───────┴────────────────────────┴───────┬────────────────────────────────────────┤
│  │23·Telefon ~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │24·Teleks ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │25·Faks ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
├──┴────────────────────────────────────────┴────────────────────────────────────────┴────────────────────────────────────────┤
│C. DOCHODY PODLEGAJĄCE OPODATKOWANIU                                                                                         │| b2-126 u2-126
│            Źródło przychodów            │      Przychód      │  Koszty uzyskania  │       Dochód       │       Strata       │
│                                         │                    │     przychodu      │      (b - c)       │      (c - b)       │
│                                         │              zł,gr │              zł,gr │              zł,gr │              zł,gr │| u2-126
│                    a                    │         b          │         c          │         d          │         e          │| u2-126
│1.Pozarolnicza działalność gospodarcza,  │26·                 │27·                 │28·                 │29·                 │
│ w tym również wykonywanie wolnego zawodu│     ###########.@@ │     ###########.@@ │     ###########.@@ │     ###########.@@ │
├─────────────────────────────────────────┼────────────────────┼────────────────────┼────────────────────┼────────────────────┤
│2.Najem, podnajem lub dzierżawa oraz inne│30·                 │31·                 │32·                 │33·                 │
│ umowy o podobnym charakterze            │     ###########.@@ │     ###########.@@ │     ###########.@@ │     ###########.@@ │
├─────────────────────────────────────────┼────────────────────┼────────────────────┼────────────────────┼────────────────────┤
│RAZEM (Suma kwot z wierszy 1 i 2)        │34·  ###########.@@ │35·  ###########.@@ │36·  ###########.@@ │37·  ###########.@@ │
├─────────────────────────────────────────┴────────────────────┴────────────────────┴────────────────────┴────────────────────┤
│D. DOCHÓD ZWOLNIONY OD PODATKU (na podstawie rozp. Min. Fin. z dnia 6.02.1989 r. - Dz.U. Nr 3, poz. 20 z późn. zm.)          │| b2-126 u4-126
│  │Dochód zwolniony (Należy wpisać kwotę wynikającą z poz. 19 załącznika PIT-5/B)                │38·  ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│E. DOCHÓD PO ODLICZENIU DOCHODU ZWOLNIONEGO                                                                                  │| b2-126 u4-126
│  │Dochód po odliczeniu                                                                          │39·                        │
│  │Od kwoty z poz.36 należy odjąć kwotę z poz.38.                                                │     ########### zł, @@ gr │
└──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┘
                                                                                                                  PIT-5(4)  1/6| b1-127 s120-122
)page"};

// Takes positions 52 to 84, so page 3 begins at 85. An amount takes two, zloty and then grosze:
// box 40 has 52 and 53, box 50 has 72 and 73. The text of box 51 takes 74 alone, which puts box 52
// at 75 and 76 and the last one, box 56, at 83 and 84. The note n41-97 covers exactly the marks of
// box 51, so this text stays thin even when the fields are bold. In the last line s6-8 makes the
// "(4)" of "PIT-5(4)" small.
const Picture nPit5s2{52, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│F. ODLICZENIA OD DOCHODU (Suma kwot z części od F.1 do F.6 nie może przekroczyć kwoty z poz.39)                              │| b2-126 u2-126
│F.1. ODLICZENIA OD DOCHODU - NA PODSTAWIE ART.26 UST.1 USTAWY                                                          zł gr │| u4-126
│  │Straty z lat ubiegłych│1.Z pozaroln. działalności gosp., w tym również wykonyw. wolnego zawodu│40·         ###########.@@ │
│  │obliczone zgodnie     ├───────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │z art.9 ust.3 ustawy: │2·Z najmu, podnajmu lub dzierżawy oraz innych umów o podob. charakterze│41·         ###########.@@ │
│  ├──────────────────────┴───────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │3.Renty i inne trw. cieżary, oparte na tyt. prawnym, oraz alim., z wyj. alim. na rzecz dzieci │42·         ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │4.Składki na ubezpieczenie społeczne podatnika i osób z nim współpracujących,                 │43·                        │
│  │  jeżeli nie zostały zaliczone do kosztów uzyskania przychodów                                │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │5·Składki na rzecz organizacji, do których przynależność podatnika jest obowiązkowa,          │44·                        │
│  │  jeżeli nie zostały zaliczone do kosztów uzyskania przychodów                                │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │6·Zwrot nienależnie pobranych emerytur i rent oraz zasiłków z ubezpieczenia społecznego       │45·                        │
│  │  (w kwotach uwzględniających podatek), jeżeli nie zostały one potrącone przez organ rentowy  │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │7.Zwrot nienależnie pobranych świadczeń, które uprzednio zwiększały dochód podl. opodatkowaniu│46·                        │
│  │ (w kwotach uwzględniających podatek), jeżeli nie zostały one potrącone przez płatnika        │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │8.Wydatki na cele rehabilitacyjne, ponoszone przez podatnika będącego osobą niepełnosprawną   │47·                        │
│  │  lub podatnika, na którego utrzymaniu są osoby niepełnosprawne                               │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │9.Kwota wydatków, o którą, zgodnie z prawem górniczym, została obniżona podstawowa opłata     │48·                        │
│  │  eksploatacyjna za wydobywanie kopalin                                                       │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │10·Budowa własnego lub stanowiącego współwłasność budynku mieszkalnego wielorodzinnego,       │49.                        │
│  │   z przeznaczeniem znajdujących się w nim, co najmniej 5 lokali mieszkalnych, na wynajem oraz│                           │
│  │   zakup działki pod budowę (wypeł. podat., którzy ponieśli pierwsze wydatki po 1.01.1997r.)  │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │11.Darowizny                                                                                  │50·         ###########.@@ │
│  ├──────────────────┬───────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │12.Inne odliczenia│51·Podać rodzaj: ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │52·         ###########.@@ │| n41-97
├──┴──────────────────┴───────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│F.2. ODLICZENIA OD DOCHODU - NA PODSTAWIE ART.2 UST.1 USTAWY Z DNIA 21.11.1996R. (DZ.U. NR 137, POZ.638)               zł gr │| u4-126
│  │1.Budowa własnego budynku mieszkalnego wielorodzinnego z przezn. znajdujących się w nim lokali│53·                        │
│  │  mieszk. na wynajem i zakup działki pod budowę - wydatki poniesione po 1.01.1997r. (podatnicy│                           │
│  │  którzy ponosili wydatki w latach 1992-1996 i korzystali z odliczeń z tego tytułu)           │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │2.Wydatki na spłatę zadłużenia z tytułu zaciągniętych przez spółdzielnie mieszkaniowe,        │54·                        │
│  │  do dnia 31.05.1992r., kredytów na budownictwo mieszkaniowe                                  │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│F.3. ODLICZENIA OD DOCHODU WYDATKÓW MIESZKANIOWYCH, DO KTÓRYCH PODATNIK NABYŁ PRAWO W LATACH UBIEGŁYCH - na podstawie        │
│  art.26 ust.1 ustawy, w brzmieniu obow. przed 1.01.1997r., zgodnie z art.2 ust.2 i 4 ustawy z dnia 21.11.1996r.       zł gr │| u4-126
│  │1.Przysługujące, lecz nie zrealizowane ulgi mieszkaniowe, z tytułu wydatków ponies. w latach  │55·                        │
│  │  1992-1993 (na cele mieszk. podatnika , sfinasowane kredytem lub pożyczką, oraz na remont i  │                           │
│  │  modernizację) - do wysokości nie przekraczającej limitów obowiązujących w tych latach       │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │2.Wydatki na cele mieszkaniowe, które nie znalazły pokrycia w dochodzie za lata poprzednie:   │56·                        │
│  │  a) zak. gruntu lub prawa użytk. wiecz. gruntu pod budowę bud. mieszk. (za lata 1992-1996)   │                           │
│  │  b) budowy budynku mieszk., wkładu budowlanego lub mieszk. do spółdz. mieszk., zakupu nowo   │                           │
│  │     wybudowanego lokalu lub budyn. mieszk., nadbud. lub rozbud. budyn. na cele mieszk., wyk. │                           │
│  │     lok. mieszk. w nowo wybud. budyn. mieszk., do dnia zasiedlenia lok. (za lata 1992-1996)  │                           │
│  │  c) wydatków, ponies. w 1996r., w celu syst. gromadzenia oszczędności wyłącznie na jednym    │                           │
│  │     rach. oszczędn.-kredyt. w banku prowadz. kasę m.(nie znalazły się w doch. za 1996r.)     │                           │
│  │  d) budowy własnego budyn. mieszk. wielorodzinnego, z przezn. znajdujących się w nim lokali  │                           │
│  │     mieszk. na wynajem oraz zakupu działki pod budowę tego budynku (za lata 1992-1996)       │                           │
│  │  e) remontu i modernizacji                                                                   │            ###########.@@ │
└──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┘
PIT-5(4)  2/6                                                                                                                  | b1-127 s6-8
)page"};

// Takes positions 85 to 122. The legal bases in boxes 61, 66 and 73 take one each (93, 102 and
// 115), and so does box 76, which has whole zloty without grosze (120); the other boxes take two.
// Form 5 prints this drawing too, so a field added or moved here shifts its positions as well.
// u43-126 begins right of the cell that box 59 shares with box 60, whose text runs on without a
// line through it. v100-102 covers the "72" and its stop, which become bold together with the
// fields.
const Picture nPit5s3{85, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│F.4. ODLICZENIA Z TYTUŁU ULG INWESTYCYJNYCH                                                                            zł,gr │| u4-126
│  │1.Ulga inwestycyjna przysługująca na podstawie art.26a ustawy                                 │57·                        │
│  │  Podstawą obliczenia ulgi inwestycyjnej jest dochód z poz.28.                                │            ###########.@@ │| u5-126
│  │2.Premia inwestycyjna przysługująca na podstawie art.26a ustawy                               │58·         ###########.@@ │| u5-126
│  │Ulga inwestycyjna-przysługująca      │3.Rozp. RM 24.01.1995r. w spr. odl. od doch. wydatków   │59·                        │
│  │w związku z art.5 ust.2 ustawy z     │  inwest. oraz obniż. pod.doch. w gminach zagr. bezrob. │                           │
│  │dn.21.11.1996r.-na podstawie:        │  - wydatki inwestycyjne                                │            ###########.@@ │| u43-126
│  │                                     │4.§10 wyżej wymienionego rozp. - dodat. obniżka dochodu │60·         ###########.@@ │| u5-126
│  │5.Inne wydatki inwestycyjne nie      │61·Podstawa prawna (wymienić):                          │62·                        │
│  │  wymienione w wierszach 1 do 4      │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │            ###########.@@ │
├──┴─────────────────────────────────────┴────────────────────────────────────────────────────────┴───────────────────────────┤
│F.5. ODLICZENIA Z TYTUŁU ULG INWESTYCYJNYCH-DO KTÓRYCH PODATNIK NABYŁ PRAWO NA PODST. PRZEPISÓW WYKONAWCZYCH DO ART.26 UST.  │
│    13.USTAWY, W BRZMIENIU OBOWIĄZUJĄCYM PRZED DNIEM 1.01.1997R., ZGODNIE Z ART.5 UST.1 USTAWY Z DN. 21.11.1996R.      zł,gr │| u4-126
│  │1.Wydatki inwestycyjne - na podstawie rozporządzenia, o którym mowa w wierszu 3 części F.4 -  │63·                        │
│  │  poniesione, a nie odliczone                                                                 │            ###########.@@ │| u5-126
│  │2.Wydatki inwestycyjne - na podstawie rozporz. RM z dn.25.01.1994r. w sprawie odliczeń od doch│64·                        │
│  │  wydatków inwest. oraz obniżek podatku dochodowego - poniesione, a nie odliczone             │            ###########.@@ │| u5-126
│  │3.Dodatkowa obniżka odliczana na podstawie §6a rozporządzenia wymienionego w wierszu 2        │65·         ###########.@@ │| u5-126
│  │4.Inne ulgi inwestycyjne, nie wymie- │ 66·Podstawa prawna (wymienić):                         │67·                        │
│  │  nione w wierszach od 1 do 2        │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │            ###########.@@ │
├──┴─────────────────────────────────────┴────────────────────────────────────────────────────────┴───────────────────────────┤
│F.6. ODLICZENIE DOCHODU ZWOLNIONEGO                                                                                          │| u4-126
│  │Dochód zwolniony od podatku na podstawie przepisów wykonawczych do ustawy z dn.20.10.1994r.   │68·                        │
│  │o specjalnych strefach ekonomicznych (Dz.U.Nr 123, poz.600)                                   │                           │
│  │Należy wpisać sumę kwot z części L (oraz załącznika PIT-5/S).                                 │     ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│F.7. RAZEM ODLICZENIA                                                                                                        │| u4-126
│  │Razem odliczenia                                                                              │69·                        │
│  │Suma kwot z części od F.1 do F.6 nie może przekroczyć kwoty z poz.39.                         │     ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│G. USTALENIE PODSTAWY OBLICZENIA PODATKU / STRATY                                                                            │| b2-126
├─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│G.1. DOCHÓD PO ODLICZENIU ULG I ZWOLNIEŃ                                                                                     │| u4-126
│  │Dochód po odliczeniu ulg i zwolnień                                                           │70·                        │
│  │Od kwoty z poz. 39 należy odjąć kwotę z poz. 69.                                              │     ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│G.2. KWOTY ZWIĘKSZAJĄCE PODSTAWĘ OPODATKOWANIA / ZMNIEJSZAJĄCE STRATĘ                                                  zł,gr │| u4-126
│  │1.Dochód zwiększający podstawę opodatkowania / zmniejszający stratę po utracie przez podatnika│71·                        │
│  │  prawa do zwolnienia na podstawie przepisów, o których mowa w części F.6                     │                           │
│  │  Należy wpisać sumę kwot z części L (oraz załącznika pit-5/S)                                │            ###########.@@ │| u5-126
│  │2.Kwota dokon. odliczeń, do których podatnik utracił prawo na podst. art.26a ust.25 ustawy    │72·         ###########.@@ │| u5-126 v100-102
│  │3.Kw. dokonanych odliczeń, do których│73·Podstawa prawna (wymienić):                          │74·                        │
│  │  podatnik utracił prawo na podstawie│                                                        │                           │
│  │  innych przep., która zwiększa podst│ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │            ###########.@@ │| u5-126
│  │Razem kwota zwiększająca podstawę opodatkowania / zmniejszająca stratę                        │75·                        │
│  │Suma kwot z poz.71, 72 i 74.                                                                  │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│G.3. PODSTAWA OBLICZENIA PODATKU                                                                                             │| u4-126
│  │Podstawa opodatkowania (po zaokrągleniu do pełnego złotego)                                   │76·                        │
│  │Jeżeli podatnik nie osiąga przychodów z działalności gospodarczej lub poz.75 jest nie większa │                           │
│  │od kw. z poz.29, to nal. wpisać kw. z poz. 70. Jeżeli podatnik osiągnął dochód z działaln.    │                           │
│  │gosp., to należy wpisać sumę kwot z poz.70 i 75. Jeżeli podatnik poniósł stratę z dział.gosp. │                           │
│  │i kw.z poz.75 jest większa od tej straty, to należy od poz.75 odjąć poz.29 i dodac poz.70.    │            ########### zł │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│G.4. USTALENIE STRATY Z POZAROLNICZEJ DZIAŁALNOŚCI GOSPODARCZEJ                                                              │| u4-126
│  │Strata                                                                                        │77·                        │
│  │Jeżeli podatnik poniósł stratę z działalności gospodarczej i kw. z poz.75 jest mniejsza       │                           │
│  │od tej straty, to należy od poz. 29 odjąć poz.75. W pozostałych przypadkach wpisać 0.         │     ########### zł, @@ gr │
└──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┘
                                                                                                                  PIT-5(4)  3/6| b1-127 s120-122
)page"};

// Takes positions 123 to 163, in the order of the marks from left to right and line by line, which
// is not always that of the box numbers. Box 84 has 134, the date in box 86 has 135, and the
// amount of box 85, drawn on the line of that date, has 136 and 137. Boxes 87, 89 and 88 follow in
// the same way with 138, 139 and 140 to 141. Boxes 92 and 93 have no grosze and take one position
// each, 146 and 147. u46-98 underlines the middle cell alone, between the number and the date.
const Picture nPit5s4{123, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│H. OBLICZENIE NALEŻNEGO PODATKU                                                                                              │| b2-126
├─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│H.1. OBLICZENIE PODATKU                                                                                                      │| u4-126
│  │Podatek od podstawy z poz.76, obliczony według skali określonej w art.27 ustawy               │78·  ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.2. ODLICZENIA OD PODATKU                                                                                             zł,gr │| u4-126
│  │1.Ulgi inwest. przyznane przed dniem 1.01.1992r. i nie wykorzystane w latach ubiegłych        │79·         ###########.@@ │| u5-126
│  │2.Ulgi za wyszkolenie uczniów lub z tytułu zatrudnienia pracowników w celu nauki zawodu,      │80·                        │
│  │  przysługujące na podstawie przepisów rozporządzenia Min.Fin. z dnia 24.03.1995 r.           │                           │
│  │  (Dz.U.Nr 35,poz.173  późn. zm.)                                                             │            ###########.@@ │| u5-126
│  │3.Inne ulgi, z wyj. odlicz. od podat.│81·Podstawa prawna (wymienić)                           │82·                        │
│  │  o których mowa w art.27a ustawy    │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │            ###########.@@ │
│ ┌┴─────────────────────────────────────┴────────────────────────────────────────────────────────┼───────────────────────────┤
│ │RAZEM                                                                                          │83·                        │
│ │Suma kwot z wierszy od 1 do 3. Razem odliczenia nie mogą przekroczyć kwoty podatku z poz.78    │            ###########.@@ │
├─┴───────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.3. ZANIECHANIE POBORU PODATKU DOCHODOWEGO (NA PODSTAWIE ART.8 USTAWY                                                       │
│    Z DNIA 19.12.1980 R. O ZOBOWIĄZANIACH PODATKOWYCH-DZ.U.  1993 R. NR 108, POZ. 486 Z PÓŹN. ZM.)                     zł,gr │| u4-126
│  │Zaniechanie poboru podatku na podstawie │84·Numer decyzji  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │85·                        │| u46-98
│  │decyzji organów podatkowych             │86·Data decyzji  >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │            ###########.@@ │| u5-126
│  │Zaniechanie poboru podatku na podstawie │87·Numer zarządzenia  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │88·                        │| u46-98
│  │zarządzeń Ministra Finansów             │89·Data zarządzenia  >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │            ###########.@@ │
├──┴────────────────────────────────────────┴─────────────────────────────────────────────────────┴───────────────────────────┤
│H.4. PODATEK PO ODLICZENIACH, O KTÓRYCH MOWA W CZĘŚCIACH H.2 I H.3                                                           │| u4-126
│  │Podatek po odliczeniach                                                                       │90·                        │
│  │(po zaokrągleniu do pełnych dziesiątek groszy)                                                │                           │
│  │Od poz.78 należy odjąć poz. 83, 85 i 88. Jeżeli różnica jest liczbą ujemną, należy wpisać 0   │     ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.5. OBLICZENIE NALEŻNEGO ZRYCZAŁTOWANEGO PODATKU DOCHODOWEGO OD DOCHODU Z REMANENTU LIKWIDACYJNEGO                          │| u4-126
│  │Wartość remanentu według cen zakupu                                                           │91·  ########### zł, @@ gr │| u5-126
│  │Wskaźnik procentowy wynikający z udziału dochodu w przychodach                                │92·                        │
│  │(obliczony zgodnie z art.24 ust.3 ustawy)                                                     │                           │
│  │Należy podać w pełnych procentach, pomijając cyfry po przecinku                               │             ########### % │| u5-126
│  │Dochód z remanentu likwidacyjnego                                                             │93·                        │
│  │(po zaokrągleniu do pełnego złotego)                                                          │                           │
│  │Kwotę z poz.91 należy pomnożyć przez wskaźnik procentowy z poz.92.                            │            ########### zł │| u5-126
│  │Zryczałtowany podatek dochodowy                                                               │94·                        │
│  │Kwotę z poz.93 należy pomnożyć przez 10%                                                      │     ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.6. OBLICZENIE NALEŻNEJ ZALICZKI                                                                                      zł,gr │| u4-126
│  │Należny podatek, od początku roku, po odliczeniach                                            │95·                        │
│  │Suma kwot z poz.90 i 94.                                                                      │            ###########.@@ │| u5-126
│  │Podatek za poprzednie miesiące                                                                │96·                        │
│  │Należy wpisać kwotę z poz.95, wynikającą z deklaracji za poprzedni miesiąc; składając         │                           │
│  │deklarację po raz pierwszy w danym roku podatkowym należy wpisać 0.                           │            ###########.@@ │| u5-126
│  │Należna zaliczka miesięczna (do przypisu)                                                     │97·                        │
│  │Od poz.95 należy odjąć poz.96. Jeżeli różnica jest liczbą ujemną, należy wpisać 0.            │            ###########.@@ │| u5-126
│  │Nadwyżka (do odpisu)                                                                          │98·                        │
│  │Od poz.96 należy odjąć poz.95. Jeżeli różnica jest liczbą ujemną, należy wpisać 0.            │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.7. OBLICZENIE ZALICZKI PRZYPADAJĄCEJ DO ZAPŁATY                                                                      zł,gr │| u4-126
│  │Kwota podatku zapłaconego od początku roku (łącznie z kwotą podlegającą potrąceniu na         │99·                        │
│  │podstawie zawiadomienia urzędu skarbowego)                                                    │            ###########.@@ │| u5-126
│  │Kwota do zapłaty                                                                              │100·                       │
│  │Od poz.95 należy odjąć poz.99. Jeżeli różnica jest liczbą ujemną,należy wpisać 0.             │            ###########.@@ │| u5-126
│  │Kwota nadpłaconych zaliczek                                                                   │101·                       │
│  │Od poz.99 należy odjąć poz.95. Jeżeli różnica jest liczbą ujemną, należy wpisać 0.            │            ###########.@@ │
└──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┘

PIT-5(4)  4/6                                                                                                                  | b1-127 s6-8
)page"};

// Takes positions 164 to 277. Each tick of box 104 has its own position, 167 to 169, and the date
// in box 105 has 170. A block of part J takes 13: four texts, the share and four amounts of two.
// Its four blocks begin at 171, 184, 197 and 210. A block of part K takes 11, having two texts
// instead of four, and its five blocks begin at 223, 234, 245, 256 and 267. A mark added to one
// block moves all the later ones and the first position of page 6. A title of two lines is
// underlined only on its second.
const Picture nPit5s5{164, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│I. DANE O UISZCZENIU NALEŻNOŚCI                                                                                              │| b2-126 u4-126
│  │Wysokość kwoty przekazanej do urzędu skarbowego                                               │102· ########### zł, @@ gr │
│  ├────────────────────────────────┬─────────────────────────────────────────────────────────────┴───────────────────────────┤
│  │Kwota z poz.102 wyrażona słownie│103· ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────┴─────────────────────────────────────────────────────────────────────────────────────────┤
│  │104·Sposób przekazania należności: [?] 1·Do kasy urzędu         [?] 2·Przekazem              [?] 3·Z rachunku bankowego   │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│  │105·Data wpłaty (przekazania) należności (dzień-miesiąc-rok) >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │| u2-126
│J. POZAROLNICZA DZIAŁALNOŚĆ GOSPODARCZA, W TYM TAKŻE WYKONYWANIE WOLNEGO ZAWODU (RÓWNIEŻ UDZIAŁ W SPÓŁKACH NIE MAJĄCYCH      │| b2-126
│  OSOBOWOŚCI PRAWNEJ ORAZ PROWADZENIE DZIAŁALNOŚCI GOSPODARCZEJ NA IMIĘ OBOJGA MAŁŻONKÓW)                                    │| b4-126 u4-126
│  │1│106·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │107·Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │108·Nazwa pełna                                               │109·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │110·Udział w %        │111·Przychód            │112·Koszty              │113·Dochód              │114·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │2│115·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │116·Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │117·Nazwa pełna                                               │118·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │119·Udział w %        │120·Przychód            │121·Koszty              │122·Dochód              │123·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │3│124·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │125·Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │126·Nazwa pełna                                               │127·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │128·Udział w %        │129·Przychód            │130·Koszty              │131·Dochód              │132·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │4│133·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │134·Identyfikator REGON  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │135·Nazwa pełna                                               │136·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │137·Udział w %        │138·Przychód            │139·Koszty              │140·Dochód              │141·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u2-126
│K. NAJEM, PODNAJEM, DZIERŻAWA ORAZ INNE UMOWY O PODOBNYM CHARAKTERZE, A TAKŻE WSPÓŁWŁASNOŚĆ I WSPÓLNE POSIADANIE             │| b2-126 u4-126
│  │1│142·Źródło przychodu                                        │143·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │144·Udział w %        │145·Przychód            │146·Koszty              │147·Dochód              │148·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │2│149·Źródło przychodu                                        │150·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │151·Udział w %        │152·Przychód            │153·Koszty              │154·Dochód              │155·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │3│156·Źródło przychodu                                        │157·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │158·Udział w %        │159·Przychód            │160·Koszty              │161·Dochód              │162·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │4│163·Źródło przychodu                                        │164·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │165·Udział w %        │166·Przychód            │167·Koszty              │168·Dochód              │169·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │5│170·Źródło przychodu                                        │171·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │172·Udział w %        │173·Przychód            │174·Koszty              │175·Dochód              │176·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
└──┴──────────────────────┴────────────────────────┴────────────────────────┴────────────────────────┴────────────────────────┘
                                                                                                                  PIT-5(4)  5/6| b1-127 s120-122
)page"};

// Takes positions 278 to 332. A block of part L takes 23: seven texts, three ticks, the share,
// four amounts of two, and two more amounts in boxes 190 and 191. The first runs from 278 to 300,
// the second from 301 to 323. The numbers of attachments in boxes 207 to 211 have 324 to 328, one
// each, printed as they are and not as zloty. Boxes 212 to 215 have 329 to 332. Boxes 216 to 218
// hold no marks, so they take no position and stay empty for the tax office.
const Picture nPit5s6{278, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│L. POZAROLNICZA DZIAŁALNOŚĆ GOSPODARCZA, W TYM RÓWNIEŻ UDZIAŁ W SPÓŁKACH NIE MAJĄCYCH OSOBOWOŚCI PRAWNEJ ORAZ PROWADZENIE    │| b2-126
│  DZIAŁALNOŚCI GOSPODARCZEJ NA IMIĘ OBOJGA MAŁŻONKÓW, NA TERENIE SPECJALNEJ STREFY EKONOMICZNEJ                              │| b4-126 u4-126
│  │1 │177·Rodzaj działalności                                                                                                │
│  │  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │178· Numer identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~~ │179· Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │180·Miejsce prowadzenia działalności                                                                                      │
│  │  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u6-126
│  │181·Numer zezwolenia                     │182·Data wyd. zezwolenia (dz-mies-rok) │183·Data rozp. działaln. (dz-mies-rok)  │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │| u5-126
│  │184·Zasady prowadzenia działalności gospodarczej (zaznaczyć właściwy kwadrat):                                            │
│  │ [?] 1.Podat. nie korzysta ze zwoln. i preferencji   [?] 2.Podat. korzysta z preferencji  [?] 3.Podat. korzysta ze zwoln. │| u5-126
│  │185· Udział w %       │186· Przychód           │187· Koszty             │188· Dochód             │189· Strata             │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │190·Dochód zwolniony od podatku       ########### zł, @@ gr │191·Kw.zwięk.doch./zmniej.stratę       ########### zł, @@ gr │
│  ├──┬─────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┤
│  │2 │192·Rodzaj działalności                                                                                                │
│  │  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │193· Numer identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~~ │194· Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │195·Miejsce prowadzenia działalności                                                                                      │
│  │  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u6-126
│  │196·Numer zezwolenia                     │197·Data wyd. zezwolenia (dz-mies-rok) │198·Data rozp. działaln. (dz-mies-rok)  │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │| u5-126
│  │199·Zasady prowadzenia działalności gospodarczej (zaznaczyć właściwy kwadrat):                                            │
│  │ [?] 1.Podat. nie korzysta ze zwoln. i preferencji   [?] 2.Podat. korzysta z preferencji  [?] 3.Podat. korzysta ze zwoln. │| u5-126
│  │200· Udział w %       │201· Przychód           │202· Koszty             │203· Dochód             │204· Strata             │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │205·Dochód zwolniony od podatku       ########### zł, @@ gr │206·Kw.zwięk.doch./zmniej.stratę       ########### zł, @@ gr │
│──┴────────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┤
│M. INFORMACJA O ZAŁĄCZNIKACH                                                                                                 │| b2-126
│W każdej z poniższych rubryk należy podać liczbę dołączonych formularzy o podanym symbolu (remanentów):                      │
│  ┌─────────────────────┬─────────────────────┬─────────────────────┬─────────────────────┬──────────────────────────────────┤
│  │207·PIT-5/A $$$$$$$$ │208·PIT-5/B $$$$$$$$ │209·PIT-5/C $$$$$$$$ │210·PIT-5/S $$$$$$$$ │211·Remanent likwidacyjny $$$$$$$ │
├──┴─────────────────────┴─────────────────────┴─────────────────────┴─────────────────────┴──────────────────────────────────┤
│N. OŚWIADCZENIE I PODPIS PODATNIKA                                                                                           │| b2-126
│Oświadczam, że przepisy ust. karnej skarbowej o odpowiedzialności za podanie danych niezgodnych z rzeczywistością są mi znane│
│  ┌────────────────────────────────────────────────────────────┬─────────────────────────────────────────────────────────────┤
│  │212·Imię ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │213·Nazwisko ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────────────────────────────────┼─────────────────────────────────────────────────────────────┤
│  │214· Data wypełnienia deklaracji (dzień-miesiac-rok)        │215· Podpis podatnika                                        │
│  │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│──┴────────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┤
│O.ADNOTACJE URZĘDU SKARBOWEGO                                                                                                │| b2-126
│  ┌──────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│  │216·Uwagi urzędu skarbowego                                                                                               │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  │                                                                                                                          │
│  ├────────────────────────────────────────────────────────────┬─────────────────────────────────────────────────────────────┤
│  │217·Identyfikator urzędnika przyjmującego formularz         │218·Podpis urzędnika przyjmującego formularz                 │
│  │                                                            │                                                             │
└──┴────────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┘
PIT-5(4)  6/6                                                                                                                  | b1-127 s6-8
)page"};
// clang-format on

}
