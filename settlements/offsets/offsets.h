// Offsets: receivables and payables that settle each other. They are about the offset under the cursor `rozrach`.
#pragma once

namespace dorva {

void wysw_komp(); // the documents that it settled
void druk_komp(); // prints it again

}
