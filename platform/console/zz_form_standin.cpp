/*
 * Empty bodies for the form classes: items and forms keep nothing that they are given, and run()
 * returns 27 at once without waiting for a key.
 */
#include "platform/console/form.h"
namespace dorva {
struct AnyItem::State {};
struct Form::State {};
AnyItem::AnyItem(Edited) {}
AnyItem::~AnyItem() = default;
void AnyItem::set_leave(std::function<bool()>) {}
Edited edited_value(Date&) { return {}; }
Edited edited_value(int&) { return {}; }
Edited edited_value(std::string&) { return {}; }
Form::Form(Area, std::string_view, std::string_view) {}
Form::~Form() = default;
void Form::add(std::unique_ptr<AnyItem>, int, int, std::string_view, Lines) {}
int Form::run() { return 27; }
}
