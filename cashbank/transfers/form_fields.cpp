/*
 * Turns the data of a transfer or deposit into the ordered list of fields for a form layout.
 * texts_of() first fills one text for every place that a form can have, by the settings and
 * options; przyg_dane() then picks the places of the layout in their printing order. The order of
 * steps in texts_of() matters, because the tax data and the deposit overwrite texts that were set
 * before. Accounts are the hardest part, since an IBAN, an older number with check digits and one
 * without must all end up in the same columns.
 */
#include "cashbank/transfers/form_fields.h"

#include "platform/text/number.h"
#include "records/identifiers.h"

#include <array>
#include <span>

namespace dorva {

namespace {

// A stub is the payer's acknowledgement beside a form.
enum Place {
    // The order here is also that of the captions below. The last entry is no place but their
    // number, which sizes both arrays.
    payee1,
    payee2,
    check_digits,
    account1,
    account2,
    box_w,
    box_p,
    currency,
    amount,
    payer_account,
    payer1,
    payer2,
    title1,
    title2,
    date,
    whole_account,
    box,
    identifier,
    identifier_kind,
    period,
    symbol,
    further,
    stub_account1,
    stub_account2,
    stub_payee1,
    stub_payee2,
    stub_payer1,
    stub_payer2,
    stub_payer3,
    places
};
// One caption for each place, in the same order: a place inserted in the middle above needs its
// caption at the same spot here, or the later ones shift.
constexpr std::array<Text, places> captions{"Nazwa odbiorcy"_t,
                                            "Nazwa odbiorcy cd."_t,
                                            "Liczba kontrolna"_t,
                                            "Nr rachunku odbiorcy"_t,
                                            "Nr rachunku odbiorcy cd."_t,
                                            "W"_t,
                                            "P"_t,
                                            "Waluta"_t,
                                            "Kwota"_t,
                                            "Nr rachunku zleceniodawcy"_t,
                                            "Nazwa zleceniodawcy"_t,
                                            "Nazwa zleceniodawcy cd."_t,
                                            "Tytul`em"_t,
                                            "Tytul`em cd."_t,
                                            "Data"_t,
                                            "Nr rachunku odbiorcy"_t,
                                            "W / P"_t,
                                            "Identyfikator"_t,
                                            "Typ identyfikatora"_t,
                                            "Okres"_t,
                                            "Symbol formularza"_t,
                                            "Identyfikacja zobowia`zania"_t,
                                            "Odcinek: nr rachunku odbiorcy"_t,
                                            "Odcinek: nr rachunku cd."_t,
                                            "Odcinek: odbiorca"_t,
                                            "Odcinek: odbiorca cd."_t,
                                            "Odcinek: zleceniodawca"_t,
                                            "Odcinek: zleceniodawca cd."_t,
                                            "Odcinek: zleceniodawca cd."_t};
using Texts = std::array<std::string, places>;

// Such a list decides which field gets which number on the form, so an entry that is moved or
// added renumbers those after it.
constexpr Place ordinary[]{payee1, payee2,        check_digits, account1, account2, box_w,  box_p, currency,
                           amount, payer_account, payer1,       payer2,   title1,   title2, date};
// The stub's fields are mixed in with those of the form, and the amount stands twice in a row, as
// both show it.
constexpr Place beside_stub[]{stub_account1, payee1,      stub_account2, payee2, stub_payee1, check_digits,
                              account1,      stub_payee2, account2,      box_w,  box_p,       currency,
                              amount,        amount,      payer_account, payer1, stub_payer1, payer2,
                              stub_payer2,   title1,      stub_payer3,   title2, date};
// Two forms next to each other, so the places come in pairs or in short runs that are repeated.
constexpr Place side_by_side[]{payee1,   payee1, payee2,        payee2,        check_digits, account1, check_digits, account1,
                               account2, box_w,  box_p,         currency,      amount,       account2, box_w,        box_p,
                               currency, amount, payer_account, payer_account, payer1,       payer1,   payer2,       payer2,
                               title1,   title1, title2,        title2,        date,         date};
constexpr Place tax[]{payee1, payee2,     whole_account,   box,    currency, amount,  payer_account, payer1,
                      payer2, identifier, identifier_kind, period, symbol,   further, date};
constexpr Place complete[]{payee1,        payee2, whole_account, account2, box,    amount,
                           payer_account, payer1, payer2,        title1,   title2, date};
constexpr Place complete_tax[]{payee1, payee2,     whole_account,   box,    amount, payer_account, payer1,
                               payer2, identifier, identifier_kind, period, symbol, further,       date};

// In the order of FormLayout. All but the first stand twice on their page.
constexpr std::span<const Place> layouts[]{ordinary, ordinary, beside_stub, side_by_side, tax, tax, complete, complete_tax};

// The amount digit by digit, each as the first two letters of its name.
std::string dek_kw_sl(Money kwota)
{
    // An amount of 12.50 becomes "je dw zl pi ze gr". A sign that is neither digit nor point, such
    // as a minus, stays as it is.
    constexpr std::array digits{"ze", "je", "dw", "tr", "cz", "pi", "sz", "si", "os", "dz"};
    std::string words;
    for (const char sign : trim(str(kwota, 12, 2))) {
        words += is_digit(sign) ? digits[static_cast<std::size_t>(sign - '0')]
                 : sign == '.'  ? std::string{"zl`"_t}
                                : std::string{sign};
        words += ' ';
    }
    return words + "gr";
}

// The first `ile` characters; when the text goes on, only up to the last dash among them.
std::string wytnij(std::string_view ciag, std::size_t ile)
{
    // With 20 characters "12345678-1234-5678-9012" is first cut to "12345678-1234-5678-9" and then
    // back to "12345678-1234-5678-", so that no group is torn apart.
    const std::string piece = first(ciag, ile);
    const std::size_t dash = piece.rfind('-');
    return ciag.size() > ile && dash != piece.npos ? first(piece, dash + 1) : piece;
}

// The payer's identifier and the code of its kind.
std::pair<std::string, std::string> ustal_identyfikator(const std::string& nip, const FormData::Tax& data)
{
    // The letters and the values below run in parallel; a new kind has to take the same place in
    // both.
    constexpr std::string_view kinds = "NRP12";
    const std::array all{nip, data.regon, data.pesel, data.dow_osob, data.paszport};
    const std::string kind = upper(trim(data.identifier));
    const std::size_t named = kinds.find(kind);
    // An unknown kind is kept and gets an empty value. An empty kind does not end here: it is
    // found at position 0 and goes on to the search below.
    if (named == kinds.npos)
        return {"", kind};
    if (kind.size() == 1) {
        const std::string value = kind == "N" ? daj_nip(nip) : all[named];
        if (!blank(value))
            return {kind == "N" || kind == "R" ? replaced(value, "-", "") : value, kind};
    }
    // Reached when no single kind was asked for or its value is blank. The first value present
    // wins: without a tax number but with a REGON the kind is "R".
    for (std::size_t place = 0; place < all.size(); ++place)
        if (!blank(all[place]))
            return {all[place], part(kinds, place, 1)};
    return {};
}

// Only running text gets the number in front; a block that comes already broken into lines is left
// alone.
FormData::Block after_nip(const std::string& nip, const FormData::Block& name)
{
    const auto* text = std::get_if<std::string>(&name);
    return pro_nip() && text ? daj_nip(nip) + " " + *text : name;
}

// Text is wrapped to the width, ready lines are taken as they come. Lines beyond the given places
// are dropped, and places without a line keep what they had.
void add_lines(Texts& texts, std::initializer_list<Place> lines, const FormData::Block& block, std::size_t width)
{
    const auto* text = std::get_if<std::string>(&block);
    Lines broken = text ? wrap(trim(*text), width, pro_dziel()) : std::get<Lines>(block);
    std::size_t line = 0;
    for (const Place place : lines)
        if (line < broken.size())
            texts[place] = fit(trim(broken[line++]), width);
}

void add_stub_lines(Texts& texts, std::initializer_list<Place> lines, const FormData::Block& block)
{
    // Ready lines were not broken for the narrow stub, so its places stay empty then.
    if (std::holds_alternative<std::string>(block))
        add_lines(texts, lines, block, 20);
    // add_lines() fills up to the full width; the stub wants the bare text.
    for (const Place place : lines)
        texts[place] = trim(texts[place]);
}

std::string without_country(std::string_view typed)
{
    const std::string account = trim(typed);
    return czy_iban(account) && upper(account).starts_with("PL") ? plain_account(account) : account;
}

// Does nothing when the first dash stands elsewhere, or when there is none.
void drop_first_dash_at(std::string& account, std::size_t place)
{
    if (account.find('-') == place)
        account.erase(place, 1);
}

// Accounts of the older form are "12-34567890-123456": check digits, which may be missing, sort code and number.
void add_payee_account(Texts& texts, std::string_view typed, std::size_t factor, bool without_dashes)
{
    // For "12-34567890-123456" the check digits are "12" and the rest is "34567890-123456". The
    // stub shows "12 34567890-123456", the form "34567890123456" behind its check digits.
    std::string account = without_country(typed);
    const std::size_t checked = czy_iban(account) ? 2 : part(account, 2, 1) == "-" ? 3 : 0;
    // Two spaces keep the columns in place when there are no check digits.
    texts[check_digits] = checked > 0 ? first(account, 2) : "  ";
    account.erase(0, checked);

    // The stub takes its text while the dashes are still there, as wytnij() breaks the line at
    // them.
    const std::string on_stub = wytnij(account, 20);
    texts[stub_account1] = texts[check_digits] + " " + on_stub;
    texts[stub_account2] = wytnij(part(account, on_stub.size()), 20);

    drop_first_dash_at(account, 8);
    if (without_dashes)
        account = replaced(part(account, part(account, 2, 1) == "-" ? 3 : 0), "-", "");
    // The first line holds 25 characters, or 50 when condensed or complete; what is left goes to
    // the second, up to 7 or 14.
    texts[account1] = first(account, 25 * factor);
    texts[account2] = part(account, 25 * factor, 7 * factor);
    texts[whole_account] = texts[check_digits] + texts[account1];
}

// Here check digits and number share one field. "12-34567890-123456" loses both dashes and becomes
// "1234567890123456"; without check digits the dash is dropped at place 8 instead, and leading
// spaces fill their room.
std::string payer_account_text(std::string_view typed, std::size_t factor, bool without_dashes)
{
    std::string account = without_country(typed);
    const bool is_current = czy_iban(account), is_long = is_current || part(account, 2, 1) == "-";
    if (!is_current) {
        if (is_long)
            account.erase(2, 1);
        drop_first_dash_at(account, is_long ? 10 : 8);
    }
    if (without_dashes)
        account = replaced(account, "-", "");
    // Two more characters for a number with check digits; the shorter kind gets the same two as
    // spaces in front, so both fill 27 times the factor at most.
    const std::size_t room = (is_long ? 27 : 25) * factor;
    if (account.size() > room) // the separators go before any digit does
        account = plain_account(account);
    return std::string(is_long ? 0 : 2 * factor, ' ') + first(account, room);
}

std::string aligned_amount(Money kwota)
{
    enum { centred = 1, left = 3 };
    const std::string figures = replaced(str(kwota, 12, 2), ".", ",");
    // With any other setting the figures stay at the right, as str() has placed them.
    return pro_just() == centred ? fit_centre(trim(figures), 12) : pro_just() == left ? fit(trim(figures), 12) : figures;
}

void add_boxes(Texts& texts, FormLayout layout, bool is_deposit)
{
    enum { w_for_transfers = 1, w_for_deposits, neither };
    // The setting names the kind of order that is marked W; the other kind gets P. With the
    // setting 1 a transfer has its mark at W and a deposit at P.
    const bool is_w = pro_zaznac() == (is_deposit ? w_for_deposits : w_for_transfers);
    if (pro_zaznac() == neither) {
        // The complete form keeps the two characters of its box, as spaces.
        texts[box] = layout == FormLayout::complete ? "  " : "";
        return;
    }
    texts[is_w ? box_w : box_p] = "@1";
    // One field for both boxes: the complete forms take the letter at its own place within two
    // characters.
    texts[box] = layout >= FormLayout::complete ? (is_w ? "W " : " P") : (is_w ? "@1" : "@2");
}

// Has to run after the general texts, since it replaces both accounts and the date; the date is
// set here even when the options leave it out. Without tax data the tax fields come out empty or
// blank.
void add_tax(Texts& texts, const FormData& data)
{
    const FormData::Tax given = data.tax.value_or(FormData::Tax{});
    const std::string account = plain_account(data.payee_account);
    texts[whole_account] = part(account, account.starts_with("PL") ? 2 : 0);
    texts[payer_account] = plain_account(data.payer_account);
    std::tie(texts[identifier], texts[identifier_kind]) = ustal_identyfikator(data.payer_nip, given);
    // The last two digits of the year, one letter and the number: "2024", "M" and "03" give
    // "24M03". The lower bound of 2 keeps the subtraction from wrapping round for a shorter year.
    texts[period] =
        part(given.rok, std::max<std::size_t>(given.rok.size(), 2) - 2) + first(trim(given.typ_okr), 1) + first(given.nr_okr, 4);
    texts[symbol] = given.form_okr;
    texts[further] = given.further;
    texts[date] = data.data;
}

Texts texts_of(FormLayout layout, const FormData& data, const FormOptions& options)
{
    const bool is_complete = layout >= FormLayout::complete;
    // This and the line above rely on the order of FormLayout: the tax layouts come after the
    // ordinary ones, and the two complete ones are last.
    const bool is_tax = layout >= FormLayout::tax_one && layout != FormLayout::complete;
    // A line holds 27 characters, 54 when condensed and 66 on a complete form.
    const std::size_t factor = is_complete || options.zageszczony ? 2 : 1, width = (is_complete ? 33 : 27) * factor;
    const FormData::Block payee = after_nip(data.payee_nip, data.payee);
    // On tax forms the payer's number is not put before the name.
    const FormData::Block payer = is_tax || options.wzor == FormKind::tax ? data.payer : after_nip(data.payer_nip, data.payer);

    Texts texts;
    add_lines(texts, {payee1, payee2}, payee, width);
    add_lines(texts, {payer1, payer2}, payer, width);
    add_lines(texts, {title1, title2}, data.title, width);
    add_stub_lines(texts, {stub_payee1, stub_payee2}, payee);
    add_stub_lines(texts, {stub_payer1, stub_payer2, stub_payer3}, payer);
    add_payee_account(texts, data.payee_account, factor, options.bez_myslnik);
    add_boxes(texts, layout, options.is_deposit);
    texts[payer_account] = payer_account_text(data.payer_account, factor, options.bez_myslnik);
    texts[amount] = aligned_amount(data.kwota);
    if (options.druk_waluty)
        texts[currency] = blank(data.waluta) ? "PLN" : first(trim(data.waluta), 3);
    if (options.czy_data)
        texts[date] = data.data;
    if (is_tax)
        add_tax(texts, data);
    // A deposit has no payer's account; its place carries the amount in words. This must come
    // last, or the account would overwrite it.
    if (options.is_deposit)
        texts[payer_account] = dek_kw_sl(data.kwota);
    return texts;
}

}

// Fields come in the order in which the form numbers them. An ordinary layout gives 15 for a
// single form and 30 where the form stands twice on the page.
std::vector<FormField> przyg_dane(FormLayout layout, const FormData& data, const FormOptions& options)
{
    const Texts texts = texts_of(layout, data, options);
    std::vector<FormField> fields;
    for (int copies = layout == FormLayout::one ? 1 : 2; copies > 0; --copies)
        for (const Place place : layouts[static_cast<std::size_t>(layout) - 1])
            fields.push_back({place == payer_account && options.is_deposit ? "Kwota sl`ownie"_t : captions[place], texts[place]});
    return fields;
}

}
