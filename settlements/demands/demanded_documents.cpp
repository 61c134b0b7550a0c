/*
 * Carries the documents of a demand to and from the text that a register entry keeps. Each
 * document becomes one line of fixed columns without separators, so writing and reading must agree
 * on order and widths. Reading also accepts an older layout with narrower columns.
 */
#include "settlements/demands/demanded_documents.h"

#include "platform/text/number.h"
#include "tables/rozrach.h"

namespace dorva {

namespace {

constexpr int date_width = 8, amount_width = 15, currency_width = 3, file_width = 12;
constexpr std::string_view line_end = "\r\n";

struct Layout {
    std::size_t symbol, number;

    bool describes(std::string_view line) const
    {
        // The length alone tells the layouts apart: 77 or 89 characters for the present one, 66 or
        // 78 for the older, the longer with a template name.
        const std::size_t length = symbol + number + 2 * date_width + 2 * amount_width + currency_width;
        return line.size() == length || line.size() == length + file_width;
    }
};
constexpr Layout present{3, 25}, older{2, 15};

}

std::string DemandedDocument::name() const
{
    return dokument + " " + trim(nr_dowodu);
}

DemandedDocument demanded(const table::Rozrach& document)
{
    return {document.dokument(), rtrim(document.nr_dowodu()), document.data_dok(), document.data_plat(),
            document.wartosc(),  document.do_zaplaty(),       document.waluta()};
}

Money total(const DemandedDocuments& documents, Money DemandedDocument::*amount)
{
    Money sum;
    for (const DemandedDocument& document : documents)
        sum += document.*amount;
    return sum;
}

DemandMemo DemandMemo::read(std::string_view text)
{
    DemandMemo memo;
    // Only text closed by a line end is read; a remainder after the last one is ignored.
    for (std::size_t end; (end = text.find(line_end)) != text.npos; text.remove_prefix(end + line_end.size())) {
        std::string_view line = text.substr(0, end);
        const Layout layout = older.describes(line) ? older : present;
        // Lines of any other length are skipped, not treated as errors.
        if (!layout.describes(line))
            continue;
        const auto next = [&](std::size_t width) {
            const std::string column = first(line, width);
            line.remove_prefix(width);
            return column;
        };
        // Initializers in braces run from left to right, so each call of `next` cuts the following
        // column. Reordering them would misread the line.
        memo.documents.push_back({
            .dokument = fit(next(layout.symbol), present.symbol),
            .nr_dowodu = rtrim(next(layout.number)),
            .d_dok = Date::from_key(next(date_width)),
            .d_plat = Date::from_key(next(date_width)),
            .wartosc = round2(number_from(next(amount_width))),
            .kwota = round2(number_from(next(amount_width))),
            .waluta = next(currency_width),
        });
        // Whatever is left after the currency is the template name.
        if (!line.empty())
            memo.template_file = trim(line);
    }
    return memo;
}

std::string DemandMemo::text() const
{
    std::string text;
    for (const DemandedDocument& document : documents) {
        // The template goes on the first line only, so a memo without documents gives an empty
        // text and keeps no template.
        const std::string file = text.empty() ? fit(template_file, file_width) : "";
        text += fit(document.dokument, present.symbol) + fit(document.nr_dowodu, present.number) + document.d_dok.key() +
                document.d_plat.key() + str(document.wartosc, amount_width, 2) + str(document.kwota, amount_width, 2) +
                fit(document.waluta, currency_width) + file;
        text += line_end;
    }
    return text;
}

}
