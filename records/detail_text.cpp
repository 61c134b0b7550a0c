#include "platform/console/form.h"
#include "records/descriptions.h"

namespace dorva {

std::string Daj_szcz()
{
    std::string text(50, ' ');
    Form form{{8, 13, 11, 67}, "Szczego`l`owa cze`s`c` opisu"_t, "Enter/Ctrl_W-Potwierdzenie,Esc-Rezygnacja"_t};
    form.field(10, 15, {}, text);
    return form.run() != key::esc ? text : std::string(50, ' ');
}

}
