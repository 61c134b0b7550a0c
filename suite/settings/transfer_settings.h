// How transfer orders are printed on the banks' forms. The settings are common to all enterprises.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

// The set is read by its load() (Ini_OrgPrzel) and given up by its release() (Rel_OrgPrzel).
GLOBAL(SettingSet pro, "przelorg", SettingSet::Scope::installation);

// A setting whose damaged value in the file gives another value than its default.
template <class T> struct WithFallback : Setting<T> {
    WithFallback(SettingSet& set, std::string_view name, T declared, T fallback, bool (*is_valid)(T) = nullptr) noexcept
        : Setting<T>{set, name, declared}, fallback_{fallback}, is_valid_{is_valid}
    {
    }
    using Setting<T>::operator=;
    void restore(const SettingValue& value) override
    {
        Setting<T>::restore(value);
        if (value.index() != this->stored().index() || (is_valid_ && !is_valid_((*this)())))
            *this = fallback_;
    }

private:
    T fallback_;
    bool (*is_valid_)(T);
};

inline bool is_form_arrangement(int number)
{
    return number >= 1 && number <= 5;
}

GLOBAL(WithFallback<bool> pro_orygin, pro, "pro_orygin", true, false); // on the banks' forms; false: from text templates

// 1 one to a page, 2 two, 3 two with two acknowledgements, 4 four, 5 the form itself is printed too.
GLOBAL(WithFallback<int> pro_wzor, pro, "pro_wzor", 2, 1, is_form_arrangement);
GLOBAL(Setting<int> pro_wzpod, pro, "pro_wzpod", 1);     // the same of the tax form: 1, 2, or 3 the form itself too
GLOBAL(WithFallback<int> pro_pod, pro, "pro_pod", 1, 3); // taxes are paid on the tax form: 1 always, 2 never, 3 asks

GLOBAL(Setting<bool> pro_gesto, pro, "pro_gesto");       // condensed print
GLOBAL(Setting<bool> pro_myslni, pro, "pro_myslni");     // account numbers lose their dashes
GLOBAL(Setting<bool> pro_waluta, pro, "pro_waluta");     // the currency is printed
GLOBAL(Setting<bool> pro_data, pro, "pro_data");         // the date is printed
GLOBAL(Setting<bool> pro_dziel, pro, "pro_dziel", true); // lines are broken between words
GLOBAL(Setting<int> pro_zaznac, pro, "pro_zaznac", 1);   // the box marked on a transfer: 1 "W", 2 "P", 3 none
GLOBAL(Setting<int> pro_just, pro, "pro_just", 2);       // the amount stands: 1 centred, 2 right, 3 left
GLOBAL(Setting<bool> pro_nip, pro, "pro_nip");           // the NIP stands before a name
GLOBAL(Setting<int> pro_potw, pro, "pro_potw", 1);       // for a host's acknowledgements: 1 the contractor's name, 2 the NIP
GLOBAL(Setting<bool> pro_tyt, pro, "pro_tyt");           // a phrase opens the title on a form; in a file only when this is false

GLOBAL(WithFallback<int> pro_dlug, pro, "pro_dlug", 24, 25); // page length of continuous paper
GLOBAL(Setting<int> pro_jedn, pro, "pro_jedn", 2);           // its unit: 1 inches, 2 lines
GLOBAL(Setting<int> pro_wys, pro, "pro_wys");                // lines fed before the first page
GLOBAL(Setting<std::string> pro_cfggdi, pro, "pro_cfggdi");  // configuration file of the form printer, in the folder exe
GLOBAL(Setting<bool> pro_wybdr, pro, "pro_wybdr");           // the user names the printer for each order

}
