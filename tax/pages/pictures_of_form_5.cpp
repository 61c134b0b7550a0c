// PIT-5, form 5. picture.h explains the marks.
#include "tax/pages/text_pages.h"

namespace dorva::pit5 {

// Each pair gives a text as it stands in the older drawing, then the text that takes its place.
// Here only the form's version in the footer changes, from 4 to 5, since the rest of the first
// page is taken over as it is. Both texts have eight characters, so nothing after them shifts and
// the marks, which point at columns, still fit. The outer braces are the array's and the inner
// ones belong to its single pair, so a further change is one more inner pair.
constexpr Amendment of_first_page[]{{"PIT-5(4)", "PIT-5(5)"}};
// The page borrows the drawing of nPit5s1, so any edit to that drawing shows up here too, and
// nPit5s1 must have its value before this line is initialised. The leading 1 is where the count of
// blanks starts, and it runs on through all the pages. The second page starts at 52, so this
// drawing has to hold 51 blanks, numbered 1 to 51. A blank added to it or dropped from it shifts
// the starting number of each later page.
const Picture nPit5s1_5{1, nPit5s1.drawing, of_first_page};

// clang-format off
const Picture nPit5s2_5{52, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│F. ODLICZENIA OD DOCHODU (Suma kwot z części od F.1 do F.7 nie może przekroczyć kwoty z poz.39)                              │| b2-126 u2-126
│F.1. ODLICZENIA OD DOCHODU - NA PODSTAWIE ART.26 UST.1 USTAWY                                                          zł gr │
│  ┌──────────────────────┬───────────────────────────────────────────────────────────────────────┬───────────────────────────┤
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
│  │   z przeznaczeniem znajdujących się w nim, co najmniej 5 lokali mieszkalnych, na wynajem ... │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │11.Darowizny                                                                                  │50·         ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│F.2. ODLICZENIA OD DOCHODU - NA PODSTAWIE ART.2 UST.1 i ART.3 USTAWY Z DNIA 21.11.1996R. (DZ.U. NR 137, POZ.638)       zł gr │
│  ┌──────────────────────────────────────────────────────────────────────────────────────────────┬───────────────────────────┤
│  │1.Budowa własnego budynku mieszkalnego wielorodzinnego z przezn. znajdujących się w nim lokali│51·                        │
│  │  mieszk. na wynajem i zakup działki pod budowę - wydatki poniesione po 1.01.1997r. ...       │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │2.Wydatki na spłatę zadłużenia z tytułu zaciągniętych przez spółdzielnie mieszkaniowe,        │52·                        │
│  │  do dnia 31.05.1992r., kredytów na budownictwo mieszkaniowe                                  │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│F.3. ODLICZENIA OD DOCHODU WYDATKÓW MIESZKANIOWYCH, DO KTÓRYCH PODATNIK NABYŁ PRAWO W LATACH UBIEGŁYCH - na podstawie        │
│  art.26 ust.1 ustawy, w brzmieniu obow. przed 1.01.1997r., zgodnie z art.2 ust.2 i 4 ustawy z dnia 21.11.1996r.       zł gr │
│  ┌──────────────────────────────────────────────────────────────────────────────────────────────┬───────────────────────────┤
│  │1.Przysługujące, lecz nie zrealizowane ulgi mieszkaniowe, z tytułu wydatków ponies. w latach  │53·                        │
│  │  1992-1993 (na cele mieszk. podatnika , sfinasowane kredytem lub pożyczką, oraz na remont i  │                           │
│  │  modernizację) - do wysokości nie przekraczającej limitów obowiązujących w tych latach       │            ###########.@@ │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────┼───────────────────────────┤
│  │2.Wydatki na cele mieszkaniowe, które nie znalazły pokrycia w dochodzie za lata poprzednie:   │54·                        │
│  │  a) zak. gruntu lub prawa użytk. wiecz. gruntu pod budowę bud. mieszk. (za lata 1992-1996)   │                           │
│  │  b) budowy bud. mieszk., wkładu budowlanego lub mieszk. do spółdz. mieszk., ... (1992-1996)  │                           │
│  │  c) wydatków, ponies. w 1996r., w celu syst. gromadzenia oszczędności wyłącznie ...          │                           │
│  │  d) budowy własnego budyn. mieszk. wielorodzinnego, ... (za lata 1992-1996)                  │                           │
│  │  e) remontu i modernizacji                                                                   │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│F.4.INNE ODLICZENIA NIE WYMIENIONE W F.1,F.2,F.3, Z WYJĄTKIEM ODLICZEŃ Z TYTUŁU ULG INWESTYCYJNYCH WYMIENIONYCH W F.5,F.6,F.7│| b2-126
│  ┌──────────────────┬───────────────────────────────────────────────────────────────────────────┬───────────────────────────┤
│  │1.Inne odliczenia │55·Rodzaj odliczenia (wymienić):                                           │56·                        │
│  │                  │~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~│     ########### zł, @@ gr │| n24-98
└──┴──────────────────┴───────────────────────────────────────────────────────────────────────────┴───────────────────────────┘
PIT-5(5)  2/6                                                                                                                  | b1-127 s6-8
)page"};

// Page 2 has got one section more, so those of this page are numbered one higher.
constexpr Amendment of_third_page[]{
    {"F.7. RAZEM", "F.8. RAZEM"},
    {"do F.6", "do F.7"},
    {"F.6. ODL", "F.7. ODL"},
    {"F.5. ODL", "F.6. ODL"},
    {"F.4. ODL", "F.5. ODL"},
    {"nione w wierszach od 1 do 2", "nione w wierszach od 1 do 3"},
    {"PIT-5(4)", "PIT-5(5)"},
};
// Section numbers are raised from the highest down: F.6 becomes F.7 before F.5 becomes F.6. If the
// pairs are applied one after another, the opposite order would catch a heading twice, F.4 going
// to F.5 and then on to F.6. Keep that order when adding a pair. Each pair swaps one digit for
// another, so the columns stay put. The start, 85, is 52 plus the 33 blanks of the second page: 16
// amounts of two blanks each (zł and gr) and the one description in item 55. The next page starts
// at 123, which leaves 38 blanks for this one.
const Picture nPIT5s3_5{85, nPit5s3.drawing, of_third_page};

// The start is 85 plus the 38 blanks of the third page. This page has 42, so the next starts at
// 165: 16 amounts make 32, the texts and dates of items 81, 84, 86, 87, 89, 99 and 101 make 7, and
// the three boxes of item 100 count one each. Printed item numbers are a separate series, and the
// instructions refer to them (item 90 is worked out from 78, 83, 85 and 88), so renumbering an
// item means changing those sentences too. The mark u46-98 covers just the middle cell, between
// the bars in columns 45 and 99.
const Picture nPit5s4_5{123, R"page(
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
│    Z DNIA 19.12.1980 R. O ZOBOWIĄZANIACH PODATKOWYCH-DZ.U. Z 1993 R. NR 108, POZ. 486 Z PÓŹN. ZM.)                    zł,gr │| u4-126
│  │Zaniechanie poboru podatku na podstawie │84·Numer decyzji  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │85·                        │| u46-98
│  │decyzji organów podatkowych             │86·Data decyzji  >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │            ###########.@@ │| u5-126
│  │Zaniechanie poboru podatku na podstawie │87·Numer zarządzenia  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │88·                        │| u46-98
│  │zarządzeń Ministra Finansów             │89·Data zarządzenia  >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │            ###########.@@ │
├──┴────────────────────────────────────────┴─────────────────────────────────────────────────────┴───────────────────────────┤
│H.4. NALEŻNY PODATEK PO ODLICZENIACH, O KTÓRYCH MOWA W CZĘŚCIACH H.2 I H.3                                                   │| u4-126
│  │Należny podatek, od początku roku, po odliczeniach                                            │90·                        │
│  │(po zaokrągleniu do pełnych dziesiątek groszy)                                                │                           │
│  │Od poz.78 należy odjąć poz. 83, 85 i 88. Jeżeli różnica jest liczbą ujemną, należy wpisać 0   │     ########### zł, @@ gr │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.5. OBLICZENIE NALEŻNEJ ZALICZKI                                                                                      zł,gr │| u4-126
│  │Podatek za poprzednie miesiące                                                                │91·                        │
│  │Należy wpisać kwotę z poz.90, wynikającą z deklaracji za poprzedni miesiąc; składając         │                           │
│  │deklarację po raz pierwszy w danym roku podatkowym należy wpisać 0.                           │            ###########.@@ │| u5-126
│  │Należna zaliczka miesięczna (do przypisu)                                                     │92·                        │
│  │Od poz.90 należy odjąć poz.91. Jeżeli różnica jest liczbą ujemną, należy wpisać 0.            │            ###########.@@ │| u5-126
│  │Nadwyżka (do odpisu)                                                                          │93·                        │
│  │Od poz.91 należy odjąć poz.90. Jeżeli różnica jest liczbą ujemną, należy wpisać 0.            │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│H.6. OBLICZENIE ZALICZKI PRZYPADAJĄCEJ DO ZAPŁATY                                                                      zł,gr │| u4-126
│  │Kwota zaliczek zapłaconych od początku roku (łącznie z kwotą podlegającą potrąceniu na        │94·                        │
│  │podstawie zawiadomienia urzędu skarbowego)                                                    │            ###########.@@ │| u5-126
│  │Należny zryczałtowany podatek dochodowy od dochodu z remanentu likwidacyjnego                 │95·                        │
│  │Wypełnia się tylko w miesiącu likwidacji działalności gospodarczej.                           │                           │
│  │Należy wpisać kwotę z poz.16 załącznika PIT-5/X.                                              │     ########### zł, @@ gr │| u5-126
│  │Kwota do zapłaty                                                                              │96·                        │
│  │Jeżeli suma kwot z poz.90 i 95 jest większa od kwoty z poz.94, należy                         │                           │
│  │od sumy kwot z poz.90 i 95 odjąć kwotę z poz.94;w przeciwnym wypadku należy wpisać 0.         │            ###########.@@ │| u5-126
│  │Kwota nadpłaconych zaliczek                                                                   │97·                        │
│  │Jeżeli suma kwot z poz.90 i 95 jest mniejsza od kwoty z poz.94, należy                        │                           │
│  │od kwoty z poz.94 odjąć sumę kwot z poz.90 i 95;w przeciwnym wypadku należy wpisać 0.         │            ###########.@@ │
├──┴──────────────────────────────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│I. DANE O UISZCZENIU NALEŻNOŚCI                                                                                              │| b2-126 u4-126
│  │Wysokość kwoty przekazanej do urzędu skarbowego                                               │98·  ########### zł, @@ gr │
│  ├───────────────────────┬──────────────────────────────────────────────────────────────────────┴───────────────────────────┤
│  │Kwota z poz.98 słownie │99·  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├───────────────────────┴──────────────────────────────────────────────────────────────────────────────────────────────────┤
│  │100·Sposób przekazania należności: [?] 1·Do kasy urzędu         [?] 2·Przekazem              [?] 3·Z rachunku bankowego   │
│  ├──────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│  │101·Data wpłaty (przekazania) należności (dzień-miesiąc-rok) >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │
└──┴──────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┘
PIT-5(5)  4/6                                                                                                                  | b1-127 s6-8
)page"};

// Both sections repeat one block five times. A block in J has 13 blanks: four texts, the share in
// %, and four amounts of two. A block in K has two texts instead of four, so 11. That gives 65 +
// 55 = 120, and 165 + 120 = 285 starts the next page. Counted in reading order, K begins at 165 +
// 65 = 230. The footer stands at the right on this page, so its mark is s120-122 and not s6-8: the
// text starts in column 115, which puts "(5)" in columns 120 to 122. Moving the footer means
// moving the mark.
const Picture nPit5s5_5{165, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│J. POZAROLNICZA DZIAŁALNOŚĆ GOSPODARCZA, W TYM TAKŻE WYKONYWANIE WOLNEGO ZAWODU (RÓWNIEŻ UDZIAŁ W SPÓŁKACH NIE MAJĄCYCH      │| b2-126
│  OSOBOWOŚCI PRAWNEJ ORAZ PROWADZENIE DZIAŁALNOŚCI GOSPODARCZEJ NA IMIĘ OBOJGA MAŁŻONKÓW)                                    │| b4-126 u4-126
│  │1│102·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │103·Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │104·Nazwa pełna                                               │105·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │106·Udział w %        │107·Przychód            │108·Koszty              │109·Dochód              │110·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │2│111·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │112·Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │113·Nazwa pełna                                               │114·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │115·Udział w %        │116·Przychód            │117·Koszty              │118·Dochód              │119·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │3│120·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │121·Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │122·Nazwa pełna                                               │123·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │124·Udział w %        │125·Przychód            │126·Koszty              │127·Dochód              │128·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │4│129·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │130·Identyfikator REGON  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │131·Nazwa pełna                                               │132·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │133·Udział w %        │134·Przychód            │135·Koszty              │136·Dochód              │137·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
│  ├─┬────────────────────┴────────────────────────┴──────────────┬─────────┴────────────────────────┴────────────────────────┤
│  │5│138·Numer Identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~ │139·Identyfikator REGON  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├─┴────────────────────────────────────────────────────────────┼───────────────────────────────────────────────────────────┤
│  │140·Nazwa pełna                                               │141·Miejsce prowadzenia działalności                       │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │142·Udział w %        │143·Przychód            │144·Koszty              │145·Dochód              │146·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
├──┴──────────────────────┴────────────────────────┴────────────────────────┴────────────────────────┴────────────────────────┤
│K. NAJEM, PODNAJEM, DZIERŻAWA ORAZ INNE UMOWY O PODOBNYM CHARAKTERZE, A TAKŻE WSPÓŁWŁASNOŚĆ I WSPÓLNE POSIADANIE             │| b2-126 u4-126
│  │1│147·Źródło przychodu                                        │148·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │149·Udział w %        │150·Przychód            │151·Koszty              │152·Dochód              │153·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │2│154·Źródło przychodu                                        │155·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │156·Udział w %        │157·Przychód            │158·Koszty              │159·Dochód              │160·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │3│161·Źródło przychodu                                        │162·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │163·Udział w %        │164·Przychód            │165·Koszty              │166·Dochód              │167·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │4│168·Źródło przychodu                                        │169·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │170·Udział w %        │171·Przychód            │172·Koszty              │173·Dochód              │174·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │5│175·Źródło przychodu                                        │176·Miejsce położenia źródła przychodu                     │
│  │ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │177·Udział w %        │178·Przychód            │179·Koszty              │180·Dochód              │181·Strata              │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │
└──┴──────────────────────┴────────────────────────┴────────────────────────┴────────────────────────┴────────────────────────┘
                                                                                                                  PIT-5(5)  5/6| b1-127 s120-122
)page"};

// The two blocks in L have 23 blanks each, with every [?] box counted as one, so in reading order
// the second starts at 285 + 23 = 308. The six counts in M then take 331 to 336, and the four
// entries in N, the signature included, take 337 to 340. Items 222 to 224 are for the office and
// contain no blank characters, so they add nothing to the count and their empty rows only reserve
// space. Columns are counted in characters, not bytes: the frame is 127 wide, and 2-126 is all
// that lies between its outer bars.
const Picture nPit5s6_5{285, R"page(
┌─────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┐
│L. POZAROLNICZA DZIAŁALNOŚĆ GOSPODARCZA, W TYM RÓWNIEŻ UDZIAŁ W SPÓŁKACH NIE MAJĄCYCH OSOBOWOŚCI PRAWNEJ ORAZ PROWADZENIE    │| b2-126
│  DZIAŁALNOŚCI GOSPODARCZEJ NA IMIĘ OBOJGA MAŁŻONKÓW, NA TERENIE SPECJALNEJ STREFY EKONOMICZNEJ                              │| b4-126
│  ┌──┬───────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│  │1 │182·Rodzaj działalności                                                                                                │
│  │  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │183· Numer identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~~ │184· Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │185·Miejsce prowadzenia działalności                                                                                      │
│  │  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u6-126
│  │186·Numer zezwolenia                     │187·Data wyd. zezwolenia (dz-mies-rok) │188·Data rozp. działaln. (dz-mies-rok)  │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │| u5-126
│  │189·Zasady prowadzenia działalności gospodarczej (zaznaczyć właściwy kwadrat):                                            │
│  │ [?] 1.Podat. nie korzysta ze zwoln. i preferencji   [?] 2.Podat. korzysta z preferencji  [?] 3.Podat. korzysta ze zwoln. │| u5-126
│  │190· Udział w %       │191· Przychód           │192· Koszty             │193· Dochód             │194· Strata             │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │195·Dochód zwolniony od podatku       ########### zł, @@ gr │196·Kw.zwięk.doch./zmniej.stratę       ########### zł, @@ gr │
│  ├──┬─────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┤
│  │2 │197·Rodzaj działalności                                                                                                │
│  │  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │198· Numer identyfikacji Podatkowej ~~~~~~~~~~~~~~~~~~~~~~~~~ │199· Identyfikator REGON ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u5-126
│  │200·Miejsce prowadzenia działalności                                                                                      │
│  │  ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │| u6-126
│  │201·Numer zezwolenia                     │202·Data wyd. zezwolenia (dz-mies-rok) │203·Data rozp. działaln. (dz-mies-rok)  │
│  │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │| u5-126
│  │204·Zasady prowadzenia działalności gospodarczej (zaznaczyć właściwy kwadrat):                                            │
│  │ [?] 1.Podat. nie korzysta ze zwoln. i preferencji   [?] 2.Podat. korzysta z preferencji  [?] 3.Podat. korzysta ze zwoln. │| u5-126
│  │205· Udział w %       │206· Przychód           │207· Koszty             │208· Dochód             │209· Strata             │
│  │ $$$$$$$$$$$$$$$$$$$$ │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │  ########### zł, @@ gr │| u5-126
│  │210·Dochód zwolniony od podatku       ########### zł, @@ gr │211·Kw.zwięk.doch./zmniej.stratę       ########### zł, @@ gr │
│──┴────────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┤
│M. INFORMACJA O ZAŁĄCZNIKACH                                                                                                 │| b2-126
│W każdej z poniższych rubryk należy podać liczbę dołączonych formularzy o podanym symbolu (remanentów):                      │
│  ┌─────────────────┬─────────────────┬─────────────────┬─────────────────┬─────────────────┬────────────────────────────────┤
│  │212·PIT-5/A $$$$ │213·PIT-5/B $$$$ │214·PIT-5/C $$$$ │215·PIT-5/S $$$$ │216·PIT-5/X $$$$ │217·Remanent likwidacyjny$$$$$$ │
├──┴─────────────────┴─────────────────┴─────────────────┴─────────────────┴─────────────────┴────────────────────────────────┤
│N. OŚWIADCZENIE I PODPIS PODATNIKA                                                                                           │| b2-126
│Oświadczam, że przepisy ust. karnej skarbowej o odpowiedzialności za podanie danych niezgodnych z rzeczywistością są mi znane│
│  ┌────────────────────────────────────────────────────────────┬─────────────────────────────────────────────────────────────┤
│  │218·Imię ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │219·Nazwisko ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│  ├────────────────────────────────────────────────────────────┼─────────────────────────────────────────────────────────────┤
│  │220· Data wypełnienia deklaracji (dzień-miesiac-rok)        │221· Podpis podatnika                                        │
│  │ >>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>>> │ ~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~~ │
│──┴────────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┤
│O.ADNOTACJE URZĘDU SKARBOWEGO                                                                                                │| b2-126
│  ┌──────────────────────────────────────────────────────────────────────────────────────────────────────────────────────────┤
│  │222·Uwagi urzędu skarbowego                                                                                               │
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
│  │223·Identyfikator urzędnika przyjmującego formularz         │224·Podpis urzędnika przyjmującego formularz                 │
│  │                                                            │                                                             │
└──┴────────────────────────────────────────────────────────────┴─────────────────────────────────────────────────────────────┘
PIT-5(5)  6/6                                                                                                                  | b1-127 s6-8
)page"};
// clang-format on

}
