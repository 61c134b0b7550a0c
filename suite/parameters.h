// What the running program, its enterprise and the installation are set to.
#pragma once

#include "platform/files/system_settings.h"
#include "platform/print/settings.h"

namespace dorva {

// Of this run alone; never saved.
GLOBAL(SettingSet session, "session", SettingSet::Scope::run);

GLOBAL(Setting<std::string> qenconfig, session, "qenconfig");       // code of the running program, see suite/program.h
GLOBAL(Setting<Date> qen_data, session, "qen_data", Date::today()); // working date, "today" of every default
GLOBAL(Setting<Date> calendar_day, session, "calendar_day");        // qen_data as it was chosen; read it through working_day()
GLOBAL(Setting<std::string> qenoperator, session, "qenoperator");   // login name
GLOBAL(Setting<bool> jaki_system, session, "jaki_system", true);    // a program of the suite; false: a host outside it

// Module programs that are installed; functions offer steps in another program only then.
GLOBAL(Setting<bool> _brv_zizivaze, session, "_brv_zizivaze"); // supervisor program
GLOBAL(Setting<bool> _brv_vivuvu, session, "_brv_vivuvu");     // revenue-and-expense book
GLOBAL(Setting<bool> _brv_rozrach, session, "_brv_rozrach");   // settlements with cash and bank
GLOBAL(Setting<bool> _brv_sp_mg, session, "_brv_sp_mg");       // sales and stock
GLOBAL(Setting<bool> _brv_sttr, session, "_brv_sttr");         // fixed assets
GLOBAL(Setting<bool> _brv_vat, session, "_brv_vat");           // VAT register
GLOBAL(Setting<bool> _brv_fk, session, "_brv_fk");             // full accounting
GLOBAL(Setting<bool> _brv_vizivor, session, "_brv_vizivor");   // flat-rate register
GLOBAL(Setting<bool> _brv_crm, session, "_brv_crm");           // customer relations

// General
GLOBAL(Setting<int> p_query, system_settings, "p_query", 2);      // above 1 ask before changes, above 2 report successes too
GLOBAL(Setting<std::string> p_sysop, system_settings, "p_sysop"); // operator name of the station
GLOBAL(Setting<std::string> p_miasto, system_settings, "p_miasto", std::string(23, ' ')); // default town of new records
GLOBAL(Setting<std::string> p_kod, system_settings, "p_kod", std::string(5, ' '));        // their default post code
GLOBAL(Setting<int> p_kontrah, system_settings, "p_kontrah", 2);    // a short code used twice: 1 allowed, 2 asked about
GLOBAL(Setting<bool> p_grosze, system_settings, "p_grosze");        // amounts in words: grosze in words too
GLOBAL(Setting<bool> p_ochr_dan, system_settings, "p_ochr_dan");    // protection of personal data
GLOBAL(Setting<int> p_kontospr, system_settings, "p_kontospr");     // check of bank account numbers, 0 to 2
GLOBAL(Setting<bool> p_wcz_zap, system_settings, "p_wcz_zap");      // a payment may be dated before its document
GLOBAL(Setting<std::string> p_jpkkat, system_settings, "p_jpkkat"); // target folder of audit files
GLOBAL(Setting<int> p_jpk_kp, system_settings, "p_jpk_kp");         // its subfolders: 1 per subject, 2 per year and month

// Representative on tax declarations
GLOBAL(Setting<std::string> p_rep_im, system_settings, "p_rep_im", std::string(15, ' '));
GLOBAL(Setting<std::string> p_rep_naz, system_settings, "p_rep_naz", std::string(28, ' '));
GLOBAL(Setting<std::string> p_rep_tel, system_settings, "p_rep_tel", std::string(15, ' '));
GLOBAL(Setting<std::string> p_rep_mail, system_settings, "p_rep_mail");

// What the program works on
GLOBAL(Setting<std::string> p_przds, system_settings, "p_przds", "   0"); // enterprise
GLOBAL(Setting<std::string> p_zkld, system_settings, "p_zkld", "0");      // establishment
GLOBAL(Setting<std::string> p_pdtnk, system_settings, "p_pdtnk", "   0"); // taxpayer
GLOBAL(Setting<std::string> p_nazwa_p, system_settings, "p_nazwa_p");     // display names of the three
GLOBAL(Setting<std::string> p_nazwa_z, system_settings, "p_nazwa_z");
GLOBAL(Setting<std::string> p_nazwisko, system_settings, "p_nazwisko");

// Of the enterprise, filled from its record
GLOBAL(Setting<bool> p_vat, system_settings, "p_vat", true);       // VAT payer
GLOBAL(Setting<bool> p_30_31, system_settings, "p_30_31");         // VAT settled under articles 84 and 85
GLOBAL(Setting<bool> p_zakl_30_, system_settings, "p_zakl_30_");   // the same for each establishment apart
GLOBAL(Setting<bool> p_vizivor, system_settings, "p_vizivor");     // keeps the flat-rate register
GLOBAL(Setting<bool> p_vivuvu, system_settings, "p_vivuvu");       // keeps the revenue-and-expense book
GLOBAL(Setting<bool> p_fk, system_settings, "p_fk");               // keeps full accounting
GLOBAL(Setting<std::string> p_wsp, system_settings, "p_wsp");      // establishment that keeps common accounting books, or blank
GLOBAL(Setting<int> p_porzadek, system_settings, "p_porzadek", 2); // alignment of journal numbers
GLOBAL(Setting<int> p_obowiaz, system_settings, "p_obowiaz", 1);   // rule of the proposed VAT tax-obligation date
GLOBAL(Setting<int> p_dniobow, system_settings, "p_dniobow");      // days until it
GLOBAL(Setting<int> p_rycz_okr, system_settings, "p_rycz_okr", 1); // flat-rate settlement period, 1 quarterly
GLOBAL(Setting<bool> p_unik_plu, system_settings, "p_unik_plu");   // goods codes are unique per warehouse, not per establishment
GLOBAL(Setting<int> p_tow2vat, system_settings, "p_tow2vat");      // subject of taxation: 0 yes, 1 no, 2 untaxed
GLOBAL(Setting<int> p_uekwart, system_settings, "p_uekwart");      // VAT-UE summary: 0 quarterly, 1 monthly
GLOBAL(Setting<int> p_v27kwart, system_settings, "p_v27kwart");    // VAT-27: 0 monthly, 1 quarterly
GLOBAL(Setting<std::string> p_kntodwob, system_settings, "p_kntodwob", std::string(6, ' ')); // contractor for the reverse charge
GLOBAL(Setting<int> p_rodz_jedn, system_settings, "p_rodz_jedn");                            // kind of unit in audit files
GLOBAL(Setting<Date> p_dpoczrok, system_settings, "p_dpoczrok", Date::today());              // first day of the accounting year

// Descriptions of economic events
GLOBAL(Setting<bool> p_zgpodkat, system_settings, "p_zgpodkat");        // they lie in the enterprise's folder, not the main one
GLOBAL(Setting<std::string> p_zgroczne, system_settings, "p_zgroczne"); // from this year on its own are yearly, or blank
GLOBAL(Setting<std::string> p_zgrocz0, system_settings, "p_zgrocz0");   // the same for those of the main folder

// The file never describes half of one station's enterprise and half of another's.
GLOBAL(AlwaysSaved current_enterprise, system_settings,
       {&p_przds,    &p_zkld,     &p_nazwa_p,   &p_nazwa_z,  &p_vat,      &p_30_31,    &p_zakl_30_, &p_vizivor, &p_vivuvu,
        &p_fk,       &p_wsp,      &p_porzadek,  &p_obowiaz,  &p_dniobow,  &p_rycz_okr, &p_unik_plu, &p_tow2vat, &p_uekwart,
        &p_v27kwart, &p_kntodwob, &p_rodz_jedn, &p_dpoczrok, &p_zgpodkat, &p_zgroczne, &p_genpodka});

// Contractors
GLOBAL(Setting<bool> p_podp_vat, system_settings, "p_podp_vat", true); // new ones are VAT payers
GLOBAL(Setting<bool> p_kontrnip, system_settings, "p_kontrnip", true); // strict checks of typed NIP, REGON and PESEL numbers
GLOBAL(Setting<bool> p_kontrreg, system_settings, "p_kontrreg", true);
GLOBAL(Setting<bool> p_kontrpes, system_settings, "p_kontrpes", true);
GLOBAL(Setting<bool> p_gus_ins, system_settings, "p_gus_ins");      // data of a new one are fetched from the GUS register
GLOBAL(Setting<int> p_cz_tryb, system_settings, "p_cz_tryb", 1);    // chip-card reader: 1 semi-automatic, 2 automatic
GLOBAL(Setting<double> p_cz_ocz, system_settings, "p_cz_ocz", 0.1); // seconds that it waits for a character
GLOBAL(Setting<std::string> p_st_podst, system_settings, "p_st_podst", "Podstawowy"); // names of the statuses
GLOBAL(Setting<std::string> p_st_info, system_settings, "p_st_info", "Informacja");
GLOBAL(Setting<std::string> p_st_zapyt, system_settings, "p_st_zapyt", "Zapytanie");
GLOBAL(Setting<std::string> p_st_blok, system_settings, "p_st_blok", "Blokada");
GLOBAL(Setting<std::string> p_kntst[10],
       // names of the kinds that a contractor can be given
       {system_settings, "p_kntst1", " Dostawca+Odbiorca "}, {system_settings, "p_kntst2", " Dostawca "},
       {system_settings, "p_kntst3", " Odbiorca "}, {system_settings, "p_kntst4", " Inny "}, {system_settings, "p_kntst5"},
       {system_settings, "p_kntst6"}, {system_settings, "p_kntst7"}, {system_settings, "p_kntst8"}, {system_settings, "p_kntst9"},
       {system_settings, "p_kntst10"});

// Kept for the supervisor program, which sets them
GLOBAL(Setting<int> p_urzadzen, system_settings, "p_urzadzen", 1);
GLOBAL(Setting<int> p_data_sp, system_settings, "p_data_sp", 1);
GLOBAL(Setting<int> p_commit, system_settings, "p_commit", 1);
GLOBAL(Setting<std::string> p_przds_ko, system_settings, "p_przds_ko", "   0");
GLOBAL(Setting<std::string> p_zkld_kop, system_settings, "p_zkld_kop", "0");
GLOBAL(Setting<int> p_formaty, system_settings, "p_formaty", 2); // print formats that a document type has: 2 or 4
GLOBAL(Setting<int> p_haslodni, system_settings, "p_haslodni");
GLOBAL(Setting<bool> p_h_silne, system_settings, "p_h_silne");
GLOBAL(Setting<int> p_h_dlug, system_settings, "p_h_dlug", 8);

}
