// Key codes, the same for every terminal. Characters are their own codes in code page 852.
#pragma once

namespace dorva::key {

inline constexpr int none = 0;
inline constexpr int enter = 13, ctrl_enter = 10, esc = 27, tab = 9, backspace = 8, ins = 22, del = 7;
inline constexpr int ctrl_ins = 402, ctrl_del = 403, alt_ins = 418;
inline constexpr int up = 5, down = 24, left = 19, right = 4, home = 1, end = 6;
inline constexpr int page_up = 18, page_down = 3, ctrl_page_up = 31, ctrl_page_down = 30;
inline constexpr int ctrl_k = 11, ctrl_q = 17, ctrl_w = 23, ctrl_y = 25;
inline constexpr int plus = '+', minus = '-', space = ' ';
inline constexpr int alt_minus = 330, alt_plus = 334, ctrl_minus = 398, ctrl_plus = 400;

inline constexpr int f1 = 28, f2 = -1, f3 = -2, f4 = -3, f5 = -4, f6 = -5, f7 = -6, f8 = -7, f9 = -8, f10 = -9;
inline constexpr int shift_f1 = -10, shift_f2 = -11, shift_f3 = -12, shift_f4 = -13, shift_f5 = -14;
inline constexpr int shift_f6 = -15, shift_f7 = -16, shift_f8 = -17, shift_f9 = -18, shift_f10 = -19;
inline constexpr int ctrl_f1 = -20, ctrl_f2 = -21, ctrl_f3 = -22, ctrl_f4 = -23, ctrl_f5 = -24;
inline constexpr int ctrl_f6 = -25, ctrl_f7 = -26, ctrl_f8 = -27, ctrl_f9 = -28, ctrl_f10 = -29;
inline constexpr int alt_f1 = -30, alt_f2 = -31, alt_f3 = -32, alt_f4 = -33, alt_f5 = -34;
inline constexpr int alt_f6 = -35, alt_f7 = -36, alt_f8 = -37, alt_f9 = -38, alt_f10 = -39;
inline constexpr int f12 = 1012;         // the hints of the status line as a list; no screen binds it
inline constexpr int pasted_line = 1013; // end of a line in pasted text: read as a blank, except in the editor of long texts

constexpr bool is_character(int code)
{
    return code >= 32 && code <= 255;
}

}
