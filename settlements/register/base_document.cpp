#include "settlements/register/base_document.h"

#include "documents/types.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "settlements/payments/unpaid_documents.h"
#include "settlements/register/amounts.h"

namespace dorva {

namespace {

bool pick_base(table::Rozrach& correction)
{
    const auto can_be_corrected = [&](const table::Rozrach& document) {
        return document.waluta() == correction.waluta() && !settlement_type::interest.has(document.dokument()) &&
               !is_correction(document);
    };
    const auto picked = nie_zaplacone({.oper_kier = correction.oper_kier(),
                                       .kontrahent = correction.kontrahent(),
                                       .symbol = trim(correction.dokument_r()),
                                       .is_offered = can_be_corrected,
                                       .dokument = correction.dokument_r(),
                                       .nr_dowodu = correction.nr_dow_r()});
    table::Rozrach base;
    if (!picked || !base.go(picked->document))
        return false;
    correction.dokument_r = base.dokument;
    correction.nr_dow_r = base.nr_dowodu;
    return true;
}

}

std::optional<Date> Jaka_korekta(table::Rozrach& correction)
{
    table::Rozrach base, edited = detached(correction);
    bool left_out = false;

    Form form{{14, 3, 17, 72},
              "Symbol i nr dok., kto`rego dotyczy korekta"_t,
              "F2-Dokumenty,Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(16, 5, "Dokument: ", edited.dokument_r).picture("NXX").on(key::f2, [&] { pick_base(edited); }).leave([&] {
        return find_base_of(edited, base) || pick_base(edited);
    });
    form.label(16, 29, "Numer dokumentu: ");
    form.shown(16, 46, [&] { return first(edited.nr_dow_r(), 25); });
    form.abandon([&] {
        const int answer = choose("Czy zrezygnowac` z zapisu nr dok., kto`rego dotyczy korekta ?"_t,
                                  {"Tak", "Nie", "Pomina`c` dokument podstawowy"_t});
        left_out = answer == 3;
        return answer != 2;
    });
    if (form.run() == key::esc && !left_out)
        return {};
    if (left_out)
        edited.dokument_r = edited.nr_dow_r = "";
    else if (find_base_of(edited, base) && edited.data_dok() < base.data_dok()) {
        message("Data korekty nie mox`e byc` wczes`niejsza nix` data dokumentu !"_t);
        return {};
    }
    correction.take(edited);
    return left_out ? Date{} : base.data_dok();
}

}
