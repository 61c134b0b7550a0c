#include "platform/print/internal/pdf.h"

#include "platform/console/dialog.h"
#include "platform/print/internal/output.h"
#include "platform/text/text.h"

#include <hpdf.h>

#include <array>
#include <string>

namespace dorva {

namespace {

constexpr std::string_view font_folder = "/usr/share/fonts/truetype/dejavu/";
constexpr std::array<std::string_view, 4> font_files{"DejaVuSans.ttf", "DejaVuSans-Bold.ttf", "DejaVuSansMono.ttf",
                                                     "DejaVuSansMono-Bold.ttf"};
constexpr std::string_view accents = "\u00B4\u02C7";

HPDF_REAL real(double value)
{
    return static_cast<HPDF_REAL>(value);
}

// The library writes its map of glyphs where the map to Unicode belongs, and readers warn about it. The codes in our texts are
// Unicode already; a range may span only one value of the high byte.
void mend_unicode_map(HPDF_Font font)
{
    const auto map = font ? static_cast<HPDF_Dict>(HPDF_Dict_GetItem(font, "ToUnicode", HPDF_OCLASS_DICT)) : nullptr;
    if (!map)
        return;
    std::string text = "/CIDInit /ProcSet findresource begin 12 dict begin begincmap\n"
                       "/CIDSystemInfo << /Registry (Adobe) /Ordering (UCS) /Supplement 0 >> def\n"
                       "/CMapName /Adobe-Identity-UCS def /CMapType 2 def\n"
                       "1 begincodespacerange <0000> <FFFF> endcodespacerange\n";
    for (const std::string high : {"00", "01", "02", "20", "21", "22", "25"}) // letters, punctuation, arrows, frames
        text += "1 beginbfrange <" + high + "00> <" + high + "FF> <" + high + "00> endbfrange\n";
    text += "endcmap CMapName currentdict /CMap defineresource pop end end\n";
    HPDF_MemStream_FreeData(map->stream);
    HPDF_Stream_WriteStr(map->stream, text.c_str());
    for (const char* key : {"Type", "CMapName", "CIDSystemInfo", "WMode"})
        HPDF_Dict_RemoveElement(map, key);
}

}

// After a failure the library does nothing more and keeps its error number: it is enough to look at the end.
struct Pdf::State {
    State()
    {
        HPDF_SetCompressionMode(document, HPDF_COMP_ALL);
        HPDF_UseUTFEncodings(document);
    }
    ~State() { HPDF_Free(document); }
    State(const State&) = delete;
    State& operator=(const State&) = delete;

    HPDF_Font font(Font wanted)
    {
        const auto place = static_cast<std::size_t>(wanted);
        if (!fonts[place]) {
            const std::string file = std::string{font_folder} += font_files[place];
            fonts[place] = HPDF_GetFont(document, HPDF_LoadTTFontFromFile(document, file.c_str(), HPDF_TRUE), "UTF-8");
            mend_unicode_map(fonts[place]);
            // The file holds the signs used and their parts, but not the parts of parts: without these the bold "o`" has no
            // accent. A sign that was measured counts as used.
            HPDF_Font_TextWidth(fonts[place], reinterpret_cast<const HPDF_BYTE*>(accents.data()), accents.size());
        }
        return fonts[place];
    }

    HPDF_Doc document = HPDF_New(nullptr, nullptr);
    HPDF_Page page = nullptr;
    double height = 0;
    std::array<HPDF_Font, font_files.size()> fonts{};
};

Pdf::Pdf() : state_{std::make_unique<State>()} {}

Pdf::~Pdf() = default;

void Pdf::page(bool upright)
{
    state_->page = HPDF_AddPage(state_->document);
    state_->height = upright ? long_side : short_side;
    HPDF_Page_SetSize(state_->page, HPDF_PAGE_SIZE_A4, upright ? HPDF_PAGE_PORTRAIT : HPDF_PAGE_LANDSCAPE);
}

void Pdf::text(double x, double y, std::string_view text, Font font, double size, double stretch)
{
    HPDF_Page_SetFontAndSize(state_->page, state_->font(font), real(size));
    HPDF_Page_SetHorizontalScalling(state_->page, real(100 * stretch));
    HPDF_Page_BeginText(state_->page);
    HPDF_Page_TextOut(state_->page, real(x), real(state_->height - y), to_utf8(text).c_str());
    HPDF_Page_EndText(state_->page);
}

void Pdf::line(double x, double y, double to_x, double to_y, double thickness)
{
    HPDF_Page_SetLineWidth(state_->page, real(thickness));
    HPDF_Page_MoveTo(state_->page, real(x), real(state_->height - y));
    HPDF_Page_LineTo(state_->page, real(to_x), real(state_->height - to_y));
    HPDF_Page_Stroke(state_->page);
}

bool Pdf::save(std::string_view path)
{
    HPDF_SaveToStream(state_->document);
    std::string file(HPDF_GetStreamSize(state_->document), '\0');
    auto length = static_cast<HPDF_UINT32>(file.size());
    if (!file.empty())
        HPDF_ReadFromStream(state_->document, reinterpret_cast<HPDF_BYTE*>(file.data()), &length);
    if (const auto error = HPDF_GetError(state_->document); error != HPDF_OK || file.empty()) {
        message({"Nie mox`na utworzyc` pliku PDF (bl`a`d "_t + std::to_string(error) + ").",
                 "Sprawdz`, czy w systemie sa` czcionki DejaVu."_t});
        return false;
    }
    return save_printout(path, file);
}

}
