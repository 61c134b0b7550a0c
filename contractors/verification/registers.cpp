#include "contractors/verification/registers.h"

#include "platform/console/dialog.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"
#include "records/identifiers.h"

#include <set>

namespace dorva {

std::string dystr_h()
{
    return p_kom_token() + Date::today().key();
}

Lines with_credentials(const Lines& arguments)
{
    Lines all{p_kom_haslo(), dystr_h()};
    all.insert(all.end(), arguments.begin(), arguments.end());
    return all;
}

bool not_checked(Lines why)
{
    why.push_back("Niczego nie sprawdzono.");
    message(why);
    return false;
}

bool went_well(const OutsideProgram& program, const ProgramOutcome& outcome, const Lines& explanation, Lines when_empty)
{
    if (outcome)
        return true;
    if (!outcome.errors)
        return not_checked(outcome.failure);
    if (outcome.errors->empty()) {
        const std::string name = split(program.error_file, "\\").back();
        when_empty.push_back("Brak informacji o bl`e`dzie w pliku "_t + name + "!");
        message(when_empty);
    } else if (confirm(true, "Chcesz obejrzec` opis bl`e`du?"_t, explanation)) {
        view_text(*outcome.errors, program.error_file);
    }
    return false;
}

bool is_same_nip(std::string_view a, std::string_view b)
{
    const auto national = [](std::string_view nip) {
        const std::string number = upper(WyczyscNIP(nip));
        return number.starts_with("PL") ? part(number, 2) : number;
    };
    return national(a) == national(b);
}

bool refuse_answer_about(const std::string& nip)
{
    return not_checked({"Odpowiedz` dotyczy innego numeru NIP: "_t + nip});
}

bool answers_fit(const Lines& asked, const Lines& answered)
{
    const auto lacking_in = [](const Lines& others, const Lines& numbers) {
        const std::set<std::string> known{others.begin(), others.end()};
        Lines lacking;
        for (const std::string& number : numbers)
            if (!known.contains(number))
                lacking.push_back(trim(number));
        return lacking;
    };
    if (const Lines foreign = lacking_in(asked, answered); !foreign.empty())
        return refuse_answer_about(foreign.front());
    if (const Lines left_out = lacking_in(answered, asked); !left_out.empty())
        message({"Nie sprawdzono numero`w NIP:"_t, join(left_out, ", ")});
    return true;
}

std::optional<std::string> read_answer(const std::string& file)
{
    const auto text = read_file(file);
    return text ? std::optional{printable(*text)} : std::nullopt;
}

}
