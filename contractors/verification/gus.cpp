/*
 * Looks a business up in the GUS register by its NIP, through an outside program, and turns the
 * answer into GusAnswer values. KontZInter runs the form: ok_cnip vets the typed number, fetch
 * runs the program and has odczytaj_knt split the answer into activities, wyb_kntGUS lets the user
 * pick when there are several, and works_or_is_wanted asks about a closed or suspended business.
 * DaneZInter copies the result into a contractor record. Dates lose their dashes on being read,
 * and the later checks compare them as plain strings.
 */
#include "contractors/verification/gus.h"

#include "contractors/verification/registers.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/console/menu.h"
#include "platform/files/files.h"
#include "platform/files/ini.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "tables/kontrahe.h"

namespace dorva {

namespace {

constexpr std::string_view section = "Dane_podstawowe";

// Pairs a key of the answer file with the member it fills. NIP and Regon are absent because their
// keys take no number: odczytaj_knt copies them into each activity. The key of a date has to begin
// with "Data_", or its dashes stay in and the comparison in works_or_is_wanted breaks.
constexpr std::pair<std::string_view, std::string GusAnswer::*> keys_of_activity[]{
    {"Nazwa", &GusAnswer::name},
    {"Nazwa_skrocona", &GusAnswer::short_name},
    {"Kod", &GusAnswer::post_code},
    {"Poczta", &GusAnswer::post_office},
    {"Miejscowosc", &GusAnswer::town},
    {"Ulica", &GusAnswer::street},
    {"Nr_domu", &GusAnswer::house},
    {"Nr_lokalu", &GusAnswer::flat},
    {"Gmina", &GusAnswer::commune},
    {"Powiat", &GusAnswer::county},
    {"Wojewodztwo", &GusAnswer::voivodeship},
    {"Kraj", &GusAnswer::country},
    {"Kraj_symbol", &GusAnswer::country_code},
    {"Email", &GusAnswer::email},
    {"Email2", &GusAnswer::second_email},
    {"Www", &GusAnswer::www},
    {"Telefon", &GusAnswer::telephone},
    {"Fax", &GusAnswer::fax},
    {"Data_rozpoczecia", &GusAnswer::started},
    {"Data_rejestracji", &GusAnswer::registered},
    {"Data_zawieszenia", &GusAnswer::suspended},
    {"Data_wznowienia", &GusAnswer::resumed},
    {"Data_zakonczenia", &GusAnswer::closed},
    {"Organ_rejestrujacy", &GusAnswer::authority},
    {"Nazw_org_rejestrujacego", &GusAnswer::register_name},
    {"Numer_w_rejestrze", &GusAnswer::number_in_register},
};

// Reads the activities of a business, at least one. The keys of the second one end in "_2", and so on.
std::vector<GusAnswer> odczytaj_knt(const IniFile& file)
{
    // The lower limit of 1 keeps the list from being empty even if the file says 0, so fetch has
    // one activity to return or several to offer.
    const int count = static_cast<int>(std::clamp(file.number(section, "Liczba_dzialalnosci", 1), 1.0, 9999.0));
    std::vector<GusAnswer> activities;
    for (int number = 1; number <= count; ++number) {
        GusAnswer& activity = activities.emplace_back();
        activity.nip = file.text(section, "NIP");
        activity.regon = file.text(section, "Regon");
        for (const auto& [key, member] : keys_of_activity) {
            // Activity 1 is read under the bare key, "Nazwa", and activity 3 under "Nazwa_3".
            const std::string value = file.text(section, std::string{key} + (number > 1 ? '_' + str(number) : ""));
            activity.*member = key.starts_with("Data_") ? replaced(value, "-", "") : value;
        }
    }
    return activities;
}

constexpr std::size_t description_width = 49;

// At most three lines of name and one of address, which fill the four rows, 12 to 15, that
// wyb_kntGUS keeps for them.
Lines description_of(const GusAnswer& activity)
{
    std::string address = activity.town;
    if (!activity.street.empty())
        address += " ul. " + activity.street;
    // A flat is shown only behind a house number: "Lublin ul. Polna 5/2".
    if (!activity.house.empty())
        address += ' ' + activity.house + (activity.flat.empty() ? "" : '/' + activity.flat);
    Lines lines = podz_nazwe(activity.name, description_width);
    lines.push_back(shortened(address, description_width));
    return lines;
}

// The user's choice. The line under the cursor is described below the list.
std::optional<GusAnswer> wyb_kntGUS(const std::string& nip, const std::vector<GusAnswer>& activities)
{
    const Window outer{{2, 2, 17, 55}, "Kontrahent NIP: " + nip};
    Window box{{11, 3, 16, 54}};
    const auto activity = [&](int line) { return activities[static_cast<std::size_t>(line - 2)]; };

    Menu menu;
    menu.lines = {fit("Brak", 45)};
    for (std::size_t number = 1; number <= activities.size(); ++number)
        menu.lines.push_back("Dzial`alnos`c` "_t + str(number));
    menu.title = "Wybierz dzial`alnos`c` kontrahenta"_t;
    menu.hints = "\x18\x19-Wybo`r pozycji,Ctrl_W/Enter-Wyjs`cie z zapisem,Esc-Wyjs`cie"_t;
    menu.preselected = 2;
    menu.row = 4;
    menu.column = 3;
    menu.last_row = 10;
    menu.moved = [&](int line) {
        // Clears all four rows, since a short description would otherwise leave the end of a
        // longer one standing.
        box.clear(12, 15);
        int row = 12;
        for (const std::string& text : line == 1 ? Lines{"Rezygnacja"} : description_of(activity(line)))
            box.print(row++, 5, text, Colour::bold);
    };
    const int chosen = menu.run();
    return chosen > 1 ? std::optional{activity(chosen)} : std::nullopt;
}

// Nothing, after a message, when the register has not answered; nothing too when the user takes none of the activities.
std::optional<GusAnswer> fetch(const std::string& nip, Text whose)
{
    constexpr Text folder = register_folder::gus;
    const OutsideProgram program{folder, "BrvGUS.bat", folder + "BRVGUS.err", folder + "KNTPRZDS.ini"};
    const ProgramOutcome outcome = program.run(with_credentials({nip, real_path(program.answer_file)}));
    // An error text beginning with 205 means that the NIP was not found. It is taken out before
    // went_well, which would present it as a failure of the program.
    if (outcome.errors && outcome.errors->starts_with("205")) {
        message("Nie znaleziono danych " + whose + " dla numeru NIP: " + nip);
        return {};
    }
    if (!went_well(program, outcome))
        return {};
    if (!outcome.answer) {
        message("Nie znaleziono pliku KNTPRZDS.ini z danymi " + whose + "!");
        return {};
    }
    const std::vector<GusAnswer> activities = odczytaj_knt(IniFile::of_text(*outcome.answer));
    return activities.size() == 1 ? activities.front() : wyb_kntGUS(nip, activities);
}

// Accepts only letters and digits, because the number becomes an argument of a program.
bool ok_cnip(const std::string& nip)
{
    if (nip.empty())
        return refuse({"NIP kontrahenta nie mox`e byc` pusty!"_t});
    // The limit of 128 shuts out national letters, which isalnum may accept in some locales. The
    // unsigned parameter keeps its argument from being negative.
    return std::ranges::all_of(nip, [](unsigned char sign) { return sign < 128 && std::isalnum(sign); }) ||
           refuse({"NIP mox`e zawierac` tylko litery i cyfry!"_t});
}

bool works_or_is_wanted(const GusAnswer& business)
{
    const auto is_wanted = [&](Text what, const std::string& day) {
        return confirm(false, "Chcesz mimo to wprowadzic` jego dane do systemu?"_t,
                       {"Kontrahent z NIP: " + business.nip + " o nazwie:", shortened(business.name, 70),
                        what + Date::from_key(day).text()});
    };
    // Closing comes first, so a business both suspended and closed brings one question, about the
    // closing.
    if (!business.closed.empty())
        return is_wanted("zakon`czyl` dzial`alnos`c` gospodarcza` dnia: "_t, business.closed);
    // An empty string sorts before any date. Suspended 20230105 and not resumed gives "" <
    // "20230105", so the user is asked; resumed 20230301 is later, and two empty days are equal,
    // so neither asks.
    if (business.resumed < business.suspended)
        return is_wanted("zawiesil` dzial`alnos`c` gospodarcza` dnia: "_t, business.suspended);
    return true;
}

}

std::optional<GusAnswer> KontZInter(Sought sought, std::string_view nip)
{
    constexpr std::size_t width = 18;
    const bool contractor = sought == Sought::contractor;
    const Text whose = contractor ? "kontrahenta"_t : "przedsie`biorstwa"_t;
    std::string typed = fit(trim(nip), width);
    // Takes out padding and separators, "123-456-78-90" becoming "1234567890". It works on `typed`
    // at each call, so the check and the query both see the current text.
    const auto plain = [&] { return without(" -./\\,", typed); };

    std::optional<GusAnswer> answer;
    Form form{{10, 20, 13, contractor ? 60 : 64},
              "Wyszukiwanie " + (contractor ? whose : "przedsie`biortstwa"_t) + " po NIP",
              "Wprowadx` NIP szukanego "_t + whose};
    form.field(12, 23, "NIP " + whose + ":", typed).at(12, contractor ? 40 : 45).leave([&] { return ok_cnip(plain()); });
    form.accept([&] {
        typed = fit(plain(), width);
        answer = fetch(plain(), whose);
        return answer.has_value();
    });
    // Esc is tested first because `answer` may then be empty; past that test the form was
    // accepted, so `*answer` exists.
    return form.run() != key::esc && works_or_is_wanted(*answer) ? answer : std::nullopt;
}

bool DaneZInter(table::Kontrahe& edited)
{
    const auto answer = KontZInter(Sought::contractor, edited.nip());
    if (!answer)
        return false;
    take_from_gus(edited, *answer);
    // take_from_gus has put the street into ulica, and what lies beyond that field's width goes
    // here. With a width of 30, a street of 42 characters leaves its last 12.
    edited.ulica2 = part(answer->street, static_cast<std::size_t>(edited.ulica.width()));
    if (answer->name.size() > static_cast<std::size_t>(edited.nazwa.width()))
        edited.nazwapelna = answer->name;
    return true;
}

// Breaks at spaces, cuts a word that is too long with a hyphen, and ends the third line in "..."
// if text remains. With width 10, "Zaklad Uslug Komunalnych" gives "Zaklad", "Uslug" and
// "Komunal...". The width must be at least 3, or `width - 3` wraps round.
Lines podz_nazwe(std::string name, std::size_t width)
{
    const auto take_line = [&]() -> std::string {
        if (name.size() <= width)
            return std::exchange(name, "");
        // Searching from `width` rather than `width - 1` keeps a word that ends exactly at the
        // edge on this line.
        const std::size_t gap = name.rfind(' ', width);
        const std::string line = gap == name.npos ? first(name, width - 1) + '-' : trim(first(name, gap));
        name = trim(part(name, gap == name.npos ? width - 1 : gap));
        return line;
    };
    Lines lines;
    while (!name.empty() && lines.size() < 3) {
        const std::string line = take_line();
        lines.push_back(fit(lines.size() == 2 && !name.empty() ? first(line, width - 3) + "..." : line, width));
    }
    return lines;
}

}
