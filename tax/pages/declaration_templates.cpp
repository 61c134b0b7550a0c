/*
 * Fills the page templates of declarations. str_dekl() reads a template and hands its marks, line
 * by line, to a PageFields object, which looks up the value, formats it by the mark and the user's
 * style, and returns the text to put in. The object counts the boxes of a choice as it goes, so it
 * serves a single page and needs the marks in their order on the page. Faults in a mark are mostly
 * reported in test mode alone.
 */
#include "tax/pages/declaration_templates.h"

#include "platform/console/dialog.h"
#include "platform/files/files.h"
#include "platform/print/job.h"
#include "platform/print/template.h"
#include "platform/text/number.h"
#include "suite/settings/ledger_settings.h"

#include <cmath>

namespace dorva {

namespace {

// The numbers are those of FieldStyle::centrowanie, so a style can stand in for a missing letter
// in the mark.
enum Alignment { centred = 1, right, left };

// A mark taken apart. {{5,12,f,p,2}} is position 5, 12 columns wide, with decimals, set to the
// right, 2 decimals.
struct FieldMark {
    explicit FieldMark(const TemplateCode& code) : position{code.number}, items{code.text} {}

    std::string item(int number) const { return lower(trim(_token(items, ",", number))); }
    int number(int item_number, double most) const
    {
        // Clamped before the cast, so that a wild number in a template stays usable: a width of -5
        // becomes 0 and one of 5000 becomes 1000.
        return static_cast<int>(std::clamp(number_from(item(item_number)), 0., most));
    }
    int alignment(int otherwise) const
    {
        return item(4) == "c" ? centred : item(4) == "p" ? right : item(4) == "l" ? left : otherwise;
    }
    std::string written() const { return "{{" + items + "}}"; }

    int position;
    // Must stay ahead of the members below, whose initialisers read it through item() and
    // number().
    std::string items;
    std::size_t width = static_cast<std::size_t>(number(2, 1000));
    std::string kind = item(3);
    int decimals = number(5, 15);
};

// With its sign and without blanks around it.
std::string Format_liczb(double number, int decimals, std::string picture)
{
    // Rounding comes before the test of the sign, so -0.004 with 2 decimals is shown without a
    // minus.
    number = round_to(number, decimals);
    // The picture keeps its whole part and gets as many decimals as the mark wants: "999.99" with
    // 3 decimals becomes "999.999".
    if (decimals > 0)
        picture = first(picture, picture.find('.')) + "." + std::string(static_cast<std::size_t>(decimals), '9');
    return (number < 0 ? "-" : "") + trim(transform(std::abs(number), picture));
}

// The fields of one page, in the order in which they stand.
class PageFields {
public:
    PageFields(std::string name, const FormValues& values, const FieldStyle& style)
        : name_{std::move(name)}, values_{values}, style_{style}
    {
    }

    std::string daj_przek(const FieldMark& field)
    {
        // This fault is shown outside test mode as well, and the field vanishes from the line
        // instead of leaving blanks.
        if (field.position < 1 || field.position > values_.count()) {
            message(complaint("Z`le zdefiniowany numer indeksu"_t, field));
            return "";
        }
        const PrintValue& value = values_[field.position];
        const auto* text = std::get_if<std::string>(&value);
        const std::size_t length = value_text(value).size();
        if (field.width == 0 || (field.kind != "d" && text && field.width < length))
            report_width(field, length);
        if (!field.item(5).empty() && field.decimals == 0)
            report(complaint("Z`le zdefiniowana ilos`c` miejsc po przecinku pola"_t, field,
                             "Wymagana wartos`c` to co najmniej jeden."_t));

        // Stays blank when the value is neither text nor number. The order of the cases matters: a
        // choice is also stored as text, and the text for minus zero has to be aligned like a
        // number.
        std::string shown(field.width, ' ');
        if (field.kind == "d")
            shown = tick(field, text);
        else if (text && *text == FormValues::minus_zero)
            shown = number_in_field(*text, field.width, field.alignment(right));
        else if (text)
            shown = aligned(trim(*text), field.width > 0 ? field.width : length, field.alignment(style_.centrowanie));
        else if (const auto number = value_number(value))
            shown = number_field(field, *number);
        else
            report_command(field);
        return style_.czy_bold ? print::bold(shown) : shown;
    }

private:
    std::string tick(const FieldMark& field, const std::string* choice)
    {
        // The value "@2" ticks the second box. Each mark with this position raises the counter by
        // one, so three marks compare 2 with 1, 2 and 3 and give a blank, an X and a blank.
        if (choice && choice->starts_with('@'))
            return number_from(choice->substr(1)) == ++boxes_passed_[field.position] ? "X" : " ";
        if (!choice)
            report({"Dane umieszczone w tablicy \"DANE\" sa` bl`e`dne"_t, "pole: " + field.written()});
        report_command(field);
        return " ";
    }

    std::string number_field(const FieldMark& field, double number) const
    {
        const bool grosze = field.kind == "g", with_decimals = field.kind == "f";
        // Grosze count as zero only if the value one position earlier, the zloty, is zero too. So
        // 100 zl 0 gr still shows its zeros when zeros are to be left blank.
        const bool zero = number == 0 && (!grosze || value_number(values_[field.position - 1]).value_or(0) == 0);
        std::string digits;
        if (zero && !style_.pl_dekl_zero)
            digits = "";
        else if (grosze)
            digits = str_zero(number, static_cast<int>(std::max(field.width, str(round_to(number, 0)).size())));
        else if (with_decimals)
            digits = Format_liczb(number, field.decimals, style_.pict);
        else
            digits = _token(Format_liczb(number, 0, style_.pict), ".", 1);
        if (digits.size() > field.width)
            report_width(field, digits.size());
        return number_in_field(digits, field.width, field.alignment(right));
    }

    Lines complaint(Text what, const FieldMark& field, const std::string& advice = {}) const
    {
        Lines lines{what + " w pliku \"" + name_ + "\".", field.written()};
        if (!advice.empty())
            lines.push_back(advice);
        return lines;
    }

    void report(const Lines& fault) const
    {
        // Callers may report freely: without the test file nothing is shown and printing goes on.
        if (testing_)
            message(fault);
    }

    void report_command(const FieldMark& field) const { report(complaint("Z`le wprowadzona komenda"_t, field)); }

    void report_width(const FieldMark& field, std::size_t needed) const
    {
        report(complaint("Z`le zdefiniowana szerokos`c` pola"_t, field,
                         "Wymagana szerokos`c` to co najmniej "_t + std::to_string(needed) + " znako`w."_t));
    }

    std::string name_;
    // References, so the values and the style must outlive this object.
    const FormValues& values_;
    const FieldStyle& style_;
    bool testing_ = file_exists("DEKLTEST");
    // A position not met before starts at 0, so its first box is number 1.
    std::map<int, int> boxes_passed_; // by position
};

}

FieldStyle FieldStyle::chosen()
{
    // pl_dekl_zero is not given here and keeps its default, so zeros are printed.
    return {std::string{zloty_picture()}, kkk_bold() != 1, kkk_justuj()};
}

std::optional<Lines> str_dekl(std::string_view symbol, int strona, const FormValues& dane, const FieldStyle& style)
{
    const std::string name = str(strona) + "." + trim(symbol), path = "PIT\\" + name;
    const auto form =
        Template::of_form(path, TemplateKind::Marks::braces, "Brak pliku \"" + path + "\"potrzebnego do wydruku deklaracji.");
    if (!form)
        return {};
    PageFields fields{name, dane, style};
    // One template line may yield several page lines, so the page can be longer than the template.
    Lines page;
    for (const std::string& line : form.lines())
        for (std::string& text : form.filled(line, [&](const TemplateCode& code) { return fields.daj_przek(FieldMark{code}); }))
            page.push_back(std::move(text));
    return page;
}

std::string _token(std::string_view tekst, std::string_view ctoken, int ntoken)
{
    // An empty separator gives no pieces at all. With "a,b" and a comma, piece 2 is "b" and piece
    // 3 is empty.
    const Lines pieces = ctoken.empty() ? Lines{} : split(tekst, ctoken);
    return ntoken >= 1 && ntoken <= std::ssize(pieces) ? pieces[static_cast<std::size_t>(ntoken - 1)] : "";
}

std::string_view zloty_picture()
{
    // The blanks cost digits: the first picture has room for nine, the second for eleven.
    return kkk_pitsza() == 1 ? "999 999 999" : "99999999999";
}

std::string aligned(std::string_view text, std::size_t width, int centrowanie)
{
    return centrowanie == centred ? fit_centre(text, width) : centrowanie == right ? fit_right(text, width) : fit(text, width);
}

std::string number_in_field(std::string_view number, std::size_t width, int centrowanie)
{
    // A number is not cut, as a shortened amount would look like a real one: "12345" in 4 columns
    // becomes "****".
    return number.size() > width ? std::string(width, '*') : aligned(number, width, centrowanie);
}

}
