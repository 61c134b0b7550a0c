// Settings of the settlements program.
#pragma once

#include "platform/files/settings.h"

namespace dorva {

GLOBAL(SettingSet rr, "rr", SettingSet::Scope::establishment);

// A name that must not be blank: then the default counts.
struct FilledName : Setting<std::string> {
    using Setting::Setting;
    using Setting::operator=;
    void restore(const SettingValue& value) override
    {
        Setting::restore(value);
        if (blank((*this)()))
            reset();
    }
};

// Settlement register
GLOBAL(Setting<int> rr_order, rr, "rr_order", 1);     // order in which it opens
GLOBAL(Setting<int> rr_pom_ord, rr, "rr_pom_ord", 1); // second order of its documents, 1 to 4
GLOBAL(Setting<int> rr_zapldok, rr, "rr_zapldok", 1); // documents shown at first: 1 all, 2 unpaid, 3 overdue
GLOBAL(Setting<int> rr_zapl_or, rr, "rr_zapl_or",
       1);                                          // unpaid documents open by: 1 document date, 2 due date, 3 symbol and number
GLOBAL(Setting<int> rr_kolory, rr, "rr_kolory", 1); // 1: rows are coloured
GLOBAL(Setting<int> rr_szer_nr, rr, "rr_szer_nr", 50);    // width of document numbers in lists
GLOBAL(Setting<bool> rr_uwz_kor, rr, "rr_uwz_kor", true); // corrections count in the amounts to pay
GLOBAL(Setting<int> rr_kr_nip, rr, "rr_kr_nip", 1);       // tax numbers: 2 digits only, else 999-999-99-99

// Payments
GLOBAL(Setting<int> rr_kasa, rr, "rr_kasa", 1);                   // 1: asks whether they go on to a cash desk or bank account
GLOBAL(Setting<int> rr_kurs, rr, "rr_kurs", 1);                   // which rate of a payment gives the exchange differences
GLOBAL(Setting<bool> rr_waldzis, rr, "rr_waldzis");               // asks whether to convert at the rate of the day itself
GLOBAL(Setting<int> rr_rzaok, rr, "rr_rzaok", 1);                 // instalments: 1 whole zloty, else whole grosze
GLOBAL(Setting<std::string> rr_kat_wyc, rr, "rr_kat_wyc", ".\\"); // folder of bank statements to import

// Interest, notes and demands
GLOBAL(Setting<int> rr_ods_zao, rr, "rr_ods_zao", 1);              // 1: interest is rounded period by period, else only its total
GLOBAL(Setting<int> rr_ods_dat, rr, "rr_ods_dat", 3);              // payments count in interest: 1 yes, 2 no, 3 asks
GLOBAL(Setting<std::string> rr_slo_1, rr, "rr_slo_1", "Tabela 1"); // names of the two tables of rates
GLOBAL(Setting<std::string> rr_slo_2, rr, "rr_slo_2", "Tabela 2");
GLOBAL(Setting<int> rr_dni, rr, "rr_dni", 14);        // days added to give the payment date
GLOBAL(Setting<bool> rr_czastki, rr, "rr_czastki");   // notes show the parts that interest is made of
GLOBAL(Setting<int> rr_notods, rr, "rr_notods", 3);   // how notes are built and printed
GLOBAL(Setting<int> rr_wezwani, rr, "rr_wezwani", 1); // above 1: asks whether all demands use one template

// Posting
GLOBAL(Setting<int> rr_ksieg, rr, "rr_ksieg", 2);         // to the revenue-and-expense book: 1 without a question, 3 never
GLOBAL(Setting<int> rr_fk, rr, "rr_fk", 2);               // to full accounting: 2 asks, 3 never
GLOBAL(Setting<bool> rr_dodfk, rr, "rr_dodfk");           // lines typed by hand are offered, even if rr_fk says never
GLOBAL(Setting<bool> rr_na_rozr, rr, "rr_na_rozr", true); // to the contractor's settlement accounts
GLOBAL(Setting<bool> rr_bad_odl, rr, "rr_bad_odl");       // the deductible value of research costs can be edited

// Transfer orders
GLOBAL(Setting<int> rr_przelew, rr, "rr_przelew", 1); // amount: 1 " ??? zl ?? gr ", 2 with a point, 3 with a comma
GLOBAL(Setting<int> rr_pl_kas, rr, "rr_pl_kas");      // symbol of the cash plan, up to four digits
GLOBAL(Setting<int> rr_przel5e, rr, "rr_przel5e", 1); // fifth copy: 1 never, 2 and 3 ask, else always; 2, 4: on a new page
GLOBAL(Setting<int> rr_ewid_p, rr, "rr_ewid_p", 1);   // printed ones are registered: 2 asks, 3 always
GLOBAL(Setting<int> rr_przel_f, rr, "rr_przel_f", 1); // printed: 1 always, 3 asks, else never
GLOBAL(Setting<int> rr_przel_o, rr, "rr_przel_o", 2); // their acknowledgement: 1 always, 3 asks, else never

// Transfer files
GLOBAL(FilledName rr_przel_k, rr, "rr_przel_k", "PRZELEWY\\");  // folder
GLOBAL(FilledName rr_przel_n, rr, "rr_przel_n", "przelew.txt"); // file
GLOBAL(Setting<int> rr_przel_p, rr, "rr_przel_p", 1);           // how name and format are chosen
GLOBAL(Setting<int> rr_przel_s, rr, "rr_przel_s", 1);           // the same for split payments
GLOBAL(Setting<int> rr_przel_z, rr, "rr_przel_z", 1);           // Polish letters: 1 Latin 2, 2 Mazovia, 3 ISO 8859-2
GLOBAL(Setting<int> rr_przel_c, rr, "rr_przel_c", 1);           // quotation marks in texts: 1 doubled, 2 removed, 3 apostrophes
GLOBAL(Setting<int> rr_przel_m, rr, "rr_przel_m", 1);           // letters: 2 upper case, 3 lower case, else as they are
GLOBAL(Setting<std::string> rr_przel_d, rr, "rr_przel_d", "10500028"); // bank sort code

// Kept for the program's parameter form
GLOBAL(Setting<int> rr_wydr, rr, "rr_wydr", 2);
GLOBAL(Setting<int> rr_porzksg, rr, "rr_porzksg", 1);

// What was chosen last.
GLOBAL(SettingSet orr, "rr", SettingSet::Scope::establishment, ".mmm");

GLOBAL(Setting<std::string> orr_opis, orr, "orr_opis", "   0"); // event description of automatic entries of the book

}
