/*
 * Fills the codes of a template with the data of one demand and sends the lines to the print job.
 * print() goes through the template once: a line with the table code becomes the framed table of
 * what is demanded, and another line is filled and printed, again and again while its code 07
 * still has listed documents to name. filled() passes the codes to value(), which also moves
 * `listed_` and `named_`, so what a code gives can depend on the codes met before it.
 */
#include "settlements/demands/letter.h"

#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/print/template.h"
#include "platform/text/number.h"
#include "records/address.h"
#include "suite/parameters.h"
#include "tables/kontrahe.h"
#include "tables/zaklad.h"

namespace dorva {

namespace {

constexpr std::string_view table_code = "#15";

class Letter {
public:
    Letter(PrintJob& job, const Template& form, const Demand& demand, UnknownCodes unknown)
        : job_{job}, form_{form}, demand_{demand}, unknown_{unknown}
    {
        // The result of either search is not looked at here; value() asks both cursors with
        // at_record().
        sender_.by_symbol.seek(p_przds, p_zkld);
        debtor_.by_number.seek(p_przds, demand.kontrahent);
    }

    DemandedDocument print()
    {
        for (const std::string& line : form_.lines()) {
            // Code 07 counts this up from 0 on each template line. With three listed documents, a
            // line with one code 07 is printed three times; with two of them it is printed twice,
            // and the fourth 07 gives empty text.
            listed_ = 0;
            // The text before and behind the table code is filled once and then set around each
            // line of the table.
            if (const auto table = line.find(table_code); table != line.npos)
                print_table(filled(first(line, table) + "#00"), filled(part(line, table + table_code.size())));
            else
                do
                    job_.line(filled(line));
                while (listed_ > 0 && listed_ < demand_.listed.size());
        }
        job_.end_page();
        return named_;
    }

private:
    std::string filled(std::string_view line)
    {
        const auto values = [this](const TemplateCode& code) {
            // Only the two-digit spelling is known: 07 is a code, 7 is not.
            const auto text = code.text == str_zero(code.number, 2) ? value(code.number) : std::nullopt;
            return unknown_ == UnknownCodes::vanish ? text.value_or("") : text;
        };
        return form_.filled(line, values).front();
    }

    std::optional<std::string> value(int code)
    {
        // Codes 00 and 12 need neither record. This returns before code 07 is counted, so such a
        // line is printed once, not repeated.
        if (code != 0 && code != 12 && !(sender_.at_record() && debtor_.at_record()) && unknown_ == UnknownCodes::stay)
            return {};
        // With nothing listed, `named_` stays the document given by the demand. The choice
        // outlasts the line: codes 08 to 10 further down still tell of it.
        if (code == 7 && ++listed_ <= demand_.listed.size())
            named_ = demand_.listed[listed_ - 1];
        if (code >= 7 && code <= 10 && !demand_.listed.empty() && listed_ > demand_.listed.size())
            return ""; // a line for several documents, and none is left
        switch (code) {
        case 0:
        // print() splits a line at its first table code, so only a further one behind it comes
        // here.
        case 15:
            return "";
        case 1:
            return trim(sender_.miasto());
        case 2:
            return demand_.issued.text();
        case 3:
            return trim(sender_.nazwa());
        case 4:
            return trim(full_address(sender_));
        case 5:
            return trim(debtor_.nazwa());
        case 6:
            return trim(full_address(debtor_));
        case 7:
            return named_.dokument;
        case 8:
            return trim(named_.nr_dowodu);
        case 9:
            return named_.d_dok.text();
        case 10:
            return named_.d_plat.text();
        case 11:
            return print::bold(amount_text(total(demand_.documents)));
        case 12:
            return demand_.due.text();
        case 13:
            return demand_.waluta;
        case 14:
            return demand_.ile_dni ? str(demand_.ile_dni) : "";
        default:
            return {};
        }
    }

    // A table that runs over the end of a page is closed there, and gets its head again on the next.
    void print_table(const std::string& before, const std::string& behind)
    {
        const DemandedDocuments& documents = demand_.documents;
        constexpr int width = 15;
        // The wide cell of the sums covers three columns: 29 + 10 + 10, and 3 for each of the two
        // dividers it swallows, make 55.
        const TableFrame columns{{29, 10, 10, width, width, 6}}, sums{{55, width, width, 6}};
        const auto placed = [&](Lines lines) {
            for (std::string& line : lines)
                line = before + line + behind;
            return lines;
        };
        const auto amount = [](Money value) { return str(value, width, 2); };

        const Lines head = placed({
            columns.top(),
            columns.row({fit_centre("Symb. i nr dok.", 29), fit_centre("D. wyst.", 10), fit_centre("D. plat.", 10),
                         fit_centre("Wartos`c`"_t, width), fit_centre("Do zapl`aty"_t, width), "Waluta"}),
            columns.rule(),
        });
        job_.lines(head);
        // The head has just been printed for this page; from here on it serves the pages that the
        // rows run on to.
        job_.title = head;
        job_.footer = placed({columns.bottom()});
        for (const DemandedDocument& row : documents)
            job_.lines(placed({columns.row({row.name(), row.d_dok.text(), row.d_plat.text(), amount(row.wartosc),
                                            amount(row.kwota), fit_centre(row.waluta, 6)})}));

        std::string rule = columns.rule();
        // Each pass replaces the leftmost cross that is left, so two passes close the first two
        // dividers. Six columns give enough crosses for both searches to succeed.
        for (int joined = 0; joined < 2; ++joined) // the first three columns are one in the row of sums
            rule[rule.find(frame().cross)] = frame().bottom_joint;
        job_.lines(placed({
            rule,
            sums.row({fit_right("Suma: ", 55), amount(total(documents, &DemandedDocument::wartosc)), amount(total(documents)),
                      fit_centre(demand_.waluta, 6)}),
            sums.bottom(),
        }));
        // Without this, later pages would still get the head and the closing line of the table.
        job_.title = job_.footer = {};
    }

    PrintJob& job_;
    const Template& form_;
    const Demand& demand_;
    const UnknownCodes unknown_;
    table::Zaklad sender_;
    table::Kontrahe debtor_;
    // Has to stay declared after `demand_`, since members are initialised in the order of their
    // declaration.
    DemandedDocument named_ = demand_.named;
    std::size_t listed_ = 0; // how many documents the current line of the template has named
};

}

DemandedDocument print_letter(PrintJob& job, const Template& form, const Demand& demand, UnknownCodes unknown)
{
    return Letter{job, form, demand, unknown}.print();
}

}
