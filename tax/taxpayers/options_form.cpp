/*
 * Asks for the order of deductions and the yes/no options of a taxpayer's year on one form. The
 * options come from a table that ties each label to a member of TaxpayerYear, and
 * health_is_monthly decides whether some of them can be answered. The answers gather in copies,
 * which reach the caller's variables only when the form is confirmed.
 */
#include "tax/taxpayers/options_form.h"

#include "platform/console/form.h"
#include "platform/text/number.h"
#include "suite/ask.h"
#include "suite/program.h"
#include "suite/settings/accounting_settings.h"
#include "suite/settings/ledger_settings.h"

namespace dorva {

namespace {

// A question that is not offered still appears on the form, with a fixed "Nie" in place of a
// choice.
enum class Offered { always, never, unless_health_is_monthly };

struct Question {
    TaxpayerYear::Option option;
    Text label; // "|" ends a line
    Offered offered = Offered::always;
    bool inverted = false; // the option is on when the answer is no
};
// The order here is the order on the form. A new line of label also needs room in the frame that
// ed_podat_1 opens.
constexpr Question questions[]{
    {&TaxpayerYear::odl_kw_wol, "Rozbice kwoty podatku wynikaja`cego z kwoty wolnej na 12 m-cy: "_t},
    {&TaxpayerYear::ulga_kl_sr, "Stosowac` ulge` dla klasy s`redniej: "_t, Offered::never},
    {&TaxpayerYear::pod_bez_kw, "Przy obliczaniu podatku pomijac` kwote` wolna`: "_t},
    {&TaxpayerYear::zdr_ujdoch,
     "Przy obliczaniu podstawy obliczenia skl`adki zdrowotnej za okresy|"
     "poprzedzaja`ce obliczany okres uwzgle`dniac` ujemny docho`d: "_t,
     Offered::unless_health_is_monthly, true},
    {&TaxpayerYear::zdr_w_kosz, "Podatek liniowy - przy obliczaniu podatku dochodowego uwzgle`dniac`|"
                                "skladke` zdrowotna` wprowadzona` w parametrach podatnika: "_t},
    {&TaxpayerYear::zdr_w_zdr, "Podatek liniowy - przy wyliczaniu skl`adki zdrowotnej, w podstawie|"
                               "wyliczenia uwzgle`dniac` skladke` zdrowotna`, wprowadzona`|w parametrach podatnika: "_t},
    {&TaxpayerYear::tylkoddod,
     "Skl`adka zdrowotna - dochody za poprzednie okresy - uwzgle`dniac`|tylko dochody (straty w drugiej kolejnos`ci): "_t,
     Offered::unless_health_is_monthly},
    {&TaxpayerYear::zdr_rozn_m, "Skl`adka zdrowotna - ro`x`nice inwentaryzacyjne rozliczac` miesie`cznie: "_t,
     Offered::unless_health_is_monthly},
    {&TaxpayerYear::prac_sen, "Ulga dla pracuja`cego seniora: "_t},
};

bool is_offered(const Question& question)
{
    // The middle case depends on the running program and its settings, so it is worked out each
    // time the form is built.
    return question.offered == Offered::always || (question.offered == Offered::unless_health_is_monthly && !health_is_monthly());
}

}

bool health_is_monthly()
{
    // Each setting counts only in its own program; in any other program the answer is false, and
    // the questions that depend on it are offered.
    return (qenconfig() == program::accounting && fk_zdr_mc()) || (qenconfig() == program::ledger && kk_zdr_mc());
}

bool ed_podat_1(TaxpayerYear& choices, DeductionOrder& order, int top)
{
    constexpr int left = 5;
    TaxpayerYear edited = choices;
    bool losses_first = order == DeductionOrder::losses_first;

    // The labels take 14 lines in all. Counting on from top + 2, the last one lands on top + 16,
    // just above the lower edge at top + 17.
    Form form{{top, 2, top + 17, 77}, "Dane podatnika cd.", "F2-Lista,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"};
    int row = top + 2;
    // The first of the two texts stands for true, here for losses_first.
    form.choice(row, left,
                "Kolejnos`c` odejmowania odliczen` od dochodu (rok "_t + str(qen_data().year(), 4) + "): ", losses_first,
                {kolodl_wysw(DeductionOrder::losses_first), kolodl_wysw(DeductionOrder::contributions_first)});
    for (const Question& question : questions) {
        // The loop leaves `row` on the label's last line, so the answer stands beside that line
        // and not below the first.
        const Lines lines = split(question.label, "|");
        for (const std::string& line : lines)
            form.label(++row, left, line);
        // Since the first text means true, putting "Nie" first is all that an inverted question
        // needs: answering no switches the option on.
        if (is_offered(question))
            form.choice(row, left, lines.back(), edited.*question.option,
                        question.inverted ? Lines{"Nie", "Tak"} : Lines{"Tak", "Nie"});
        else
            form.label(row, left + static_cast<int>(lines.back().size()), "Nie", Colour::bold);
    }
    form.accept(leave_form).abandon(leave_form);
    // Confirming and giving up both close the form through leave_form, so only the key that run
    // returns tells them apart.
    if (form.run() == key::esc)
        return false;
    choices = edited;
    order = losses_first ? DeductionOrder::losses_first : DeductionOrder::contributions_first;
    return true;
}

}
