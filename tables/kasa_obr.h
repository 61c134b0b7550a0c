// Receipts and payouts of the cash desks and bank accounts.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct KasaObr : Table {
    explicit KasaObr(std::string_view folder = {});
    KasaObr(const KasaObr& other);
    ~KasaObr() override;

    TextField  przeds{this, "przeds", 4};
    TextField  zaklad{this, "zaklad", 1};
    TextField  typ{this, "typ", 1};           // "k" cash desk, "b" bank account
    TextField  numer_ks{this, "numer_ks", 4}; // number of the cash desk or account
    TextField  dokument{this, "dokument", 3}; // its type tells receipt or payout
    TextField  nr_dowodu{this, "nr_dowodu", 50};
    TextField  numer{this, "numer", 6};           // running number inside nr_dowodu, right-aligned
    DateField  data_ksg{this, "data_ksg"};        // booking date
    TextField  kontrahent{this, "kontrahent", 6}; // 0 none
    MoneyField kwota{this, "kwota"};              // in the currency of the register, positive
    MoneyField kwota_vat{this, "kwota_vat"};      // VAT part of a split payment
    FlagField  split_pay{this, "split_pay"};
    MoneyField pln{this, "pln"};         // in zloty, foreign currency only
    TextField  tresc{this, "tresc", 60}; // what for
    TextField  uwagi{this, "uwagi", 60};
    TextField  dok_zewn{this, "dok_zewn", 3}; // settled document
    TextField  nr_zewn{this, "nr_zewn", 50};
    DateField  data_zewn{this, "data_zewn"};
    TextField  status1{this, "status1", 1}; // "T" sent to full accounting, "N" not
    TextField  status2{this, "status2", 1}; // "T" sent to settlements, "N" not
    TextField  status3{this, "status3", 1}; // "T" created by a payment of another module
    TextField  operator_{this, "operator", 22};
    TextField  konto{this, "konto", 14}; // settlement account it was posted to
    MemoField  opis{this, "opis"};

    std::string month() const { return data_ksg().month_key(); }
    std::string year() const { return data_ksg().year_key(); }

    Order by_year_and_number{
        this, 1, "rok_dok", {przeds, zaklad, typ, numer_ks, computed<&KasaObr::year>(4), dokument, nr_dowodu}};
    Order by_date{this, 2, "data", {przeds, zaklad, typ, numer_ks, data_ksg, dokument, nr_dowodu}};
    Order by_contractor_and_date{this, 3, "knt_data", {przeds, zaklad, typ, numer_ks, kontrahent, data_ksg, dokument, nr_dowodu}};
    Order by_external_document{this, 4, "dok_zewn", {przeds, zaklad, typ, numer_ks, dok_zewn, nr_zewn, kontrahent}};
    Order by_month_and_number{
        this, 5, "mies_dok", {przeds, zaklad, typ, numer_ks, computed<&KasaObr::month>(6), dokument, nr_dowodu}};
    Order by_date_and_running_number{this, 6, "data_num", {przeds, zaklad, typ, numer_ks, data_ksg, numer, dokument}};
    Order by_contractor_date_and_running_number{
        this, 7, "knt_num", {przeds, zaklad, typ, numer_ks, kontrahent, data_ksg, numer, dokument}};
    // cash entry of a settlement document
    Order by_paid_document{this, 8, "zaplata", {przeds, zaklad, kontrahent, data_zewn, dok_zewn, nr_zewn}};
    Order by_number{this, 9, "dokument", {przeds, zaklad, typ, numer_ks, dokument, nr_dowodu}};
};

}
