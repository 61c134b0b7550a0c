/*
 * Turns error numbers into texts by looking them up in three tables: exchange errors, file system
 * errors and track-and-trace errors. The three public functions each choose a table, and text_of()
 * does the search and supplies a general text for unknown numbers. eherror() joins two of the
 * tables when a file system error lies behind an exchange error. Nothing here keeps state or
 * reports a failure.
 */
#include "exchange/error_texts.h"

#include <span>

namespace dorva {

namespace {

struct NumberedText {
    int number;
    Text text;
};

// The numbers have a gap: 1012 is not listed and so gives "Inny blad". The entry 1000 is an error
// of its own and not the text for unknown numbers. The entry for file_failure, 1001, is used when
// no cause is given with it.
constexpr NumberedText exchange_errors[]{
    {1000, "Blad nieokreslony"_t},
    {1001, "Nieokreslony blad DOSa"_t},
    {1002, "Blad stawek VAT"_t},
    {1003, "Blad konwersji polskich liter"_t},
    {1004, "Brak katalogu"_t},
    {1005, "Blad otwarcia bazy"_t},
    {1006, "Blad generowania danych"_t},
    {1007, "Blad tworzenia bazy raportujacej"_t},
    {1008, "Blad zapisu do bazy raportujacej"_t},
    {1009, "Przekroczona ilosc przebiegow"_t},
    {1010, "Blad inicjacji srodowiska sieciowego"_t},
    {1011, "Bledna sekwencja znakow"_t},
    {1013, "Blad tworzenia pliku"_t},
    {1014, "Brak pliku"_t},
    {1015, "Blad inicjacji importu/eksportu"_t},
    {1016, "Blad tworzenia bazy tymczasowej"_t},
    {1017, "Blad zapisu do bazy tymczasowej"_t},
    {1018, "Bledny typ dokumentu"_t},
    {1019, "Brak dokumentu"_t},
    {1020, "Blad numeru dokumentu"_t},
    {1021, "Brak towaru"_t},
    {1022, "Brak dokumentu korygowanego"_t},
    {1023, "Brak pozycji dokumentu korygowanego"_t},
    {1024, "Blad zmiany nazwy pliku"_t},
    {1025, "Blad odczytu pliku"_t},
    {1026, "Blad blokady rekordu"_t},
    {1027, "Blad blokady bazy"_t},
    {1028, "Blad blokady semaforowej"_t},
    {1029, "Blad zapisu do bazy"_t},
    {1030, "Brak kontrahenta"_t},
    {1031, "Brak danej w pliku"_t},
    {1032, "Blad odczytu z bazy"_t},
    {1033, "Brak nazwy jednostki miary"_t},
    {1034, "Brak przelicznika jednostek miary"_t},
    {1035, "Bledna nazwa pliku"_t},
    {1036, "Bledny format pliku"_t},
    {1037, "Blad definicji danej dodatkowej towaru"_t},
    {1038, "Brak nazwy towaru konkurencji"_t},
    {1039, "Brak nazwy producenta towau"_t},
    {1040, "Brak jednostki miary producenta"_t},
    {1041, "Brak przedsiebiorstwa"_t},
    {1042, "Bledna dlugosc danej"_t},
    {1043, "Bledny typ pola"_t},
    {1044, "Blad definicji pola"_t},
    {1045, "Brak pola"_t},
    {1046, "Blad selekcji"_t},
    {1047, "Brak nazwy kontrahenta"_t},
    {1048, "Brak miasta kontrahenta"_t},
    {1049, "Brak kodu kontrahenta"_t},
    {1050, "Brak ulicy kontrahenta"_t},
    {1051, "Brak skrotu kontrahenta"_t},
    {1052, "Przerwanie operatora"_t},
    {1053, "Nieokreslona jednostka miary"_t},
    {1054, "Nieokreslony identyfikator producenta"_t},
    {1055, "Niepoprawny przelicznik dla GZ"_t},
    {1056, "Blad dodawania rekordu do bazy tymczasowej"_t},
    {1057, "Niepoprawnie okreslony okres raportowania"_t},
    {1058, "Nie okreslono grup"_t},
    {1059, "Brak towarow dla wybranych grup"_t},
};

// The numbers are the DOS error codes that file_error() gives, and 29 is the one named
// disk_is_full. Codes that are not listed, such as 1 or 7, give "Inny blad", so the caller should
// show the number as well, as eherror() does.
constexpr NumberedText file_errors[]{
    {0, "Pomyslnie"_t},
    {2, "Nie znaleziono zbioru"_t},
    {3, "Nie znaleziono sciezki"_t},
    {4, "Za duzo otwartych zbiorow"_t},
    {5, "Brak praw dostepu"_t},
    {6, "Niewlasciwy deskryptor"_t},
    {8, "Brak pamieci"_t},
    {15, "Niewlasciwy naped dysku"_t},
    {19, "Proba zapisu na dysk z ochrona przed zapisem"_t},
    {21, "Naped nie gotowy"_t},
    {23, "Bl`ad CRC"_t},
    {29, "Nieudany zapis"_t},
    {30, "Nieudany odczyt"_t},
    {32, "Naruszenie trybu dzielonego"_t},
    {33, "Naruszenie blokady"_t},
};

// These numbers overlap with those of the exchange errors but mean other things: 1014 is a missing
// file there and an integration object that was not set up here. A number must therefore go to the
// function of its own table. Zero stands for success.
constexpr NumberedText track_trace_errors[]{
    {0, "Dzial`anie programu poprawne"_t},
    {1002, "Nie zainicjowana integracja T_Trace"_t},
    {1003, "Integracja T-Trace. Bl`a`d zapisu parametro`w do pliku"_t},
    {1004, "Nie wybrany magazyn sprzedax`y detalicznej papieroso`w"_t},
    {1005, "Nie wybrana grupa papieroso`w"_t},
    {1006, "Integracja T_Trace. Nie znaleziono dokumentu w bazie"_t},
    {1007, "Integracja T_Trace. Bl`e`dnie okres`lony parametr"_t},
    {1008, "Integracja T_Trace. Nie znaleziono przedsie`biorstwa"_t},
    {1009, "Integracja T_Trace. Nie okres`lono identyfikatora EU_ID"_t},
    {1010, "Integracja T_Trace. Nie okres`lono nazwy magazynu hurtowni"_t},
    {1011, "Integracja T_Trace. Brak kodu pocztowego przedsie`biorstwa (zakl`adu)"_t},
    {1012, "Integracja T_Trace. Brak nazwy miejscowos`ci przedsie`b. (zakl`adu)"_t},
    {1013, "Integracja T_Trace. Bl`e`dnie okres`lona dana"_t},
    {1014, "Nie zainicjowany obiekt integracji T-Trace"_t},
    {1015, "Brak katalogu do raportowania sprzedax`y papieroso`w"_t},
    {1016, "Integracja T-Troc. Bl`a`d tworzenia pliku"_t},
    {1017, "Integracja T-Troc. Bl`a`d zapisu pliku"_t},
    {1018, "Integracja T-Troc. Brak danych kontrahenta"_t},
    {1019, "Integracja T-Troc. Nie znaleziono towaru w magazynie"_t},
    {1020, "Integracja T-Troc. Brak pozycji dokumentu"_t},
    {1021, "Integracja T-Troc. Brak dokumentu w bazie NAGLOWEK"_t},
    {1022, "Integracja T-Troc. Brak papieroso`w na dokumencie"_t},
    {1023, "Integracja T-Troc. Brak danych zakl`adu"_t},
    {1024, "Integracja T-Troc. Nie znaleziono magazynu w bazie ID_MAGAZ"_t},
    {1025, "Integracja T-Troc. Bl`e`dna informacja o Wz-kach"_t},
    {1026, "Integracja T-Troc. Brak dokumentu w bazie DOKUMENT"_t},
    {1027, "Integracja T-Troc. Brak dokumentu w bazie KASA_OBR"_t},
    {1028, "Integracja T-Troc. Brak dokumentu w bazie ROZRACH"_t},
};

Text text_of(int number, std::span<const NumberedText> texts, Text other = "Inny blad"_t)
{
    // Searches from the start, so the tables need no order, but a number entered twice would give
    // its first text.
    const auto found = std::ranges::find(texts, number, &NumberedText::number);
    return found == texts.end() ? other : found->text;
}

}

ExchangeError eherror(int number, const std::optional<FileFailure>& cause)
{
    // Number 1001 with code 32 and file A.TXT gives the text "Blad DOSa nr 32" and the detail
    // "Plik: A.TXT Naruszenie trybu dzielonego". A cause that comes with another number is
    // ignored.
    if (number == file_failure && cause)
        return {"Blad DOSa nr " + std::to_string(cause->code), doserr(cause->code, cause->file)};
    return {text_of(number, exchange_errors)};
}

std::string doserr(int code, std::optional<std::string_view> file)
{
    // Without a file the text stands alone. A name that is given but empty still brings the words
    // "Plik: " with it.
    return (file ? "Plik: " + std::string{*file} + ' ' : "") + text_of(code, file_errors);
}

Text ttr_dajblad(int number)
{
    // Has its own text for unknown numbers, which names the integration, so it differs from the
    // general one.
    return text_of(number, track_trace_errors, "Integracja T-Troc. Inny bl`a`d"_t);
}

}
