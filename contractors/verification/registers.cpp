/*
 * Holds the steps that the register queries share: putting credentials before a program's
 * arguments, reading an answer file and telling the user about failures. went_well sorts the
 * outcome of a run, and on failure both it and not_checked return false, so a caller can return
 * their result directly.
 */
#include "contractors/verification/registers.h"

#include "platform/console/dialog.h"
#include "platform/console/text_editor.h"
#include "platform/files/files.h"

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
    // Without an error text there is nothing to view, so the reasons in `failure` are told
    // instead.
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

std::optional<std::string> read_answer(const std::string& file)
{
    const auto text = read_file(file);
    return text ? std::optional{printable(*text)} : std::nullopt;
}

}
