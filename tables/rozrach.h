// Settlement documents: every receivable and payable of every contractor.
#pragma once

#include "platform/table/table.h"

namespace dorva {
namespace table {

struct Rozrach : Table {
    explicit Rozrach(std::string_view folder = {});
    Rozrach(const Rozrach& other);
    ~Rozrach() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  oper_kier{this, "oper_kier", 1}; // "s" receivable, "z" payable
    TextField  kontrahent{this, "kontrahent", 6};
    TextField  dokument{this, "dokument", 3};     // symbol
    TextField  nr_dowodu{this, "nr_dowodu", 50};  // number
    TextField  waluta{this, "waluta", 3};         // PLN, PLZ and blank mean zloty
    TextField  dokument_r{this, "dokument_r", 3}; // base document of a correction or interest document
    TextField  nr_dow_r{this, "nr_dow_r", 50};
    DateField  data_dok{this, "data_dok"};
    DateField  data_plat{this, "data_plat"};   // due date
    DateField  data_wpl{this, "data_wpl"};     // date of receipt
    DateField  data_sp{this, "data_sp"};       // date of sale or purchase
    MoneyField wartosc{this, "wartosc"};       // in the currency, negative for a decreasing correction
    MoneyField do_zaplaty{this, "do_zaplaty"}; // still to pay, 0 when settled
    MoneyField kw_podatku{this, "kw_podatku"}; // VAT
    MoneyField kw_pod_doz{this, "kw_pod_doz"}; // VAT still to pay in split payment
    TextField  forma_plat{this, "forma_plat", 30};
    TextField  uwagi{this, "uwagi", 40};
    TextField  rozr_odn{this, "rozr_odn", 6}; // link number, right-aligned; payments carry the same
    TextField  vat_odn{this, "vat_odn", 6};   // sales document behind it
    TextField  dok_noty{this, "dok_noty", 3}; // interest note that covers the document
    TextField  nr_noty{this, "nr_noty", 50};
    TextField  dok_zewn{this, "dok_zewn", 3}; // cash or bank document that paid it
    TextField  nr_zewn{this, "nr_zewn", 50};
    DateField  data_zewn{this, "data_zewn"};
    TextField  id_kurs{this, "id_kurs", 6}; // exchange rate of the settled exchange difference
    MemoField  opis{this, "opis"};          // interest note: covered documents and parts of the interest
    MemoField  odsetki{this, "odsetki"};    // interest document: documents the interest was charged for

    std::string open() const { return do_zaplaty.empty() ? "0" : "1"; } // "1": something is still to pay, or was paid too much

    Order by_number{this, 1, "dokument", {przeds, zaklad, oper_kier, dokument, nr_dowodu, kontrahent, dokument_r, nr_dow_r}};
    Order by_contractor_and_number{this, 2, "knt_dok", {przeds, zaklad, kontrahent, oper_kier, dokument, nr_dowodu, waluta}};
    Order by_date{this, 3, "data_dok", {przeds, zaklad, oper_kier, data_dok}};
    Order by_due_date{this, 4, "data_plat", {przeds, zaklad, oper_kier, data_plat}};
    Order by_contractor_and_date{this, 5, "knt_data", {przeds, zaklad, kontrahent, oper_kier, data_dok}};
    // documents paid by one cash or bank document
    Order by_external_document{this, 6, "dok_zewn", {przeds, zaklad, oper_kier, dok_zewn, nr_zewn, data_zewn}};
    Order by_interest_note{this, 7, "nota", {przeds, zaklad, dok_noty, nr_noty, kontrahent}};
    Order by_receipt_date{this, 8, "data_wpl", {przeds, zaklad, oper_kier, data_wpl}};
    Order by_link{this, 9, "rozr_odn", {przeds, zaklad, rozr_odn}};
    Order by_vat_reference{this, 10, "vat_odn", {przeds, zaklad, vat_odn}}; // documents made from one VAT entry
    // corrections of a document
    Order by_base_document{this, 11, "korekty", {przeds, zaklad, kontrahent, oper_kier, dokument_r, nr_dow_r}};

    // Open documents are few and looked at most, so every order of the register has a twin that groups them apart.
    Order open_by_number{this, 12, "o_dokum", {przeds, zaklad, computed<&Rozrach::open>(1), oper_kier, dokument, nr_dowodu}};
    Order open_by_date{this, 13, "o_data_dok", {przeds, zaklad, computed<&Rozrach::open>(1), oper_kier, data_dok}};
    Order open_by_due_date{this, 14, "o_data_pl", {przeds, zaklad, computed<&Rozrach::open>(1), oper_kier, data_plat}};
    Order open_by_external_document{
        this, 15, "o_dok_zew", {przeds, zaklad, computed<&Rozrach::open>(1), oper_kier, dok_zewn, nr_zewn, data_zewn}};
    Order open_by_receipt_date{this, 16, "o_data_wpl", {przeds, zaklad, computed<&Rozrach::open>(1), oper_kier, data_wpl}};
    Order open_by_contractor_and_date{
        this, 17, "o_knt_data", {przeds, zaklad, computed<&Rozrach::open>(1), kontrahent, oper_kier, data_dok}};
};

}
GLOBAL(table::Rozrach rozrach);
}
