// Monthly income-tax parameters of a taxpayer, twelve records per year.
#pragma once

#include "platform/table/table.h"

namespace dorva::table {

struct PodatnS : Table {
    explicit PodatnS(std::string_view folder = {});
    PodatnS(const PodatnS& other);
    ~PodatnS() override;

    TextField  podatnik{this, "podatnik", 4};
    WholeField rok{this, "rok", 4};
    WholeField miesiac{this, "miesiac", 2};
    WholeField czy_liniow{this, "czy_liniow", 2}; // tax form: 0 scale, 19 linear, -2 to -5 others
    WholeField kolej_odl{this, "kolej_odl", 1};   // deduct first: 0 losses, 1 social insurance
    WholeField odl_kw_wol{this, "odl_kw_wol", 1}; // 1 spread tax reduction over twelve months
    WholeField ulga_kl_sr{this, "ulga_kl_sr", 1}; // 1 middle-class relief
    WholeField pod_bez_kw{this, "pod_bez_kw", 1}; // 1 tax without the tax-free amount
    WholeField prac_sen{this, "prac_sen", 1};     // 1 relief for the working senior
    FlagField  zdr_ujdoch{this, "zdr_ujdoch"};    // health base leaves out earlier negative income
    FlagField  zdr_w_kosz{this, "zdr_w_kosz"};    // health contribution counts in income tax
    FlagField  zdr_w_zdr{this, "zdr_w_zdr"};      // health contribution counts in health base
    FlagField  tylkoddod{this, "tylkoddod"};      // health base takes positive earlier incomes first
    FlagField  zdr_rozn_m{this, "zdr_rozn_m"};    // stock-taking differences settled monthly
    WholeField ry_zdr_upr{this, "ry_zdr_upr", 1}; // January: flat-rate health method, 0 current revenue, 1 simplified
    MoneyField p_upr_pods{this, "p_upr_pods"};    // yearly base of the simplified advance

    MoneyField zal_d{this, "zal_d"};           // income-tax advance paid
    MoneyField zus{this, "zus"};               // owner's social-insurance contributions
    MoneyField ubezp_zdr{this, "ubezp_zdr"};   // health-insurance contribution of the month
    MoneyField ubez_zdr_r{this, "ubez_zdr_r"}; // December: yearly health-insurance contribution
    MoneyField wplata_zus{this, "wplata_zus"}; // amount paid to ZUS
    MoneyField doch_zwoln{this, "doch_zwoln"}; // income exempt from tax

    TextField   wol_nip{this, "wol_nip", 13};     // free profession: NIP
    TextField   wol_regon{this, "wol_regon", 15}; // free profession: REGON
    TextField   wol_nazwa{this, "wol_nazwa", 40}; // free profession: full name
    TextField   wol_gdzie{this, "wol_gdzie", 40}; // free profession: place
    NumberField wol_udz{this, "wol_udz", 6, 2};   // free profession: share in percent
    MoneyField  wolne_zaw{this, "wolne_zaw"};     // free profession: revenue
    MoneyField  k_wolne_za{this, "k_wolne_za"};   // free profession: cost

    TextField   najem_prz{this, "najem_prz", 40}; // rental: full name
    TextField   najem_gd{this, "najem_gd", 40};   // rental: place
    NumberField najem_ud{this, "najem_ud", 6, 2}; // rental: percent of the revenue
    MoneyField  najem{this, "najem"};             // rental: revenue
    MoneyField  k_najem{this, "k_najem"};         // rental: cost

    TextField   wsp_prz{this, "wsp_prz", 40};       // co-ownership 1: full name
    TextField   wsp_gdzie{this, "wsp_gdzie", 40};   // co-ownership 1: place
    NumberField wsp_pr1{this, "wsp_pr1", 6, 2};     // co-ownership 1: share in percent
    MoneyField  wsp_p1{this, "wsp_p1"};             // co-ownership 1: revenue
    MoneyField  wsp_k_p1{this, "wsp_k_p1"};         // co-ownership 1: cost
    MoneyField  wsp_zdr_1{this, "wsp_zdr_1"};       // co-ownership 1: health contribution
    TextField   wsp_prz1{this, "wsp_prz1", 40};     // co-ownership 2: full name
    TextField   wsp_gdzie1{this, "wsp_gdzie1", 40}; // co-ownership 2: place
    NumberField wsp_pr2{this, "wsp_pr2", 6, 2};     // co-ownership 2: share in percent
    MoneyField  wsp_p2{this, "wsp_p2"};             // co-ownership 2: revenue
    MoneyField  wsp_k_p2{this, "wsp_k_p2"};         // co-ownership 2: cost
    MoneyField  wsp_zdr_2{this, "wsp_zdr_2"};       // co-ownership 2: health contribution

    MoneyField osobis{this, "osobis"};         // independent activity: revenue (to 1996)
    MoneyField k_osobis{this, "k_osobis"};     // independent activity: cost (to 1996)
    MoneyField wyn_zagr{this, "wyn_zagr"};     // pay from abroad (to 1996)
    MoneyField k_wyn_zagr{this, "k_wyn_zagr"}; // cost of the pay from abroad (to 1996)
    MoneyField emer_zagr{this, "emer_zagr"};   // pensions from abroad (to 1996)
    MoneyField zwrot_emer{this, "zwrot_emer"}; // refund of pensions, 1996 rules only

    MoneyField straty{this, "straty"};         // earlier losses: business (to 1996 loss 1)
    TextField  st_zrod{this, "st_zrod", 40};   // source of loss 1 (to 1996)
    MoneyField straty1{this, "straty1"};       // earlier losses: rental (to 1996 loss 2)
    TextField  st_zrod1{this, "st_zrod1", 40}; // source of loss 2 (to 1996)
    MoneyField r1998_34{this, "r1998_34"};     // earlier losses caused by flood

    MoneyField darowizna{this, "darowizna"}; // donations, first group
    MoneyField darow_10{this, "darow_10"};   // donations, second group (from 2001)

    MoneyField ksztal{this, "ksztal"};         // further training (to 1996)
    MoneyField szkola{this, "szkola"};         // paid education of children (to 1996)
    WholeField dzieci{this, "dzieci", 2};      // number of children, 0 to 99 (to 1996)
    MoneyField rehab{this, "rehab"};           // rehabilitation expenses
    MoneyField akcje{this, "akcje"};           // purchase of shares (to 1996)
    MoneyField nie_u_m{this, "nie_u_m"};       // unrealised housing relief (to 1996)
    MoneyField zakup_gr{this, "zakup_gr"};     // purchase of land (to 1996)
    MoneyField mieszk{this, "mieszk"};         // construction of a dwelling (to 1996)
    MoneyField remont{this, "remont"};         // renovation of a residential building (to 1996)
    MoneyField budynki{this, "budynki"};       // construction of a multi-family building (to 1996)
    MoneyField inwest{this, "inwest"};         // investment relief 1 (to 1996)
    TextField  in_pr{this, "in_pr", 40};       // legal basis of investment relief 1
    MoneyField inwest1{this, "inwest1"};       // investment relief 2 (to 1996)
    TextField  in_pr1{this, "in_pr1", 40};     // legal basis of investment relief 2
    MoneyField inne_w{this, "inne_w"};         // other deduction, amount
    TextField  inne_ro{this, "inne_ro", 40};   // other deduction, kind or legal basis
    MoneyField inne_w1{this, "inne_w1"};       // other deduction 2, amount (to 1996)
    TextField  inne_ro1{this, "inne_ro1", 40}; // other deduction 2, legal basis
    MoneyField inne_w2{this, "inne_w2"};       // other deduction 3, amount (to 1996)
    TextField  inne_ro2{this, "inne_ro2", 40}; // other deduction 3, legal basis

    MoneyField c1997_42{this, "c1997_42"};     // annuities, permanent burdens, alimony (1997-2000)
    MoneyField c1997_44{this, "c1997_44"};     // contributions to compulsory organisations
    MoneyField c1997_45{this, "c1997_45"};     // refund of unduly received pensions
    MoneyField c1997_46{this, "c1997_46"};     // refund of unduly received benefits
    MoneyField c1997_48{this, "c1997_48"};     // reduction of the mining fee
    MoneyField c1997_49{this, "c1997_49"};     // residential building, later expenses (1997-2000)
    MoneyField c1997_53{this, "c1997_53"};     // multi-family building 1992-1996 (1997-2000)
    MoneyField c1997_54{this, "c1997_54"};     // repayment of loans (1997-2000)
    MoneyField c1997_55{this, "c1997_55"};     // unrealised housing reliefs 1992-1993 (1997-2002)
    MoneyField c1997_56{this, "c1997_56"};     // housing expenses 1992-1996 (1997-2002)
    MoneyField c1997_57{this, "c1997_57"};     // investment relief (1997-2004)
    MoneyField r1998_51{this, "r1998_51"};     // investment relief of form 7, item 1a (1998-2000)
    MoneyField c1997_58{this, "c1997_58"};     // investment premium (1997-2004)
    MoneyField c1997_59{this, "c1997_59"};     // investment relief of art. 5 (2)
    MoneyField c1997_60{this, "c1997_60"};     // additional reduction of income
    TextField  c1997_61{this, "c1997_61", 40}; // other investment expenses, legal basis (1997-2000)
    MoneyField c1997_62{this, "c1997_62"};     // other investment expenses, amount (1997-2000)
    MoneyField c1997_63{this, "c1997_63"};     // undeducted investment expenses, item 1 (1997-2000)
    MoneyField c1997_64{this, "c1997_64"};     // undeducted investment expenses, item 2 (1997-2000)
    MoneyField c1997_65{this, "c1997_65"};     // additional reduction (1997-2000)
    TextField  c1997_66{this, "c1997_66", 40}; // other investment reliefs, legal basis (1997-2000)
    MoneyField c1997_67{this, "c1997_67"};     // other investment reliefs, amount (1997-2000)

    MoneyField bud_wyn_ub{this, "bud_wyn_ub"};     // building for rent, earlier expenses (2001-2002)
    MoneyField bud_wyn_ro{this, "bud_wyn_ro"};     // building for rent, year's expenses (2001-2002)
    MoneyField bud_wla_ub{this, "bud_wla_ub"};     // own housing, expenses not covered earlier
    MoneyField bud_wla_ro{this, "bud_wla_ro"};     // own housing, expenses of the year
    TextField  bud_wla_op{this, "bud_wla_op", 40}; // own housing, description of the expenses

    MoneyField ulgi_i{this, "ulgi_i"};       // investment reliefs from before 1992, unused
    MoneyField ulgi_w{this, "ulgi_w"};       // relief for training apprentices
    TextField  ulgi_pr{this, "ulgi_pr", 40}; // other deduction from tax, legal basis
    MoneyField ulgi{this, "ulgi"};           // other deduction from tax, amount
    MoneyField zwoln{this, "zwoln"};         // tax subject to deferral (to 1996)

    TextField  c1997_84{this, "c1997_84", 40}; // first tax-authority decision: number
    DateField  c1997_86{this, "c1997_86"};     // first tax-authority decision: date
    MoneyField c1997_85{this, "c1997_85"};     // first tax-authority decision: amount
    TextField  c1997_87{this, "c1997_87", 40}; // second decision: number
    DateField  c1997_89{this, "c1997_89"};     // second decision: date
    MoneyField c1997_88{this, "c1997_88"};     // second decision: amount

    MoneyField  remanent{this, "remanent"};       // value of the liquidation inventory
    NumberField wsk_proc{this, "wsk_proc", 6, 2}; // income in revenue for that inventory, percent
    MoneyField  r1998_192{this, "r1998_192"};     // interest 1; from 2001 interest on assets
    DateField   r1998_193{this, "r1998_193"};     // date of interest information 1 (1998-2000)
    MoneyField  r1998_194{this, "r1998_194"};     // interest 2 (1998-2000)
    DateField   r1998_195{this, "r1998_195"};     // date of interest information 2 (1998-2000)

    MoneyField koszt_ind{this, "koszt_ind"}; // individual costs of the taxpayer (from 2006)
    MoneyField kor_nzap{this, "kor_nzap"};   // income increased by (from 2020)
    MoneyField kor_zap{this, "kor_zap"};     // income decreased by (from 2020)

    Order by_month{this, 1, "podatnik", {podatnik, rok, miesiac}};
};

}
