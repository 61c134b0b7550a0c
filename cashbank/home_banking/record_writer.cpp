/*
 * Builds the line of one transfer from the template of its format and saves the file anew with
 * that line added. Currency, accounts and NIP are checked first; then a Record fills the line and
 * the header, and save() writes only while the disk still holds what is expected. TransferFile
 * carries content, count and total from one transfer to the next. They are brought up to date
 * after a successful save, so a refusal leaves them as they were.
 */
#include "cashbank/home_banking/record_writer.h"

#include "cashbank/home_banking/bank_formats.h"
#include "platform/files/files.h"
#include "platform/text/number.h"
#include "records/identifiers.h"
#include "suite/ask.h"
#include "suite/settings/settlement_settings.h"

namespace dorva {

namespace {

using Syntax = BankFormat::Syntax;

constexpr Text cancelled = "Zapis pliku przelewu zostal` anulowany."_t;

// The text between a pair of braces.
struct Placeholder {
    explicit Placeholder(std::string_view text)
    {
        Lines items = split(text, ",");
        // Items left out at the end become empty, so "{19,T,34}" can be read like a placeholder
        // that has all six.
        items.resize(6);
        const auto number = [&](std::size_t item) { return static_cast<std::size_t>(number_from(items[item])); };
        field = number(0);
        is_fixed = items[1] != "T";
        width = number(2);
        decimals = number(3);
        line = number(4);
        alignment = items[5];
    }
    std::size_t field, width, decimals, line;
    bool is_fixed;
    std::string alignment;
};

// Line `ktory` of a text broken behind blanks and punctuation; 0: all that fits. Dots end a word that is longer than a line.
std::string przygotuj_przel(std::string ciag, std::size_t width, std::size_t ktory)
{
    constexpr std::string_view separators = " .,;:";
    // Each pass takes one line off the front, behind the last separator that fits, or at the full
    // width when a separator comes next. "ul. Dluga 5" at width 6 gives "ul. ", "Dluga " and "5".
    // With ktory 0 the first pass already returns.
    for (std::size_t line = 1; ciag.size() > width; ++line) {
        const bool is_full = ktory > 0 && separators.find(ciag[width]) != separators.npos;
        // When no separator is found, npos plus 1 wraps to 0, which marks a word longer than the
        // line. Its first width - 4 characters and " ..." then fill the line exactly, so the width
        // of such a text must be at least 4.
        const std::size_t length = is_full ? width : ciag.find_last_of(separators, width - 1) + 1;
        if (line >= ktory)
            return length > 0 ? first(ciag, length) : first(ciag, width - 4) + " ...";
        ciag.erase(0, length > 0 ? length : width - 4);
        // What is left fits into one line, the one after the line just removed; any later line is
        // empty.
        if (ciag.size() <= width)
            return line + 1 == ktory ? ciag : "";
    }
    return ktory <= 1 ? ciag : "";
}

std::string in_bank_letters(const std::string& text)
{
    // The settings 2 and 3 have the text re-encoded; another value passes it on as it is.
    enum { mazovia = 2, iso };
    return rr_przel_z() == mazovia ? encode(text, Encoding::mazovia)
           : rr_przel_z() == iso   ? encode(text, Encoding::latin2)
                                   : text;
}

// Replaces the characters with which a text could end its line or its field.
std::string harmless(std::string text, Syntax syntax)
{
    const char separator = syntax == Syntax::videotel ? '?' : syntax == Syntax::columns ? ' ' : '|';
    // The comparison with '\0' spares letters whose codes are negative where char is signed;
    // without it they would turn into blanks.
    std::ranges::replace_if(
        text, [=](char sign) { return sign == separator || (sign >= '\0' && sign < ' '); }, ' ');
    // A quotation mark becomes an apostrophe for elixir and is doubled for videotel; the other two
    // syntaxes keep it.
    return replaced(text, "\"", syntax == Syntax::elixir ? "'" : syntax == Syntax::videotel ? "\"\"" : "\"");
}

// Changes what the bank would read as a keyword in the title of a split payment, such as "/VAT/".
std::string without_keywords(const std::string& text)
{
    // The added slashes let a keyword at either end of the text match: "VAT/12" becomes
    // "/VAT/12/", then "-VAT-12/", and comes back as "VAT-12". The replacements keep the length,
    // so the original size cuts out the right part.
    std::string enclosed = "/" + text + "/";
    for (const std::string keyword : {"VAT", "IDC", "INV", "TXT"})
        enclosed = replaced(enclosed, "/" + keyword + "/", "-" + keyword + "-");
    return part(enclosed, 1, text.size());
}

// Makes the lines of one format from the data of one transfer.
class Record {
public:
    Record(const TransferData& dane, Syntax syntax) : dane_{dane}, syntax_{syntax} {}

    std::string przek_ciag(std::string_view pattern, bool in_split_title = false); // fills the placeholders
    bool is_whole() const { return is_whole_; }                                    // no amount, account or NIP was too long

private:
    std::string formatuj_ciag(const Placeholder& place, bool in_split_title);
    std::string text_of(const Placeholder& place) const;

    const TransferData& dane_;
    Syntax syntax_;
    bool is_whole_ = true;
};

// Walks through the pattern from the left, copying plain text and filling placeholders; a title in
// square brackets is filled by a call to itself. The loop moves on from the closing bracket, so a
// template has to close every bracket it opens.
std::string Record::przek_ciag(std::string_view pattern, bool in_split_title)
{
    std::string line;
    for (std::size_t begin; (begin = pattern.find_first_of("{[")) != pattern.npos;) {
        const bool is_title = pattern[begin] == '[';
        const std::size_t end = pattern.find(is_title ? ']' : '}', begin);
        const std::string_view inside = pattern.substr(begin + 1, end - begin - 1);
        line += pattern.substr(0, begin);
        if (is_title) {
            const std::string title = przek_ciag(inside, true);
            // The title is divided after filling, when its length is known: 80 characters become
            // pieces of 35, 35 and 10 with "|" between them.
            for (std::size_t from = 0; from < title.size(); from += 35)
                line += (from > 0 ? "|" : "") + part(title, from, 35);
        } else
            line += formatuj_ciag(Placeholder{inside}, in_split_title);
        pattern.remove_prefix(end + 1);
    }
    return line += pattern;
}

std::string Record::text_of(const Placeholder& place) const
{
    const TransferValue& value = dane_[place.field];
    if (const auto* number = std::get_if<double>(&value))
        return str(*number, static_cast<int>(place.width), static_cast<int>(place.decimals));
    if (const auto* day = std::get_if<Date>(&value))
        return day->key();
    if (const auto* lines = std::get_if<Lines>(&value)) {
        // A placeholder without a line number takes the first line, and a line that the title does
        // not have gives an empty text.
        const std::size_t line = std::max<std::size_t>(place.line, 1);
        return line <= lines->size() ? first((*lines)[line - 1], place.width) : "";
    }
    const auto* text = std::get_if<std::string>(&value);
    if (!text)
        return "";
    // Accounts and NIPs are not cut to the width, since a shortened number would be a wrong one;
    // formatuj_ciag() notices when they are too long. An account that is too long is first reduced
    // by plain_account().
    if (transfer_field::is_account(place.field))
        return text->size() > place.width ? plain_account(*text) : *text;
    if (place.field == transfer_field::nip)
        return *text;
    return przygotuj_przel(*text, place.width, place.line);
}

std::string Record::formatuj_ciag(const Placeholder& place, bool in_split_title)
{
    const bool is_number = std::holds_alternative<double>(dane_[place.field]);
    std::string text = trim(text_of(place));
    // Measured before harmless() can lengthen the text by doubling quotation marks. A number that
    // comes back as asterisks did not fit. The flag is never set back, so one such value spoils
    // the whole record.
    if (text.size() > place.width || (is_number && text.starts_with('*')))
        is_whole_ = false;
    text = harmless(in_bank_letters(text), syntax_);
    // Amounts in the title of a split payment take a decimal comma, so 230.00 is written as
    // 230,00.
    if (in_split_title)
        text = is_number ? replaced(text, ".", ",") : without_keywords(text);
    // The second trim is needed because harmless() may have put blanks at the ends.
    if (!place.is_fixed)
        return trim(text);
    if (place.alignment == "C")
        return fit_centre(text, place.width);
    return place.alignment == "L" || (place.alignment != "P" && is_number) ? fit(text, place.width)
                                                                           : fit_right(text, place.width);
}

std::string text_in(const TransferData& dane, std::size_t field)
{
    const auto* text = std::get_if<std::string>(&dane[field]);
    return text ? *text : "";
}

bool has_account(const TransferData& dane, std::size_t field, const BankFormat& format, const std::string& whose)
{
    const std::string account = text_in(dane, field);
    if (account.empty())
        return refuse({"Brak numeru konta " + whose + ".", cancelled});
    // A format that names the currency may carry foreign accounts, of which only the characters
    // are checked: digits, capital letters and "-./", but no blanks.
    const bool is_possible = format.is_domestic()
                                 ? is_polish_account(account)
                                 : account.find_first_not_of("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-./") == account.npos;
    return is_possible || refuse({"Niepoprawny numer konta " + whose + ": " + account, cancelled});
}

bool has_nip(const TransferData& dane)
{
    return std::ranges::any_of(text_in(dane, transfer_field::nip), is_digit) ||
           refuse({"Brak numeru NIP odbiorcy, kto`rego wymaga podzielona pl`atnos`c`."_t, cancelled});
}

bool knows_currency(const BankFormat& format, const std::string& currency)
{
    // Zloty fit every format. Another currency needs a format that names it, because the amount
    // would otherwise be read as zloty.
    return currency == "PLN" || !format.is_domestic() ||
           refuse({"Format " + format.name + " sl`ux`y tylko do przelewo`w w PLN."_t, cancelled});
}

// Would writing the file wipe out transfers of somebody else, or bring back ones that have been sent?
bool has_changed(const TransferFile& file)
{
    // A begun file must still hold exactly what was last written. A new one may be absent; if it
    // exists, the user must have agreed to replace it, and its content must equal what may_write()
    // read, provided that it could be read. A file that has vanished since the agreement does not
    // count as changed.
    if (file.is_begun())
        return read_file(file.path()) != file.written;
    return file_exists(file.path()) && (!file.replaces || (file.replaced && read_file(file.path()) != file.replaced));
}

bool save(const TransferFile& file, const std::string& content)
{
    constexpr int write_error = 29;
    if (has_changed(file))
        return refuse({"Plik " + file.plik + " zostal` w tym czasie zmieniony lub usunie`ty."_t, cancelled});
    // Both a begun file and one that the user agreed to replace are overwritten; otherwise no file
    // is expected at the path and a new one is created.
    if (file.is_begun() || file.replaces ? write_file(file.path(), content) : create_new_file(file.path(), content))
        return true;
    return refuse({file_error() == write_error ? "Wysta`pil`y problemy podczas zapisu pliku na dysk."_t
                                               : "Wysta`pil` bl`a`d DOS-a nr: "_t + str(file_error()),
                   cancelled});
}

}

std::string TransferFile::path() const
{
    // A separator is added only when the folder does not end with one.
    const std::string folder = trim(rr_przel_k());
    return folder + (folder.ends_with('\\') || folder.ends_with('/') ? "" : "\\") + plik;
}

bool zapisz_przel(TransferData dane, TransferFile& file, bool split_pay)
{
    const BankFormat& format = bank_format(file.format, split_pay);
    if (!knows_currency(format, text_in(dane, transfer_field::currency)) ||
        !has_account(dane, transfer_field::payer_account, format, "zleceniodawcy") ||
        !has_account(dane, transfer_field::payee_account, format, "odbiorcy") || (split_pay && !has_nip(dane)))
        return false;
    // The new count and total include this transfer and go into the function's own copy of the
    // data, where the header finds them. The file object must not change yet, as the save can
    // still be refused.
    const Money total = file.total + round2(std::get<double>(dane[transfer_field::amount]));
    dane[transfer_field::count_in_file] = file.count + 1.0;
    dane[transfer_field::total_of_file] = double{total};
    Record record{dane, format.syntax};
    std::string content = file.written + record.przek_ciag(format.record) + "\r\n";
    // In a begun file the old header is replaced up to and including its line feed; in a new one 0
    // characters are replaced, which puts the header in front.
    if (!format.header.empty()) // the header sums up the file, so each transfer renews it
        content.replace(0, file.is_begun() ? content.find('\n') + 1 : 0, record.przek_ciag(format.header) + "\r\n");
    // Asked after the header is filled, because the growing total can become too long for its
    // place even when the transfer itself fits.
    if (!record.is_whole())
        return refuse({"Numer konta, NIP lub kwota nie mies`ci sie` w formacie"_t, format.name + ".", cancelled});
    if (!save(file, content))
        return false;
    // The next call compares the disk with this text, so it must be exactly the content that was
    // saved.
    file.written = content;
    ++file.count;
    file.total = total;
    return true;
}

}
