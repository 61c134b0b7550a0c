#include "platform/print/job.h"

#include "platform/console/dialog.h"
#include "platform/console/keyboard.h"
#include "platform/files/process.h"
#include "platform/print/internal/output.h"
#include "platform/print/internal/text_pages.h"
#include "platform/print/settings.h"

#include <algorithm>
#include <utility>

namespace dorva {

namespace print {

std::string bold(std::string_view text)
{
    return bold_on + std::string{text} + bold_off;
}

std::string without_codes(std::string_view line)
{
    std::string text;
    for (std::size_t code; (code = line.find(mark)) != line.npos; line.remove_prefix(std::min(code + 2, line.size())))
        text += line.substr(0, code);
    text += line;
    return text;
}

std::size_t width(std::string_view line)
{
    return without_codes(line).size();
}

}

namespace {

// However short it is set, every page takes something.
int page_length()
{
    return std::max(1, p_licz_wie());
}

}

// The pages as they grow. A page knows nothing of its device: room is counted in lines.
struct PrintJob::State {
    std::vector<Lines> finished;
    Lines page;
    bool titled = false; // this page needs no title any more
    bool begun = false;  // it holds more than its title
};

PrintJob::PrintJob() : state_{std::make_unique<State>()} {}

PrintJob::~PrintJob() = default;

int PrintJob::lines_on_page() const
{
    return static_cast<int>(state_->page.size());
}

int PrintJob::page() const
{
    return static_cast<int>(state_->finished.size()) + 1;
}

void PrintJob::print_title()
{
    for (std::size_t i = 0; i < title.size(); ++i)
        state_->page.push_back(i == 0 && numbered && !blank(title[i]) ? title[i] + std::to_string(page()) : title[i]);
    state_->titled = true;
}

// Unless it is already the last thing on the page.
void PrintJob::print_footer()
{
    if (before_footer)
        before_footer();
    const Lines& page = state_->page;
    if (page.size() < footer.size() ||
        !std::equal(footer.begin(), footer.end(), page.end() - static_cast<std::ptrdiff_t>(footer.size())))
        state_->page.insert(page.end(), footer.begin(), footer.end());
}

void PrintJob::end_page()
{
    if (!state_->page.empty())
        print_footer();
    state_->finished.push_back(std::move(state_->page));
    state_->page.clear();
    state_->titled = state_->begun = false;
}

void PrintJob::line(std::string_view text)
{
    add({std::string{text}}, 2);
}

void PrintJob::lines(const Lines& together)
{
    add(together, 1);
}

// `spare` lines stay free between the text and the end of the page, beside the footer: a single line leaves room for one
// that closes a table. Lines that begin the footer themselves need neither.
void PrintJob::add(const Lines& together, std::size_t spare)
{
    if (console::esc_pressed())
        throw Stop{};
    const bool closes = together.size() <= footer.size() && std::equal(together.begin(), together.end(), footer.begin());
    const std::size_t reserved = closes ? 0 : footer.size() + spare;
    const auto fits = [&](std::size_t above) { return std::cmp_less_equal(above + together.size() + reserved, page_length()); };
    if (together.size() > 1 && !fits(title.size())) { // on no page
        for (const std::string& text : together)
            line(text);
        return;
    }
    if (state_->begun && !fits(state_->page.size() + (state_->titled ? 0 : title.size())))
        end_page();
    if (!state_->titled)
        print_title();
    state_->page.insert(state_->page.end(), together.begin(), together.end());
    state_->begun = true;
}

void PrintJob::letter_line(std::string_view text)
{
    if (lines_on_page() >= page_length())
        end_page();
    state_->page.emplace_back(text);
    state_->begun = true;
}

// The last footer. A job that wrote nothing still shows a title and a footer that hold text.
void PrintJob::finish()
{
    const auto holds_text = [](const Lines& lines) { return !std::ranges::all_of(lines, blank); };
    State& state = *state_;
    if (state.page.empty()) {
        if (!state.finished.empty() || (!holds_text(title) && !holds_text(footer)))
            return;
        print_title();
    }
    if (state.begun && lines_on_page() + static_cast<int>(footer.size()) > page_length()) {
        state.finished.push_back(std::move(state.page));
        state.page.clear();
        print_title();
    }
    end_page();
}

bool print_out(const PrintTarget& wanted, const std::function<void(PrintJob&)>& write)
{
    const auto target = settled(wanted);
    if (!target)
        return false;
    PrintJob job;
    bool whole = true;
    try {
        write(job);
    } catch (const Stop&) {
        whole = false;
        job.letter_line("    ****    Wydruk przerwany przez operatora !   ****");
    }
    job.finish();
    std::vector<Lines>& pages = job.state_->finished;
    if (pages.empty()) {
        message("Brak danych do wydruku.");
        return false;
    }
    for (Lines& page : pages)
        for (std::string& line : page)
            line.insert(0, static_cast<std::size_t>(std::max(0, target->left_margin)), ' ');
    if (!deliver(text_printout(std::move(pages)), *target))
        return false;
    if (job.delivered)
        job.delivered();
    return whole;
}

std::string closing_line()
{
    return "Wydruk z systemu DORVA"_t;
}

}
