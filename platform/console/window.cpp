/*
 * Holds what windows draw and puts it together into the frame that a device shows. A Layer enters
 * itself in `layers` for as long as it lives, and printing changes just its own cells; compose()
 * later copies the layers over each other from bottom to top and adds the caption and the hints.
 * Window adds a title and a frame to one layer. Hints enter themselves in hint_lines in the same
 * way, and the last one there is in force.
 */
#include "platform/console/window.h"

#include "platform/console/canvas.h"
#include "platform/text/text.h"

#include <algorithm>

namespace dorva {

namespace console {
namespace {

// Not owned. The order is that of construction, so a newer layer covers the older ones.
std::vector<Layer*> layers; // bottom to top
std::vector<const std::string*> hint_lines;

constexpr int caption_row = screen_rows - 2, status_row = screen_rows - 1;

bool covers_screen(Area area)
{
    return area.top <= full_screen.top && area.left <= full_screen.left && area.bottom >= full_screen.bottom &&
           area.right >= full_screen.right;
}

// Writes into one row of a frame from a column to the right; what does not fit is cut.
class Writer {
public:
    Writer(Frame& frame, int row, int column, Window::Kind kind)
        : cells_{frame[static_cast<std::size_t>(row)]}, column_{column}, kind_{kind}
    {
    }

    // Returns the writer so that pieces in different looks can be chained. The column stops at the
    // screen's width, so column() remains usable as a start for what follows.
    Writer& write(std::string_view text, Look look)
    {
        for (char letter : text)
            if (column_ < screen_columns)
                cells_[static_cast<std::size_t>(column_++)] = {letter, kind_, look, Emphasis::none};
        return *this;
    }
    int column() const { return column_; }

private:
    std::array<Cell, screen_columns>& cells_;
    int column_;
    Window::Kind kind_;
};

// As many hints as fit; F12 shows the others.
void write_hints(Frame& frame, int row, int column)
{
    const auto hints = current_hints();
    // The 2 stands for the blank in front and the dash: "F6-Wydruk" takes 2 + 6 + 2 = 10 columns.
    // A hint without an action is written without the dash and needs one less.
    const auto width = [](const Hint& hint) { return static_cast<int>(hint.keys.size() + hint.action.size()) + 2; };
    int needed = column;
    for (const Hint& hint : hints)
        needed += width(hint);
    const bool is_cut = !hints.empty() && needed > screen_columns;
    const std::string_view more = is_cut ? " ..." : " ", all = "F12";
    // On 80 columns this is 73 when hints are cut, for " ..." and "F12", and 76 otherwise.
    const int corner = screen_columns - static_cast<int>(more.size() + all.size());

    Writer line{frame, row, column, Window::Kind::menu};
    for (const Hint& hint : hints) {
        // Stops at the first hint that does not fit, even if a later one would, so the hints shown
        // are the leading ones in their order.
        if (is_cut && line.column() + width(hint) > corner)
            break;
        line.write(" ", Look::plain).write(hint.keys, Look::key).write(hint.action.empty() ? "" : "-", Look::plain);
        line.write(hint.action, Look::plain);
    }
    // F12 is offered for an uncut list too, provided that the hints leave its corner free.
    if (is_cut || (!hints.empty() && line.column() <= corner))
        Writer{frame, row, corner, Window::Kind::menu}.write(more, Look::plain).write(all, Look::key);
}

}

Layer::Layer(Area place, Window::Kind colours)
    : area{place}, kind{colours},
      cells_(static_cast<std::size_t>(std::max(0, place.bottom - place.top + 1) * std::max(0, place.right - place.left + 1)),
             Cell{' ', colours, Look::plain, Emphasis::none})
{
    layers.push_back(this);
}

Layer::~Layer()
{
    // Removed by address wherever it stands, so layers may go in any order.
    std::erase(layers, this);
}

// Rows and columns are those of the screen, not of the layer. What lies outside is skipped but
// still counted: in an area of columns 10 to 20, "abc" at 19 stores two letters and returns 22.
int Layer::print(int row, int column, std::string_view text, Look look, Emphasis emphasis)
{
    if (row < area.top || row > area.bottom)
        return column + static_cast<int>(text.size());
    for (char letter : text) {
        if (column >= area.left && column <= area.right)
            cells_[static_cast<std::size_t>((row - area.top) * (area.right - area.left + 1) + column - area.left)] = {
                letter, kind, look, emphasis};
        ++column;
    }
    return column;
}

void Layer::fill(Area part, char letter, Look look)
{
    const std::string line(static_cast<std::size_t>(std::max(0, part.right - part.left + 1)), letter);
    for (int row = part.top; row <= part.bottom; ++row)
        print(row, part.left, line, look);
}

void Layer::frame(Area part)
{
    fill({part.top, part.left, part.top, part.right}, box::horizontal, Look::border);
    fill({part.bottom, part.left, part.bottom, part.right}, box::horizontal, Look::border);
    fill({part.top, part.left, part.bottom, part.left}, box::vertical, Look::border);
    fill({part.top, part.right, part.bottom, part.right}, box::vertical, Look::border);
    // The corners come last because the lines drawn above run through them.
    print(part.top, part.left, {&box::top_left, 1}, Look::border);
    print(part.top, part.right, {&box::top_right, 1}, Look::border);
    print(part.bottom, part.left, {&box::bottom_left, 1}, Look::border);
    print(part.bottom, part.right, {&box::bottom_right, 1}, Look::border);
}

std::vector<Hint> current_hints()
{
    std::vector<Hint> hints;
    if (hint_lines.empty())
        return hints;
    for (const std::string& item : split(*hint_lines.back(), ",")) {
        const std::string text = trim(item);
        // The search starts at 1, so the minus key itself can have a hint: "--X" gives the key "-"
        // and the action "X". Without a dash the whole item is the key and the action stays empty.
        const auto dash = text.find('-', 1);
        if (!text.empty())
            hints.push_back({rtrim(first(text, dash)), dash == text.npos ? std::string{} : trim(part(text, dash + 1))});
    }
    return hints;
}

Frame compose(int rows)
{
    Frame frame{};
    const Layer::Caption* caption = nullptr;
    for (const Layer* layer : layers) {
        const Area area = layer->area;
        const int width = area.right - area.left + 1;
        // A layer may reach beyond the screen; the loops cover the common part only, while the
        // index still counts from the layer's own corner.
        for (int row = std::max(0, area.top); row <= std::min(area.bottom, screen_rows - 1); ++row)
            for (int column = std::max(0, area.left); column <= std::min(area.right, screen_columns - 1); ++column)
                frame[static_cast<std::size_t>(row)][static_cast<std::size_t>(column)] =
                    layer->cells_[static_cast<std::size_t>((row - area.top) * width + column - area.left)];
        if (layer->caption_.set || covers_screen(area)) // a new screen starts without the caption of the one below
            caption = &layer->caption_;
    }

    // With fewer rows than the full screen the last line would not be seen, so the hints move up
    // and share the caption's row.
    const bool shared = rows < screen_rows;
    const std::string blanks(screen_columns, ' ');
    // Both bottom rows are blanked after the layers are copied, so whatever a window drew there is
    // covered.
    Writer{frame, caption_row, 0, shared ? Window::Kind::menu : Window::Kind::list}.write(blanks, Look::plain);
    Writer{frame, status_row, 0, Window::Kind::menu}.write(blanks, Look::plain);
    Writer line{frame, caption_row, 0, Window::Kind::list};
    if (caption && (!caption->text.empty() || !caption->typed.empty())) {
        line.write(" ", Look::plain).write(caption->text, Look::plain);
        if (!caption->typed.empty())
            line.write(caption->text.empty() ? "" : ": ", Look::plain).write(caption->typed, Look::bold);
        line.write(" ", Look::plain);
    }
    // In a shared row the hints start behind the caption and get only the width that it leaves.
    write_hints(frame, shared ? caption_row : status_row, shared ? line.column() : 0);
    return frame;
}

}

using console::Layer;
using console::Look;

Window::Window(Area area, std::string_view text, Kind kind) : layer_{std::make_unique<Layer>(area, kind)}, titled_{!text.empty()}
{
    // The frame comes before the title, which then replaces the upper border.
    if (layer_->framed())
        layer_->frame(area);
    if (titled_)
        title(text);
}

Window::~Window() = default;

int Window::print(int row, int column, std::string_view text, Colour colour)
{
    const bool in_title = titled_ && row == layer_->area.top;
    // The edge is the first column not written. With the right side at 77 a framed window takes
    // text up to 76, while the title row and unframed windows take it up to 77.
    const int edge = layer_->area.right + (in_title || !layer_->framed() ? 1 : 0); // the frame stays whole
    // Cut before printing, so the returned column is the end of the visible text, in contrast to
    // Layer::print().
    const std::string shown = first(text, static_cast<std::size_t>(std::max(0, edge - column)));
    return layer_->print(row, column, shown, in_title && colour <= Colour::field ? Look::title : console::look(colour));
}

int Window::labelled(int row, int column, std::string_view label, std::string_view value)
{
    // The inner print() runs first, and its result places the value right behind the label.
    return print(row, print(row, column, label), value, Colour::bold);
}

void Window::clear(int top, int bottom)
{
    // Leaves out the leftmost and rightmost columns, where a frame stands.
    layer_->fill({top, layer_->area.left + 1, bottom, layer_->area.right - 1});
}

void Window::title(std::string_view text)
{
    const Area area = layer_->area;
    // A window opened without a title can get one later; from then on print() treats its top row
    // as the title.
    titled_ = true;
    layer_->print(area.top, area.left, fit_centre(trim(text), static_cast<std::size_t>(area.right - area.left + 1)), Look::title);
}

Area Window::area() const
{
    return layer_->area;
}

Hints::Hints(std::string_view hints) : text_{hints}
{
    // Registers the address and not a copy, so show() takes effect at the next compose() without
    // registering again.
    console::hint_lines.push_back(&text_);
}

Hints::~Hints()
{
    std::erase(console::hint_lines, &text_);
}

void Hints::show(std::string_view hints)
{
    text_ = hints;
}

void caption(std::string_view text, std::string_view typed)
{
    // Belongs to the topmost layer and disappears with it. Even an empty text marks the caption as
    // set and thereby hides the one below; with no layer open the call has no effect.
    if (!console::layers.empty())
        console::layers.back()->caption_ = {true, std::string{text}, std::string{typed}};
}

}
