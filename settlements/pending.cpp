#include "settlements/document_form.h"
#include "settlements/payments_of_document.h"
#include "settlements/views.h"

#include "platform/console/dialog.h"

namespace dorva {

static void not_built_yet()
{
    message("Ta funkcja nie jest jeszcze doste`pna."_t);
}

void K_rozrach(std::string_view)
{
    not_built_yet();
}

void dodaj_nowy(std::string_view, std::string_view)
{
    not_built_yet();
}

void copy_document(std::string_view)
{
    not_built_yet();
}

void edit_document(std::string_view)
{
    not_built_yet();
}

void podl_plat(const Condition&)
{
    not_built_yet();
}

void podl_kor()
{
    not_built_yet();
}

}
