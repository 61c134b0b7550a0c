/*
 * Prints a transfer order on a bank form. newprzel() completes the transfer, finds the parties,
 * has the title accepted and hands the collected data to przel_org(), which settles layout,
 * printer and paper and gives the numbered fields to the form printer. The order is registered
 * only after the printing has succeeded. przel_punkt() takes its layout from the settings alone
 * and prints a sample instead of an order.
 */
#include "cashbank/transfers/bank_form.h"

#include "cashbank/transfers/paper_order.h"
#include "cashbank/transfers/parties.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "platform/print/graphic_form.h"
#include "platform/text/number.h"
#include "records/address.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/parameters.h"

namespace dorva {

namespace {

// The arrangements in which the form itself is printed too.
constexpr int complete_ordinary = 5, complete_tax = 3;

// The first three are matched by their beginning, so "PIT-4R" counts as well; the last two must
// match in full.
bool is_tax_symbol(std::string_view symbol)
{
    return symbol.starts_with("PIT") || symbol.starts_with("CIT") || symbol.starts_with("VAT") || symbol == "PPE" ||
           symbol == "PPL";
}

// A lone dash stands for a missing postal code.
bool has_postal_code(const Party& party)
{
    return trim(party.kod) != "-";
}

std::string house_of(const Party& party)
{
    return " " + house_and_flat(party.nr_d, party.nr_m);
}

// The result is appended straight to the name and so brings its own separator: code 87-100, town
// Torun, street Prosta and house 5 give ", 87-100 Torun ul. Prosta 5". Without a town there is
// nothing, and without a street the house number is left out too.
std::string address_of(const Party& party)
{
    if (party.miasto.empty())
        return "";
    const std::string town = (has_postal_code(party) ? ", " + party.kod : "") + " " + party.miasto;
    return party.ulica.empty() ? town : town + " ul. " + party.ulica + (party.nr_d.empty() ? "" : house_of(party));
}

// The income-tax program names the post office first.
std::string payer_address_of(const Party& party)
{
    if (qenconfig() != "PODATEK")
        return address_of(party);
    // The town follows only when it differs from the post office, so that the same name does not
    // stand twice.
    return ", " + party.kod + " " + party.poczta + (party.poczta == party.miasto ? "" : ", " + party.miasto) +
           (party.ulica.empty() ? "" : ", " + party.ulica) + house_of(party);
}

std::string in_one_line(Lines lines)
{
    for (std::string& line : lines)
        line = trim(line);
    return trim(join(lines, " "));
}

// The title as the settings want it on a form, before it is cut to the lines of the dialog.
Lines title_of(const Subject& subject)
{
    // The phrase keeps the first line even when it is left out, so the details start at the second
    // in either case.
    const bool has_phrase = pro_tyt() || subject.kind == Subject::payout || subject.kind == Subject::given;
    const bool is_interest = subject.kind == Subject::interest || subject.kind == Subject::note;
    Lines title{has_phrase ? subject.phrase : ""};
    for (const std::string& detail : subject.details)
        title.push_back((is_interest ? "nr dok.: " : "") + trim(detail));
    // Exactly five lines: missing ones become empty and further details are dropped.
    // cut_to_dialog() relies on this when it reaches for the second line.
    title.resize(5);
    return title;
}

Lines cut_to_dialog(Lines title, Subject::Kind kind)
{
    // The shorter wording saves five characters, and is used only when the line would not fit, so
    // that less is lost from its end.
    if (kind == Subject::note)
        title[1] = fit(title[1].size() > title_width ? replaced(title[1], " z dnia: ", " z: ") : title[1], title_width);
    // The first line has a width of its own; it is recognised by its address.
    for (std::string& line : title)
        line = fit_centre(line, &line == &title.front() ? phrase_width : title_width);
    return title;
}

// Nothing when the user gives the transfer up.
std::optional<std::string> accepted_title(Transfer& transfer, const TransferOrder& order, const Party& payee)
{
    // The cut title goes into the transfer whether or not the user is asked. On the form comes the
    // dialog's text when the user has seen a title there, otherwise the uncut one, so that nothing
    // is lost to the dialog's narrow lines.
    const Subject subject = subject_of(transfer, order);
    const Lines title = title_of(subject);
    transfer.za_co = cut_to_dialog(title, subject.kind);
    // A PIT-4R order shows no title in the dialog, and its date may be changed whatever the order
    // says.
    const bool has_title = order.form_okr != "PIT-4R";
    const OrderDialog dialog{.payee = payee.name,
                             .has_title = has_title,
                             .has_phrase = pro_tyt() || subject.kind == Subject::payout,
                             .may_change_date = order.may_change_date || !has_title};
    if (order.czy_pyt && !accept_order(transfer, dialog))
        return {};
    return in_one_line(order.czy_pyt && has_title ? transfer.za_co : title);
}

// Nothing unless year, kind of period and form symbol are all given; layout_of() and przel_org()
// take the presence of this data as the sign of a tax transfer. The year is kept in two digits:
// 2005 becomes "05".
std::optional<FormData::Tax> tax_data(const TransferOrder& order, const Party& payer)
{
    if (order.rok_okr == 0 || blank(order.typ_okr) || blank(order.form_okr))
        return {};
    return FormData::Tax{.regon = payer.regon,
                         .pesel = payer.pesel,
                         .dow_osob = payer.dow_osob,
                         .paszport = payer.paszport,
                         .rok = str_zero(order.rok_okr % 100, 2),
                         .typ_okr = order.typ_okr,
                         .nr_okr = order.nr_okr,
                         .form_okr = order.form_okr};
}

// For an ordinary form the caller's arrangement goes first, then the one in the settings, then 2.
// The tax form with addresses is taken without a question; for the other tax forms the user may be
// asked, and after a refusal, or without tax data, the order goes on an ordinary layout.
FormLayout layout_of(const FormData& data, const FormOptions& options)
{
    if (options.wzor == FormKind::ordinary) {
        const int arrangement = is_form_arrangement(options.ktory) ? options.ktory
                                : is_form_arrangement(pro_wzor())  ? pro_wzor()
                                                                   : 2;
        return arrangement == complete_ordinary ? FormLayout::complete : FormLayout{arrangement};
    }
    if (options.ktory == complete_tax)
        return FormLayout::complete_tax;
    if (data.tax && ask_by_setting(pro_pod(), "Nadruk na wzo`r przelewo`w \"PODATKOWYCH\" ?"_t))
        return options.ktory == 2 ? FormLayout::tax_two : FormLayout::tax_one;
    return options.ktory == 2 ? FormLayout::two : FormLayout::one;
}

// The two complete layouts have fixed codes. The others get their number behind a prefix, so the
// layout with the value 2 is "PG2" when condensed and "PW2" when not.
std::string code_of(FormLayout layout, bool condensed)
{
    if (layout >= FormLayout::complete)
        return layout == FormLayout::complete ? "PR1" : "PR2";
    return (condensed ? "PG" : "PW") + std::to_string(static_cast<int>(layout));
}

// Only forms that come one to a page are on continuous paper.
Stationery stationery(bool is_continuous)
{
    const std::string configuration = blank(pro_cfggdi()) ? "" : "exe\\" + pro_cfggdi();
    if (!is_continuous)
        return {.configuration = configuration};
    return {pro_dlug(), pro_jedn() == 1, pro_wys(), configuration};
}

// The name is widened to 60 characters to leave room for typing a longer one, and trimmed again on
// return.
std::string ask_printer()
{
    std::string printer = fit(p_lpt(), 60);
    Form form{{10, 12, 13, 67}, "Wybo`r drukarki"_t, "Enter/Ctrl_W-Potwierdzenie,Esc-Bez zmiany"};
    form.field(12, 14, "Drukarka: ", printer).picture("@S40");
    form.run();
    return trim(printer);
}

}

// True only when the form was printed. Giving up at the parties or at the title ends it before
// anything is printed or registered.
bool newprzel(Transfer& transfer, const TransferOrder& order)
{
    fill_defaults(transfer);
    const auto parties = parties_of(transfer, Medium::bank_form, order.czy_pyt);
    const auto title = parties ? accepted_title(transfer, order, parties->payee) : std::nullopt;
    if (!title)
        return false;
    const auto& [payer, payee] = *parties;
    // The question comes up only for a tax symbol.
    const bool is_tax = is_tax_symbol(order.form_okr) && ask_by_setting(pro_pod(), "Wydruk przelewu na wzorze PODATKI ?");
    // Only the complete tax form gets the addresses, joined to the names.
    const bool with_addresses = is_tax && pro_wzpod() == complete_tax;
    const FormData data{.payee = payee.name + (with_addresses ? address_of(payee) : ""),
                        .payer = payer.name + (with_addresses ? payer_address_of(payer) : ""),
                        .title = *title,
                        .payer_nip = daj_nip(payer.nip),
                        .payee_account = payee.konto,
                        .payer_account = payer.konto,
                        .kwota = transfer.kwota,
                        .waluta = transfer.waluta,
                        .data = transfer.data.text(),
                        .tax = tax_data(order, payer)};
    if (!przel_org(data, {.wzor = is_tax ? FormKind::tax : FormKind::ordinary, .ktory = is_tax ? pro_wzpod() : pro_wzor()}))
        return false;
    // Must stay behind the printing, or an order that failed to print would be in the register.
    register_order(transfer);
    return true;
}

bool przel_org(const FormData& data, FormOptions options)
{
    if (!options.wzor)
        options.wzor = data.tax && confirm(true, "Czy druk na wzorze podatkowym ?") ? FormKind::tax : FormKind::ordinary;
    // The chosen printer replaces the setting until this function returns, so the object has to
    // live until print_form() is done.
    const Temporarily printer{p_lpt, pro_wybdr() ? ask_printer() : p_lpt()};
    const FormLayout layout = layout_of(data, options);
    GraphicForm form{.code = code_of(layout, options.zageszczony),
                     .title = options.is_deposit ? "Wplata" : "Przelew",
                     .copies = options.ilosc_kopii};
    if (layout < FormLayout::complete)
        form.stationery = stationery(layout == FormLayout::one || layout == FormLayout::tax_one);
    // Positions on the form count from 1 and follow the order of przyg_dane(); value and caption
    // of a field share one.
    int position = 0;
    for (const FormField& field : przyg_dane(layout, data, options)) {
        form.values[++position] = field.text;
        form.captions[position] = field.caption;
    }
    return print_form(form);
}

void przel_punkt(FormKind jaki)
{
    pro.load();
    const bool is_tax = jaki == FormKind::tax;
    // The complete layouts have no calibration sample.
    if (is_tax ? pro_wzpod() >= complete_tax : pro_wzor() == complete_ordinary)
        return;
    const FormLayout layout = !is_tax ? FormLayout{pro_wzor()} : pro_wzpod() == 1 ? FormLayout::tax_one : FormLayout::tax_two;
    // For a tax layout this yields only the configuration, so the page length is added below.
    Stationery paper = stationery(layout == FormLayout::one);
    if (is_tax)
        paper.page_length = pro_dlug();
    USTAL_PUNKT(code_of(layout, pro_gesto()), "Przelew/Wplata", paper);
}

}
