/*
 * Holds the dialects of the banks as a table of Variant values and turns one entry with its
 * details into operations. variant_of picks the row; book lets the variant's details function
 * check and choose the lines, cuts them into sub-fields, fills an operation after the Layout, and
 * hands it to complete, which may change it or add a charge. The entry must come with its details
 * and its next field already set. A fault in the details is thrown, and then nothing of the entry
 * is booked.
 */
#include "cashbank/statements/mt940_variants.h"

#include "cashbank/registers/statement_kinds.h"

namespace dorva::mt940 {

Fault fault_in_line(int line_number, Lines what, std::string_view label)
{
    what.insert(what.begin(), {"Bl`e`dny format pliku wycia`gu."_t, std::string{label} + std::to_string(line_number) + "."});
    return Fault{std::move(what)};
}

Fault details_without_entry(const Field& details)
{
    return fault_in_line(details.line_number, {R"(Pro`ba odczytania bloku ":86:" przed blokiem ":61:")"_t});
}

namespace {

constexpr std::size_t code_length = 2;

// Keeps a missing mark apart from an empty rest: without the mark there is no value, with the mark
// at the very end an empty text.
std::optional<std::string> behind(std::string_view text, std::string_view mark)
{
    const std::size_t place = text.find(mark);
    return place == text.npos ? std::nullopt : std::optional{part(text, place + mark.size())};
}

std::string before(std::string_view text, std::string_view mark)
{
    return first(text, text.find(mark));
}

// ---- Sub-fields

SubFields sub_fields(const Lines& lines, const Layout& layout)
{
    const std::string_view separator{&layout.separator, 1};
    Lines pieces;
    // Lines are joined first, so a value may run over a line end, and text before the first
    // separator is dropped: "020<00Przelew<20Faktura<" gives 00 with "Przelew" and 20 with
    // "Faktura". With one_per_line, only lines that open with the separator count, and a separator
    // further on stays in the value.
    if (!layout.one_per_line)
        pieces = split(behind(join(lines, ""), separator).value_or(""), separator);
    else
        for (const std::string& line : lines)
            if (line.starts_with(separator))
                pieces.push_back(part(line, 1));
    SubFields parts;
    // A piece too short for a code is dropped, such as an empty one behind a closing separator.
    for (const std::string& piece : pieces)
        if (const std::string value = part(piece, code_length); piece.size() >= code_length)
            parts.push_back({first(piece, code_length), value.starts_with(no_break_space) ? "" : value});
    return parts;
}

std::optional<std::string> value_of(const SubFields& parts, std::string_view code)
{
    const auto found = std::ranges::find(parts, code, &SubField::code);
    return found == parts.end() ? std::nullopt : std::optional{found->value};
}

// Joins the values of the listed codes. A text joined directly starts anew wherever the first code of the list comes again.
std::string gathered(const SubFields& parts, std::string_view list, Layout::Joined joined = Layout::Joined::directly,
                     bool trimmed = false)
{
    Lines codes = split(list, " ");
    // Each listed code keeps its place, even when it is missing: for "20 21 22", A in 20 and C in
    // 22 give "A||C".
    if (joined == Layout::Joined::in_slots) {
        for (std::string& slot : codes)
            slot = value_of(parts, slot).value_or("");
        return join(codes, "|");
    }
    std::string text;
    // Here the order is that of the file, not of the list, and missing codes leave no trace.
    for (const auto& [code, value] : parts) {
        if (std::ranges::find(codes, code) == codes.end())
            continue;
        // With the list "20 21", the values A in 20, B in 21 and C in a second 20 give "C", not
        // "ABC". front() is reached only after a match, so the list has an element.
        if (joined == Layout::Joined::directly && code == codes.front())
            text.clear();
        if (joined == Layout::Joined::by_bars && !text.empty())
            text += '|';
        text += trimmed ? trim(value) : value;
    }
    return text;
}

// The title of a split payment: /VAT/amount/IDC/NIP/INV/invoice/TXT/text. It may break off anywhere behind /IDC/.
struct SplitPayment {
    Money vat;
    std::optional<std::string> nip{}, invoice{}, text{};
};

std::optional<SplitPayment> split_payment_in(std::string_view title)
{
    // "/VAT/23,00/IDC/123/INV/F1/TXT/goods" gives the VAT 23,00, the NIP "123", the invoice "F1"
    // and the text "goods". Without /VAT/ the rest is empty, so /IDC/ is not found either and
    // there is no payment.
    const std::string from_vat = behind(title, "/VAT/").value_or("");
    const auto from_nip = behind(from_vat, "/IDC/");
    if (!from_nip)
        return {};
    SplitPayment payment{valprzec(from_vat).value_or(zero_zl)};
    // The NIP is filled in only when /INV/ ends it. A text implies an invoice, on which
    // take_split_payment_apart relies.
    if (const auto from_invoice = behind(*from_nip, "/INV/")) {
        payment.nip = before(*from_nip, "/INV/");
        const std::string rest = behind(*from_invoice, "/IDP/").value_or(*from_invoice);
        payment.text = behind(rest, "/TXT/");
        payment.invoice = before(rest, "/TXT/");
    }
    return payment;
}

Lines only_details(const Entry& entry)
{
    if (entry.details.size() > 1)
        throw details_without_entry(*entry.details[1]);
    return entry.details.empty() ? Lines{} : entry.details.front()->lines;
}

// ---- ING

std::string ing_reference(const Entry& entry)
{
    return before(entry.references, "//");
}

// An entry without a reference only repeats a charge that the details of a transfer have already told.
bool lacks_reference(const Entry& entry)
{
    return entry.references.find("NONREF") != std::string::npos;
}

Lines ing_details(const Entry& entry)
{
    // The sub-fields come from the second field 86; the first only has to be there.
    if (entry.details.size() >= 2)
        return entry.details[1]->lines;
    throw Fault{{"Bl`e`dny format pliku wycia`gu!"_t, "Transakcja nr: " + ing_reference(entry),
                 entry.details.empty() ? "Brak pierwszej sekcji: :86:" : "Brak drugiej sekcji: :86:"}};
}

void complete_ing(Booking& booking)
{
    constexpr Text charge_name = "OPL`ATA ZA PRZELEW"_t;
    // Without a sub-field 00 the description is what stands between the first two characters and
    // the first "~". details[1] exists, because ing_details has refused an entry with fewer.
    if (!value_of(booking.parts, "00"))
        booking.operation.opis_oper = before(part(booking.entry.details[1]->text(), code_length), "~");
    const std::string told = value_of(booking.parts, "60").value_or("");
    // Skips as many characters as the name has and one more, then reads the amount; the name
    // itself is not compared. With 5,00 there, a second operation of -5,00 is added, with the
    // holder as the other party. A missing or zero amount adds none.
    if (const Money charge = valprzec(part(told, charge_name.size() + 1)).value_or(zero_zl); charge != zero_zl)
        booking.charge = {.data_ksg = booking.operation.data_ksg,
                          .kwota = -charge,
                          .opis_oper = charge_name,
                          .nr_rach = booking.statement.nr_rach,
                          .kontr_naz = booking.account.holder};
}

// ---- Cooperative banks

bool is_charge(const Entry& entry)
{
    return entry.type == "CHG";
}

// A sub-field ends at the next separator. The last one has none, so it is refused when it is one of those that are read.
Lines cooperative_details(const Entry& entry)
{
    struct Read {
        std::string_view code;
        Text name;
        // Such a sub-field may stay open in a charge, for complete_cooperative then puts the
        // account and holder of the statement in place of the other party.
        bool of_other_party = false;
    };
    static constexpr Read read[]{{"00", "okkres`lony typ operacji"_t},
                                 {"20", "okkres`lony tytul` operacji 1:"_t},
                                 {"21", "okkres`lony tytul` operacji 2:"_t},
                                 {"22", "okkres`lony tytul` operacji 3:"_t},
                                 {"23", "okkres`lony tytul` operacji 4:"_t},
                                 {"27", "okres`lona pierwsza linia nawy kontrahenta"_t, true},
                                 {"28", "okres`lona druga linia nawy kontrahenta"_t, true},
                                 {"29", "okres`lona ulica adresu kontrahenta"_t, true},
                                 {"38", "okres`lonz rachunek kontrahenta"_t, true},
                                 {"60", "okres`lone miasto adresu kontrahenta"_t, true}};
    const Lines lines = only_details(entry);
    const std::string text = join(lines, "");
    // A text that ends in "<20Faktura" yields the code "20" and is refused; with a closing "<" the
    // code is empty and matches no row. A code outside the table passes even when it is last.
    const std::size_t last = text.rfind('<');
    const std::string code = last == text.npos ? "" : part(text, last + 1, code_length);
    const Read* open = std::ranges::find(read, code, &Read::code);
    if (open != std::end(read) && !(open->of_other_party && is_charge(entry)))
        throw fault_in_line(entry.details.front()->line_number,
                            {"Bl`e`dnie "_t + open->name + " \"<" + code + "\".", R"(Brak znaku kon`cowego "<".)"_t});
    return lines;
}

void complete_cooperative(Booking& booking)
{
    Operation& operation = booking.operation;
    const SubFields& parts = booking.parts;
    if (is_charge(booking.entry)) {
        operation.nr_rach = booking.statement.nr_rach;
        operation.kontr_naz = booking.account.holder;
        return;
    }
    if (const auto second_line = value_of(parts, "28"))
        operation.kontr_naz += " " + *second_line;
    // The name ends up as sub-field 27 from the layout, then 28, 60 and 29, parted by blanks.
    operation.kontr_naz += " " + gathered(parts, "60") + " " + gathered(parts, "29");
}

// ---- mBank

Lines mbank_details(const Entry& entry)
{
    const std::vector<const Field*>& details = entry.details;
    // A missing block has no line of its own, so the fault names the line of the field that stands
    // in its place.
    const auto refuse_at = [&](std::size_t place, Text what) {
        return fault_in_line((place < details.size() ? details[place] : entry.next)->line_number, {what});
    };
    // An entry followed directly by another 61 may lack its details and is booked without texts;
    // before a closing balance the same is refused.
    if (details.size() < 2 && entry.next->tag == "61")
        return {};
    if (details.empty() || !details[0]->text().starts_with(entry.type))
        throw refuse_at(0, R"(Brak pierwszego bloku ":86:")"_t);
    if (details.size() < 2)
        throw refuse_at(1, R"(Brak drugiego bloku ":86:")"_t);
    if (!details[1]->text().starts_with(entry.type + "~00B" + entry.type))
        throw refuse_at(1, R"(Bl`e`dny format drugiego bloku ":86:")"_t);
    if (details.size() > 2)
        throw details_without_entry(*details[2]);
    Lines lines = details[1]->lines;
    // Without the type the first line opens with "~", as one_per_line demands. "TRF~00BTRFPrzelew"
    // becomes "~00BTRFPrzelew", and the layout's offset of 4 then cuts "BTRF" from the
    // description.
    lines.front().erase(0, entry.type.size());
    return lines;
}

// ---- PROFFICE, Pekao SA and BNP Paribas

Lines proffice_details(const Entry& entry)
{
    const std::string text = join(only_details(entry), "");
    // sub_fields drops what stands before the first separator, so a text without one would be
    // lost. "00Przelew" becomes "^00Przelew" and is read as sub-field 00.
    return {text.find('^') == text.npos ? "^" + text : text};
}

void take_split_payment_apart(Booking& booking)
{
    Operation& operation = booking.operation;
    const auto payment = split_payment_in(operation.szczegoly);
    if (!payment || !operation.szczegoly.starts_with("/VAT/"))
        return;
    // The VAT takes the sign of the operation: 23,00 in a payment of -123,00 becomes -23,00.
    operation.kw_podatku = operation.kwota < zero_zl ? -payment->vat : payment->vat;
    if (payment->nip)
        operation.kontr_naz += " NIP: " + *payment->nip;
    // The title is replaced only when there is a text behind /TXT/; otherwise it stays whole, and
    // the invoice number with it.
    if (payment->text) {
        operation.dok_nr = *payment->invoice;
        operation.szczegoly = trim(*payment->text);
    }
}

// ---- PKO BP

std::string pko_reference(const Entry& entry)
{
    return first(behind(entry.references, "//").value_or(entry.references), 8);
}

// The lines of all fields 86 are put together, and gathered starts anew at the first code of a
// list, so the last field with a sub-field 20 gives the title. The opening line starts with "020",
// not with "~", and is thus passed over by sub_fields.
Lines pko_details(const Entry& entry)
{
    Lines lines;
    for (const Field* details : entry.details) {
        if (!details->text().starts_with("020~00"))
            throw Fault{{"Wycia`g nie jest poprawnym plikiem w formacie MT940 PKO BP."_t, "W polu :86: brak sekcji 020~00"}};
        lines.insert(lines.end(), details->lines.begin(), details->lines.end());
    }
    return lines;
}

void take_vat_of_split_payment(Booking& booking)
{
    Operation& operation = booking.operation;
    if (!value_of(booking.parts, "25") || !behind(operation.szczegoly, "/VAT/"))
        return;
    const auto payment = split_payment_in(operation.szczegoly);
    // split_payment_in fails here only for want of /IDC/, since /VAT/ has been found. The fault
    // ends the reading of the whole file.
    if (!payment)
        throw Fault{{"Brak w okres`leniu pola split payment sekcji /IDC/."_t, "Odczyt wycia`gu zostanie przerwany!"_t}};
    operation.kw_podatku = payment->vat;
}

// ---- The variants

using Joined = Layout::Joined;
using EmptyLines = Header::EmptyLines;
constexpr Encoding code_page_852 = Encoding::plain; // the program's own
constexpr std::string_view nine_lines = "20 21 22 23 24 25 26 27 28";
constexpr Text not_mt940 = "Plik nie jest wycia`giem bankowym w formacie MT940!"_t;

constexpr Variant with_header(Variant variant, Header header)
{
    variant.header = header;
    return variant;
}

// The nine slots give a title with eight bars, whatever is missing. As the header names no bank,
// check_header shows the text in missing alone.
constexpr Variant ing{.encoding = code_page_852,
                      .header = {.line = ":20:MT940", .missing = not_mt940},
                      .layout = {'~', false, "00", 4, nine_lines, Joined::in_slots, "32 33 62 63", "38"},
                      .details = ing_details,
                      .complete = complete_ing,
                      .is_remark = lacks_reference,
                      .reference = ing_reference,
                      .refuses_early_details = false};

constexpr Variant cooperative{.encoding = Encoding::windows1250,
                              .header = {},
                              .layout = {'<', false, "00", 0, "20 21 22 23", Joined::by_bars, "27", "38"},
                              .details = cooperative_details,
                              .complete = complete_cooperative,
                              .no_type = R"(Brak okres`lenia znacznika kon`ca kwoty "N")"_t};

// The other party's account stands in sub-field 29 here, not in 38 as in the other layouts.
constexpr Variant mbank{.encoding = Encoding::utf8,
                        .header = {},
                        .layout = {'~', true, "00", 4, nine_lines, Joined::by_bars, "32 33 62 63", "29", true},
                        .details = mbank_details,
                        .no_mark = R"(Brak okres`lenia rodzaju kwoty: "C" lub "D")"_t,
                        .no_type = R"(Blok: ":61:" - brak znaku "S" poprzedzaja`cego kod operacji)"_t};

// The title is joined without bars, so that marks such as /IDC/ are found even when they run from
// one sub-field into the next.
constexpr Variant proffice{
    .encoding = Encoding::windows1250,
    .header = {":20:1", EmptyLines::one, "PROFFICE (Pekao SA)", R"(Brak sekwencji ":20:1" w drugiej linii.)"_t},
    .layout = {'^', false, "00", 0, nine_lines, Joined::directly, "32 33 62 63 64 65", "38"},
    .details = proffice_details,
    .complete = take_split_payment_apart,
    .mark_line_label = "Linia: ",
    .no_mark = "Brak wskax`nika winien/ma (D/C)."_t};

// The header stays that of proffice, with its bank name and empty line. only_details adds no "^",
// so a text without one gives no sub-fields.
constexpr Variant pekao = [] {
    Variant variant = proffice;
    variant.encoding = code_page_852;
    variant.number_tag = "28";
    variant.number_length = 4;
    variant.details = only_details;
    return variant;
}();

constexpr Variant paribas =
    with_header(proffice, {":20:1", EmptyLines::none, "BNP PARIBAS", R"(Brak sekwencji ":20:1" w pierwszej linii.)"_t});

// marks_empty_sub_fields keeps the no-break spaces in the text, by which sub_fields knows an empty
// value.
constexpr Variant pko{.encoding = code_page_852,
                      .header = {":20:MT940", EmptyLines::any, "PKO BP", not_mt940},
                      .layout = {'~', true, "", 0, "20 21 22 23 24 25", Joined::directly, "32 33", "38"},
                      .details = pko_details,
                      .complete = take_vat_of_split_payment,
                      .reference = pko_reference,
                      .refuses_early_details = false,
                      .marks_empty_sub_fields = true};

struct Kind {
    std::string_view bank;
    Variant variant;
};
// variant_of uses the kind as an index, so the rows must follow statement_kinds. The check below
// compares the length of both lists too, and a row added to just one of them does not compile.
constexpr Kind kinds[]{{"", with_header(ing, {})}, {"ING", ing},        {"BS", cooperative},  {"mBank", mbank},
                       {"PROFFICE", proffice},     {"Pekao SA", pekao}, {"PARIBAS", paribas}, {"PKO BP", pko}};
static_assert(std::ranges::equal(statement_kinds, kinds,
                                 [](std::string_view name, const Kind& kind) { return name.find(kind.bank) != name.npos; }),
              "every kind of statement file needs its variant, in the same place");

}

const Variant& variant_of(int typwycbank)
{
    return kinds[statement_kind(typwycbank)].variant;
}

void book(Statement& statement, const Entry& entry, const Account& account)
{
    const Variant& variant = variant_of(account.variant);
    // Comes before the call of details, which would refuse a remark that lacks the two fields 86
    // of an ING entry.
    if (variant.is_remark && variant.is_remark(entry))
        return;
    const Layout& layout = variant.layout;
    const SubFields parts = sub_fields(variant.details(entry), layout);
    Booking booking{entry,
                    parts,
                    statement,
                    account,
                    {.data_ksg = entry.day,
                     .kwota = entry.amount,
                     .opis_oper = part(gathered(parts, layout.description), layout.description_offset),
                     .szczegoly = gathered(parts, layout.title, layout.title_joined, layout.trimmed),
                     .nr_rach = trim(gathered(parts, layout.account)),
                     .kontr_naz = gathered(parts, layout.name, Joined::directly, layout.trimmed)}};
    // Runs after the operation is filled, because it reads and extends texts gathered above. A
    // charge goes directly behind its operation.
    if (variant.complete)
        variant.complete(booking);
    statement.operations.push_back(std::move(booking.operation));
    if (booking.charge)
        statement.operations.push_back(std::move(*booking.charge));
}

}
