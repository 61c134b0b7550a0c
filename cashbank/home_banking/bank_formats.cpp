/*
 * Keeps the record templates of the banks' transfer files in two lists, one for ordinary and one
 * for split payments, and hands them out by number. The lists are built at the first call and stay
 * unchanged, so references into them remain valid. The room for a title is read out of the
 * template itself, so the dialog and the file follow the same placeholder.
 */
#include "cashbank/home_banking/bank_formats.h"

#include "platform/text/number.h"

namespace dorva {

namespace {

using enum BankFormat::Syntax;

// The account width goes into both account placeholders, 19 and 21; the ending comes with its own
// quotation marks.
BankFormat elixir_o(Text name, const std::string& account_width, const std::string& title, const std::string& ending)
{
    return {name, elixir,
            R"(110,{1,N,8},{2,T,15},{8,T,8},0,"{19,T,)" + account_width + R"(}","{21,T,)" + account_width + R"(}",)" +
                R"("{12,T,35,0,1}|{12,T,35,0,2}|{16,T,35}|{15,T,6} {14,T,29}",)" +
                R"("{22,T,35,0,1}|{22,T,35,0,2}|{26,T,35}|{25,T,6} {24,T,29}",0,{20,N,8},")" + title + R"(","","",)" + ending};
}

// The position in the list is the number that the dialog and its setting use, so a format inserted
// in between shifts those behind it. The last one also answers for invalid numbers.
std::vector<BankFormat> ordinary_formats()
{
    const std::string title = "{6,T,35,0,1}|{6,T,35,0,2}|{6,T,35,0,3}|{6,T,35,0,4}";
    const std::string payee = R"("{22,T,34}???{26,T,34}???{25,T,6} {24,T,27}")";
    const std::string videotel_record = R"("{28,T,35}" )" + payee + R"( "{21,T,35}" 1 {3,T,20,2} "{18,T,35}" )" +
                                        R"("{12,T,34}???{16,T,34}???{15,T,6} {14,T,27}" "{11,T,35}" )" +
                                        R"("{6,T,35,0,1}???{6,T,35,0,2}???{6,T,35,0,3}???{6,T,35,0,4}" "PLN")";
    // Only BPH(ECIMP3) names field 5, so is_domestic() is false for it alone, and a currency other
    // than PLN needs it.
    return {
        elixir_o("Bank S`la`ski(Elixir-0)"_t, "34", title, R"("51")"),
        {"BPH(ECIMP3)"_t, bars,
         "{11,T,40}|{21,T,70}|{3,T,15,2}|{5,T,3}|{1,T,8}|{6,T,150}|{22,T,245}|{24,T,30}|{25,T,6}|{26,T,30}",
         "ECIMP3|{50,T,10}|{51,T,15,2}"},
        {"BIG BG"_t, columns,
         " {13,N,8,X,X,P} {4,N,8,X,X,P}{22,N,50,X,X,L}{24,N,40,X,X,L}{25,N,40,X,X,L}{26,N,30,0,1,L}{26,N,30,0,2,L}"
         "{28,N,20,X,X,L} {20,N,8,X,X,P}{27,N,25,X,X,L}  {3,N,15,2,X,P}"
         "{6,N,70,0,1,L}{6,N,70,0,2,L}{6,N,70,0,3,L}{6,N,70,0,4,L}{6,N,70,0,5,L}{6,N,70,0,6,L}"},
        {"Kredytbank (VideoTEL) format I"_t, videotel, videotel_record},
        {"Kredytbank (VideoTEL) format II"_t, videotel, videotel_record + R"( "{12,T,35}" )" + payee + R"( "T" "")"},
        elixir_o("Raiffeisen Bank"_t, "34", title, R"("51","")"),
        elixir_o("Alior Bank"_t, "26", title, R"("51","0")"),
    };
}

std::vector<BankFormat> split_payment_formats()
{
    const auto title = [](const std::string& nip) { return "[/VAT/{54,T,13,2}/IDC/" + nip + "/INV/{56,T,35}/TXT/{57,T,33}]"; };
    return {
        elixir_o("Bank S`la`ski(Elixir-0 split payment)"_t, "34", title("{55,T,14}"), R"("53")"),
        elixir_o("Alior Bank (split payment)"_t, "26", title("{55,N,10}"), R"("51","1")"),
        elixir_o("Raifaisen, VideoTel (split payment)"_t, "34", title("{55,T,14}"), R"("51","")"),
    };
}

}

std::span<const BankFormat> bank_formats(bool split_pay)
{
    static const std::vector<BankFormat> ordinary = ordinary_formats(), split_payment = split_payment_formats();
    return split_pay ? split_payment : ordinary;
}

const BankFormat& bank_format(int number, bool split_pay)
{
    const auto all = bank_formats(split_pay);
    return number >= 1 && number <= std::ssize(all) ? all[static_cast<std::size_t>(number) - 1] : all.back();
}

TitleSize opis_rozm(int format, bool split_pay)
{
    // Cutting at the title's marker gives one piece more than there are title lines, and the width
    // is the second item behind the marker: "{6,T,35,0,1}" to "{6,T,35,0,4}" give five pieces, so
    // 4 lines of 35. Every template must contain its marker, or there is no second piece to read.
    const Lines around_title = split(bank_format(format, split_pay).record, split_pay ? "{57," : "{6,");
    const std::string width = split(around_title[1], ",")[1];
    return {around_title.size() - 1, static_cast<std::size_t>(number_from(width))};
}

}
