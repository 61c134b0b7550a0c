#include "enterprise/monthly_totals.h"

#include "platform/console/dialog.h"
#include "platform/table/transaction.h"
#include "suite/enterprise_folder.h"
#include "tables/zaklad_s.h"

namespace dorva {

bool Dod_sum_zakl(int year, std::string_view przeds, std::string_view zaklad)
{
    table::ZakladS totals{folder_of_enterprise(przeds)};
    const auto add_missing = [&] {
        Transaction change;
        if (!change.lock_all(totals))
            return false;
        for (int month = 1; month <= 12; ++month)
            if (!totals.by_month.seek(przeds, zaklad, year, month)) {
                if (!change.append(totals))
                    return false;
                totals.przeds = przeds;
                totals.zaklad = zaklad;
                totals.rok = year;
                totals.miesiac = month;
            }
        return change.commit();
    };
    if (totals.by_month.range(przeds, zaklad, year).count() >= 12 || add_missing())
        return true;
    if (!Transaction::open())
        message("Bl`a`d dodania podsumowan` dla zakl`adu !"_t);
    return false;
}

}
