// The lists of cells of PIT-5 until 1996 and in its versions 4 to 8. They show the deductions as they were entered, and how the
// advance is paid.
#pragma once

#include "tax/forms/form_parts.h"
#include "tax/forms/payment_cells.h"

namespace dorva::pit5 {

// Two pairs: one for the amount when it is positive, one for when it is negative.
template <Money Figures::*amount>
constexpr Cell owed_or_surplus{4, [](const Filling& filling, Pen& pen) {
                                   // At most one of the two pairs is above zero: -120.50 gives
                                   // zero in the first and 120.50 in the second, and a zero amount
                                   // leaves both at zero. The 4 declared for the cell must match
                                   // the two pairs written here, because the cells after it are
                                   // counted from that size.
                                   pen.pair(std::max(filling.figures.*amount, zero_zl));
                                   pen.pair(std::max(-(filling.figures.*amount), zero_zl));
                               }};

// Version 8 has a single pair for the balance where the other versions have owed_or_surplus, so a
// surplus becomes zero: 300.00 stays 300.00, and -45.00 gives 0.
inline Money owed(const Filling& filling)
{
    return std::max(filling.figures.declared, zero_zl);
}
// Derived from what is left, not from the sum of the columns: 5000.00 after the exempt income and
// 3800.00 after the deductions give 1200.00, whatever was entered.
inline Money deductions_taken(const Filling& filling)
{
    return filling.figures.after_exempt - filling.figures.after_deductions;
}
// The loss lies one level down, inside the source of income, where a pointer to a member of the
// figures does not reach; hence a function for the cell.
inline Money business_loss(const Filling& filling)
{
    return filling.figures.business.loss;
}
inline bool has_deferred_tax(const Filling& filling)
{
    return filling.year.sheet.zwoln() > zero_zl;
}
// Only the form until 1996 asks this of the computed stock value; the lists from version 4 on use
// reports_liquidation_stock for their flags.
inline bool has_stock(const Filling& filling)
{
    return filling.figures.stock.value > zero_zl;
}

// clang-format off
inline constexpr Cell identity[]{
    value<&Person::pesel>, value<&Person::nazwisko>, value<&Person::imie1>, value<&Person::imie2>, value<&Person::im_o>,
    value<&Person::im_m>, value<&Person::d_ur>, value<&Person::m_ur>};
inline constexpr Cell phone_numbers[]{value<&Person::tel>, value<&Person::tlx>, value<&Person::faks>};

// Until version 4 the tax on the liquidation stock is a part of the tax that is due.
inline constexpr Cell stock_to_balance[]{
    // The stock takes 4 positions, the four plain pairs 8 and the two balances 4 each, which makes
    // 20 both at 135 in the form of 1996 and at 144 in version 4.
    group<taxed_stock>, pair<&F::stock_tax>, pair<&F::due_to_date>, pair<&F::due_before>, owed_or_surplus<&F::due>,
    pair<&F::paid_before>, owed_or_surplus<&F::declared>};

inline constexpr Cell signer[]{value<signer_first_name>, value<signer_surname>, value<completion_date>};

// Until 1996.
inline constexpr Cell person_1996[]{group<identity>, group<region>, group<place>, value<&Person::skrytka>, group<phone_numbers>};
// The size is borrowed from no_business, so a blank block covers as many positions as a filled one
// and only its drawing differs.
inline constexpr Cell no_business_1996{no_business.size, [](const Filling&, Pen& pen) { pen.block({Lines(4)}); }};

// The form has room for two businesses and two other sources. The blocks, the flag overflows<2, 2>
// and the start of the lists in pit5a_1996 all rest on that 2 and have to change together.
inline constexpr Cell pit5_1996[]{
    value<nip>, value<period>, value<tax_office>, group<person_1996>,
    at(25),  source<&F::business>, source<&F::other_sources>, source<&F::own_work>, source<&F::foreign_pay>,
    at(57),  repeated<2, pair<&Row::emer_zagr>>, source<&F::total>, pair<&Row::doch_zwoln>, pair<&F::after_exempt>,
    at(73),  value<&Row::st_zrod>, pair<&Row::straty>, value<&Row::st_zrod1>, pair<&Row::straty1>,
    at(79),  pair<&Row::darowizna>, pair<&Row::zus>, pair<&Row::ksztal>, value<&Row::dzieci>, pair<&Row::szkola>,
    at(88),  pair<&Row::rehab>, pair<&Row::akcje>, pair<&Row::nie_u_m>, pair<&Row::zakup_gr>, pair<&Row::mieszk>,
    at(98),  pair<&Row::remont>, pair<&Row::budynki>,
    at(102), value<&Row::in_pr>, pair<&Row::inwest>, value<&Row::in_pr1>, pair<&Row::inwest1>,
    at(108), value<&Row::inne_ro>, pair<&Row::inne_w>, value<&Row::inne_ro1>, pair<&Row::inne_w1>,
    at(114), value<&Row::inne_ro2>, pair<&Row::inne_w2>, pair<&F::all_deductions>,
    at(119), zloty<&F::base>, pair<&F::tax>,
    at(122), pair<&Row::zwoln>, pair<&Row::ulgi_i>, pair<&Row::ulgi_w>, value<&Row::ulgi_pr>, pair<&Row::ulgi>,
    at(131), pair<&F::all_reliefs>, pair<&F::after_reliefs>,
    at(135), group<stock_to_balance>,
    at(155), pair<remitted>, value<remitted_in_words>, value<method_in_one_field>, value<payment_date>,
    at(160), group<blocks_over_blanks<&Filling::businesses, no_business_1996, 0, 2>>,
    at(186), other_sources<0, 2>,
    at(208), flag<overflows<2, 2>>, flag<has_exempt_income>, flag<has_deferred_tax>, flag<has_stock>,
    at(212), group<signer>};

// It goes on where the form stops: the first argument skips the two entries printed there, the
// second gives room for six. Six businesses of 13 positions and a total of 8 lead from 24 to 110;
// six other sources of 11 and a total lead on to 184.
inline constexpr Cell pit5a_1996[]{
    value<nip>, value<period>, group<person_1996>,
    at(24),  businesses<2, 6>, source<total_of<&Filling::businesses, 2, 6>>,
    at(110), other_sources<2, 6>, source<total_of<&Filling::other_sources, 2, 6>>,
    at(184), group<signer>};
static_assert(positions(pit5_1996) == 214 && positions(pit5a_1996) == 186);

// The parts of versions 4 to 8.
inline constexpr Cell header_1997[]{
    value<nip>, value<period>, value<tax_office>, group<identity>, group<region>, group<place>, group<phone_numbers>};

// Four positions for exempt income and what remains, and four for the losses, follow the three
// sources of 8 each: 32 in all, so the deductions of versions 4 and 5 begin at 56.
inline constexpr Cell sources_to_losses[]{
    group<sources>, pair<&Row::doch_zwoln>, pair<&F::after_exempt>, pair<&F::business_losses>, pair<&F::rental_losses>};

inline constexpr Cell general_columns[]{
    pair<&Row::c1997_42>, pair<&Row::zus>, pair<&Row::c1997_44>, pair<&Row::c1997_45>, pair<&Row::c1997_46>, pair<&Row::rehab>,
    pair<&Row::c1997_48>, pair<&Row::c1997_49>, pair<&Row::darowizna>};

inline constexpr Cell other_deduction[]{value<&Row::inne_ro>, pair<&Row::inne_w>};

// The loans are a parameter so that the new form 8 can put blanks in their place and keep the
// eight positions. A reference as a template argument needs an object with static storage, which
// is why housing_loans has a name of its own.
template <const Cell& loans> constexpr Cell housing_columns[]{
    pair<&Row::c1997_53>, loans, pair<&Row::c1997_55>, pair<&Row::c1997_56>};
inline constexpr Cell housing_loans = pair<&Row::c1997_54>;

inline constexpr Cell investment_columns[]{ // from the premium on
    pair<&Row::c1997_58>, pair<&Row::c1997_59>, pair<&Row::c1997_60>, value<&Row::c1997_61>, pair<&Row::c1997_62>,
    pair<&Row::c1997_63>, pair<&Row::c1997_64>, pair<&Row::c1997_65>, value<&Row::c1997_66>, pair<&Row::c1997_67>};

// It begins with the deductions to which the taxpayer has lost the right. The program knows none.
inline constexpr Cell increases_to_tax[]{
    // These nine positions stay zero or blank whatever the filling holds; the base, the loss and
    // the tax take the last five of the 14.
    repeated<2, zero_pair>, no_text, repeated<2, zero_pair>, zloty<&F::base>, pair<business_loss>, pair<&F::tax>};

inline constexpr Cell reliefs_and_waivers[]{
    pair<&Row::ulgi_i>, pair<&Row::ulgi_w>, value<&Row::ulgi_pr>, pair<&Row::ulgi>, pair<&F::all_reliefs>,
    value<&Row::c1997_84>, value<&Row::c1997_86>, pair<&Row::c1997_85>,
    value<&Row::c1997_87>, value<&Row::c1997_89>, pair<&Row::c1997_88>, pair<&F::after_reliefs>};

// The stock tax now stands after what was paid before, and without the description of the stock.
// That saves six positions against stock_to_balance, so the payment begins at 158 in version 5 but
// at 164 in version 4.
inline constexpr Cell advances_to_balance[]{
    pair<&F::due_before>, owed_or_surplus<&F::due>, pair<&F::paid_before>, pair<&F::stock_tax>, owed_or_surplus<&F::declared>};

// Each method of payment has a tick cell of its own here, where the form of 1996 names the method
// in one field.
inline constexpr Cell payment[]{
    pair<remitted>, value<remitted_in_words>, value<tick_for<Remittance::at_cash_desk>>,
    value<tick_for<Remittance::by_postal_order>>, value<tick_for<Remittance::from_bank_account>>, value<payment_date>};

inline constexpr Cell interest_report[]{
    value<interest_tick>, month_pair<&Row::r1998_192>, value<&Row::r1998_193>, month_pair<&Row::r1998_194>, value<&Row::r1998_195>};

// From version 7 the attachments bear the taxpayer's own name, also when a representative signs.
inline constexpr Cell signature[]{group<signer>, no_text};
// It has four cells, like signature, so either of them can close an attachment without changing
// its length.
inline constexpr Cell own_signature[]{value<&Person::imie1>, value<&Person::nazwisko>, value<completion_date>, no_text};

// The other deduction stands before the housing columns here and after them in version 5. Together
// they take 11 positions in either order, so at(85) fits both and would not reveal a swap. This
// version also shows all_deductions, where version 5 shows deductions_taken.
inline constexpr Cell pit5_4[]{
    group<header_1997>,
    at(24),  group<sources_to_losses>,
    at(56),  group<general_columns>, group<other_deduction>, group<housing_columns<housing_loans>>,
    at(85),  pair<&Row::c1997_57>, group<investment_columns>,
    at(105), zero_pair, pair<&F::all_deductions>, pair<&F::after_deductions>,
    at(111), group<increases_to_tax>,
    at(125), group<reliefs_and_waivers>,
    at(144), group<stock_to_balance>,
    at(164), group<payment>,
    at(171), businesses<0, 4>,
    at(223), other_sources<0, 5>,
    at(278), two_empty_zones<5, 3>,
    at(324), flag<overflows<4, 5>>, flag<has_exempt_income>, zero, zero, flag<reports_liquidation_stock>,
    at(329), group<signature>};

// A fifth business takes 13 more positions than version 4 gives to its blocks. The same 5 appears
// in overflows<5, 5> and in pit5a_5, which must begin after the last business printed here.
inline constexpr Cell pit5_5[]{
    group<header_1997>,
    at(24),  group<sources_to_losses>,
    at(56),  group<general_columns>, group<housing_columns<housing_loans>>, group<other_deduction>,
    at(85),  pair<&Row::c1997_57>, group<investment_columns>,
    at(105), zero_pair, pair<deductions_taken>, pair<&F::after_deductions>,
    at(111), group<increases_to_tax>,
    at(125), group<reliefs_and_waivers>,
    at(144), group<advances_to_balance>,
    at(158), group<payment>,
    at(165), businesses<0, 5>,
    at(230), other_sources<0, 5>,
    at(285), two_empty_zones<5, 3>,
    at(331), flag<overflows<5, 5>>, flag<has_exempt_income>, zero, zero, repeated<2, flag<reports_liquidation_stock>>,
    at(337), group<signature>};

// It takes 107 positions, from 16 to 122 in version 7 and from 17 to 123 in version 8. The two
// zero pairs around after_deductions are part of that count.
template <const Cell& loans> constexpr Cell sources_to_tax_1998[]{
    group<sources_to_losses>, pair<&Row::r1998_34>, group<general_columns>, group<housing_columns<loans>>, group<other_deduction>,
    pair<&Row::c1997_57>, pair<&Row::r1998_51>, group<investment_columns>,
    pair<deductions_taken>, zero_pair, pair<&F::after_deductions>, zero_pair, group<increases_to_tax>};

// The county is missing from this heading, so everything up to the advances stands one position
// lower than it would after the common header, which ends at 16.
inline constexpr Cell pit5_7[]{
    value<nip>, value<period>, value<tax_office>, group<person>, group<region>, group<place>,
    at(16),  group<sources_to_tax_1998<housing_loans>>,
    at(123), group<reliefs_and_waivers>,
    at(142), group<advances_to_balance>,
    at(156), group<payment>,
    at(163), businesses<0, 4>,
    at(215), other_sources<0, 4>,
    at(259), two_empty_zones<5, 3>,
    at(305), group<interest_report>,
    at(312), flag<overflows<4, 4>>, flag<has_exempt_income>, zero, zero, repeated<2, flag<reports_liquidation_stock>>,
    at(318), group<signature>};

// The new form 8 has dropped the housing loans and the third attachment.
template <const Cell& loans, const Cell& third_attachment> constexpr Cell pit5_8[]{
    // The health contribution comes between the tax without it and the advance that is due, and
    // stands once more at 157. With only three businesses on the form, overflows<3, 4> and pit5a_8
    // start from 3 as well.
    group<header>,
    at(17),  group<sources_to_tax_1998<loans>>,
    at(124), pair<&F::health_from_tax>, pair<&F::after_health>,
    at(128), group<reliefs_and_waivers>,
    at(147), pair<&F::due_before>, pair<&F::due_without_health>, month_pair<&Row::ubezp_zdr>, pair<&F::due>, pair<&F::due_to_date>,
    at(157), pair<&Row::ubezp_zdr>, pair<&F::paid_before>, pair<&F::stock_tax>, pair<owed>,
    at(165), group<payment>,
    at(172), businesses<0, 3>,
    at(211), other_sources<0, 4>,
    at(255), two_empty_zones<5, 3>,
    at(301), group<interest_report>,
    at(308), flag<overflows<3, 4>>, flag<has_exempt_income>, third_attachment, zero, repeated<2, flag<reports_liquidation_stock>>,
    at(314), group<signature>};
// Each substitute covers as many positions as the cell it replaces, two for the loans and one for
// the attachment, so both forms end at 317.
inline constexpr Cells pit5_8_old = pit5_8<housing_loans, zero>, pit5_8_new = pit5_8<repeated<2, empty_text>, empty_text>;
static_assert(positions(pit5_4) == 332 && positions(pit5_5) == 340 && positions(pit5_7) == 321);
static_assert(positions(pit5_8_old) == 317 && positions(pit5_8_new) == 317);

// Their attachments.
template <int on_the_form, const auto& closing> constexpr Cell pit5a_1997[]{
    // Seven businesses of 13 positions and their total fill 11 to 109. The blocks for other
    // sources and their totals are printed blank or zero, whatever the filling holds.
    value<nip>, value<period>, group<identity>,
    at(11),  businesses<on_the_form, 7>, source<total_of<&Filling::businesses, on_the_form, 7>>,
    at(110), repeated<7, no_other_source>, repeated<4, zero_pair>,
    at(195), group<closing>};
// The number must equal the count of businesses on the main form: 4 in versions 4 and 7, 5 in
// version 5 and 3 in version 8. A smaller one would list a business twice, a larger one would
// leave one out.
inline constexpr Cells pit5a_4 = pit5a_1997<4, signature>,     pit5a_5 = pit5a_1997<5, signature>,
                       pit5a_7 = pit5a_1997<4, own_signature>, pit5a_8 = pit5a_1997<3, own_signature>;

template <const auto& closing> constexpr Cell pit5x_1997[]{
    value<nip>, value<period>, group<identity>, at(11), group<taxed_stock>, pair<&F::stock_tax>, at(17), group<closing>};
inline constexpr Cells pit5x_5 = pit5x_1997<signature>, pit5x_7 = pit5x_1997<own_signature>;
// One of each kind is enough: the template arguments choose which businesses are listed and which
// closing is used, but both closings have four cells and the number of blocks is fixed.
static_assert(positions(pit5a_4) == 198 && positions(pit5x_5) == 20);
// clang-format on

}
