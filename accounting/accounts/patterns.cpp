/*
 * Lets the user enter a pattern and applies a change to the records whose key matches it. A form
 * gets the field from pattern_field and is run by run_pattern_form; the pattern then goes to
 * walk_matching.
 */
#include "accounting/accounts/patterns.h"

#include "accounting/accounts/account_number.h"
#include "platform/console/dialog.h"
#include "platform/console/form.h"
#include "suite/ask.h"

namespace dorva {

void pattern_field(Form& form, int row, int column, std::string_view label, std::string& pattern, PatternOf what)
{
    pattern.assign(account_width, '?');
    form.field(row, column, label, pattern).leave([&pattern, what] {
        if (blank(pattern))
            return refuse({"Wszystkie pozycje musza byc` wypel`nione !"_t});
        // A pattern of accounts must begin with "?" or a digit; one of cost centres only must not
        // be blank.
        return what == PatternOf::cost_centres || pattern[0] == '?' || !first_digit(pattern).empty();
    });
}

bool run_pattern_form(Form& form, PatternOf what)
{
    if (what == PatternOf::accounts)
        form.accept([] { return confirm(false, "Czy akceptujesz wybo`r ?"_t); });
    return form.abandon(leave_form).run() != key::esc;
}

std::string first_digit(std::string_view pattern)
{
    return first(pattern, pattern.find_first_of("0123456789") == 0 ? 1 : 0);
}

Walked walk_matching(Range records, const TextField& key, std::string_view pattern, const std::string& notice,
                     const std::function<bool()>& change)
{
    Walked walked;
    Progress progress{notice};
    // Esc is noticed before a record is changed, never halfway through one. Progress counts all
    // records, also those that do not match.
    for (std::size_t done = 1, total = records.count(); records.next() && !(walked.interrupted = progress.interrupted());
         ++done) {
        if (like(pattern, key())) {
            ++walked.matched;
            walked.changed += change();
        }
        progress.show(done, total);
    }
    return walked;
}

}
