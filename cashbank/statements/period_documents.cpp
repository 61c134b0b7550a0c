/*
 * Lists an account's documents from the first to the last day of a statement. The payment types
 * are checked before anything is opened; after that the list, the panel and the keys all work on
 * the one cursor inside DocumentList.
 */
#include "cashbank/statements/period_documents.h"

#include "cashbank/documents/document_list.h"
#include "cashbank/registers/payment_types.h"
#include "cashbank/registers/registers.h"
#include "cashbank/registers/turnover.h"
#include "jpk/bank_statement.h"
#include "platform/console/dialog.h"
#include "suite/ask.h"

namespace dorva {

bool Dokumenty_wyc(const table::Kasa& kasa, const table::Wyciag& statement, bool for_jpk)
{
    if (payment_types(kasa.waluta()).empty()) {
        tell_no_payment_types(kasa.waluta());
        return false;
    }
    DocumentList documents{3, DocumentList::above_panel};
    // A reference to the list's own cursor; a copy would not follow the row on which the user
    // stands.
    table::KasaObr& document = documents.document;
    documents.add_number();
    documents.add_date();
    documents.add_paid_document();
    documents.add_amount();
    // Sorting makes a typed search begin with the year, not behind the digits that the two dates have in common.
    const Range of_period = selected_documents(document, kasa, {statement.data_p(), statement.data_k()});
    documents.list.show(of_period.sorted_by(document.by_date), "Dzien`, symbol i nr"_t);

    Screen screen{documents.list,
                  "Dokumenty. "_t + words_for(kasa.typ()).name + " " + trim(kasa.skrot()) + " " + kasa.waluta() + " okres " +
                      statement.data_p().text() + " - " + statement.data_k().text(),
                  "F2-Dane,F6-JPK,Esc/Ctrl+W/Ctrl+Enter-Wyjs`cie"_t};
    screen.on({key::f2}, [&] { show_contractor_of(document); });
    screen.on({key::alt_f2}, [&] { show_rozrach(document); });
    // Without `for_jpk` this function gives F6 no action.
    if (for_jpk)
        screen.on({key::f6}, [&] { jpk_rap(kasa, statement); });
    screen.details([&](Window& panel) { Show_dok(panel, document); });
    screen.when_empty([] { message("Brak dokumento`w dla zadanego okresu!"_t); });
    screen.may_leave(leave_screen).run();
    // Says only that the screen was run, also when the period had no documents.
    return true;
}

}
