/*
 * Turns the bytes of a bank's statement file into statements of one account. The bytes become
 * lines, the lines tagged fields, the fields messages, and the messages of the wanted account
 * become statements, a further page adding to the one before it. The Variant of the bank supplies
 * the differences, and book makes operations from an entry once its details are collected.
 * Messages and details point into the vector of fields, so it has to outlive them unchanged.
 * Failures are thrown as Fault, and contents_of returns their message instead of statements.
 */
#include "cashbank/statements/mt940.h"

#include "cashbank/statements/mt940_variants.h"
#include "currency/rates.h"

#include <utility>

namespace dorva::mt940 {

namespace {

bool is_capital(char sign)
{
    return sign >= 'A' && sign <= 'Z';
}

bool is_control(char sign)
{
    // Where char is signed, a byte above 127 would be negative and pass for a control byte;
    // without the cast printable would erase accented letters.
    return static_cast<unsigned char>(sign) < ' ' && sign != '\n' && sign != '\r' && sign != '\t';
}

// Takes a line apart from its start.
struct Scanner {
    std::string_view rest;

    std::string_view take(std::size_t count)
    {
        const std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(taken.size());
        return taken;
    }
    std::string_view take_while(bool (*belongs)(char), std::size_t at_most = std::string::npos)
    {
        return take(std::min(at_most, static_cast<std::size_t>(std::ranges::find_if_not(rest, belongs) - rest.begin())));
    }
    bool skip(std::string_view text) { return rest.starts_with(text) && !take(text.size()).empty(); }
    void skip_blanks()
    {
        take_while([](char sign) { return sign == ' '; });
    }

    Date take_date() { return Date::from_key("20" + std::string{take_while(is_digit, 6)}); }

    // Leading zeros go first, so they do not count towards the eleven digits. "0001234,5" leaves
    // "1234" and "5", filled up to "50", which makes 123450 grosze.
    std::optional<Money> take_amount()
    {
        constexpr std::size_t most_digits = 11;
        const bool has_zeros = !take_while([](char sign) { return sign == '0'; }).empty();
        const std::string whole{take_while(is_digit)};
        const std::string decimals{skip(",") || skip(".") ? take_while(is_digit) : ""};
        // Refused are a text without any digit, a whole part of more than eleven digits, and
        // decimals other than zero from the third on: "1,500" passes, "1,505" does not.
        if ((!has_zeros && whole.empty() && decimals.empty()) || whole.size() > most_digits ||
            decimals.find_first_not_of('0', 2) != decimals.npos)
            return {};
        return Money::from_grosze(std::stoll(whole + fit(decimals, 2, '0')));
    }
};

// ---- From bytes to fields

// In UTF-8 no byte above 127 stands alone.
bool may_be_utf8(std::string_view bytes)
{
    // For the first byte place - 1 wraps round to the largest number, which fails the comparison
    // with the size and so counts as no neighbour.
    const auto is_high = [&](std::size_t place) {
        return place < bytes.size() && static_cast<unsigned char>(bytes[place]) > 127;
    };
    for (std::size_t place = 0; place < bytes.size(); ++place)
        if (is_high(place) && !is_high(place - 1) && !is_high(place + 1))
            return false;
    return true;
}

// An editor that saves a file with a byte-order mark has usually made it UTF-8.
Lines lines_of(std::string_view bytes, const Variant& variant)
{
    Scanner file{bytes};
    Encoding encoding = variant.encoding;
    // skip comes first, so the mark is gone from the text even when the variant's own encoding
    // stays in force.
    if (file.skip("\xEF\xBB\xBF") && may_be_utf8(file.rest))
        encoding = Encoding::utf8;
    std::string text = decode(file.rest, encoding);
    std::erase(text, '\r');
    std::ranges::replace(text, '\t', ' ');
    // sub_fields takes a value that opens with a no-break space for an empty one, so the sign must
    // survive where a dialect uses it that way.
    if (!variant.marks_empty_sub_fields)
        std::ranges::replace(text, no_break_space, ' ');
    return split(text, "\n");
}

std::string printable(std::string line)
{
    std::erase_if(line, is_control);
    return line;
}

Lines not_of_bank(const Header& header, Text detail)
{
    return {"Plik nie jest wycia`giem bankowym w formacie"_t, "MT940 " + std::string{header.bank} + "!", detail};
}

// Control bytes that open the statement stand in for any empty lines.
void check_header(const Lines& lines, const Header& header)
{
    using EmptyLines = Header::EmptyLines;
    if (header.line.empty())
        return;
    const auto found = std::ranges::find_if(lines, [](const std::string& line) { return !blank(printable(line)); });
    const auto empty_lines = found - lines.begin();
    const bool is_framed = std::any_of(lines.begin(), found == lines.end() ? found : found + 1,
                                       [](const std::string& line) { return std::ranges::any_of(line, is_control); });
    // The comparison with a bool asks for exactly one empty line with EmptyLines::one and for zero
    // with EmptyLines::none.
    const bool is_in_place = is_framed || header.before == EmptyLines::any || empty_lines == (header.before == EmptyLines::one);
    if (is_in_place && found != lines.end() && same(printable(*found), header.line))
        return;
    const Text detail = !is_in_place && empty_lines == 0 ? "Pierwsza linia musi byc` pusta!"_t : header.missing;
    throw Fault{header.bank.empty() ? Lines{detail} : not_of_bank(header, detail)};
}

// A field opens with a tag of two or three digits or capitals between colons, as in ":60F:", and
// takes the lines behind it up to the next tag. A line "-", or one that starts with "-}", closes
// it, and what follows is dropped until a new tag comes. Since is_open starts false, back() is not
// reached before there is a field.
std::vector<Field> fields_of(const Lines& lines)
{
    std::vector<Field> fields;
    bool is_open = false; // the last field takes further lines
    int number = 0;
    for (const std::string& raw : lines) {
        ++number;
        const std::string line = printable(raw);
        Scanner scanner{line};
        const std::string_view tag =
            scanner.skip(":") ? scanner.take_while([](char sign) { return is_digit(sign) || is_capital(sign); }, 3) : "";
        if (tag.size() >= 2 && scanner.skip(":")) {
            fields.push_back({std::string{tag}, {std::string{scanner.rest}}, number});
            is_open = true;
        } else if (same(line, "-") || line.starts_with("-}")) {
            is_open = false;
        } else if (is_open && !line.starts_with("NS:")) {
            fields.back().lines.push_back(line);
        }
    }
    return fields;
}

// ---- Fields

struct Balance {
    Date day;
    std::string currency;
    Money amount;
};

// Mark C or D, date, currency, amount.
Balance balance_in(const Field& field)
{
    Scanner line{field.text()};
    const std::string_view mark = line.take(1);
    const Date day = line.take_date();
    const std::string currency{line.take(3)};
    line.skip_blanks();
    const auto amount = line.take_amount();
    if ((mark != "C" && mark != "D") || day.empty() || !amount)
        throw fault_in_line(field.line_number, {"Bl`e`dny zapis salda. Sekcja :"_t + field.tag + ":"});
    return {day, currency, mark == "D" ? -*amount : *amount};
}

// The entry date has no year: it gets the one that brings it nearest to the value date.
Date booking_date(Date value_date, std::string_view month_and_day)
{
    if (value_date.empty() || month_and_day.empty())
        return value_date;
    constexpr int half_a_year = 183;
    // With the value date 30 December 2024 and "0102", the same year gives a day 363 days off and
    // the next year one only 3 days off, which is taken.
    for (const int years : {0, 1, -1}) {
        const Date day = Date::from_key(std::to_string(value_date.year() + years) + std::string{month_and_day});
        if (!day.empty() && std::abs(day - value_date) <= half_a_year)
            return day;
    }
    return {};
}

// Value date, optional entry date, mark C, D, RC or RD, optional letter of the currency, amount, type, references.
Entry entry_in(const Field& field, const Variant& variant)
{
    // "2401310131DN12,50NTRFABC//1" holds the value date 240131, the entry date 0131, a debit, the
    // currency letter N, 12,50, the type TRF and the references "ABC//1".
    Scanner line{field.text()};
    const Date value_date = line.take_date();
    const Date day = booking_date(value_date, line.take_while(is_digit));
    line.skip_blanks();
    const bool is_reversal = line.skip("R"), is_debit = line.skip("D");
    if (!is_debit && !line.skip("C"))
        throw fault_in_line(field.line_number, {variant.no_mark}, variant.mark_line_label);
    if (day.empty())
        throw fault_in_line(field.line_number, {"Bl`a`d okres`lenia daty waluty lub ksie`gowania"_t}, "Linia: ");
    line.take_while([](char sign) { return !is_digit(sign) && sign != ','; }, 1);
    const auto amount = line.take_amount();
    if (!amount)
        throw fault_in_line(field.line_number, {"Bl`e`dny zapis kwoty operacji."_t});
    if (line.take_while(is_capital, 1).empty())
        throw fault_in_line(field.line_number, {variant.no_type});
    // A reversal turns the sign round: D and RC lower the balance, C and RD raise it.
    return {day, is_debit != is_reversal ? -*amount : *amount, std::string{line.take(3)}, std::string{line.rest}};
}

// ---- Messages

// A file holds one message for every account and day, or for every page of a long statement.
using Message = std::span<const Field>;

// A new message starts at a 20 or 25 only when the current one has had its own 25. In 20, 25, 60F,
// 20, 25 the second message starts at the second 20 and keeps the 25 behind it.
std::vector<Message> messages_in(const std::vector<Field>& fields)
{
    std::vector<Message> messages;
    bool has_account = false;
    for (const Field& field : fields) {
        if (messages.empty() || (has_account && (field.tag == "20" || field.tag == "25"))) {
            messages.emplace_back(&field, 0);
            has_account = false;
        }
        // The span grows by one field at a time, which works because the fields lie side by side
        // in one vector.
        messages.back() = {messages.back().data(), &field + 1};
        has_account = has_account || field.tag == "25";
    }
    return messages;
}

const Field* find(Message message, std::string_view tag)
{
    const auto found = std::ranges::find(message, tag, &Field::tag);
    return found == message.end() ? nullptr : &*found;
}

Fault no_account()
{
    return Fault{{"Brak numeru konta banku zakl`adu w pliku!"_t}};
}

std::string account_in(Message message)
{
    const Field* field = find(message, "25");
    if (!field)
        throw no_account();
    return trim(part(field->text(), field->text().starts_with('/') ? 1 : 0));
}

// A page that continues a statement opens with an intermediate balance.
Balance opening_of(Message message, bool may_continue)
{
    const Field* field = find(message, "60F");
    if (!field && may_continue)
        field = find(message, "60M");
    if (!field || field == &message.back())
        throw Fault{{"Brak salda pocza`tkowego dla wycia`gu!"_t}};
    return balance_in(*field);
}

// Makes "PL 12 3456" and "123456" equal; the blanks go first, so that none can hide the country
// code.
std::string bare(std::string account)
{
    std::erase(account, ' ');
    return part(account, upper(account).starts_with("PL") ? 2 : 0);
}

// One account number may have statements in several currencies.
std::vector<Message> messages_of(const Account& account, const std::vector<Message>& all)
{
    if (all.empty())
        throw no_account();
    std::vector<Message> own;
    std::optional<std::string> other_currency;
    for (const Message message : all) {
        if (bare(account_in(message)) != bare(account.number))
            continue;
        // An intermediate balance will do here, since further pages belong to the account too. A
        // page with neither kind makes opening_of throw.
        if (const std::string currency = opening_of(message, true).currency; same_currency(currency, account.currency))
            own.push_back(message);
        else
            other_currency = currency;
    }
    if (!own.empty())
        return own;
    // The account was found, though in another currency, so this fault goes before the one about a
    // wrong account.
    if (other_currency)
        throw Fault{fault_of_currency(*other_currency, account.currency)};
    throw Fault{{"Numer konta na wycia`gu:"_t, account_in(all.front()),
                 "i numer konta przypisany do banku w systemie:", trim(account.number), "nie sa` zgodne!"_t,
                 "Sprawdx` poprawnos`c` numero`w kont lub sprawdx` czy"_t, "importowany wycia`g bankowy jest poprawny!"_t}};
}

std::string number_in(Message message, const Variant& variant)
{
    const Field* number = find(message, variant.number_tag);
    return number ? trim(first(number->text(), variant.number_length)) : "";
}

bool is_further_page(Message message, Message previous, const Variant& variant)
{
    // One sign is enough: the page before had no final balance 62F, this one has no 60F, or it
    // bears no number.
    return !find(previous, "62F") || !find(message, "60F") || number_in(message, variant).empty();
}

// Leaves the operations and the closing day and balance to read_operations. It insists on a number
// and a 60F, so the first message of the account cannot be a further page.
Statement heading_of(Message message, const Variant& variant)
{
    Statement statement;
    statement.nr_rach = account_in(message);
    statement.numer = number_in(message, variant);
    if (statement.numer.empty())
        throw Fault{{"Brak kolejnego numeru wycia`gu!"_t}};
    const Balance opening = opening_of(message, false);
    statement.data_p = opening.day;
    statement.waluta = opening.currency;
    statement.saldo_p = opening.amount;
    return statement;
}

// A field 86 behind a closing balance is the bank's remark on the whole statement.
void read_operations(Statement& statement, Message message, const Account& account, bool is_last)
{
    const Variant& variant = variant_of(account.variant);
    std::optional<Entry> entry;
    std::string reference;
    const Field* closing = nullptr;
    for (const Field& field : message) {
        const bool is_closing = field.tag == "62F" || field.tag == "62M";
        // An entry stays open until the next 61 or a closing balance, because its fields 86 come
        // after it. The field that ends it becomes next, which mbank_details reads, so it is set
        // before book.
        if (entry && (is_closing || field.tag == "61")) {
            entry->next = &field;
            // exchange leaves entry empty, so a field 86 behind the closing balance is not added
            // to the last operation.
            book(statement, *std::exchange(entry, {}), account);
        }
        if (is_closing) {
            closing = &field;
        } else if (field.tag == "61") {
            entry = entry_in(field, variant);
            reference = variant.reference ? variant.reference(*entry) : "";
        } else if (field.tag == "86" && entry) {
            entry->details.push_back(&field);
        } else if (field.tag == "86" && !closing && variant.refuses_early_details) {
            throw details_without_entry(field);
        }
    }
    // An entry still open has had neither a 61 nor a balance behind it. A page may end with 62M
    // when another message follows, but the last one needs 62F.
    if (entry || !closing || (is_last && closing->tag != "62F")) {
        Lines fault{"Bl`e`dny format pliku wycia`gu!"_t, "Brak salda kon`cowego. Sekcja :62F:"_t};
        if (variant.reference)
            fault.insert(fault.begin() + 1, "Transakcja nr: " + reference);
        throw Fault{fault};
    }
    const Balance balance = balance_in(*closing);
    if (!same_currency(balance.currency, statement.waluta))
        throw fault_in_line(closing->line_number, {"Waluta salda kon`cowego: "_t + balance.currency,
                                                   "i waluta salda pocza`tkowego: "_t + statement.waluta, "nie sa` zgodne!"_t});
    // Each further page overwrites both, so the statement ends with the balance of its last page.
    statement.data_k = balance.day;
    statement.saldo_k = balance.amount;
}

}

Money Statement::computed_closing() const
{
    Money balance = saldo_p;
    for (const Operation& operation : operations)
        balance += operation.kwota;
    return balance;
}

Contents contents_of(std::string_view bytes, const Account& account)
{
    const Variant& variant = variant_of(account.variant);
    try {
        const Lines lines = lines_of(bytes, variant);
        check_header(lines, variant.header);
        const std::vector<Field> fields = fields_of(lines);
        // The list from messages_in is gone after this line, but the spans copied from it point
        // into fields, which must therefore stay a named variable.
        const std::vector<Message> messages = messages_of(account, messages_in(fields));
        std::vector<Statement> statements;
        for (std::size_t place = 0; place < messages.size(); ++place) {
            // The previous message is the previous one of this account, as messages_of has left
            // the others out. The first must open a statement, or back() would have none to
            // return.
            if (place == 0 || !is_further_page(messages[place], messages[place - 1], variant))
                statements.push_back(heading_of(messages[place], variant));
            read_operations(statements.back(), messages[place], account, place + 1 == messages.size());
        }
        return {.statements = std::move(statements)};
    } catch (const Fault& fault) {
        return {.fault = fault.message};
    }
}

Statement joined(std::span<const Statement> run)
{
    // The run must not be empty. Number and opening balance stay those of the first statement;
    // balances in between are not compared.
    Statement whole = run.front();
    for (const Statement& further : run.subspan(1))
        whole.operations.insert(whole.operations.end(), further.operations.begin(), further.operations.end());
    whole.data_k = run.back().data_k;
    whole.saldo_k = run.back().saldo_k;
    return whole;
}

Reading read(std::string_view bytes, const Account& account)
{
    const auto [statements, fault] = contents_of(bytes, account);
    // No fault means at least one statement, which joined needs: messages_of throws rather than
    // return an empty list, and the first message opens a statement.
    return {fault.empty() ? joined(statements) : Statement{}, fault};
}

Lines fault_of_unread_file(int variant)
{
    const Header& header = variant_of(variant).header;
    return header.bank.empty() ? Lines{} : not_of_bank(header, "Bl`a`d odczytu pierwszej linii."_t);
}

Lines fault_of_currency(const std::string& of_statement, const std::string& of_account)
{
    return {"Waluta na wycia`gu: "_t + of_statement, "i waluta banku w systemie: " + of_account, "nie sa` zgodne!"_t};
}

std::optional<Money> valprzec(std::string_view text)
{
    Scanner scanner{text};
    scanner.skip_blanks();
    // What follows the amount is ignored: " 23,00/IDC/1" gives 23,00. A sign in front of it gives
    // nothing.
    return scanner.take_amount();
}

}
