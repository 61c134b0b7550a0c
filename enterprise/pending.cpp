#include "enterprise/enterprise_form.h"

#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "tables/firm.h"

namespace dorva {

static void not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

bool edit_dorv(table::Firm& edited, const std::function<bool()>& store)
{
    Form form{{3, 2, 10, 78}, "Dane", "Ctrl_W-Zapis,Esc-Rezygnacja"};
    form.field(5, 4, "Skro`t: "_t, edited.skrot);
    form.field(6, 4, "Nazwa: "_t, edited.nazwa).picture("@S60");
    form.field(7, 4, "NIP: "_t, edited.nip);
    form.field(8, 4, "Miejscowos`c`: "_t, edited.miasto);
    form.accept([&] { return !edited.skrot.empty() && !edited.nazwa.empty() && store(); });
    return form.run() != key::esc;
}

void view_dorv(const table::Firm&)
{
    not_built_yet();
}

void Zmien_vat(const table::Firm&)
{
    not_built_yet();
}

void zmien_ksef(table::Przeds&)
{
    not_built_yet();
}

void Show_dorv(Window& window, int row, const table::Firm& record)
{
    window.print(row, window.print(row, 3, "Skro`t: "_t), record.skrot(), Colour::bold);
    window.print(row + 1, window.print(row + 1, 3, "Nazwa: "), record.nazwa(), Colour::bold);
}

}
