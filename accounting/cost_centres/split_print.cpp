/*
 * Prints the shares of one journal line, or of its whole document, as a bordered table with sums
 * of debit and credit. SplitTable fixes the widths of the columns and draws rows, rules and the
 * footer from them. dr_koszty runs through the shares, looks up the journal line and the centre of
 * each, and adds its amount to one of the two sums from which the footer is made.
 */
#include "accounting/cost_centres/split_print.h"

#include "accounting/accounts/account_number.h"
#include "accounting/accounts/books.h"
#include "platform/print/frame.h"
#include "platform/print/job.h"
#include "platform/text/number.h"
#include "tables/fk_m.h"
#include "tables/fk_poz.h"
#include "tables/fk_poz_m.h"

namespace dorva {

namespace {

// Cells touch their borders. A narrow printer gets no names of centres.
class SplitTable {
public:
    SplitTable(const table::FkM& centre, const table::FkPozM& share)
    {
        for (const int width : {3, 18, centre.grupa.width(), 18, 18, share.tresc.width(), centre.nazwa.width()})
            widths_.push_back(static_cast<std::size_t>(width));
        if (p_10_cali())
            widths_.pop_back();
    }

    // The widths decide how many cells are printed: a missing cell becomes blank, and one beyond
    // the last width is dropped, as the centre's name is on a narrow printer.
    std::string row(const Lines& cells, std::string (*place)(std::string_view, std::size_t, char) = fit) const
    {
        std::string text(1, frame().down);
        for (std::size_t i = 0; i < widths_.size(); ++i)
            text += place(i < cells.size() ? cells[i] : "", widths_[i], ' ') + frame().down;
        return text;
    }
    std::string top() const { return across(frame().top_left, frame().top_joint, frame().top_right); }
    std::string rule() const { return across(frame().left_joint, frame().cross, frame().right_joint); }

    // Its last rows have the two columns of amounts as one.
    Lines footer(Money debit, Money credit) const
    {
        // Place of the border between the two columns of amounts: the four borders to its left and
        // the first four widths. With symbols 6 wide that is 4 + 3 + 18 + 6 + 18 = 49, counted
        // from 0.
        const std::size_t between = 4 + widths_[0] + widths_[1] + widths_[2] + widths_[3];
        std::string joining = rule(), total = row({"", "", "Suma (Wn+Ma)"}, fit_centre),
                    bottom = across(frame().bottom_left, frame().bottom_joint, frame().bottom_right);
        // The border ends at this rule, because the row below has one wide cell there.
        joining[between] = frame().bottom_joint;
        // The joint cell covers both amounts and the border between them, 18 + 1 + 18 = 37
        // characters, and starts where the debit column does.
        total.replace(between - widths_[3], 37, fit_centre(transform(debit + credit), 37));
        bottom[between] = frame().across;
        return {rule(),        row({"", "", "Suma", transform(debit), transform(credit)}, fit_centre), joining, total, bottom,
                closing_line()};
    }

private:
    std::string across(char left, char joint, char right) const
    {
        std::string text(1, left);
        for (const std::size_t width : widths_)
            text.append(width, frame().across) += joint;
        // The loop puts a joint after each column, so the last one is replaced by the right edge.
        text.back() = right;
        return text;
    }

    std::vector<std::size_t> widths_;
};

}

void dr_koszty(SplitOf what, const table::FkPoz& given, const SplitDocument& document)
{
    table::FkPoz line;
    table::FkPozM share;
    table::FkM centre;
    const SplitTable layout{centre, share};
    const std::string year = accounting_year(document.data_ksg);
    Money debit, credit;

    print_out({}, [&](PrintJob& job) {
        job.numbered = true;
        job.title = {"Str.:", "P: " + p_nazwa_p()};
        if (!common_books())
            job.title.push_back("Z: " + p_nazwa_z());
        job.title.insert(job.title.end(), {"Rozksie`gowanie koszto`w. Dokument: "_t + document.dokument + " " +
                                               trim(document.nr_dowodu) + " Data: " + document.data_ksg.text() +
                                               (what == SplitOf::line ? " Kwota: " + transform(given.kwota()) : ""),
                                           layout.top(),
                                           layout.row({"Poz", "Konto", "Symbol koszto`w"_t, "Kwota (Wn)", "Kwota (Ma)", "Opis",
                                                       "Nazwa miejsca powstawania koszto`w"_t},
                                                      fit_centre),
                                           layout.rule()});
        job.before_footer = [&] { job.footer = layout.footer(debit, credit); };
        // Called by hand as well, so that a footer with zero sums exists before the title is
        // printed.
        job.before_footer();
        job.print_title(); // also when there is no row

        Range shares = what == SplitOf::line ? share.by_reference.range(given.przeds, given.zaklad, given.odnosnik, given.nr_poz)
                                             : share.by_reference.range(given.przeds, given.zaklad, given.odnosnik);
        // `printed` holds the position of the row before. The position and account appear only in
        // the first row of a position, and a rule parts one position from the next: for rows of
        // positions 1, 1, 2 it comes before the third. This needs the shares of a position to
        // stand together.
        for (std::string printed; shares.next(); printed = share.nr_poz()) {
            const bool is_first = share.nr_poz() != printed;
            if (is_first && !printed.empty())
                job.line(layout.rule());
            // Sought for each share, since the shares of a whole document belong to different
            // lines, which may be on different sides.
            line.by_reference.seek(share.przeds, share.zaklad, share.odnosnik, share.nr_poz);
            centre.by_reference.seek(p_przds, books_keeper(), year, share.odn_m);
            const bool is_debit = lower(line.wn_ma()) == "w";
            const Money amount = share.kwota();
            job.line(layout.row({is_first ? share.nr_poz() : "", is_first ? Zwroc_konto(line.konto()) : "", centre.grupa(),
                                 transform(is_debit ? amount : zero_zl), transform(is_debit ? zero_zl : amount), share.tresc(),
                                 centre.nazwa()}));
            (is_debit ? debit : credit) += amount;
        }
    });
}

}
