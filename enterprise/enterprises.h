// The change of the current enterprise and establishment. No function here reports a change: a caller that needs to know
// compares p_przds and p_zkld before and after.
#pragma once

#include <string>
#include <string_view>

namespace dorva {

struct EnterpriseChoice {
    bool formatka = true; // draws the main screen again at the end
    // False only sets p_przds and p_zkld and opens their tables: names and parameters stay, and nothing is saved.
    bool zmien = true;
    // False is for the payroll program: the settings are saved in its own folder, and in the suite's file only if that exists.
    bool mala_dorva = true;
    // With it the user marks establishments instead of choosing one. It holds their symbols in the order of marking.
    std::string* cOznZakl = nullptr;
};

// Lets the user choose an enterprise and establishment, and keep their registers. A host outside the suite gets the older screens
// unless it has set czy_z_dorva.
void Wyb_zakl(const EnterpriseChoice& choice = {});
void Wyb_zakl_new(const EnterpriseChoice& choice = {}); // always the suite's own screens
void Wyb_zakl_old(const EnterpriseChoice& choice = {}); // always the older ones, where establishments cannot be marked

// Goes over to a pair without any screen, and with `format` draws the main screen again. False: there is no such pair.
bool zmien_p_z(std::string_view przeds, std::string_view zaklad, bool format = true);

// What the running program does on entering the pair that has just been chosen: sales and stock takes its daily snapshot. No
// program refuses a pair, as all enterprises share the VAT rates.
void mozna_zmienic();

}
