/*
 * Prints letters about the balance of one side of the accounts, one contractor to a letter.
 * Open_urz fills a BalanceConfirmation in a form that refuses contradictory dates. A
 * ConfirmationLetters object then lends its table heading and closing lines to the print job until
 * it is destroyed. In between, Uzg_salda goes through a contractor's documents, filters them and
 * prints the head, rows, sums per currency and footer. Heading, rows, sums and closing box share
 * one list of column widths, so a column of width 0 vanishes from them together.
 */
#include "settlements/reports/confirmation.h"

#include "contractors/contractors.h"
#include "currency/currency_totals.h"
#include "documents/numbering.h"
#include "platform/console/form.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "settlements/reports/amounts_due.h"
#include "suite/ask.h"
#include "suite/parameters.h"
#include "suite/side.h"

namespace dorva {

namespace {

// The form calls this to decide whether the entries are accepted. Conditions are tried in order
// and the first that holds gives the message, so empty dates of receipt are caught before they are
// compared.
bool are_valid(const BalanceConfirmation& options)
{
    if (!is_valid_period(options.dated))
        return false;
    const Days& received = options.received;
    const std::pair<bool, Text> faults[]{
        {options.stan_data < options.dated.from, "Data \"Stan na dzien`\" jest mniejsza nix` pocza`tkowa !"_t},
        {options.szer_sym_dok < 0 || options.szer_nr_dok < 0, "Szerokos`c` kolumny nie mox`e byc` mniejsza nix` ZERO!"_t},
        {received.from.empty() || received.to.empty(), "Daty wpl`ywu pocza`tkowa i kon`cowa nie moga` byc` puste !"_t},
        {received.from > received.to, "Data wpl`ywu pocza`tkowa jest wie`ksza nix` kon`cowa !"_t},
        {options.stan_data < received.from, "Data \"Stan na dzien`\" jest mniejsza nix` data pocza`tkowa wpl`ywu !"_t},
    };
    for (const auto& [found, text] : faults)
        if (found)
            return refuse({text});
    return true;
}

constexpr int amount_width = money_picture.size();
constexpr std::size_t columns_before_amounts = 5;

// The widths stand in the order of the cells that row() takes. A 0 keeps its place in the list, so
// that cells and widths still match by index.
std::vector<int> column_widths(const BalanceConfirmation& options)
{
    return {6, options.szer_sym_dok, options.szer_nr_dok, 10,
            3, amount_width,         amount_width,        options.druk_pozostalo ? amount_width : 0,
            10};
}

std::vector<int> without_zeros(std::vector<int> widths)
{
    std::erase(widths, 0);
    return widths;
}

struct Amounts {
    Money value, on_the_day, now;
};

// Name, address and telephone of the establishment or the contractor.
Lines party(const auto& firm)
{
    const std::string town = trim(firm.miasto());
    // Without a post office the town takes its place. print_head() appends the Regon to the last
    // line, so the telephone line has to stay last.
    return {"Nazwa: " + trim(firm.nazwa()),
            "Adres: " + town + " " + transform(firm.kod(), postal_picture) + " " +
                (firm.poczta.empty() ? town : trim(firm.poczta())),
            "       ul. " + trim(firm.ulica()) + " " + trim(firm.nr_d()) + "/" + trim(firm.nr_m()),
            "Tel. : " + firm.tel() + " Fax: " + firm.fax() + " Nip: " + _daj_NIP_(firm.nip())};
}

Lines text_of_letter(int which)
{
    if (which == BalanceConfirmation::request)
        return {"Na podst. art. 26 Ustawy z dnia 29 wrzes`nia 1994 r. o rachunkowos`ci (Dz.U. Nr 121, poz. 591)"_t,
                "wzywamy Was do potwierdzenia zgodnos`ci sald figuruja`cych w naszych ksie`gach."_t};
    if (which == BalanceConfirmation::agreement)
        return {"Potwierdzamy zgodnos`c` nix`ej wyszczego`lnionych sald."_t};
    return {};
}

}

bool Open_urz(BalanceConfirmation& options)
{
    Form form{{4, 3, 21, 75}, "Okres`l dodatkowe informacje"_t, option_hints};
    // The texts of a choice stand in the order of the values they set, counted from 1: here those
    // of record_order, further down the enumerators of BalanceConfirmation.
    form.choice(6, 5, "Uporza`dkowanie rozrachunko`w wg: "_t, options.jaki_porz,
                {"       Daty dokumentu       ", " Symbolu i numeru dokumentu "});
    form.field(7, 5, "Data od: ", options.dated.from).required();
    form.field(8, 5, "Data do: ", options.dated.to).required();
    form.field(9, 5, "Data wpl`ywu od: "_t, options.received.from).required();
    form.field(10, 5, "Data wpl`ywu do: "_t, options.received.to).required();
    form.field(11, 5, "Stan na dzien`: "_t, options.stan_data).required();
    form.field(12, 5, "Wydrukowac` tylko dok. nie zapl`acone do dnia \"Stan na dzien`\": "_t, options.niezaplacone);
    form.field(13, 5, "Po kax`dej pozycji drukowac` linie rozdzielaja`ca`: "_t, options.tak_rozdziel);
    form.choice(14, 5, "Brac` pod uwage` waluty: "_t, options.only_wal, {"  Wszystkie  ", "  Zl`oto`wki   "_t, " Waluty obce "});
    form.choice(15, 5, "Na uzgodnieniu sald wydrukowac`: "_t, options.jaki_tekst,
                {"  Wezwanie do potwierdzenia   ", " Potwierdzenie zgodnos`ci sald "_t, "            Nic               "});
    form.field(16, 5, "Drukowac` wartos`c` biex`a`ca` pozostal`a` do zapl`aty: "_t, options.druk_pozostalo);
    form.field(17, 5, "Data wydruku uzgodnienia sald: ", options.data_wydr);
    form.field(18, 5, "Szerokos`c kolumny \"Symbol dokumentu\": "_t, options.szer_sym_dok).picture("9");
    form.field(19, 5, "Szerokos`c` kolumny \"Numer dokumentu\": "_t, options.szer_nr_dok).picture("99");
    form.field(20, 5, "Drukowac` zerowe potwierdzenia sald?:\": "_t, options.zersalda);
    form.accept([&] { return are_valid(options); });
    return form.run() != key::esc;
}

// table_ is built from widths_, which therefore has to be declared before it in the class. The
// options are copied, but the job is held by reference and must outlive this object.
ConfirmationLetters::ConfirmationLetters(PrintJob& job, std::string_view side, const BalanceConfirmation& options)
    : job_{job}, side_{side}, options_{options}, widths_{column_widths(options)}, table_{without_zeros(widths_)}
{
    establishment_.by_symbol.seek(p_przds, p_zkld);
    const auto heading = [&](Lines cells) {
        for (std::size_t i = 0; i < cells.size(); ++i)
            cells[i] = fit_centre(cells[i], static_cast<std::size_t>(widths_[i]));
        return row(cells);
    };
    constexpr Text to_pay = "Pozostal`o do zapl`."_t;
    job_.title = {
        table_.top(), heading({"Poz.", "Dk", "Numer", "Data", "Wal", "Wartos`c`"_t, to_pay, to_pay, "Data"}),
        heading({"", "", "dokumentu", "dok.", "uta", "dokumentu", "(na wybrany dzien`)"_t, "(biex`a`ca)"_t, "pl`at."_t}),
        table_.rule()};
    job_.footer = closing_lines();
}

// The job outlives the letters, so without this its later pages would still carry their table
// heading and closing lines.
ConfirmationLetters::~ConfirmationLetters()
{
    job_.title.clear();
    job_.footer.clear();
}

// Takes a cell for every column, including those left out, and passes on the ones with a width
// above 0. table_ has the same widths without zeros, so the counts agree: with default options
// except druk_pozostalo off, nine cells go in and eight come out.
std::string ConfirmationLetters::row(Lines cells) const
{
    Lines present;
    for (std::size_t i = 0; i < cells.size(); ++i)
        if (widths_[i] > 0)
            present.push_back(std::move(cells[i]));
    return table_.row(present);
}

// A box hangs below the columns that precede the amounts; the place for signatures is beside it.
Lines ConfirmationLetters::closing_lines() const
{
    // The outer width of a frame around the columns before the amounts. The box gets the same
    // width: a frame of one column is 4 characters wider than its cell, as in print_head().
    const std::size_t box_width =
        TableFrame{without_zeros({widths_.begin(), widths_.begin() + columns_before_amounts})}.top().size();
    const TableFrame box{{static_cast<int>(box_width) - 4}};
    std::string bottom = table_.bottom();
    // The bottom rule of the table is also the top of the box, so its left corner and the
    // character where the box ends on the right get joints that lead downwards.
    bottom.front() = frame().left_joint;
    bottom[box_width - 1] = frame().cross;
    // Box, blank and dotted line make box_width + 1 + (size - box_width - 2) = size - 1
    // characters, one less than the table is wide.
    return {bottom, box.row({"Zal`a`cznik Nr ... do spr. finansowego"_t}),
            box.bottom() + " " + fit_centre(" Data - piecza`tka, podpisy "_t, bottom.size() - box_width - 2, '.'),
            closing_line()};
}

void ConfirmationLetters::print_head(const table::Kontrahe& contractor)
{
    // The page of the previous letter is ended here and not after its footer, so a contractor
    // without a letter leaves no empty page behind.
    if (!std::exchange(first_, false))
        job_.end_page();
    const std::size_t width = table_.top().size() - 4;
    const std::string issued = trim(establishment_.miasto()) + ", " + options_.data_wydr.text();
    const std::string title = "Uzgodnienie sald rozrachunko`w "_t +
                              (side_ == side::receivable ? "(nalex`nos`ci)"_t : "(zobowia`zania)"_t) + " na dzien` "_t +
                              options_.stan_data.text() + "  za okres od " + options_.dated.from.text() + " do " +
                              options_.dated.to.text() + " dla: ";
    Lines addressee = party(contractor);
    addressee.back() += " Regon: " + contractor.regon();

    const TableFrame head{{static_cast<int>(width)}};
    job_.letter_line(head.top());
    // Place and date end at the right edge, because the text before them is fitted to the
    // remaining width: with 100 characters and 20 for these, it gets 80. The title is centred
    // before bold() is applied, so what that adds is not counted.
    for (const Lines& part :
         {Lines{fit("Skro`t: "_t + establishment_.skrot(), width - issued.size()) + issued}, party(establishment_),
          Lines{print::bold(fit_centre(title, width)), "Skro`t: "_t + contractor.skrot()}, addressee,
          text_of_letter(options_.jaki_tekst)})
        for (const std::string& line : part)
            job_.letter_line(head.row({line}));
    job_.letter_line(head.bottom());
    job_.print_title();
}

// A document for which no date of receipt was entered counts as received on its own date.
bool ConfirmationLetters::is_selected(const table::Rozrach& document) const
{
    // The setting that would exclude this document; all_currencies is neither of the two and lets
    // both through. A EUR document gives zloty_only and is dropped under that setting, while a PLN
    // document gives foreign_only and passes it.
    const int unwanted = document.waluta() == "PLN" ? BalanceConfirmation::foreign_only : BalanceConfirmation::zloty_only;
    return options_.only_wal != unwanted &&
           options_.received.has(document.data_wpl.empty() ? document.data_dok() : document.data_wpl());
}

// The head waits for the first document that passes the filters, so that a contractor without one
// can be skipped or, with zersalda, get a letter of head, sums and closing lines.
void ConfirmationLetters::Uzg_salda(const table::Kontrahe& contractor)
{
    table::Rozrach document{rozrach};
    CurrencyTotals<Amounts> totals;
    int listed = 0;
    for (Range all = documents_in(options_.dated, document, contractor.kontrahent(), side_, options_.jaki_porz); all.next();) {
        if (!is_selected(document))
            continue;
        const Amounts amounts{document.wartosc(), Daj_st_z_kor(document, options_.stan_data), poz_do_zap(document)};
        // Tested before `listed` is raised, so the positions run without gaps and the sums cover
        // just the printed rows.
        if (options_.niezaplacone && amounts.on_the_day == zero_zl)
            continue;
        Amounts& total = totals[document.waluta()];
        total = {total.value + amounts.value, total.on_the_day + amounts.on_the_day, total.now + amounts.now};
        if (++listed == 1)
            print_head(contractor);
        const std::string line = row({str(listed, 6), document.dokument(),
                                      daj_nr_15(document.nr_dowodu(), static_cast<std::size_t>(options_.szer_nr_dok), true),
                                      document.data_dok().text(), document.waluta(), transform(amounts.value),
                                      transform(amounts.on_the_day), transform(amounts.now), document.data_plat().text()});
        if (options_.tak_rozdziel)
            job_.lines({line, table_.rule()});
        else
            job_.line(line);
    }
    if (listed == 0) {
        if (!options_.zersalda || !is_contractor(contractor.kontrahent()))
            return;
        print_head(contractor);
    }
    Lines sums{table_.rule()};
    for (const auto& [currency, total] : totals)
        sums.push_back(row({fit_centre("Suma:", 6), "", "", "", currency, transform(total.value), transform(total.on_the_day),
                            transform(total.now), ""}));
    job_.lines(sums); // the job keeps room for the closing lines below them
    job_.print_footer();
}

}
